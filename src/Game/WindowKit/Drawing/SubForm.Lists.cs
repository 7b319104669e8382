namespace Town;

/// <summary>Arrows to turn pages or values, and the scrolling list.</summary>
public partial class SubForm
{
    const int PageArrowSeb = 40;
    const int ValueArrowSeb = 8;
    const int ArrowTouchWidth = 24;
    const int ArrowTouchHeight = 27;
    const int WideMargin = 120;
    const int ArrowMargin = 20;
    const int BelowList = 42;
    const int JobBingoCentre = 111;

    /// <summary>From this width on, two windows fit side by side, and lists have room for more columns.</summary>
    const int WideView = 500;

    /// <summary>On both sides of a wide list: its scroll bar and the soft keys.</summary>
    const int SideRoom = 30;

    /// <summary>The box beside a list, and from the list's box to it.</summary>
    const int DetailsWidth = 196, DetailsGap = 10;

    /// <summary>Draws an element of the window's list; its kind sets it when it starts.</summary>
    public ScrollListElementRenderMethod? ScrollListElementRender;

    /// <summary>Animated arrows at both sides of something that has pages.</summary>
    /// <param name="w">From arrow to arrow.</param>
    /// <param name="touchAnchor">Top: the halves of the window's head turn the pages. Middle: its sides do. 0: nothing is touched.</param>
    /// <param name="expandMargin">1 adds what lies above the head.</param>
    public void DrawArrowLR(Graphics g, int y, int w, int h, int touchAnchor, int leftKey, int rightKey, int touchFlag, int expandMargin)
    {
        int centre = type_ == TYPE_JOB_BINGO ? JobBingoCentre : winW_ / 2;
        apdat_.DrawSeb(g, centre - (w / 2), y, AppData.RSRES_COM, PageArrowSeb, loopCounter_, -1, 0);
        apdat_.DrawSeb(g, centre + (w / 2), y, AppData.RSRES_COM, PageArrowSeb, loopCounter_, -1, 1);
        if ((touchAnchor & Graphics.ANCHOR_TOP) != 0)
        {
            int half = view_.GetGameWidth() / 2, above = (expandMargin & 1) != 0 ? WideMargin : 0;
            g.PushOrigin(0, g.GetOriginY(), false);
            AddArrowTouch(0, 0, half, ArrowTouchHeight, leftKey, 0, 0, above, ArrowMargin);
            AddArrowTouch(half, 0, half, ArrowTouchHeight, rightKey, 0, 0, above, ArrowMargin);
            g.PopOrigin();
        }
        else if ((touchAnchor & Graphics.ANCHOR_MIDDLE) != 0)
        {
            AddArrowTouch(0, y - (h / 2), ArrowTouchWidth, h, leftKey, WideMargin, ArrowMargin, 0, 0);
            AddArrowTouch(winW_ - ArrowTouchWidth, y - (h / 2), ArrowTouchWidth, h, rightKey, ArrowMargin, WideMargin, 0, 0);
        }

        void AddArrowTouch(int left, int top, int width, int height, int key, int marginL, int marginR, int marginT, int marginB) =>
            GameView.AddTouch(g, GameView.ID_KEYPRESS, left, top, width, height, key, TouchOption.Create(touchFlag).Margin(marginL, marginR, marginT, marginB));
    }

    /// <summary>Arrows that change a value as long as they are held.</summary>
    /// <param name="select">What becomes the selection.</param>
    public void DrawSimpleArrowLR(Graphics g, int centerX, int y, int w, int select, TouchOption? touch)
    {
        if (SpritePart.FindSeb(apdat_.resCom_, ValueArrowSeb) is not { } arrows)
            return;
        GameView.AddTouch(g, GameView.ID_ARROWPRESS_L, centerX - (w / 2), y, arrows, 0, GameView.VALUE_SELECT | select, touch);
        GameView.AddTouch(g, GameView.ID_ARROWPRESS_R, centerX + (w / 2), y, arrows, 1, GameView.VALUE_SELECT | select, touch);
    }

    /// <summary>
    /// Gives the list as many columns as a wide view holds, around the middle of the usual ones. A window may change its size at any time.
    /// </summary>
    /// <param name="usual">The columns at the usual width.</param>
    /// <returns>By how much the list begins further left.</returns>
    public int SpreadList(int usual)
    {
        if (scrollList_ is not { } list)
            return 0;
        int pitch = list.GetElementWidth(), room = view_.GetGameWidth() - (2 * SideRoom);
        int columns = !IsWideView ? usual : Math.Max(usual, Math.Min(room / pitch, list.elementsNum));
        if (columns != list.GetWidth())
        {
            int chosen = list.GetCursorIndex();
            list.SetWidth(columns);
            list.SetCursorIndex(chosen);
        }
        return (columns - usual) * pitch / 2;
    }

    /// <summary>By how much the window is larger than usual, without the details beside its list.</summary>
    public int GrownWidth => winW_ - AppData.WINDOW_SIZES[winType_][0] - (HasDetails ? DetailsWidth + DetailsGap : 0);

    /// <inheritdoc cref="GrownWidth"/>
    public int GrownHeight => winH_ - AppData.WINDOW_SIZES[winType_][1];

    /// <summary>Whether the window has grown by a box for what is known about the marked element.</summary>
    public bool HasDetails { get; private set; }

    /// <summary>Whether lists have room for more columns.</summary>
    public bool IsWideView => view_.GetGameWidth() >= WideView;

