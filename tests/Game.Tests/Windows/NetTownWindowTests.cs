/*
 * Checks three parts of the event towns: who may join, the bonus for a full set of statues, and
 * the rewards for goals. The constructor starts with a new save, an empty set of map chips and a
 * reset world, as stock and rewards are counted in them. The windows do their booking while they
 * open or update, so the tests open or step them and then read the save.
 */
namespace Town.Tests;

/// <summary>The windows of event towns, as far as they need no server.</summary>
public sealed class NetTownWindowTests : IDisposable
{
    const int Friend = 1234567, Stranger = 7654321, Bonus = 349;

    readonly WindowFixture fixture_ = new();

    public NetTownWindowTests()
    {
        Game.save_ = AppData.NewGameSave();
        // Ids and places agree from 0 to 349, so that the statues and the bonus, which has the
        // last row, can be looked up by id.
        Town.Data.mapChipData = [.. Enumerable.Range(0, Bonus + 1).Select(static id => new MapChipData { id_ = id, name = "" })];
        World.ResetWorld();
    }

    public void Dispose()
    {
        World.ResetWorld();
        fixture_.Dispose();
    }

    AppData Game => fixture_.Game;

    static void Step(SubForm window, int updates)
    {
        for (int i = 0; i < updates; i++)
            window.Update();
    }

    /// <summary>
    /// Range 0 lets everybody in, and 1 asks that the host is the friend. Range 4 turns 4 statues
    /// away and takes 5, and it is the only refusal here that comes with a reason. Two helpers fill
    /// a town with a maximum of 2.
    /// </summary>
    [Theory]
    [InlineData(0, 0, Friend, 0, true, false)]
    [InlineData(0, 0, Stranger, 0, true, false)] // everybody may come, also through a helper
    [InlineData(1, 0, Friend, 0, true, false)]
    [InlineData(1, 0, Stranger, 9, false, false)] // for friends of the host
    [InlineData(4, 0, Friend, 4, false, true)]
    [InlineData(4, 0, Friend, 5, true, false)]
    [InlineData(0, 2, Friend, 9, false, false)] // full
    public void A_friends_town_is_open_to_whom_its_host_wants(int range, int helpers, int host, int statues, bool joins, bool isTold)
    {
        var town = new GameNetwork.evMapData_t { mapId = 5, maximum = 2, helper = helpers, helpTarget = range, ownerId = host, joinFriendid = Friend };
        var row = new TownRow(town, new Friend($"{Friend}", "アオ", 3, 0, 0));
        Assert.Equal(joins, row.CanJoin(statues, out string? reason));
        Assert.Equal(isTold, reason != null);
    }

    [Fact]
    public void One_of_each_statue_brings_the_bonus_once()
    {
        // All statues but the first: twenty updates must bring nothing. The first one completes
        // the set, and twenty more updates must count it once, not once per update.
        foreach (int statue in Define.SPECIAL_STATUE_LIST[1..])
            Town.Data.mapChipData[statue].AddStock(1, false);
        var window = fixture_.Open(new SubForm(SubForm.TYPE_SPECIAL_STATUE));
        Step(window, 20);
        Assert.Equal(0, Game.GetSaveI(AppData.SAVEI_SPECIAL_STATUE_COUNT));
        Town.Data.mapChipData[Define.SPECIAL_STATUE_LIST[0]].AddStock(1, false);
        Step(window, 20);
        Assert.Equal(1, Game.GetSaveI(AppData.SAVEI_SPECIAL_STATUE_COUNT));
        Assert.Equal(1, Town.Data.mapChipData[Bonus].GetStock());
    }

    [Fact]
    public void Goals_are_reached_in_their_order_and_booked_once()
    {
        const int money = 8, atLeast = 1;
        // Money of at least 0 is always met, at least int.MaxValue is not met here.
        int[][] met = [[money, 0, atLeast]], never = [[money, int.MaxValue, atLeast]], reward = [[money, 100]];
        Town.Data.eventMapData = [new EventMapData { completeCondLv2 = [met, met, never, met], bonusItemLv2 = [reward, reward, reward, reward] }];
        Game.getEventRewardComplete_ = new bool[8];
        Game.getEventRewardReceive_ = [];
        var window = fixture_.Open(SubForm.MakeNetTownComplete(0));
        // The fourth goal is met too, but the third holds it back. The second number of each
        // booked reward is the place of its goal, 0 and 1.
        Assert.Equal([true, true, false, false], Game.getEventRewardComplete_[..4]);
        Assert.Equal([[0, 0, 1], [0, 1, 1]], Game.getEventRewardReceive_.ToArray());
        Assert.Equal(1, Game.GetSysSaveI(AppData.SYSSAVEI_NET_TOWN_CLEAR));
        Step(window, 130);
        Assert.Equal(1, window.page_);

        // Opening again finds both goals marked as complete, so there are still two rewards and
        // one cleared town.
        fixture_.Open(SubForm.MakeNetTownComplete(0));
        Assert.Equal(2, Game.getEventRewardReceive_.Count);
        Assert.Equal(1, Game.GetSysSaveI(AppData.SYSSAVEI_NET_TOWN_CLEAR));
    }
}
