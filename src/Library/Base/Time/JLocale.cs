/*
 * Names a language and an optional country as an immutable pair compared by value. GetDefault
 * fills a shared static field on first use through ReadDefault, which prefers an emulated setting
 * in the editor and otherwise asks the platform plugin. Later calls return the same object until
 * ResetDefault empties the field.
 */
namespace VeltaLibrary;

/// <summary>A language and a country.</summary>
public class JLocale
{
    public static readonly JLocale CANADA = new("en", "CA");
    public static readonly JLocale CANADA_FRENCH = new("fr", "CA");
    public static readonly JLocale CHINA = new("zh", "CN");
    public static readonly JLocale CHINESE = new("zh");
    public static readonly JLocale ENGLISH = new("en");
    public static readonly JLocale FRANCE = new("fr", "FR");
    public static readonly JLocale FRENCH = new("fr");
    public static readonly JLocale GERMAN = new("de");
    public static readonly JLocale GERMANY = new("de", "DE");
    public static readonly JLocale ITALIAN = new("it");
    public static readonly JLocale ITALY = new("it", "IT");
    public static readonly JLocale JAPAN = new("ja", "JP");
    public static readonly JLocale JAPANESE = new("ja");
    public static readonly JLocale KOREA = new("ko", "KR");
    public static readonly JLocale KOREAN = new("ko");
    /// <summary>
    /// A separate object from CHINA and SIMPLIFIED_CHINESE, but equal to both, since equality looks
    /// at the two codes.
    /// </summary>
    public static readonly JLocale PRC = new("zh", "CN");
    public static readonly JLocale ROOT = new(string.Empty);
    public static readonly JLocale SIMPLIFIED_CHINESE = new("zh", "CN");
    public static readonly JLocale TAIWAN = new("zh", "TW");
    public static readonly JLocale TRADITIONAL_CHINESE = new("zh", "TW");
    public static readonly JLocale UK = new("en", "GB");
    public static readonly JLocale US = new("en", "US");

    /// <summary>
    /// Null means not yet read; the next GetDefault then calls ReadDefault.
    /// </summary>
    static JLocale? defaultLocale;

    readonly string language_;
    readonly string country_;

    public JLocale(string language)
        : this(language, string.Empty)
    {
    }

    public JLocale(string language, string country)
    {
        language_ = language;
        country_ = country;
    }

    /// <summary>The device's locale, read once for the run.</summary>
    public static JLocale GetDefault() => defaultLocale ??= ReadDefault();

    public string GetLanguage() => language_;

    public string GetCountry() => country_;

    /// <summary>
    /// Tests with "is null", because a == null in here would call this operator again without end.
    /// Two nulls are equal; null and a locale are not.
    /// </summary>
    public static bool operator ==(JLocale? a, JLocale? b) => a is null || b is null ? a is null && b is null : a.Equals(b);

    public static bool operator !=(JLocale? a, JLocale? b) => !(a == b);

    /// <summary>
    /// Both codes are compared exactly, including case, so "en" with a country differs from "en"
    /// alone.
    /// </summary>
    public override bool Equals(object? obj) => obj is JLocale other && language_ == other.language_ && country_ == other.country_;

    public override int GetHashCode() => HashCode.Combine(language_, country_);

    public override string ToString() => country_.Length > 0 ? $"{language_}-{country_}" : language_;

    /// <summary>
    /// Makes the next GetDefault read again; locales already handed out stay as they are.
    /// </summary>
    internal static void ResetDefault() => defaultLocale = null;

    static JLocale ReadDefault()
    {
        // The stored setting is consulted just in the editor; elsewhere the text is empty and the
        // plugin decides.
        string emulated = Config.NEXA_EDITOR ? PlayerPrefs.GetString("LANGUAGE_EMULATION") : string.Empty;
        if (emulated.Length > 0)
        {
            // Splits at the first dash: "en-US" has it at 2 and gives "en" and "US".
            int dash = emulated.IndexOf('-');
            return new JLocale(emulated[..dash], emulated[(dash + 1)..]);
        }

        // The plugin's array must hold the language first and the country second.
        string[] locale = JavaPlugin.GetDefaultLocale();
        return new JLocale(locale[0], locale[1]);
    }
}
