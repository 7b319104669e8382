/*
 * Holds the scroll position and the geometry of a list or grid, and works out how many lines there
 * are, how many fit and how far the content may move. The constructor fixes line height and
 * spacing; the chained setters add element size, orientation, area limits and end room. The sizes
 * and limits are computed from these fields at each call, so a setter takes effect at once. The
 * central state is touchScroll_, a pixel offset that is 0 at the start and falls as the list moves
 * on. The cursor is kept separately as column and line, and setting it does not scroll.
 */
namespace Town;

/// <summary>
/// The scrolling behind every list and grid: drag, inertia, cursor, scroll bar. It holds and draws no elements;
/// its window draws them at the places that <see cref="GetScroll"/> gives.
/// </summary>
public partial class ScrollList
{
    public const int DEFAULT_VALUE_TYPE = 0x20000;
    public const int OrientationVertical = 0;
    public const int OrientationHorizontal = 1;

    /// <summary>
    /// Marks an area limit as absent. It has to be compared before any arithmetic, because adding
    /// lineSpace_ to it would overflow.
    /// </summary>
    const int NotSet = int.MaxValue;
    const int HistoryLength = 5;
    const int TapDistance = 3;
    const int FadeFrames = 10;

    static GameView view_ = GameView.GetInstance();
    static Canvas canvas_ = Canvas.GetInstance();

    int scrollValue_;
    int touchScroll_;
    float touchScrollSpeed_;
    float touchScrollDecimal_;
    float touchDragDistance_;
    bool touchDragCamera_;
    bool listTouchComponentEnable_ = true;
    readonly List<(int X, int Y)> touchCameraPoint_ = new(HistoryLength);
    int scrollBarAlpha_ = 255;
    int scrollBarFrame_ = -FadeFrames;

    int width_;
    int height_;
    int elementsNum_;
    /// <summary>
    /// Lines, columns and the scroll limit are derived from this count; elementsNum_ does not enter
    /// into them.
    /// </summary>
    int elementsMaxNum_;
    int cursorX_;
    int cursorY_;
    readonly int lineHeight_;
    readonly int lineSpace_;
    readonly int columnSpace_;
    readonly int[] margin_ = new int[4];
    int elementWidth_;
    int elementHeight_;
    int scrollBarOffset_ = 3;
    int touchingElementIndex_ = -1;
    readonly int valueType_;
    int orientation_;
    int listAreaOffsetX_;
    int listAreaOffsetY_;
    int listAreaWidthMax_ = NotSet;
    int listAreaHeightMax_ = NotSet;
    int? endRoom_;
    bool drawsScrollBar_;
    int touchOptionFlag_ = TouchOption.FLAG_THROUGH | TouchOption.FLAG_MAX_PRIORITY;

    /// <summary>
    /// A list starts vertical, with elementWidth_ and elementHeight_ at 0. Vertical steps come from
    /// lineHeight and lineSpace, but a horizontal list needs SetElementSize, as its step is
    /// elementWidth_ plus columnSpace.
    /// </summary>
    public ScrollList(int width, int height, int elementsNum, int elementsMaxNum, int lineHeight, int lineSpace, int valueType = DEFAULT_VALUE_TYPE, int columnSpace = 0, bool drawsScrollBar = true)
    {
        view_ = GameView.GetInstance();
        canvas_ = Canvas.GetInstance();
        width_ = width;
        height_ = height;
        elementsNum_ = elementsNum;
        elementsMaxNum_ = elementsMaxNum;
        lineHeight_ = lineHeight;
        lineSpace_ = lineSpace;
        valueType_ = valueType;
        columnSpace_ = columnSpace;
        drawsScrollBar_ = drawsScrollBar;
    }

    bool IsHorizontal => orientation_ == OrientationHorizontal;

    /// <summary>Length of a step along the scrolling axis.</summary>
    int Pitch => IsHorizontal ? GetElementWidth() : GetElementHeight();

