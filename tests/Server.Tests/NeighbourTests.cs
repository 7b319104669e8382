using ContentBuilder.Tables;

namespace Server.Tests;

public sealed class NeighbourTests : IDisposable
{
    readonly ServerFixture fixture_ = new(alone: false);

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void A_single_player_finds_friends_rivals_and_opponents()
    {
        var ao = fixture_.Join("アオ");
        ao.Publish("v0=10;is_alive=1;reg_friend=1");
        var found = ao.Ask("town/trial_friend_list.php", ("max", 15)).Split(',').Select(static text => new Friend(text, 0)).ToList();
        Assert.Equal(12, found.Count);
        Assert.All(found, static friend => Assert.InRange(friend.rank_, 9, 18));

        ao.Ask("friend/friend_apply.php", ("friendid", found[0].friendId_!), ("max", 15));
        Assert.Equal("", ao.Ask("friend/friend_get_ex.php"));
        fixture_.Clock.Advance(TimeSpan.FromSeconds(70));
        Assert.Equal(Friend.STATE_FRIEND, new Friend(ao.Ask("friend/friend_get_ex.php"), 0).state_);

        Assert.Equal(3, ao.SendSplit("gamedata.php", null, ("mode", "search"), ("get", "t_user.name,s0,v0,v1,d2"), ("where", "pid=100,is_alive=1,reg_friend=1,d2=1,country='JP'"),
            ("value", "v0,10"), ("low", 10), ("high", 20), ("count", 3), ("logic", 0)).Length);

        ao.Send("battle/set_town_battle_data.php", Building.SerializeBuildingData([new() { MapChipDataId = 205, LandPrice = 100 }]), ("friendid", ao.FriendId), ("rank", 10), ("stage", 0));
        Assert.Equal(9, ao.Send("battle/get_matching_list.php", null, ("friendid", ao.FriendId), ("battle_stage", 0), ("max_count", 9))[3]);
        long before = fixture_.Clock.Now;
        fixture_.Clock.Advance(TimeSpan.FromHours(25));
        string[] log = ao.AskOwn("battle/get_town_battle_absence_log.php", ("lastTime", before), ("getCnt", 30), ("battle_stage", 0)).Split('&');
        Assert.Equal(2, int.Parse(log[1]) + int.Parse(log[2]));
        Assert.Equal(2, log[3].Split(',').Length);
    }

    [Fact]
    public void Whatever_the_server_names_is_in_the_games_tables()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Town.slnx")))
            folder = folder.Parent!;
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(folder.FullName, "content", "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);

        Assert.NotEmpty(Data.itemData[Mails.Present].name);
        Assert.Equal(Neighbours.HighestRank, Data.townRankData.Length);
        Assert.Equal(Events.Festivals, Data.eventMapData.Length);
        Assert.All(Neighbours.ReadAll(), static each =>
        {
            Assert.NotEmpty(Data.charaData[each.Leader].baseFamilyName);
            Assert.Equal(MapChipData.CATEGORY_BUILDING, Data.mapChipData[each.LandChip].category);
        });
    }
}
