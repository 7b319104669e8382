/*
 * Places objects by anchor flags, clips rectangles to what is visible, and draws text, fills and
 * outlines through Graphics. Much of it works by changing the state of the Graphics passed in:
 * origin, colour, font and render mode stay as the last call left them unless the method restores
 * them. The placing and clipping methods return shared buffers, so a result has to be read before
 * the next call of the same kind. Colours are ints with alpha in the top byte, then red, green and
 * blue.
 */
namespace Town;

/// <summary>Small drawing routines of all screens: placing by anchor, translucent fills, text.</summary>
public static partial class Lib
{
    /// <summary>
    /// A flag that centres only horizontally; its partner below centres only vertically. Both can
    /// be combined with the Graphics anchors in GetAnchorPos.
    /// </summary>
    public const int ANCHOR_WIDTH_CENTER = 256;
    public const int ANCHOR_HEIGHT_CENTER = 512;
    /// <summary>
    /// The constant does not fit a signed int, hence unchecked. FillAlpha also uses it as a mask
    /// that sets full alpha.
    /// </summary>
    public const int BLACK = unchecked((int)0xFF000000);
    public const int WHITE = unchecked((int)0xFFFFFFFF);

    /// <summary>
    /// Width and height of the square that window screens are laid out in. A view 400 wide puts its
    /// origin at 80.
    /// </summary>
    const int WindowLayout = 240;

    // The next call overwrites them: who keeps a result copies it.
    static readonly int[] ancPos_ = new int[2];
    /// <summary>
    /// Separate from ancPos_, so a position from GetAnchorPos survives a call of ClipArea.
    /// </summary>
    static readonly int[] clipAreaTmp_ = new int[4];

    public static void SetOffsetPos(Graphics g, int x, int y) => g.SetOrigin(x, y);
    /// <summary>
    /// Repeated calls add up, whereas SetOffsetPos replaces the origin.
    /// </summary>
    public static void AddOriginY(Graphics g, int offset) => g.SetOrigin(g.GetOriginX(), g.GetOriginY() + offset);

    /// <summary>Puts the window layout into the middle of the view.</summary>
    public static void SetCenterOrigin(Graphics g)
    {
        var view = GameView.GetInstance();
        g.SetOrigin((view.GetGameWidth() - WindowLayout) / 2, (view.GetGameHeight() - WindowLayout) / 2);
    }

    /// <summary>Where an object lies in an area. Edges win over the middle.</summary>
    public static int[] GetAnchorPos(int object_w, int object_h, int offSet_x, int offSet_y, int drawArea_w, int drawArea_h, int anchor)
    {
        // Negative when the object is larger than the area, so it sticks out evenly on both sides:
        // 140 in 100 gives −20.
        int cx = (drawArea_w - object_w) / 2, cy = (drawArea_h - object_h) / 2;
        // In this method ANCHOR_CENTER centres both axes, not just the horizontal one.
        bool centred = (anchor & Graphics.ANCHOR_CENTER) != 0;
        int x = centred || (anchor & ANCHOR_WIDTH_CENTER) != 0 ? cx : 0;
        int y = centred || (anchor & ANCHOR_HEIGHT_CENTER) != 0 ? cy : 0;
        // The order of these checks decides conflicts: bottom beats top and right beats left. A 40
        // by 20 object in a 240 by 240 area with centre and bottom lands at 100, 220. With no flag
        // it stays top left.
        if ((anchor & Graphics.ANCHOR_TOP) != 0)
            y = 0;
        if ((anchor & Graphics.ANCHOR_BOTTOM) != 0)
            y = drawArea_h - object_h;
        if ((anchor & Graphics.ANCHOR_LEFT) != 0)
            x = 0;
        if ((anchor & Graphics.ANCHOR_RIGHT) != 0)
            x = drawArea_w - object_w;
        ancPos_[0] = x + offSet_x;
        ancPos_[1] = y + offSet_y;
        return ancPos_;
    }

    /// <summary>In the middle of the map.</summary>
    public static int[] GetAnchorPos(int object_w, int object_h)
    {
        var view = GameView.GetInstance();
        // The area starts at VIEW_Y and loses that much height, so the object is centred below
        // that strip and not in the full view.
        return GetAnchorPos(object_w, object_h, 0, TownView.VIEW_Y, view.GetGameWidth(), view.GetGameHeight() - TownView.VIEW_Y, Graphics.ANCHOR_CENTER);
    }

    /// <summary>What of a rectangle can be seen, or null.</summary>
    public static int[]? ClipArea(Graphics g, int x, int y, int w, int h)
    {
        int[] clip = g.GetClip();
        int scale = Numeric.ToInt(g.GetScale());
        // Brings the clip into drawing coordinates, first undoing the percentage scale and then
        // the origin: clip x 100 at scale 200 with origin 10 becomes 40.
        return ClipArea(Numeric.Div(clip[0] * 100, scale) - g.GetOriginX(), Numeric.Div(clip[1] * 100, scale) - g.GetOriginY(),
            Numeric.Div(clip[2] * 100, scale), Numeric.Div(clip[3] * 100, scale), x, y, w, h);
    }

    public static int[]? ClipArea(int clipX, int clipY, int clipW, int clipH, int x, int y, int w, int h)
    {
        // The overlap runs from the larger start to the smaller end: x 10 with width 50 against a
        // clip from 30 with width 100 gives left 30 and width 30.
        int left = Math.Max(x, clipX), top = Math.Max(y, clipY);
        int width = Math.Min(x + w, clipX + clipW) - left, height = Math.Min(y + h, clipY + clipH) - top;
        // Rectangles that merely touch have width or height 0 and count as unseen. The buffer then
        // keeps its former contents.
        if (width < 1 || height < 1)
            return null;
        clipAreaTmp_[0] = left;
        clipAreaTmp_[1] = top;
        clipAreaTmp_[2] = width;
        clipAreaTmp_[3] = height;
        return clipAreaTmp_;
    }

