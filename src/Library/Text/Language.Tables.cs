using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

// The tables that the lookup reads: the game's own texts, the library's texts, and other words while a controller is in use.
public static partial class Language
{
    const int RESOURCE = Storage.MEDIA_RESOURCE;

    // Buckets by the length of the source text; a row is the source, then its translation.
    static string[][]?[]? textTable_;
    static string[][]?[]? builtInTextTable_;
    static string[][]? softlabelTable_;

    // Rows take a third column while a language pack translates them.
    static string[][] BUILTIN_TRANSLATE_TABLE = BuiltInTexts.Translations;
    static string[][] BUILTIN_SOFTLABEL_TABLE = BuiltInTexts.SoftLabels;
    static readonly string[][] BUILTIN_MULTI_LANG_TABLE = BuiltInTexts.MultiLanguage;

    static Dictionary<string, string>? builtInMultiLangTable_;
    static string? builtInMultiLangCode_;
    static Dictionary<string, string>? consoleTextTable_;
    static (Regex Pattern, string Replacement)[]? forceTranslateTable_;

    public static void SetSoftLabelTable(string[][]? rows)
    {
        if (rows != null)
            foreach (var row in rows)
                UseYenSigns(row);
        softlabelTable_ = rows;
    }

    public static void SetTextTable(string[][]? rows) => textTable_ = rows == null ? null : MakeTextTable(rows);

    public static void ClearTextTable() => textTable_ = null;

    public static void ClearSoftLabelTable() => softlabelTable_ = null;

    static void UseYenSigns(string[] row)
    {
        for (var i = 0; i < row.Length && i < 2; i++)
            row[i] = row[i].Replace('\\', '¥');
    }

    static string[][]?[] GetBuiltInTextTable() => builtInTextTable_ ??= MakeBuiltInTextTable();

    static string[][]?[] MakeBuiltInTextTable()
        => MakeTextTable(Array.ConvertAll(BUILTIN_TRANSLATE_TABLE, row => Array.ConvertAll(row, text => text.Replace("\n", "<br>", StringComparison.Ordinal))));

    /// <summary>
    /// Sorts rows into buckets by the length of their key. Other spellings of a key (colour notation, closed tags, wave dash)
    /// become rows of their own, so that a lookup need not normalise every text.
    /// </summary>
    public static string[][]?[] MakeTextTable(string[][] rows)
    {
        var all = new List<string[]>(rows.Length + rows.Length / 4);
        foreach (var row in rows)
        {
            if (row.Length == 0)
                continue;
            row[0] = DecimalColor().Replace(UpperHexColor().Replace(row[0], static match => match.Value.ToLowerInvariant()), static match => ToHex(match, "x2"));
            for (var i = 0; i < row.Length; i++)
                if (row[i].StartsWith(AlignTag, StringComparison.Ordinal))
                    row[i] = i == 0 ? WithoutAlignment(row[i]) : AdjustMacroScope(WithoutAlignment(row[i]));
            all.Add(row);

            var key = OtherColors(AdjustMacroScope(row[0]));
            if (key != row[0])
                all.Add([key, .. row.AsSpan(1)]);
            var wave = key.Replace('～', '〜');
            if (wave != key)
                all.Add([wave, .. row.AsSpan(1)]);
        }

        var lengths = new int[all.Count == 0 ? 1 : all.Max(row => row[0].Length) + 1];
        foreach (var row in all)
            lengths[row[0].Length]++;
        var table = new string[]?[lengths.Length][];
        var filled = new int[lengths.Length];
        var translated = !Japanese();
        foreach (var row in all)
        {
            var length = row[0].Length;
            var bucket = table[length] ??= new string[lengths[length]][];
            bucket[filled[length]++] = row;
            if (translated)
                UseYenSigns(row);
        }
        return table!;
    }

