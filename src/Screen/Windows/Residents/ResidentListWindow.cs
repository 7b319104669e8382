namespace Town;

/// <summary>The register of all residents: five pages of facts in eight orders. A resident leads to its home.</summary>
[WindowKindOf(SubForm.TYPE_RESIDENT_LIST)]
public sealed partial class ResidentListWindow : WindowKind
{
    const int Money = 0, Homes = 1, Abilities = 2, Love = 3, Wealth = 4, Pages = 5;
    const int Lines = 7, AnnounceFrames = 30;

    /// <summary>Lasts until the game ends.</summary>
    static int order_;

    readonly List<RegisterEntry> entries_ = [];
    string[] titles_ = [];
    string capacity_ = "", sorting_ = "";
    (string Name, string Value)[][] averages_ = [];
    int frame_;
    bool showsCursor_;

    /// <summary>The player may have changed a resident in the window that this one opened.</summary>
    bool isStale_;

    /// <summary>The residents as they are listed.</summary>
    public IEnumerable<Entity> Listed => entries_.Select(static entry => entry.Facts.Person);

    public override void Init()
    {
        frame_ = 0;
        showsCursor_ = false;
        Form.page_ = Money;
        List();
        Form.scrollList_ = new ScrollList(1, Lines, entries_.Count, entries_.Count, ResidentRow.Height, 1, GameView.VALUE_SELECT, 4)
            .SetElementSize(ResidentRow.Width, ResidentRow.Height)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
    }

    void List()
    {
        isStale_ = false;
        entries_.Clear();
        var residents = HumanSystem.GetResidentsByChara();
        entries_.AddRange(ResidentOrder.Sort(HumanSystem.EnumerateHumans(), order_).Select(person => new RegisterEntry(person, residents)));
        titles_ = [.. Enumerable.Range(1, Pages).Select(page => Language.LT("住民表 <0>人  <1>/5", $"{entries_.Count}\t{page}")!)];
        capacity_ = Language.LT("最大 <0>人まで<br>街に住めます", Game.GetSaveI(AppData.SAVEI_TOWN_CAPACITY))!;
        sorting_ = $"{Language.LT("並び <br>")}{Language.LT(ResidentOrder.NameOf(order_))} {order_ + 1}/{ResidentOrder.Count}";
        averages_ = Summarize();
        Form.scrollList_?.SetElementsNum(entries_.Count);
        Form.scrollList_?.SetElementsMaxNum(entries_.Count);
    }

    /// <summary>The averages below the pages about money and homes.</summary>
    (string Name, string Value)[][] Summarize()
    {
        int[] prices = [.. entries_.Where(static entry => entry.Facts.Home is { hasMapChip: true } home && home.mapChip.GetData().type == MapChipData.TYPE_HOUSE)
            .Select(static entry => entry.Facts.ValueOfHome(Param.LandPrices) ?? 0)];
        return
        [
            [("給料平均", Average(entries_.Select(static entry => entry.Facts.Wage))),
                ("貯金平均", Average(entries_.Select(static entry => entry.Facts.Person.parameter[Param.PocketMoney].value)))],
            [("地価平均", Average(prices)), ("地価最高", AppData.YEN(prices.DefaultIfEmpty().Max()))],
        ];

        static string Average(IEnumerable<int> values) => AppData.YEN((long)values.DefaultIfEmpty().Average());
    }

    public override void Update()
    {
        if (isStale_)
            List();
        frame_++;
        int before = Form.select_, turn = Form.SelectInList(hasPages: true);
        showsCursor_ |= Form.select_ != before;
        if (turn != 0)
            Form.page_ = (Form.page_ + Pages + turn) % Pages;
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && (uint)Form.select_ < (uint)entries_.Count)
        {
            isStale_ = true;
            Form.Push(SubForm.MakeHouseLife(entries_[Form.select_].Facts.Person));
        }

        if (!Game.IsPushSoftLabel(AppData.SOFT_SORT))
            return;
        order_ = (order_ + 1) % ResidentOrder.Count;
        frame_ = AnnounceFrames;
        List();
        Form.scrollList_?.ResetScroll();
    }
}
