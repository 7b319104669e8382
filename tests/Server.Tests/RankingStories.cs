namespace Server.Tests;

public sealed class RankingStories : IDisposable
{
    readonly ServerFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void The_best_year_of_a_week_is_compared_with_friends()
    {
        var (ao, beni) = (fixture_.Join("アオ"), fixture_.Join("ベニ"));
        Befriend(ao, beni);
        int week = fixture_.Clock.ThisWeek;
        Assert.Equal("&", ao.AskOwn("ranking/get_week_all_ranking_and_list.php", ("weeknum", week)));

        long place = Score(ao, 40_000);
        Assert.Equal(1, place);
        Assert.True(Score(beni, 900) > 1000);
        Assert.Equal(1, Score(ao, 100)); // a worse year takes nothing away
        string[] answer = beni.AskOwn("ranking/get_week_all_ranking_and_list.php", ("weeknum", week)).Split('&');
        Assert.Equal($"{ao.FriendId}|{week}|40000|{week}|0|1", answer[1]);
        Assert.StartsWith($"{ao.FriendId}|アオ|600|", ao.AskOwn("ranking/get_week_score_list.php", ("weeknum", week), ("mode", 0)));
        Assert.StartsWith($"{beni.FriendId}|ベニ|600|", ao.AskOwn("ranking/get_week_score_list.php", ("weeknum", week), ("mode", 1)));

        fixture_.Clock.Advance(TimeSpan.FromDays(7));
        Assert.Equal(ErrorCode.ERROR_PARAM_NG, ao.Refused("ranking/update_week_ranking.php", TestPlayer.Ints(5), ("friendid", ao.FriendId), ("userid", ao.UserId), ("weeknum", week)));
        Assert.EndsWith("|40000|" + week + "|0|1", beni.AskOwn("ranking/get_week_all_ranking_and_list.php", ("weeknum", week)));

        long Score(TestPlayer player, int score) => long.Parse(System.Text.Encoding.UTF8.GetString(player.Send("ranking/update_week_ranking.php", TestPlayer.Ints(score),
            ("friendid", player.FriendId), ("userid", player.UserId), ("weeknum", week))));
    }

    [Fact]
    public void The_friends_land_is_listed_with_its_dearest_building()
    {
        var (ao, beni) = (fixture_.Join("アオ"), fixture_.Join("ベニ"));
        Befriend(ao, beni);
        beni.Publish("v0=3;v4=700;v5=222;v6=1900");
        string[] answer = ao.AskOwn("ranking/get_friend_land_price_list.php").Split('&');
        Assert.Equal("100002", answer[0]); // no land reported: behind every town there is
        string[] friend = answer[1].Split('|');
        Assert.Equal((beni.FriendId, "1900", "222"), (friend[0], friend[6], friend[9]));
    }

    internal static void Befriend(TestPlayer one, TestPlayer other)
    {
        one.Ask("friend/friend_apply.php", ("friendid", other.FriendId), ("max", 15));
        other.Ask("friend/friend_approve.php", ("friendid", one.FriendId), ("max", 15));
    }
}
