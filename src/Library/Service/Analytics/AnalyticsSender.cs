using System.Globalization;

namespace VeltaLibrary;

/// <summary>
/// Reports to a collector which link has led to the installation, once. Without a collector in the settings nothing is reported and nothing kept.
/// </summary>
public static partial class AnalyticsSender
{
    /// <summary>Stands in the device's settings, not among those of one game.</summary>
    public const string INSTALL_REFERRER_KEY = "_InstallReferrer";

    const string NoReferrer = "no_referrer";

    internal static bool HasCollector => Config.ANALYTICS_COLLECTOR.Length > 0;

    public static string MakeQuery(string query, string? param) => param == null ? "" : $"{query}={param}";
    public static string MakeQuery(string query, int param) => MakeQuery(query, param.ToString(CultureInfo.InvariantCulture));
    public static string Encode(string url) => Uri.EscapeDataString(url);

    /// <summary>A new one for every hit: nobody can be followed.</summary>
    public static string MakeClientId() => Guid.NewGuid().ToString();

    public static string GetApplicationName() => VeltaPlugin.GetPackageName() is var package ? package[(package.LastIndexOf('.') + 1)..] : "";

    /// <param name="id">Whose visits these are.</param>
    /// <param name="param">Further parts of the query.</param>
    public static bool SendData(HitType hitType, string id, params string[] param)
    {
        if (!HasCollector)
            return false;
        try
        {
            Http.Connect(MakeUrl(hitType, id, param), null, false);
            return true;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("AnalyticsSender.SendData: データの送信に失敗しました。", e);
            return false;
        }
    }

    internal static string MakeUrl(HitType hitType, string id, string[] param) =>
        Config.ANALYTICS_COLLECTOR + MakeQuery("&v", 1) + MakeQuery("&tid", id) + MakeQuery("&cid", MakeClientId())
        + MakeQuery("&t", hitType.ToString().ToLowerInvariant()) + MakeQuery("&dl", Encode(Config.ANALYTICS_SITE)) + MakeQuery("&an", GetApplicationName())
        + string.Concat(param) + MakeQuery("&z", new JRandom((int)ClockTime.GetTime()).NextInt(int.MaxValue)); // against caches

    public static bool SendReferrer(string? referrer)
    {
        if (referrer == null)
            Log.Info("AnalyticsSender.SendReferrer: referrer is null.");
        string page = $"/{VeltaPlugin.GetPackageName()}/referrer/{referrer}";
        return SendData(HitType.PageView, Config.ANALYTICS_REFERRER_PROPERTY, MakeQuery("&dp", Encode(page)));
    }

    /// <summary>The device tells which link has led here. What can't be reported now is reported at the next start.</summary>
    public static void OnReceiveReferrer(string? referrer)
    {
        if (HasCollector)
            new JThread(() => Report(string.IsNullOrEmpty(referrer) ? NoReferrer : referrer)).Start();
    }

    /// <returns>False when something still waits.</returns>
    public static bool RetrySendInstallReferrer()
    {
        string pending = LoadInstallReferrer();
        if (pending.Length == 0)
            return true;
        if (!SendReferrer(pending))
            return false;
        DeleteInstallReferrer();
        return true;
    }

    public static void SaveInstallReferrer(string referrer) => UiThread.Run(() => GameHost.Current.Settings.SetString(INSTALL_REFERRER_KEY, referrer));
    public static string LoadInstallReferrer() => UiThread.Run(static () => GameHost.Current.Settings.GetString(INSTALL_REFERRER_KEY)) ?? "";
    public static void DeleteInstallReferrer() => UiThread.Run(static () => GameHost.Current.Settings.Delete(INSTALL_REFERRER_KEY));

    internal static void Report(string referrer)
    {
        if (!SendReferrer(referrer))
            SaveInstallReferrer(referrer);
    }
}
