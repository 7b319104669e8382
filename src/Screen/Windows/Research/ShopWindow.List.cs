namespace Town;

// Where each offer stands, how the list scrolls, and what is drawn.
public sealed partial class ShopWindow
{
    const int ListTop = 78, BelowUpright = 126, BelowWide = 86;
    const int BoxPitch = 56, RowPitch = 63, HeadHeight = 42, LineHeight = 21, FewestColumns = 4, MostColumns = 7;
    const int PointPlate = 225;

    static readonly string[] titles_ = ["", "ｽﾃｷな建物を入手", "建物を直接購入する", "特別アイテムを手に入れる", "街をさらに発展させる品々", "ダイヤボーナス", "レアポイントをGET"];
    static readonly int head_ = Graphics.GetColorOfRGB(0, 147, 19);

    /// <summary>With the place in the list.</summary>
    readonly List<(OfferBox Box, int X, int Y)> boxes_ = [];
    readonly List<(string Title, int Y)> heads_ = [];

    /// <summary>Tells in a young town when the first offers come; empty when there are some.</summary>
    string opening_ = "";

    /// <summary>What the list was made for. A window may change its size at any time.</summary>
    (int Width, int Height) view_;
    int width_, left_;

    void PlaceBoxes()
    {
        view_ = (View.GetGameWidth(), View.GetGameHeight());
        int columns = Math.Clamp((view_.Width - 40) / BoxPitch, FewestColumns, MostColumns);
        width_ = 5 + (columns * BoxPitch);
        left_ = -(columns - FewestColumns) * BoxPitch / 2;
        boxes_.Clear();
        heads_.Clear();
        int y = 0;
        for (int group = 0; group < groups_.Length; group++)
        {
            var offers = groups_[group];
            if (offers.Count == 0)
                continue;
            heads_.Add((AppData.LT(titles_[group]), y));
            for (int i = 0; i < offers.Count; i++)
                boxes_.Add((new(offers[i]), 6 + (i % columns * BoxPitch), y + HeadHeight + (i / columns * RowPitch)));
            y += HeadHeight + (((offers.Count - 1) / columns) + 1) * RowPitch;
        }
        int rank = Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
        opening_ = boxes_.Count > 0 ? "" : Language.LT("街ランク<0>で解放", Data.shopData.Select(static offer => offer.townRank).Where(needed => needed > rank).DefaultIfEmpty(rank).Min())!;
        int lines = (y + LineHeight - 1) / LineHeight, height = view_.Height - (Game.IsPortrait() ? BelowUpright : BelowWide);
        if (Form.scrollList_ is { } list)
        {
            list.SetElementsNum(lines);
            list.SetElementsMaxNum(lines);
        }
        else
        {
            Form.scrollList_ = list = new ScrollList(1, 1, lines, lines, LineHeight, 0);
        }
        list.SetElementSize(width_, LineHeight).UpdateListAreaHeight(height);
    }

    /// <summary>The arrow keys go from box to box, and the list follows.</summary>
    void MoveSelection()
    {
        if (boxes_.Count == 0)
            return;
        int next = Form.select_;
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            next++;
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            next--;
        else if (Keys.CheckKeyRepeat(Canvas.KEY_DOWN))
            next = FindInNextRow(1);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_UP))
            next = FindInNextRow(-1);
        else
            return;
        Form.select_ = next = (uint)next < (uint)boxes_.Count ? next : next < 0 ? boxes_.Count - 1 : 0;
        View.SetMarker(GameView.ID_LIST, GameView.VALUE_SELECT | next);
        var (_, _, y) = boxes_[next];
        int head = y;
        foreach (var (_, top) in heads_)
            if (top + HeadHeight == y)
                head = top;
        Form.scrollList_!.Show(head, y + RowPitch - head);
    }

    /// <summary>The box of the next row that stands nearest to the selected one.</summary>
    int FindInNextRow(int step)
    {
        if ((uint)Form.select_ >= (uint)boxes_.Count)
            return 0;
        var (_, x, y) = boxes_[Form.select_];
        int i = Form.select_;
        while ((uint)i < (uint)boxes_.Count && boxes_[i].Y == y)
            i += step;
        if ((uint)i >= (uint)boxes_.Count)
            return i;
        int row = boxes_[i].Y, best = i;
        for (; (uint)i < (uint)boxes_.Count && boxes_[i].Y == row; i += step)
            if (Math.Abs(boxes_[i].X - x) < Math.Abs(boxes_[best].X - x))
                best = i;
        return best;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("ショップ"), 0, 1) || Form.scrollList_ is not { } list)
            return;
        ResearchSlots.Draw(g, 166, 54);
        if (Game.IsTopForm(Form))
            Form.DrawStatusBar(g);
        Game.DrawSeb(g, 1, 53, AppData.RSRES_COM, PointPlate, 0, -1, -1);
        Game.DrawNumImage(g, Game.GetVeltaPoint(), AppData.RESCOM_SEB_NUM_BLUE, 81, 59, Graphics.ANCHOR_RIGHT, false, 100);

        g.DrawFitted(opening_, left_, ListTop + HeadHeight, width_, AppData.ColorBlack, Centre);
        int height = view_.Height - (Game.IsPortrait() ? BelowUpright : BelowWide), scroll = ListTop + list.GetScroll();
        list.DrawScrollBar(g, left_ + width_ + list.scrollBarOffset, ListTop);
        list.AddAreaTouch(g, left_, ListTop, width_);
        list.ClipRect(g, left_, ListTop, width_);
        foreach (var (title, top) in heads_)
            if (IsInView(top, HeadHeight))
                DrawHead(g, title, left_ + 6, scroll + top);
        for (int i = 0; i < boxes_.Count; i++)
        {
            var (box, x, top) = boxes_[i];
            if (!IsInView(top - 4, RowPitch))
                continue;
            box.Draw(g, Form, left_ + x, scroll + top, true);
            list.AddElementTouch(g, left_ + x, scroll + top, OfferBox.Width, OfferBox.Height, ListTop, height, i, TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER, GameView.VALUE_SELECT);
        }
        list.PopClip(g);

        bool IsInView(int top, int tall) => scroll + top + tall > ListTop && scroll + top < ListTop + height;
    }

    void DrawHead(Graphics g, string title, int x, int y)
    {
        int width = width_ - 7;
        Plate.Draw(g, x, y + 6, width, 26, head_);
        g.PushFont(12);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(title, x + (width / 2), y + 12, AppData.ColorBlack, Centre);
        g.PopFont();
    }
}
