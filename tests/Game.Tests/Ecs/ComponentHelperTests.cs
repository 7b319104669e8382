/*
 * Checks the helper methods of single components: script commands, dreams, sprites, equipment,
 * bonuses, building sites, child searches and positions. Some need only a bare component, others
 * an entity from World.world. Rows of the static Town.Data that a helper looks up are filled in by
 * the test itself before the call.
 */
namespace Town.Tests;

public sealed class ComponentHelperTests : IDisposable
{
    readonly TownGround town_ = new("..", "..");

    public void Dispose() => town_.Dispose();

    static Entity New() => World.world.CreateEntity(0, false);

    [Fact]
    public void CommandsRunFirstOrLast()
    {
        var human = new HumanComponent { scripts = [] };
        // The last argument decides the end of the queue: true puts the command first, false last.
        // So the wait of 30 overtakes the move that was added before it.
        human.AddCommandMove(3, 4, 2, false);
        human.AddCommandWait(30, 1, true);
        human.AddCommandWait(9, 0, false);
        Assert.Equal([[7, 30, 1], [0, 3, 4, 2], [7, 9, 0]], human.scripts);

        // Takes out just the first wait; the later one of 9 stays. A command that is not there
        // changes nothing.
        human.RemoveCommand(HumanSystem.SCR_WAIT);
        human.RemoveCommand(HumanSystem.SCR_MEET);
        Assert.Equal([[0, 3, 4, 2], [7, 9, 0]], human.scripts);

        // Clearing is not emptying: a command [15] stands last afterwards. Only RemoveAllCommands
        // leaves the list empty, and it puts up with a list that is null.
        human.ClearScript();
        Assert.Equal([15], human.scripts[^1]);
        human.RemoveAllCommands();
        Assert.Empty(human.scripts);
        new HumanComponent { scripts = null! }.RemoveAllCommands();
    }

    [Fact]
    public void CommandsHaveTheirSavedForm()
    {
        var human = new HumanComponent { scripts = [] };
        human.AddCommandLeave(5, 1, 3, false);
        human.AddCommandStandChatting(8, 9, 60, true, false, true, false);
        human.AddCommandMoveRoute(1, 2, 7, false);
        human.InsertCommandFukidashi(44, 1, 80);
        // The first number is the command, the others its values, not in the order of the
        // arguments: Leave(5, 1, 3) becomes 27, 1, 10, 3, 5. The middle argument of
        // InsertCommandFukidashi is the index, so its row stands second. Whoever changes a row
        // here changes the form that the test's name calls saved.
        Assert.Equal([[27, 1, 10, 3, 5], [9, 44, 80], [23, 8, 9, 60, 0, 0, 1, 0], [2, 1, 2, 0, 0]], human.scripts);

        var enemy = new EventEnemyComponent { scripts = [] };
        enemy.AddCommandMotion(2, 30, false);
        enemy.AddCommandState(4);
        enemy.AddCommandRotate(1, true);
        // The rotation was added last but with true, so it leads.
        Assert.Equal([[2, 1, 0], [13, 2, 30], [3, 4, 1]], enemy.scripts);
    }

    /// <summary>
    /// The job counts one and each finished place one: 1 + 2 and 0 + 3 both give 3. Only all four
    /// together complete the dream.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { true, false, true }, 3, false)]
    [InlineData(false, new[] { true, true, true }, 3, false)]
    [InlineData(true, new[] { true, true, true }, 4, true)]
    public void DreamsAreCounted(bool job, bool[] places, int count, bool completed)
    {
        Town.Data.charaData = RuleState.Rows(new CharaData { dreamFinishJob_ = job, dreamFinishPlace_ = places });
        var human = new HumanComponent();
        Assert.Equal((count, completed), (human.DreamClearCount(), human.DreamCompleted()));
    }

