/*
 * Shorthand for joining, logging, formatting, parsing and recasing text. Formatting and parsing
 * use the invariant culture, so the same text results on every device.
 */
using System.Globalization;
using System.Text;

namespace Town;

public static class StringExtension
{
    public static string Join(this IEnumerable<string?> texts, string separator) => string.Join(separator, texts);

    public static void Println(this string? text) => Log.Println(text);

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);

    public static string FormatWith(this string format, params object?[] arguments) => string.Format(CultureInfo.InvariantCulture, format, arguments);

    /// <summary>
    /// The format needs a placeholder, as in "{0:F1}"; a bare "F1" would come back unchanged.
    /// </summary>
    public static string FormatTo<T>(this T value, string format) => string.Format(CultureInfo.InvariantCulture, format, value);

    /// <summary>
    /// Throws on text that is malformed or outside the range of int; ToInt behaves the same.
    /// </summary>
    public static int Parse(this string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static int ToInt(this string text) => text.Parse();

    /// <summary>Puts a blank before every upper-case letter but the first character.</summary>
    public static string SeparateUpperCase(this string text)
    {
        var result = new StringBuilder(text.Length + 8);
        foreach (char c in text)
        {
            // Runs of capitals are split too: "MyHTML" becomes "My H T M L".
            if (result.Length > 0 && char.IsUpper(c))
                result.Append(' ');
            result.Append(c);
        }
        return result.ToString();
    }

    /// <summary>
    /// Null and empty text are returned as they are, because text[0] needs a character.
    /// </summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? HeadToLowerCase(this string? text) => string.IsNullOrEmpty(text) ? text : char.ToLowerInvariant(text[0]) + text[1..];
}
