namespace VeltaLibrary;

// Records kept as preferences and the trusted clock are services of the Android side alone.
public static partial class VeltaPlugin
{
    public static void PutPreference(string key, byte[] data) { }
    public static byte[]? GetPreference(string key) => null;
    public static void RemovePreference(string key) { }
    public static string[] GetPreferenceKeys() => [];

    /// <summary>False: the library keeps the server's time itself.</summary>
    public static bool SetClockTime(long time, int precision) => false;

    public static long GetClockTime() => JSystem.CurrentTimeMillis();
}
