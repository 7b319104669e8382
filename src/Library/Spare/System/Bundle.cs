/*
 * Parses start-up text into a dictionary of strings and converts the values to numbers when they
 * are asked for. The constructor calls ReadToken in turn for a key and its value, and the shared
 * position moves behind each token. Space, comma, equals sign and the wide space all separate
 * alike, so pairs are formed by order alone. Numbers are read the same way in every locale.
 */
using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>Named values that the program was started with, read from a text such as <c>name="A B", age=3</c>.</summary>
public class Bundle
{
    readonly Dictionary<string, string> data_ = [];

    public Bundle() { }

    public Bundle(string data)
    {
        int at = 0;
        // A repeated key keeps its last value, and a key at the end of the text gets an empty one.
        // An empty value elsewhere needs quotes, as in a="",b=2, because bare separators are
        // skipped.
        while (ReadToken(data, ref at) is { } key)
            data_[key] = ReadToken(data, ref at) ?? "";
    }

    public IReadOnlyCollection<string> Keys => data_.Keys;
    public bool IsEmpty => data_.Count == 0;

    public bool ContainsKey(string key) => data_.ContainsKey(key);
    public string GetString(string key) => data_[key];
    public string? GetString(string key, string? defaultValue) => data_.GetValueOrDefault(key) ?? defaultValue;

    /// <summary>
    /// Throws for a missing key and for text that is no int; the overload with a default returns
    /// that in both cases.
    /// </summary>
    public int GetInt(string key) => FindInt(key) ?? throw new Exception();
    public int GetInt(string key, int defaultValue) => FindInt(key) ?? defaultValue;
    public long GetLong(string key) => FindLong(key) ?? throw new Exception();
    public long GetLong(string key, long defaultValue) => FindLong(key) ?? defaultValue;
    public float GetFloat(string key) => FindFloat(key) ?? throw new Exception();
    public float GetFloat(string key, float defaultValue) => FindFloat(key) ?? defaultValue;

    /// <summary>
    /// Null for a missing key, for text that does not parse and for a number beyond int: 3000000000
    /// fails here but passes FindLong.
    /// </summary>
    int? FindInt(string key) =>
        int.TryParse(data_.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : null;

    long? FindLong(string key) =>
        long.TryParse(data_.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : null;

    float? FindFloat(string key) =>
        float.TryParse(data_.GetValueOrDefault(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : null;

    /// <summary>The next token, or null at the end of the text.</summary>
    static string? ReadToken(string text, ref int at)
    {
        var token = new StringBuilder();
        bool quoted = false;
        for (; at < text.Length; at++)
        {
            char c = text[at];
            if (token.Length == 0 && IsSeparator(c))
                continue;
            if (token.Length == 0 && c == '"')
            {
                // A quote right behind the opening one ends an empty value.
                if (quoted)
                {
                    at++;
                    return "";
                }
                quoted = true;
                continue;
            }
            // In quotes a separator is part of the token, and a quote behind a backslash does not
            // close it. The look back stays inside the text, since the opening quote has already
            // been passed.
            if (quoted ? c == '"' && text[at - 1] != '\\' : IsSeparator(c))
            {
                at++;
                return Unescape(token);
            }
            token.Append(c);
        }
        // The end of the text closes a token too, even one whose closing quote is missing.
        return token.Length == 0 ? null : Unescape(token);
    }

    static bool IsSeparator(char c) => c is ' ' or ',' or '=' or '\u3000';

    static string Unescape(StringBuilder token) => token.Replace("\\\"", "\"").Replace("\\\\", "\\").ToString();
}
