/*
 * Checks when a backup falls due, how long the service pauses after each attempt, and how the data
 * are packed. The schedule lives in PlayerPrefs as seconds (BACKUP_INTERVAL, BACKUP_LASTTIME) and
 * a flag (BACKUP_RESERVE), so the tests move time by rewriting those entries instead of waiting.
 * TryBackup returns its pause in milliseconds.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class BackupTests : IDisposable
{
    readonly ServiceStage stage_ = new();

    public BackupTests()
    {
        Config.HOST_SAVE = stage_.Server.Url + "save/cgi/";
        stage_.Game.Start();
        stage_.Requests.Clear();
    }

    public void Dispose() => stage_.Dispose();

    [Fact]
    public void A_copy_is_due_after_some_days_and_stays_due()
    {
        stage_.Game.SetBackupMethod(static () => [1, 2]);
        // The interval lies between three days and one second less than seven days.
        Assert.InRange(PlayerPrefs.GetInt("BACKUP_INTERVAL"), 259_200, 604_799);
        stage_.Game.SetBackupMethod(static () => [1, 2], 1_000_000);
        int interval = PlayerPrefs.GetInt("BACKUP_INTERVAL"), now = (int)(ClockTime.GetTime() / 1000);
        Assert.NotEqual(1000, interval);

        stage_.Game.UpdateBackupReserve();
        Assert.InRange(PlayerPrefs.GetInt("BACKUP_LASTTIME"), now, now + 60);
        Assert.Equal(0, PlayerPrefs.GetInt("BACKUP_RESERVE"));

        // Five seconds past the interval raises the flag and uses the interval up, so its key is
        // gone afterwards.
        PlayerPrefs.SetInt("BACKUP_LASTTIME", now - interval - 5);
        stage_.Game.CheckInterval(now);
        Assert.Equal(1, PlayerPrefs.GetInt("BACKUP_RESERVE"));
        Assert.False(PlayerPrefs.HasKey("BACKUP_INTERVAL"));

        PlayerPrefs.SetInt("BACKUP_LASTTIME", now + 500); // the clock was set back
        stage_.Game.CheckInterval(now);
        Assert.Equal(now, PlayerPrefs.GetInt("BACKUP_LASTTIME"));
    }

    [Fact]
    public void Failures_are_followed_by_longer_pauses()
    {
        // The lambda captures this variable, so assigning it later changes what the next attempt
        // finds.
        byte[]? data = null;
        stage_.Game.SetBackupMethod(() => data, 0);
        // Having no data costs a short pause of 30 seconds and does not count as a refusal: the
        // first refusal below still starts at five minutes.
        Assert.Equal(30_000, stage_.Game.TryBackup());
        Assert.Equal(1, PlayerPrefs.GetInt("BACKUP_RESERVE"));

        data = [.. Enumerable.Repeat((byte)7, 500)];
        stage_.Answers["savedata.php"] = "NG\n9\nfull";
        // The pauses climb through 5, 10, 30 and 60 minutes and then stay at 60.
        Assert.Equal([300_000, 600_000, 1_800_000, 3_600_000, 3_600_000], Enumerable.Range(0, 5).Select(_ => stage_.Game.TryBackup()));
        stage_.Answers.Clear();
        // The other host named here is not followed: the last request still arrives at the stage's
        // server.
        stage_.Answers["server.php"] = "OK\nstranger.test";
        Assert.Equal(180_000, stage_.Game.TryBackup());
        Assert.NotEqual(0, stage_.Game.GetLastBackupTime());
        Assert.Equal(0, PlayerPrefs.GetInt("BACKUP_RESERVE"));
        Assert.Contains("mode=set", stage_.Requests[^1]);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(900, true)]
    public void Data_are_packed_when_that_pays(int length, bool isPacked)
    {
        // The 900 bytes repeat 0, 1, 2 and shrink well, so they get the ZIP mark; with 0 or 1 byte
        // packing would gain nothing.
        byte[] data = [.. Enumerable.Range(0, length).Select(static i => (byte)(i % 3))], packed = VeltaBase.Compress(data, true);
        Assert.Equal(isPacked, packed.AsSpan().StartsWith("ZIP"u8));
        Assert.Equal(data, VeltaBase.Expand(packed));
        // The mark with nothing behind it is no packed data and comes back unchanged.
        Assert.Equal("ZIP"u8.ToArray(), VeltaBase.Expand("ZIP"u8.ToArray()));
    }
}
