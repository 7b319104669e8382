/*
 * Checks the path of a request through the service: login first, then the access counter, then the
 * request itself. The stage's server answers by script name and records what arrives, so most
 * tests compare the order of names or the text of one request. A restart is played by writing the
 * service's state and starting a new one from it. The remaining tests cover what happens when the
 * server refuses, stays silent, or is not to be asked at all, and how waiting requests are carried
 * over.
 */
using VeltaLibrary;

namespace Library.Tests;

public sealed class ConnectionTests : IDisposable
{
    readonly ServiceStage stage_ = new();

    public void Dispose() => stage_.Dispose();

    [Fact]
    public void The_first_request_logs_in_and_brings_an_identity()
    {
        stage_.Answers["town/a.php"] = "OK\nhello";
        // The caller gets only what follows the OK line.
        Assert.Equal("hello"u8.ToArray(), VeltaBase.Connect("town/a.php"));
        Assert.Equal("login.php counter.php town/a.php", stage_.Server.Names);
        // A new player has no identity to send; the answer to this login brings the 77 that the
        // third request carries.
        Assert.DoesNotContain("userid", stage_.Requests[0]);
        Assert.Contains("values=first_boot+1,boot+1", stage_.Requests[1]);
        Assert.Contains("userid=77", stage_.Requests[2]);
        Assert.Equal(("77", "1234567", 231), (stage_.Game.GetUserId(), stage_.Game.GetFriendId(), stage_.Game.GetLatestVersion()));
        Assert.InRange(ClockTime.GetTime(), 1_700_000_000_000, 1_700_000_100_000);

        // The next run is the same player and counts only its own start.
        stage_.Requests.Clear();
        stage_.Start(stage_.Game.Write());
        VeltaBase.Connect("town/a.php");
        Assert.Contains("userid=77", stage_.Requests[0]);
        // The & right after boot+1 shows that nothing else is counted, so first_boot was left
        // behind in the first run.
        Assert.Contains("values=boot+1&", stage_.Requests[1]);
        Assert.Equal(0, stage_.Game.NewIdentities);
    }

    [Fact]
    public void Threads_share_one_login()
    {
        // Four requests race for the login; one of them performs it and the others must wait for
        // its result.
        Parallel.For(0, 4, static _ => VeltaBase.Connect("a.php"));
        Assert.Single(stage_.Requests, static request => request.StartsWith("login.php"));
        Assert.Equal(4, stage_.Requests.Count(static request => request.StartsWith("a.php")));
    }

    /// <summary>
    /// The answers break at different points: cut off within the time, a time that is no number,
    /// and empty ids. The identity may be taken over only when the whole answer is good, or the
    /// player would be left with half of one.
    /// </summary>
    [Theory]
    [InlineData("OK\n231\n17")]
    [InlineData("OK\n231\nsoon\n77\n1234567\n5")]
    [InlineData("OK\n231\n1700000000000\n\n\n5")]
    public void Half_a_login_changes_nothing(string answer)
    {
        stage_.Answers["login.php"] = answer;
        Assert.ThrowsAny<Exception>(() => VeltaBase.Connect("a.php"));
        Assert.Equal(("", "", false), (stage_.Game.GetUserId(), stage_.Game.GetFriendId(), stage_.Game.IsLogin()));
    }

    [Fact]
    public void What_the_server_refuses_reaches_the_player()
    {
        // A refusal has three lines: NG, the code and the text for the player, in which | stands
        // for a line break.
        stage_.Answers["a.php"] = "NG\n204\nNobody|here";
        var error = Assert.Throws<VeltaException>(() => VeltaBase.Connect("a.php"));
        Assert.Equal("Nobody\nhere", error.DisplayMessage);
        Assert.Equal(ErrorCode.ERROR_FRIEND_SEARCH_NOT_FOUND, stage_.Game.GetConnectErrorCode());
    }

