/*
 * Draws sprite buttons that react to a touch and registers the areas that catch it.
 * DrawTouchButton first lets DrawButton paint the sprite, then places a touch area from the bounds
 * it gets back. Both steps use the same id and value, and that pair ties the pressed look to the
 * area.
 */
namespace Town;

public static partial class ResourceManagerExtension
{
    /// <summary>A sprite that shrinks and lights up while it is touched. Returns the frame's bounds.</summary>
    public static VeltaLibrary.Rect DrawButton(this ResourceManager res, Graphics g, int id, int x, int y, int sebId, int frame, int value, int anchor = TopLeft, int scale = 100, int alignment = TopLeft)
    {
        if (SpritePart.FindSeb(res, sebId) is not { } seb)
            return default;
        // Resolved once, so that the bounds and both drawings below use the same frame.
        frame = FrameOf(seb, frame);
        var bounds = seb.GetBoundingRect(frame);
        bool pressed = GameView.GetInstance().CheckTouch(id, value);
        if (pressed)
            g.PushMatrix(Matrix.ScaleTemporary(0.9f, 0.9f, HorizontalShare(alignment, scale * bounds.Width / 100), VerticalShare(alignment, scale * bounds.Height / 100)));
        res.DrawSebEx(g, x, y, sebId, frame, scale, anchor);
        if (!pressed)
            return bounds;

        // Drawing the sprite again over itself at about half weight brightens it. Only the pressed
        // path gets here, so the pops match the pushes, the matrix being the first pushed and the
        // last popped.
        g.PushRenderMode(Graphics.OP_ADD, 128, 127);
        g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 255);
        res.DrawSebEx(g, x, y, sebId, frame, scale, anchor);
        g.PopBlendMode();
        g.PopRenderMode();
        g.PopMatrix();
        return bounds;
    }

    /// <summary>The same, and answers to touches. On the zoomed map (dynamic) the area is registered after the map is drawn.</summary>
    public static VeltaLibrary.Rect DrawTouchButton(this ResourceManager res, Graphics g, int id, int x, int y, int sebId, int frame, int value, int anchor = TopLeft, bool dynamic = false,
        TouchOption? option = null, int scale = 100, int touchAnchor = TopLeft)
    {
        var bounds = res.DrawButton(g, id, x, y, sebId, frame, value, anchor, scale);
        int w = bounds.Width, h = bounds.Height;
        int left = x - HorizontalShare(anchor, w) - HorizontalShare(touchAnchor, w), top = y - VerticalShare(anchor, h) - VerticalShare(touchAnchor, h);
        if (!dynamic)
        {
            GameView.AddTouch(g, id, left, top, w, h, value, option);
            return bounds;
        }
        // Both factors are percentages, hence the division by 10000: scale_ 200 and scaleRatio 100
        // give 20000, so a left of 50 becomes 100. Without a game form 100 is taken.
        int zoom = (AppData.GetInstance().frmGame_?.scale_ ?? 100) * Numeric.ToInt(GameView.GetInstance().scaleRatio);
        GameView.AddTouchDelay(g, id, left * zoom / 10000, top * zoom / 10000, w, h, value, option);
        return bounds;
    }
}
