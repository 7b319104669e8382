namespace Town.Tests;

public sealed class MovementTests : IDisposable
{
    readonly TownGround town_ = new(Enumerable.Repeat(new string('.', 30), 30).ToArray());

    public void Dispose() => town_.Dispose();

    static Entity Walker() => World.world.CreateEntity(0, false).AddPosition(0, 0, 0, null).AddSpeed(0, 1, 0, null);

    [Theory]
    [InlineData(1.5f, 2f, true, 0f, 0f)]
    [InlineData(10f, -1f, false, 0f, 2f)]
    [InlineData(10f, 0.05f, false, 0f, 2f)]
    [InlineData(10f, -2f, true, 10f, 0f)]
    public void AStepGoesTowardsTheGoal(float goal, float rapid, bool arrived, float x, float vx)
    {
        var walker = Walker();
        Assert.Equal(arrived, MoveSystem.Move(walker, goal, 0, rapid));
        Assert.Equal((x, vx, 1f), (walker.position.x, walker.speed.vx, walker.speed.vy));
    }

    [Fact]
    public void WhatIsCarriedStaysOnItsCarrier()
    {
        var system = new MoveSystem();
        system.Init(World.world);
        var carrier = Walker();
        carrier.speed.vx = 2;
        var load = Walker();
        load.speed.vx = -5;
        system.Update(0);
        Assert.Equal((2f, -5f), (carrier.position.x, load.position.x));
        load.position.parent = carrier;
        carrier.speed.vx = 0;
        system.Update(0);
        Assert.Equal(2, load.position.x);
    }

    [Fact]
    public void MaterialLandsOnTheSiteAfterNineTenthsOfItsFlight()
    {
        var system = new MoveEffectObjectSystem();
        system.Init(World.world);
        var site = town_.Map.mapChips[10][20]!.AddConstruction(2, 0, [new(20, 10)], null!, 1, 0, 5, 0, 0, 0, -1, 1, 1, false, 0);
        var material = World.world.CreateMoveEffectObject(10, 10, 20, 10, 6, 0, 0, 40);
        for (int i = 0; i < 36; i++)
            system.Update(0);
        Assert.Equal((0, 9f), (site.construction.passingValue, material.position.y));
        system.Update(0);
        Assert.Equal(1, site.construction.passingValue);
        Assert.True(material.isDestroyed);
    }

    [Fact]
    public void AMovementOfThePictureWaitsPlaysAndEnds()
    {
        var system = new ModifyAnimatinSystem();
        system.Init(World.world);
        var chip = Walker().AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 1, 0, -10, 50, 2, false);
        for (int i = 0; i < 10 + 13; i++)
            system.Update(0);
        Assert.InRange(chip.modifyAnimation.y, -13, -12.9f);
        for (int i = 0; i < 37; i++)
            system.Update(0);
        Assert.True(chip.hasModifyAnimation);
        system.Update(0);
        Assert.False(chip.hasModifyAnimation);
    }
}
