using System.Globalization;

namespace Town;

// Plain window frames, and the places in them.
public partial class MyFormBase
{
    public const int TITLE_HEIGHT = 16;

    public const int WNDFLAG_LEFT_ARW = 1;
    public const int WNDFLAG_RIGHT_ARW = 2;

    /// <summary>With an inner box.</summary>
    public const int WNDFLAG_BOX = 4;

    // What the table of a frame holds: the window and its inner box.
    public const int WNDRET_TOP = 0;
    public const int WNDRET_RIGHT = 1;
    public const int WNDRET_BOTTOM = 2;
    public const int WNDRET_LEFT = 3;
    public const int WNDRET_WIDTH = 4;
    public const int WNDRET_HEIGHT = 5;
    public const int WNDRET_BOX_TOP = 6;
    public const int WNDRET_BOX_RIGHT = 7;
    public const int WNDRET_BOX_BOTTOM = 8;
    public const int WNDRET_BOX_LEFT = 9;
    public const int WNDRET_BOX_WIDTH = 10;
    public const int WNDRET_BOX_HEIGHT = 11;
    public const int WNDRET_BOX_END = 12;

    const int Middle = 120;
    const int FrameEdge = 6;
    const int PhoneSize = 240;
    const int SmallestTop = 30;

    /// <summary>Moves the page arrows of the top form.</summary>
    public int arwFrame_;

    int[]? drawWindow_tmp;

    /// <summary>The middle of the screen, seen from the current origin.</summary>
    public int CenterX_ => (view_.GetGameWidth() + 1) / 2 - (Graphics.GetCurrent()?.GetOriginX() ?? 0);
    public int CenterY_ => (view_.GetGameHeight() + 1) / 2 - (Graphics.GetCurrent()?.GetOriginY() ?? 0);

    public bool IsLandspace_ => view_.GetGameWidth() > PhoneSize;
    public bool IsProtrait_ => view_.GetGameHeight() > PhoneSize;

    public static int GetBoxHeaderY(int boxTop) => boxTop - TITLE_HEIGHT;
    public static int GetBoxFooterY(int boxBottom) => boxBottom + 4;

    /// <summary>A plain frame around the middle of the 240 × 240 layout, moved up when it would not fit.</summary>
    /// <param name="page">From 0; it is shown when there are several.</param>
    /// <returns>Places by the WNDRET_ numbers; the next frame of this form overwrites them.</returns>
    public int[] DrawWindow(
        Graphics g, int width, int height, string title, int sideSpace, int topSpace, int bottomSpace, int barArwSpace = 0, int flag = 0, int page = 0, int pageMax = 0)
    {
        if (pageMax >= 2)
            title = string.Create(CultureInfo.InvariantCulture, $"{title} {page + 1}/{pageMax}");
        int top = Math.Min(0, view_.GetGameHeight() - (g.GetOriginY() + height + TITLE_HEIGHT + FrameEdge));
        apdat_.DrawWindow(g, width, height, top, title);
        if (apdat_.IsTopForm(this))
            arwFrame_ = (arwFrame_ + 1) % int.MaxValue;

        int y = top - height / 2 + TITLE_HEIGHT + Middle, x = Middle - width / 2;
        int[] places = SetPlaces(x, y, x + width, y + height - TITLE_HEIGHT, sideSpace, topSpace, bottomSpace);
        if ((flag & WNDFLAG_BOX) != 0)
            DrawInnerBox(g, places);
        return places;
    }

    /// <summary>The frame of a dialog with its inner box.</summary>
    /// <inheritdoc cref="DrawWindow"/>
    public int[] DrawWindow2(Graphics g, string title, int ofsY)
    {
        int w = AppData.WINDOW_SIZES[AppData.WINDOW_DIALOG][0], h = AppData.WINDOW_SIZES[AppData.WINDOW_DIALOG][1];
        apdat_.DrawWindow(g, AppData.WINDOW_DIALOG, title, 0, 255, 0, 100, 0, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE);
        int x = (view_.GetGameWidth() - w) / 2 - g.GetOriginX();
        int[] places = SetPlaces(x, Math.Max(ofsY, SmallestTop), x + w, h, 12, 11, 13);
        DrawInnerBox(g, places);
        return places;
    }

    int[] SetPlaces(int left, int top, int right, int bottom, int side, int above, int below)
    {
        int[] places = drawWindow_tmp ??= new int[WNDRET_BOX_END];
        SetRectangle(places, WNDRET_TOP, left, top, right, bottom);
        SetRectangle(places, WNDRET_BOX_TOP, left + side, top + above, right - side, bottom - below);
        return places;
    }

    static void SetRectangle(int[] places, int first, int left, int top, int right, int bottom)
    {
        places[first + WNDRET_TOP] = top;
        places[first + WNDRET_RIGHT] = right;
        places[first + WNDRET_BOTTOM] = bottom;
        places[first + WNDRET_LEFT] = left;
        places[first + WNDRET_WIDTH] = right - left + 1;
        places[first + WNDRET_HEIGHT] = bottom - top + 1;
    }

    void DrawInnerBox(Graphics g, int[] places) =>
        apdat_.DrawBox(g, places[WNDRET_BOX_LEFT], places[WNDRET_BOX_TOP], places[WNDRET_BOX_RIGHT], places[WNDRET_BOX_BOTTOM]);
}
