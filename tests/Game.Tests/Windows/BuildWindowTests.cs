/*
 * Checks which map chips the build window lists, their order, and what the keys do there. The
 * constructor resets the world, sizes the view, adds the systems and fills Town.Data with made-up
 * chips before a window is opened, since the lists are built from those records. The window keeps
 * its lists in aryList_ by list group, and the tests read them directly.
 */
namespace Town.Tests;

/// <summary>What the catalogue offers, and in which order.</summary>
public sealed class BuildWindowTests : IDisposable
{
    /// <summary>
    /// Each number is the id of a chip and also its index in the table.
    /// </summary>
    const int Meadow = 1, Bench = 2, Fountain = 3, Lamp = 4, Hidden = 5, Statue = 6, Shop = 7, Pass = 8;

    readonly WindowFixture fixture_ = new();
    readonly Keypad keys_ = new();

    public BuildWindowTests()
    {
        World.ResetWorld();
        GameView.GetInstance().SetSize(240, 400);
        GameFixture.AddSystems();
        GameView.GetInstance().SetScaleRatio(100);
        GameView.GetInstance().SetSize(240, 400); // the catalogue has as many columns as there is room for
        Canvas.GetInstance().CurrentKeypad = keys_;
        // Fills the whole table with plain records, so that no index is empty. Of these, only the
        // ones passed to Offer can be placed.
        var chips = new MapChipData[161];
        for (int i = 0; i < chips.Length; i++)
            chips[i] = new() { id_ = i, dataId = -1, netExDataId = -1, level_ = 1, name = $"{i}" };
        Offer(Meadow, 10, 1);
        Offer(Bench, 30, 0);
        Offer(Fountain, 20, 1);
        Offer(Lamp, 20, 1);
        Offer(Hidden, 90, 1);
        Offer(Statue, 50, 2);
        Offer(Shop, 5, 1);
        Offer(Pass, 1, 1);
        // These lines must follow the calls of Offer, which assigns flag_ and state_ anew and
        // would wipe them out.
        chips[Hidden].state_ = BaseData.STATE_UNFOUND;
        chips[Shop].listGroup = MapChipData.LISTGROUP_BUILDING_L;
        chips[Shop].new_ = true;
        chips[Pass].listGroup = MapChipData.LISTGROUP_ETC;
        chips[Pass].flag_ |= MapChipData.FLAG_GOLD_PASS;
        Town.Data.mapChipData = chips;
        Town.Data.buildingData = [];

        void Offer(int id, int order, int stock)
        {
            chips[id].flag_ = MapChipData.FLAG_PLACABLE;
            chips[id].state_ = BaseData.STATE_FOUND;
            chips[id].orderNum = order;
            chips[id].stock_ = stock;
        }
    }

    public void Dispose()
    {
        // Keypad and world are shared and would otherwise reach into the next test.
        Canvas.GetInstance().CurrentKeypad = null;
        fixture_.Dispose();
        World.ResetWorld();
    }

    [Fact]
    public void What_can_be_had_comes_first_and_stays_where_it_is_while_the_window_lives()
    {
        var window = fixture_.Open(new SubForm(SubForm.TYPE_BUILD));
        // Chips in stock come first, by falling order number: 50, 20, 20, 10, with equal numbers
        // by id. Bench has 30 but no stock and goes last. Hidden is not listed in spite of its 90,
        // because it is unfound.
        int[] order = [Statue, Fountain, Lamp, Meadow, Bench];
        Assert.Equal(order, window.aryList_![0]);
        Assert.Equal([Shop], window.aryList_[MapChipData.LISTGROUP_BUILDING_L]);
        Assert.Equal(5, window.scrollList_!.elementsNum);

        // The stock of the first entry runs out while its window is in use. Closing and
        // initialising the same window keeps the order; a newly opened one sorts afresh and starts
        // with Fountain.
        Town.Data.mapChipData[Statue].stock_ = 0;
        window.Update();
        window.PopAtOnce();
        window.Finish();
        window.Init();
        Assert.Equal(order, window.aryList_[0]);
        Assert.Equal(Fountain, fixture_.Open(new SubForm(SubForm.TYPE_BUILD)).aryList_![0][0]);

        // Of some kinds there is always enough, without any stock.
        Town.Data.mapChipData[Statue].flag_ |= MapChipData.FLAG_HAVE_NO_LIMIT;
        Town.Data.mapChipData[Bench].orderNum = 90;
        // Statue has no stock but no limit either, and stands between the two groups: behind
        // Meadow with its 10, yet ahead of Bench with its 90.
        Assert.Equal([Fountain, Lamp, Meadow, Statue, Bench], fixture_.Open(new SubForm(SubForm.TYPE_BUILD)).aryList_![0]);
    }

    [Fact]
    public void The_arrow_keys_choose_within_the_tab()
    {
        var window = fixture_.Open(new SubForm(SubForm.TYPE_BUILD));
        // Update runs once before the key goes down, so that the press meets a window already in
        // use.
        window.Update();
        window.select2_ = 1;
        keys_.Press(Canvas.KEY_RIGHT);
        keys_.DecideKeyState();
        window.Update();
        Assert.Equal(2, window.select2_);
    }

    [Fact]
    public void What_needs_a_pass_is_not_handed_out_without_one()
    {
        // Pass is the only entry of this tab, so the select key must hit it. It is found and in
        // stock, which leaves the pass flag as the reason to refuse: the window stays and no form
        // is stacked.
        var window = fixture_.Open(new SubForm(SubForm.TYPE_BUILD) { select_ = MapChipData.LISTGROUP_ETC });
        window.Update();
        keys_.Press(Canvas.KEY_SELECT);
        keys_.DecideKeyState();
        window.Update();
        Assert.False(WindowFixture.HasLeft(window));
        Assert.Equal(0, fixture_.Forms.GetTmpStackCount());
    }
}
