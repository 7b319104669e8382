/*
 * Loads a language pack and keeps what the lookups need from it. LoadLanguagePack takes a
 * snapshot, reads the packs into the template's records, indexes them by place, widens the
 * library's own tables, rereads the game's texts and sets the font scale. Later steps read static
 * fields that earlier ones have set, so the order matters. When a step throws, RestorePackState
 * puts the snapshot back and the exception goes on to the caller.
 */
namespace VeltaLibrary;

// The loaded language pack. Everything that a load touches is one state, so that a failed load leaves nothing behind.
public static partial class Language
{
    const string TemplateEnglish = "language_pack_template_en.txt";
    /// <summary>
    /// TranslateBuiltInTables matches ids from this template with records made from the English
    /// one, so both must number the library's texts alike.
    /// </summary>
    const string TemplateJapanese = "language_pack_template_ja.txt";
    const string LibraryTexts = "lib.language";
    const string Author = "Tessavan";

    static LangPackRecord?[]? langPackRecords_;
    /// <summary>
    /// File name to lines, and line number to its records in order of segment; a line without texts
    /// is null.
    /// </summary>
    static Dictionary<string, List<RecordPosition>?[]> langPackLines_ = [];
    static HashSet<string> langPackDefines_ = [];
    static string[]? langPackFolders_;
    static string? langPackFile_;
    static string? langPackCode_;
    static string? langPackTitle_;
    static string? langPackAuthor_;
    /// <summary>
    /// In percent; -1 means that no scale was given, which makes ApplyScale measure one.
    /// </summary>
    static int langPackScale_ = -1;

    sealed record PackState(
        LangPackRecord?[]? Records, Dictionary<string, List<RecordPosition>?[]> Lines, HashSet<string> Defines, string[]? Folders,
        string? File, string? Code, string? Title, string? Author, int Scale, int PriorityLanguage,
        string[][]?[]? TextTable, string[][]? SoftlabelTable, string[][]?[]? BuiltInTextTable, string[][] BuiltInTexts, string[][] BuiltInLabels,
        int FontScale, float FontOffset);

    /// <summary>
    /// The snapshot holds references, so a load has to replace tables and collections instead of
    /// altering them in place. A further field that a load touches belongs here and in
    /// RestorePackState.
    /// </summary>
    static PackState KeepPackState() => new(
        langPackRecords_, langPackLines_, langPackDefines_, langPackFolders_, langPackFile_, langPackCode_, langPackTitle_, langPackAuthor_,
        langPackScale_, priorityLanguage_, textTable_, softlabelTable_, builtInTextTable_, BUILTIN_TRANSLATE_TABLE, BUILTIN_SOFTLABEL_TABLE,
        Font.requestFontScale_, Font.requestFontOffset_);

    static void RestorePackState(PackState state)
    {
        langPackRecords_ = state.Records;
        langPackLines_ = state.Lines;
        langPackDefines_ = state.Defines;
        langPackFolders_ = state.Folders;
        langPackFile_ = state.File;
        langPackCode_ = state.Code;
        langPackTitle_ = state.Title;
        langPackAuthor_ = state.Author;
        langPackScale_ = state.Scale;
        priorityLanguage_ = state.PriorityLanguage;
        textTable_ = state.TextTable;
        softlabelTable_ = state.SoftlabelTable;
        builtInTextTable_ = state.BuiltInTextTable;
        BUILTIN_TRANSLATE_TABLE = state.BuiltInTexts;
        BUILTIN_SOFTLABEL_TABLE = state.BuiltInLabels;
        Font.requestFontScale_ = state.FontScale;
        Font.requestFontOffset_ = state.FontOffset;
    }

    public static string[]? GetLanguagePackFolders() => langPackFolders_;

    public static string? GetLanguagePackFile() => langPackFile_;

    public static string? GetCustomLanguagePackLocation()
        => PlayerPrefs.HasKey(PREF_CUSTOM_LANG_LOCATION) ? PlayerPrefs.GetString(PREF_CUSTOM_LANG_LOCATION) : null;

    /// <summary>The language's own name for a code, for those that come with the program.</summary>
    public static string? GetTitle(string? code)
    {
        // A null code ends in a null title. The narrower Chinese codes are tested before plain
        // "zh", which takes the rest, such as "zh-tw".
        code = code?.ToLowerInvariant() ?? "";
        if (code.StartsWith("ja", StringComparison.Ordinal))
            return "日本語";
        if (code is "en" or "en-us")
            return "English";
        if (code.StartsWith("zh-cn", StringComparison.Ordinal) || code.StartsWith("zh-sg", StringComparison.Ordinal))
            return "中文(简体)";
        if (code.StartsWith("zh-hk", StringComparison.Ordinal))
            return "中文(香港繁體)";
        if (code.StartsWith("zh", StringComparison.Ordinal))
            return "中文(繁體)";
        return code.StartsWith("ko", StringComparison.Ordinal) ? "한국어" : null;
    }

