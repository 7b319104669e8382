using System.Text;
using ContentBuilder.Tables;

namespace Town.Tests;

/// <summary>The shipped texts, and a player who changes the language while the game runs.</summary>
public sealed class LanguageSwitchTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public void Dispose()
    {
        Language.InitStaticFields();
        fixture_.Dispose();
    }

    [Fact]
    public void TextsFollowTheLanguageWithoutARestart()
    {
        var texts = new TextSet(ShippedContent.TextFolder);
        byte[] english = texts.BuildTexts();
        fixture_.Host.AddContent("xls.dat", new JarWriter().Add("english.lproj/text.txt", english).ToByteArray());
        var lines = Encoding.UTF8.GetString(english).Split('\n').ToList();
        int Line(string source) => lines.FindIndex(line => line.StartsWith(source + "\t", StringComparison.Ordinal));
        fixture_.Host.AddContent("language_pack_format.txt", "text,10,9"u8.ToArray());
        fixture_.Host.AddContent("language_pack_template_en.txt", Encoding.UTF8.GetBytes(
            $"1,text,{Line("はい")}-1,Yes\n2,text,{Line("<0>をすぐに完了します")}-1,Finish the <0> right now?\n3,text,{Line("小さな家")}-1,Small Home\n"));
        Config.LANG_EN_ENABLE = Config.TRANSLATE = true;
        Config.LANGUAGE = Language.JAPANESE;
        AssetReader.SetSecurity(null, false);
        Language.InitStaticFields();
        Language.Init();

        string[] Show() => [Language.LT("はい"), Language.LT("<0>をすぐに完了します", "小さな家"), Language.LT("小さな家")];

        string[] japanese = ["はい", "小さな家をすぐに完了します", "小さな家"];
        Assert.Equal(japanese, Show());
        Assert.True(Language.SetLanguagePack(Language.VELTA_ENGLISH, null, false));
        Assert.Equal(["Yes", "Finish the Small Home right now?", "Small Home"], Show());
        byte[] pack = "@title,Français\n@language,fr\n#1,Oui\n#2,Finir <0> tout de suite ?\n#3,Petite maison\n"u8.ToArray();
        Assert.True(Language.SetLanguagePack("http://packs/fr.csv", pack, false));
        Assert.Equal(["Oui", "Finir Petite maison tout de suite ?", "Petite maison"], Show());
        Assert.True(Language.SetLanguagePack(Language.VELTA_JAPANESE, null, false));
        Assert.Equal(japanese, Show());
    }
}
