namespace Town.Tests;

/// <summary>Balloons, pop-ups and bars over the map.</summary>
public sealed class MapSignTests : IDisposable
{
    readonly TownGround ground_ = new("....", "....", "....", "....");

    public MapSignTests()
    {
        World.world.AddSystem(new GaugeSystem()).AddSystem(new FukidashiSystem()).AddSystem(new EffectSystem());
        int count = 0;
        World.world.Init(ref count);
    }

    public void Dispose() => ground_.Dispose();

    static Entity Someone(int x = 30) => World.world.CreateEntity(0, false).AddPosition(x, 0, 40, null).AddCell(1, 1, null, null);

    static Entity Say(Entity speaker, int frames, int wait = 0) =>
        World.world.CreateFukidashi(speaker, FukidashiComponent.TYPE_HUMAN, "やあ", frames, wait, -1, -1);

    static void Run(int steps)
    {
        for (; steps > 0; steps--)
            World.world.Update(0);
    }

    [Fact]
    public void ABalloonWaitsShowsAndGoes()
    {
        var balloon = Say(Someone(), 60, wait: 10);
        Run(9);
        Assert.True(balloon.hasInvisible);
        Run(1);
        Assert.False(balloon.hasInvisible);
        Run(60);
        Assert.False(balloon.isDestroyed);
        Run(1);
        Assert.True(balloon.isDestroyed);
    }

    [Fact]
    public void ABalloonFollowsItsSpeakerAndEndsWithHim()
    {
        var (speaker, other) = (Someone(), Someone());
        var balloon = Say(speaker, -1);
        Assert.Same(balloon, FukidashiSystem.SearchFukidashi(speaker));
        Assert.Null(FukidashiSystem.SearchFukidashi(other));
        speaker.position.x = 70.9f;
        Run(1);
        Assert.Equal(70, balloon.position.x);

        speaker.Destroy();
        Run(1);
        Assert.True(balloon.isDestroyed);
        Assert.Null(FukidashiSystem.SearchFukidashi(speaker));
    }

    [Fact]
    public void WhileTheTownStandsOnlyAnimatedBalloonsGoOn()
    {
        var (still, hopping) = (Say(Someone(), 5), Say(Someone(), 5));
        hopping.AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 1, 0, 0, 20, 0, false);
        World.world.systemManager.PauseSystems(true);
        Run(6);
        Assert.Equal(0, still.fukidashi.frame);
        Assert.True(hopping.isDestroyed);
    }

    [Fact]
    public void OfTwoBarsOverOneParentTheNewerStays()
    {
        var owner = Someone();
        var (older, newer) = (Bar(owner), Bar(owner));
        Run(1);
        Assert.True(older.isDestroyed);
        Run(25);
        Assert.False(newer.isDestroyed);
        Run(1);
        Assert.True(newer.isDestroyed);

        static Entity Bar(Entity owner) => World.world.CreateEntity(0, false)
            .AddGauge(GaugeComponent.TYPE_TIME, 20, 80, 100, owner, 11).AddImage([0, 0], AppData.RSRES_GAUGE)
            .AddSeb(AppData.RSRES_GAUGE, 0, 0, -1).AddPosition(0, 0, 0, null).AddCell(0, 0, null, null);
    }

    /// <summary>The points must come once, in step with the picture, and those after a lost effect one step later.</summary>
    [Fact]
    public void AnEffectWhoseBuildingIsGoneIsDroppedUnpaid()
    {
        var shop = Someone();
        var points = World.world.CreateEffect(0, 0, 0, EffectComponent.TYPE_POINT_GET, 3, 4, 0, false, true, 0, 0, 0, 0, 2, shop, -1);
        points.effect.AddTownEffectPoint(new(TownEffectPoint.POINT_TYPE_STATUDY_POINT, 0, 3, null, shop));
        var after = World.world.CreateEffect(0, 0, 0, EffectComponent.TYPE_NUMBER, 3, 4, 0, false, false, 40, 0, 0, 0, 0, null, -1);
        Run(2);
        Assert.Equal((0, 2), (points.effect.frame, after.effect.frame));
        shop.Destroy();
        Run(1);
        Assert.True(points.hasGarbage);
        Assert.Equal((0, 2), (points.effect.frame, after.effect.frame));
    }

    [Fact]
    public void PointsEndWhenAllHaveShown()
    {
        var points = World.world.CreateEffect(0, 0, 0, EffectComponent.TYPE_POINT_GET, 3, 4, 0, false, true, 0, 0, 0, 0, 0, null, -1);
        Run(39);
        Assert.False(points.hasGarbage);
        Run(1);
        Assert.True(points.hasGarbage);
    }
}
