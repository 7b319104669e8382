namespace VeltaLibrary;

// Small questions about the language, and the mark that tells of new ones.
public static partial class Language
{
    public const int LANGUAGENEW_STATE_INIT = 0;
    public const int LANGUAGENEW_STATE_NONE = 1;
    public const int LANGUAGENEW_STATE_DISP = 2;

    static int newState_;
    static string? JOYSTICK_EMULATION;
    static Action? translateTableMethod_;

    /// <summary>Shows the mark when languages have come since the player last saw the list.</summary>
    public static void CheckNewLanguage()
    {
        if (newState_ != LANGUAGENEW_STATE_INIT)
            return;
        newState_ = !PlayerPrefs.HasKey(PREF_LANG_NEW) || PlayerPrefs.GetInt(PREF_LANG_NEW, 0) < GetSystemLanguagePackFiles().Length
            ? LANGUAGENEW_STATE_DISP
            : LANGUAGENEW_STATE_NONE;
    }

    public static void SetNewLanguageState(int state) => newState_ = state;

    public static void SaveNewLanguage()
    {
        newState_ = LANGUAGENEW_STATE_NONE;
        var offered = GetSystemLanguagePackFiles().Length;
        PlayerPrefs.SetInt(PREF_LANG_NEW, offered);
        PlayerPrefs.Save();
        Log.Info($"SaveNewLanguage({PREF_LANG_NEW}, {offered})");
    }

    public static void DeleteNewLanguage()
    {
        PlayerPrefs.DeleteKey(PREF_LANG_NEW);
        PlayerPrefs.Save();
    }

    /// <summary>Words are short enough for the usual font.</summary>
    public static bool IsShortWords() => Japanese() || langPackScale_ >= 100;

    public static bool IsUSA() => !Japanese() && GetLanguageCode() == "en-US" && TranslateEnable;

    public static LanguageConfig.Settings GetSettings() => (langConfig_ ??= new LanguageConfig()).GetLanguageSettings(GetLanguageCode());

    public static bool IsLanguageSwitch() => GetSettings().Check(LanguageConfig.Flag.Switch);

    public static bool IsLanguageCreate() => Config.DEBUG;

    /// <summary>Lets the game load its text tables itself.</summary>
    public static void RegistTranslateTable(Action? method) => translateTableMethod_ = method;

    public static bool IsJoystickEmulation() => IsEmulated("joystick");

    public static bool IsKeyboardEmulation() => IsEmulated("keyboard");

    static bool IsEmulated(string device)
    {
        if (!Config.NEXA_EDITOR)
            return false;
        JOYSTICK_EMULATION ??= GameHost.Current.Settings.GetString("JOYSTICK_EMULATION") ?? "";
        return JOYSTICK_EMULATION.Equals(device, StringComparison.OrdinalIgnoreCase);
    }
}
