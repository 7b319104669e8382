namespace VeltaLibrary;

/// <summary>Hands the address under which messages can be pushed to this device on to those who send some.</summary>
public sealed class FCMReceiver(IPushClient client)
{
    bool initialized_;

    /// <summary>From here on it listens. A client that can't be used leaves the device without pushed messages.</summary>
    public void Init()
    {
        if (initialized_)
            return;
        if (client.CheckStatus() is not 0 and var status)
        {
            Print($"no push client: {status}");
            return;
        }
        initialized_ = true;
        client.TokenReceived += OnTokenReceived;
    }

    public void Quit()
    {
        if (initialized_)
            client.TokenReceived -= OnTokenReceived;
        initialized_ = false;
    }

    /// <summary>The address itself is nobody's business: no log names it.</summary>
    static void OnTokenReceived(string token)
    {
        Print("Received fcm registration token");
        try
        {
            VeltaPlugin.SetGCMRegistrationId(token);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info(e);
        }
        DeviceServices.Offers?.SetPushToken(token);
    }

    static void Print(string text) => Log.Info("[FCMReceiver (Nexa)] " + text);
}
