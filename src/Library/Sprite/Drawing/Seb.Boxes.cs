/*
 * Draws boxes of a wanted size by filling the two sides and the centre first and then laying the
 * top and bottom rows over them as horizontal bars. The parts are nine frames in a row, or nine
 * layers in a row of one frame. The top left corner's X alone chooses, for both directions,
 * whether the corners lie outside the given size.
 */
namespace VeltaLibrary;

// Boxes of nine parts: corners, edges and a centre, row by row. Sizes count as those of the bars.
public sealed partial class Seb
{
    /// <summary>A box of the frames head to head + 8.</summary>
    public void DrawRect(Graphics g, float x, float y, float width, float height, int head)
    {
        Rect h = GetBRect(head), tr = GetBRect(head + 2), bl = GetBRect(head + 6);
        // Only layer 0 of the centre frame is asked, so a centre with nothing in that layer counts
        // as missing and the box stays hollow.
        bool hasCentre = HasCell(head + 4, 0);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            if (h.X < 0)
            {
                // The same sum as FitBar's for outside ends, taken down the left side. Corners
                // with Y -4, Height 10 below and Y -2 at the bottom turn a height of 50 into 42.
                float middle = bl.Y + height - (h.Y + h.Height);
                if (middle > 0)
                {
                    DrawRepeat(g, x, y + h.Y + h.Height, -1, middle, head + 3);
                    if (hasCentre)
                        DrawRepeat(g, x, y, width, height, head + 4);
                    DrawRepeat(g, x + width, y + tr.Y + tr.Height, -1, middle, head + 5);
                }
                // Each row picks its case anew from its own left corner, so head + 6 must reach
                // back whenever head does. The bars also open their own local coordinates inside
                // this pair.
                DrawHorizontal(g, x, y, width, head);
                DrawHorizontal(g, x, y + height, width, head + 6);
                return;
            }
            width = Math.Max(width, h.Width + tr.Width);
            height = Math.Max(height, h.Height + bl.Height);
            // With a height of 50 and corners 10 and 12 high, the sides get 28, from y + 10 to y +
            // 38, where the bottom row starts.
            float inner = width - h.Width - tr.Width, between = height - h.Height - bl.Height;
            if (inner > 0 && between > 0)
            {
                DrawRepeat(g, x, y + h.Height, -1, between, head + 3);
                if (hasCentre)
                    DrawRepeat(g, x + h.Width, y + h.Height, inner, between, head + 4);
                DrawRepeat(g, x + width - tr.Width, y + tr.Height, -1, between, head + 5);
            }
            DrawHorizontal(g, x, y, width, head);
            DrawHorizontal(g, x, y + height - bl.Height, width, head + 6);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>A box of the layers headLayer to headLayer + 8 of one frame.</summary>
    public void DrawRectLayer(Graphics g, float x, float y, float width, float height, int frame, int headLayer)
    {
        Rect tl = GetBRect(frame, headLayer), tr = GetBRect(frame, headLayer + 2), bl = GetBRect(frame, headLayer + 6);
        bool hasCentre = HasCell(frame, headLayer + 4);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            if (tl.X < 0)
            {
                if (height > 0)
                {
                    DrawRepeatLayer(g, x, y + tl.Y + tl.Height, -1, height, frame, headLayer + 3);
                    if (hasCentre)
                        DrawRepeatLayer(g, x, y, width, height, frame, headLayer + 4);
                    DrawRepeatLayer(g, x + width - tr.X, y + tr.Y + tr.Height, -1, height, frame, headLayer + 5);
                }
                // DrawHorizontalLayer cancels the corner's Y, so it is added here to lift the row
                // above y. The bottom row needs no such step, as its top belongs at y + height.
                DrawHorizontalLayer(g, x, y + tl.Y, width, frame, headLayer);
                DrawHorizontalLayer(g, x, y + height, width, frame, headLayer + 6);
                return;
            }
            width = Math.Max(width, tl.Width + tr.Width);
            height = Math.Max(height, tl.Height + bl.Height);
            float inner = width - tl.Width - tr.Width, middle = height - tl.Height - bl.Height;
            if (inner > 0 && middle > 0)
            {
                // The left side and the centre aren't moved past the corner here, so the offsets
                // carried by their layers have to do that. For the right side X is cancelled, but
                // not Y.
                DrawRepeatLayer(g, x, y, -1, middle, frame, headLayer + 3);
                if (hasCentre)
                    DrawRepeatLayer(g, x, y, inner, middle, frame, headLayer + 4);
                DrawRepeatLayer(g, x + width - GetBRect(frame, headLayer + 5).X - tr.Width, y, -1, middle, frame, headLayer + 5);
            }
            DrawHorizontalLayer(g, x, y, width, frame, headLayer);
            DrawHorizontalLayer(g, x, y + height - bl.Height, width, frame, headLayer + 6);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    bool HasCell(int frame, int layer) => GetSpriteLocal(frame, layer) is { } sp && sp[SP_TEX_ID] != TEXID_NONE;
}
