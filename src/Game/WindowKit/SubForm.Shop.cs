namespace Town;

public partial class SubForm
{
    const int EventResearchStarted = 57;
    const int RareVisitorRank = 20;

    /// <summary>What a research may find, and what it costs.</summary>
    /// <param name="data">The offers of its group; the window pages through them.</param>
    public static SubForm MakeIndustrySelectDetail(IReadOnlyList<ShopData> data, int index) => new(TYPE_INDUSTRY_SELECT_DETAIL) { arg_ = data, page_ = index };

    /// <summary>Sells an offer that is delivered at once.</summary>
    public static SubForm MakeBuyIndustry(ShopData shop) => new(TYPE_BUY_INDUSTRY) { shopData_ = shop };

    /// <summary>Presents a new offer.</summary>
    public static SubForm MakeShopAnnounce(ShopData shop) => new(TYPE_SHOP_ANNOUNCE) { shopData_ = shop };

    /// <summary>What a research slot has found.</summary>
    public static SubForm MakeIndustryDiscover(int number) => new(TYPE_INDUSTRY_DISCOVER) { value1_ = number };

    /// <summary>The stock of items, for a use of them.</summary>
    /// <param name="mode">1 for a resident, 2 and 4 for a building, 3 for legendary things.</param>
    public static SubForm MakeItemList(int mode, Entity? entity) => new(TYPE_ITEM_LIST) { mode_ = mode, entity_ = entity, page_ = mode is 1 or 2 or 3 ? mode : 0 };

    /// <summary>Starts the research of an offer's industry in a free slot. The caller has paid.</summary>
    /// <param name="dialog">Also saves, and tells how long it takes.</param>
    public static void IndustryBuyExe(int insertNum, ShopData data, bool dialog)
    {
        var game = AppData.GetInstance();
        int seconds = GetResearchSeconds(data);
        data.BuyExe();

        var finds = Lib.Shuffle(new List<int>(data.facilityList));
        int count = Lib.Hits(4) ? 3 : 1;
        if (Lib.Hits(20))
            count = 2;
        if (count == 1 && data.costType is ShopData.COST_TYPE_DIA or ShopData.COST_TYPE_VELTA_POINT && Lib.Hits(75))
            count = 2;
        IndustyStackSystem.AddIndustyStack(
            insertNum, [game.GetTime() + seconds, data.id, finds[0], count >= 2 ? finds[1] : -1, count == 3 ? finds[2] : -1, ChooseVisitor(game, data)]);
        if (!dialog)
            return;

        game.SetAutoSave();
        game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN2);
        game.Push(MakeDialog(
            TellResearchTime("産業の研究開始!<br>あと <0><1>分<2>で完成予定", seconds),
            AppData.LT("了解"), 0, AppData.LT("メッセージ"), 12, false));
        game.FirstExecuteEvent(EventResearchStarted, true, -1, -1);
    }

    /// <summary>How long the next research of an offer takes; a pass halves it.</summary>
    public static int GetResearchSeconds(ShopData offer) =>
        AppData.GetInstance().IsEnabledGoldPass() ? Math.Max(offer.CostTimeSec - (offer.CostTimeSec / 2), 1) : offer.CostTimeSec;

    /// <param name="text">Its placeholders take the hours, the minutes and the seconds.</param>
    public static string TellResearchTime(string text, int seconds)
    {
        string hours = seconds >= 3600 ? Language.LT("<0>時間", $"{seconds / 3600}")! : "";
        string rest = seconds % 60 > 0 ? Language.LT("<0>秒", $"{seconds % 60}")! : "";
        return Language.LT(text, $"{hours}\t{seconds % 3600 / 60}\t{rest}")!;
    }

    /// <summary>Who comes along with the result; one visitor at a time is enough.</summary>
    static int ChooseVisitor(AppData game, ShopData data)
    {
        if (game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA) != -1)
            return -1;
        if (game.debugForceHappeningChara != -1)
            return game.debugForceHappeningChara;
        if (Lib.Hits(data.angelApperRate))
            return 0;
        if (Lib.Hits(data.miniAngelApperRate))
        {
            bool isRare = Lib.CheckLength(Data.eventData, AppData.EVENT_FIRST_MINI_ANGEL) && Data.eventData[AppData.EVENT_FIRST_MINI_ANGEL].isExecuted
                && game.GetSaveI(AppData.SAVEI_TOWN_RANK) >= RareVisitorRank && Lib.Hits(10);
            return isRare ? 3 : 1;
        }
        return Lib.Hits(data.devilApperRate) ? 2 : -1;
    }
}
