using System.Globalization;

namespace VeltaLibrary;

public static partial class Language
{
    /// <summary>How one data file is cut into lines and segments.</summary>
    public sealed record LangPackFormat(string File, char LineCode = '\n', char SegCode = '\t');

    /// <summary>A place in a data file.</summary>
    public readonly record struct Position(int Line, int Segment);

    public sealed record RecordPosition(int Line, int Segment, LangPackRecord Record);

    /// <summary>One numbered text: where it stands, its source lines, its translated lines.</summary>
    public sealed class LangPackRecord(int id, string file, string text)
    {
        public int Id = id;
        public string File = file;
        public List<Position> Positions = [];
        public List<string> From = [text];
        public List<string> To = [];

        /// <summary>While a pack is shortened: the record that this one's formula starts from.</summary>
        public LangPackRecord? RefRecord;

        /// <summary>While a pack is shortened: the translation is that of a pack which comes with the game.</summary>
        public bool RefOther;
    }

    // A record number is at most five digits in a template; more would only size arrays.
    const int MaxRecord = 1_000_000;

    public static Dictionary<string, List<LangPackRecord>> ReadTemplate(byte[] bin, out LangPackRecord?[] records)
        => ReadTemplate(StringUtil.GetString(bin).Replace("\r", ""), out records);

    /// <summary>Reads "id,file,line-segment&amp;line-segment,source text" lines; a line without an id goes on with the text before.</summary>
    public static Dictionary<string, List<LangPackRecord>> ReadTemplate(string templateSource, out LangPackRecord?[] records)
    {
        var files = new Dictionary<string, List<LangPackRecord>>();
        var numbered = new List<LangPackRecord?>();
        LangPackRecord? current = null;
        foreach (var (id, file, places, text) in TemplateLines(templateSource))
        {
            if (id.Length == 0)
            {
                current?.From.Add(text);
                continue;
            }
            var number = int.Parse(id, CultureInfo.InvariantCulture);
            if (number is < 0 or > MaxRecord)
                throw new VeltaException($"Language template: record number {number}");
            current = new LangPackRecord(number, file, text);
            foreach (var place in places.Split('&', StringSplitOptions.RemoveEmptyEntries))
            {
                var parts = place.Split('-');
                current.Positions.Add(new Position(int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture)));
            }
            while (numbered.Count <= number)
                numbered.Add(null);
            numbered[number] = current;
            if (!files.TryGetValue(file, out var list))
                files[file] = list = [];
            list.Add(current);
        }
        records = [.. numbered];
        return files;
    }

    static IEnumerable<(string Id, string File, string Places, string Text)> TemplateLines(string template)
    {
        foreach (var line in template.Split('\n'))
        {
            if (line.Length == 0)
                continue;
            var fields = line.Split(',', 4);
            if (fields.Length < 4)
                throw new VeltaException($"Language template: {line}");
            yield return (fields[0].Trim(), fields[1].ToLowerInvariant(), fields[2].Trim(), fields[3]);
        }
    }

    /// <summary>The keys and values of a pack. A key may run over line ends up to its comma, so a line without one spoils the line after it.</summary>
    static IEnumerable<(string Key, string Value)> PackLines(string text)
    {
        for (var at = 0; at < text.Length;)
        {
            var comma = text.IndexOf(',', at);
            if (comma < 0)
                throw new VeltaException("Language pack: the last line has no comma.");
            var end = text.IndexOf('\n', comma);
            if (end < 0)
                end = text.Length;
            yield return (Unquote(text[at..comma]), Unquote(text[(comma + 1)..end]));
            at = end + 1;
        }

        static string Unquote(string text) => text.Length >= 2 && text[0] == '"' && text[^1] == '"' ? text[1..^1] : text;
    }

    /// <summary>The translations of a pack by their numbers, as they are written between the quotes.</summary>
    public static LangPackRecord?[] ReadLangPackRecords(string langSource)
    {
        var records = new List<LangPackRecord?>();
        LangPackRecord? current = null;
        foreach (var (key, value) in PackLines(langSource.Replace("\r\n", "\n", StringComparison.Ordinal)))
        {
            if (key.StartsWith('#') && int.TryParse(key.AsSpan(1), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
            {
                if (number is < 0 or > MaxRecord)
                    throw new VeltaException($"Language pack: record number {number}");
                while (records.Count <= number)
                    records.Add(null);
                current = records[number] ??= new LangPackRecord(number, "", "") { From = [] };
            }
            else if (key.Length > 0)
            {
                continue;
            }
            current?.To.Add(value);
        }
        return [.. records];
    }
}
