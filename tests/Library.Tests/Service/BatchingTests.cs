/*
 * Checks that requests seen in one run are asked together through batch.php at the next start and
 * then answered from memory. Play is one run: it starts the service with a saved record, opens the
 * batch, sends requests and closes it, which leaves the list for the following run. The list is
 * kept outside the record, in PlayerPrefs, so replaying the same record still finds it. Parts
 * builds the answer of the batch, one part for each remembered request.
 */
using System.Text;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

/// <summary>What one start asks is there already at the next one.</summary>
public sealed class BatchingTests : IDisposable
{
    readonly ServiceStage stage_ = new();

    public void Dispose() => stage_.Dispose();

    void Play(byte[]? record, string[]? patterns, params string[] requests)
    {
        stage_.Start(record);
        // Clearing after the start leaves only the requests made by the batch and by this run in
        // the list.
        stage_.Requests.Clear();
        stage_.Game.StartConnectBatching(patterns);
        foreach (string request in requests)
            VeltaBase.Connect(request, "body"u8.ToArray(), false, false);
        stage_.Game.EndConnectBatching();
    }

    [Fact]
    public void The_second_start_asks_once()
    {
        VeltaBase.Connect("a.php"); // who plays is known from here on
        byte[] record = stage_.Game.Write();
        // Nothing is remembered yet, so the requests go out one by one. Of these, other.php
        // matches no pattern and stays out of the next batch.
        Play(record, ["extra\\.php"], "friend_get.php", "other.php", "extra.php");
        Assert.Equal("friend_get.php other.php extra.php", stage_.Server.Names);

        stage_.Answers["batch.php"] = "OK\n" + Parts("OK\nfriends", "NG\n1\nno");
        Play(record, null, "friend_get.php", "friend_get.php", "extra.php");
        // The answer serves one request, and a refusal none.
        Assert.Equal("batch.php friend_get.php extra.php", stage_.Server.Names);

        // This start had no pattern for the extra request, and asked the friends only once more.
        stage_.Answers["batch.php"] = "OK\n" + Parts("OK\nfriends");
        stage_.Start(record);
        stage_.Game.StartConnectBatching(null);
        string url = stage_.Game.MakeUrl("friend_get.php", "body"u8.ToArray());
        Assert.Equal("friends", Encoding.ASCII.GetString(stage_.Game.HttpConnect(url, "body"u8.ToArray(), true)));
        // The address is the same and the body differs in one letter, which is enough to be
        // refused the remembered answer.
        Assert.NotEqual("friends", Encoding.ASCII.GetString(stage_.Game.HttpConnect(url, "bodY"u8.ToArray(), true)));
    }

    [Fact]
    public void Developers_see_what_is_remembered_but_nobodys_id()
    {
        VeltaBase.Connect("a.php");
        byte[] record = stage_.Game.Write();
        Play(record, null, "friend_get.php", "other.php");
        Config.PRINT = true;
        stage_.Answers["batch.php"] = "OK\n" + Parts("NG\n1\n" + new string('x', 200));
        Play(record, null, "friend_get.php", "other.php");
        string log = string.Join('\n', ((TestMachine)GameHost.Current.Machine).LogLines);
        Assert.Contains("通信バッチの実行結果(", log);
        // The answer has 5 + 200 = 205 bytes. With its line breaks written as two characters each
        // the start takes 7, so 93 x fill the excerpt up to 100 characters.
        Assert.Contains($"[205 bytes] NG\\n1\\n{new string('x', 93)}...", log);
        // The circle marks the request that went into the batch, the cross the one that did not.
        Assert.Matches("○\t.*friend_get.php.*\n×\t.*other.php", log);
        Assert.DoesNotContain("userid=77", log);
    }

    [Theory]
    [InlineData("1\textra\\.php", true)]
    [InlineData("extra\\.php", false)]
    public void Some_requests_are_remembered_although_a_start_leaves_them_out(string pattern, bool isKept)
    {
        byte[] record = stage_.Game.Write();
        stage_.Answers["batch.php"] = "OK\n";
        Play(record, [pattern], "extra.php");
        // This run leaves extra.php out. With the leading 1 and a tab in the pattern it stays
        // remembered; without them it is forgotten here, and the third run has nothing to ask.
        Play(record, [pattern]);
        Play(record, [pattern]);
        Assert.Equal(isKept, stage_.Requests.Count > 0);
    }

    [Fact]
    public void A_damaged_list_or_a_failed_batch_costs_nothing()
    {
        // A stored text that yields no list must not stop the start; the request simply goes out
        // without a batch.
        PlayerPrefs.SetString("BATCH_CONNECTION", "AAAABQ==");
        Play(null, null, "friend_get.php");
        Assert.DoesNotContain("batch.php", stage_.Server.Names);

        stage_.Answers["batch.php"] = "NG\n1\n";
        stage_.Start(stage_.Game.Write());
        // The refusal leaves StartConnectBatching as an exception, yet the service stays usable
        // for single requests.
        Assert.Throws<VeltaException>(() => stage_.Game.StartConnectBatching(null));
        Assert.NotNull(VeltaBase.Connect("friend_get.php"));
    }

    static string Parts(params string[] parts)
    {
        using var os = new ByteArrayOutputStream();
        foreach (string part in parts)
            StreamUtil.Write(os, Encoding.ASCII.GetBytes(part), true);
        // Latin1 maps each byte to one character, so the binary lengths fit into an answer that is
        // kept as a string.
        return Encoding.Latin1.GetString(os.ToByteArray());
    }
}
