/*
 * Checks texts from tables and sources for an English version, and translations for the marks they
 * must keep. CheckTables and CheckSources gather texts and pass them to Check, which asks the
 * translate function. Allow fills the set of exceptions that Check consults, so it has to run
 * before them. CheckTranslations works on the pairs of source and translation and does not need
 * that set.
 */
using System.Text.RegularExpressions;
using ContentBuilder.Tables;

namespace ContentBuilder.Check;

/// <summary>Whether English players can read everything, and whether translations keep what the game fills in and marks up.</summary>
public sealed partial class TextRules(Func<string, string> translate, Mistakes mistakes)
{
    /// <summary>Units that number fonts draw as one sign.</summary>
    static readonly string[] signs_ = ["万", "億"];

    /// <summary>
    /// Line breaks are written as \n in these, as in the file they come from; Check converts a text
    /// before it looks here.
    /// </summary>
    readonly HashSet<string> japanese_ = [];

    /// <summary>Texts that stay Japanese, each with its reason behind a tab.</summary>
    public void Allow(string file)
    {
        foreach (string line in File.ReadLines(file))
            if (line.Length > 0 && line[0] != '#')
                japanese_.Add(line.Split('\t')[0]);
    }

    public void Check(string file, int line, string text)
    {
        if (japanese_.Contains(text.Replace("\n", "\\n", StringComparison.Ordinal)))
            return;
        // SourceTexts puts "{}" where an interpolated text has a hole. The finished text differs
        // with each value, so a lookup could not find it, and translate is not asked.
        if (text.Contains("{}", StringComparison.Ordinal))
            mistakes.Add(file, line, $"\"{text}\" is put together before it is looked up; fill in <0> instead");
        else if (SourceTexts.IsJapanese(translate(text)))
            mistakes.Add(file, line, $"\"{text.Replace("\n", "\\n", StringComparison.Ordinal)}\" has no English");
    }

    public void CheckTables(TableSet tables)
    {
        foreach (var table in tables.Tables)
            foreach (var (text, line) in table.GetTexts())
                Check(table.File, line, text);
    }

    public void CheckSources(string folder)
    {
        // Folders are judged by the path below the given one, so an "obj" or "bin" further up does
        // not shut out all sources.
        foreach (string file in Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories))
            if (!Path.GetRelativePath(folder, file).Split('/', '\\').Any(part => part is "obj" or "bin" or "BuiltInTexts.cs" or "NameReading.cs")) // The last two hold translations and what only Japanese lists need.
                foreach (var (line, text) in SourceTexts.Read(File.ReadAllText(file)))
                    Check(file, line, text);
    }

    public void CheckTranslations(TextSet texts)
    {
        foreach (var (file, line, source, translation) in texts.Lines)
        {
            string[] filled = Places(source), kept = Places(translation);
            // Except compares sets: a place used twice in one language and once in the other is
            // fine. At most one surplus and one lost place are named for a line.
            if (kept.Except(filled).FirstOrDefault() is { } more)
                mistakes.Add(file, line, $"{more} is filled in only in English");
            if (filled.Except(kept).FirstOrDefault() is { } less)
                mistakes.Add(file, line, $"{less} is lost in English");
            // Colours are compared by the number of opening and closing tags.
            if (Opened().Count(translation) != Closed().Count(translation))
                mistakes.Add(file, line, "a colour does not end");
            if (signs_.Contains(source) && translation.Length != 1)
                mistakes.Add(file, line, $"{source} must be one letter that the number fonts have");
        }
        // Soft keys with the same translation give one mistake for the group, at its last line.
        foreach (var same in texts.Lines.Where(line => Path.GetFileName(line.File) == "softkey.txt").GroupBy(line => line.Translation).Where(group => group.Count() > 1))
            mistakes.Add(same.Last().File, same.Last().Line, $"two soft keys are called {same.Key}");
    }

    static string[] Places(string text) => [.. Place().Matches(text).Select(match => match.Value)];

    [GeneratedRegex("<[0-9]>")]
    private static partial Regex Place();

    [GeneratedRegex("<co=")]
    private static partial Regex Opened();

    [GeneratedRegex("</co>")]
    private static partial Regex Closed();
}
