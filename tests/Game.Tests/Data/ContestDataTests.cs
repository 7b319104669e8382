/*
 * Contest, degree and resident-comment rules are checked by putting hand-made rows into the static
 * Town.Data tables and calling the methods that look them up. xUnit builds a new instance for each
 * case, so RuleState gives every case a fresh game and Dispose tears it down. RuleState.Rows sets
 * each id to the array place, so the expected ids are row positions.
 */
namespace Town.Tests;

public sealed class ContestDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    [Fact]
    public void ContestsOfOneStatusAreNumbered()
    {
        // The null row is a gap in the table. Rows 0 and 3 share a paramType, so row 3 is number
        // 2, while row 1 starts its own count.
        var contests = Town.Data.contestData = RuleState.Rows(
            new ContestData { title = "<0>杯 <1>" }, new ContestData { title = "<0>杯 <1>", paramType = 2 }, null!, new ContestData { title = "<0>杯 <1>", npcName2 = "<0>博士<1>" });
        Assert.Equal(["IQ杯 1", "魅力杯 1", "IQ杯 2"], contests.Where(contest => contest != null).Select(contest => contest.GetContestName()));
        Assert.Equal("IQ博士#2", contests[3].GetRaivalName2());
    }

    [Fact]
    public void MonthsAreWrittenLoosely() => Assert.Equal([4, 8, 12], new ContestData { condMonth = "4, 8,,12" }.condMonth_);

    [Fact]
    public void DegreesFollowTheirBorders()
    {
        Town.Data.degreeData = RuleState.Rows(new DegreeData { nextExp = 100 }, new DegreeData { nextExp = 300 }, new DegreeData { nextExp = 600 });
        // Rank 599 is still 2, and 600 stays there because no row follows the last.
        Assert.Equal([0, 1, 2, 2], new[] { 0, 100, 599, 600 }.Select(DegreeData.GetRank));
        // At 150 the next border is 300, leaving 150; past the last border nothing is left.
        Assert.Equal((150, 0), (DegreeData.GetRestExp(150), DegreeData.GetRestExp(700)));
    }

    [Fact]
    public void PlacesInARankingGivePoints() =>
        Assert.Equal([100, 100, 50, 50, 25, 1, 1], new[] { 0, 1, 2, 10, 11, 1001, 5000 }.Select(DegreeData.GetRankingRewardPoint));

    [Fact]
    public void ResidentsSayWhatFitsThem()
    {
        Town.Data.jobData = RuleState.Rows(new JobData(), new JobData { name = "医者" });
        var comments = Town.Data.houseCommentData = RuleState.Rows(
            new HouseCommentData { jobId = -1, goodLive = -1, text = [" ", ""] },
            new HouseCommentData { jobId = 1, goodLive = 50, text = ["<0>です", ""] },
            new HouseCommentData { jobId = -1, goodLive = -1, flag_ = HouseCommentData.FLAG_GENDER_MALE });

        // Job 0 rules out row 1, and the missing male flag rules out row 2.
        Assert.Equal([0], HouseCommentData.CreateHouseCommentIds(0, 99, HouseCommentData.FLAG_GENDER_FEMALE));
        Assert.Equal([0, 1], HouseCommentData.CreateHouseCommentIds(1, 50, 0));
        // 49 is just under row 1's goodLive of 50; the extra pet flag does not hinder row 2.
        Assert.Equal([0, 2], HouseCommentData.CreateHouseCommentIds(1, 49, HouseCommentData.FLAG_GENDER_MALE | HouseCommentData.FLAG_PET));
        // Row 0 matches, but its blank texts are dropped.
        Assert.Empty(HouseCommentData.GetSearchRandomComments(0, 99, 0));

        comments[1].priority = HouseCommentData.PRIORITY_MAX;
        Assert.Equal(["医者です"], HouseCommentData.GetSearchRandomComments(1, 50, 0));

        comments[1].priority = HouseCommentData.PRIORITY_HARF;
        // Row 1 now joins only in some draws, so 200 draws are made to see both counts.
        var drawn = Enumerable.Range(0, 200).Select(_ => HouseCommentData.CreateHouseCommentIds(1, 50, 0).Count).ToHashSet();
        Assert.Equal([1, 2], drawn.Order());

        Town.Data.houseCommentData = [null!];
        Assert.Equal([""], HouseCommentData.GetSearchRandomComments(1, 50, 0));
    }
}
