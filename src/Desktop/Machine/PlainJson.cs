using System.Text;

namespace Desktop;

/// <summary>
/// Reads and writes the JSON of named texts in which nothing is escaped, as settings nearly always are.
/// The library that knows all of JSON costs the start more than everything else about them.
/// </summary>
static class PlainJson
{
    /// <summary>False leaves the values alone: the text is no plain JSON, or none at all.</summary>
    public static bool TryRead(ReadOnlySpan<byte> json, SortedList<string, string> values)
    {
        if (json.Contains((byte)'\\'))
            return false;
        // Between the quotes of {"a":"1","b":"2"} stand { a : 1 , b : 2 }
        string[] parts = Encoding.UTF8.GetString(json).Split('"');
        if (parts.Length % 4 != 1 || parts[^1] != "}")
            return false;
        for (int i = 0; i + 1 < parts.Length; i += 4)
            if (parts[i] != (i == 0 ? "{" : ",") || parts[i + 2] != ":")
                return false;
        for (int i = 1; i < parts.Length; i += 4)
            values[parts[i]] = parts[i + 2];
        return true;
    }

    /// <summary>Null when something must be escaped.</summary>
    public static byte[]? TryWrite(SortedList<string, string> values)
    {
        var json = new StringBuilder("{");
        for (int i = 0; i < values.Count; i++)
        {
            string key = values.Keys[i], value = values.Values[i];
            if (!IsPlain(key) || !IsPlain(value))
                return null;
            json.Append(i == 0 ? "\"" : ",\"").Append(key).Append("\":\"").Append(value).Append('"');
        }
        return Encoding.ASCII.GetBytes(json.Append('}').ToString());
    }

    static bool IsPlain(string text)
    {
        foreach (char c in text)
            if (c is < ' ' or > '~' or '"' or '\\' or '&' or '\'' or '+' or '<' or '>' or '`')
                return false;
        return true;
    }
}
