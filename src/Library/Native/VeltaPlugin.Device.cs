namespace VeltaLibrary;

// What only a phone has: each question has its fixed answer without one.
public static partial class VeltaPlugin
{
    const int Charging = 2;

    public static bool IsTablet() => false;

    /// <summary>Whether the device draws so slowly that ornaments are left out.</summary>
    public static bool IsWeakDrawDevice() => false;

    /// <summary>2 while it is charging, and the level in percent; zeros for a machine without a battery.</summary>
    public static int[] GetBatteryInfo()
    {
        var (level, isCharging) = GameHost.Current.Machine.Battery;
        return [isCharging ? Charging : 0, level];
    }

    public static string GetPackageName() => "";

    /// <param name="pattern">Milliseconds off and on, in turn.</param>
    public static void Vibrator(long[] pattern) { }

    /// <summary>The device's last message about a failure.</summary>
    public static string? GetErrMsg() => null;

    public static bool IsPB() => false;
    public static string? GetPFUID() => null;
    public static float Get_iOSVersionF() => 0;
    public static string Get_iOSVersionS() => "Unknown";
}
