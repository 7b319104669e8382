namespace VeltaLibrary;

/// <summary>The text operations that count and cut by begin and end. All lengths and indexes are UTF-16 units.</summary>
public static class StringEx
{
    public static int Length(this string str) => str.Length;

    public static char CharAt(this string str, int index) => str[index];

    /// <summary>From <paramref name="beginIndex"/> up to, not including, <paramref name="endIndex"/>.</summary>
    public static string SubstringJ(this string str, int beginIndex, int endIndex) => str.Substring(beginIndex, endIndex - beginIndex);

    public static string SubstringJ(this string str, int beginIndex) => str.Substring(beginIndex);

    /// <summary>Does <paramref name="prefix"/> stand at <paramref name="toffset"/>?</summary>
    public static bool StartsWith(this string str, string prefix, int toffset)
    {
        if (prefix.Length == 0)
            return true;

        ArgumentOutOfRangeException.ThrowIfNegative(toffset);
        return toffset < str.Length && str.AsSpan(toffset).StartsWith(prefix, StringComparison.Ordinal);
    }

    public static int IndexOf(this string str, char ch) => str.IndexOf(ch);

    public static int IndexOf(this string str, char ch, int fromIndex) => str.IndexOf(ch, fromIndex);

    public static int LastIndexOf(this string str, char ch) => str.LastIndexOf(ch);

    /// <summary>Searches backwards from <paramref name="fromIndex"/>.</summary>
    public static int LastIndexOf(this string str, char ch, int fromIndex) => str.LastIndexOf(ch, fromIndex);

    /// <summary>The same rules on every machine: file names must be found whatever language it speaks.</summary>
    public static bool EqualsIgnoreCase(this string? str, string? anotherString) =>
        string.Equals(str, anotherString, StringComparison.OrdinalIgnoreCase);

    public static string ToLowerCase(this string str) => str.ToLowerInvariant();

    public static string ToUpperCase(this string str) => str.ToUpperInvariant();

    /// <summary>UTF-8, without a byte-order mark.</summary>
    public static byte[] GetBytes(this string str) => System.Text.Encoding.UTF8.GetBytes(str);

    public static byte[] GetBytes(this string str, string enc) => JString.GetEncoding(enc).GetBytes(str);
}
