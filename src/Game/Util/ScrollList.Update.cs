/*
 * Moves the cursor and the view of the list by wheel, keys and the glide after a drag. Update
 * takes the wheel first, then an up or down key or else the glide, then a sideways key, and sets
 * the limits last. The steps share touchScroll_, in pixels and negative further down the list, and
 * pass on the first line in view by reference until Update stores it in scrollValue_.
 */
namespace Town;

public partial class ScrollList
{
    /// <summary>Once a frame. Returns the cursor keys that acted.</summary>
    public int Update(bool keyInput)
    {
        TurnWheel();
        int first = FirstVisible, flags = 0;
        if (keyInput && canvas_.CheckKeyRepeat(Canvas.KEY_DOWN))
            flags = MoveDown(ref first);
        else if (keyInput && canvas_.CheckKeyRepeat(Canvas.KEY_UP))
            flags = MoveUp(ref first);
        else
            Glide();

        int line = cursorY_;
        if (keyInput && canvas_.CheckKeyRepeat(Canvas.KEY_RIGHT))
            flags |= MoveRight();
        else if (keyInput && canvas_.CheckKeyRepeat(Canvas.KEY_LEFT))
            flags |= MoveLeft();
        // A sideways key can carry the cursor into another line, and only then must the view go
        // after it.
        if (cursorY_ != line && !IsHorizontal)
            Follow(ref first);

        scrollValue_ = Clamp(first, 0, elementsNum_ - (IsHorizontal ? width_ : height_));
        // The wheel and Glide add without a limit; this brings the list back to its ends.
        touchScroll_ = Clamp(touchScroll_, ScrollMin, 0);
        Fade();
        return flags;
    }

    /// <summary>The wheel scrolls; it doesn't choose. A window that asks for arrow keys before the list does calls this first.</summary>
    public void TurnWheel() => touchScroll_ += Numeric.ToInt(canvas_.TakeWheel() * Pitch);

    int MoveDown(ref int first)
    {
        int last = GetLinesNum() - 1;
        // In an empty list last is −1, so the cursor returns to 0 here too.
        if (++cursorY_ > last)
            cursorY_ = 0;
        if (cursorY_ == last)
            StayInLastLine();
        Follow(ref first);
        return Canvas.KEY_DOWN;
    }

    /// <summary>The cursor stays in view.</summary>
    void Follow(ref int first)
    {
        if (cursorY_ - first > WholeLines - 1)
            ShowAsLast();
        else if (IsAboveView)
            ShowAsFirst();
        StopAtEnds(ref first);
    }

    int MoveUp(ref int first)
    {
        if (--cursorY_ < 0)
        {
            // Up from the first line wraps to the last; Math.Max keeps the cursor at 0 in an empty
            // list.
            cursorY_ = Math.Max(GetLinesNum() - 1, 0);
            StayInLastLine();
        }
        if (IsAboveView)
            ShowAsFirst();
        if (cursorY_ > first + WholeLines - 1)
            ShowAsLast();
        StopAtEnds(ref first);
        return Canvas.KEY_UP;
    }

    /// <summary>
    /// The last line may be shorter: column 3 becomes 1 when it has only two elements.
    /// </summary>
    void StayInLastLine() => cursorX_ = Math.Max(0, Math.Min(cursorX_, LastLineElements - 1));
    bool IsAboveView => cursorY_ * GetElementHeight() < -touchScroll_;
    void ShowAsFirst() => touchScroll_ = -cursorY_ * GetElementHeight();
    void ShowAsLast() => touchScroll_ = (WholeLines - 1 - cursorY_) * GetElementHeight();

    void StopAtEnds(ref int first)
    {
        int lines = GetLinesNum();
        if (cursorY_ == 0)
        {
            scrollValue_ = touchScroll_ = first = 0;
        }
        else if (cursorY_ == lines - 1)
        {
            // Sets the end of the list flush with the area: 10 lines, 4 whole ones and 30 pixels
            // give −180 and first = 6. With fewer lines than fit this is positive, and Update
            // limits it to 0.
            touchScroll_ = (WholeLines - lines) * GetElementHeight();
            first = lines - WholeLines;
        }
        // A glide still running would pull the view away from the cursor.
        touchScrollSpeed_ = 0;
    }

    int MoveRight()
    {
        if (++cursorX_ >= GetLineElementsNum(cursorY_))
        {
            cursorX_ = 0;
            cursorY_ = cursorY_ >= GetLinesNum() - 1 ? 0 : cursorY_ + 1;
        }
        return Canvas.KEY_RIGHT;
    }

    int MoveLeft()
    {
        if (--cursorX_ < 0)
        {
            cursorY_ = cursorY_ > 0 ? cursorY_ - 1 : Math.Max(GetLinesNum() - 1, 0);
            // Needs the new cursorY_, as lines can differ in length.
            cursorX_ = Math.Max(GetLineElementsNum(cursorY_) - 1, 0);
        }
        return Canvas.KEY_LEFT;
    }

    /// <summary>Goes on after a drag, slower and slower.</summary>
    void Glide()
    {
        if (touchScrollSpeed_ == 0)
            return;
        // Whole pixels move the list and the fraction waits: a speed of 12 moves it 12, 10 and 8
        // pixels, with about 0.33 kept.
        touchScrollDecimal_ += touchScrollSpeed_;
        touchScrollSpeed_ /= 1.2f;
        // Division alone would let the speed linger as ever smaller fractions; this ends the
        // glide.
        if (Math.Abs(touchScrollSpeed_) < 0.5f)
            touchScrollSpeed_ = 0;
        int pixels = Numeric.ToInt(touchScrollDecimal_);
        touchScrollDecimal_ -= pixels;
        touchScroll_ -= pixels;
    }

    /// <summary>The bar fades to half when nothing moves.</summary>
    void Fade()
    {
        bool active = touchScrollSpeed_ > 0 || touchDragCamera_ || canvas_.CheckKeyState(Canvas.KEY_DOWN) || canvas_.CheckKeyState(Canvas.KEY_UP);
        // Activity holds the count at −FadeFrames, so it takes twice FadeFrames quiet frames to
        // reach its end.
        scrollBarFrame_ = active ? -FadeFrames : Math.Min(scrollBarFrame_ + 1, FadeFrames);
        scrollBarAlpha_ = Graph.Easing(255, 128, FadeFrames, scrollBarFrame_, -80);
    }
}
