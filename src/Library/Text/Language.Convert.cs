using System.Text;

namespace VeltaLibrary;

// A language pack translates the data files while they are read from their archives.
public static partial class Language
{
    static Dictionary<string, LangPackFormat>? langPackFormats_;

    /// <summary>Whether a file may be translated: there is a pack, and it is a text.</summary>
    internal static bool IsTranslated(string file) => langPackRecords_ != null && file.TrimEnd('\r').EndsWith(".txt", StringComparison.Ordinal);

    /// <summary>The file's bytes with the pack's translations in their places; the same array when no pack applies.</summary>
    public static byte[] ConvertLanguagePack(string file, byte[] data)
    {
        if (!IsTranslated(file))
            return data;
        var key = Path.GetFileNameWithoutExtension(file.Replace("\r", "")).ToLowerInvariant();
        if (!langPackLines_.TryGetValue(key, out var places) || langPackFormats_ == null || !langPackFormats_.TryGetValue(key, out var format))
            return data;
        try
        {
            return Encoding.UTF8.GetBytes(Translate(StringUtil.GetString(data), places, format));
        }
        catch (ArgumentException error)
        {
            // The pack was made for another edition of the file: the original text is better than none.
            Log.Info("[Language.ConvertLanguagePack] " + file, error);
            return data;
        }
    }

    static string Translate(string text, List<RecordPosition>?[] places, LangPackFormat format)
    {
        var lines = text.Split(format.LineCode);
        for (var i = 0; i < lines.Length && i < places.Length; i++)
        {
            if (places[i] is not { Count: > 0 } positions)
                continue;
            var segments = CutSegments(lines[i], format.SegCode);
            // From the last to the first, so that the numbers of those still to come stay right.
            for (var p = positions.Count - 1; p >= 0; p--)
            {
                var record = positions[p].Record;
                if (record.To.Count == 0)
                    continue;
                segments.RemoveRange(positions[p].Segment, record.From.Count);
                segments.InsertRange(positions[p].Segment, record.To.Select(line => line.Replace(format.SegCode, ' ').Replace(format.LineCode, ' ')));
            }
            lines[i] = string.Join(format.SegCode, segments);
        }
        return string.Join(format.LineCode, lines);
    }

    static List<string> CutSegments(string line, char separator)
    {
        if (!line.Contains($"\\{separator}", StringComparison.Ordinal))
            return [.. line.Split(separator)];

        var segments = new List<string>();
        var start = 0;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] != separator || (i > 0 && line[i - 1] == '\\'))
                continue;
            segments.Add(line[start..i]);
            start = i + 1;
        }
        if (start < line.Length)
            segments.Add(line[start..]);
        return segments;
    }
}
