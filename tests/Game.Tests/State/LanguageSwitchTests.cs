using System.Text;
using ContentBuilder.Build;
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
        fixture_.Host.AddContent("language_pack_format.txt", "text,10,9"u8.ToArray());
        var (sources, translations) = LanguageStep.WriteTemplates(texts, LanguageStep.GetNumbers(Path.GetDirectoryName(ShippedContent.TextFolder)!));
        fixture_.Host.AddContent("language_pack_template_ja.txt", Encoding.UTF8.GetBytes(sources));
        fixture_.Host.AddContent("language_pack_template_en.txt", Encoding.UTF8.GetBytes(translations));
        string Number(string source) => sources.Split('\n').First(line => line.EndsWith("," + source, StringComparison.Ordinal)).Split(',')[0];
        Config.LANG_EN_ENABLE = Config.TRANSLATE = true;
        Config.LANGUAGE = Language.JAPANESE;
        AssetReader.SetSecurity(null, false);
        Language.InitStaticFields();
        Language.Init();

        string[] Show() => [Language.LT("はい"), Language.LT("<0>をすぐに完了します", "小さな家"), Language.LT("小さな家"),
            AppData.LT("維持費として<co=f02020><0></co>引かれました。", "5")];

        string[] japanese = ["はい", "小さな家をすぐに完了します", "小さな家", "維持費として<co=f02020>5</co>引かれました。"];
        Assert.Equal(japanese, Show());
        Assert.True(Language.SetLanguagePack(Language.VELTA_ENGLISH, null, false));
        Assert.Equal(["Yes", "Finish the Small Home right now?", "Small Home", "Upkeep took <co=f02020>5</co>."], Show());
        byte[] pack = Encoding.UTF8.GetBytes($"""
            @title,Français
            @language,fr
            #{Number("はい")},Oui
            #{Number("<0>をすぐに完了します")},Finir <0> tout de suite ?
            #{Number("小さな家")},Petite maison
            #{Number("通信エラー")},Pas de réseau
            """);
        Assert.True(Language.SetLanguagePack("http://packs/fr.csv", pack, false));
        Assert.Equal(["Oui", "Finir Petite maison tout de suite ?", "Petite maison", "Upkeep took <co=f02020>5</co>."], Show());
        Assert.Equal(["Pas de réseau", "Off to the Park"], [Language.LT("通信エラー"), Language.LT("公園へ行こう")]);
        Assert.True(Language.SetLanguagePack(Language.VELTA_JAPANESE, null, false));
        Assert.Equal(japanese, Show());
    }
}
