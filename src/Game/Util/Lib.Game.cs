/*
 * Talks to the game's server folder, opens store pages, frees memory and names Android
 * permissions. SetHost has to run before ConnectPHP, which builds its address from the stored
 * host, the platform type and the game's id. The store methods only compose an address and hand it
 * to Canvas.OpenBrowser. The build time comes from a configured timestamp and is 0 when that
 * cannot be parsed.
 */
using System.Globalization;

namespace Town;

/// <summary>The game's own server folder, store pages, memory, and hooks that do nothing in this build.</summary>
public static partial class Lib
{
    /// <summary>
    /// These names are compile-time constants, so they can also stand in attributes and case
    /// labels.
    /// </summary>
    public const string PERMISSION_READ_CALENDAR = PermissionPrefix + "READ_CALENDAR";
    public const string PERMISSION_WRITE_CALENDAR = PermissionPrefix + "WRITE_CALENDAR";
    public const string PERMISSION_CAMERA = PermissionPrefix + "CAMERA";
    public const string PERMISSION_READ_CONTACTS = PermissionPrefix + "READ_CONTACTS";
    public const string PERMISSION_WRITE_CONTACTS = PermissionPrefix + "WRITE_CONTACTS";
    public const string PERMISSION_GET_ACCOUNTS = PermissionPrefix + "GET_ACCOUNTS";
    public const string PERMISSION_ACCESS_FINE_LOCATION = PermissionPrefix + "ACCESS_FINE_LOCATION";
    public const string PERMISSION_ACCESS_COARSE_LOCATION = PermissionPrefix + "ACCESS_COARSE_LOCATION";
    public const string PERMISSION_RECORD_AUDIO = PermissionPrefix + "RECORD_AUDIO";
    public const string PERMISSION_READ_PHONE_STATE = PermissionPrefix + "READ_PHONE_STATE";
    public const string PERMISSION_CALL_PHONE = PermissionPrefix + "CALL_PHONE";
    public const string PERMISSION_READ_CALL_LOG = PermissionPrefix + "READ_CALL_LOG";
    public const string PERMISSION_WRITE_CALL_LOG = PermissionPrefix + "WRITE_CALL_LOG";
    public const string PERMISSION_ADD_VOICEMAIL = PermissionPrefix + "ADD_VOICEMAIL";
    public const string PERMISSION_USE_SIP = PermissionPrefix + "USE_SIP";
    public const string PERMISSION_PROCESS_OUTGOING_CALLS = PermissionPrefix + "PROCESS_OUTGOING_CALLS";
    public const string PERMISSION_BODY_SENSORS = PermissionPrefix + "BODY_SENSORS";
    public const string PERMISSION_SEND_SMS = PermissionPrefix + "SEND_SMS";
    public const string PERMISSION_RECEIVE_SMS = PermissionPrefix + "RECEIVE_SMS";
    public const string PERMISSION_READ_SMS = PermissionPrefix + "READ_SMS";
    public const string PERMISSION_RECEIVE_WAP_PUSH = PermissionPrefix + "RECEIVE_WAP_PUSH";
    public const string PERMISSION_RECEIVE_MMS = PermissionPrefix + "RECEIVE_MMS";
    public const string PERMISSION_READ_EXTERNAL_STORAGE = PermissionPrefix + "READ_EXTERNAL_STORAGE";
    public const string PERMISSION_WRITE_EXTERNAL_STORAGE = PermissionPrefix + "WRITE_EXTERNAL_STORAGE";

    /// <summary>
    /// Android compares permission names as whole strings, so a change here alters every name
    /// above.
    /// </summary>
    const string PermissionPrefix = "android.permission.";

    static AppData? apdat_;
    /// <summary>
    /// Null until SetHost has run; from then on it holds scheme and host and ends in a slash.
    /// </summary>
    static string? host_;

    public static void Setup(AppData apdat) => apdat_ = apdat;

    /// <summary>
    /// The caller still builds the arguments of these hooks, so a costly string takes its time even
    /// though nothing is written.
    /// </summary>
    public static void Log(string? str) { }
    public static void BeginSample(string name) { }
    public static void EndSample() { }

    /// <summary>Collects garbage and gives it a moment. Blocks for 100 ms.</summary>
    public static void Gc()
    {
        // AllUnuseImage calls this after it has released its textures. The pause runs on the
        // calling thread, so a call while drawing holds up the frame.
        JSystem.Gc();
        Thread.Yield();
        Thread.Sleep(100);
    }

    public static bool HasGP() => VeltaPlugin.IsInstalledApplication("com.android.vending");

    public static void SetHost(string host, bool https)
    {
        // The host comes without a scheme, and a closing slash is optional: with or without one
        // the stored value is the same.
        host_ = (https ? "https://" : "http://") + host;
        if (!host_.EndsWith('/'))
            host_ += "/";
    }

    internal static string? Host => host_;

    public static byte[]? ConnectPHP(string cgi)
    {
        string platform = Config.APPLI_TYPE switch
        {
            Config.APPLITYPE_ANDROID => "android",
            Config.APPLITYPE_DOCOMO => "docomo",
            Config.APPLITYPE_SOFTBANK => "softbank",
            _ => "",
        };
        // No slash stands after the host because SetHost has added it. The cgi text goes in
        // unchanged, so it may carry a query, whose values the caller must escape. The result can
        // be null and has to be checked.
        return Http.Connect($"{host_}{platform}/gm{Config.PID}/cgi/{cgi}", null, false);
    }

    public static void OpenGooglePlayBrowser(string destPackageName, string srcPackageName, string referrerName)
    {
        // The part after the last dot: "net.sample.town" gives "town". Without a dot LastIndexOf
        // returns −1, so the slice starts at 0 and keeps the whole name.
        string source = srcPackageName[(srcPackageName.LastIndexOf('.') + 1)..];
        // The inner equals signs and ampersands are escaped as %3D and %26, so that the store
        // receives them as one referrer value. Unescaped, the campaign fields would split off as
        // parameters of their own. Source "town" and referrer "top" give the content "town_top".
        Canvas.OpenBrowser($"market://details?id={destPackageName}&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_content%3D"
            + $"{source}_{referrerName}%26utm_campaign%3Dbanner");
    }

    public static void OpenAmazonStoreBrowser(string destPackageName, string srcPackageName, string referrerName) =>
        Canvas.OpenBrowser("amzn://apps/android?p=" + destPackageName);

    /// <summary>When the installed package was built, in milliseconds since 1970; 0 where there is no such package.</summary>
    public static long GetBuildTime() => DateTime.TryParse(Config.BUILD_TIMESTAMP, CultureInfo.InvariantCulture, out var time)
        ? (long)(time - DateTime.UnixEpoch).TotalMilliseconds
        : 0;
}
