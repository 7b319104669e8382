using System.Globalization;

namespace Town;

// Texts and numbers as all screens write them.
public partial class MyFormBase
{
    const int TenThousand = 10_000;

    public static string LT(string text) => Language.TranslateText(text, true);

    /// <summary>The translation with its placeholders filled; the parts are separated by tabs.</summary>
    public static string LT(string text, string arg) => StringUtil.Replace(LT(text), arg) ?? "";

    public static string LT(string text, long arg) => LT(text, arg.ToString(CultureInfo.InvariantCulture));

    /// <param name="cs">With a comma before every three digits.</param>
    public static string Unit(long value, bool cs) => value.ToString(cs ? "#,0" : "0", CultureInfo.InvariantCulture);

    public static string Comma(long value) => Unit(value, true);

    /// <summary>An amount of money in the unit given by <paramref name="text"/>.</summary>
    public static string YEN(string text, long value, bool comma = true)
    {
        if (text == "\\")
            return text + Unit(value, comma);
        return Unit(text == LT("億") ? value / TenThousand : value, comma) + text;
    }

    public static string YEN(long value, bool comma = true) => YEN(LT("万"), value, comma);

    /// <summary>A count with its unit, which other languages leave away.</summary>
    public static string UNI(string text, long value, bool comma = true)
    {
        if (Jp())
            return Unit(value, comma) + text;
        return text.Contains(LT("万"), StringComparison.Ordinal) ? Unit(value * 10, comma) + "k" : Unit(value, comma);
    }

    /// <summary>Right-aligned to a width in bytes; never cut.</summary>
    public static string Format(string str, int len, char padding = ' ') => StringUtil.FormatString(str, len, padding);
    public static string Format(long value, int len, char padding = ' ') => StringUtil.FormatString(value, len, padding);

    public static string Replace(string text, string arg) => StringUtil.Replace(text, arg) ?? "";
    public static string Replace(string text, string oldStr, string newStr) => text.Replace(oldStr, newStr, StringComparison.Ordinal);

    /// <summary>Where a text stands in other languages than Japanese. The next call overwrites it.</summary>
    public static TextFormat LF(string format) => TextFormat.Create(format);

    /// <summary>The largest format in which the text is no wider than that; null in Japanese, whose texts stand where the caller says.</summary>
    public static TextFormat? LF(string? format, Graphics g, string text, int width)
    {
        if (Jp())
            return null;
        int size = g.GetFont().GetHeight();
        string x = "";
        if (format != null)
        {
            var wanted = TextFormat.Create(format);
            if (g.StringWidth(wanted, text) <= width)
                return wanted;
            if (wanted.GetFont() != -1)
                size = wanted.GetFont() - 1;
            x = format.Split(',') is [_, var place, ..] ? place : "";
        }

        TextFormat? fitting = null;
        for (; size > 1; size--)
        {
            fitting = TextFormat.Create(string.Create(CultureInfo.InvariantCulture, $"{size},{x},+{(13 - size) / 2}"));
            if (g.StringWidth(fitting, text) <= width)
                break;
        }
        return fitting;
    }

    public static bool Jp() => Language.Japanese();
    public static bool En() => Language.GetLanguageCode() == "en-US";
    public static bool Ko() => Language.GetLanguageCode() == "ko";
    public static bool ZhCN() => Language.GetLanguageCode() == "zh-CN";
    public static bool Zh() => Language.GetLanguageCode() is "zh" or "zh-TW";

    public static int Color(int r, int g, int b, int a) => Graphics.GetColorOfRGB(r, g, b, a);
    public static bool Check(int flag, int bit) => (flag & bit) != 0;
}
