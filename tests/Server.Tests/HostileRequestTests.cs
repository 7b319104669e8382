using System.Net;
using System.Text;

namespace Server.Tests;

/// <summary>What a client may send by mistake or on purpose.</summary>
public sealed class HostileRequestTests : IDisposable
{
    readonly ServerFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    [Theory]
    [InlineData("v0=1;DROP TABLE users")]
    [InlineData("v0=1 OR 1=1")]
    [InlineData("v0=(SELECT user_id FROM users)")]
    [InlineData("user_id>0")]
    [InlineData("u.user_id=1")]
    [InlineData("s0='a' OR 'a'='a'")]
    [InlineData("s0='a")]
    [InlineData("s0=a")]
    [InlineData("d1='x'")]
    [InlineData("d1>1")]
    [InlineData("=1")]
    [InlineData("v0")]
    [InlineData("v0=CURRENT_TIMESTAMP()")]
    [InlineData("v0=1,,v1=1")]
    public void Conditions_never_become_sql(string where)
    {
        var ao = fixture_.Join();
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("gamedata.php", null, ("mode", "search"), ("get", "v0"), ("where", where)));
    }

    [Theory]
    [InlineData("get", "v0,user_id")]
    [InlineData("get", "*")]
    [InlineData("order", "v0 DESC; DROP TABLE users")]
    [InlineData("order", "random()")]
    [InlineData("value", "v0+1,5")]
    public void Nor_do_columns(string key, string text)
    {
        var ao = fixture_.Join();
        var query = new Dictionary<string, object> { ["mode"] = "search", ["get"] = "v0", ["where"] = "v0=1", ["low"] = 0, ["high"] = 9, [key] = text };
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("gamedata.php", null, [.. query.Select(static part => (part.Key, part.Value))]));
    }

    [Fact]
    public void A_search_finds_others_by_what_they_wrote()
    {
        var (ao, beni, kiri) = (fixture_.Join("アオ"), fixture_.Join("ベニ"), fixture_.Join("キリ"));
        ao.Publish("s0='O''Neil, Town';v0=5;is_alive=1;reg_friend=1;d2=x");
        beni.Publish("s0='O''Neil, Town';v0=8;is_alive=1;reg_friend=1;d2=x");
        kiri.Publish("s0='O''Neil, Town';v0=6;is_alive=1;reg_friend=1");
        byte[][] found = ao.SendSplit("gamedata.php", null, ("mode", "search"), ("get", "t_user.name,v0"), ("where", "pid=100, is_alive=1, s0='O''Neil, Town',d2=1,country='JP'"),
            ("value", "v0,5"), ("low", 5), ("high", 15), ("count", 3), ("logic", 0));
        var row = new ByteArrayInputStream(Assert.Single(found));
        Assert.Equal((int.Parse(beni.FriendId), 0), (StreamUtil.ReadInt(row), StreamUtil.ReadInt(row)));
        Assert.Equal("ベニ", StreamUtil.ReadString(row));
        Assert.Equal("8", StreamUtil.ReadString(row));

        byte[][] ranked = ao.SendSplit("gamedata.php", null, ("mode", "rank"), ("friendid", ao.FriendId), ("get", "v0"), ("where", "pid=100,is_alive=1"), ("column", "v0"), ("top", 1), ("self", 1), ("order", "DESC"));
        int[] Line(byte[] part) => [.. Enumerable.Range(0, 4).Select(i => System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(part.AsSpan(i * 4)))];
        Assert.Equal([1, int.Parse(beni.FriendId), 0, 1], Line(ranked[0]));
        Assert.Equal([1, int.Parse(ao.FriendId), 0, 3], Line(ranked[1]));
    }

    [Fact]
    public void Rows_belong_to_their_owner()
    {
        var (ao, beni) = (fixture_.Join("アオ"), fixture_.Join("ベニ"));
        beni.Publish("v0=8");
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("gamedata.php", TestPlayer.Rows((int.Parse(beni.FriendId), "v0=1")), ("mode", "upd")));

        // Of the user id, by which a player is known, nobody else learns.
        var row = new ByteArrayInputStream(ao.SendSplit("gamedata.php", TestPlayer.Rows((int.Parse(beni.FriendId), "v0")), ("mode", "get"))[0]);
        Assert.Equal((0, int.Parse(beni.FriendId)), (StreamUtil.ReadInt(row), StreamUtil.ReadInt(row)));
        Assert.DoesNotContain(beni.UserId, ao.AskOwn("message/get_both_message.php"));
    }

    [Fact]
    public void Damaged_bodies_change_nothing()
    {
        var ao = fixture_.Join("アオ");
        ao.Publish("v0=5");
        byte[] whole = TestPlayer.Rows((int.Parse(ao.FriendId), "v0=9;s0='town'"));
        for (int length = 0; length < whole.Length; length += 5)
            Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("gamedata.php", whole[..length], ("mode", "set")));
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("gamedata.php", TestPlayer.Ints(int.MaxValue), ("mode", "set")));
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("gamedata.php", new byte[100_000], ("mode", "set")));
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("battle/set_town_battle_data.php", [5, 1], ("friendid", ao.FriendId), ("rank", 1), ("stage", 0)));
        var row = new ByteArrayInputStream(ao.SendSplit("gamedata.php", TestPlayer.Rows((int.Parse(ao.FriendId), "v0")), ("mode", "get"))[0]);
        row.Skip(16);
        Assert.Equal(("v0", "5"), (StreamUtil.ReadString(row), StreamUtil.ReadString(row)));
    }

    [Fact]
    public async Task Web_pages_and_forged_addresses_are_turned_away()
    {
        var (ao, beni) = (fixture_.Join("アオ"), fixture_.Join("ベニ"));
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });

        async Task<(HttpStatusCode, string)> Get(string url, string? header = null, string value = "")
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, url);
            if (header != null)
                request.Headers.Add(header, value);
            using var reply = await http.SendAsync(request);
            return (reply.StatusCode, await reply.Content.ReadAsStringAsync());
        }
        string url = ao.Url("friend/friend_get_ex.php", null);
        Assert.Equal((HttpStatusCode.OK, "OK\n"), await Get(url));
        Assert.Equal(HttpStatusCode.Forbidden, (await Get(url, "Host", "town.example")).Item1);
        Assert.Equal(HttpStatusCode.Forbidden, (await Get(url, "Origin", "http://127.0.0.1")).Item1);
        Assert.Equal(HttpStatusCode.NotFound, (await Get(ao.Url("../server.db", null))).Item1);
        Assert.StartsWith("NG\n3\n", (await Get(url.Replace("_1=", "_1=A", StringComparison.Ordinal))).Item2);
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("message/get_both_message.php", null, ("friendid", beni.FriendId)));
    }
}
