namespace VeltaLibrary;

public static partial class Veltalib
{
    const int RippleSize = 80;

    /// <summary>The ripple of a touch: it grows to one and a half and fades until the last frame.</summary>
    public static void DrawTouchEffect(Graphics g, int x, int y, int frame, int maxFrame)
    {
        maxFrame = Math.Max(maxFrame, 1);
        int alpha = Graph.Easing(255, 0, maxFrame, frame, 0);
        if (alpha <= 0 || resource?.GetImage(IMG_TOUCH_EFFECT) is not { } image)
            return;
        float size = RippleSize * Graph.Easing(1f, 1.5f, maxFrame, frame, 0) * IApplication.GetCurrentApp().GetScaleRatio(false) / 100;
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.DrawScaledImage(image, x - (size / 2), y - (size / 2), size, size, 0, 0, RippleSize, RippleSize);
        g.SetRenderMode();
    }
}
