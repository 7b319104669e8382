using ContentBuilder.Check;
using ContentBuilder.Tables;

namespace Content.Tests.Check;

public sealed class PlantedTextsTests : IDisposable
{
    readonly string folder_ = Directory.CreateTempSubdirectory("town-texts-").FullName;

    public void Dispose() => Directory.Delete(folder_, true);

    [Fact]
    public void FindsWhatAPlayerReadsInTheSource()
    {
        const string source = """"
            // 注釈
            Log.Info("記録");
            var a = "道\n<0>"; var b = @"家""家""";
            Draw($"{n}本 {LT("木")}", '"', """
                橋
                """);
            throw new Exception("失敗" + 'ア');
            """";

        Assert.Equal([(3, "道\n<0>"), (3, "家\"家\""), (4, "木"), (4, "{}本 {}"), (4, "\n    橋\n    ")], SourceTexts.Read(source));
    }

    [Fact]
    public void NamesTextsWithoutEnglishAndTranslationsThatLoseSomething()
    {
        File.WriteAllText(Path.Combine(folder_, "a.txt"), "道	Road\n<0>本の<1>	<0> trees\n木	<0>\n<co=ff0000>赤</co>	<co=ff0000>red\n万	ten thousand\n駅 	Station \n");
        File.WriteAllText(Path.Combine(folder_, "softkey.txt"), "戻る	Back\n終了	Back\n");
        File.WriteAllText(Path.Combine(folder_, "Code.cs"), "Draw(\"道\"); Draw(\"駅 \"); Draw(\"橋\");\nDraw($\"{n}本\"); Draw(\"戻る\"); Draw(\"空\");");
        File.WriteAllText(Path.Combine(folder_, "japanese"), "# kept\n空	a name\n");
        var mistakes = new Mistakes();
        var texts = new TextSet(folder_);

        using (var game = new EnglishGame(texts))
        {
            var rules = new TextRules(game.Translate, mistakes);
            rules.Allow(Path.Combine(folder_, "japanese"));
            rules.CheckSources(folder_);
            rules.CheckTranslations(texts);
        }

        Assert.Equal(
        [
            "Code.cs:1: \"橋\" has no English",
            "Code.cs:2: \"{}本\" is put together before it is looked up; fill in <0> instead",
            "a.txt:2: <1> is lost in English",
            "a.txt:3: <0> is filled in only in English",
            "a.txt:4: a colour does not end",
            "a.txt:5: 万 must be one letter that the number fonts have",
            "softkey.txt:2: two soft keys are called Back",
        ], mistakes.Lines);
    }
}
