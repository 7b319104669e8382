using System.Text;
using ContentBuilder.Tables;
using VeltaLibrary;

namespace ContentBuilder.Build;

/// <summary>What the languages need: their settings, how the data files are cut, and which texts a language pack translates.</summary>
public static class LanguageStep
{
    const string LibraryTexts = "lib.language";

    // The library's texts are part of its code.
    public static string[] GetInputs(string content)
        => [Path.Combine(content, "texts"), Path.Combine(content, "packs"), Path.Combine(content, "tables", "columns.txt"), Path.Combine(content, "..", "src", "Library", "Text", "BuiltInTexts.cs")];

    public static void Run(string content, OutputFolder output)
    {
        var archive = new JarWriter().Add("config.inf", File.ReadAllBytes(Path.Combine(content, "texts", "config.inf")));
        foreach (string file in Directory.GetFiles(Path.Combine(content, "packs")).Order(StringComparer.Ordinal))
            if (file.EndsWith(".csv", StringComparison.Ordinal))
                archive.Add(Path.GetFileName(file), File.ReadAllBytes(file));
            else if (file.EndsWith(".ttf", StringComparison.Ordinal))
                output.Write("Fonts/" + Path.GetFileName(file), File.ReadAllBytes(file));
        output.Write("language.dat", ContentKey.Scramble(archive));

        // The reader takes a line break at the end for a broken line.
        var tables = File.ReadLines(Path.Combine(content, "tables", "columns.txt")).Where(line => line.Length > 0 && line[0] != '#').Select(line => line.Split(' ')[0]);
        output.Write("language_pack_format.txt", Encoding.UTF8.GetBytes(string.Join('\n', tables.Concat(["text", "softkey"]).Select(name => name + ",10,9"))));

        var (japanese, english) = WriteTemplates(new TextSet(Path.Combine(content, "texts")), GetNumbers(content));
        output.Write("language_pack_template_ja.txt", Encoding.UTF8.GetBytes(japanese));
        output.Write("language_pack_template_en.txt", Encoding.UTF8.GetBytes(english));
    }

    public static PackNumbers GetNumbers(string content) => new(Path.Combine(content, "packs", "numbers.txt"));

    /// <summary>Makes the numbers of all texts final.</summary>
    public static int Publish(string content)
    {
        var numbers = GetNumbers(content);
        WriteTemplates(new TextSet(Path.Combine(content, "texts")), numbers);
        return numbers.Publish();
    }

    /// <summary>The same lines twice: with the Japanese texts, and with the English ones that stand in the built files.</summary>
    public static (string Japanese, string English) WriteTemplates(TextSet texts, PackNumbers numbers)
    {
        var (japanese, english) = (new StringBuilder(), new StringBuilder());
        Add("text", texts.GetRows(), 1);
        Add("softkey", texts.GetSoftKeyRows(), 1);
        Add(LibraryTexts, BuiltInTexts.Translations.Concat(BuiltInTexts.SoftLabels).Select(row => (Escape(row[0]), Escape(row[1]))), 0);
        return (japanese.ToString(), english.ToString());

        void Add(string file, IEnumerable<(string Source, string Translation)> rows, int segment)
        {
            // One number for all places of a text.
            foreach (var group in rows.Select((row, line) => (row.Source, row.Translation, Line: line)).Where(row => row.Source.Length > 0).GroupBy(row => row.Source))
            {
                string head = $"{numbers.Get(file, group.Key)},{file},{string.Join('&', group.Select(row => $"{row.Line}-{segment}"))},";
                japanese.Append(head).Append(group.Key).Append('\n');
                english.Append(head).Append(group.First().Translation).Append('\n');
            }
        }

        static string Escape(string text) => text.Replace("\n", "\\n", StringComparison.Ordinal);
    }
}
