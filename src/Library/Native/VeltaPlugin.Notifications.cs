namespace VeltaLibrary;

// Notifications of the device, and the address under which pushed messages reach it.
public static partial class VeltaPlugin
{
    static INotificationService? Notifications => DeviceServices.Notifications;

    /// <param name="delay">Milliseconds from the moment in which the device hears of it.</param>
    public static void SendNotification(long delay, string text, string option) =>
        DeviceServices.Tell(Notifications, service => service.Schedule(JSystem.CurrentTimeMillis() + delay, text, option));

    /// <param name="notifications">Those on show.</param>
    /// <param name="alarms">Those whose time has not come.</param>
    public static void CancelNotifications(bool notifications, bool alarms)
    {
        if (notifications || alarms)
            DeviceServices.Tell(Notifications, service => service.Cancel(notifications, alarms));
    }

    public static void ClearNotifications(bool notifications, bool alarms) => CancelNotifications(notifications, alarms);
    public static void SetNotificationBackground(bool background) => DeviceServices.Tell(Notifications, service => service.IsInBackground = background);

    public static string? GetGCMRegistrationId() => DeviceServices.Ask(Notifications, static service => service.Token, null);
    public static void SetGCMRegistrationId(string token) => DeviceServices.Tell(Notifications, service => service.Token = token);
    public static bool CheckPlayServices() => DeviceServices.PushClient?.CheckStatus() == 0;

    /// <summary>What came with the notifications that opened the game; null without the service.</summary>
    public static string[]? GetNotificationData() => DeviceServices.Ask(Notifications, static service => service.Payloads, null);
    public static string[] GetNotificationDataDirect() => GetNotificationData() ?? [];
    public static void RemoveNotificationData() => DeviceServices.Tell(Notifications, static service => service.RemovePayloads());

    public static void SetNotificationFilter(int level) => DeviceServices.Tell(Notifications, service => service.Filter = level);
    public static int GetNotificationFilter() => DeviceServices.Ask(Notifications, static service => service.Filter, 0);

    // The player is never asked: whoever opened the game here has not asked for messages.
    public static bool CheckNotification() => true;
    public static void StartNotificationEnableDialog() { }
    public static void jumpNotificationSettings() { }
    public static void QuestionDialog_PushNotify() { }
}
