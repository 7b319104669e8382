/*
 * Draws command labels, sprite buttons, a fill over the screen and rounded rectangles. The label
 * overloads measure the text and store its area with PutCommand; DrawLabel then reads that shared
 * array for the highlight, so the order matters, and the caller gets the same array back. A button
 * is drawn first and then registers its touch area under the value that CheckTouch is asked about.
 */
namespace Town;

/// <summary>Command labels, sprite buttons, fills.</summary>
public sealed partial class AppData
{
    const int ButtonTouch = 3;
    const int ButtonMargin = 6;

    readonly int[] drawCommand_tmp = new int[4];

    static readonly int disabledText_ = Rgb(128, 128, 128);

    /// <summary>A label that lights up while its window is on top. Returns its place; the next label overwrites it.</summary>
    public int[] DrawCommand(Graphics g, string str, int x, int y, int anchor, bool active, int margin, int cursor, FormBase form, int frame, int selectTextColor)
    {
        int width = g.StringWidth(str), size = TextSize(g);
        // Resolves the anchor once, so the highlight and the text, drawn from the top left, share
        // one corner.
        int[] corner = Graphics.GetAnchorPosition(x, y, width, size, anchor);
        int left = corner[0], top = corner[1];
        // Text 40 wide and 12 high at 100, 50 with margin 4 gives the area 96, 49, 48, 14.
        PutCommand(left - margin, top - 1, width + 2 * margin, size + 2);
        DrawLabel(g, str, left, top, ResourceManagerExtension.TopLeft, active && IsTopForm(form), selectTextColor);
        return drawCommand_tmp;
    }

    public int[] DrawCommand(Graphics g, string str, int x, int y, int anchor, bool active, int margin, int cursor, FormBase form, int frame) =>
        DrawCommand(g, str, x, y, anchor, active, margin, cursor, form, frame, COLOR_COMMAND_TEXT);

    /// <summary>A label that fills a cell of a list, and lights up under other windows too.</summary>
    public int[] DrawCommand(Graphics g, string str, int x, int y, int w, int anchor, bool active, int cursor, FormBase form, int frame)
    {
        int size = TextSize(g);
        // Finds the point in the cell that the anchor refers to: for x 10 and w 80 that is 50 when
        // centred, 90 when right and 10 otherwise.
        int textX = (anchor & Graphics.ANCHOR_CENTER) != 0 ? x + w / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? x + w : x;
        int textY = (anchor & Graphics.ANCHOR_MIDDLE) != 0 ? y + size / 2 : (anchor & Graphics.ANCHOR_BOTTOM) != 0 ? y + size : y;
        PutCommand(x, y - 1, w, size + 2);
        DrawLabel(g, str, textX, textY, anchor, active, COLOR_COMMAND_TEXT);
        // Must follow DrawLabel, which needs the cell's top here for the highlight. With y 20,
        // size 12 and a middle anchor, the highlight starts at 19 and the caller receives 25.
        drawCommand_tmp[1] = textY - 1;
        return drawCommand_tmp;
    }

    Font? measuredFont_;

    int TextSize(Graphics g) => (measuredFont_ = g.GetFont(measuredFont_)).GetHeight();

    void PutCommand(int x, int y, int w, int h)
    {
        Put(drawCommand_tmp, x, y);
        drawCommand_tmp[2] = w;
        drawCommand_tmp[3] = h;
    }

    void DrawLabel(Graphics g, string str, int x, int y, int anchor, bool lit, int litColor)
    {
        int own = g.GetColor();
        if (lit)
            g.FillRect(drawCommand_tmp[0], drawCommand_tmp[1], drawCommand_tmp[2], drawCommand_tmp[3], COLOR_COMMAND_BG);
        // The caller marks a label as disabled by setting disabledText_ beforehand; such text
        // keeps its gray even on the highlight.
        g.SetColor(lit && own != disabledText_ ? litColor : own);
        g.DrawString(str, x, y, anchor);
        g.SetColor(own);
    }

    /// <summary>A button that grows and lightens while it is held.</summary>
    public void DrawButtonSeb(Graphics g, int res, int sebIndex, int sebFrame, int buttonX, int buttonY, int buttonW, int buttonH, SurfaceBase view, int buttonValue, int scale)
    {
        bool held = view.CheckTouch(ButtonTouch, buttonValue);
        if (held)
        {
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 128);
            g.PushMatrix(Matrix.ScaleTemporary(1.1f, 1.1f, 0, 0));
        }
        // The scale is a percentage, pushed inside the held enlargement, so the pops below run in
        // reverse order.
        g.PushMatrix(Matrix.ScaleTemporary(scale / 100f, scale / 100f, 0, 0));
        DrawSeb(g, buttonX, buttonY, res, sebIndex, sebFrame, -1, -1);
        g.PopMatrix();
        if (held)
        {
            g.PopMatrix();
            g.PopBlendMode();
        }
        // Adds 3 pixels on each side and ignores the scale: a button 40 wide at 100 answers from
        // 77 to 123.
        int w = buttonW + ButtonMargin, h = buttonH + ButtonMargin;
        GameView.AddTouch(g, ButtonTouch, buttonX - w / 2, buttonY - h / 2, w, h, buttonValue);
    }

    public void DrawScreenFilter(Graphics g, int color, int alpha)
    {
        var view = GameView.GetInstance();
        g.PushOrigin(0, 0, false);
        // Weights the colour by alpha and what lies below by the rest, as 64 to 191. Full alpha
        // needs no render mode, and the pop repeats this test to stay paired.
        if (alpha != 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.SetColor(color);
        g.FillRect(0, 0, view.GetGameWidth() + 1, view.GetGameHeight() + 1);
        if (alpha != 255)
            g.PopRenderMode();
        g.PopOrigin();
    }

    /// <summary>With round corners. No two parts overlap, so that it may be translucent.</summary>
    public void FillArcRect(Graphics g, int x, int y, int w, int h, int r)
    {
        // The radius must not exceed half of either side, or the strips between the corners get a
        // negative size. With w 100 and r 10, the side strips are 10 wide and the middle is 80.
        int right = x + w - r, bottom = y + h - r, size = 2 * r;
        g.FillRect(x, y + r, r, h - size);
        g.FillRect(right, y + r, r, h - size);
        g.FillRect(x + r, y, w - size, r);
        g.FillRect(x + r, bottom, w - size, r);
        g.FillRect(x + r, y + r, w - size, h - size);
        // Each corner is a quarter of a circle 2 * r across, with the start angle picking the
        // quarter.
        g.FillArc(x, y, size, size, 90, 90);
        g.FillArc(x, y + h - size, size, size, 180, 90);
        g.FillArc(x + w - size, y, size, size, 0, 90);
        g.FillArc(x + w - size, y + h - size, size, size, 270, 90);
    }
}
