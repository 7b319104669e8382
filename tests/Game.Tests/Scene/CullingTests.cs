namespace Town.Tests;

public sealed class CullingTests : IDisposable
{
    readonly Stage stage_ = new();

    public void Dispose() => stage_.Dispose();

    [Fact]
    public void WhoWalksChangesCellsAndComesIntoView()
    {
        stage_.Start();
        var cells = new CellSystem();
        cells.Init(stage_.World);
        var walker = stage_.Walker(11.9f, 0);
        var changes = new List<(Entity, int)>();
        stage_.World.AddEventHandler<Entity, int>(EventType.CellChange, (entity, old) => changes.Add((entity, old)));

        cells.Update(0);
        Assert.Empty(changes);
        walker.position.x = 12;
        cells.Update(0);
        Assert.Equal([(walker, 0)], changes);
        Assert.Equal(1, walker.cell.xi);

        stage_.Look(2000, 1000);
        Assert.DoesNotContain(walker, stage_.See());
        walker.position.x = 2400;
        cells.Update(0);
        Assert.Single(stage_.See(), entity => entity == walker);
        walker.ChangeCell(0, 0, null, []);
        Assert.DoesNotContain(walker, stage_.See());
        stage_.Look(-480, 0);
        Assert.Single(stage_.See(), entity => entity == walker);
        walker.Destroy();
        Assert.DoesNotContain(walker, stage_.See());
    }

    [Fact]
    public void TheGroundGoesOnBeyondTheMapOnce()
    {
        stage_.Start();
        int before = stage_.World.entityManager.entitiesCount;
        stage_.See();
        int masked = stage_.World.entityManager.entitiesCount;
        Assert.True(masked > before);
        Assert.All(stage_.See().Where(entity => entity.cell.xi < 0), entity => Assert.True(entity.Check(Entity.FLAG_NOT_SERIALIZE)));
        Assert.Equal(masked, stage_.World.entityManager.entitiesCount);

        // Up to the upper edge, wherever it cuts the cells.
        for (int y = -100; y > -124; y--)
        {
            stage_.Look(-468, y);
            var seen = stage_.See().Select(static entity => (entity.cell.xi, entity.cell.yi)).ToHashSet();
            for (int x = -468; x < 492; x += 12)
                Assert.Contains(((int)Math.Floor(y / 24.0 + x / 48.0 + 0.5), (int)Math.Floor(y / 24.0 - x / 48.0 + 0.5)), seen);
        }
    }

    [Theory]
    [InlineData(-1, 0, 2_147_483_645)]
    [InlineData(0, -1, 2_147_483_646 - 80)]
    [InlineData(5, 2, 165)]
    public void CellsHaveNumbersAlsoBeyondTheMap(int xi, int yi, int key) => Assert.Equal(key, CellCullingSystem.GetCellKey(stage_.World.map!, xi, yi));

    [Fact]
    public void EffectsLastLongerWhileTheyStandStill()
    {
        stage_.World.AddSystem(new EffectSystem { enabled = false });
        var garbage = new GarbageSystem();
        garbage.Init(stage_.World);
        var effect = stage_.Walker(0, 0).AddEffect(0, 0, false, 0, 9, 0, 0, 0, null).AddGarbage(2);
        var other = stage_.Walker(0, 0).AddGarbage(2);
        garbage.Update(0);
        Assert.False(other.isDestroyed);
        garbage.Update(0);
        Assert.Equal((true, false, 2), (other.isDestroyed, effect.isDestroyed, effect.garbage.frame));
        stage_.World.GetSystem<EffectSystem>().enabled = true;
        garbage.Update(0);
        garbage.Update(0);
        Assert.True(effect.isDestroyed);
    }
}
