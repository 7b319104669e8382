namespace Town;

/// <summary>The town's facilities with one figure each. The player turns to another figure, sorts by it, or goes and looks at a facility.</summary>
[WindowKindOf(SubForm.TYPE_INDUSTRY_INFO_LIST)]
public sealed class IndustryListWindow : WindowKind
{
    const int LandValue = 0, Price = 1, Profit = 2, Upkeep = 3, Visitors = 4, Equipment = 5;
    const int Rows = 10, RowWidth = 208, RowHeight = 14, ListHeight = 138;
    const int KindIcon = 170, Lock = 136;
    const int ScrollFrames = 5, SitesPerPoint = 10;

    static readonly string[] headings_ = ["地価", "商品価格", "年間利益", "維持費", "累計来客数", "装備"];

    static readonly (int Line, int Fill) closed_ = (Rgb(0x677377), Rgb(0x718485)), free_ = (Rgb(0xA3AFB3), Rgb(0xADB6B7)), used_ = (Rgb(0xC1D8E0), Rgb(0xD4F8FA));

    /// <summary>A facility and what its line shows.</summary>
    sealed class Row(Entity building)
    {
        public Entity Building => building;
        public MapChipData Kind { get; } = building.mapChip.GetData();
        public string Level { get; } = "Lv." + NumberTexts.Of(building.mapChip.GetData().level_);
        public string Text { get; set; } = "";
        public int Color { get; set; }
        public long Key { get; set; }
    }

    List<Row> rows_ = [];
    string title_ = "", count_ = "", sum_ = "";
    bool smallestFirst_, showsCursor_;

    static int Rgb(int color) => Graphics.GetColorOfRGB(color >> 16, color >> 8 & 255, color & 255);

    public override void Init()
    {
        Form.select_ = -1;
        showsCursor_ = false;
        rows_.Clear();
        foreach (var building in BuildingSystem.GetBuildingList())
            if (building.mapChip.GetData() is { type: MapChipData.TYPE_BUILDING or MapChipData.TYPE_OFFICE or MapChipData.TYPE_TOURISM_PORTS } kind && kind.hasBuildingData())
                rows_.Add(new(building));
        count_ = Language.LT("建設 <0>軒", rows_.Count)!;
        sum_ = GameForm.IsNetMode() ? WriteBonus() : Language.LT("月 <0>", AppData.YEN(World.world.GetSystem<BuildingSystem>().GetSumExpenses()))!;
        Form.scrollList_ = new ScrollList(1, Rows, rows_.Count, rows_.Count, RowHeight, 0, GameView.VALUE_SELECT)
            .SetElementSize(RowWidth, RowHeight)
            .SetListAreaHeightMax(ListHeight)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
        ShowPage(Form.page_);
    }

    static string WriteBonus()
    {
        int points = BuildingSystem.GetIndustryCount() / SitesPerPoint;
        return points == 0 ? AppData.LT("無し") : Language.LT("+<0>ﾎﾟｲﾝﾄ", points)!;
    }

    void ShowPage(int page)
    {
        Form.page_ = page;
        smallestFirst_ = false;
        title_ = Language.LT("産業一覧 <0> / <1>", $"{page + 1}\t{headings_.Length}")!;
        foreach (var row in rows_)
            Write(row, page);
    }

    static void Write(Row row, int page)
    {
        var building = row.Building;
        (row.Text, row.Color, row.Key) = ("", AppData.ColorBlack, 0);
        switch (page)
        {
            case LandValue when Get(Param.LandPrices) is { } price:
                Show(price, AppData.YEN(price));
                break;
            case Price when Get(Param.BuyPrice) is { } price:
                price += BuildingSystem.CalcAddProductPrice(building);
                Show(price, AppData.YEN(price) + (AppData.IsLanguageEnglish() ? "-" : "～"));
                break;
            case Profit when Get(Param.YearlyProfit) is { } profit:
                Show(profit, (profit > 0 ? "+" : "") + AppData.YEN(profit));
                if (profit > 0)
                    row.Color = AppData.ColorBlue;
                break;
            case Upkeep:
                row.Text = AppData.YEN(MapChipData.GetMonthlyCost(building));
                row.Key = MapChipData.GetMonthlyCost(row.Kind.id, row.Kind.level_);
                break;
            case Visitors when Get(Param.VisitTotal) is { } visitors:
                Show(visitors, Language.LT("<0>人", visitors)!);
                break;
            case Equipment:
                row.Key = building.building.equipItem.Count;
                break;
        }

        int? Get(int parameter) => building.hasParameter ? building.parameter.paramSet.Get(parameter)?.value : null;

        void Show(int value, string text) => (row.Key, row.Text, row.Color) = (value, text, value < 0 ? AppData.ColorRed : AppData.ColorBlack);
    }

