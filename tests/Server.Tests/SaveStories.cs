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
        Assert.Equal("0", Ask(other, "cancel", code)); // only who sent them can call them back
        Assert.Equal("1", Ask(other, "complete", code));
        Assert.Equal("1", Ask(old, "state", code));
        Assert.Equal("1", Ask(old, "cancel", code)); // too late: the town lives there
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, other.Refused("migration.php", null, ("mode", "read"), ("pw", code)));

        code = Encoding.UTF8.GetString(old.Send("migration.php", saves, ("mode", "start")));
        Assert.Equal("-1", Ask(old, "cancel", code));
        code = Encoding.UTF8.GetString(old.Send("migration.php", saves, ("mode", "start")));
        fixture_.Clock.Advance(TimeSpan.FromDays(8));
        Assert.Equal("-1", Ask(old, "state", code));
    }

    [Fact]
    public void Who_runs_the_server_can_help_with_a_code()
    {
        var console = Console.Out;
        using var printed = new StringWriter();
        Console.SetOut(printed);
        try
        {
            var (ao, support) = (fixture_.Join(), new HttpObject(retryEnable: false));
            string host = fixture_.Server.Address + "/gm100/save.php?pid=100";
            support.Connect($"{host}&file=info&index=0&uid={ao.UserId}", "ver=231"u8.ToArray(), check: true);
            support.Connect($"{host}&file=save&index=0&uid={ao.UserId}", [1, 2, 3], check: true);
            support.Connect($"{host}&file=save&index=1&uid={ao.UserId}", [4, 5], check: true);
            string code = printed.ToString().Trim()[^10..];
            Assert.DoesNotContain(ao.UserId, printed.ToString());

            Assert.Equal("5"u8.ToArray(), support.Connect($"{host}&load={code}.bin&size=1", null, check: false));
            Assert.Equal([3, 4, 5], support.Connect($"{host}&load={code}.bin&pos=2&len=3", null, check: false));
            support.Connect($"{host}&delete={code}.bin", null, check: true);
            Assert.StartsWith("NG\n-200\n", Encoding.UTF8.GetString(support.Connect($"{host}&load={code}.bin&size=1", null, check: false)));

            ao.Send("cgi/savedata.php", [7, 8], ("mode", "set"));
            code = printed.ToString().Trim()[^10..];
            Assert.Equal([7, 8], support.Connect($"{fixture_.Server.Address}/m2PxV8ke/gm100/backup_test.php?ver=231&load={code}.dat&pos=0&len=2", null, check: false));
        }
        finally
        {
            Console.SetOut(console);
        }
    }
}
