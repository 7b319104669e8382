namespace Town;

/// <summary>What a finished research has brought. From the moment it is taken, all of it belongs to the town.</summary>
public sealed class ResearchResult
{
    const int VisitorSpeed = 1;

    /// <param name="IsNew">The first of its kind.</param>
    /// <param name="IsUnlocked">It lets the buildings of its kind rise further.</param>
    /// <param name="Stock">How many the player has since.</param>
    public readonly record struct Find(MapChipData Chip, bool IsNew, bool IsUnlocked, int Stock);

    readonly List<Find> finds_ = [];

    ResearchResult(ShopData? offer) => Offer = offer;

    /// <summary>What was researched; null for an offer that is gone from the shop.</summary>
    public ShopData? Offer { get; }

    public IReadOnlyList<Find> Finds => finds_;

    /// <summary>Who has come along, one of the types of <see cref="HappeningSlotData"/>; −1 for nobody.</summary>
    public int Visitor { get; private set; } = -1;

    /// <summary>Empties a slot whose research is done.</summary>
    /// <returns>Null for a slot that is empty or still at work.</returns>
    public static ResearchResult? Take(int slot)
    {
        if (!IndustyStackSystem.IsSetting(slot) || !IndustyStackSystem.IsOpen(slot))
            return null;
        long[] research = IndustyStackSystem.GetInsustyStack(slot)!;
        IndustyStackSystem.SetEmpty(slot);
        var result = new ResearchResult(SpritePart.At(Data.shopData, (int)research[IndustyStackSystem.INDUSTY_KEY_DATAID]));
        for (int key = IndustyStackSystem.INDUSTY_KEY_FAC1; key <= IndustyStackSystem.INDUSTY_KEY_FAC3 && key < research.Length; key++)
            if (SpritePart.At(Data.mapChipData, (int)research[key]) is { } chip)
                result.Add(chip);
        if (research.Length > IndustyStackSystem.INDUSTY_KEY_EX_VAL)
            result.Invite((int)research[IndustyStackSystem.INDUSTY_KEY_EX_VAL]);
        return result;
    }

    void Add(MapChipData chip)
    {
        bool isNew = !chip.isFound, wasLocked = chip.IsLockShopLevel();
        chip.AddStock(1, false);
        finds_.Add(new(chip, isNew, wasLocked != chip.IsLockShopLevel(), chip.GetStock()));
    }

    /// <summary>A visitor walks about in the town for some days. One at a time is enough.</summary>
    void Invite(int visitor)
    {
        var game = AppData.GetInstance();
        if ((uint)visitor >= (uint)HappeningSlotData.IMAGE_LIST.Length || game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA) != -1 || World.world.map is not { } map)
            return;
        Visitor = visitor;
        var figure = World.world.CreateHappeningChara(HappeningSlotData.IMAGE_LIST[visitor], AppData.Random(map.width) * map.stepX, AppData.Random(map.height) * map.stepZ,
            VisitorSpeed, VisitorSpeed, Define.HAPPENING_CHARA_TIME);
        game.SetSaveL(AppData.SAVEL_HAPPENING_CHARA_ENT_ID, figure.id);
        game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA, visitor);
        game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME, Define.HAPPENING_CHARA_TIME);
        game.FirstExecuteEvent(HappeningSlotData.FIRST_EVENT_LIST[visitor], true, -1, -1);
    }
}
