/*
 * Checks how rows of game data are described, turned into the server's notation, sent and read
 * back. A GameDataRecord names its columns; those with a value are written and those without are
 * asked for. The conversion tests call ToDBValue, FromDBValue and CorrectWhereGameData directly,
 * while the request tests let the stage's server answer with bytes built by Part and look at the
 * query that was sent. The row passed in and the answer have to agree on the order of columns and
 * rows.
 */
using System.Text;
using VeltaLibrary;

namespace Library.Tests;

public sealed class GameDataTests : IDisposable
{
    readonly ServiceStage stage_ = new();

    public void Dispose() => stage_.Dispose();

    [Fact]
    public void A_row_knows_what_to_write_and_what_to_read()
    {
        // Names are parted by commas, with spaces around them ignored. v0 has no value and is to
        // be read; the other two have one.
        var row = new GameDataRecord(5, 0, "v0, s0=abc,d1.tmp=x", true);
        row.Add("v0");
        row.Add("v0", 5);
        // Adding a known name makes no second column; the last value wins.
        row.Add("v0", 7);
        Assert.Equal(["v0", "s0", "d1.tmp"], row.GetNames());
        // int.MinValue stands for a column that is absent, as for v1 here, or that has no value,
        // as for v0 below.
        Assert.Equal((7, "abc", int.MinValue), (row.GetInteger("v0"), row.GetString("s0"), row.GetInteger("v1")));
        row.Acquire("v0", null);
        Assert.Equal((true, int.MinValue), (row.Contains("v0"), row.GetInteger("v0")));
        // d1.tmp is left out of both copies. Without the flag s0 goes too, because it has a value
        // to write.
        Assert.Equal(["s0", "v0"], row.Copy(true).GetNames());
        Assert.Equal(["v0"], row.Copy(false).GetNames());

        using var os = new ByteArrayOutputStream();
        row.Serialize(os);
        var copy = new GameDataRecord(0, 0, false);
        copy.Deserialize(new ByteArrayInputStream(os.ToByteArray()));
        // Columns and values survive the trip, but the insert flag does not: the row was made with
        // true and the copy keeps its own false.
        Assert.Equal((row.ToString(), false), (copy.ToString(), copy.isInsert_));
    }

    /// <summary>
    /// A letter and a number decide the treatment. Columns such as s0 are trimmed, quoted, have
    /// quotes doubled, line breaks dropped and backslashes widened; v3 and sx go as they are; d1
    /// gets a zero byte in front. The timestamp call is plain text in s0 but stays a call in
    /// upload.
    /// </summary>
    [Theory]
    [InlineData("s0", "O'Neil", "'O''Neil'")]
    [InlineData(" s3 ", " a ", "'a'")]
    [InlineData("s0", "x\\'\n--", "'x＼''--'")]
    [InlineData("s0", "CURRENT_TIMESTAMP()", "'CURRENT_TIMESTAMP()'")]
    [InlineData("upload", "CURRENT_TIMESTAMP()", "CURRENT_TIMESTAMP()")]
    [InlineData("v3", "12", "12")]
    [InlineData("sx", "a'b", "a'b")]
    [InlineData("d1", "abc", "\0abc")]
    public void Values_as_the_server_keeps_them(string column, string value, string stored) =>
        Assert.Equal(stored, Encoding.UTF8.GetString(VeltaBase.ToDBValue("t_gamedata", column, Encoding.UTF8.GetBytes(value))!));

    [Fact]
    public void Long_bytes_travel_packed()
    {
        // 5000 equal bytes pack well, so the stored form must be shorter than the input.
        byte[] value = new byte[5000], stored = VeltaBase.ToDBValue("t_gamedata", "d2", value)!;
        Assert.InRange(stored.Length, 2, 4999);
        Assert.Equal(value, VeltaBase.FromDBValue("t_gamedata", "d2", stored)!);
        Assert.Equal([], VeltaBase.FromDBValue("t_gamedata", "d2", [])!);
    }

