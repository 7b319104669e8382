using ContentBuilder.Maps;
using ContentBuilder.Tables;

namespace ContentBuilder.Check;

/// <summary>All checks of a content folder.</summary>
public static class ContentCheck
{
    /// <summary>Archives without lists of pictures.</summary>
    static readonly string[] others_ = ["xls.dat", "language.dat", "system.dat"];

    /// <summary>The numbers that the game plays; those between are never heard.</summary>
    const string PlayedSounds = "1..9,15..41";

    /// <summary>All that can be seen from the sources: tables, scripts, maps, sounds, and pictures that were never painted.</summary>
    public static Mistakes CheckSources(string content)
    {
        var mistakes = new Mistakes();
        var tables = ReadTables(content);
        new TableRules(tables, mistakes).CheckAll(Path.Combine(content, "rules", "tables.txt"));
        new ScriptRules(tables, mistakes, Path.Combine(content, "rules", "scripts.txt")).Check();
        new EventRules(tables, mistakes).Check();
        new TownRules(tables, mistakes).Check();
        foreach (string file in Directory.GetFiles(Path.Combine(content, "maps"), "*.txt").Order(StringComparer.Ordinal))
            new MapRules(tables, mistakes).Check(file, new MapPlan(file).Build());
        foreach (var row in tables["EventMap"])
            if (!File.Exists(Path.Combine(content, "maps", row.Text("mapData") + ".txt")))
                mistakes.Add(row, $"there is no map {row.Text("mapData")}");
        string[] sounds = [.. Directory.GetFiles(Path.Combine(content, "sound"), "*.txt").Select(Path.GetFileName)!];
        foreach (int number in new Ranges(PlayedSounds).All)
            if (!Array.Exists(sounds, sound => sound.StartsWith($"{number:00}_", StringComparison.Ordinal)))
                mistakes.Add("sound", 0, $"sound {number} is missing");
        StandIns.Check(Path.Combine(content, "pictures"), Path.Combine(content, "rules", "standins.txt"), mistakes);
        return mistakes;
    }

    /// <summary>Every text of the tables and of the program's source, in English.</summary>
    public static Mistakes CheckTexts(string content, string program)
    {
        var mistakes = new Mistakes();
        var texts = new TextSet(Path.Combine(content, "texts"));
        using var game = new EnglishGame(texts);
        var rules = new TextRules(game.Translate, mistakes);
        rules.Allow(Path.Combine(content, "rules", "japanese.txt"));
        rules.CheckTables(new TableSet(Path.Combine(content, "tables")));
        rules.CheckSources(program);
        rules.CheckTranslations(texts);
        return mistakes;
    }

    /// <summary>The built folders by name.</summary>
    public static Mistakes CheckPictures(string content, IReadOnlyDictionary<string, FolderContent> folders)
    {
        var mistakes = new Mistakes();
        new PictureRules(folders, mistakes).Check(Path.Combine(content, "rules", "pictures.txt"));
        new TablePictures(ReadTables(content), folders, mistakes).Check();
        return mistakes;
    }

    /// <summary>The resource folders among some built files, by name.</summary>
    public static Dictionary<string, FolderContent> ReadFolders(IEnumerable<string> files) => files.Where(file => !others_.Contains(Path.GetFileName(file)))
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => new FolderContent(File.ReadAllBytes(file)));

    public static TableRows ReadTables(string content) => new(new TableSet(Path.Combine(content, "tables")));
}
