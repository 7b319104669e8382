/*
 * Fills a rectangle with one cell of the animation: at the cell's own size with the edge cut, at a
 * percentage of that size, or by a wrap mode for each axis. GetTile supplies the unpacked cell,
 * and without one nothing is drawn. The repeat and ratio methods hand it to DrawTiles, while
 * DrawRectLayer walks rows and columns with GetPiece and DrawPiece. The cell lies in a record of
 * the calling thread, so it must be used up before GetSpriteLocal is asked for that layer again.
 */
namespace VeltaLibrary;

// One cell that fills a rectangle larger than itself.
public sealed partial class Seb
{
    public void DrawRepeat(Graphics g, float x, float y, float width, float height, int frame) =>
        DrawRepeatLayer(g, x, y, width, height, frame, 0);

    /// <summary>Tiles a rectangle with a cell at its own size; the last row and column are cut.</summary>
    /// <param name="width">-1 for the cell's own.</param>
    /// <param name="height">-1 for the cell's own.</param>
    public void DrawRepeatLayer(Graphics g, float x, float y, float width, float height, int frame, int layer)
    {
        if (GetTile(frame, layer) is not { } sp)
            return;
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            DrawTiles(
                g, x + sp[SP_TRANS_X], y + sp[SP_TRANS_Y], width == -1 ? sp[SP_W] : width, height == -1 ? sp[SP_H] : height, sp);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    public void DrawRatio(Graphics g, float x, float y, float widthRatio, float heightRatio, int frame)
    {
        for (int layer = 0; layer < layerHeads_.Length; layer++)
            DrawRatioLayer(g, x, y, widthRatio, heightRatio, frame, layer);
    }

    /// <summary>Tiles a rectangle whose size is a percentage of the cell's.</summary>
    public void DrawRatioLayer(Graphics g, float x, float y, float widthRatio, float heightRatio, int frame, int layer)
    {
        // The negated tests turn away NaN along with zero and negative ratios.
        if (!(widthRatio > 0) || !(heightRatio > 0) || GetTile(frame, layer) is not { } sp)
            return;
        int width = Numeric.ToInt(sp[SP_W] * widthRatio / 100), height = Numeric.ToInt(sp[SP_H] * heightRatio / 100);
        if (!g.CheckLocalMatrix())
        {
            DrawTiles(g, x + sp[SP_TRANS_X], y + sp[SP_TRANS_Y], width, height, sp);
            return;
        }
        // The offset goes into the matrix here, so x and y are passed without it; adding it in
        // both places would move the cell twice.
        g.PushMatrix(Matrix.TranslateTemporary(sp[SP_TRANS_X], sp[SP_TRANS_Y]));
        try
        {
            DrawTiles(g, x, y, width, height, sp);
        }
        finally
        {
            g.PopMatrix();
        }
    }

    public void DrawRect(
        Graphics g, float x, float y, float width, float height, int frame, WrapModes horizontalWrap, WrapModes verticalWrap) =>
        DrawRectLayer(g, x, y, width, height, frame, 0, horizontalWrap, verticalWrap);

    /// <summary>Fills a rectangle with a cell.</summary>
    /// <param name="width">-1 for the cell's own.</param>
    /// <param name="height">-1 for the cell's own.</param>
    public void DrawRectLayer(
        Graphics g, float x, float y, float width, float height, int frame, int layer, WrapModes horizontalWrap, WrapModes verticalWrap)
    {
        if (GetTile(frame, layer) is not { } sp)
            return;
        int cellWidth = sp[SP_W], cellHeight = sp[SP_H];
        width = GetFillLength(width, cellWidth, horizontalWrap);
        height = GetFillLength(height, cellHeight, verticalWrap);
        var image = FindTileImage(g, sp);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            x += sp[SP_TRANS_X];
            y += sp[SP_TRANS_Y];
            for (float top = 0; top < height;)
            {
                var (sourceHeight, rowHeight) = GetPiece(height - top, cellHeight, verticalWrap);
                for (float left = 0; left < width;)
                {
                    var (sourceWidth, pieceWidth) = GetPiece(width - left, cellWidth, horizontalWrap);
                    DrawPiece(g, image, sp, x + left, y + top, pieceWidth, rowHeight, 0, 0, sourceWidth, sourceHeight);
                    // Clamp draws the cell once and stretches its last pixels over the rest. A 40
                    // by 30 cell in a rectangle of 100 by 80 gives the cell, a strip of 40 by 50
                    // below it from source row 29, and a strip of 60 by 30 beside it from column
                    // 39.
                    if (verticalWrap == WrapModes.Clamp && height > rowHeight)
                        DrawPiece(g, image, sp, x + left, y + rowHeight, pieceWidth, height - rowHeight, 0, rowHeight - 1, sourceWidth, 1);
                    left += pieceWidth;
                    if (horizontalWrap != WrapModes.Clamp)
                        continue;
                    if (width > left)
                        DrawPiece(g, image, sp, x + left, y + top, width - left, rowHeight, pieceWidth - 1, 0, 1, sourceHeight);
                    break;
                }
                top += rowHeight;
                if (verticalWrap == WrapModes.Clamp)
                    break;
            }
            // The two strips leave the lower right corner bare, and the cell's last pixel fills
            // it: in the same example 60 by 50 at offset 40, 30.
            if (horizontalWrap == WrapModes.Clamp && verticalWrap == WrapModes.Clamp && width > cellWidth && height > cellHeight)
            {
                DrawPiece(
                    g, image, sp, x + cellWidth, y + cellHeight, width - cellWidth, height - cellHeight, cellWidth - 1, cellHeight - 1, 1, 1);
            }
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>The cell, when it can fill anything: without a size the filling would never end.</summary>
    int[]? GetTile(int frame, int layer) =>
        GetSpriteLocal(frame, layer) is { } sp && sp[SP_TEX_ID] is >= 0 or TEXID_FRECT && sp[SP_W] > 0 && sp[SP_H] > 0 ? sp : null;

    /// <summary>The image of a cell that fills; a plain cell sets its colour instead.</summary>
    Image? FindTileImage(Graphics g, int[] sp)
    {
        if (sp[SP_TEX_ID] != TEXID_FRECT)
            return FindImage(img, OwnCustomImages, sp[SP_TEX_ID]);
        g.SetColor(sp[SP_COLOR] | Opaque);
        return null;
    }

    void DrawTiles(Graphics g, float x, float y, float width, float height, int[] sp)
    {
        var image = FindTileImage(g, sp);
        if (image == null)
        {
            // A null image means either a plain cell, filled in one go, or a picture that was not
            // found, for which nothing is drawn.
            if (sp[SP_TEX_ID] == TEXID_FRECT && width > 0 && height > 0)
                g.FillRect(x, y, width, height);
            return;
        }
        int cellWidth = sp[SP_W], cellHeight = sp[SP_H];
        int right = Numeric.ToInt(width), bottom = Numeric.ToInt(height);
        // The last tile is cut, not squeezed: a width of 80 with a cell of 32 draws 32, 32 and 16.
        for (int top = 0; top < bottom; top += cellHeight)
            for (int left = 0; left < right; left += cellWidth)
                g.DrawImage(image, x + left, y + top, sp[SP_U], sp[SP_V], Math.Min(cellWidth, right - left), Math.Min(cellHeight, bottom - top));
    }

    static float GetFillLength(float length, int cell, WrapModes wrap)
    {
        // In Ratio mode the length is a percentage: 150 of a cell of 40 gives 60. The test for
        // zero or more lets -1 through, so it means the cell's own size in this mode too.
        if (length >= 0 && wrap == WrapModes.Ratio)
            return cell * length / 100;
        return length == -1 ? cell : length;
    }

    /// <summary>
    /// Source is how much of the cell is read, Length how much of the target it covers. With a cell
    /// of 40 and 100 remaining, Repeat and Clamp give 40 and 40, while Scale and Ratio give 40 and
    /// 100 and so finish in one piece. With 20 remaining, Scale squeezes all 40 into it, but Ratio
    /// reads only 20.
    /// </summary>
    static (float Source, float Length) GetPiece(float remaining, int cell, WrapModes wrap)
    {
        float source = wrap == WrapModes.Scale ? cell : Math.Min(cell, remaining);
        return (source, wrap is WrapModes.Clamp or WrapModes.Repeat ? source : remaining);
    }

    /// <summary>
    /// For a picture, u and v are offsets within the cell, added to its place in the image; a plain
    /// cell ignores them. The 0.001 lifts a source size that float subtraction left just short of a
    /// whole number, such as 19.9999, before it becomes an integer.
    /// </summary>
    static void DrawPiece(
        Graphics g, Image? image, int[] sp, float x, float y, float width, float height, float u, float v, float sourceWidth, float sourceHeight)
    {
        if (sp[SP_TEX_ID] == TEXID_FRECT)
            g.FillRect(x, y, width, height);
        else if (image != null)
            g.DrawScaledImage(
                image, x, y, width, height, sp[SP_U] + Numeric.ToInt(u), sp[SP_V] + Numeric.ToInt(v),
                Numeric.ToInt(sourceWidth + 0.001f), Numeric.ToInt(sourceHeight + 0.001f));
    }
}
