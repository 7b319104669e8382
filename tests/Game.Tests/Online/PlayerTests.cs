namespace Town.Tests;

/// <summary>What other players are to the game: names, friends and residents, as the server tells them.</summary>
public sealed class PlayerTests : IDisposable
{
    readonly GameFixture game_ = new();

    public void Dispose() => game_.Dispose();

    sealed class Friends : FriendData
    {
        public List<Friend> Answer = [];

        public override void PlayBonus(int count) { }

        public override List<Friend> CgiGetFriendList() => friendList_ = Answer;
    }

    [Theory]
    [InlineData("アオ", "アオ\b")]
    [InlineData("アオ\b", "アオ\b")]
    [InlineData("<co=ff0000>\tx\n", "＜co=ff0000＞x\b")]
    [InlineData("123456789012345678901234😀", "123456789012345678901234\b")]
    [InlineData("", "\b")]
    public void A_name_cannot_change_the_texts_it_stands_in(string received, string shown) => Assert.Equal(shown, PlayerText.Mark(received));

    [Fact]
    public void A_friend_as_the_server_tells_him()
    {
        var friend = new Friend("12|%41%42|3|600|1700000000|%E6%B5%B7|7|21|1", 0);
        Assert.Equal(("12", "AB\b", Friend.STATE_FRIEND, 600, 1_700_000_000), (friend.friendId_, friend.name_, friend.state_, friend.minute_, friend.updated_));
        Assert.Equal(("海\b", 7, 21, 1, 0, 0), (friend.townName_, friend.rank_, friend.learderId_, friend.goldPass_, friend.degreeRank_, friend.landPriceId_));
        var stranger = new Friend("12|x");
        Assert.Equal(("x\b", Friend.STATE_APPLY, 0, ""), (stranger.name_, stranger.state_, stranger.minute_, stranger.townName_));
        Assert.Throws<FormatException>(() => new Friend("12|x|many"));
    }

    [Fact]
    public void Friends_play_time_is_booked_once()
    {
        var friends = new Friends();
        friends.SetFriendName("アオ");
        int Refresh(params (string Id, int Minutes)[] players)
        {
            friends.Answer = [.. players.Select(static player => new Friend(player.Id, "x", Friend.STATE_FRIEND, player.Minutes, 0))];
            friends.RefreshFriendList();
            return friends.friSave_.ints![FriendData.FRISAVEI_MINUTE_TOTAL];
        }
        Assert.Equal(600, Refresh(("7", 600)));
        Assert.Equal(650, Refresh(("7", 650)));
        Assert.Equal(650, Refresh(("7", 640)));
        Assert.Equal(650, Refresh());
        Assert.Equal(-1, friends.friendHistory_[0].state_);
        Assert.Equal(655, Refresh(("7", 645)));
        Assert.Single(friends.newFriendList_);
    }

    [Fact]
    public void A_damaged_mail_keeps_what_came_before_the_damage()
    {
        var mail = new Message("1|5|77|1234567|3&4|a<b&c|-1|0||1700000000|海|アオ");
        Assert.Equal(("3&4", "a＜b&c", 1_700_000_000L, "アオ\b"), (mail.commentId_, mail.argValue_, mail.reciveDate_, mail.targetName_));
        Assert.Equal((5, 0L), (new Message("1|5|x").seqId_, new Message("1|5|x").reciveDate_));
    }

    [Theory]
    [InlineData("FFFFFFFF", -1)]
    [InlineData("00000000", 0)]
    [InlineData("00000001" + "00000003" + "0000000137" + "00000003" + "254130" + "FFFFFFFF", 1)]
    [InlineData("00000001" + "00000006" + "0000000137" + "FFFFFFFF" + "FFFFFFFF" + "FFFFFFFF" + "0000000100" + "0000000141", 1)]
    [InlineData("00000001" + "00000001" + "0000000178", 0)] // an id that is no number
    [InlineData("00000001" + "00000005" + "0000000137" + "FFFFFFFF" + "FFFFFFFF" + "FFFFFFFF" + "0000000109", 0)] // nine buildings in no bytes
    public void Opponents(string answer, int towns)
    {
        var found = GameNetwork.ReadTowns(Convert.FromHexString(answer));
        Assert.Equal(towns, found?.Count ?? -1);
        if (towns > 0)
            Assert.Equal(7, found![0].friendId);
    }

    [Theory]
    [InlineData("7FFFFFFF")]
    [InlineData("000000017FFFFFFF")]
    [InlineData("00000001" + "00000001" + "7FFFFFFF37")]
    public void Lengths_that_the_answer_cannot_hold_are_refused(string answer) =>
        Assert.ThrowsAny<IOException>(() => GameNetwork.ReadTowns(Convert.FromHexString(answer)));
}
