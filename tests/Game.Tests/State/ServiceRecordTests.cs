namespace Town.Tests;

public sealed class ServiceRecordTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    static VeltaService Service => VeltaService.GetInstance();

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void FriendsAndCountersComeBackWithTheSystemSave()
    {
        var friends = MyFriend.GetInstance();
        friends.SetFriendName("みどり\b");
        friends.friendHistory_.Add(new FriendPlayTimeData { friendId_ = "12", minute_ = 600, state_ = 3 });
        friends.newFriendList_.Add(new Friend { friendId_ = "12", name_ = "AB\b", landPricePt_ = 70, degreeRank_ = 4 });
        MyInstall.GetInstance().installList.Add(new(5, 1L << 40));
        Service.AccessCounter(VeltaBase.ACCESSCOUNT_USER, "town_battle", 3);
        Service.On(1 << 20);

        fixture_.Restart();

        friends = MyFriend.GetInstance();
        Assert.Equal("みどり\b", friends.GetFriendName());
        Assert.Equal(600, Assert.Single(friends.friendHistory_).minute_);
        var friend = Assert.Single(friends.newFriendList_);
        Assert.Equal(("AB\b", 70, 4), (friend.name_, friend.landPricePt_, friend.degreeRank_));
        Assert.Equal(1L << 40, Assert.Single(MyInstall.GetInstance().installList).gottenTime);
        Assert.Equal(2, Service.GetStartCount());
        Assert.False(Service.Check(1 << 20));
        Assert.True(Service.Check(VeltaService.FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA | VeltaService.FLAG_MIGRATION_SYSTEM_SAVE_DATA));
    }

    [Fact]
    public void MoreCountersThanFitAreNotKeptAndHarmNothingElse()
    {
        for (int i = 0; i < 300; i++)
            Service.AccessCounter(VeltaBase.ACCESSCOUNT_USER, "name" + i, 1, false);
        MyFriend.GetInstance().SetFriendName("name");
        fixture_.Game.SaveSystem();

        fixture_.Restart();

        Assert.Equal("name", MyFriend.GetInstance().GetFriendName());
    }

    [Fact]
    public void TheStartRunsOfflineToItsEnd()
    {
        Assert.Equal(0, Service.GetStartProgress());
        Service.Start();
        Assert.Equal((100, true), (Service.GetStartProgress(), Service.IsStart()));
    }
}
