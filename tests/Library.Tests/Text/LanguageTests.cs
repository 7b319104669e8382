using System.Text;
using Support;
using VeltaLibrary;

namespace Library.Tests.Text;

public sealed class LanguageTests : IDisposable
{
    readonly TestHost host_ = new();

    public LanguageTests() => Start("ja-JP");

    public void Dispose()
    {
        Start("ja-JP");
        Language.Get();
        host_.Dispose();
    }

    void Start(string locale)
    {
        host_.Machine.Locale = locale;
        JLocale.ResetDefault();
        Language.InitStaticFields();
        Config.LANG_EN_ENABLE = true;
        Config.TRANSLATE = true;
        Config.LANGUAGE = -1;
    }

    static void SetTexts(params string[][] rows)
    {
        Language.SetTextTable(rows);
        Language.ClearCache();
    }

    [Theory]
    [InlineData("ja-JP", 0, "ja-JP")]
    [InlineData("en-GB", 1, "en-US")]
    [InlineData("fr-FR", 1, "en-US")]
    public void FollowsTheMachine(string locale, int number, string code)
    {
        Start(locale);
        Assert.Equal(number, Language.Get());
        Assert.Equal(code, Language.GetLanguageCode());
    }

    [Theory]
    [InlineData("こんにちは", "Hello")]
    [InlineData("こんにちは</co>", "Hello</co>")]
    [InlineData("<po=r>こんにちは", "<po=r>Hello")]
    [InlineData("<co=FF0000>赤</co>", "<co=ff0000>red</co>")]
    [InlineData("<co=255,0,0>赤</co>", "<co=ff0000>red</co>")]
    [InlineData("一\n二", "one<br>two")]
    [InlineData("いいえ\tはい", "No\tYes")]
    [InlineData("円\\", "円¥")]
    [InlineData("未知", "未知")]
    [InlineData("", "")]
    public void FindsTextsInEveryNotation(string source, string expected)
    {
        Start("en-US");
        SetTexts(["こんにちは", "<po=c>Hello"], ["<co=ff0000>赤</co>", "<co=ff0000>red</co>"], ["一<br>二", "one<br>two"]);
        Assert.Equal(expected, Language.LT(source));
    }

    [Fact]
    public void FillsPlaceholdersWithTranslatedArguments()
    {
        Start("en-US");
        SetTexts(["<0>が<1>個", "<1> x <0>"], ["桜", "cherry"]);
        Assert.Equal("3 x cherry", Language.LT("<0>が<1>個", "桜\t3"));
        Assert.Null(Language.LT(null));
    }

    [Fact]
    public void LoadsAPackAndKeepsTheFormerLanguageWhenOneFails()
    {
        Start("en-US");
        var xls = new JarWriter().Add("text.txt", Encoding.UTF8.GetBytes("橋\tbridge\n川\triver\n"));
        host_.AddContent("xls.dat", xls.ToByteArray());
        host_.AddContent("language_pack_format.txt", "text,10,9"u8.ToArray());
        host_.AddContent("language_pack_template_en.txt", "00001,text,0-1,bridge\n00002,text,1-1,river\n"u8.ToArray());
        Language.Init();
        Assert.Equal("bridge", Language.LT("橋"));

        var pack = "@title,Français\n@language,fr\n@scale,100\n#00001,pont\n#00002,\"=MID(#00001,1,-1)&'d'\"\n"u8.ToArray();
        Assert.True(Language.SetLanguagePack("http://packs/fr.csv", pack, false));
        Assert.Equal(["pont", "pond", "fr"], new[] { Language.LT("橋"), Language.LT("川"), Language.GetLanguageCode() });

        Assert.False(Language.SetLanguagePack("broken.csv", "#99999,x\n"u8.ToArray(), false));
        Assert.Equal(["pont", "fr"], new[] { Language.LT("橋"), Language.GetLanguageCode() });

        Assert.True(Language.SetLanguagePack(Language.VELTA_ENGLISH, null, false));
        Assert.Equal("bridge", Language.LT("橋"));
    }

    [Fact]
    public void AJapaneseMachineStaysJapaneseWithoutAPack()
    {
        Assert.True(Language.SetLanguagePack(null, null, false));
        Assert.Equal((0, "ja-JP"), (Language.Get(), Language.GetLanguageCode()));
    }

    [Theory]
    [InlineData("ko-KR", "예")]
    [InlineData("zh", "是")]
    [InlineData("en-US", "Yes")]
    public void KnowsTheLibrarysTextsInOtherLanguages(string code, string yes)
        => Assert.Equal(yes, Language.GetBuiltInLanguagePack(code, true)["はい"]);

    [Fact]
    public void ReferencesThatFormACircleEndTheLoad()
    {
        Start("en-US");
        host_.AddContent("language_pack_template_en.txt", "1,text,0-1,a\n2,text,1-1,b\n"u8.ToArray());
        Assert.True(Language.SetLanguagePack("circle.csv", "#1,=#2\n#2,=#1\n"u8.ToArray(), false));
    }

    [Theory]
    [InlineData("[language settings]", true)]
    [InlineData("[ LanguageSettings:mu ]", true)]
    [InlineData("[language settings mu] ; all of them", true)]
    [InlineData("[language settings:ja]", false)]
    [InlineData("[language settings: mu]", false)]
    [InlineData("[config]", false)]
    public void ASectionOfTheSettingsHoldsForItsEdition(string header, bool isRead)
    {
        var config = new LanguageConfig();
        config.Load(Encoding.UTF8.GetBytes($"{header}\ncode = fr\n- PRIORITY = 3"));
        Assert.Equal(isRead ? 301 : 0, config.GetLanguageSettings("fr").priority_);
        Language.ClearCache();
    }

    [Fact]
    public void ReadsTheSettingsOfLanguages()
    {
        var config = new LanguageConfig();
        config.Load("; comment\nignored\n[language settings]\ncode = fr\ncode = zh\npriority = 2\nflag = switch | create\ncode = !ko\n"u8.ToArray());
        var chinese = config.GetLanguageSettings("zh-TW");
        Assert.Equal(("zh", 202, true), (chinese.code_, chinese.priority_, chinese.Check(LanguageConfig.Flag.Create)));
        Assert.Equal(2, config.GetLanguageSettings("fr").priority_);
        Assert.True(config.GetLanguageSettings("ko").Check(LanguageConfig.Flag.Disable));
        Assert.StartsWith("Failed to load language setting.\r\n3:flag = bold", Assert.Throws<VeltaException>(() => config.Load("[config]\n[global settings]\nflag = bold"u8.ToArray())).DisplayMessage ?? "");
    }
}
