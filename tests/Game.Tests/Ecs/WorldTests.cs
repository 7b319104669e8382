using System.Globalization;
using System.Reflection;

namespace Town.Tests;

public sealed class WorldTests : IDisposable
{
    readonly RuleState state_ = new();

    public WorldTests()
    {
        World.ResetWorld();
        TownWorld.Tables();
    }

    static World TheWorld => World.world;

    public void Dispose()
    {
        World.ResetWorld();
        state_.Dispose();
    }

    static Entity NewEntity() => TheWorld.CreateEntity(EntityType.Base, false);

    [Fact]
    public void SubsetsFollowTheComponentsAndTellOfEveryChange()
    {
        var early = NewEntity().AddPosition(0, 0, 0, null).AddSpeed(1, 0, 0, null);
        var moving = TheWorld.GetSubSet(Filter.And(ComponentType.Position, ComponentType.Speed).Nor(ComponentType.Invisible));
        var events = new List<string>();
        moving.OnEntityAdded += (_, type, _) => events.Add("+" + type);
        moving.OnEntityRemoved += (_, type, _) => events.Add("-" + type);
        moving.OnEntityComponentChanged += (_, type, _, _) => events.Add("~" + type);
        Assert.Same(early, Assert.Single(moving.entities));
        Assert.Same(moving, TheWorld.GetSubSet(Filter.And(ComponentType.Position, ComponentType.Speed).Nor(ComponentType.Invisible)));

        var e = NewEntity().AddPosition(1, 0, 0, null);
        Assert.Equal(1, moving.count);
        e.AddSpeed(0, 0, 0, null).AddCell(1, 1, null, null); // told again for a member
        e.AddPosition(9, 9, 9, null);                         // held already: nothing happens
        e.ChangeCell(2, 2, null, []);
        e.AddInvisible();
        e.RemoveCell();
        e.RemoveInvisible();
        e.Destroy();
        e.Destroy();

        Assert.Equal(["+1", "+4", "~4", "-26", "+26", "-0"], events);
        Assert.Equal((true, false, 1f), (e.isDestroyed, e.IsAlive(), early.speed.vx));
        Assert.Null(TheWorld.GetEntitySafety(e.id));
        Assert.Same(early, Assert.Single(moving.entities));
    }

    [Fact]
    public void DraftsJoinSubsetsButNotTheTable()
    {
        var first = NewEntity();
        var facing = TheWorld.GetSubSet(Filter.And(ComponentType.Direction));
        var draft = TheWorld.CreateEntity(EntityType.Base, true).AddDirection(2);
        Assert.Equal((first.id + 1, true), (NewEntity().id, draft.isDraft));
        Assert.Same(draft, Assert.Single(facing.entities));
        Assert.Null(TheWorld.GetEntitySafety(draft.id));
        Assert.Equal(2, TheWorld.entityManager.entitiesCount);
        Assert.ThrowsAny<Exception>(() => TheWorld.CreateEntity(7, false));
        Assert.Equal(first.id + 3, NewEntity().id);
    }

