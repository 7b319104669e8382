namespace VeltaLibrary;

// What only a phone has: each question has its fixed answer without one.
public static partial class VeltaPlugin
{
    static readonly int[] batteryInfo_ = [0, 0];

    public static int IsTablet() => 0;

    /// <summary>Whether the device draws so slowly that ornaments are left out.</summary>
    public static bool IsWeakDrawDevice() => false;

    public static int[] GetBatteryInfo() => batteryInfo_;
    public static string GetPackageName() => "";
    public static string? GetLaunchArguments() => "";

    public static void CancelNotifications(bool notifications, bool alarms) { }
    public static void SetNotificationBackground(bool background) { }

    public static void StartAdvertisingId() { }
    public static int CheckAdvertisingId() => 0;
    public static string GetAdvertisingId() => "";

    public static bool HasPermission(string? permissionName) => true;
    public static bool CheckPermissionConfirmAfter(string? permissionName) => false;
    public static void RequestPermission2(string? permissionName) { }
    public static void ShowDetailsSettings() { }
}
