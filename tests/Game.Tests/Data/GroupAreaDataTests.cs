/*
 * Area opening and closing, lookup by group, challenge points and combination texts are checked
 * against small tables or single records. OpenUpdate and CloseUpdate act on the shared
 * Town.Data.groupAreaData, so the areas must stand in that table, and NewGame is run on each
 * before the first opening.
 */
namespace Town.Tests;

public sealed class GroupAreaDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    [Fact]
    public void OpeningShowsTheNeighboursAndClosingHidesThoseNotWon()
    {
        // Area 99 has no row and must be skipped without an error.
        var areas = Town.Data.groupAreaData = RuleState.Rows(
            new GroupAreaData { openArea = [1, 2, 99] }, new GroupAreaData(), new GroupAreaData(), new GroupAreaData());
        foreach (var area in areas)
            area.NewGame();

        areas[0].OpenUpdate();
        Assert.Equal([true, true, true, false], areas.Select(area => area.isFound && area.isNew));

        areas[0].openState_ = GroupAreaData.OPEN_STATE_GET_AREA;
        areas[2].openState_ = GroupAreaData.OPEN_STATE_GET_AREA;
        // Area 2 was won and stays found, area 1 is hidden again, and area 0 remains found but
        // loses its own won state.
        areas[0].CloseUpdate();
        Assert.Equal([true, false, true, false], areas.Select(area => area.isFound));
        Assert.Equal([false, false, true, false], areas.Select(area => area.isComplate));
    }

    [Fact]
    public void GroupsAreFoundInTheTableThatIsLoadedNow()
    {
        Town.Data.groupAreaData = RuleState.Rows(new GroupAreaData { groupId = 1 }, new GroupAreaData { groupId = 2 }, new GroupAreaData { groupId = 1 });
        // Rows 0 and 2 share group 1; the first one is returned.
        Assert.Equal(0, GroupAreaData.GetDataForGroupId(1)!.id);
        Assert.Null(GroupAreaData.GetDataForGroupId(0));
        Assert.Null(GroupAreaData.GetDataForGroupId(-1));

        // Replacing the table must also replace any remembered lookup: group 1 moves to row 1 and
        // group 2 disappears.
        Town.Data.groupAreaData = RuleState.Rows(new GroupAreaData { groupId = 5 }, new GroupAreaData { groupId = 1 });
        Assert.Equal(1, GroupAreaData.GetDataForGroupId(1)!.id);
        Assert.Null(GroupAreaData.GetDataForGroupId(2));
    }

    [Fact]
    public void ChallengePointsStayWithinTheGoal()
    {
        var area = new GroupAreaData { challengeTermValue = 100, chGetPoint_ = 20 };
        // 20 - 50 stops at 0.
        area.AddChallengePoint(-50);
        Assert.Equal(0, area.chGetPoint_);
        area.AddChallengePoint(int.MaxValue);
        // The second call starts from 100, so a plain int sum would overflow; the result must
        // still be 100.
        area.AddChallengePoint(int.MaxValue);
        Assert.Equal((100, 0), (area.chGetPoint_, area.RestChallengePoint()));
    }

    [Fact]
    public void ChallengesCollectItems()
    {
        // Term types 1 to 5 collect items 2 to 6; other values give 0. GetChallengeTermType on the
        // next line is the inverse.
        Assert.Equal([0, 2, 3, 4, 5, 6, 0], Enumerable.Range(0, 7).Select(type => new GroupAreaData { challengeTermType = type }.GetChallengeTermItemId()));
        Assert.Equal([0, 0, 1, 2, 3, 4, 5, 0], Enumerable.Range(0, 8).Select(GroupAreaData.GetChallengeTermType));
    }

    [Theory]
    [InlineData(3, 15, true, "商品価格<co=2020f0>15%</co>")]
    [InlineData(0, 5, false, "5%")]
    [InlineData(-1, 5, false, "")]
    public void EffectsOfCombinationsHaveTheirText(int type, int value, bool coloured, string text) =>
        Assert.Equal(text, CombinationData.GetEffectText([type, value], coloured));
}
