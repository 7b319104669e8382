/*
 * Turns touches into scrolling and into the choice of an element, and registers touch areas, clips
 * and the scroll bar while the list is drawn. OnTouchCamera moves touchScroll_, which is 0 at the
 * start of the list and falls towards ScrollMin further on; a release leaves touchScrollSpeed_ for
 * Glide to use up. The touch methods for elements all narrow their area with CutToArea. They
 * register nothing while listTouchComponentEnable_ is off: a long drag switches it off and the
 * next press on again.
 */
namespace Town;

public partial class ScrollList
{
    public const int ID_LIST = 11;
    public const int ID_CAMERA = 19;

    const int AllAround = 1000;
    const int EdgeTolerance = 2;

    /// <summary>The finger has moved the list so far that it chooses nothing any more.</summary>
    public bool IsDragged => touchDragCamera_ && !listTouchComponentEnable_;

    /// <summary>Events of the area behind the elements.</summary>
    public void OnTouchCamera(int type, int value, TouchEvent ev)
    {
        // Movement across the list's own axis is ignored.
        int step = Numeric.ToInt(IsHorizontal ? ev.dx : ev.dy);
        switch (type)
        {
            case TouchEvent.TYPE_DOWN:
                // Moves of an earlier drag must not count: with an empty history, a release sets
                // no speed.
                touchCameraPoint_.Clear();
                touchDragCamera_ = listTouchComponentEnable_ = true;
                break;

            case TouchEvent.TYPE_UP:
                if (touchCameraPoint_.Count > 0 && touchDragCamera_)
                {
                    touchScrollDecimal_ = 0;
                    // Entry 0 is the latest move. If that was −12 and the release itself moves 0,
                    // the speed is 12; Glide subtracts it, so the list goes on in the direction of
                    // the drag.
                    touchScrollSpeed_ = step - (IsHorizontal ? touchCameraPoint_[0].X : touchCameraPoint_[0].Y);
                }
                touchDragDistance_ = 0;
                touchDragCamera_ = false;
                break;

            case TouchEvent.TYPE_GRID_DRAG:
                if (touchDragCamera_)
                {
                    touchScroll_ = Clamp(touchScroll_ + step, ScrollMin, 0);
                    // Adds up signed steps, so moving there and back cancels out. It also counts
                    // on where the limit above holds the list still.
                    touchDragDistance_ += step;
                    // What has moved this far is no tap on an element any more.
                    if (Math.Abs(touchDragDistance_) > TapDistance)
                        listTouchComponentEnable_ = false;
                }
                // New moves go in at the front, so the last entry is the oldest; it makes room
                // before the insertion.
                if (touchCameraPoint_.Count == HistoryLength)
                    touchCameraPoint_.RemoveAt(HistoryLength - 1);
                touchCameraPoint_.Insert(0, (Numeric.ToInt(ev.dx), Numeric.ToInt(ev.dy)));
                break;
        }
    }

    public void OnTouchList(int type, int value, TouchEvent ev)
    {
        // The registered value is index | value, and the mask takes the index back out: 5 with
        // 0x20000 is 0x20005 and gives 5. So an index must stay below 65,536, and the added value
        // must use only higher bits. Both event types need a component.
        if (type is TouchEvent.TYPE_DOWN or TouchEvent.TYPE_ENTER && ev.component is { } component)
            touchingElementIndex_ = component.value & 0xFFFF;
    }

    /// <summary>The area that scrolls. While a drag that began on it goes on, it is everywhere.</summary>
    public void AddAreaTouch(Graphics g, int x, int y, int w, int value = 0)
    {
        if (view_.CheckFirstTouch(ID_CAMERA))
        {
            // A finger that leaves the list's own rectangle keeps dragging it, as this square
            // reaches from −1000 to 1000 on both axes.
            GameView.AddTouch(g, ID_CAMERA, -AllAround, -AllAround, 2 * AllAround, 2 * AllAround, value, TouchOption.Drag(1, 1).Flag(TouchOption.FLAG_CANCEL_SCREEN_LIMIT));
            return;
        }
        GameView.AddTouch(g, ID_CAMERA, x, y, Math.Min(w, listAreaWidthMax_), Math.Min(GetAreaHeight(), listAreaHeightMax_), value,
            TouchOption.Drag(1, 1).Flag(TouchOption.FLAG_THROUGH));
    }

    /// <summary>
    /// The short forms fill in what is missing from the list's own settings and end in the longest
    /// form.
    /// </summary>
    public void AddElementTouch(Graphics g, int x, int y, int w, int topY, int index) =>
        AddElementTouch(g, x, y, w, GetElementHeight(), topY, GetAreaHeight(), index, touchOptionFlag_, valueType_, ID_LIST);

