namespace Town;

/// <summary>The trios of things that are more together than alone: those the player knows, and those still to find.</summary>
[WindowKindOf(SubForm.TYPE_EXPERT_SHOP_LIST)]
public sealed class CombinationWindow : WindowKind
{
    const int DiscoveryCost = 50;
    const int OnGround = Graphics.ANCHOR_BOTTOM;
    const int PageMiddle = 120, Lines = 10, LineWidth = 180, LineHeight = 14;

    readonly List<CombinationData> pages_ = [];
    readonly Dictionary<int, int> standing_ = [];
    readonly List<string> effects_ = [];
    string title_ = "", standingText_ = "";

    CombinationData? Page => (uint)Form.page_ < (uint)pages_.Count ? pages_[Form.page_] : null;

    public override void Init()
    {
        standing_.Clear();
        foreach (var (_, combination) in LandParameterSystem.GetCombinationData())
            standing_[combination.dataId] = standing_.GetValueOrDefault(combination.dataId) + 1;
        pages_.Clear();
        // What is found while the window is open keeps its page.
        pages_.AddRange(Data.combinationData.Where(static record => record is not null && (record.isFound || !record.Check(CombinationData.FLAG_INIT_HIDDEN)))
            .OrderBy(static record => record.isFound ? 0 : 1).ThenByDescending(static record => record.orderNum));
        Form.scrollList_ = new ScrollList(1, Lines, pages_.Count, pages_.Count, LineHeight, 0, GameView.VALUE_SELECT).SetElementSize(LineWidth, LineHeight);
        Form.ScrollListElementRender = DrawName;
        Show(0);
    }

    void Show(int page)
    {
        Form.page_ = Form.select_ = page;
        Form.scrollList_?.Show(page * LineHeight, LineHeight);
        title_ = Language.LT("専門街辞典 <0>/<1>", $"{page + 1}\t{pages_.Count}")!;
        effects_.Clear();
        if (Page is not { } record)
            return;
        foreach (int[] effect in record.effects)
            if (effect[CombinationData.EFFECTS_KEY_TYPE] > 0)
                effects_.Add(Language.LT("<0> アップ", CombinationData.GetEffectText(effect, true))!);
        int count = standing_.GetValueOrDefault(record.id);
        standingText_ = count > 0 ? Language.LT("現在街に<0>個存在しています", count)! : AppData.LT("この街に存在していません");
    }

    public override void Update()
    {
        Form.frame_++;
        if (Form.dialog_ is { } question)
        {
            Form.dialog_ = null;
            if (question.result_ == SubForm.ButtonResultYes && Page is { isUnfound: true } found)
            {
                found.Find(true);
                Game.AsyncSaveGame();
            }
        }
        if (Page is not { } record)
            return;
        if (Form.HasDetails)
            Form.SelectInList();
        int turn = (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : 0) - (Keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? 1 : 0);
        if (turn != 0)
            Show((Form.page_ + turn + pages_.Count) % pages_.Count);
        else if (Form.select_ != Form.page_)
            Show(Form.select_);
        else if (!GameForm.IsNetMode() && record.isUnfound && Keys.CheckKeyPulse(Canvas.KEY_USER1))
        {
            Form.dialog_ = SubForm.MakeDaiyaRecoverDialog(SubForm.DAIA_DIALOG_TYPE_NORMAL, Language.LT("<0><1>個で発見しますか", $"{AppData.LT("ダイヤ")}\t{DiscoveryCost}")!,
                DiscoveryCost, SubForm.ButtonHaiIIe, 0, "メッセージ", 0);
            Form.Push(Form.dialog_);
        }
    }

    public override void Draw(Graphics g)
    {
        Form.GrowForList(1, Lines, Lines, details: pages_.Count > 1);
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        if (pages_.Count > 1)
            Form.DrawArrowLR(g, 14, 174, 64, Graphics.ANCHOR_MIDDLE, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, TouchOption.FLAG_TOP_PRIORITY, 1);
        SubForm.DrawWndBox(g, 3);
        if (Page is { isUnfound: false } record)
            DrawKnown(g, record);
        else
            DrawUnknown(g);
        if (!Form.HasDetails)
            return;
        Form.PushDetailsBox(g, 3);
        Form.DrawScrollList(g, 4, 1, false);
        g.PopOrigin();
    }

    /// <summary>In a wide window all names stand beside the page. Those that stand in the town are blue.</summary>
    void DrawName(Graphics g, int index, int x, int y)
    {
        var record = pages_[index];
        if (index == Form.page_)
            g.FillRect(x, y, LineWidth, LineHeight, Plate.Yellow);
        g.PushFont(10);
        g.DrawFitted(record.isUnfound ? "????" : record.name, x + 6, y + 7, LineWidth - 12,
            record.isUnfound ? AppData.ColorGray : standing_.ContainsKey(record.id) ? AppData.ColorBlue : AppData.ColorBlack);
        g.PopFont();
    }

    void DrawKnown(Graphics g, CombinationData record)
    {
        TextLayout.Draw(g, record.name, 15, 29, 128, 16, AppData.ColorBlack, 0, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        if (record.isNew)
            Game.resCom_?.DrawSebEx(g, 4, 20, NewMark, Form.frame_);
        record.deleteNew_ = true;
        int[] members = record.targetIds;
        bool complete = true;
        for (int i = 0; i < members.Length; i++)
            if (SpritePart.At(Data.mapChipData, members[i]) is { } member)
            {
                complete &= member.isFound;
                DrawMember(g, member, 18 + 68 * i);
            }
        g.DrawString(AppData.LT(complete ? "建築可能" : "現在建築不可"), 184, 31, Centre, complete ? AppData.ColorBlue : AppData.ColorRed);
        for (int i = 0; i < effects_.Count; i++)
            g.DrawString2(effects_[i], PageMiddle, 158 + 14 * i, Centre, AppData.ColorBlack);
        g.DrawString(standingText_, PageMiddle, 196, Centre, AppData.ColorBlue);
    }

    void DrawMember(Graphics g, MapChipData member, int x)
    {
        g.PushFont(9);
        TextLayout.Draw(g, member.name, x, 52, 68, 24, member.isFound ? AppData.ColorBlue : AppData.ColorRed, 1, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        g.PopFont();
        g.ClipRect(x, 76, 68, 78, true);
        Form.DrawWidthFitMapchipImage(g, x + 34, 150, member.id, 58, Centre | OnGround, false, 0);
        g.PopClip();
    }

    void DrawUnknown(Graphics g)
    {
        g.DrawString("????", 120, 31, Centre, AppData.ColorBlack);
        for (int i = 0; i < 3; i++)
            g.DrawString("???", 52 + 68 * i, 98, Centre, AppData.ColorGray);
        g.DrawString(AppData.LT("まだ発見されていません"), PageMiddle, 166, Centre, AppData.ColorGray);
        if (!GameForm.IsNetMode())
            g.DrawFitted("建てるときの★がヒントです", PageMiddle - 100, 138, 200, AppData.ColorBlue, Centre);
        if (!GameForm.IsNetMode() && Page != null)
            SubForm.DrawButton(g, Language.LT("<pic=daia><0>で発見", DiscoveryCost)!, 71, 190, 94, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1,
                TouchOption.Create().Margin(10, 10, 10, 10));
    }
}