    public static void DrawString2(Graphics g, string str, int x, int y, int anchor, int lineSpace) => DrawString2(g, str, x, y, -1, -1, anchor, lineSpace);
    public static void DrawString2(Graphics g, string str, int x, int y, int w, int h, int anchor) => DrawString2(g, str, x, y, w, h, anchor, 0);

    /// <summary>
    /// The text takes the current colour of g, so set it before the call; the fills and outlines
    /// here change it.
    /// </summary>
    public static void DrawString2(Graphics g, string str, int x, int y, int w, int h, int anchor, int lineSpace) =>
        TextLayout.Draw(g, str, x, y, w, h, g.GetColor(), lineSpace, anchor, false);

    public static void DrawStringBold(Graphics g, Font f, string text, int x, int y, int color)
    {
        g.PushFont(f);
        g.DrawStringBold(text, x, y, color);
        g.PopFont();
    }

    public static int StringWidth(Graphics g, string str) => g.StringWidth(str);

    public static void SetFontSize(Graphics? g, Font? f, int size)
    {
        if (g == null || f == null || size < 0)
            return;
        // Changes the font object itself, so others who hold it get the new size too. The font
        // also stays set on g, unlike in DrawStringBold.
        f.SetSize(size, true);
        g.SetFont(f);
    }

    public static int GetColorOfRGB(int r, int g, int b) => GetColorOfRGB(r, g, b, 255);

    /// <summary>
    /// Clamping keeps one channel from spilling into the next: 300, −5, 16 with alpha 255 gives
    /// 0xFFFF0010.
    /// </summary>
    public static int GetColorOfRGB(int r, int g, int b, int a) =>
        Math.Clamp(a, 0, 255) << 24 | Math.Clamp(r, 0, 255) << 16 | Math.Clamp(g, 0, 255) << 8 | Math.Clamp(b, 0, 255);

    /// <summary>
    /// Each channel stops at 0 or 255, and the result is opaque whatever alpha the colour had:
    /// 0x80F01020 with 32, 0, −64 gives 0xFFFF1000.
    /// </summary>
    public static int AddColor(int color, int addR, int addG, int addB) =>
        GetColorOfRGB((color >> 16 & 255) + addR, (color >> 8 & 255) + addG, (color & 255) + addB);

    /// <summary>Stays set until <see cref="ClearAlpha"/>. 0 changes nothing.</summary>
    public static void SetAlpha(Graphics g, int alpha)
    {
        alpha = Math.Clamp(alpha, 0, 255);
        if (alpha > 0)
            g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
    }

    public static void SetHalfDarkAlpha(Graphics g) => g.SetRenderMode(Graphics.OP_REPL, 128, 0);
    public static void ClearAlpha(Graphics g) => g.SetRenderMode();

    /// <summary>
    /// The two weights add up to 255: alpha 64 gives 64 and 191. Afterwards the mode goes back to
    /// the default, not to the one before, so an earlier SetAlpha must be repeated.
    /// </summary>
    public static void FillRectAlpha(Graphics g, int x, int y, int w, int h, int color, int alpha)
    {
        alpha = Math.Min(alpha, 255);
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Fill(g, x, y, w, h, color);
        g.SetRenderMode();
    }

    public static void FillRectAlpha(Graphics g, int x, int y, int w, int h, int color) => FillRectAlpha(g, x, y, w, h, color, 128);
    public static void FillRectAlpha(Graphics g, int x, int y, int w, int h) => FillRectAlpha(g, x, y, w, h, BLACK, 128);

    /// <summary>The colour's own alpha does not count.</summary>
    public static void FillAlpha(Graphics g, bool force, int color, int x, int y, int w, int h, int alpha)
    {
        // The alpha goes in as it is; from 0 to 255 both weights stay in range.
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Fill(g, x, y, w, h, color | BLACK);
        g.SetRenderMode();
    }

    /// <summary>
    /// The colour stands before the rectangle here but after it in FillRectAlpha. All are ints, so
    /// a mix-up still compiles.
    /// </summary>
    public static void FillAlpha(Graphics g, int color, int x, int y, int w, int h) => FillAlpha(g, false, color, x, y, w, h, 128);
    public static void FillAlpha(Graphics g, int color, int x, int y, int w, int h, int alpha) => FillAlpha(g, false, color, x, y, w, h, alpha);
    public static void FillAlpha(Graphics g, bool force, int color, int x, int y, int w, int h) => FillAlpha(g, force, color, x, y, w, h, 128);

    /// <summary>
    /// Leaves the colour set on g, which later text and shapes will use.
    /// </summary>
    static void Fill(Graphics g, int x, int y, int w, int h, int color)
    {
        g.SetColor(color);
        g.FillRect(x, y, w, h);
    }

    static void Outline(Graphics g, int x, int y, int w, int h, int color)
    {
        g.SetColor(color);
        g.DrawRect2(x, y, w, h);
    }

    /// <summary>An outline without its corners, which makes a box look round.</summary>
    internal static void RoundOutline(Graphics g, int x, int y, int w, int h, int color)
    {
        g.SetColor(color);
        // The four strips are one pixel thick and stop short of the corners: with w 10 the top
        // runs from x + 1 to x + 8. Sides under 3 leave nothing for a strip to cover.
        g.FillRect(x + 1, y, w - 2, 1);
        g.FillRect(x + 1, y + h - 1, w - 2, 1);
        g.FillRect(x, y + 1, 1, h - 2);
        g.FillRect(x + w - 1, y + 1, 1, h - 2);
    }
}
