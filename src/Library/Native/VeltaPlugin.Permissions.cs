namespace VeltaLibrary;

// A desktop program has what it needs: every permission counts as granted, and no settings page belongs to it.
public static partial class VeltaPlugin
{
    /// <summary>Asks with the application's own explanations.</summary>
    /// <param name="restart">The program must start anew once the permission is there.</param>
    public static void RequestPermission(string permissionName, bool restart) =>
        IApplication.GetCurrentApp().RequestPermission(permissionName, null, restart, null);

    public static void RequestPermission2(string? permissionName) { }
    public static bool HasPermission(string? permissionName) => true;

    /// <summary>The permission can only be given in the system's settings.</summary>
    public static bool CheckPermissionConfirmAfter(string? permissionName) => false;

    public static void LaunchSetting() { }
    public static void ShowDetailsSettings() { }
}