    /// <summary>
    /// Only text columns get quotes, here s0 and country; numbers, operators and spacing stay, and
    /// an empty value stays bare.
    /// </summary>
    [Theory]
    [InlineData("s0=O'Neil,v0>=3", "s0='O''Neil',v0>=3")]
    [InlineData("pid=100, country!=JP", "pid=100, country!='JP'")]
    [InlineData("s0=", "s0=")]
    public void Conditions_with_quoted_texts(string where, string sent) => Assert.Equal(sent, VeltaBase.CorrectWhereGameData(where));

    [Fact]
    public void Rows_are_written_and_read_in_one_request()
    {
        // The first part answers the row of friend 5 with number 3, which asked for v0. The empty
        // part belongs to friend 6, who has no such row, so Exist is false there. The row of
        // friend 7 only writes and has no part.
        stage_.Answers["gamedata.php"] = "OK\n" + Part([-1, 5, 3, 1], "v0", "42") + Part([]);
        var rows = VeltaBase.ConnectGameData(null, [new(7, 0, "s0=a", true), new(5, 3, "v1=1,v0", false), new(6, 0, "v0", true)]);
        Assert.Contains("mode=set,upd,get", stage_.Requests[^1]);
        Assert.Equal([false, true, false], rows.Select(static row => row.Exist()));
        Assert.Equal((42, "a"), (rows[1].GetInteger("v0"), rows[0].GetString("s0")));

        // Nothing to say is no request, and the very same rows come back.
        int asked = stage_.Requests.Count;
        GameDataRecord[] mute = [new(5, 0, "t_user.name=x", true)];
        Assert.Same(mute, VeltaBase.ConnectGameData(null, mute));
        Assert.Equal(asked, stage_.Requests.Count);
    }

    /// <summary>
    /// long.MinValue means that no value is given. With logic 1 the middle of the range is sent
    /// instead, (10 + 20) / 2 = 15; with logic 0 just the column. A given value goes out unchanged.
    /// </summary>
    [Theory]
    [InlineData(long.MinValue, 1, "value=v0,15")]
    [InlineData(long.MinValue, 0, "value=v0")]
    [InlineData(12, 0, "value=v0,12")]
    public void A_search_near_a_value(long value, int logic, string query)
    {
        // The column names are not repeated in the answer; 7 belongs to v0 because v0 was the
        // column asked for.
        stage_.Answers["gamedata.php"] = "OK\n" + Part([5, 0], "7");
        var found = VeltaBase.ConnectGameDataSearch("v0", null, null, "v0", value, 10, 20, "3", logic);
        Assert.Equal((5, 7), (found[0].GetFriendId(), found[0].GetInteger("v0")));
        Assert.Contains($"{query}&low=10&high=20&count=3&logic={logic}", stage_.Requests[^1]);
        // No condition was passed, so these come from the service, with the stage's PID of 100.
        Assert.Contains("where=pid=100,is_alive=1,reg_friend=1", stage_.Requests[^1]);
    }

    [Fact]
    public void A_ranking_has_the_best_and_oneself()
    {
        // The fourth number of each part becomes _rank: 1 for the best player and 812 for the
        // player who asks. The two parts fill separate lists.
        stage_.Answers["gamedata.php"] = "OK\n" + Part([1, 5, 0, 1], "90") + Part([1, 7, 0, 812], "3");
        var lists = VeltaBase.ConnectGameDataRanking("7", "v4", null, "v4", null, true, null);
        Assert.Equal((1, 90, 812), (lists[0]![0].GetInteger("_rank"), lists[0]![0].GetInteger("v4"), lists[1]![0].GetInteger("_rank")));
        Assert.Contains("column=v4&top=0&self=1&order=DESC", stage_.Requests[^1]);
    }

    /// <summary>A part of a split answer: numbers, then texts with their lengths.</summary>
    static string Part(int[] numbers, params string[] texts)
    {
        using var os = new ByteArrayOutputStream();
        Array.ForEach(numbers, number => StreamUtil.WriteInt(os, number));
        Array.ForEach(texts, text => StreamUtil.Write(os, Encoding.ASCII.GetBytes(text), true));
        byte[] part = os.ToByteArray();
        using var whole = new ByteArrayOutputStream();
        // The finished part gets a length of its own in front, so that several can be strung
        // together in one answer.
        StreamUtil.Write(whole, part, true);
        return Encoding.Latin1.GetString(whole.ToByteArray());
    }
}
