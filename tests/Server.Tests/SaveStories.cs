using System.Text;

namespace Server.Tests;

public sealed class SaveStories : IDisposable
{
    readonly ServerFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void A_town_moves_to_another_device_once()
    {
        var (old, other) = (fixture_.Join(), fixture_.Join());
        byte[] saves = [0, 0, 0, 2, 7, 8, 0, 0, 0, 1, 9];
        string Ask(TestPlayer player, string mode, string code) => player.Ask("migration.php", ("mode", mode), ("pw", code));

        Assert.Equal(ErrorCode.ERROR_PARAM_NG, old.Refused("migration.php", saves[..^1], ("mode", "start")));
        string code = Encoding.UTF8.GetString(old.Send("migration.php", saves, ("mode", "start")));
        Assert.Equal("0", Ask(old, "state", code));
        Assert.Equal(saves, other.Send("migration.php", null, ("mode", "read"), ("pw", code.ToLowerInvariant())));
        Assert.Equal("-1", Ask(other, "cancel", code)); // only who sent them can call them back
        Assert.Equal("1", Ask(other, "complete", code));
        Assert.Equal("1", Ask(old, "state", code));
        Assert.Equal("-1", Ask(old, "cancel", code));
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, other.Refused("migration.php", null, ("mode", "read"), ("pw", code)));

        code = Encoding.UTF8.GetString(old.Send("migration.php", saves, ("mode", "start")));
        fixture_.Clock.Advance(TimeSpan.FromDays(8));
        Assert.Equal("-1", Ask(old, "state", code));
    }
}
