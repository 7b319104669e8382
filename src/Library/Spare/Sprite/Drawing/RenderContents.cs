/*
 * Draws a sprite frame and an optional callback at one position under one blend mode. The
 * constructors fill properties that stay open to change, and Draw reads them at each call. The
 * frame comes first and the callback paints over it in local coordinates. Blend mode and
 * coordinates are restored in finally blocks, so an exception while drawing does not leave them in
 * force.
 */
namespace VeltaLibrary;

/// <summary>Something to be drawn: a frame of a sprite animation, a method that draws, or both.</summary>
public sealed class RenderContents
{
    public delegate void RenderMethodDelegate(Graphics g, RectF rc);

    public RenderContents(Seb seb)
        : this(seb, 0, 0, 0)
    {
    }

    public RenderContents(Seb seb, int frame, int blendMode, int blendColor)
        : this(seb, frame, null, blendMode, blendColor)
    {
    }

    public RenderContents(RenderMethodDelegate renderMethod, Rect rectangle, int blendMode, int blendColor)
    {
        RenderMethod = renderMethod;
        Rectangle = rectangle;
        BlendMode = blendMode;
        BlendColor = blendColor;
    }

    public RenderContents(Seb seb, int frame, RenderMethodDelegate? renderMethod, int blendMode, int blendColor)
    {
        Seb = seb;
        Frame = frame;
        // Taken once, from the frame given here. Changing Seb or Frame later leaves it as it is,
        // so the callback's area must then be set as well.
        Rectangle = seb.GetBoundingRect(frame);
        RenderMethod = renderMethod;
        BlendMode = blendMode;
        BlendColor = blendColor;
    }

    public Seb? Seb { get; set; }
    public int Frame { get; set; }

    /// <summary>0 draws without a blend mode.</summary>
    public int BlendMode { get; set; }

    public int BlendColor { get; set; }
    public Rect Rectangle { get; set; }
    public RenderMethodDelegate? RenderMethod { get; set; }

    public static implicit operator RenderContents(Seb seb) => new(seb);

    public void Draw(Graphics g, float x, float y)
    {
        if (BlendMode != 0)
            g.PushBlendMode(BlendMode, BlendColor);
        try
        {
            Seb?.Draw(g, x, y, Frame, -1);
            if (RenderMethod == null)
                return;
            g.BeginLocalCoordination(ref x, ref y);
            try
            {
                // Built after BeginLocalCoordination, which takes x and y by reference and may
                // change them. If x is then 10 and Rectangle.X is -4, the area starts at 6.
                RenderMethod(g, new RectF(x + Rectangle.X, y + Rectangle.Y, Rectangle.Width, Rectangle.Height));
            }
            finally
            {
                g.EndLocalCoordination();
            }
        }
        finally
        {
            if (BlendMode != 0)
                g.PopBlendMode();
        }
    }

    public override string? ToString() => Seb != null ? Seb.GetName() : base.ToString();
}
