namespace Town;

// What registration draws by itself: track bars, plus and minus, arrows, scroll bars.
public sealed partial class GameView
{
    readonly int[] drawVerticalScroll_tmp = new int[2];

    void DrawWidget(Graphics g, int id, ref Area area, int value)
    {
        switch (id)
        {
            case ID_TRACKBAR: DrawTrackBar(g, ref area, value); break;
            case ID_PLUS: DrawImage(g, area.X + 15, area.Y + (area.H / 2), CheckTouch(id, value) ? TEX_PLUS_L : TEX_PLUS); break;
            case ID_MINUS: DrawImage(g, area.X + area.W - 15, area.Y + (area.H / 2), CheckTouch(id, value) ? TEX_MINUS_L : TEX_MINUS); break;
            case ID_PLUS2: DrawCentred(CheckFirstTouch(id, value) ? TEX_PLUS_L : TEX_PLUS, area); break;
            case ID_MINUS2: DrawCentred(CheckFirstTouch(id, value) ? TEX_MINUS_L : TEX_MINUS, area); break;
            case ID_VSCROLLBAR or ID_VSCROLLBAR2 or ID_VSCROLLBAR3 or ID_VSCROLLBAR4: DrawScrollBar(g, id, ref area, value); break;
        }

        void DrawCentred(int picture, in Area place) => DrawImage(g, place.X + (place.W / 2), place.Y + (place.H / 2), picture);
    }

    static void DrawTrackBar(Graphics g, ref Area area, int value)
    {
        int middle = area.Y + ((area.H - 4) / 2);
        g.SetColor(30, 30, 30);
        g.FillRect(area.X + 1, middle, area.W - 2, 4);
        g.FillRect(area.X, middle + 1, area.W, 2);
        int positions = area.Option?.dragCell is { Length: >= 5 } cells ? cells[4] : 2;
        int place = Get(value) * Numeric.Div(area.W - 2, positions - 1);
        DrawImage(g, area.X + place, middle + 2, TEX_TRACK_BAR);
        (area.X, area.W) = (area.X + place - 15, 32);
    }

    void DrawScrollBar(Graphics g, int id, ref Area area, int value)
    {
        if (area.Option is not { args: { Length: >= 2 } args } option)
            return;
        int count = args[0], visible = args[1];
        bool touch = count - visible > 0 && CheckFirstTouch(id, value);
        if (touch)
            ClearMarker();
        addScrollMargin_ = option.Check(TouchOption.FLAG_SCROLL_BAR_ADD_MARGIN);
        if (id == ID_VSCROLLBAR3
            || DrawVerticalScroll(g, area.X, area.Y, area.W, area.H, Get(value), count - 1, visible, touch, id == ID_VSCROLLBAR ? 0 : 1) is not { } thumb)
        {
            return;
        }
        if (!touch)
        {
            (area.Y, area.H, area.W) = (thumb[0], thumb[1], 5);
            return;
        }
        option.flag |= TouchOption.FLAG_MAX_PRIORITY | TouchOption.FLAG_CANCEL_SCREEN_LIMIT;
        if (visible == 1)
            option.dragCell = [g.GetOriginX() + area.X, g.GetOriginY() + area.Y, area.W, area.H, 0, count];
        else
            option.dragGridH = area.H > thumb[1] ? (float)(area.H - thumb[1]) / (count - visible) : 1;
        (area.X, area.Y, area.W, area.H) = (area.X - 30, -1000, 125, 2000);
    }

    /// <summary>Draws a scroll bar; top and height of its thumb, or null without one. The next call overwrites the answer.</summary>
    /// <param name="type">0 dark, 1 light.</param>
    public int[]? DrawVerticalScroll(Graphics g, int x, int y, int w, int h, int value, int maximum, int largeChange, bool touch, int type)
    {
        if (type == 1)
        {
            Fill(168, 95, 80, x, y - 1, w + 2, h + 2);
            Fill(202, 150, 66, x + (w / 2), y, 1, h - 2);
            Fill(202, 150, 66, x, y, w, 1);
            Fill(202, 150, 66, x, y + h - 3, w, 1);
        }
        else
        {
            h -= 2;
            x++;
            g.SetColor(227, 227, 227);
            g.DrawRect(x, y, w, h);
            Fill(0, 0, 0, x + 1, y + 1, w - 2, h - 2);
        }
        int count = Math.Max(Math.Max(maximum, largeChange - 1), 0) + 1;
        int top = y + (value * h / count);
        int height = Math.Min(largeChange * h / count, y + h - 1 - top);
        if (height < 1)
            return null;
        var (outer, inner) = type == 0 ? (0x119025, 0x00EB30) : touch ? (0xF08200, 0xF08200) : (0xFFB210, 0xFFB210);
        g.SetColor(outer | Graphics.BLACK);
        g.DrawRect(x + 1, top + 1, w - 2, height - 1);
        g.SetColor(inner | Graphics.BLACK);
        g.FillRect(x + 2, top + 2, w - 4, height - 3);
        (drawVerticalScroll_tmp[0], drawVerticalScroll_tmp[1]) = (top, height);
        return drawVerticalScroll_tmp;

        void Fill(int red, int green, int blue, int left, int up, int wide, int high)
        {
            g.SetColor(red, green, blue);
            g.FillRect(left, up, wide, high);
        }
    }

    static void DrawArrow(Graphics g, int id, ref int x, ref int y, VeltaLibrary.Rect box, int frame, int value, ref Area area)
    {
        bool right = frame is not (0 or 3), pressed = GetInstance().CheckTouch(id, value);
        int picture = right ? pressed ? TEX_RIGHT_ARW_L : TEX_RIGHT_ARW : pressed ? TEX_LEFT_ARW_L : TEX_LEFT_ARW;
        float[] rect = GetImageRect(picture);
        x += (int)(box.X + (box.Width / 2) - (rect[0] + (rect[2] * 0.5f)));
        y += (int)(box.Y + (box.Height / 2) - (rect[1] + (rect[3] * 0.5f)));
        (area.X, area.Y, area.W, area.H) = ((int)(x + rect[0]), (int)(y + rect[1]), (int)rect[2], (int)rect[3]);
        DrawImage(g, x, y, picture);
        if (id == ID_DLGPAGE)
            return;
        bool outward = id == ID_ARROWPRESS_R || (right && id != ID_ARROWPRESS_L);
        (area.X, area.Y, area.W, area.H) = (area.X - (outward ? 10 : 30), area.Y - 10, area.W + 40, area.H + 20);
    }
}
