/*
 * Runs the windows for buildings, items, trophies and missions against a small town with one shop
 * and a table of five items. The constructor replaces the form manager, the keypad and the item
 * data, all of them shared, and then builds the shop that Record reads from. A test opens a window
 * with Open, sends keys with Press and settles a question with Answer, then compares stock, points
 * or money. Some tests call the rules behind the windows directly, without a window.
 */
namespace Town.Tests;

/// <summary>What the windows about shops, items, trophies and missions decide, in a street where people live.</summary>
public sealed class FacilityWindowTests : IDisposable
{
    /// <summary>
    /// The numbers are ids and also places in itemData, so the rows in the constructor must stand
    /// in this order, with money at 0.
    /// </summary>
    const int Sign = 1, Purse = 2, Lemonade = 3, Present = 4;

    /// <summary>
    /// Field initialisers run before the body of the constructor, so this keeps the manager from
    /// before the reset, and Dispose can put it back.
    /// </summary>
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly VisitTown town_ = new();
    readonly Keypad keys_ = new();
    readonly Entity shop_;

    public FacilityWindowTests()
    {
        FormManager.ResetForTests();
        AppData.formMan_ = FormManager.GetInstance();
        Canvas.GetInstance().CurrentKeypad = keys_;
        Town.Data.itemData = RuleState.Rows(
            GameFixture.Item(0, "お金", ItemData.CATEGORY_MONEY), GameFixture.Item(Sign, "看板", ItemData.CATEGORY_EQUIP, ItemData.EFFECT_TYPE_EQP_EXP_UP),
            GameFixture.Item(Purse, "財布", ItemData.CATEGORY_GAME, ItemData.EFFECT_TYPE_LOT_MONEY), GameFixture.Item(Lemonade, "レモネード", ItemData.CATEGORY_ITEM, ItemData.EFFECT_TYPE_IQ_UP),
            GameFixture.Item(Present, "おくりもの", ItemData.CATEGORY_GAME));
        (Town.Data.itemData[Purse].effectValue, Town.Data.itemData[Lemonade].effectValue) = (30, 30);
        Town.Data.itemData[Present].lotFlag = ItemData.FLAG_LOT_LEVEL_UP;
        Town.Data.levelUpTableData[0].itemSlotLevel = 10;
        Town.Data.combinationData = [];
        shop_ = town_.Build(VisitTown.Shop, 5, 3);
        Record.itemSlotTerm = 100;
        // Four shelves, all closed; a test that needs an open one opens it itself.
        Record.equipSlotOpen_ = new bool[4];
    }

    AppData Game => town_.Game;
    BuildingData Record => shop_.mapChip.getBuildingData()!;
    static SubForm Top => (SubForm)FormManager.GetInstance().GetTopForm()!;

    public void Dispose()
    {
        Canvas.GetInstance().CurrentKeypad = null;
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        town_.Dispose();
    }

    /// <summary>
    /// Init is called by hand, and six updates pass before a test sends its first key.
    /// </summary>
    static SubForm Open(SubForm window)
    {
        FormManager.GetInstance().Push(window);
        window.Init();
        Wait(window, 6);
        return window;
    }

    static void Wait(SubForm window, int updates)
    {
        for (; updates > 0; updates--)
            window.Update();
    }

    /// <summary>
    /// The window gets one update while the key is down. The release is decided without an update,
    /// so that the next Press counts as a new one.
    /// </summary>
    void Press(SubForm window, int key)
    {
        keys_.Press(key);
        keys_.DecideKeyState();
        window.Update();
        keys_.Release(key);
        keys_.DecideKeyState();
    }

    /// <summary>
    /// Writes the answer straight into the open dialog, 1 for yes and 0 for no, and lets the window
    /// read it in its next update. A dialog must be open, otherwise this throws.
    /// </summary>
    static void Answer(SubForm window, int result)
    {
        window.dialog_!.result_ = result;
        window.Update();
    }

    SubForm OpenStatus() => Open(SubForm.MakeBuildStatus(shop_.cell.xi, shop_.cell.yi));

    /// <summary>
    /// The shelf costs 10 points here: 12 held leave 2. With 9 the points stay and a second
    /// question follows; with a no, nothing changes.
    /// </summary>
    [Theory]
    [InlineData(12, true, 2, true)]
    [InlineData(9, true, 9, false)] // then diamonds are asked for
    [InlineData(12, false, 12, false)]
    public void A_shelf_opens_for_study_points(int held, bool agrees, int left, bool opens)
    {
        int kind = Record.GetSlotOpenCostType(0);
        Game.AddStudyMaxPoint(100, kind);
        // Adds the difference, so that the count ends at the wanted number whatever the game held
        // before.
        Game.AddStudyPoint(held - Game.GetStudyPoint(kind), kind);
        var window = OpenStatus();
        Press(window, Canvas.KEY_SELECT);
        Answer(window, agrees ? 1 : 0);
        Assert.Equal((left, opens), (Game.GetStudyPoint(kind), Record.equipSlotOpen_![0]));
        if (!agrees || opens)
            return;
        // Only the row with 9 points comes this far. The second dialog carries the substitute
        // price, and a yes opens the shelf while the 9 points stay.
        Assert.Equal(Record.CalcSubstituteOpenCost(0), window.dialog_!.value1_);
        Answer(window, 1);
        Assert.Equal((left, true), (Game.GetStudyPoint(kind), Record.equipSlotOpen_[0]));
    }

