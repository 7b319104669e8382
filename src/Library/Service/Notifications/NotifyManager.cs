using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>
/// The app's notifications: keeps what came with those that opened the game until the game has acted on it, has the device show others later,
/// and writes messages to friends. The game derives its own manager from it.
/// </summary>
public abstract partial class NotifyManager
{
    public const string NOTIFY_DATA_PREFS = "_notification_data";

    /// <summary>The last address of this device that the server has heard of.</summary>
    const string TokenKey = "@GCM_ID";

    const int FriendMessage = 100;
    const int WithoutKey = -1;

    /// <summary>How much the player wants to hear.</summary>
    public enum FilterLevel
    {
        None,
        Important,
        Middle,
        All,
    }

    protected static NotifyManager? instance_;

    readonly List<string> values_ = [.. (Settings.GetString(NOTIFY_DATA_PREFS) ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries)];

    protected bool pushEnable_;

    FilterLevel filterLevel_ = (FilterLevel)VeltaPlugin.GetNotificationFilter();

    public static NotifyManager? GetInstance() => instance_;

    static ISettingsStore Settings => GameHost.Current.Settings;

    [GeneratedRegex(@"\b@level\s")]
    private static partial Regex Level();

    /// <summary>The game schedules what the player shall hear while it is closed.</summary>
    protected virtual void OnNotify() { }

    /// <summary>New payloads have come.</summary>
    protected virtual void OnReceiveValue() { }

    public int GetValuesNum() => values_.Count;
    public string? GetValue(int index) => (uint)index < (uint)values_.Count ? values_[index] : null;

    /// <param name="indicies">Places in the list as it is; others are ignored.</param>
    public void RemoveValues(int[] indicies)
    {
        foreach (int index in indicies.Where(index => (uint)index < (uint)values_.Count).Distinct().OrderDescending())
            values_.RemoveAt(index);
        SaveValues();
    }

    public void ClearValues()
    {
        values_.Clear();
        SaveValues();
    }

    public void SaveValues() => Settings.SetString(NOTIFY_DATA_PREFS, string.Join('\n', values_));

    /// <summary>Takes over what the device has received. In every frame.</summary>
    public void UpdateValues()
    {
        if (VeltaPlugin.GetNotificationData() is not { Length: > 0 } received)
            return;
        try
        {
            values_.AddRange(received);
            SaveValues();
            VeltaPlugin.RemoveNotificationData();
            OnReceiveValue();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info(e);
        }
    }

    /// <summary>The player leaves: what waits is scheduled anew.</summary>
    public void DoNotify()
    {
        if (!VeltaBase.GetInstance().IsGamePlaying())
            return;
        VeltaPlugin.CancelNotifications(notifications: false, alarms: true);
        OnNotify();
    }

    /// <summary>The player is back.</summary>
    public void DoCancel() => VeltaPlugin.CancelNotifications(notifications: true, alarms: VeltaBase.GetInstance().IsGamePlaying());

    public FilterLevel GetFilterLevel() => filterLevel_;

    public void SetFilterLevel(FilterLevel level)
    {
        filterLevel_ = level;
        VeltaPlugin.SetNotificationFilter((int)level);
    }

    public void SetPushEnable(bool enable) => pushEnable_ = enable;
    public bool IsPushEnable() => pushEnable_;

    /// <summary>Has the device show a text.</summary>
    /// <param name="delay">Milliseconds from now.</param>
    /// <param name="customField">Options of the game's own, each an "@", a name, a blank and a value.</param>
    public void SendString(long delay, string text, string customField) => SendString(0, delay, text, customField);

    public void SendString(int id, long delay, string text, string customField) =>
        VeltaPlugin.SendNotification(delay, text, string.Create(CultureInfo.InvariantCulture, $"@id {id} {WithLevel(customField, 0)}"));

    /// <summary>As <see cref="SendString(long, string, string)"/>, on several lines.</summary>
    public void SendText(long delay, string text, string customField) => SendText(0, delay, text, customField);

    public void SendText(int id, long delay, string text, string customField) => SendString(0, delay, text, OnSeveralLines(id, customField));

    /// <summary>Sends a friend a message that reaches him outside the game, too.</summary>
    public void SendPushString(string friendId, string text, string customField) => SendPushString(FriendMessage, friendId, text, customField);

    /// <param name="id">−1 for a message that replaces no other.</param>
    public void SendPushString(int id, string friendId, string text, string customField)
    {
        string key = id.ToString(CultureInfo.InvariantCulture);
        VeltaBase.ConnectNotificationSend(friendId, $"@id {key}@text {text} {WithLevel(customField, 1)}", id == WithoutKey ? null : key);
    }

    public void SendPushText(string friendId, string text, string customField) => SendPushText(FriendMessage, friendId, text, customField);

    public void SendPushText(int id, string friendId, string text, string customField) =>
        SendPushString(FriendMessage, friendId, text, OnSeveralLines(id, customField));

    static string WithLevel(string customField, int level) => Level().IsMatch(customField) ? customField : $"@level {level} {customField}";

    static string OnSeveralLines(int id, string customField) => string.Create(CultureInfo.InvariantCulture, $"@id {id} @multiline on {customField}");

    /// <summary>Tells the notification server how to reach this device, on a thread of its own. Without an address or a server nothing is told.</summary>
    public static void RegistFcmToken()
    {
        if (Config.HOST_NOTIFICATION.Length > 0 && DeviceServices.Notifications != null)
            new JThread(RegisterToken).Start();
    }

    internal static void RegisterToken()
    {
        if (VeltaPlugin.GetGCMRegistrationId() is not { Length: > 0 } token)
            return;
        try
        {
            // The server reads a plain form: the usual mark behind the body would be a part of its last value.
            new HttpObject(false) { PostMark = false }.Connect(Config.VELTA_NOTIFICATION_SERVER + "notification.php", Encoding.UTF8.GetBytes(Describe(token)), false);
            UiThread.Run(() => Settings.SetString(TokenKey, token));
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the notification server does not know this device", e);
        }
    }

    static string Describe(string token)
    {
        var locale = JLocale.GetDefault();
        string country = OrLanguageCode(locale.GetCountry()), language = OrLanguageCode(locale.GetLanguage());
        return $"fcm={URLEncoder.Encode(token)}&adid={URLEncoder.Encode(VeltaPlugin.GetAdvertisingId())}&country={URLEncoder.Encode(country)}"
            + $"&pkg={URLEncoder.Encode(VeltaPlugin.GetPackageName())}&pid={Config.PID}&lang={URLEncoder.Encode(language)}";

        static string OrLanguageCode(string text) => text.Length > 0 ? text : Language.GetLanguageCode();
    }
}
