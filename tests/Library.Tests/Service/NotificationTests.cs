/*
 * Checks local and pushed notifications between the manager, the device and the server. Device and
 * PushClient stand in for the platform and record or replay what it would do, while Manager opens
 * the hooks of NotifyManager and counts their calls. The service reaches the manager through a
 * static instance, so tests that involve the service have to call Manager.Use first. The tests
 * cover payloads that opened the game, scheduling when the player leaves, sending to friends and
 * registering the device's token.
 */
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class NotificationTests : IDisposable
{
    readonly ServiceStage stage_ = new();
    readonly Device device_ = new();

    public NotificationTests() => DeviceServices.Notifications = device_;

    public void Dispose()
    {
        DeviceServices.Reset();
        // The instance is static and would otherwise be called by the services of later tests.
        Manager.Use(null);
        stage_.Dispose();
    }

    [Fact]
    public void What_opened_the_game_is_kept_until_the_game_has_acted_on_it()
    {
        device_.Payloads = ["a", "b", "c"];
        var manager = new Manager();
        manager.UpdateValues();
        manager.UpdateValues();
        // The first update took the payloads and removed them from the device, so the second found
        // none and reported nothing.
        Assert.Equal(1, manager.Received);
        // The indices refer to the list before the removal, and repeated or impossible ones are
        // skipped. Were 0 removed twice in turn, b would be lost after a.
        manager.RemoveValues([2, 0, 9, 0, -1]);
        Assert.Equal(("b", null, null), (manager.GetValue(0), manager.GetValue(1), manager.GetValue(-1)));
        // A new manager finds the one value left, so the removal was stored as well.
        Assert.Equal(1, new Manager().GetValuesNum());

        // Stored values are separated by line breaks, and the empty line between x and y is not
        // counted.
        GameHost.Current.Settings.SetString(NotifyManager.NOTIFY_DATA_PREFS, "x\n\ny");
        Assert.Equal(2, new Manager().GetValuesNum());
    }

    [Theory]
    [InlineData("", "@id 3 @level 0 ")]
    [InlineData("@level 2 x", "@id 3 @level 0 @level 2 x")]
    [InlineData("a@level 2 x", "@id 3 a@level 2 x")]
    public void A_scheduled_text_has_a_level(string field, string options)
    {
        new Manager().SendString(3, 500, "Rain", field);
        // The delay of 500 is added to the current clock, since the device expects a point in
        // time.
        Assert.Equal((GameHost.Current.Clock.UtcMilliseconds + 500, "Rain", options), device_.Scheduled[0]);
    }

    [Fact]
    public void Notifications_are_for_who_is_elsewhere()
    {
        var manager = new Manager();
        Manager.Use(manager);
        manager.DoNotify(); // nobody plays: nothing to come back to
        stage_.Game.SetGameState(true);
        stage_.Game.SetGameState(true);
        stage_.Game.SetGameState(false);
        // Coming in clears shown and waiting notifications, and the repeated true does nothing.
        // Leaving clears only the waiting ones before new ones are scheduled, so they do not pile
        // up.
        Assert.Equal(["shown waiting", "waiting"], device_.Cancelled);
        Assert.Equal(1, manager.Scheduling);
    }

    [Fact]
    public void A_friend_is_written_to_only_where_messages_are_pushed()
    {
        var manager = new Manager();
        Manager.Use(manager);
        manager.SendPushString(-1, "5", "Hi", "");
        Assert.Empty(stage_.Requests);
        manager.SetPushEnable(true);
        manager.SendPushString(-1, "5", "Hi", "");
        Assert.Contains("mode=send&to_friendid=5&", stage_.Requests[^1]);
        Assert.DoesNotContain("key=", stage_.Requests[^1]);
        // A pushed text gets level 1 when none is given, where a scheduled one gets 0.
        Assert.Contains("@id -1@text Hi @level 1 ", stage_.Server.LastRequest);
    }

    [Fact]
    public void The_server_hears_how_to_reach_the_device_until_it_has_understood()
    {
        Config.VELTA_NOTIFICATION_SERVER = stage_.Server.Url + "cgi/";
        NotifyManager.RegisterToken(); // no address yet
        Assert.Equal("", stage_.Server.LastRequest);
        device_.Token = "a b";
        stage_.Answers["notification.php"] = "OK";
        NotifyManager.RegisterToken();
        // Even plain letters are escaped: 6a and 61 are the codes of j and a.
        Assert.EndsWith("lang=%6a%61", stage_.Server.LastRequest, StringComparison.OrdinalIgnoreCase);
        Assert.Contains("&pid=100&", stage_.Server.LastRequest);
        // The token is remembered once the server has answered OK.
        Assert.Equal("a b", GameHost.Current.Settings.GetString("@GCM_ID"));
    }

    [Fact]
    public void Each_run_tells_the_game_server_once_how_to_reach_the_device()
    {
        var manager = new Manager();
        Manager.Use(manager);
        device_.Token = "here";
        VeltaBase.Connect("a.php");
        Assert.DoesNotContain("notification.php", stage_.Server.Names); // nothing is pushed
        manager.SetPushEnable(true);
        stage_.Answers["notification.php"] = "NG\n1\n";
        VeltaBase.Connect("b.php");
        stage_.Answers.Clear();
        VeltaBase.Connect("c.php");
        VeltaBase.Connect("d.php");
        // The registration follows the request that triggers it. It is refused after b.php,
        // repeated after c.php, and left out after d.php because it has succeeded.
        Assert.EndsWith("b.php notification.php c.php notification.php d.php", stage_.Server.Names);
        Assert.Contains(stage_.Requests, static request => request.Contains("mode=regist&gcmid=here"));
    }

    [Fact]
    public void A_push_client_that_can_be_used_brings_the_address()
    {
        var client = new PushClient { Status = 1 };
        // With a status other than 0 the receiver must not subscribe. It is not shut down in this
        // test, so a subscription would still deliver "late" at the end and spoil the token.
        new FCMReceiver(client).Init();
        client.Receive("lost");
        client.Status = 0;
        var receiver = new FCMReceiver(client);
        receiver.Init();
        client.Receive("token");
        // Quitting ends the subscription, so a token that arrives later no longer reaches the
        // device.
        receiver.Quit();
        client.Receive("late");
        Assert.Equal("token", device_.Token);
    }

    sealed class Manager : NotifyManager
    {
        public int Received, Scheduling;

        public static void Use(NotifyManager? manager) => instance_ = manager;
        protected override void OnReceiveValue() => Received++;
        protected override void OnNotify() => Scheduling++;
    }

    sealed class Device : INotificationService
    {
        public List<(long Time, string Text, string Options)> Scheduled { get; } = [];
        public List<string> Cancelled { get; } = [];
        public bool IsInBackground { get; set; }
        public int Filter { get; set; }
        public string? Token { get; set; }
        public string[]? Payloads { get; set; }
        /// <summary>
        /// This empties the payloads as a platform would, so that the next update finds nothing.
        /// </summary>
        public void RemovePayloads() => Payloads = null;
        public void Schedule(long time, string text, string options) => Scheduled.Add((time, text, options));
        /// <summary>
        /// The flags become words, so Cancel(true, true) is noted as "shown waiting" and
        /// Cancel(false, true) as "waiting".
        /// </summary>
        public void Cancel(bool shown, bool waiting) => Cancelled.Add(string.Join(' ', new[] { shown ? "shown" : null, waiting ? "waiting" : null }.OfType<string>()));
    }

    sealed class PushClient : IPushClient
    {
        public int Status;
        public event Action<string>? TokenReceived;
        public int CheckStatus() => Status;
        public void Receive(string token) => TokenReceived?.Invoke(token);
    }
}