    /// <summary>Loads a pack, or returns to the built-in texts without data. A failure leaves the former language in force.</summary>
    public static void LoadLanguagePack(byte[]? data, byte[]? partialData)
    {
        var before = KeepPackState();
        try
        {
            // Defaults for a load without data, and the reader's starting values otherwise.
            // langPackFile_ is read here and not set, so it has to be right before the call.
            var japanese = langPackFile_ == VELTA_JAPANESE;
            langPackCode_ = japanese ? "ja-JP" : "en-US";
            langPackTitle_ = japanese ? "日本語" : "English";
            langPackScale_ = -1;
            langPackRecords_ = null;
            langPackFolders_ = null;
            Dictionary<string, List<LangPackRecord>>? files = null;
            if (data != null)
            {
                files = ReadTemplate(ReadResource(TemplateEnglish), out var records);
                var reader = new LanguagePackReader(records, langPackCode_, langPackTitle_);
                // The partial pack first: where both give a text, the main pack's counts.
                if (partialData != null)
                    reader.Read(partialData);
                reader.Read(data);
                // Formulas refer to other records, so both packs must have been read by now.
                reader.ResolveFormulas();
                // Set before ReloadTextTables, because NoteDefines does nothing while this is
                // null.
                langPackRecords_ = records;
                langPackScale_ = reader.Scale;
                langPackCode_ = NormalizeCode(reader.Code);
                langPackTitle_ = reader.Title.Length > 0 ? reader.Title : langPackCode_;
                langPackFolders_ = GetFolders(langPackCode_);
                langPackLines_ = IndexLines(files);
                if (files.TryGetValue(LibraryTexts, out var texts))
                    TranslateBuiltInTables(texts);
            }
            ReloadTextTables();
            // Reset first, since ApplyScale writes the font scale only when it differs from 100.
            Font.requestFontScale_ = 100;
            Font.requestFontOffset_ = 0;
            if (files != null)
                ApplyScale(files);
        }
        catch
        {
            RestorePackState(before);
            throw;
        }
    }

    static byte[] ReadResource(string file) => Storage.Read(RESOURCE, false, file) ?? throw new VeltaException(file);

    /// <summary>
    /// "ZH-tw" becomes "zh-TW", the spelling that GetFolders compares with. A code without a
    /// hyphen, or with several, is returned unchanged.
    /// </summary>
    static string NormalizeCode(string code)
        => code.Split('-') is [var language, var country] ? $"{language.ToLowerInvariant()}-{country.ToUpperInvariant()}" : code;

    /// <summary>
    /// Goes from the exact code to the bare language: "zh-HK" gives zh-HK, zh-TW and zh, while "en"
    /// gives en alone.
    /// </summary>
    static string[] GetFolders(string code)
    {
        var folders = new List<string> { code };
        if (code == "zh-SG")
            folders.Add("zh-CN");
        else if (code is "zh-HK" or "zh-MO")
            folders.Add("zh-TW");
        if (code.Contains('-'))
            folders.Add(code.Split('-')[0]);
        return [.. folders];
    }

    static Dictionary<string, List<RecordPosition>?[]> IndexLines(Dictionary<string, List<LangPackRecord>> files)
    {
        var index = new Dictionary<string, List<RecordPosition>?[]>();
        foreach (var (file, records) in files)
        {
            var positions = records.SelectMany(record => record.Positions.Select(place => new RecordPosition(place.Line, place.Segment, record))).ToArray();
            // Checked before the array is sized by the highest line number, so a bad place fails
            // here and not as a negative index or a huge allocation.
            if (positions.Any(place => place.Line is < 0 or > MaxRecord || place.Segment < 0))
                throw new VeltaException($"Language template: a place in {file} is out of range.");
            var lines = new List<RecordPosition>?[positions.Length == 0 ? 0 : positions.Max(place => place.Line) + 1];
            foreach (var place in positions.OrderBy(place => place.Segment))
                (lines[place.Line] ??= []).Add(place);
            index[file] = lines;
        }
        return index;
    }

