/*
 * Turns anchor flags into a shift of the frame's bounding rectangle and draws with that shift. The
 * public DrawAnchor overloads settle which frame and layer are meant and pass them to
 * DrawAnchored. That sets the shift as the sprite's offset for the length of one _draw call.
 */
namespace VeltaLibrary;

// Placing a frame by an edge or the middle of its rectangle.
public sealed partial class Seb
{
    [ThreadStatic] static float[]? anchorPosition_;

    /// <summary>Where to draw a frame so that the chosen point of its rectangle lies at x, y. Valid until the thread's next call.</summary>
    public float[] GetAnchorPosition(float x, float y, int frame, int anchor)
    {
        // The rectangle need not begin at the frame's origin, so its own X and Y are taken off
        // first. With X -10, width 40 and the centre wanted at 100, x becomes 100 + 10 - 20 = 90.
        // An axis without a flag keeps its coordinate, and centre or middle wins over right or
        // bottom.
        var rect = GetBoundingRect(frame);
        if ((anchor & (Graphics.ANCHOR_LEFT | Graphics.ANCHOR_CENTER | Graphics.ANCHOR_RIGHT)) != 0)
            x -= rect.X;
        if ((anchor & (Graphics.ANCHOR_TOP | Graphics.ANCHOR_MIDDLE | Graphics.ANCHOR_BOTTOM)) != 0)
            y -= rect.Y;
        if ((anchor & Graphics.ANCHOR_CENTER) != 0)
            x -= rect.Width / 2;
        else if ((anchor & Graphics.ANCHOR_RIGHT) != 0)
            x -= rect.Width;
        if ((anchor & Graphics.ANCHOR_MIDDLE) != 0)
            y -= rect.Height / 2;
        else if ((anchor & Graphics.ANCHOR_BOTTOM) != 0)
            y -= rect.Height;
        var position = anchorPosition_ ??= new float[2];
        (position[0], position[1]) = (x, y);
        return position;
    }

    /// <inheritdoc cref="GetAnchorPosition"/>
    public float[] GetAnchorPositionF(float x, float y, int frame, int anchor) => GetAnchorPosition(x, y, frame, anchor);

    public void DrawAnchor(Graphics g, float x, float y, int anchor)
    {
        PushThisFrameRender(this);
        DrawAnchored(g, x, y, currentFrame_, -1, anchor);
    }

    public void DrawAnchor(Graphics g, float x, float y, int frame, int anchor) => DrawAnchored(g, x, y, WrapFrame(frame), -1, anchor);

    public void DrawAnchor(Graphics g, float x, float y, int frame, int layer, int anchor) =>
        DrawAnchored(g, x, y, WrapFrame(frame), layer, anchor);

    void DrawAnchored(Graphics g, float x, float y, int frame, int layer, int anchor)
    {
        // Asked for at 0, 0, the position is the bare shift, and x and y go to _draw unchanged.
        var position = GetAnchorPosition(0, 0, frame, anchor);
        SetOffset(position[0], position[1]);
        try
        {
            _draw(g, x, y, img, OwnCustomImages, frame, layer);
        }
        finally
        {
            // The offset belongs to the sprite, so left in place it would outlast this call.
            ClearOffset();
        }
    }
}
