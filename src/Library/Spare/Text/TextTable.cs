/*
 * Gives out texts by number from two lists: numbers below USERHEAD point into the texts Load reads
 * from an archive, numbers from USERHEAD up into those added by Regist. SetTag sets the owner
 * under which the following Regist and Clear calls work. Serialize and Deserialize carry the
 * registered texts only, so those of the archive have to come from Load.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>Texts by number: those of an archive, and texts registered while the program runs.</summary>
public static class TextTable
{
    public const int USERHEAD = 1_000_000;
    const string FileName = "strtbl.txt";
    const int MaxId = USERHEAD - 1;

    /// <summary>
    /// A record compares by value, which lets Regist find an equal tag and text with IndexOf.
    /// </summary>
    sealed record TextData(string Tag, string Text);

    static readonly List<TextData?> systemTable_ = [];
    static readonly List<TextData?> userTable_ = [];
    static string tag_ = "";

    public static void Load(JarInflater jar)
    {
        systemTable_.Clear();
        foreach (var line in StringUtil.LoadStringArray(jar, FileName) ?? [])
        {
            var fields = line.Split('\t', 3);
            // NumberStyles.None refuses a sign, so an id that parses can index the list. When an
            // id comes twice, the later line wins.
            if (fields.Length == 3 && int.TryParse(fields[0], NumberStyles.None, CultureInfo.InvariantCulture, out var id) && id <= MaxId)
                Put(systemTable_, id, new TextData(WithBreaks(fields[1]), WithBreaks(fields[2])));
        }

        static string WithBreaks(string text) => text.Replace("\\n", "\n", StringComparison.Ordinal);
    }

    static void Put(List<TextData?> table, int id, TextData data)
    {
        // With 2 places and id 5, four nulls are added, so that place 5 exists.
        while (table.Count <= id)
            table.Add(null);
        table[id] = data;
    }

    public static string? Get(int id)
    {
        var (table, position) = id < USERHEAD ? (systemTable_, id) : (userTable_, id - USERHEAD);
        // As uint a negative position becomes huge, so one comparison rejects both ends.
        return (uint)position < (uint)table.Count ? table[position]?.Text : null;
    }

    public static void SetTag(string tag) => tag_ = tag;

    /// <summary>The number of a text under the current tag; new texts take the first free one.</summary>
    public static int Regist(string text)
    {
        var data = new TextData(tag_, text);
        var position = userTable_.IndexOf(data);
        if (position < 0)
        {
            // Takes a place freed by Clear, so an old number can come to mean another text.
            position = userTable_.IndexOf(null);
            if (position < 0)
                position = userTable_.Count;
            Put(userTable_, position, data);
        }
        return position + USERHEAD;
    }

    /// <summary>Forgets the texts of the current tag; the others keep their numbers.</summary>
    public static void Clear()
    {
        for (var i = 0; i < userTable_.Count; i++)
            if (userTable_[i]?.Tag == tag_)
                userTable_[i] = null;
    }

    public static void Serialize(OutputStream stream)
    {
        // Must equal the number of records written below, for Deserialize reads exactly that many.
        StreamUtil.WriteInt(stream, userTable_.Count(data => data != null));
        for (var i = 0; i < userTable_.Count; i++)
        {
            if (userTable_[i] is not { } data)
                continue;
            StreamUtil.WriteInt(stream, i);
            StreamUtil.WriteString(stream, data.Tag);
            StreamUtil.WriteString(stream, data.Text);
        }
    }

    public static void Deserialize(InputStream stream)
    {
        userTable_.Clear();
        if (stream.Available() <= 0)
            return;
        for (var left = StreamUtil.ReadInt(stream); left > 0; left--)
        {
            var id = StreamUtil.ReadInt(stream);
            // Checked before Put, which would pad the list up to whatever number came.
            if (id is < 0 or > MaxId)
                throw new VeltaException($"TextTable: there is no place {id}.");
            Put(userTable_, id, new TextData(StreamUtil.ReadString(stream) ?? "", StreamUtil.ReadString(stream) ?? ""));
        }
    }
}