    [Fact]
    public void ABehaviourStartsItsSpriteOnce()
    {
        var person = New().AddSeb(10, 4, 7, 0);
        person.Add(ComponentType.Human, new HumanComponent());
        // The sprite of walking has id 4, which runs already, so its frame 7 is kept. Lifting has
        // another id, 20, and starts at frame 0.
        person.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_WALK);
        Assert.Equal((4, 7), (person.seb.id, person.seb.frame));
        person.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_LIFT);
        Assert.Equal((20, 0), (person.seb.id, person.seb.frame));
        Assert.Equal([11], person.human.frontResIds);
        person.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_WAIT);
        Assert.Equal([10], person.human.frontResIds);
    }

    [Fact]
    public void ABuildingTakesFourItemsInItsOpenSlots()
    {
        Town.Data.itemData = RuleState.Rows(
            new ItemData { effectType = 6, effectValue = 5 },
            new ItemData { effectType = 6, effectValue = 10, effectValueMax = 20 },
            new ItemData { effectType = 7, effectValue = 100 });
        // EnableEquip asks whether an open slot is left: two are open, so it turns false after the
        // second item. AddEquip does not look at the slots and takes up to four items; the fifth
        // is refused with false.
        var building = new BuildingComponent { equipItem = [] };
        var slots = new BuildingData { equipSlotOpen_ = [true, true, false, false] };
        building.AddEquip(0);
        Assert.True(building.EnableEquip(slots));
        building.AddEquip(1);
        Assert.False(building.EnableEquip(slots));
        Assert.True(building.AddEquip(0));
        Assert.True(building.AddEquip(2));
        Assert.False(building.AddEquip(2));
        // With true the base values add up: 5 + 10 + 5 = 20. With false the second item may give
        // anything up to its maximum of 20, so the sum lies between 20 and 30.
        Assert.Equal((20, 100), (building.GetEquipValue(6, true), building.GetEquipValue(7, true)));
        Assert.InRange(building.GetEquipValue(6, false), 20, 30);

        // Of the two items 0 only the first goes, and the others keep their order.
        Assert.True(building.RemoveEquip(0));
        Assert.Equal([1, 0, 2], building.equipItem);
        Assert.False(building.RemoveEquip(9));
    }

    [Fact]
    public void BonusesOfAKindAddUpButNeverBelowNothing()
    {
        var building = new BuildingComponent { addBonusParam = null! };
        Assert.Equal(0, building.GetBonusValue(1));
        building.AddBounusParameter(1, 30);
        building.AddBounusParameter(2, 10);
        building.AddBounusParameter(1, 5);
        Assert.Equal(35, building.GetBonusValue(1));
        // The sum is now 30 + 5 - 50 = -15 and is cut to 0 when read. The 10 of kind 2 does not
        // count here.
        building.AddBounusParameter(1, -50);
        Assert.Equal(0, building.GetBonusValue(1));
    }

    [Fact]
    public void ABuildingSiteGetsItsScaffoldingOnce()
    {
        Town.Data.mapChipData[20] = new() { id_ = 20, sizeWidth = 2, sizeHeight = 3, res = "building", seb = 3, img = 50 };
        var site = New().AddCell(0, 0, null, null).AddMapChipRect(0, 0, 2, 3);
        var construction = new ConstructionComponent { mapChipDataId = 20, dir = Direction.DOWN, endValue = 500, passingValue = 120 };
        Assert.Equal(380, construction.GetRestPoint());

        construction.CreateConstructionProduction(site);
        // The second call must add nothing, or the count of children below would grow.
        construction.CreateConstructionProduction(site);
        var cell = site.cell;
        Assert.Equal(8, cell.children.Count);
        // The fences stand along two sides of the 2 by 3 site: both cells of the last row on layer
        // 0, and the three cells of the right column on layer 1. The corner (1, 2) therefore has
        // two. They are sorted, so the order of the children does not matter.
        Assert.Equal([(0, 2, 0), (1, 0, 1), (1, 1, 1), (1, 2, 0), (1, 2, 1)],
            cell.SearchChildImageIcons(AppData.RSRES_GAME, 107).Select(fence => (fence.cell.xi, fence.cell.yi, fence.seb.layer)).Order());
        Assert.True(cell.SearchChildImageIcon(AppData.RSRES_GAME, 106)!.hasInvisible);
        var shape = cell.GetTopChild()!;
        // The shape of the building stands at the far corner of the site: (0 + 2 - 1, 0 + 3 - 1).
        Assert.Equal((20, 1, 2), (shape.mapChip.dataId, shape.cell.xi, shape.cell.yi));
    }

    [Fact]
    public void SearchesOfACellFindTheirFirstMatch()
    {
        var cell = new CellComponent { children = [] };
        Assert.Null(cell.GetTopChild());
        Assert.False(cell.HasChildren());
        // The search is an extension method and answers null for a cell that is null.
        Assert.Null(((CellComponent?)null).SearchChildImageIcon(1, 1));

        var gone = New().AddMapChip(TownGround.Pavement);
        var shop = New().AddMapChip(TownGround.Shop).AddSeb(AppData.RSRES_BUILD_NIGHT, 1, 0, 0);
        var floor = New().AddMapChip(TownGround.Pavement);
        cell.children.AddRange([gone, shop, floor]);
        Assert.Same(gone, cell.SearchChildHasMapChipOf(TownGround.Pavement));
        Assert.Same(gone, cell.SearchChildHasMapChipTypeOf([MapChipData.TYPE_HOUSE, MapChipData.TYPE_FLOOR, MapChipData.TYPE_BUILDING]));
        // The order of the types goes before the order of the children: the floor stands first in
        // the list, but a building is looked for first.
        Assert.Same(shop, cell.SearchChildHasMapChipTypeOf([MapChipData.TYPE_BUILDING, MapChipData.TYPE_FLOOR]));
        Assert.Same(shop, cell.SearchChildHasNightMapChipOf(TownGround.Shop));
        Assert.Null(cell.SearchChildHasNightMapChipOf(TownGround.Pavement));

        // A destroyed child keeps its place until the list is cleaned.
        gone.Destroy();
        // The map chip is put on again so that the destroyed child still matches and only its
        // state can rule it out.
        gone.Add(ComponentType.MapChip, new MapChipComponent { dataId = TownGround.Pavement });
        const int Floor = MapChipData.TYPE_FLOOR;
        Assert.Same(gone, cell.SearchChildHasMapChipTypeOf(Floor));
        // The search with nine types passes over a destroyed child, while the one with a single
        // type still returns it. Here -1 fills the unused places.
        Assert.Same(floor, cell.SearchChildHasMapChipTypeOf(-1, -1, -1, -1, -1, -1, -1, -1, Floor));
    }

    [Fact]
    public void ACopiedPositionKeepsItsParent()
    {
        var parent = New();
        var position = new PositionComponent { parent = parent };
        var other = new PositionComponent { x = 1, y = 2, z = 3 };
        other.SetOffset(4, 5, 6);
        position.CopyPosition(other);
        Assert.Equal((1f, 2f, 3f), (position.x, position.y, position.z));
        Assert.Equal([4, 5, 6], position.GetOffset());
        // Place and offset are taken over, but other has no parent, so a copied one would have
        // been null.
        Assert.Same(parent, position.parent);
    }
}