    [Fact]
    public void A_server_that_gives_no_answer_costs_one_wait()
    {
        VeltaBase.Connect("a.php");
        stage_.Answers["a.php"] = null;
        using var connection = stage_.Game.ReadyConnection();
        // A short limit keeps the test from waiting for the usual timeout.
        connection.TimeoutMillis = 100;
        Assert.Equal("timeout", Assert.Throws<IOException>(static () => VeltaBase.Connect("a.php")).Message);

        // Others would answer, but nobody asks them for a while.
        int asked = stage_.Requests.Count;
        Assert.Throws<IOException>(static () => VeltaBase.Connect("b.php"));
        Assert.Equal(asked, stage_.Requests.Count);
    }

    [Fact]
    public void Offline_nothing_is_sent_or_kept()
    {
        // The mode is static and outlives this service; the stage switches it off again when it is
        // disposed.
        VeltaBase.SetOfflineMode(true);
        stage_.Game.Start();
        Assert.True(stage_.Game.IsLogin());
        Assert.Throws<IOException>(static () => VeltaBase.Connect("a.php"));
        VeltaBase.ConnectAsync("b.php", null);
        stage_.Game.ExecuteAsyncConnects();
        stage_.Game.ConnectAccessCounter();
        stage_.Game.ConnectTime();
        Assert.Equal(0, stage_.Game.GetAsyncConnectNum());
        Assert.Empty(stage_.Requests);
        Assert.Equal(100, stage_.Game.GetStartProgress());
    }

    [Fact]
    public void Without_an_answer_the_start_goes_on()
    {
        stage_.Answers["login.php"] = "NG\n100\nbroken";
        stage_.Game.networkLevel_ = VeltaBase.NETLEVEL_HIGH;
        stage_.Game.Start();
        // The start is finished although the login failed, so the game can run without the server.
        Assert.Equal((true, false), (stage_.Game.IsStart(), stage_.Game.IsLogin()));
    }

    [Fact]
    public void Counts_that_were_not_taken_are_counted_on()
    {
        stage_.Answers["counter.php"] = "NG\n1\n";
        VeltaBase.Connect("a.php");
        // The refused counts of first_boot 1 and boot 1 are still held, and these two more make
        // boot+3.
        stage_.Game.AccessCounter(VeltaBase.ACCESSCOUNT_COMMON, "boot", 2);
        stage_.Answers.Clear();
        VeltaBase.Connect("a.php");
        // The service is already logged in, so the counter follows the request here instead of
        // going before it.
        Assert.Contains("values=first_boot+1,boot+3", stage_.Requests[^1]);
        stage_.Requests.Clear();
        VeltaBase.Connect("a.php");
        Assert.Equal("a.php", stage_.Server.Names);
    }

    /// <summary>
    /// The numbers are the attempts and the days a request may wait. With code 2 the request keeps
    /// its place; with code 1 and an attempt left it moves behind the second. One attempt or zero
    /// days means that it is gone after the failure.
    /// </summary>
    [Theory]
    [InlineData("NG\n2\nclosed", 2, 1, "first.php second.php")] // maintenance is no attempt, and keeps the order
    [InlineData("NG\n1\nbroken", 2, 1, "second.php first.php")]
    [InlineData("NG\n1\nbroken", 1, 1, "second.php")]
    [InlineData("NG\n1\nbroken", 2, 0, "second.php")]
    public void A_waiting_request_has_its_limits(string answer, int count, int day, string next)
    {
        VeltaBase.Connect("a.php");
        stage_.Answers["first.php"] = answer;
        VeltaBase.ConnectAsync("first.php", "body"u8.ToArray(), count, day);
        VeltaBase.ConnectAsync("second.php", null);
        // The first failure ends the round, so second.php is still waiting in each of the cases.
        stage_.Game.ExecuteAsyncConnects();

        // What waits outlives the program.
        stage_.Answers.Clear();
        stage_.Start(stage_.Game.Write());
        stage_.Requests.Clear();
        stage_.Game.ConnectLogin(true, false);
        Assert.Equal("login.php counter.php " + next, stage_.Server.Names);
        Assert.Equal(0, stage_.Game.GetAsyncConnectNum());
    }
}
