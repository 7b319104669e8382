/*
 * Fits one rectangle into another by clamping its corner and limiting its size.
 */
namespace Town;

public static class RectUtil
{
    /// <summary>The first rectangle moved and cut into the second.</summary>
    public static Rect ClampMax(Rect r1, Rect r2) => ClampMax(r1.x, r1.y, r1.width, r1.height, r2.x, r2.y, r2.width, r2.height);

    public static Rect ClampMax(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2)
    {
        // The last column inside: 49 for a start of 0 and a width of 50.
        int right = x2 + w2 - 1;
        int bottom = y2 + h2 - 1;
        return new Rect(x1.Clamp(x2, right), y1.Clamp(y2, bottom), (right - x1).Clamp(0, w1), (bottom - y1).Clamp(0, h1));
    }
}
