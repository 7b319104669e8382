namespace Town;

/// <summary>The choices for one of the team's settings.</summary>
public abstract class TeamChoiceWindow : WindowKind
{
    const int Width = 206;

    static readonly int outerLine_ = Graphics.GetColorOfRGB(201, 201, 201), innerLine_ = Graphics.GetColorOfRGB(223, 223, 223);
    static readonly int row_ = Graphics.GetColorOfRGB(241, 241, 241), chosen_ = Graphics.GetColorOfRGB(240, 240, 192);

    (string Name, string Explanation)[] rows_ = [];

    protected abstract string Title { get; }
    protected abstract int RowHeight { get; }
    protected abstract int VisibleRows { get; }
    protected abstract int Count { get; }
    protected abstract int Value { set; }

    protected abstract (string Name, string Explanation) Describe(int index);

    public override void Init()
    {
        Form.select_ = -1;
        rows_ = [.. Enumerable.Range(0, Count).Select(Describe)];
        Form.scrollList_ = new ScrollList(1, VisibleRows, Count, Count, RowHeight, 1)
            .SetElementSize(Width, RowHeight)
            .SetScrollBarOffset(2)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
    }

    public override void Update()
    {
        Form.frame_++;
        Form.SelectInList();
        if (Form.select_ < 0 || !Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        Value = Form.select_;
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (Form.DrawWindow(g, AppData.LT(Title), AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            DrawContent(g);
    }

    protected abstract void DrawContent(Graphics g);

    protected void DrawHead(Graphics g, string text) => g.DrawFitted(text, 15, 38, 210, AppData.ColorBlack, Centre);

    /// <summary>Two people look over the lower edge.</summary>
    protected void DrawFigures(Graphics g, int x, int y)
    {
        g.ClipRect(0, 190, 240, 24, true);
        Game.DrawChara(g, x, y, 38, 0, 37, 100);
        Game.DrawChara(g, 240 - x, y, 39, 0, 28, 100);
        g.PopClip();
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        Lib.FillBox3(g, x, y, Width, RowHeight, outerLine_, innerLine_, row_);
        if (index == Form.select_)
        {
            g.FillRect(x + 3, y + 3, Width - 8, RowHeight - 6, chosen_);
            Game.DrawSebAnchor(g, x + 194, y + RowHeight / 2, AppData.RSRES_COM, AppData.RESCOM_SEB_FINGER_L, Form.frame_ / 2, Middle, -1);
        }
        var (name, explanation) = rows_[index];
        if (explanation.Length == 0)
        {
            g.DrawFitted(name, x + 8, y + 12, 180, AppData.ColorBlack);
            return;
        }
        g.DrawFitted(name, x + 8, y + 12, 190, AppData.ColorBlack, Centre);
        g.PushFont(10);
        g.DrawFitted(explanation, x + 8, y + 29, 190, AppData.ColorLightGray, Centre);
        g.PopFont();
    }
}

[NeedsServer]
[WindowKindOf(SubForm.TYPE_SET_EVENT_MAP_COMMENT_LIST)]
public sealed class TeamCommentWindow : TeamChoiceWindow
{
    const int FirstEventWithAll = 8, FirstComments = 6;

    protected override string Title => "コメント選択";
    protected override int RowHeight => 22;
    protected override int VisibleRows => 8;
    protected override int Count => Game.CheckEventIdPassed(FirstEventWithAll) ? Define.EVENT_MAP_COMMENT.Length : FirstComments;
    protected override int Value { set => Game.createMapComment_ = value; }

    protected override (string Name, string Explanation) Describe(int index) => (HostSettings.Comment(index), "");

    protected override void DrawContent(Graphics g)
    {
        int[] box = SubForm.DrawWndBox(g, 4);
        Form.DrawScrollList(g, box[0] + 2, box[1] + 1, false);
    }
}

[NeedsServer]
[WindowKindOf(SubForm.TYPE_SET_EVENT_DIFFICULT_LIST)]
public sealed class TeamDifficultyWindow : TeamChoiceWindow
{
    protected override string Title => "難易度選択";
    protected override int RowHeight => 42;
    protected override int VisibleRows => 3;
    protected override int Count => Define.NET_TOWN_DIFFICULT_LIST.Length;
    protected override int Value { set => Game.createMapDifficult_ = value; }

    protected override (string Name, string Explanation) Describe(int index) => (HostSettings.Difficulty(index), HostSettings.DifficultyExplained(index));

    protected override void DrawContent(Graphics g)
    {
        DrawHead(g, "挑戦する難易度を選ぼう");
        int[] box = SubForm.DrawWndBox(g, 3);
        Form.DrawScrollList(g, box[0] + 2, box[1] + 2, false);
        DrawFigures(g, 16, 220);
        g.PushFont(10);
        g.DrawFitted("主に必要ﾎﾟｲﾝﾄや消費ﾁｹｯﾄが変わります", 34, 203, 172, AppData.ColorBlack, Centre);
        g.PopFont();
    }
}

[NeedsServer]
[WindowKindOf(SubForm.TYPE_SET_EVENT_HELP_TARGET_LIST)]
public sealed class TeamRangeWindow : TeamChoiceWindow
{
    protected override string Title => "公開範囲選択";
    protected override int RowHeight => 42;
    protected override int VisibleRows => 3;
    protected override int Count => Define.NET_TOWN_HELP_TARGET_LIST.Length;
    protected override int Value { set => Game.createMapHelpTarget_ = value; }

    protected override (string Name, string Explanation) Describe(int index) => (HostSettings.Range(index), HostSettings.RangeExplained(index));

    protected override void DrawContent(Graphics g)
    {
        DrawHead(g, "公開範囲を選ぼう");
        SubForm.DrawWndBox(g, 3);
        Form.DrawScrollList(g, 17, 49, false);
        DrawFigures(g, 18, 222);
        g.DrawFitted("途中で変更することも可能です", 36, 204, 168, AppData.ColorBlack, Centre);
    }
}
