namespace Town.Tests;

public sealed class TownEventTests : IDisposable
{
    readonly RuleState state_ = new();
    readonly TownEventSystem projects_;

    public TownEventTests()
    {
        World.ResetWorld();
        Town.Data.townEventData = RuleState.Rows(Project(3, 10), Project(1, 5));
        projects_ = new();
        World.world.AddSystem(projects_);

        static TownEventData Project(int period, int strength) =>
            new() { period = period, effectType1 = TownEventData.TOWN_EV_EFF_MONEY_UP, effectValue1 = strength, effectValue1RandMax = strength, effectType2 = -1, effectType3 = 99 };
    }

    public void Dispose()
    {
        projects_.UpdateTownProject(true);
        World.ResetWorld();
        state_.Dispose();
    }

    static int Strength => TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_MONEY_UP);

    [Fact]
    public void ProjectsAddUpAndEndByThemselves()
    {
        state_.Game.ExecuteTownProject(0, false);
        Assert.True(projects_.HappenTownProject(1));
        Assert.False(projects_.HappenTownProject(1));
        Assert.Equal(15, Strength);
        Assert.Equal(1, Town.Data.townEventData[1].exeNum_);

        projects_.UpdateTownProject(true);
        Assert.Equal(10, Strength);
        Assert.False(projects_.CheckOpenTownProject(1));

        var stream = new ByteArrayOutputStream();
        projects_.Serialize(stream);
        var loaded = new TownEventSystem();
        loaded.Deserialize(new ByteArrayInputStream(stream.ToByteArray()));
        Assert.Equal(2, loaded.GetTownProjectData(0)![TownEventSystem.TOWN_STACK_KEY_PERIOD]);

        projects_.UpdateTownProject(true);
        projects_.UpdateTownProject(true);
        Assert.Equal(0, Strength);
        Assert.False(TownEventSystem.IsOpenTownProject());
    }

    [Fact]
    public void A_saved_project_is_no_stronger_than_its_row_allows_now()
    {
        projects_.HappenTownProject(0);
        var stream = new ByteArrayOutputStream();
        projects_.Serialize(stream);
        Town.Data.townEventData[0].effectValue1RandMax = 4;
        projects_.Deserialize(new ByteArrayInputStream(stream.ToByteArray()));
        projects_.Init(World.world);
        Assert.Equal(4, Strength);
    }

    [Fact]
    public void A_project_is_paid_once_and_gets_dearer()
    {
        var project = Town.Data.townEventData[1];
        (project.costMoney, project.costMoneyMax) = (100, 1100);
        state_.Money = 1000;
        Assert.True(state_.Game.ExecuteTownProject(1, true));
        Assert.False(state_.Game.ExecuteTownProject(1, true));
        Assert.Equal((900, 101), (state_.Game.GetMoney(), project.GetCostMoney()));
    }
}