    [Fact]
    public void Equipment_goes_to_the_shop_and_comes_back()
    {
        Record.equipSlotOpen_![0] = true;
        Town.Data.itemData[Sign].AddStock(1);
        var window = OpenStatus();
        // On an open, empty shelf this key brings up the item list as a window of its own, which
        // is then on top and needs its own Init.
        Press(window, Canvas.KEY_SELECT);
        var list = Top;
        Assert.Equal(SubForm.TYPE_ITEM_LIST, list.type_);
        list.Init();
        list.select_ = 0;
        Wait(list, 6);
        Press(list, Canvas.KEY_USER1);
        Assert.Equal([Sign], shop_.building.equipItem);
        Assert.Equal(0, Town.Data.itemData[Sign].stock_);

        // The same key on a filled shelf asks first; after the yes the sign is back in stock.
        Press(window, Canvas.KEY_SELECT);
        Answer(window, 1);
        Assert.Empty(shop_.building.equipItem);
        Assert.Equal(1, Town.Data.itemData[Sign].stock_);
    }

    [Fact]
    public void A_new_level_is_for_the_whole_kind_and_neighbours_bring_presents()
    {
        town_.Build(VisitTown.House, 6, 3);
        town_.Build(VisitTown.House, 10, 6);
        town_.Resident(0, 6, 3);
        town_.Resident(1, 10, 6);
        var chip = shop_.mapChip.data;
        // One point short of the next level: opening the window must leave level 1. The point
        // added below makes it exactly enough, so the level becomes 2 and the experience starts
        // again at 0.
        chip.exp_ = Record.GetNextExp(1) - 1;
        Open(SubForm.MakeShopLevelUp(shop_));
        Assert.Equal(1, chip.level_);

        chip.exp_++;
        List<List<Entity>?> told = [];
        World.world.AddEventHandler<List<Entity>>(EventType.ShopLevelUp, told.Add);
        var window = Open(SubForm.MakeShopLevelUp(shop_));
        // Level and present are booked once the window has opened, before a key is pressed. One
        // house is a cell away from the shop and the other five columns off, and a single present
        // arrives.
        Assert.Equal((2, 0, 1), (chip.level_, chip.exp_, Town.Data.itemData[Present].stock_));
        // Who is in a hurry presses twice for each step, and once for the neighbours on their way.
        Wait(window, 6);
        for (int i = 0; i < 5; i++)
        {
            // Checked before each press, so the event may come with the fifth press and no sooner.
            // It then names the shop alone.
            Assert.Empty(told);
            Press(window, Canvas.KEY_SELECT);
        }
        Assert.Equal([shop_], Assert.Single(told));
        Assert.True(window.finishFrame_ >= 0);
    }

    /// <summary>
    /// A purse gives 30 and the town holds 110 at most. From 100 the first purse fills it up, so 1
    /// is spent; from 50 it goes to 80 and 110, so 2; from 0 all three fit and give 90.
    /// </summary>
    [Theory]
    [InlineData(100, 1, 30)]
    [InlineData(50, 2, 60)]
    [InlineData(0, 3, 90)]
    public void No_more_items_are_spent_than_have_room(int money, int spent, int gain)
    {
        town_.State.MoneyMax = 110;
        town_.State.Money = money;
        Town.Data.itemData[Purse].AddStock(3);
        Assert.True(ItemUse.InTown(Town.Data.itemData[Purse], 3, null, out int used, out _));
        Assert.Equal((spent, 3 - spent, Math.Min(money + gain, 110)), (used, Town.Data.itemData[Purse].stock_, Game.GetMoney()));
    }

    [Fact]
    public void A_resident_at_the_limit_of_the_rank_keeps_the_item_for_later()
    {
        town_.Build(VisitTown.House, 6, 3);
        var person = town_.Resident(0, 6, 3);
        Town.Data.charaRankData[0].parameter = [999, 70, 999, 999, 999, 999, 99, 9999, 8];
        Town.Data.itemData[Lemonade].AddStock(3);
        // Three are offered, but one is enough to reach the limit, so two stay in stock. The next
        // attempt is refused with a text and takes nothing.
        Assert.True(ItemUse.OnResident(Town.Data.itemData[Lemonade], 3, person, out int spent, out _));
        Assert.Equal((1, 2), (spent, Town.Data.itemData[Lemonade].stock_));
        Assert.False(ItemUse.OnResident(Town.Data.itemData[Lemonade], 2, person, out _, out string refusal));
        Assert.NotEmpty(refusal);
        Assert.Equal(2, Town.Data.itemData[Lemonade].stock_);
    }

