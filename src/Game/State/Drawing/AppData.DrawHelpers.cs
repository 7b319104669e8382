/*
 * Offers helpers for framed boxes, shadowed text, meters, flipped or scaled sprites and the
 * placing of windows. The sprite methods go through a sprite's layers and skip those that have no
 * record for the frame. The SetOffsetPosCenter overloads fill in missing arguments until
 * SetOffsetPos moves the drawing origin. Both DrawSebScale overloads are DrawSebScaleLine with
 * layer -1, meaning no layer is singled out.
 */
namespace Town;

/// <summary>Boxes, shadows, meters and scaled sprites.</summary>
public sealed partial class AppData
{
    /// <summary>
    /// The background goes on after the border and stays one pixel inside it, so a box of 100 by 40
    /// is filled over 98 by 38.
    /// </summary>
    public static void DrawShadedBox(Graphics g, int x, int y, int w, int h, int borderColor, int bgColor, int shadeColor)
    {
        Lib.DrawShadowRect2(g, x, y, w, h, borderColor, shadeColor);
        Lib.FillBox(g, x + 1, y + 1, w - 2, h - 2, bgColor);
    }

    public static void DrawStringShadow(Graphics g, string text, int x, int y, int color, int anchor)
    {
        // The gray copy goes first, one pixel lower, so that the coloured text covers it.
        g.DrawString(text, x, y + 1, anchor, ColorGray);
        g.DrawString(text, x, y, anchor, color);
    }

    public static void DrawStringTL(Graphics g, string text, int x, int y, int w, int h, int color, int lineSpace, int anchor) =>
        TextLayout.Draw(g, text, x, y, w, h, color, lineSpace, anchor, false);

    public void DrawSebFlip(Graphics g, int x, int y, ResourceManager res, int sebId, int frame, int flipmode)
    {
        if (SpritePart.FindSeb(res, sebId) is not { } seb)
            return;
        for (int layer = 0; layer < seb.GetLayersNum(); layer++)
        {
            if (seb.GetSprite(frame, layer) is not { } part || SpritePart.FindImage(res, part[Seb.SP_TEX_ID]) is not { } image)
                continue;
            // Set around a single image and put back to FLIP_NONE, not to an earlier mode. The
            // layer's offsets are used unmirrored.
            g.SetFlipMode(flipmode);
            g.DrawImage(image, x + part[Seb.SP_TRANS_X], y + part[Seb.SP_TRANS_Y], part[Seb.SP_U], part[Seb.SP_V], part[Seb.SP_W], part[Seb.SP_H]);
            g.SetFlipMode(Graphics.FLIP_NONE);
        }
    }

    /// <summary>A frame, its background and between them a bar that is cut to its ratio.</summary>
    public void DrawHorizontalMeter(Graphics g, ResourceManager res, int sebId, int x, int y, int ratio, int frame, int gaugeAnchor)
    {
        if (SpritePart.FindSeb(res, sebId) is not { } seb)
            return;
        // Layers 0 and 2 go first, so the bar from layer 1 lies over both. The order also protects
        // the bar's record, which another GetSprite call would overwrite.
        Whole(0);
        Whole(2);
        if (ratio <= 0 || Part(1) is not { } bar)
            return;
        // Keeps the whole width before the record is changed, since the right-hand placement needs
        // it too.
        int full = bar[Seb.SP_W];
        // A width of 50 at ratio 33 gives 16, and ratio 1 still shows one pixel. Ratios above 100
        // are not capped here.
        bar[Seb.SP_W] = Math.Max(1, full * ratio / 100);
        // A right anchor keeps the right end still: a bar cut from 50 to 16 moves 34 pixels to the
        // right.
        SpritePart.Draw(g, SpritePart.FindImage(res, bar[Seb.SP_TEX_ID]), bar, (gaugeAnchor & Graphics.ANCHOR_RIGHT) != 0 ? x + full - bar[Seb.SP_W] : x, y);

        int[]? Part(int layer) => layer < seb.GetLayersNum() ? seb.GetSprite(frame, layer) : null;

        void Whole(int layer)
        {
            if (Part(layer) is { } part)
                SpritePart.Draw(g, SpritePart.FindImage(res, part[Seb.SP_TEX_ID]), part, x, y);
        }
    }

    public int[] SetOffsetPosCenter(Graphics g, int object_w, int object_h) => SetOffsetPosCenter(g, object_w, object_h, TownView.VIEW_Y);

    /// <summary>
    /// The area's height is the game's height less VIEW_Y, whatever offSet_y is.
    /// </summary>
    public int[] SetOffsetPosCenter(Graphics g, int object_w, int object_h, int offSet_y) =>
        SetOffsetPosCenter(g, object_w, object_h, offSet_y, GameView.GetInstance().GetGameHeight() - TownView.VIEW_Y);

    public int[] SetOffsetPosCenter(Graphics g, int object_w, int object_h, int offSet_y, int drawArea_h) =>
        SetOffsetPos(g, object_w, object_h, offSet_y, drawArea_h, Graphics.ANCHOR_CENTER);

    /// <summary>
    /// Finds the object's corner in an area that starts at 0, offSet_y and is as wide as the game,
    /// moves the origin there and returns that corner.
    /// </summary>
    public int[] SetOffsetPos(Graphics g, int object_w, int object_h, int offSet_y, int drawArea_h, int anchor)
    {
        int[] place = Lib.GetAnchorPos(object_w, object_h, 0, offSet_y, GameView.GetInstance().GetGameWidth(), drawArea_h, anchor);
        Lib.SetOffsetPos(g, place[0], place[1]);
        return place;
    }

    public void DrawSebScale(Graphics g, int x, int y, Seb seb, int frame, int width, int height) => DrawSebScaleLine(g, x, y, seb, frame, -1, width, height);

    /// <summary>Every part at one size; −1 keeps its own.</summary>
    public void DrawSebScaleLine(Graphics g, int x, int y, Seb seb, int frame, int layer, int width, int height)
    {
        for (int i = 0; i < seb.GetLayersNum(); i++)
        {
            // A layer of -1 lets each layer through; otherwise only the matching one is drawn.
            if (layer != -1 && layer != i || seb.GetSprite(frame, i) is not { } part)
                continue;
            int w = width == -1 ? part[Seb.SP_W] : width, h = height == -1 ? part[Seb.SP_H] : height;
            // The offsets pass through ScaleOffset with the new and old size, so a part's position
            // follows its stretching.
            SpritePart.Stretch(g, SpritePart.FindImage(seb.GetManager(), part[Seb.SP_TEX_ID]), part,
                x + SpritePart.ScaleOffset(part[Seb.SP_TRANS_X], w, part[Seb.SP_W]), y + SpritePart.ScaleOffset(part[Seb.SP_TRANS_Y], h, part[Seb.SP_H]), w, h);
        }
    }

    public void DrawSebScale(Graphics g, int x, int y, Seb seb, int frame, int scale) => DrawSebScaleLine(g, x, y, seb, frame, -1, scale);

    public void DrawSebScaleLine(Graphics g, int x, int y, Seb seb, int frame, int layer, int scale)
    {
        // Hands DrawScaled the unchanged position and one scale for both directions, so no offsets
        // are worked out here.
        for (int i = 0; i < seb.GetLayersNum(); i++)
            if ((layer == -1 || layer == i) && seb.GetSprite(frame, i) is { } part)
                SpritePart.DrawScaled(g, SpritePart.FindImage(seb.GetManager(), part[Seb.SP_TEX_ID]), part, x, y, scale);
    }
}
