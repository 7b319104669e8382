using System.Text;

namespace VeltaLibrary;

/// <summary>Lists of texts written as one text: quoted fields, up to three levels, each with a separator of its own.</summary>
public static class EscapedList
{
    const char Inner = ',';
    const char Middle = '&';
    const char Outer = '@';

    /// <summary>The text in quotes with its special characters escaped; an empty field for null.</summary>
    public static string Escape(string? text)
    {
        if (text == null)
            return "";
        var field = new StringBuilder("\"");
        foreach (char c in text)
        {
            if (IsSpecial(c))
                field.Append('\\');
            field.Append(c);
        }
        return field.Append('"').ToString();
    }

    public static string? Unescape(string field)
    {
        if (field.Length == 0)
            return null;
        var text = new StringBuilder();
        for (int i = 1; i < field.Length - 1; i++)
        {
            if (IsSpecial(field[i]))
                i++;
            text.Append(field[i]);
        }
        return text.ToString();
    }

    /// <summary>The raw fields between separators that are not escaped.</summary>
    public static string[] Split(string text, char separator)
    {
        var fields = new List<string>();
        int start = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '\\')
                i++;
            else if (text[i] == separator)
            {
                fields.Add(text[start..i]);
                start = i + 1;
            }
        }
        fields.Add(text[start..]);
        return [.. fields];
    }

    // Nested lists are written with the separators that the readers take: the outermost level has its own.
    public static string? GetString(string?[]? list) => list == null ? null : string.Join(Inner, list.Select(t => Escape(t)));
    public static string? GetString(string?[][]? list) => list == null ? null : string.Join(Middle, list.Select(t => GetString(t)));
    public static string? GetString(string?[][][]? list) => list == null ? null : string.Join(Outer, list.Select(t => GetString(t)));

    public static string?[]? GetStrArray(string? text) => text == null ? null : Array.ConvertAll(Split(text, Inner), Unescape);
    public static string?[][]? GetStrArray2(string? text) => text == null ? null : Array.ConvertAll(Split(text, Middle), t => GetStrArray(t)!);
    public static string?[][][]? GetStrArray3(string? text) => text == null ? null : Array.ConvertAll(Split(text, Outer), t => GetStrArray2(t)!);

    static bool IsSpecial(char c) => c is Inner or Middle or Outer or '\\';
}
