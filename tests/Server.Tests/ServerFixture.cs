namespace Server.Tests;

/// <summary>A server inside the test, with its records in memory and a clock that the test moves.</summary>
public sealed class ServerFixture : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly TestHost host_ = new();

    public ServerFixture(bool alone = true)
    {
        Config.Create(typeof(MyConfig));
        // A Wednesday at noon: neither the week nor its event ends while a test runs.
        Server = new StandInServer(new() { Alone = alone, StartTime = new DateTimeOffset(2027, 3, 3, 12, 0, 0, TimeSpan.FromHours(9)) });
        Server.StartAsync().GetAwaiter().GetResult();
        Config.UseServer(Server.Address);
    }

    public StandInServer Server { get; }
    public Clock Clock => Server.Clock;

    /// <summary>Logs in; with a name, others can find the player.</summary>
    public TestPlayer Join(string name = "")
    {
        var player = new TestPlayer(Server.Address + "/");
        player.LogIn();
        if (name != "")
            player.Ask("friend/regist_friend.php", ("name", name), ("m", 600));
        return player;
    }

    public void Dispose()
    {
        Server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        host_.Dispose();
        config_.Dispose();
    }
}