    /// <summary>
    /// A remainder of 0 means that the last line is full, not empty: with width_ 4, 10 elements
    /// leave 2 in the last line and 8 leave 4. A width_ of 0 is caught first, since the remainder
    /// would throw.
    /// </summary>
    int LastLineElements => width_ == 0 ? 0 : elementsMaxNum_ % width_ is var rest && rest == 0 ? width_ : rest;

    int FirstVisible => Math.Abs(Numeric.Div(touchScroll_, GetElementHeight()));

    int ViewWidth => listAreaWidthMax_ != NotSet ? listAreaWidthMax_ : GetAreaWidth();
    int ViewHeight => listAreaHeightMax_ != NotSet ? listAreaHeightMax_ : GetAreaHeight();

    /// <summary>Lines that can be seen as a whole: a low area may cut off the last ones.</summary>
    int WholeLines => listAreaHeightMax_ == NotSet ? height_ : Math.Min(height_, Math.Max(1, Numeric.Div(listAreaHeightMax_ + lineSpace_, GetElementHeight())));

    /// <summary>Where the last line ends at the lower edge.</summary>
    int LastLineScroll => Math.Min(0, ViewHeight - (GetLinesNum() * GetElementHeight() - lineSpace_));

    /// <summary>How far the list scrolls.</summary>
    int ScrollMin
    {
        // The result is the lowest offset allowed. Take 10 lines of height 20 and space 4 in an
        // area of 92: the content is 10 × 24 − 4 = 236, LastLineScroll is 92 − 236 = −144, and an
        // elementHeight_ of 20 as end room gives −164. Content shorter than the area counts as 0
        // before the end room comes off.
        get
        {
            if (IsHorizontal)
            {
                int columns = GetColumnsNum(), content = columns * elementWidth_ + (columns - 1) * columnSpace_;
                return (columns < width_ ? 0 : ViewWidth - content) - (endRoom_ ?? elementWidth_);
            }
            return LastLineScroll - (endRoom_ ?? elementHeight_);
        }
    }

    /// <summary>The lower limit wins when the limits cross.</summary>
    static int Clamp(int value, int min, int max) => Math.Max(min, Math.Min(value, max));

    public int GetColumnsNum() => Numeric.Div(elementsMaxNum_, height_);
    public int GetLinesNum() => width_ == 0 ? 0 : (elementsMaxNum_ + width_ - 1) / width_;
    /// <summary>
    /// Includes the space after the line and ignores SetElementSize, whereas the property
    /// elementHeight is the size set there. The two are not interchangeable.
    /// </summary>
    public int GetElementHeight() => lineHeight_ + lineSpace_;
    public int GetElementWidth() => elementWidth_ + columnSpace_;
    public int GetAreaHeight() => height_ * GetElementHeight() - lineSpace_;
    public int GetAreaWidth() => width_ * GetElementWidth() - columnSpace_;
    /// <summary>
    /// The last line may end before the cursor's column, which then has one element fewer: 10
    /// elements in 4 columns give 3 for columns 0 and 1, but 2 for columns 2 and 3.
    /// </summary>
    public int GetCurrentColumnElementsNum() => width_ == 0 ? -1 : cursorX_ < LastLineElements ? GetLinesNum() : GetLinesNum() - 1;
    public int GetCurrentLineElementsNum() => GetLineElementsNum(cursorY_);
    public int GetLineElementsNum(int lineNo) => lineNo < GetLinesNum() - 1 ? width_ : LastLineElements;
    public int GetScroll() => touchScroll_;
    public int GetScrollBarAlpha() => scrollBarAlpha_;
    public int GetTouchingElementIndex() => touchingElementIndex_;
    public int GetTouchOptionFlag() => touchOptionFlag_;
    public int GetLineHeight() => lineHeight_;
    public int GetLineSpace() => lineSpace_;
    public int GetColumnSpace() => columnSpace_;
    /// <summary>
    /// Hands out the array itself, ordered left, right, top, bottom: writing to it changes the
    /// margins of the list.
    /// </summary>
    public int[] GetMargin() => margin_;
    public int GetWidth() => width_;
    public int GetHeight() => height_;
    public int GetCursorIndex() => cursorX_ + cursorY_ * width_;
    public int elementWidth => elementWidth_;
    public int elementHeight => elementHeight_;
    public int elementsNum => elementsNum_;
    public int scrollBarOffset => scrollBarOffset_;
    public int Orientation => orientation_;

