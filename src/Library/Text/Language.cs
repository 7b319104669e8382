using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>
/// The language that the program speaks. Source texts are Japanese(); <see cref="LT(string?, string?)"/> turns one into the player's language.
/// </summary>
public static partial class Language
{
    /// <summary>Languages told apart by code; the values are stored and sent.</summary>
    public enum Languages
    {
        Japanese,
        English,
        Chinese,
        TraditionalChinese,
        Korean,
        Thai,
        French,
        German,
        Italian,
        Spanish,
        Portuguese,
        Russian,
        Arabic,
        Hindi,
        Turkish,
        Indonesia,
        Other,
    }

    public const int JAPANESE = 0;
    public const int ENGLISH = 1;

    static readonly string[] FOLDERS = ["Japanese.lproj", "English.lproj"];

    static int language_ = -1;
    static int priorityLanguage_ = -1;
    static bool initialized_;

    [ThreadStatic]
    static bool unuseResourceLanguage_;

    /// <summary>On: plain strings are translated when they are drawn.</summary>
    public static bool InternalTranslateEnable { get; set; } = true;

    /// <summary>Whether the calling thread looks for resources in the folders of the language pack first.</summary>
    public static bool UseResourceLanguage
    {
        get => !unuseResourceLanguage_;
        set => unuseResourceLanguage_ = !value;
    }

    public static bool Japanese() => Get() == JAPANESE;
    public static bool English() => Get() == ENGLISH;

    /// <summary>0 when the source texts are shown as they are, 1 when they are translated.</summary>
    public static int Get()
    {
        if (priorityLanguage_ != -1)
            return priorityLanguage_;
        if (language_ == -1)
            language_ = Config.LANGUAGE != -1 ? Config.LANGUAGE
                : Config.LANG_EN_ENABLE && Config.TRANSLATE ? Get(JLocale.GetDefault())
                : JAPANESE;
        return language_;
    }

    public static int Get(JLocale locale)
    {
        if (priorityLanguage_ != -1)
            return priorityLanguage_;
        return locale.Equals(JLocale.JAPAN) || locale.Equals(JLocale.JAPANESE) ? JAPANESE : ENGLISH;
    }

    /// <summary>Whether the installed program is the Japanese edition.</summary>
    public static bool JapanesePackage()
    {
        var package = VeltaPlugin.GetPackageName();
        if (string.IsNullOrEmpty(package) || Config.PID == 122)
            return Japanese();
        if (EndsWith("ja") || EndsWith("jaL"))
            return true;
        if (EndsWith("en") || EndsWith("enL"))
            return false;
        return Config.PID == 8 || Japanese();

        bool EndsWith(string end) => package.EndsWith(end, StringComparison.OrdinalIgnoreCase);
    }

    public static string GetLanguageCode() => !string.IsNullOrEmpty(langPackCode_) ? langPackCode_ : Japanese() ? "ja-JP" : "en-US";

    public static Languages GetLanguage() => GetLanguage(GetLanguageCode());

    internal static Languages GetLanguage(string? code)
    {
        if (string.IsNullOrEmpty(code))
            return Languages.Japanese;
        if (code.Equals("zh-CN", StringComparison.OrdinalIgnoreCase))
            return Languages.Chinese;
        return (code.Length < 2 ? "" : code[..2].ToLowerInvariant()) switch
        {
            "ja" => Languages.Japanese,
            "en" => Languages.English,
            "ko" => Languages.Korean,
            "th" => Languages.Thai,
            "fr" => Languages.French,
            "de" => Languages.German,
            "it" => Languages.Italian,
            "es" => Languages.Spanish,
            "pt" => Languages.Portuguese,
            "ru" => Languages.Russian,
            "ar" => Languages.Arabic,
            "hi" => Languages.Hindi,
            "tr" => Languages.Turkish,
            "id" => Languages.Indonesia,
            "zh" => Languages.TraditionalChinese,
            _ => Languages.Other,
        };
    }

    /// <summary>Dates run year, month, day.</summary>
    public static bool IsJapaneseStyleCalendar() => YearFirst().IsMatch(GetLanguageCode());

    /// <summary>Words are parted by blanks.</summary>
    public static bool IsWakachiStyle() => !Unspaced().IsMatch(GetLanguageCode());

    /// <summary>A line may break between any two characters.</summary>
    public static bool IsJapaneseStyleTextLayout() => BreaksAnywhere().IsMatch(GetLanguageCode());

    [GeneratedRegex("^(ja|zh|ko)", RegexOptions.IgnoreCase)]
    private static partial Regex YearFirst();

    [GeneratedRegex("^(ja|zh|th)", RegexOptions.IgnoreCase)]
    private static partial Regex Unspaced();

    [GeneratedRegex("^(ja|zh|th|ar)", RegexOptions.IgnoreCase)]
    private static partial Regex BreaksAnywhere();

    public static string GetFolder(int language) => FOLDERS[language];

    public static string GetFolder() => FOLDERS[Get()];
}
