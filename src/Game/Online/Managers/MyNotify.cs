namespace Town;

/// <summary>The game's notifications: it schedules none. Friends can be written to where messages are pushed to the player, too.</summary>
public sealed class MyNotify : NotifyManager
{
    MyNotify()
    {
        pushEnable_ = DeviceServices.Offers?.HasPushKey == true;
        if (DeviceServices.PushClient is { } client)
            new FCMReceiver(client).Init();
    }

    public static new MyNotify GetInstance() => (MyNotify)(instance_ ??= new MyNotify());

    internal static void Reset() => instance_ = null;
}
