namespace Town;

/// <summary>A page with a list. The first touch marks a row, the second one takes it; the arrow keys mark as they go.</summary>
public abstract class ListPage : ChoicePage
{
    protected const int None = -1;

    protected static readonly int MarkedFill = Graphics.GetColorOfRGB(240, 240, 192);

    protected int Marked { get; private set; } = None;

    protected void SetList(int count, int visible, int height, int space)
    {
        Form.scrollList_ = new ScrollList(1, visible, count, count, height, space, drawsScrollBar: count > visible).SetElementSize(0, height).SetEndRoom(0);
        Form.select_ = Marked = None;
    }

    /// <returns>The row that was taken, or none.</returns>
    protected int UpdateList() => UpdateList(Keys.CheckKeyPulse(Canvas.KEY_SELECT));

    /// <inheritdoc cref="UpdateList()"/>
    protected int UpdateList(bool isPressed)
    {
        if (Form.scrollList_ is not { elementsNum: > 0 } list)
            return None;
        if (list.Update(true) != 0)
            Form.select_ = Marked = list.GetCursorIndex();
        if (!isPressed || (uint)Form.select_ >= (uint)list.elementsNum)
            return None;
        if (Marked == Form.select_)
            return Marked;
        list.SetCursorIndex(Marked = Form.select_);
        return None;
    }

    /// <summary>Draws the rows in view, each by <see cref="DrawRow"/>.</summary>
    protected void DrawRows(Graphics g, int x, int top, int width, int barX)
    {
        if (Form.scrollList_ is not { } list)
            return;
        int pitch = list.GetElementHeight(), height = list.GetAreaHeight(), scroll = list.GetScroll();
        list.DrawScrollBar(g, barX, top);
        list.AddAreaTouch(g, x, top, width);
        list.ClipRect(g, x, top, width);
        for (int i = 0; i < list.elementsNum; i++)
        {
            int y = top + scroll + pitch * i;
            if (y + pitch <= top || y >= top + height)
                continue;
            DrawRow(g, i, x, y);
            list.AddElementTouch(g, x, y, width, top, i);
        }
        list.PopClip(g);
    }

    protected abstract void DrawRow(Graphics g, int index, int x, int y);
}
