namespace Town;

/// <summary>The town's facilities with one figure each. The player turns to another figure, sorts by it, or goes and looks at a facility.</summary>
[WindowKindOf(SubForm.TYPE_INDUSTRY_INFO_LIST)]
public sealed class IndustryListWindow : WindowKind
{
    const int LandValue = 0, Price = 1, Profit = 2, Upkeep = 3, Visitors = 4, Equipment = 5;
    const int Rows = 10, RowWidth = 208, RowHeight = 14, ListHeight = Rows * RowHeight;
    const int KindIcon = 170, Lock = 136;
    const int DescribedRows = 13, FigureHeight = 14, SlotPitch = 15;
    const int ScrollFrames = 5, SitesPerPoint = 10;

    static readonly string[] headings_ = ["地価", "商品価格", "年間利益", "維持費", "累計来客数", "装備"];

    static readonly (int Line, int Fill) closed_ = (Rgb(0x677377), Rgb(0x718485)), free_ = (Rgb(0xA3AFB3), Rgb(0xADB6B7)), used_ = (Rgb(0xC1D8E0), Rgb(0xD4F8FA));

    /// <summary>A facility and what its line shows.</summary>
    sealed class Row(Entity building)
    {
        public Entity Building => building;
        public MapChipData Kind { get; } = building.mapChip.GetData();
        public string Level { get; } = "Lv." + NumberTexts.Of(building.mapChip.GetData().level_);
        public Figure Shown { get; set; } = new("", 0, 0);
    }

    readonly record struct Figure(string Text, int Color, long Key);

    List<Row> rows_ = [];
    string title_ = "", count_ = "", sum_ = "";

    /// <summary>The facility beside the list, with its figures of all pages.</summary>
    Row? described_;
    readonly Figure[] figures_ = new Figure[Equipment];
    bool smallestFirst_, showsCursor_;

    static int Rgb(int color) => Graphics.GetColorOfRGB(color >> 16, color >> 8 & 255, color & 255);

    public override void Init()
    {
        Form.select_ = -1;
        showsCursor_ = false;
        described_ = null;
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
            row.Shown = Measure(row, page);
    }

    static Figure Measure(Row row, int page)
    {
        var building = row.Building;
        switch (page)
        {
            case LandValue when Get(Param.LandPrices) is { } price:
                return Show(price, AppData.YEN(price));
            case Price when Get(Param.BuyPrice) is { } price:
                price += BuildingSystem.CalcAddProductPrice(building);
                return Show(price, AppData.YEN(price) + (AppData.IsLanguageEnglish() ? "+" : "～"));
            case Profit when Get(Param.YearlyProfit) is { } profit:
                return profit > 0 ? new("+" + AppData.YEN(profit), AppData.ColorBlue, profit) : Show(profit, AppData.YEN(profit));
            case Upkeep:
                return new(AppData.YEN(MapChipData.GetMonthlyCost(building)), AppData.ColorBlack, MapChipData.GetMonthlyCost(row.Kind.id, row.Kind.level_));
            case Visitors when Get(Param.VisitTotal) is { } visitors:
                return Show(visitors, Language.LT("<0>人", visitors)!);
            default:
                return new("", AppData.ColorBlack, page == Equipment ? building.building.equipItem.Count : 0);
        }

        int? Get(int parameter) => building.hasParameter ? building.parameter.paramSet.Get(parameter)?.value : null;

        static Figure Show(int value, string text) => new(text, value < 0 ? AppData.ColorRed : AppData.ColorBlack, value);
    }

    /// <summary>Until one is marked, the first of the list is described.</summary>
    void Describe()
    {
        var row = rows_.ElementAtOrDefault(Math.Max(Form.select_, 0));
        if (row == described_)
            return;
        described_ = row;
        for (int page = 0; row != null && page < figures_.Length; page++)
            figures_[page] = Measure(row, page);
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
        Describe();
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
        if (rows_.TrueForAll(row => row.Shown.Key == rows_[0].Shown.Key))
            return;
        rows_ = [.. rows_.OrderBy(static row => row.Shown.Key)];
        if (!smallestFirst_)
            rows_.Reverse();
        smallestFirst_ = !smallestFirst_;
    }