    public override void Update()
    {
        int turn = Keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : Keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? headings_.Length - 1 : 0;
        if (Form.scrollList_ is { } list && list.Update(rows_.Count > 0 && turn == 0) != 0)
        {
            Form.select_ = list.GetCursorIndex();
            showsCursor_ = true;
        }
        if (turn != 0)
            ShowPage((Form.page_ + turn) % headings_.Length);
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && (uint)Form.select_ < (uint)rows_.Count)
            GoTo(rows_[Form.select_].Building);
        if (Game.IsPushSoftLabel(AppData.SOFT_SORT))
            Sort();
    }

    void GoTo(Entity building)
    {
        CameraScrollSystem.SetScrollCamera(building.cell.xi, building.cell.yi, ScrollFrames);
        Game.frmGame_?.ChangeState(GameForm.STATE_CAMERA_SCROLL);
        Game.PopAllSubForms();
    }

    /// <summary>The largest first, then the other way round.</summary>
    void Sort()
    {
        if (rows_.TrueForAll(row => row.Key == rows_[0].Key))
            return;
        rows_ = [.. rows_.OrderBy(static row => row.Key)];
        if (!smallestFirst_)
            rows_.Reverse();
        smallestFirst_ = !smallestFirst_;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 1, 0))
            return;
        Form.DrawArrowLR(g, 14, 154, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        SubForm.DrawWndBox(g, 3);
        if (rows_.Count == 0)
        {
            g.DrawFitted("建築されている産業はありません", 18, 106, 204, AppData.ColorBlack, Centre);
            return;
        }
        g.DrawFitted("名前", 18, 37, 60, AppData.ColorBlack);
        g.DrawFitted(headings_[Form.page_], 138, 37, 84, AppData.ColorBlack, Centre);
        Form.DrawScrollList(g, 16, 48, false);
        bool isNetTown = GameForm.IsNetMode();
        g.DrawFitted(isNetTown ? "建築数ﾎﾞｰﾅｽ" : "維持費", 16, 201, isNetTown ? 72 : 44, AppData.ColorBlue);
        g.DrawFitted(sum_, isNetTown ? 92 : 64, 201, isNetTown ? 64 : 92, AppData.ColorBlack);
        g.DrawFitted(count_, 224, 201, -64, AppData.ColorBlue, Right);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = rows_[index];
        var kind = row.Kind;
        g.PushFont(10);
        if (kind.facilityType != MapChipData.FACILITY_TYPE_OTHER)
            Game.DrawScaledSeb(g, x + 2, y, AppData.RSRES_COM, KindIcon, kind.facilityType, 50, -1, -1);
        Game.DrawScaledSeb(g, x + 17, y, AppData.RSRES_COM, RankBadge, kind.getBuildingData()!.rank, 50, -1, -1);
        g.DrawFitted(kind.name, x + 32, y + 7, 62, AppData.ColorBlack);
        if (Form.page_ == Equipment)
            DrawSlots(g, row, x + 132, y);
        else
        {
            g.DrawFitted(row.Level, x + 96, y + 7, 34, AppData.ColorBlack);
            if (kind.IsLockShopLevel())
                Game.DrawSeb(g, x + 105 + 6 * (row.Level.Length - 2), y, AppData.RSRES_COM, Lock, 0, -1, -1);
            g.DrawFitted(row.Text, x + 205, y + 7, -72, row.Color, Right);
        }
        g.PopFont();
        if (showsCursor_ && index == Form.select_)
            Form.DrawCursorRect(g, x, y, RowWidth, RowHeight);
    }

    void DrawSlots(Graphics g, Row row, int x, int y)
    {
        var items = row.Building.building.equipItem;
        bool[] slots = row.Kind.getBuildingData()!.equipSlotOpen_ ?? [];
        for (int i = 0; i < slots.Length; i++, x += 15)
        {
            var item = slots[i] && i < items.Count ? SpritePart.At(Data.itemData, items[i]) : null;
            var (line, fill) = !slots[i] ? closed_ : item == null ? free_ : used_;
            Lib.FillBox2(g, x, y, 14, 14, line, fill);
            if (item != null)
                Game.DrawItemIcon(g, item.resNum, x + 1, y + 1, ResourceManagerExtension.TopLeft, 50);
        }
    }
}