    /// <summary>
    /// The two items cost 30 and 20 points, 50 together. With 40 either could be paid alone, yet
    /// none is started and no point is lost; with 50 both are.
    /// </summary>
    [Theory]
    [InlineData(40, 40, 0)]
    [InlineData(50, 0, 2)]
    public void The_workshop_makes_all_marked_items_or_none(int points, int left, int made)
    {
        var workshop = new ItemCreateSystem();
        World.world.AddSystem(workshop);
        workshop.Init(World.world);
        foreach (var (id, cost) in ((int, int)[])[(Purse, 30), (Lemonade, 20)])
            (Town.Data.itemData[id].flag_, Town.Data.itemData[id].createPoint, Town.Data.itemData[id].createTime) = (ItemData.FLAG_ITEM_CREATE, [cost, 0, 0, 0], 60);
        Game.AddStudyMaxPoint(100, 0);
        Game.AddStudyPoint(points - Game.GetStudyPoint(0), 0);
        var window = Open(new SubForm(SubForm.TYPE_ITEM_CREATE));
        // Marks both rows, one press each, before the order is given with the other key.
        for (int i = 0; i < 2; i++)
        {
            window.select_ = i;
            Press(window, Canvas.KEY_SELECT);
        }
        Press(window, Canvas.KEY_USER2);
        Press(window, Canvas.KEY_USER2);
        Assert.Equal((left, made), (Game.GetStudyPoint(0), (workshop.IsCreating(Purse) ? 1 : 0) + (workshop.IsCreating(Lemonade) ? 1 : 0)));
    }

    [Fact]
    public void Prizes_of_one_kind_are_added_up_and_the_tables_stay_as_they_are()
    {
        // Rows are joined when all but their last number agree, and the last numbers are added:
        // 100 and 50 of kind 8 give 150, and 1 and 4 of item 2 give 5. Kind 10 differs in its
        // second number and stays apart, and the two equal rows of kind 49 stay two. The order is
        // that of the first appearance.
        int[][] prizes = [[8, 100], [36, 2, 1], [8, 50], [36, 3, 1], [36, 2, 4], [10, 0, 5], [10, 1, 5], [49, 7, 1, 5], [49, 7, 1, 5]];
        var merged = TrophyPrizes.Merge(prizes);
        Assert.Equal([[8, 150], [36, 2, 5], [36, 3, 1], [10, 0, 5], [10, 1, 5], [49, 7, 1, 5], [49, 7, 1, 5]], merged);
        // The sum must not be written into the row that was passed in, because that row belongs to
        // the table.
        Assert.Equal([8, 100], prizes[0]);
    }

    [Fact]
    public void A_trophy_pays_once()
    {
        town_.State.MoneyMax = 1000;
        town_.State.Money = 0;
        Town.Data.townRankData = RuleState.Rows(new TownRankData { level = 1 });
        Town.Data.trophyData = RuleState.Rows(new TrophyData { subject = "a", clearReward = [[8, 20]], state_ = BaseData.STATE_FOUND }, new TrophyData { subject = "b", findCond = [[1, 1, 99]] });
        var window = Open(new SubForm(SubForm.TYPE_TROPHY));
        // Picks the same row twice. With room for 1000, a second payment would show as 40 instead
        // of 20.
        for (int i = 0; i < 2; i++)
        {
            window.select_ = 0;
            Press(window, Canvas.KEY_SELECT);
        }
        Assert.Equal((20, true), (Game.GetMoney(), Town.Data.trophyData[0].IsComplete));
    }

    /// <summary>
    /// A running id of -1 means no mission, and an answer of -1 means that no question is expected.
    /// With mission 1 running, a yes to row 0 stores 0, and a no leaves 1.
    /// </summary>
    [Theory]
    [InlineData(-1, false, 1, 0)]
    [InlineData(1, false, 1, 0)]
    [InlineData(1, false, 0, 1)]
    [InlineData(0, false, -1, 0)] // it is running: nothing is asked
    [InlineData(-1, true, -1, -1)] // it is done
    public void A_mission_is_taken_on_when_the_player_agrees(int running, bool done, int answer, int result)
    {
        Town.Data.missionData = RuleState.Rows(new MissionData { name = "a", open_ = true, complete_ = done, condTarget = -1 }, new MissionData { name = "b", open_ = true, condTarget = -1 });
        Game.SetSaveI(AppData.SAVEI_CHALLENGE_MISSION_ID, running);
        var window = Open(SubForm.MakeMission());
        window.select_ = 0;
        Press(window, Canvas.KEY_SELECT);
        Assert.Equal(answer == -1, window.dialog_ == null);
        if (answer != -1)
            Answer(window, answer);
        Assert.Equal(result, Game.GetSaveI(AppData.SAVEI_CHALLENGE_MISSION_ID));
    }
}
