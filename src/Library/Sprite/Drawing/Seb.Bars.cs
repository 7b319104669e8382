/*
 * Draws bars stretched to a wanted length from three parts, which come either from three frames in
 * a row or from three layers in a row of one frame. Each public method measures the parts with
 * GetBRect, enters local coordinates, fills the body if any length is left for it, and then draws
 * head and tail over it. The frame methods leave the sums to FitBar, while the layer methods do
 * their own, because they also take the layers' offsets into account. BeginLocalCoordination and
 * EndLocalCoordination must stay paired around the drawing.
 */
namespace VeltaLibrary;

// Bars of a head, a body that fills the length, and a tail. Where the head reaches back over its own origin, the length is
// that of the body and the ends lie outside it; otherwise it is that of the whole bar, and at least that of both ends.
public sealed partial class Seb
{
    /// <summary>A bar of the frames head, head + 1 and head + 2.</summary>
    public void DrawHorizontal(Graphics g, float x, float y, float width, int head)
    {
        Rect h = GetBRect(head), t = GetBRect(head + 2);
        // FitBar may enlarge width, and the tail is placed from it, so this comes before any
        // position is worked out. With a head 10 wide and a tail 8 wide, both starting at 0, a
        // width of 12 becomes 18 and the body 0.
        float body = FitBar(h.X, h.Width, t.X, t.Width, ref width);
        bool isOutside = h.X < 0;
        // x and y go in by reference and may come back changed, so positions are worked out from
        // them only after this call. The finally block closes the pair even if a draw throws.
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            // The body begins where the head ends: at x + 10 for a head 10 wide that starts at 0,
            // at x + 6 for one that starts at -4.
            if (body > 0)
                DrawRepeat(g, x + h.Width + (isOutside ? h.X : 0), y, body, -1, head + 1);
            Draw(g, x, y, head, -1);
            // With outside ends the tail's origin goes to the end of width and its own start
            // decides where its edge falls. Otherwise its width is taken off, so that it ends with
            // the bar.
            Draw(g, x + width - (isOutside ? 0 : t.Width), y, head + 2, -1);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>The same, stretched to a height.</summary>
    public void DrawHorizontalRect(Graphics g, float x, float y, float width, float height, int head)
    {
        Rect h = GetBRect(head), t = GetBRect(head + 2);
        float body = FitBar(h.X, h.Width, t.X, t.Width, ref width);
        bool isOutside = h.X < 0;
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            // Repeat runs along the bar and Scale across it. The ends are scaled both ways but get
            // their own width, so only their height changes.
            if (body > 0)
                DrawRect(g, x + h.Width + (isOutside ? h.X : 0), y, body, height, head + 1, WrapModes.Repeat, WrapModes.Scale);
            DrawRect(g, x, y, h.Width, height, head, WrapModes.Scale, WrapModes.Scale);
            DrawRect(g, x + width - (isOutside ? 0 : t.Width), y, t.Width, height, head + 2, WrapModes.Scale, WrapModes.Scale);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>A bar of the layers headLayer, headLayer + 1 and headLayer + 2 of one frame.</summary>
    public void DrawHorizontalLayer(Graphics g, float x, float y, float width, int frame, int headLayer)
    {
        Rect h = GetBRect(frame, headLayer), b = GetBRect(frame, headLayer + 1), t = GetBRect(frame, headLayer + 2);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            if (h.X < 0)
            {
                // The whole width goes to the body here, without the correction that FitBar makes.
                // With h.X -4 and h.Width 4 it runs from x to x + width, where the tail begins.
                if (width > 0)
                    DrawRepeatLayer(g, x + h.X + h.Width, y - b.Y, width, -1, frame, headLayer + 1);
                Draw(g, x, y - h.Y, frame, headLayer);
                // Draw adds the layer's own offset again, so t.X is taken away first. The head
                // above keeps its negative X and thereby reaches back over x.
                Draw(g, x + width - t.X, y - t.Y, frame, headLayer + 2);
                return;
            }
            width = Math.Max(width, h.Width + t.Width);
            if (width > h.Width + t.Width)
                DrawRepeatLayer(g, x + h.Width - b.X, y - b.Y, width - h.Width - t.Width, -1, frame, headLayer + 1);
            // Taking away X and Y cancels the offsets the layers carry: the head starts at x and
            // the tail ends at x + width, wherever the cells lie in the frame.
            Draw(g, x - h.X, y - h.Y, frame, headLayer);
            Draw(g, x + width - t.X - t.Width, y - t.Y, frame, headLayer + 2);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>The same, stretched to a height.</summary>
    public void DrawHorizontalRectLayer(Graphics g, float x, float y, float width, float height, int frame, int headLayer)
    {
        Rect h = GetBRect(frame, headLayer), b = GetBRect(frame, headLayer + 1), t = GetBRect(frame, headLayer + 2);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            // These values suit a head that reaches back over the origin; for other heads the
            // block below replaces all four.
            float bodyX = x + h.X + h.Width, body = width, headX = x, tailX = x + width - t.X;
            if (h.X >= 0)
            {
                // The width has to grow first, as the next line reads it. A width of 10 with ends
                // of 8 and 6 becomes 14 and leaves a body of 0.
                width = Math.Max(width, h.Width + t.Width);
                (bodyX, body, headX, tailX) = (x + h.Width - b.X, width - h.Width - t.Width, x - h.X, x + width - t.X - t.Width);
            }
            if (body > 0)
                DrawRectLayer(g, bodyX, y - b.Y, body, height, frame, headLayer + 1, WrapModes.Repeat, WrapModes.Scale);
            DrawRectLayer(g, headX, y - h.Y, h.Width, height, frame, headLayer, WrapModes.Scale, WrapModes.Scale);
            DrawRectLayer(g, tailX, y - t.Y, t.Width, height, frame, headLayer + 2, WrapModes.Scale, WrapModes.Scale);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>An upright bar of the frames head, head + 1 and head + 2.</summary>
    public void DrawVertical(Graphics g, float x, float y, float height, int head)
    {
        Rect h = GetBRect(head), t = GetBRect(head + 2);
        // FitBar knows one axis only, so Y and Height take the place of X and Width. A head with Y
        // -4 and Height 10, a tail with Y -2 and a height of 50 give a body of 42, from y + 6 to y
        // + 48.
        float body = FitBar(h.Y, h.Height, t.Y, t.Height, ref height);
        bool isOutside = h.Y < 0;
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            if (body > 0)
                DrawRepeat(g, x, y + h.Height + (isOutside ? h.Y : 0), -1, body, head + 1);
            Draw(g, x, y, head, -1);
            Draw(g, x, y + height - (isOutside ? 0 : t.Height), head + 2, -1);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>The same, stretched to a width.</summary>
    public void DrawVerticalRect(Graphics g, float x, float y, float width, float height, int head)
    {
        Rect h = GetBRect(head), t = GetBRect(head + 2);
        float body = FitBar(h.Y, h.Height, t.Y, t.Height, ref height);
        bool isOutside = h.Y < 0;
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            // Against the horizontal bar the wrap modes change places: Scale across the width,
            // Repeat along the height.
            if (body > 0)
                DrawRect(g, x, y + h.Height + (isOutside ? h.Y : 0), width, body, head + 1, WrapModes.Scale, WrapModes.Repeat);
            DrawRect(g, x, y, width, h.Height, head, WrapModes.Scale, WrapModes.Scale);
            DrawRect(g, x, y + height - (isOutside ? 0 : t.Height), width, t.Height, head + 2, WrapModes.Scale, WrapModes.Scale);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>An upright bar of the layers headLayer, headLayer + 1 and headLayer + 2 of one frame.</summary>
    public void DrawVerticalLayer(Graphics g, float x, float y, float height, int frame, int headLayer)
    {
        Rect h = GetBRect(frame, headLayer), b = GetBRect(frame, headLayer + 1), t = GetBRect(frame, headLayer + 2);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            if (h.Y < 0)
            {
                if (height > 0)
                    DrawRepeatLayer(g, x - b.X, y + h.Y + h.Height, -1, height, frame, headLayer + 1);
                // The layers' X offsets are cancelled in this branch only. The one below leaves
                // them in, so there a layer's own X still shifts it sideways.
                Draw(g, x - h.X, y, frame, headLayer);
                Draw(g, x - t.X, y + height - t.Y, frame, headLayer + 2);
                return;
            }
            height = Math.Max(height, h.Height + t.Height);
            if (height > h.Height + t.Height)
                DrawRepeatLayer(g, x, y + h.Height - b.Y, -1, height - h.Height - t.Height, frame, headLayer + 1);
            Draw(g, x, y - h.Y, frame, headLayer);
            Draw(g, x, y + height - t.Y - t.Height, frame, headLayer + 2);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>The same, stretched to a width.</summary>
    public void DrawVerticalRectLayer(Graphics g, float x, float y, float width, float height, int frame, int headLayer)
    {
        Rect h = GetBRect(frame, headLayer), b = GetBRect(frame, headLayer + 1), t = GetBRect(frame, headLayer + 2);
        g.BeginLocalCoordination(ref x, ref y);
        try
        {
            // For a head that reaches back, X is cancelled for both ends but Y only for the tail.
            // The block below does the reverse for other heads: it cancels Y for both and leaves
            // X.
            float body = height, headX = x - h.X, headY = y, tailX = x - t.X, tailY = y + height - t.Y;
            if (h.Y >= 0)
            {
                height = Math.Max(height, h.Height + t.Height);
                (body, headX, headY, tailX, tailY) = (height - h.Height - t.Height, x, y - h.Y, x, y + height - t.Y - t.Height);
            }
            if (body > 0)
                DrawRectLayer(g, x - b.X, y + h.Y + h.Height, width, body, frame, headLayer + 1, WrapModes.Scale, WrapModes.Repeat);
            DrawRectLayer(g, headX, headY, width, h.Height, frame, headLayer, WrapModes.Scale, WrapModes.Scale);
            DrawRectLayer(g, tailX, tailY, width, t.Height, frame, headLayer + 2, WrapModes.Scale, WrapModes.Scale);
        }
        finally
        {
            g.EndLocalCoordination();
        }
    }

    /// <summary>The body's length; the bar's grows to hold both ends.</summary>
    static float FitBar(int headStart, int headLength, int tailStart, int tailLength, ref float length)
    {
        // The length stays as given, with no minimum, so the body can come out zero or negative,
        // and the callers then draw the ends alone. Head start -4, head length 10, tail start -2
        // and length 8 give 0.
        if (headStart < 0)
            return tailStart + length - (headStart + headLength);
        length = Math.Max(length, headLength + tailLength);
        return length - headLength - tailLength;
    }
}