    /// <summary>The same key with its colours in the other notation. A tag that is no colour stays as it is.</summary>
    static string OtherColors(string key)
    {
        if (!key.Contains("<co=", StringComparison.Ordinal))
            return key;
        if (LowerHexColor().IsMatch(key))
            return LowerHexColor().Replace(key, static match =>
            {
                var digits = match.Groups[1].Value;
                return digits.Length < 6 ? match.Value : $"<co={Part(digits, 0)},{Part(digits, 2)},{Part(digits, 4)}>";
            });
        return DecimalColor().Replace(key, static match => ToHex(match, "X2"));

        static int Part(string digits, int start) => int.Parse(digits.AsSpan(start, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }

    static string ToHex(Match color, string format)
    {
        var builder = new StringBuilder("<co=");
        for (var i = 1; i <= 3; i++)
        {
            if (!int.TryParse(color.Groups[i].ValueSpan.Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out var part))
                return color.Value;
            builder.Append(part.ToString(format, CultureInfo.InvariantCulture));
        }
        return builder.Append('>').ToString();
    }

    /// <summary>Closes colour, size and style tags that the text leaves open.</summary>
    public static string AdjustMacroScope(string text)
    {
        List<string>? open = null;
        for (var at = text.IndexOf('<'); at >= 0 && at + 4 <= text.Length; at = text.IndexOf('<', at + 1))
        {
            var tag = text.AsSpan(at, 4);
            if (tag is "<co=" or "<si=" or "<st=")
                (open ??= []).Add($"</{tag[1..3]}>");
            else if (open != null && at + 5 <= text.Length && text.AsSpan(at, 5) is "</co>" or "</si>" or "</st>")
            {
                var last = open.LastIndexOf(text.Substring(at, 5));
                if (last >= 0)
                    open.RemoveAt(last);
            }
        }
        return open is { Count: > 0 } ? text + string.Concat(open) : text;
    }

    /// <summary>Reads the game's texts from the resources.</summary>
    public static void LoadTranslateTable()
    {
        if (translateTableMethod_ != null)
        {
            translateTableMethod_();
            return;
        }
        if (!Storage.Exists(RESOURCE, "xls.dat"))
            return;
        try
        {
            using var archive = new JarInflater(Storage.Read(RESOURCE, false, "xls.dat")!);
            if (ReadLabels(archive) is { } labels)
                SetSoftLabelTable(labels);
            if (ReadTexts(archive) is { } texts)
                SetTextTable(texts);
        }
        catch (Exception error)
        {
            Log.Info("[Language.LoadTranslateTable]", error);
        }
    }

    static string[][]? ReadLabels(JarInflater archive)
        => archive.Exist("softkey.txt") && StringUtil.LoadStringArray(archive, "softkey.txt") is { } lines ? Array.ConvertAll(lines, Columns) : null;

    static string[][]? ReadTexts(JarInflater archive)
        => archive.Exist("text.txt") && StringUtil.LoadStringArray(archive, "text.txt") is { } lines ? Array.ConvertAll(lines, TextColumns) : null;

    static string[] Columns(string line) => StringUtil.Split(line, "\t", false, false, false);

    static string[] TextColumns(string line) => Columns(line.Replace("\\n", "\n", StringComparison.Ordinal));

    /// <summary>Makes the small multi-language table and the console wording for the current language.</summary>
    public static void MakeBuiltInMultiLangTable()
    {
        var code = GetLanguageCode();
        var lower = code.ToLowerInvariant();
        var column = lower switch
        {
            _ when lower.StartsWith("ja", StringComparison.Ordinal) => 0,
            "en" or "en-us" => 1,
            _ when lower.StartsWith("zh-cn", StringComparison.Ordinal) || lower.StartsWith("zh-sg", StringComparison.Ordinal) => 2,
            _ when lower.StartsWith("zh", StringComparison.Ordinal) => 3,
            _ when lower.StartsWith("ko", StringComparison.Ordinal) => 4,
            _ when lower.StartsWith("th", StringComparison.Ordinal) => 5,
            _ => Japanese() ? 0 : 1,
        };

        var table = new Dictionary<string, string>();
        if (column != 0)
        {
            foreach (var row in BUILTIN_MULTI_LANG_TABLE)
            {
                var text = row.Length > column && row[column].Length > 0 ? row[column] : row[1];
                if (text.Length > 0)
                    table[row[0]] = text;
            }
            foreach (var (source, text) in GetBuiltInLanguagePack(code, true))
                table[source] = text;
        }
        consoleTextTable_ = Config.Platform is Platforms.NSwitch or Platforms.PS4 or Platforms.x86 || IsJoystickEmulation()
            ? ReadConsoleTexts(column)
            : [];
        builtInMultiLangTable_ = table;
        builtInMultiLangCode_ = code;
    }

    static Dictionary<string, string> ReadConsoleTexts(int column)
    {
        var texts = new Dictionary<string, string>();
        string[] suffixes = ["ja", "en", "zh-cn", "zh", "ko", "th"];
        var file = $"console_{suffixes[column]}.txt";
        if (Storage.Exists(RESOURCE, file) && Storage.Read(RESOURCE, false, file) is { } bytes)
        {
            string? source = null;
            foreach (var piece in StringUtil.GetString(bytes).Replace("\r", "").Split('\n'))
            {
                var line = piece.Trim();
                if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal))
                    continue;
                line = WithoutAlignment(line);
                if (source == null)
                {
                    source = line;
                    continue;
                }
                texts[source] = line;
                source = null;
            }
        }
        if (!Storage.Exists(RESOURCE, "language.dat"))
            return texts;

        string[] prefixes = ["ja", "en", "sc", "tc", "ko", "th"];
        using var archive = new JarInflater(Storage.Read(RESOURCE, false, "language.dat")!);
        if (!archive.Exist("cstext.txt"))
            return texts;
        foreach (var line in StringUtil.LoadStringArray(archive, "cstext.txt") ?? [])
        {
            if (!line.StartsWith(prefixes[column], StringComparison.Ordinal))
                continue;
            var entry = line[(line.IndexOf(':') + 1)..];
            var arrow = entry.LastIndexOf("=>", StringComparison.Ordinal);
            if (arrow < 0)
            {
                Log.Info("[Language] cstext.txt: " + line);
                continue;
            }
            var wording = Plain(entry[(arrow + 2)..]);
            if (wording.Length > 0)
                texts[Plain(entry[..arrow])] = wording;
        }
        return texts;

        static string Plain(string text) => AlignTags().Replace(text.Trim().Trim('"'), "");
    }

