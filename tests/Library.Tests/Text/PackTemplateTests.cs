using System.Text;
using Support;
using VeltaLibrary;

namespace Library.Tests.Text;

/// <summary>The pack that a translator begins with, and how it is shortened.</summary>
public sealed class PackTemplateTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ConfigScope config_ = new();

    public PackTemplateTests()
    {
        Language.InitStaticFields();
        Config.NEXA_EDITOR = Config.DEBUG = Config.PRINT = false;
        (Config.PID, Config.OUTPUT_CSV_NAME, Config.LANGUAGE) = (100, "Town 1", Language.ENGLISH);
    }

    public void Dispose()
    {
        config_.Dispose();
        host_.Machine.Locale = "ja-JP";
        JLocale.ResetDefault();
        Language.InitStaticFields();
        Language.Get();
        host_.Dispose();
    }

    void SetTemplate(params string[] lines)
    {
        foreach (string language in (string[])["en", "ja"])
            host_.AddContent($"language_pack_template_{language}.txt", Encoding.UTF8.GetBytes(string.Join("\r\n", lines)));
    }

    static string[] Optimize(string[] sources, string[] translations)
    {
        string template = string.Join('\n', sources.Select((text, i) => $"{i},text,{i}-1,{text}"));
        string pack = "\"@title\",\"T\"\n" + string.Join('\n', translations.Select((text, i) => $"\"#{i:D5}\",\"{text}\""));
        Language.OptimizeLanguagePack(pack, template, out string? footer, out string shorter, out string copy, true);
        Assert.Equal((null, ""), (footer, copy));
        return [.. shorter.Split('\n').Skip(1).Select(line => line[10..^1])];
    }

    [Theory]
    [InlineData("Level1|Level2|Level", "Stufe1|Stufe2|Stufe", "Stufe1|=MID(#00000,1,-1)&'2'|=MID(#00000,1,-1)&''")]
    [InlineData("Level|Level2", "Stufe|Stufe2", "Stufe|=MID(#00000,1,-0)&'2'")]
    [InlineData("Stage Ⅰ|Stage Ⅱ", "Bühne Ⅰ|Bühne Ⅱ", "Bühne Ⅰ|=MID(#00000,1,-1)&'Ⅱ'")]
    [InlineData("Home|Home", "Heim|Heim", "Heim|=#00000")]
    [InlineData("12|13", "12|13", "12|13")]
    [InlineData("Room1|Room2", "Zimmer 1|Saal 2", "Zimmer 1|Saal 2")]
    [InlineData("Home|Home", "Heim|Zuhause", "Heim|Zuhause")]
    [InlineData("Floor 100|Floor 2", "E|2. Etage", "E|2. Etage")]
    public void WritesAFormulaOnlyWhereItGivesTheSameWords(string sources, string translations, string expected)
        => Assert.Equal(expected.Split('|'), Optimize(sources.Split('|'), translations.Split('|')));

    [Fact]
    public void ALoadedPackComesBackAsATemplateThatLoadsTheSame()
    {
        SetTemplate("1,text,0-1,<po=c>Say \"hello\"", ",,,and go", "2,text,1-1,Shop1", "3,text,2-1,Shop2", "4,text,3-1,New", "5,lib.language,0-0,有償");
        byte[] pack = "@title,Français\n@language,fr\n@scale,100\n#1,\"Dire \"\"salut\"\"\"\n,et partir\n#2,Boutique 1\n#3,Boutique 2\n"u8.ToArray();
        Assert.True(Language.SetLanguagePack("http://packs/fr.csv", pack, false));
        Config.DEBUG = true;

        Language.MakeLangPackTemplate(false, 231, out string file, out string data);

        Assert.Equal("Town1_fr.csv", file);
        Assert.Equal("""
            "@title","Français"
            "@language","fr"
            "@scale","auto"
            "@appli","100 - Do not change"
            "@version","2.31 - Do not change"
            "@author","tessavan"
            "#00001","<po=c>Dire ""salut""
            """.Replace("\r", "") + "\"\n,\"<po=c>et partir\"\n\"#00002\",\"Boutique 1\"\n\"#00003\",\"=MID(#00002,1,-1)&'2'\"\n\"#00004\",\"New\"", data);
        Assert.True(Language.SetLanguagePack("http://packs/fr2.csv", Encoding.UTF8.GetBytes(data), false));
        Language.MakeLangPackTemplate(false, 231, out _, out string again);
        Assert.Equal(data, again);
    }

    [Fact]
    public void WhatAPackOfTheGameTranslatesStandsApart()
    {
        host_.Machine.Locale = "zh-TW";
        JLocale.ResetDefault();
        SetTemplate("1,text,0-1,橋", "2,text,1-1,川");
        host_.AddContent("language.dat", new JarWriter()
            .Add("old/language_pack_template_ja.txt", "7,text,0-1,橋"u8.ToArray())
            .Add("old/pack_sc.csv", "\"@title\",\"简体\"\n\"@language\",\"zh-CN\"\n\"#00007\",\"桥\""u8.ToArray())
            .Add("old/pack_tc.csv", "\"@title\",\"繁體\"\n\"@language\",\"zh-TW\"\n\"#00007\",\"大橋\""u8.ToArray()).ToByteArray());

        Language.MakeLangPackTemplate(true, 7, out string file, out string own, out string? copy, true);

        Assert.Equal("Town1_tc.csv", file);
        Assert.StartsWith("\"@title\",\"繁體\"\n\"@language\",\"zh-TW\"\n", own);
        Assert.Contains("\"0.07 - Do not change\"", own);
        Assert.EndsWith("\n\"#00002\",\"川\"", own);
        Assert.DoesNotContain("#00001", own);
        Assert.EndsWith("\"tessavan\"\n\"#00001\",\"大橋\"", copy);
    }
}
