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

    public static bool Jp() => Language.Japanese();
}