    [Fact]
    public void HandlersRunInOrderAndChangesCountFromTheNextSend()
    {
        var calls = new List<string>();
        void Last(List<Entity> _) => calls.Add("last");
        void First(List<Entity> _)
        {
            calls.Add("first");
            TheWorld.RemoveEventHandler<List<Entity>>(EventType.PlaceMapChips, First);
            TheWorld.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, Last);
        }
        TheWorld.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, First);
        TheWorld.AddEventHandler<IEnumerable<Entity>>(EventType.PlaceMapChips, _ => calls.Add("any"));
        TheWorld.AddEventHandler<List<Entity>>(EventType.DestructMapChips, _ => throw new InvalidOperationException("fell"));

        TheWorld.Send(EventType.PlaceMapChips, new List<Entity>());
        World.RemoveEntityManager(); // keeps the handlers
        TheWorld.Send(EventType.PlaceMapChips, new List<Entity>());
        TheWorld.Send(EventType.ShopLevelUp, new List<Entity>());

        Assert.Equal(["first", "any", "any", "last"], calls);
        var error = Assert.ThrowsAny<Exception>(() => TheWorld.Send(EventType.DestructMapChips, new List<Entity>()));
        Assert.StartsWith("fell", error.Message, StringComparison.Ordinal);
        Assert.Contains("\neventType:19,1_on,19_on,", error.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void AReusedPersonKeepsNothingOfTheOneBefore()
    {
        var old = NewEntity().AddHuman(0, [1], [1], [1], [1], []);
        var component = old.human;
        (component.engagement, component.animalPet, component.nowJobPoint, component.vehicleId) = (old, old, 50, 3);
        component.outAreaBuild_.Add(5);
        component.BuildingQueue.Enqueue(new(1, 1, 1));
        old.RemoveHuman();
        old.RemoveHuman();

        var person = NewEntity().AddHuman(1, [2], [2], [2], [2], null).human;

        Assert.Same(component, person);
        Assert.Equal((null, null, 0, 0, -1), (person.engagement, person.animalPet, person.nowJobPoint, person.vehicleId, person.animalDataId));
        Assert.Empty(person.outAreaBuild_);
        Assert.Empty(person.BuildingQueue);
        Assert.NotSame(person, NewEntity().AddHuman(1, [2], [2], [2], [2], null).human);
    }

    [Fact]
    public void ReusedComponentsBeginAnewButAQueueKeepsItsTarget()
    {
        var old = NewEntity().AddPosition(1, 2, 3, null).AddSeb(1, 1, 0, -1).AddEventEnemy(4).AddQueue(1, 1, 1, 1, 1, 1, 1, true);
        (old.position.drawOffsetY, old.seb.totalFrame, old.eventEnemy.flag, old.queue.targetXi_) = (30, 12, 8, 6);
        var queue = old.queue;
        old.RemovePosition().RemoveSeb().RemoveEventEnemy().RemoveQueue();

        var e = NewEntity().AddPosition(0, 0, 0, null).AddSeb(1, 1, 0, -1).AddEventEnemy(4).AddQueue(2, 0, 0, 0, 0, -1, -1, false);

        Assert.Equal((0f, 0, 0, 6), (e.position.drawOffsetY, e.seb.totalFrame, e.eventEnemy.flag, e.queue.targetXi_));
        Assert.Same(queue, e.queue);
    }

    /// <summary>A field that its component doesn't reset would pass from one resident or building to the next.</summary>
    [Fact]
    public void NoSavedNumberPassesToTheNextResidentOrBuilding()
    {
        AssertLeavesNothing(static e => e.AddHuman(0, [], [], [], [], null).human, static e => e.RemoveHuman());
        AssertLeavesNothing(static e => e.AddBuilding().building, static e => e.RemoveBuilding());
    }

    static void AssertLeavesNothing(Func<Entity, IComponent> add, Action<Entity> remove)
    {
        var entity = NewEntity();
        var component = add(entity);
        var fields = component.GetType().GetFields(BindingFlags.Instance | BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(static field => field.FieldType == typeof(int) || field.FieldType == typeof(long) || field.FieldType == typeof(bool)).ToArray();
        Assert.NotEmpty(fields);
        string[] fresh = [.. fields.Select(Describe)];
        foreach (var field in fields)
            field.SetValue(component, Convert.ChangeType(77, field.FieldType, CultureInfo.InvariantCulture));
        remove(entity);

        Assert.Same(component, add(NewEntity()));
        Assert.Equal(fresh, fields.Select(Describe));

        string Describe(FieldInfo field) => $"{field.Name}: {field.GetValue(component)}";
    }

    [Theory]
    [InlineData(124, 0)]
    [InlineData(125, 99)]
    public void TheEndOfALevelUpIsReadFromSavesThatHoldIt(int version, long expected)
    {
        state_.Game.save_!.ints![AppData.SAVEI_SAVEDATA_APPLI_VERSION] = version;
        using var stream = new ByteArrayInputStream([0, 0, 0, 0, 0, 0, 0, 99]);
        var building = new BuildingComponent { levelUpFinishTimeSeconds = 5 };
        building.DeserializeExtra(stream);
        Assert.Equal((expected, expected == 0 ? 8 : 0), (building.levelUpFinishTimeSeconds, stream.Available()));
    }

    [Fact]
    public void TwoEntitiesNeverShareAComponentThroughThePool()
    {
        var source = NewEntity().AddGarbage(10);
        var clone = source.Clone(false);
        Assert.Same(source.garbage, clone.garbage);

        source.RemoveGarbage();
        NewEntity().AddGarbage(99);
        Assert.Equal(10, clone.garbage.frame);

        clone.RemoveGarbage();
        Assert.NotSame(NewEntity().AddGarbage(1).garbage, NewEntity().AddGarbage(2).garbage);
    }

    [Fact]
    public void ATileHoldsOnlyWhatATileCan()
    {
        var tile = TheWorld.CreateMapChip(1, 2, 0, 4, 1, 0, 0, 7, 24, 24, true, 0, 2);
        int added = 0;
        tile.OnComponentAdded += (_, _, _) => added++;
        tile.AddBuilding().AddAnimation(1, 0, -1, false, false);
        Assert.Equal((0, false, false, true, 20), (added, tile.hasBuilding, tile.hasAnimation, tile.hasSyncAnimation, tile.depth.extra));

        var removed = new List<int>();
        tile.AddOwnerPlayer("7", "隣", 1);
        tile.OnComponentRemoved += (_, type, _) => removed.Add(type);
        tile.RemoveAll();
        Assert.Equal([9, 0, 4, 3, 2, 6, 13, 37], removed);
    }

    sealed class Recorder : BaseSystem, IInitSystem, IUpdateSystem, IPausable
    {
        public readonly List<string> Calls = [];
        public void Init(World world) => Calls.Add("init");
        public bool NeedsUpdate(int frameCount) => enabled;
        public void Update(int frameCount) => Calls.Add("step " + frameCount);
        public void Pause(bool pauseStatus) => enabled = !pauseStatus;
    }

    sealed class Editor : BasePauseSystem;

    sealed class Every(int steps) : BaseIntervalSystem
    {
        protected override int interval => steps;
        public override void Update(int frameCount) { }
    }

    [Fact]
    public void SystemsRunInOrderAndStandStillWhileTheTownIsEdited()
    {
        var recorder = new Recorder();
        var editor = new Editor();
        TheWorld.AddSystem(recorder).AddSystem(editor);
        editor.enabled = false;
        int progress = 0;
        TheWorld.Init(ref progress);
        TheWorld.Update(0);
        TheWorld.EnableSystem<Editor>();
        TheWorld.Update(1);
        TheWorld.DisableSystem<Editor>();
        TheWorld.Update(2);

        Assert.Equal(["init", "step 0", "step 2"], recorder.Calls);
        Assert.Equal((1, 1, true, false), (progress, editor.id, TheWorld.HasSystem(typeof(Recorder)), TheWorld.HasSystem(typeof(Every))));
        var third = new Every(3);
        Assert.Equal([false, false, true, false, false, true], Enumerable.Range(0, 6).Select(third.NeedsUpdate));
    }

    [Theory]
    [InlineData(95, 0, 100, 10, 100, 5)]
    [InlineData(3, 0, 100, -10, 0, -7)]
    [InlineData(int.MaxValue - 1, 0, int.MaxValue, 100, int.MaxValue, 99)]
    [InlineData(int.MinValue + 1, int.MinValue, int.MaxValue, -100, int.MinValue, -99)]
    public void AParameterStaysInItsBounds(int value, int min, int max, int add, int expected, int overflow)
    {
        var parameter = new Parameter(1, value, min, max);
        Assert.Equal(overflow, parameter.Add(add));
        Assert.Equal(expected, parameter.value);
    }

    [Fact]
    public void APersonAndABuildingStartWithTheirParameters()
    {
        var person = Param.CreateHumanParamSet(0, false);
        Assert.Equal([Param.Rank, Param.Job, Param.Energy, Param.EnergyMax, Param.IQ, Param.Lean, Param.Charm, Param.Talent, Param.ActArea, Param.MoveSpeed,
            Param.PocketMoney, Param.VehicleKeep, Param.Aura, Param.ShoppingSpree, Param.OfficeBonus], person.keys);
        Assert.Equal((10, 16, 15, 17), (person[Param.EnergyMax].value, person[Param.ActArea].value, person[Param.MoveSpeed].value, person[Param.PocketMoney].value));
        var shop = Param.CreateBuildingParamSet(2);
        Assert.Equal((17, 30, 4, 100), (shop.count, shop[Param.LandPrices].value, shop[Param.DiscoverCount].maxValue, shop[Param.DiscoverCount].rate));
        Assert.Equal(0, shop[Param.LandPrices].rate);
        Assert.Equal((10, 20, 20), ParamSet.Builder().Add(7, 10, 50, 20).Add(7, 1, 0, 1).Build()[7] is var p ? (p.value, p.minValue, p.maxValue) : default);
    }
}
