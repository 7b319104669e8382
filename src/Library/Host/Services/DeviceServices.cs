namespace VeltaLibrary.Host;

/// <summary>
/// What a phone, or a vendor behind it, would serve. None of them serves a desktop: all stay null, nothing is sent to anybody,
/// and whoever asks gets the answer of a device without that service.
/// </summary>
public static class DeviceServices
{
    public static INotificationService? Notifications { get; set; }
    public static IGamePlatform? GamePlatform { get; set; }
    public static ISiblingApps? SiblingApps { get; set; }
    public static IAdvertising? Advertising { get; set; }
    public static IOfferService? Offers { get; set; }
    public static IPushClient? PushClient { get; set; }

    /// <summary>Makes pages that stand over the game; without it the player's browser shows them.</summary>
    public static Func<IWebView>? NewWebView { get; set; }

    /// <summary>Asks on the UI thread, where the services live, and waits. Without the service the answer is there at once.</summary>
    public static TResult Ask<TService, TResult>(TService? service, Func<TService, TResult> question, TResult without) where TService : class =>
        service == null ? without : Ask(service, question);

    static TResult Ask<TService, TResult>(TService service, Func<TService, TResult> question) => UiThread.Run(() => question(service));

    public static void Tell<TService>(TService? service, Action<TService> order) where TService : class
    {
        if (service != null)
            UiThread.Run(() => order(service));
    }

    internal static void Reset()
    {
        (Notifications, GamePlatform, SiblingApps) = (null, null, null);
        (Advertising, Offers, PushClient, NewWebView) = (null, null, null, null);
    }
}