    /// <summary>
    /// Only the number of ints tells these forms apart. With seven, topY is followed by index and
    /// flag; with eight, areaH comes between, so one argument more or less shifts the meaning of
    /// the others without an error.
    /// </summary>
    public void AddElementTouch(Graphics g, int x, int y, int w, int h, int topY, int areaH, int index, int flag) =>
        AddElementTouch(g, x, y, w, h, topY, areaH, index, flag, valueType_, ID_LIST);

    public void AddElementTouch(Graphics g, int x, int y, int w, int h, int topY, int index) =>
        AddElementTouch(g, x, y, w, h, topY, GetAreaHeight(), index, touchOptionFlag_, valueType_, ID_LIST);

    public void AddElementTouch(Graphics g, int x, int y, int w, int h, int topY, int index, int flag) =>
        AddElementTouch(g, x, y, w, h, topY, GetAreaHeight(), index, flag, valueType_, ID_LIST);

    public void AddElementTouch(Graphics g, int x, int y, int w, int h, int topY, int areaH, int index, int flag, int value) =>
        AddElementTouch(g, x, y, w, h, topY, areaH, index, flag, value, ID_LIST);

    /// <summary>The part of an element that lies in the list answers to touches.</summary>
    public void AddElementTouch(Graphics g, int x, int y, int w, int h, int topY, int areaH, int index, int flag, int value, int id)
    {
        // A maximum height that is set replaces the caller's areaH. CutToArea must run before the
        // registration, as it changes y and h to the visible part.
        if (listTouchComponentEnable_ && CutToArea(ref y, ref h, topY, listAreaHeightMax_ != NotSet ? listAreaHeightMax_ : areaH))
            GameView.AddTouch(g, id, x, y, w, h, index | value, TouchOption.Create(flag).Margin(0, 0, 0, 0));
    }

    public void AddElementTouchHorizontal(Graphics g, int x, int y, int w, int h, int leftX, int areaW, int index, int flag)
    {
        // The same cut along x, with the maximum width in place of areaW when it is set.
        if (listTouchComponentEnable_ && CutToArea(ref x, ref w, leftX, listAreaWidthMax_ != NotSet ? listAreaWidthMax_ : areaW))
            GameView.AddTouch(g, ID_LIST, x, y, w, h, index | valueType_, TouchOption.Create(flag).Margin(0, 0, 0, 0));
    }

    /// <summary>
    /// Cuts a span to the area plus EdgeTolerance and returns false when nothing is left. For an
    /// area from 100 with length 200, an element at 80 with length 50 becomes 98 with length 32;
    /// one at 290 with length 50 keeps 12.
    /// </summary>
    static bool CutToArea(ref int start, ref int length, int areaStart, int areaLength)
    {
        int hidden = areaStart - EdgeTolerance - start;
        if (hidden > 0)
        {
            start += hidden;
            length -= hidden;
        }
        else
        {
            length = Math.Min(length, areaStart + areaLength + EdgeTolerance - start);
        }
        return length > 0;
    }

    public void ClipRect(Graphics g, int x, int y, int w) => ClipRect(g, x, y, w, GetAreaHeight() + 1);

    /// <summary>
    /// A maximum that is set wins over the size passed in, as it does for the touch areas, so what
    /// is seen and what answers stay alike.
    /// </summary>
    public void ClipRect(Graphics g, int x, int y, int w, int h) => g.ClipRect(x + listAreaOffsetX_, y + listAreaOffsetY_,
        listAreaWidthMax_ != NotSet ? listAreaWidthMax_ : w, listAreaHeightMax_ != NotSet ? listAreaHeightMax_ : h, true);

    public void PopClip(Graphics g) => g.PopClip();
    public void ClearClip(Graphics g) => g.ClearClip();

    public void DrawScrollBar(Graphics g, int x, int y)
    {
        const int thickness = 6;
        if (!drawsScrollBar_)
            return;
        // The horizontal bar counts in columns and stands at scrollValue_; the vertical one counts
        // in lines and stands at LineInBar. With 10 lines of which 4 fit whole, LineInBar gives 6
        // at the end of the list, so the bar reaches its own end.
        if (IsHorizontal)
            AppData.GetInstance().DrawHorizontalScrollBar(g, x, y, Math.Min(GetAreaWidth(), listAreaWidthMax_), thickness, GetColumnsNum(), width_, scrollValue_, scrollBarAlpha_);
        else
            AppData.GetInstance().DrawScrollBar(g, x, y, thickness, Math.Min(GetAreaHeight(), listAreaHeightMax_), GetLinesNum(), WholeLines, LineInBar, scrollBarAlpha_);
    }

    /// <summary>An area that cuts lines off ends between two of them: the bar ends with it.</summary>
    int LineInBar => touchScroll_ <= LastLineScroll ? Math.Max(0, GetLinesNum() - WholeLines) : scrollValue_;
}
