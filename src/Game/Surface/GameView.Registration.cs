namespace Town;

// When everything is drawn: rows of lists reach to their scroll buttons, and the marked row gets its frame.
public sealed partial class GameView
{
    public override void DoEnd()
    {
        base.DoEnd();
        isEnabledAdditionTouch_ = true;
    }

    public override void EndTouchRegist(Graphics? g)
    {
        TouchComponent? bar = null, first = null, last = null;
        bool hasMarker = false;
        for (int i = 0; i < GetComponentLength(); i++)
        {
            var component = GetComponent(i);
            if (component.id is ID_VSCROLLBAR or ID_VSCROLLBAR3 or ID_VSCROLLBAR4)
                bar = component;
            if (component.id == ID_SLIST)
            {
                if (first == null || (component.value & 0xFFFF) < (first.value & 0xFFFF))
                    first = component;
                if (last == null || (component.value & 0xFFFF) > (last.value & 0xFFFF))
                    last = component;
            }
            hasMarker |= component.option != null && (component.option.flag & TouchOption.FLAG_MARKER) != 0;
        }
        if (first != null)
            ExtendRows(bar, first, last!);
        if (bar?.option is { args: { Length: >= 2 } args } option && args[1] >= args[0])
        {
            option.flag |= TouchOption.FLAG_MIN_PRIORITY;
            bar.x += 20;
            for (int i = 0; i < GetComponentLength(); i++)
                if (GetComponent(i).id == ID_SLIST)
                    GetComponent(i).width += 20;
        }
        if (hasMarker)
            AddTouchComponent(ID_UNMARKER, 0, 0, GetGameWidth(), GetGameHeight(), 0, TouchOption.Create(TouchOption.FLAG_THROUGH));
        if (g != null)
            DrawMarkers(g);
        loopFrame_ = loopFrame_ == int.MaxValue ? 0 : loopFrame_ + 1;
        base.EndTouchRegist(g);
    }

    void ExtendRows(TouchComponent? bar, TouchComponent first, TouchComponent last)
    {
        int firstTop = first.y, lastBottom = last.y + last.height;
        int left = int.MaxValue, right = int.MinValue;
        bool touchesFirst = false, touchesLast = false;
        for (int i = 0; i < GetComponentLength(); i++)
        {
            var row = GetComponent(i);
            if (row.id != ID_SLIST)
                continue;
            bool isFirst = row.y == firstTop, isLast = row.y + row.height == lastBottom;
            if (!isFirst && !isLast)
                continue;
            left = Math.Min(left, row.x);
            right = Math.Max(right, row.x + row.width);
            bool touched = CheckTouch(row.id, row.value);
            touchesFirst |= isFirst && touched;
            touchesLast |= isLast && touched;
            if (isFirst)
                (row.y, row.height) = (row.y - 10, row.height + 10);
            if (isLast)
                row.height += 10;
        }
        if (bar == null)
            return;
        var option = TouchOption.Create().Arg(bar.option?.args?.AsSpan().ToArray());
        if (touchesFirst || CheckTouch(ID_VSCROLLBTN, bar.value))
            AddTouch(null, ID_VSCROLLBTN, left, 0, right - left, firstTop, bar.value, option);
        if (touchesLast || CheckTouch(ID_VSCROLLBTN, bar.value + 1))
            AddTouch(null, ID_VSCROLLBTN, left, lastBottom, right - left, 240, bar.value + 1, option);
    }

    /// <summary>Frames a marked row once everything is drawn.</summary>
    public void AddMarkerFrame(Graphics g, int x, int y, int w, int h) =>
        delayPaintBuffer_.Add((x + g.GetOriginX(), y + g.GetOriginY(), w, h, g.GetScale()));

    void DrawMarkers(Graphics g)
    {
        if (delayPaintBuffer_.Count == 0)
            return;
        float scale = g.GetScale();
        g.PushOrigin((int)((GetX() * 100 / GetScaleRatio()) + 0.01f), (int)((GetY() * 100 / GetScaleRatio()) + 0.01f), false);
        foreach (var (left, top, wide, high, drawn) in delayPaintBuffer_)
        {
            g.Scale(drawn);
            bool large = wide >= 31 && high >= 31;
            var (x, y, w, h) = large ? (left + 4, top + 3, wide - 8, high - 6) : (left, top, wide, high);
            int phase = markComponentFrame_ / (large ? 3 : 2) % 6;
            int alpha = phase == 0 ? 255 : 256 - (phase * 32);
            g.SetRenderMode(Graphics.OP_ADD, alpha, alpha ^ 255);
            DrawFrame(0);
            if (phase > 0)
                DrawFrame(phase);
            g.SetRenderMode();
            markComponentFrame_ = markComponentFrame_ == int.MaxValue ? 0 : markComponentFrame_ + 1;

            void DrawFrame(int more)
            {
                DrawScaledImage(g, x - 3 - more, y - 3 - more, 5, h + 6 + (2 * more), TEX_MARKER_LEFT);
                DrawScaledImage(g, x + 2 - more, y - 3 - more, w - 4 + (2 * more), h + 6 + (2 * more), TEX_MARKER_CENTER);
                DrawScaledImage(g, x + w - 2 + more, y - 3 - more, 5, h + 6 + (2 * more), TEX_MARKER_RIGHT);
            }
        }
        delayPaintBuffer_.Clear();
        g.PopOrigin();
        g.Scale(scale);
    }
}
