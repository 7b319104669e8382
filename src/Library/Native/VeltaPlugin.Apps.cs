namespace VeltaLibrary;

// The maker's other programs on the device, and how this one was started.
public static partial class VeltaPlugin
{
    const int ChatDataVersion = 100;
    const string MainAction = "android.intent.action.MAIN";
    const string NobodyAnswers = "-2";

    static ISiblingApps? SiblingApps => DeviceServices.SiblingApps;

    public static bool IsInstalledApplication(string packageName) =>
        packageName.Length > 0 && DeviceServices.Ask(SiblingApps, apps => apps.IsInstalled(packageName), false);

    public static bool IsInstalledVeltaClub() => IsInstalledApplication(VeltaClub.PACKAGE_NAME);
    public static string? InstalledApplicationList() => null;

    /// <param name="openStore">Leads to the program's page in the store when it is not there.</param>
    public static bool LaunchApplication(string packageName, string arguments, bool openStore)
    {
        bool isLaunched = DeviceServices.Ask(SiblingApps, apps => apps.Launch(packageName, arguments), false);
        if (!isLaunched && openStore)
            Canvas.OpenBrowser("market://details?id=" + packageName);
        return isLaunched;
    }

    /// <summary>Asks the member app for a bonus.</summary>
    /// <returns>A response code, a message, and the bonus as packed text or null.</returns>
    public static string?[] LaunchBonusFlow(string data, int requestCode)
    {
        string?[] answer = DeviceServices.Ask(SiblingApps, apps => apps.ExchangeBonus(data, requestCode), [NobodyAnswers, "", ""]);
        return [answer[0], answer[1], string.IsNullOrEmpty(answer[2]) ? null : answer[2]];
    }

    /// <summary>The request that opens the chat app on one of its screens.</summary>
    public static ChatIntent CreateDuvaIntent(string data, int type)
    {
        string action = type switch
        {
            DuvaManager.TYPE_CHAT => Config.SIBLING_PREFIX + ".DUVA_CHAT",
            DuvaManager.TYPE_RANKING => Config.SIBLING_PREFIX + ".DUVA_RANKING",
            _ => MainAction,
        };
        return new(action, VeltaClub.PACKAGE_NAME, VeltaClub.DUVA_CLASS_NAME, ChatDataVersion, data);
    }

    /// <summary>Opens the chat app. Where it is missing, its page tells about it.</summary>
    public static void LaunchDuva(string data, int type)
    {
        if (!DeviceServices.Ask(SiblingApps, apps => apps.OpenChat(CreateDuvaIntent(data, type)), false))
            Canvas.OpenBrowser(VeltaClub.SITE_URL);
    }

    public static bool CloseVeltaClub() => DeviceServices.Ask(SiblingApps, static apps => apps.CloseMemberApp(), false);

    // Nothing but the player starts a desktop game: no link led here, and nobody waits for a result.
    public static string? GetInstallReferrer(string key) => null;
    public static string GetLaunchArguments() => "";
    public static bool HasIntent() => false;
    public static string? GetIntentAction() => null;
    public static string? GetIntentPackage() => null;
    public static string? GetIntentScheme() => null;
    public static Bundle? GetIntentExtras() => null;
    public static void setEmptyIntent() { }
    public static void SetResult(int resultCode, string[][] pairs) { }

    // No number follows the player from program to program.
    public static void StartAdvertisingId() { }
    public static int CheckAdvertisingId() => 0;
    public static string GetAdvertisingId() => "";
    public static bool IsTapjoyRestriction() => false;
}
