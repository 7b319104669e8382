/*
 * Small records are run through the rules that decide when story content appears and how its text
 * is filled in. Run counts, first dates and reward days live on the records, while the town name
 * and current month are read from the save that RuleState creates. That is why some tests write to
 * the save before calling the record.
 */
namespace Town.Tests;

/// <summary>Events, talks, news and balloons.</summary>
public sealed class StoryTableTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    [Fact]
    public void EventsCountTheirRuns()
    {
        // The second field is 0, which reads as true for onceLimit; "1|2|8|5" is one inner array
        // of two numbers.
        var row = TableText.Load<EventData>("0|0|1|2|8|5|0|1024")[0];
        Assert.Equal((true, 1024), (row.onceLimit, row.flag));
        Assert.Equal([[8, 5]], row.termScript);

        row.execNum_ = int.MaxValue;
        // The count stays at its highest value instead of wrapping to a negative one.
        row.AddExeCount();
        Assert.Equal((int.MaxValue, true), (row.execNum, row.isExecuted));
        // New mark and state come first, then the count in four bytes, then the executed flag.
        Assert.Equal("00007FFFFFFF01", Convert.ToHexString(TableText.Save(row)));
        row.ResetExecuteFlag();
        Assert.Equal((int.MaxValue, false), (row.execNum, row.isExecuted));
    }

    [Fact]
    public void BlankPagesAreLeftOut() => Assert.Equal("A\tB", new TalkData { text = ["A", "", "\r", "B"] }.talks);

    [Fact]
    public void TheTownIsNamed()
    {
        state_.Game.save_!.strs![AppData.SAVES_NAME] = "みどり";
        Assert.Equal("ここはみどり。", NewsData.ReplaceSpecialTag("ここは<town>。"));
    }

    [Fact]
    public void NewsKeepTheirFirstDate()
    {
        var news = new NewsData();
        state_.Game.save_!.ints![AppData.SAVEI_MONTH] = 4;
        news.Find(false);
        state_.Game.save_!.ints![AppData.SAVEI_MONTH] = 6;
        news.new_ = false;
        // The second find neither moves the date from 4 to 6 nor marks the news as new again.
        news.Find(true);
        Assert.Equal((4, true, false), (news.findDateMonth, news.isFound, news.isNew));
    }

    [Fact]
    public void ANoticePaysOnceADay()
    {
        var notice = new NoticeBoardData();
        notice.NewGame();
        Assert.False(notice.IsReceiveRewardToDay());
        notice.Receive();
        Assert.True(notice.IsReceiveRewardToDay());
        // rewardDate_ counts seconds, so this moves the reward back one day.
        notice.rewardDate_ -= 86_400;
        Assert.False(notice.IsReceiveRewardToDay());
    }

    [Fact]
    public void TheTutorialNamesItsGoal()
    {
        // Term type 8 supplies its second number for the tag; type 11 leaves the tag standing.
        Assert.Equal("5000をためよう", new TutorialData { explain = "<0>をためよう", endTermScript = [[8, 5000, 1]] }.GetExplain());
        Assert.Equal("<0>", new TutorialData { explain = "<0>", endTermScript = [[11, 3]] }.GetExplain());
    }

    [Theory]
    [InlineData(FukidashiData.FLAG_GET_LOST, 1)]
    [InlineData(FukidashiData.FLAG_FANTASY_DEFEAT, 2)]
    [InlineData(FukidashiData.FLAG_PRIMITIVE_GET, 3)]
    [InlineData(FukidashiData.FLAG_PRIMITIVE_MISS, -1)]
    [InlineData(0, -1)]
    public void BalloonsFitTheSituation(long situation, int id)
    {
        // The situation is a long, matched by flag_ and flag2 together. Row 2 sets only bit 31 of
        // flag_, which must not spread into the upper bits when widened, or it would match
        // situations meant for flag2.
        Town.Data.fukidashiData = RuleState.Rows(
            null!, new FukidashiData { flag_ = 1 }, new FukidashiData { flag_ = int.MinValue }, new FukidashiData { flag2 = 1 });
        Assert.Equal(id, FukidashiData.GetRandomFukidashiId(situation));
    }
}
