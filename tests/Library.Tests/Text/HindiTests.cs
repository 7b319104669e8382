using System.Text;
using Support;
using VeltaLibrary;

namespace Library.Tests.Text;

/// <summary>Hindi with a font from before Unicode, which has a glyph for each half letter and joined letter.</summary>
public sealed class HindiTests : IDisposable
{
    readonly TestHost host_ = new();

    public HindiTests()
    {
        Config.LANGUAGE = Language.JAPANESE;
        Config.TRANSLATE = true;
        AssetReader.SetSecurity(null, false);
        host_.AddContent("language_pack_template_ja.txt", "1,text,0-1,はい\n"u8.ToArray());
        host_.AddContent("language_pack_template_en.txt", "1,text,0-1,Yes\n"u8.ToArray());
    }

    public void Dispose()
    {
        Language.SetLanguagePack(null, null, false);
        Language.InitStaticFields();
        Font.GetDefaultGUIFont(); // forgets the one of this test
        host_.Dispose();
    }

    void Start(string code, bool withFont = true)
    {
        if (withFont)
            host_.AddContent("Fonts/default-hi.ttf", "क"u8.ToArray());
        Assert.True(Language.SetLanguagePack("http://packs/hi.csv", Encoding.UTF8.GetBytes($"@language,{code}\n#1,हाँ\n"), false));
    }

    [Theory]
    [InlineData("कि", "\u00E7\u00B7\u00A4")]
    [InlineData("धर्म", "\u00CF\u00D7\u00FC")]
    [InlineData("स्र", "\u0124")]
    [InlineData("क्रम", "\u013F\u00D7")]
    [InlineData("शक्ति", "\u00E0\u00E6\u00E7\u0136\u00CC")]
    [InlineData("स्थिति", "\u00E7\u0113\u00CD\u00E7\u00CC")] // the short i stands before both letters
    [InlineData("\u092B\u093C\u093F\u0932\u094D\u092E", "\u00E7\u00C8\u00B8\u00A4\u00CB\u00D7")] // a dot below, as a sign of its own
    [InlineData("धर्मार्थ", "\u00CF\u00D7\u00E6\u00FC\u00CD\u00FC")]
    [InlineData("विद्यार्थी", "\u00E7\u00DF\u012C\u00E6\u00CD\u00E8\u00FC")]
    [InlineData("१२ घर।", "12 \u0192\u00E6\u00DA\u00D0")]
    [InlineData("Next <co=ff0000>x</co>", "Next <co=ff0000>x</co>")]
    public void WritesTheCodesOfItsGlyphs(string text, string codes)
    {
        Start("hi");
        Assert.Equal(codes, Language.UnicodeToChanakya(text));
    }

    /// <summary>Letters without a vowel at the end, or a sign without a letter, stop nothing.</summary>
    [Theory]
    [InlineData("सम्यक्", "\u00E2\u013B\u00D8\u00B7\u00A4\u00F7")]
    [InlineData("अन्तर्", "\u00A5")]
    [InlineData("\u093Fघर", "\u00E7")]
    [InlineData("\u094D\u0915\u093F", "")]
    public void ConvertsUnfinishedWords(string text, string beginning)
    {
        Start("hi");
        string codes = Language.UnicodeToChanakya(text)!;
        Assert.StartsWith(beginning, codes, StringComparison.Ordinal);
        Assert.DoesNotContain(codes, static code => code is >= '\u0900' and <= '\u097F');
    }

    [Theory]
    [InlineData("hi", false)]
    [InlineData("hi-IN", true)]
    [InlineData("mr", true)]
    public void OtherFontsAndLanguagesGetTheTextItself(string code, bool withFont)
    {
        Start(code, withFont);
        Assert.Equal("कि", Language.UnicodeToChanakya("कि"));
    }

    /// <summary>What is laid out has been converted: it is neither measured nor drawn as if it hadn't.</summary>
    [Fact]
    public void TextsAreConvertedOnce()
    {
        Start("hi");
        string codes = Language.UnicodeToChanakya("च्युत")!;
        var layout = new TextLayout(true, true);
        layout.SetText("<co=ff0000>च्युत</co>");
        Assert.Equal([codes], layout.textBlocks_.Select(static block => block.text_));
        Assert.Equal(new Font().StringWidthF("च्युत"), layout.GetTextWidthF(), 0.1f);
        Assert.True(Language.UnicodeToChanakyaEnable);
    }
}
