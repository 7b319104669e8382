namespace VeltaLibrary;

/// <summary>
/// What the game asks of the device. There is no Android side here, so every operation has one answer of its own,
/// or takes it from the host.
/// </summary>
public static partial class VeltaPlugin
{
    public const int SAFEAREA_LEFT = 0;
    public const int SAFEAREA_TOP = 1;
    public const int SAFEAREA_RIGHT = 2;
    public const int SAFEAREA_BOTTOM = 3;
    public const int SAFEAREA_MAX = 4;

    /// <summary>Called once when the application is created, with its language and whether the log is on.</summary>
    public static void Init(int language, bool log) { }

    /// <summary>Tells the Android side that the program ends; nobody else needs to know.</summary>
    public static void Finish() { }

    // Named parameters are for the Android side: without one they are neither kept nor found.
    public static void SetParam(string key, string value) { }
    public static string GetParam(string key) => "";

    /// <summary>Without a phone's toasts the text goes to the log.</summary>
    public static void ShowToast(string text, int duration) => Log.Info(text);

    public static void LogAndroidOnly(string text)
    {
        if (AndroidSide.IsPresent && Config.PRINT)
            Log.Info(text);
    }
}