    /// <summary>Gives the library's own texts a third column with the pack's translation.</summary>
    static void TranslateBuiltInTables(List<LangPackRecord> records)
    {
        var numbers = new Dictionary<string, List<int>>();
        foreach (var (id, file, _, text) in TemplateLines(StringUtil.GetString(ReadResource(TemplateJapanese)).Replace("\r", "")))
        {
            if (file != LibraryTexts || id.Length == 0)
                continue;
            if (!numbers.TryGetValue(text, out var list))
                numbers[text] = list = [];
            list.Add(int.Parse(id, System.Globalization.CultureInfo.InvariantCulture));
        }

        var left = new List<LangPackRecord>(records);
        // A record serves as many rows as it has places, and Widen removes it from left when they
        // are used up. Both tables draw on the same list, so the order of the two conversions
        // counts.
        var places = records.ToDictionary(record => record, record => record.Positions.Count);
        BUILTIN_TRANSLATE_TABLE = Array.ConvertAll(BuiltInTexts.Translations, Widen);
        BUILTIN_SOFTLABEL_TABLE = Array.ConvertAll(BuiltInTexts.SoftLabels, Widen);
        builtInTextTable_ = null;

        string[] Widen(string[] row)
        {
            var at = FindRecord(row);
            if (at < 0)
                return row;
            var record = left[at];
            if (--places[record] <= 0)
                left.RemoveAt(at);
            // Without a translation the row stays as it was, and BuiltInColumn picks from its
            // present columns.
            return record.To.Count > 0 && record.To[0].Length > 0 ? [row[0], row[1], record.To[0].Replace("\\n", "\n", StringComparison.Ordinal)] : row;
        }

        // Returns an index into left, or -1. A text that the Japanese template lacks is sought by
        // row[1] instead, from the end and among records with a translation.
        int FindRecord(string[] row)
        {
            // A template has a line for each text: line breaks inside are written out.
            if (!numbers.TryGetValue(row[0].Replace("\n", "\\n", StringComparison.Ordinal), out var ids))
                return left.FindLastIndex(record => record.From[0] == row[1] && record.To.Count > 0);
            // Ids of one text are used up from last to first. With ids 5 and 9 and one place each,
            // the first row takes 9, the second 5, and a third gets -1, because the missing 5 ends
            // the loop.
            var found = -1;
            foreach (var id in ids)
            {
                var at = left.FindIndex(record => record.Id == id);
                if (at >= 0)
                    found = at;
                else if (found < 0)
                    break;
            }
            return found;
        }
    }

    /// <summary>Reads the game's texts again, through the pack when one is loaded, and notes which of them the pack gives.</summary>
    static void ReloadTextTables()
    {
        // Without xls.dat the set ends up empty and the text tables stay as they are.
        var defines = new HashSet<string>();
        if (Storage.Exists(RESOURCE, "xls.dat"))
        {
            using var archive = new JarInflater(Storage.Read(RESOURCE, false, "xls.dat")!);
            if (ReadLabels(archive) is { } labels)
            {
                NoteDefines(archive, labels, ReadLabels, defines);
                SetSoftLabelTable(labels);
            }
            if (ReadTexts(archive) is { } texts)
            {
                NoteDefines(archive, texts, ReadTexts, defines);
                SetTextTable(texts);
            }
        }
        langPackDefines_ = defines;
    }

    static void NoteDefines(JarInflater archive, string[][] translated, Func<JarInflater, string[][]?> read, HashSet<string> defines)
    {
        if (langPackRecords_ == null)
            return;
        // Reads the same table again past the pack and compares by index, so both reads must give
        // the rows in the same order. The switch goes back on because the caller reads on from
        // this archive. A translation equal to the original does not count as defined.
        archive.UseLanguagePack = false;
        var original = read(archive) ?? [];
        archive.UseLanguagePack = true;
        for (var i = 0; i < translated.Length && i < original.Length; i++)
            if (translated[i].Length > 1 && original[i].Length > 1 && translated[i][1] != original[i][1])
                defines.Add(translated[i][0]);
    }

    /// <summary>
    /// A scale given by the pack is not measured; values still below 1 become 100. Codes that begin
    /// with "th" get a further cut, from 100 to 85.
    /// </summary>
    static void ApplyScale(Dictionary<string, List<LangPackRecord>> files)
    {
        if (langPackScale_ == -1 && files.TryGetValue("text", out var texts))
            langPackScale_ = MeasureScale(texts);
        if (langPackScale_ < 1)
            langPackScale_ = 100;
        if (langPackCode_!.StartsWith("th", StringComparison.OrdinalIgnoreCase))
            langPackScale_ = (int)(langPackScale_ * 0.85f);
        if (langPackScale_ != 100)
            Font.requestFontScale_ = langPackScale_;
    }

    /// <summary>How much wider the translations run than their sources, from some twenty samples.</summary>
    static int MeasureScale(List<LangPackRecord> texts)
    {
        // With 45 samples the step is 2 and 23 are measured; below 20 the step is 1 and none is
        // passed over.
        var samples = texts.FindAll(record => record.From.Count <= 1 && record.To.Count == 1 && record.From[0].Length is >= 50 and <= 199);
        var step = samples.Count < 20 ? 1 : samples.Count / 20;
        var font = new Font();
        var (sum, count) = (0, 0);
        for (var i = 0; i < samples.Count; i += step)
        {
            try
            {
                var source = font.StringWidth(TextLayout.RemoveTag(samples[i].From[0]));
                var translation = font.StringWidth(TextLayout.RemoveTag(samples[i].To[0]));
                // The source's width in percent of the translation's: 200 against 250 gives 80, so
                // wider translations lead to a smaller font.
                sum += translation == 0 ? 0 : source * 100 / translation;
                count++;
            }
            catch (Exception error)
            {
                Log.Info("[Language.MeasureScale]", error);
            }
        }
        var scale = count == 0 ? 100 : sum / count;
        // From 96 up the difference is ignored; below 75 the scale stays at 75.
        return scale >= 96 ? 100 : Math.Max(75, scale);
    }
}