    /// <summary>The library's own texts in another language, by their Japanese or English source.</summary>
    public static Dictionary<string, string> GetBuiltInLanguagePack(string code, bool jp)
    {
        var texts = new Dictionary<string, string>();
        using var resource = typeof(Language).Assembly.GetManifestResourceStream("VeltaLibrary.resource.langpack.bytes");
        if (resource == null)
            return texts;
        var bytes = new byte[resource.Length];
        resource.ReadExactly(bytes);
        using var archive = new JarInflater(bytes);

        code = code.ToLowerInvariant();
        var file = (code == "zh" ? "zh-tw" : code) + ".csv";
        if (!archive.Exist(file))
            file = code.Split('-')[0] + ".csv";
        if (!archive.Exist(file))
            return texts;

        var sources = ReadNumbered(archive, jp ? "ja.csv" : "en.csv");
        var translations = ReadNumbered(archive, file);
        foreach (var (index, source) in sources)
            if (translations.TryGetValue(index, out var text))
                texts[source] = text;
        return texts;
    }

    static SortedDictionary<int, string> ReadNumbered(JarInflater archive, string file)
    {
        var texts = new SortedDictionary<int, string>();
        foreach (var line in StringUtil.LoadStringArray(archive, file, true) ?? [])
        {
            var comma = line.IndexOf(',');
            if (comma > 0 && int.TryParse(line[..comma].Trim('"'), NumberStyles.Integer, CultureInfo.InvariantCulture, out var index))
                texts[index] = line[(comma + 1)..].Trim('"');
            else
                Log.Info($"[Language] {file}: {line}");
        }
        return texts;
    }

    /// <summary>A developer's aid: regular expressions translate what no table holds.</summary>
    public static void StartForceTranslation()
    {
        if (!Japanese())
            AddTextsOfDataFiles();
        if (Storage.Exists(RESOURCE, "force_translation.txt") && Storage.Read(RESOURCE, false, "force_translation.txt") is { } bytes)
        {
            var rows = new List<(Regex, string)>();
            foreach (var line in Encoding.UTF8.GetString(bytes).Split('\n'))
            {
                var columns = line.Split('\t');
                var pattern = columns[0].Trim();
                if (string.IsNullOrWhiteSpace(line) || line.StartsWith("//", StringComparison.Ordinal) || columns.Length < 2 || pattern.Length == 0)
                    continue;
                if (!Japanese() || pattern.All(letter => letter <= 0xFF))
                    rows.Add((new Regex(pattern), columns[^1].Trim()));
            }
            forceTranslateTable_ = [.. rows];
        }
        forceTranslateEnable_ = true;
    }

    static void AddTextsOfDataFiles()
    {
        using var archive = new JarInflater(ReadResource("xls.dat"));
        var pairs = new Dictionary<string, string>();
        var files = archive.GetFiles()!.Where(name => name.Contains('/')).Select(name => name[(name.LastIndexOf('/') + 1)..]).Distinct();
        foreach (var file in files.ToArray())
        {
            if (!archive.Exist("japanese.lproj/" + file) || !archive.Exist("english.lproj/" + file))
                continue;
            var records = langPackRecords_;
            langPackRecords_ = null;
            string[] sources;
            try
            {
                sources = Segments("japanese.lproj/" + file);
            }
            finally
            {
                langPackRecords_ = records;
            }
            foreach (var (source, text) in sources.Zip(Segments("english.lproj/" + file)))
                if (source != text && source.Length <= 127 && !source.Contains('\n') && source.Any(letter => letter > 0xFF))
                    pairs[source] = text;
        }

        var table = textTable_ ?? [];
        foreach (var (source, text) in pairs)
        {
            if (source.Length >= table.Length)
                Array.Resize(ref table, source.Length + 1);
            table[source.Length] = [.. table[source.Length] ?? [], [source, text]];
        }
        textTable_ = table;

        string[] Segments(string name) => Encoding.UTF8.GetString(StreamUtil.Read(archive.GetInputStream(name)!) ?? []).Split('\t');
    }

    [GeneratedRegex("<co=([0-9A-F]+)>")]
    private static partial Regex UpperHexColor();

    [GeneratedRegex("<co=([0-9a-f]+)>")]
    private static partial Regex LowerHexColor();

    [GeneratedRegex(@"<co=([0-9\s]+),([0-9\s]+),([0-9\s]+)>")]
    private static partial Regex DecimalColor();
}
