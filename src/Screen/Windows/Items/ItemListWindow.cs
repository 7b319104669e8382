namespace Town;

/// <summary>The player's items, on pages by what they are for. Who opens the window decides which of them can be used.</summary>
[WindowKindOf(SubForm.TYPE_ITEM_LIST)]
public sealed partial class ItemListWindow : WindowKind
{
    // What the window was opened for.
    internal const int Town = 0, Resident = 1, Equip = 2, Look = 3, LevelUp = 4;

    const int TownPage = 0, ResidentPage = 1, EquipmentPage = 2, LegendPage = 3;
    const int Columns = 5, WideColumns = 3, Rows = 3;
    const int FirstLookEvent = 64, EquipSound = 18, BuildersBusy = 5;

    static readonly int[] categories_ = [ItemData.CATEGORY_GAME, ItemData.CATEGORY_ITEM, ItemData.CATEGORY_EQUIP, ItemData.CATEGORY_LEGEND];

    readonly List<ItemData> items_ = [];
    int shownPage_, longestPage_;

    ItemData? Selected => (uint)Form.select_ < (uint)items_.Count ? items_[Form.select_] : null;
    Entity? Target => Form.entity_.IsAlive() ? Form.entity_ : null;

    public override void Init()
    {
        longestPage_ = categories_.Max(static category => Data.itemData.Count(item => IsListed(item, category)));
        ListItems();
        if (Form.mode_ == Town)
            Game.FirstExecuteEvent(FirstLookEvent, false, -1, -1);
    }

    void ListItems()
    {
        shownPage_ = Form.page_;
        Form.select_ = -1;
        items_.Clear();
        foreach (var item in Data.itemData)
            if (IsListed(item, categories_[shownPage_]))
                items_.Add(item);
        Form.scrollList_ = new ScrollList(Columns, Rows, items_.Count, items_.Count, ItemTile.Height, 2, GameView.VALUE_SELECT, 1)
            .SetElementSize(ItemTile.Width, ItemTile.Height)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawItem;
    }

    static bool IsListed(ItemData? item, int category) => item is { isUnfound: false } && item.category == category;

    public override void Update()
    {
        if (Form.SelectInList(hasPages: true) is not 0 and var turn)
            TurnPage(turn);
        if (Form.page_ != shownPage_)
            ListItems();
        if (Selected is not { stock_: > 0 } item || !CanUse(item) || !Keys.CheckKeyPulse(Canvas.KEY_SELECT | Canvas.KEY_USER1 | Canvas.KEY_USER2 | Canvas.KEY_USER3))
            return;
        if (Form.mode_ == Equip)
            EquipBuilding(item, Target!);
        else if (item.effectType == ItemData.EFFECT_TYPE_JOB_CHANGE)
            Form.Push(SubForm.MakeJobList(Target!));
        else if (Form.mode_ == LevelUp && !BuildingSystem.CheckEnableNewConstruction())
            Game.Push(SubForm.MakeDialog(BuildersBusy, Language.LT("同時に工事出来るのは<0>軒までです。<br>完成してからに利用しましょう。", BuildingSystem.GetCurrentConstructMax())!, "了解", 0,
                "メッセージ", null, DialogWindow.UsualFontSize, false));
        else if (item.Check(ItemData.FLAG_MULTI_SELECT) && item.stock_ >= 2)
            Form.Push(SubForm.CreateItemUseNumSelect(item), count => Use(item, count));
        else
            Use(item, 1);
    }

    /// <summary>The arrows beside the title lead to the other part. The keyboard leads from tab to tab.</summary>
    void TurnPage(int turn)
    {
        if (!Keys.CheckPhysicalKey())
        {
            Form.page_ = Form.page_ == LegendPage ? TownPage : LegendPage;
            return;
        }
        int pages = HasTwoParts ? categories_.Length : LegendPage;
        Form.page_ = (Form.page_ + pages + turn) % pages;
    }

    /// <summary>Whether the item is of any use here.</summary>
    bool CanUse(ItemData item) => Form.mode_ switch
    {
        Town => item.category == ItemData.CATEGORY_GAME && item.effectType is not (0 or ItemData.EFFECT_TYPE_BUILDING_LVUP),
        Resident => item.category == ItemData.CATEGORY_ITEM && Target is { hasHuman: true },
        Equip => item.category == ItemData.CATEGORY_EQUIP && Target is { hasBuilding: true },
        LevelUp => item.effectType == ItemData.EFFECT_TYPE_BUILDING_LVUP && Target != null,
        _ => false,
    };

    void Use(ItemData item, int count)
    {
        if (count < 1)
            return;
        bool used = Form.mode_ == Resident ? ItemUse.OnResident(item, count, Target!, out int spent, out string refusal) : ItemUse.InTown(item, count, Target, out spent, out refusal);
        if (!used)
            Form.Push(refusal);
        else if (spent < count)
            Form.Push(Language.LT("<0>個中<1>個余りました。", $"{count}\t{count - spent}")!);
        Form.select_ = -1;
    }

    void EquipBuilding(ItemData item, Entity building)
    {
        int before = ValueOf(building, item);
        if (!ItemSlots.Fill(building, item.id))
            return;
        int after = ValueOf(building, item);
        string text = Language.LT("<0>をセットしました。", item.name)!;
        if (ParameterOf(item) is not -1 and var parameter)
            text += after == before ? AppData.LT("<br>効果がなかった。") : $"<br>{AppData.LT(Param.Names[parameter])} {Write(after)}  +{Write(after - before)}";
        Form.formMan_.Push(SubForm.MakeMessageDialog(text, EquipSound));
        Form.Pop();

        string Write(int value) => parameter == Param.Popularity ? NumberTexts.Of(value) : AppData.YEN(value);
    }

    /// <summary>What the equipment raises, or −1 for what can't be seen at once.</summary>
    static int ParameterOf(ItemData item) => item.effectType switch
    {
        ItemData.EFFECT_TYPE_EQP_LAND_UP => Param.LandPrices,
        ItemData.EFFECT_TYPE_EQP_POP_UP => Param.Popularity,
        ItemData.EFFECT_TYPE_EQP_PRICE_UP => Param.BuyPrice,
        _ => -1,
    };

    static int ValueOf(Entity building, ItemData item)
    {
        int parameter = ParameterOf(item);
        int value = building.hasParameter && parameter != -1 ? building.parameter.paramSet.Get(parameter)?.value ?? 0 : 0;
        return parameter == Param.BuyPrice ? value + BuildingSystem.CalcAddProductPrice(building) : value;
    }
}
