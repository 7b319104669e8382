/*
 * Salaries, job levels, status percentages and the diamond price of full power are checked for
 * their rounding and limits. Methods that take a job id read Town.Data.jobData, so those tests
 * fill the table first.
 */
namespace Town.Tests;

public sealed class JobDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    [Fact]
    public void SalariesGrowByWholeSteps()
    {
        var job = new JobData { salary = 100, salaryMax = 200 };
        Town.Data.jobData = RuleState.Rows(job);
        // The step is (200 - 100) / 9 = 11 after cutting, so level 10 ends at 100 + 9 * 11 = 199.
        Assert.Equal((100, 111, 199), (job.GetSalary(1), job.GetSalary(2), job.GetSalary(10)));
    }

    [Theory]
    [InlineData(1, 95, 10, 2, 0, true)]
    [InlineData(1, 95, -100, 1, 0, false)]
    [InlineData(5, 95, 10, 5, 99, false)]
    [InlineData(10, 95, 10, 10, 100, false)]
    public void PointsRaiseTheLevelUpToTheHighest(int level, int points, int add, int newLevel, int newPoints, bool rose)
    {
        var job = new JobData { level_ = level, masterPoint_ = points };
        Assert.Equal(rose, job.AddJobPoint(add));
        Assert.Equal((newLevel, newPoints), (job.level_, job.masterPoint_));
        Assert.Equal(newPoints == 99, job.IsMax());
    }

    [Fact]
    public void StatusesCountByThePercentagesOfTheJob()
    {
        Town.Data.jobData = RuleState.Rows(new JobData { param = [100, 150] });
        // 7 * 150 / 100 is cut to 10; index 2 lies past param, so the value stays 7.
        Assert.Equal((10, 7), (JobData.GetStatus(0, 1, 7), JobData.GetStatus(0, 2, 7)));
    }

    [Theory]
    [InlineData(50, 25)]
    [InlineData(300, 10)]
    [InlineData(-80, 10 + 5 * 4)]
    public void FullPowerCostsMoreWhenMoneyIsShort(int money, int diamonds)
    {
        state_.Money = money;
        Town.Data.jobData = RuleState.Rows(new JobData { jobChangeCost = 300 });
        Assert.Equal(diamonds, JobData.CalcFullPowerCost(0));
    }
}