    /// <summary>
    /// In a wide view the window grows with its list, as far as the list needs it and the view has room. To be called before the frame is drawn.
    /// What lies below or beside the list moves by <see cref="GrownHeight"/> and <see cref="GrownWidth"/>.
    /// </summary>
    /// <param name="columns">Those that fit into the usual window.</param>
    /// <param name="elements">What the window has to have room for: the longest of its lists, so that it keeps its size.</param>
    /// <param name="details">Whether the window describes the marked element beside the list, see <see cref="PushDetailsBox"/>.</param>
    public void GrowForList(int columns, int rows, int elements, bool details = false)
    {
        if (scrollList_ is not { } list)
            return;
        (winW_, winH_) = (AppData.WINDOW_SIZES[winType_][0], AppData.WINDOW_SIZES[winType_][1]);
        int pitch = list.GetElementWidth(), line = list.GetElementHeight(), moreColumns = 0, moreRows = 0;
        int width = view_.GetGameWidth() - (2 * AppData.GrownSides), height = view_.GetGameHeight() - AppData.GrownTop - AppData.GrownBottom;
        HasDetails = details && IsWideView && width >= winW_ + DetailsWidth + DetailsGap;
        if (HasDetails)
            winW_ += DetailsWidth + DetailsGap;
        if (IsWideView)
        {
            moreColumns = Math.Clamp(elements - columns, 0, Math.Max(0, (width - winW_) / pitch));
            int lines = (elements + columns + moreColumns - 1) / (columns + moreColumns);
            moreRows = Math.Clamp(lines - rows, 0, Math.Max(0, (height - winH_) / line));
            winW_ += moreColumns * pitch;
            winH_ += moreRows * line;
        }
        if (list.GetWidth() == columns + moreColumns && list.GetHeight() == rows + moreRows)
            return;
        int chosen = list.GetCursorIndex();
        list.SetWidth(columns + moreColumns);
        list.SetHeight(rows + moreRows);
        list.SetCursorIndex(chosen);
    }

    /// <summary>What was selected before the last touch.</summary>
    int untouchedSelect_ = -1;

    /// <summary>Lets the arrow keys go on from the selected element of the list. To be called once a frame, also for drags and the wheel.</summary>
    /// <param name="hasPages">The keys to the sides turn pages where a row ends.</param>
    /// <returns>The page to turn to: 1 for the next, -1 for the one before, 0 for none.</returns>
    public int SelectInList(bool hasPages = false) => SelectInList(ref select_, GameView.VALUE_SELECT, hasPages);

    /// <inheritdoc cref="SelectInList(bool)"/>
    /// <param name="select">The selected element, which taps change through the value type of the list.</param>
    public int SelectInList(ref int select, int valueType, bool hasPages)
    {
        if (scrollList_ is not { } list)
            return 0;
        // The element under a finger that scrolls was only touched, not chosen.
        if (list.IsDragged)
            select = untouchedSelect_;
        else if (!view_.IsTouch())
            untouchedSelect_ = select;
        list.TurnWheel();
        var keys = Canvas.GetInstance();
        int side = !hasPages ? 0 : keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? -1 : 0;
        // A touched arrow turns the page at once.
        int turn = side != 0 && keys.CheckPhysicalKey() && HasNeighbour(list, select, side) ? 0 : side;
        bool begins = select < 0;
        if (!begins)
            list.SetCursorIndex(select);
        if (list.Update(list.elementsNum > 0 && turn == 0) == 0)
            return turn;
        if (begins)
        {
            list.SetCursorIndex(0);
            list.Show(0, list.GetElementHeight());
        }
        select = list.GetCursorIndex();
        view_.SetMarker(GameView.ID_LIST, valueType | select);
        return turn;
    }

    static bool HasNeighbour(ScrollList list, int select, int side)
    {
        int column = (select % list.GetWidth()) + side;
        return select >= 0 && column >= 0 && column < list.GetWidth() && select + side < list.elementsNum;
    }

    /// <summary>Draws the window's list: its bar, and through <see cref="ScrollListElementRender"/> the elements in view.</summary>
    /// <param name="all">Also those out of view.</param>
    public void DrawScrollList(Graphics g, int x, int y, bool all)
    {
        if (scrollList_ is not { } list || ScrollListElementRender is not { } render)
            return;
        int gameHeight = view_.GetGameHeight();
        if (apdat_.IsPortrait() && y + list.GetAreaHeight() > gameHeight - BelowList)
            list.SetListAreaHeightMax(gameHeight - y - BelowList);

        list.SetEndRoom(0); // Nothing lies over the last element.
        bool vertical = list.Orientation == ScrollList.OrientationVertical;
        int columns = list.GetWidth(), rows = list.GetHeight(), pitch = list.GetElementWidth(), rowHeight = list.GetElementHeight();
        int areaW = list.GetMargin()[1] + (columns * pitch) - list.GetColumnSpace(), areaH = list.GetAreaHeight();
        if (vertical)
            list.DrawScrollBar(g, x + areaW + list.scrollBarOffset, y);
        else
            list.DrawScrollBar(g, x, y + areaH + list.scrollBarOffset);
        list.AddAreaTouch(g, x, y, areaW);
        list.ClipRect(g, x, y, areaW);
        int w = list.elementWidth, h = list.elementHeight, scroll = list.GetScroll();
        for (int i = 0; i < list.elementsNum; i++)
        {
            int left = vertical ? x + (pitch * (i % columns)) : x + scroll + (i / rows * pitch);
            int top = vertical ? y + scroll + (i / columns * rowHeight) : y + (rowHeight * (i % rows));
            bool inView = vertical ? top <= y + areaH && top + h >= y : left <= x + areaW && left + w >= x;
            if (!inView && !all)
                continue;
            render(g, i, left, top);
            if (vertical)
                list.AddElementTouch(g, left, top, w, h, y, areaH, i, list.GetTouchOptionFlag());
            else
                list.AddElementTouchHorizontal(g, left, top, w, h, x, areaW, i, list.GetTouchOptionFlag());
        }
        list.PopClip(g);
    }
}