    /// <summary>The first line in view, as the scroll bar shows it.</summary>
    public int GetScrollValue() => scrollValue_;

    public void SetWidth(int width) => width_ = width;
    public void SetHeight(int height) => height_ = height;
    public void SetElementsNum(int elementsNum) => elementsNum_ = elementsNum;
    public void SetElementsMaxNum(int elementsMaxNum) => elementsMaxNum_ = elementsMaxNum;

    public void SetCursorIndex(int index)
    {
        cursorX_ = Numeric.Mod(index, width_);
        cursorY_ = Numeric.Div(index, width_);
    }

    public ScrollList Margin(int left, int right, int top, int bottom)
    {
        (margin_[0], margin_[1], margin_[2], margin_[3]) = (left, right, top, bottom);
        return this;
    }

    public ScrollList SetElementSize(int width, int height)
    {
        elementWidth_ = width;
        elementHeight_ = height;
        return this;
    }

    public ScrollList SetScrollBarOffset(int offset) { scrollBarOffset_ = offset; return this; }
    public ScrollList SetOrientation(int orientation) { orientation_ = orientation; return this; }
    public ScrollList SetListAreaWidthMax(int width) { listAreaWidthMax_ = width; return this; }
    public ScrollList SetListAreaHeightMax(int height) { listAreaHeightMax_ = height; return this; }

    /// <summary>How far the list scrolls beyond its last element: unless it is set, by one more element.</summary>
    public ScrollList SetEndRoom(int room) { endRoom_ = room; return this; }

    public ScrollList SetDrawsScrollBar(bool draws) { drawsScrollBar_ = draws; return this; }
    public ScrollList SetListAreaOffsetX(int x) { listAreaOffsetX_ = x; return this; }
    public ScrollList SetListAreaOffsetY(int y) { listAreaOffsetY_ = y; return this; }
    public ScrollList SetTouchOptionFlag(int flag) { touchOptionFlag_ = flag; return this; }
    public ScrollList AddTouchOptionFlag(int flag) { touchOptionFlag_ |= flag; return this; }

    /// <summary>Brings an element into the middle.</summary>
    public void Scroll(int index)
    {
        int half = (IsHorizontal ? width_ : height_) / 2;
        touchScroll_ = -(index + half + 1) * Pitch;
        scrollValue_ = Math.Max(index - height_, 0);
    }

    /// <summary>Scrolls just as far that a part of the content can be seen.</summary>
    public void Show(int top, int height)
    {
        // Min moves the content up just until the lower edge fits; Max keeps the upper edge in
        // view and wins when the part is taller than the view. In a view of 92 at offset 0, top
        // 120 and height 24 give 92 − 120 − 24 = −52.
        touchScroll_ = Math.Max(Math.Min(touchScroll_, ViewHeight - top - height), -top);
        touchScrollSpeed_ = 0;
    }

    public void ScrollUnit()
    {
        touchScroll_ -= Pitch;
        Update(true);
    }

    public void ResetScroll()
    {
        scrollValue_ = touchScroll_ = cursorX_ = cursorY_ = 0;
        touchScrollSpeed_ = touchScrollDecimal_ = 0;
        Update(false);
    }

    public void UpdateListAreaHeight(int height)
    {
        listAreaHeightMax_ = height;
        // Counts one line more than fits, for the one cut off at the lower edge: height 96 with
        // elements of 24 gives 5. The divisor comes from SetElementSize, which must be called
        // first.
        height_ = Numeric.Div(height, elementHeight_) + 1;
    }
}
