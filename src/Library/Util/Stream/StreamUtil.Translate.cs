/*
 * Swaps texts for their translations as strings are read, and in the editor gathers the texts that
 * are written into a tab-separated file. ReadString comes in through TranslateOnRead and
 * WriteString through CollectOnWrite, both only when SAVEDATA_LOCALIZE is set. The two directions
 * share one table, created on first use and kept until ResetTranslation; its contents are used
 * under translateLock_. Keys and values are held in escaped form, so that each entry fits on one
 * line.
 */
using System.Text;

namespace VeltaLibrary;

// Texts of saves can be collected for translators and shown translated when they are read back.
public static partial class StreamUtil
{
    const string TableFile = "translate_table.txt";
    const int MaxTranslatedLength = 127;

    /// <summary>
    /// Translations repeats the values of Texts, so that a text which was translated on reading is
    /// not collected as a new one when it is written again.
    /// </summary>
    sealed record TranslateTable(Dictionary<string, string> Texts, HashSet<string> Translations);

    /// <summary>
    /// Stored inverted because a thread-static field starts as false on each new thread, which
    /// makes translation on by default.
    /// </summary>
    [ThreadStatic] static bool translateOff_;
    static readonly Lock translateLock_ = new();
    static TranslateTable? translateTable_;

    /// <summary>Off around texts that must pass as they are. Each thread has a switch of its own.</summary>
    public static bool TranslateEnable
    {
        get => !translateOff_;
        set => translateOff_ = !value;
    }

    [return: NotNullIfNotNull(nameof(s))]
    public static string? ReadTranslate(string? s)
    {
        if (!TranslateEnable)
            return s;
        var table = GetTranslateTable(load: true);
        // WriteTranslate may be adding to the same dictionary on another thread.
        lock (translateLock_)
            return IsTranslated(s) && table.Texts.TryGetValue(KeyOf(s), out string? found)
                ? found.Replace("\\n", "\n", StringComparison.Ordinal).Replace("\\t", "\t", StringComparison.Ordinal)
                : s;
    }

    /// <summary>Adds a text to the table that translators get. Only in the editor.</summary>
    public static void WriteTranslate(string? s)
    {
        if (!Config.NEXA_EDITOR || !TranslateEnable)
            return;
        var table = GetTranslateTable(load: false);
        if (!IsTranslated(s))
            return;
        string key = KeyOf(s);
        lock (translateLock_)
        {
            if (table.Texts.ContainsKey(key) || table.Translations.Contains(key))
                return;
            Log.Info($"{s.Length}:{key}");
            // A new text stands as its own translation, so its line in the file holds it twice
            // until the second column is changed.
            table.Texts[key] = key;
            table.Translations.Add(key);
            string path = Path.Combine(GameHost.Current.Machine.DataFolder, "Resources", "Data", Config.ROOT_FOLDER, TableFile);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // The whole file is rewritten for each new text. It has no byte order mark, since
            // ReadTableLines would decode one as part of the first key.
            File.WriteAllText(path, string.Join('\n', table.Texts.Select(t => $"{t.Key}\t{t.Value}")), new UTF8Encoding(false));
        }
    }

    [return: NotNullIfNotNull(nameof(text))]
    internal static string? TranslateOnRead(string? text) => Config.SAVEDATA_LOCALIZE ? ReadTranslate(text) : text;

    internal static void CollectOnWrite(string? text)
    {
        if (Config.SAVEDATA_LOCALIZE)
            WriteTranslate(text);
    }

    internal static void ResetTranslation()
    {
        translateTable_ = null;
        translateOff_ = false;
    }

    /// <summary>
    /// Accepts 1 to 127 characters with at least one that is not a digit: "2024" is refused, "-5"
    /// passes.
    /// </summary>
    static bool IsTranslated([NotNullWhen(true)] string? s) =>
        s is { Length: > 0 and <= MaxTranslatedLength }
        && s.AsSpan().ContainsAnyExceptInRange('0', '9')
        && !s.StartsWith("http://", StringComparison.Ordinal)
        && !s.StartsWith("https://", StringComparison.Ordinal)
        && !s.StartsWith("GPA.", StringComparison.Ordinal);

    /// <summary>
    /// The order matters: the pair of carriage return and line feed is reduced first, or the
    /// carriage return would stay in the key. Without raw line feeds and tabs a key cannot break
    /// the file's lines or columns.
    /// </summary>
    static string KeyOf(string s) => s
        .Replace("\r\n", "\n", StringComparison.Ordinal)
        .Replace("\n", "\\n", StringComparison.Ordinal)
        .Replace("\t", "\\t", StringComparison.Ordinal)
        .Replace("\b", "", StringComparison.Ordinal);

    /// <summary>
    /// The load flag counts only for the call that creates the table; later calls get the existing
    /// one as it is.
    /// </summary>
    static TranslateTable GetTranslateTable(bool load)
    {
        if (translateTable_ is { } known)
            return known;
        var table = new TranslateTable([], []);
        // Lines with fewer than two columns are skipped and further columns ignored. For a
        // repeated key the last line wins.
        foreach (string line in load ? ReadTableLines() : [])
            if (line.Split('\t') is [var key, var value, ..])
            {
                table.Texts[key] = value;
                table.Translations.Add(value);
            }
        // Threads may build a table at the same time; the first one stored wins, and the others
        // drop theirs and return it.
        return Interlocked.CompareExchange(ref translateTable_, table, null) ?? table;
    }

    /// <summary>
    /// A missing or unreadable file gives no lines, so texts pass unchanged.
    /// </summary>
    static string[] ReadTableLines()
    {
        try
        {
            return Storage.Read(Storage.MEDIA_RESOURCE, true, TableFile) is { } data ? Encoding.UTF8.GetString(data).Split('\n') : [];
        }
        catch (Exception e)
        {
            Log.Info("no translations", e);
            return [];
        }
    }
}