    public override void Draw(Graphics g)
    {
        Form.GrowForList(1, Rows, Math.Max(rows_.Count, DescribedRows), details: rows_.Count > 0);
        Form.scrollList_?.SetListAreaHeightMax(ListHeight + Form.GrownHeight);
        if (!Form.DrawWindow(g, title_, 1, 0))
            return;
        Form.DrawArrowLR(g, 14, 154, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        Form.DrawGrownBox(g, 3);
        if (rows_.Count == 0)
        {
            g.DrawFitted("建築されている産業はありません", 18, 106, 204, AppData.ColorBlack, Centre);
            return;
        }
        g.DrawFitted("名前", 18, 37, 60, AppData.ColorBlack);
        g.DrawFitted(headings_[Form.page_], 138, 37, 84, AppData.ColorBlack, Centre);
        Form.DrawScrollList(g, 16, 48, false);
        bool isNetTown = GameForm.IsNetMode();
        int bottom = Form.winH_ - 15;
        g.DrawFitted(isNetTown ? "建築数ﾎﾞｰﾅｽ" : "維持費", 16, bottom, isNetTown ? 72 : 44, AppData.ColorBlue);
        g.DrawFitted(sum_, isNetTown ? 92 : 64, bottom, isNetTown ? 64 : 92, AppData.ColorBlack);
        g.DrawFitted(count_, 224, bottom, -64, AppData.ColorBlue, Right);
        if (Form.HasDetails && described_ != null)
            DrawDetails(g, described_);
    }

    /// <summary>All that the pages tell of the marked facility, below its picture.</summary>
    void DrawDetails(Graphics g, Row row)
    {
        var (width, height) = Form.PushDetailsBox(g, 3);
        int y = height - FigureHeight * headings_.Length - 2;
        g.DrawFitted(row.Kind.name, 6, 10, width - 12, AppData.ColorBlack, Centre);
        g.ClipRect(2, 18, width - 4, y - 38, true);
        Form.DrawWidthFitMapchipImage(g, width / 2, y - 22, row.Kind.id, width / 2, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
        g.PopClip();
        g.PushFont(10);
        g.DrawFitted(row.Kind.text, 4, y - 10, width - 8, AppData.ColorDarkGray, Centre);
        for (int page = 0; page < headings_.Length; page++, y += FigureHeight)
        {
            g.DrawFitted(headings_[page], 8, y + 7, 70, AppData.ColorBlue);
            if (page == Equipment)
                DrawSlots(g, row, width - 6 - SlotPitch * (row.Kind.getBuildingData()!.equipSlotOpen_?.Length ?? 0), y);
            else
                g.DrawFitted(figures_[page].Text, width - 8, y + 7, -90, figures_[page].Color, Right);
        }
        g.PopFont();
        g.PopOrigin();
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
            g.DrawFitted(row.Shown.Text, x + 205, y + 7, -72, row.Shown.Color, Right);
        }
        g.PopFont();
        if (showsCursor_ && index == Form.select_)
            Form.DrawCursorRect(g, x, y, RowWidth, RowHeight);
    }

    void DrawSlots(Graphics g, Row row, int x, int y)
    {
        var items = row.Building.building.equipItem;
        bool[] slots = row.Kind.getBuildingData()!.equipSlotOpen_ ?? [];
        for (int i = 0; i < slots.Length; i++, x += SlotPitch)
        {
            var item = slots[i] && i < items.Count ? SpritePart.At(Data.itemData, items[i]) : null;
            var (line, fill) = !slots[i] ? closed_ : item == null ? free_ : used_;
            Lib.FillBox2(g, x, y, 14, 14, line, fill);
            if (item != null)
                Game.DrawItemIcon(g, item.resNum, x + 1, y + 1, ResourceManagerExtension.TopLeft, 50);
        }
    }
}
