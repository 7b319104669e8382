namespace Town.Tests;

public sealed class TownEffectPointTests : IDisposable
{
    readonly VisitTown town_ = new();
    readonly Entity person_;

    public TownEffectPointTests()
    {
        town_.Build(VisitTown.House, 2, 2);
        person_ = town_.Resident(4, 2, 2);
    }

    public void Dispose() => town_.Dispose();

    TownEffectPoint Land(int type, int value, int kind = -1)
    {
        var point = new TownEffectPoint(type, kind, value, person_, person_);
        point.Execute();
        point.Execute();
        return point;
    }

    [Fact]
    public void AGainLandsOnce()
    {
        Assert.True(Land(TownEffectPoint.POINT_TYPE_SALARY_MONEY, 40).IsDestroyed);
        Assert.Equal(540, person_.parameter[Param.PocketMoney].value);
        Land(TownEffectPoint.POINT_TYPE_STATUS_POINT, 5, CharaData.PARAM_KEY_IQ);
        Assert.Equal((55, 55), (person_.human.GetChara().IQ_, person_.parameter[Param.IQ].value));
    }

    [Fact]
    public void PointsOfAJobRaiseItsLevelUntilItIsMastered()
    {
        var job = Town.Data.jobData[VisitTown.Worker];
        job.level_ = JobData.JOB_MAX_LEVEL;
        job.masterPoint_ = 100;
        Assert.False(Land(TownEffectPoint.POINT_TYPE_JOB_POINT, 10).IsDestroyed);
        (job.level_, job.masterPoint_) = (1, 95);
        Assert.True(Land(TownEffectPoint.POINT_TYPE_JOB_POINT, 10).IsDestroyed);
        Assert.Equal((2, 0), (job.level_, job.masterPoint_));
        Assert.Single(PopUpSystem.stackDataList_);
    }

    [Fact]
    public void AChildGrowsUpWhenItsPointsAreFull()
    {
        var child = person_.human.GetChara();
        (child.baseAge, child.evoPoint_, child.evolutionId) = (CharaData.AGE_CHILDREN, 98, -1);
        Land(TownEffectPoint.POINT_TYPE_EVOLUTION, 1);
        Assert.Equal(CharaData.AGE_CHILDREN, child.age);
        Land(TownEffectPoint.POINT_TYPE_EVOLUTION, 2);
        Assert.Equal((CharaData.AGE_ADULT, child.gender), (child.age, Town.Data.charaData[child.evolution_].gender));
    }
}
