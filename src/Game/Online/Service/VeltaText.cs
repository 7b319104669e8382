using System.Globalization;

namespace Town;

/// <summary>Translation of the texts of online screens and records.</summary>
public static class VeltaText
{
    /// <summary>Source and translation of texts that no language pack holds. This game has none.</summary>
    static readonly string[][] TRANSLATE_TABLE = [];

    public static string LT(string text)
    {
        string translated = Language.LT(text);
        if (translated != text || Language.Japanese())
            return translated;
        string source = text.Replace("\n", "<br>");
        return Array.Find(TRANSLATE_TABLE, row => row.Length > 1 && row[0].Replace("\n", "<br>") == source)?[1].Replace("\n", "<br>") ?? text;
    }

    /// <summary>Fills the placeholders with the parts of the argument, which tabs separate.</summary>
    public static string LT(string text, string arg) => StringUtil.Replace(LT(text), arg);

    public static string LT(string text, int arg) => LT(text, arg.ToString(CultureInfo.InvariantCulture));
}
