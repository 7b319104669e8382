namespace Town;

/// <summary>Gauges and the curves of small movements.</summary>
public static partial class Lib
{
    public const int GAUGE_FLAG_BORDER = 1;

    static readonly int gaugeBorder_ = GetColorOfRGB(60, 60, 60), gaugeEmpty_ = GetColorOfRGB(43, 15, 9);

    /// <summary>The bar is two rows high, whatever the height.</summary>
    public static void DrawGauge(Graphics g, int x, int y, int width, int height, int ratio, int barColor1, int barColor2, int flag)
    {
        int border = (flag & GAUGE_FLAG_BORDER) != 0 ? 1 : 0;
        if (border != 0)
            Outline(g, x, y, width, height, gaugeBorder_);
        int inner = width - 2 * border, bar = GaugeBar(inner, ratio);
        Fill(g, x + border, y + border, inner, height - 2 * border, gaugeEmpty_);
        Fill(g, x + border, y + border, bar, 1, barColor1);
        Fill(g, x + border, y + border + 1, bar, 1, barColor2);
    }

    public static void DrawGauge(Graphics g, int x, int y, int width, int height, int ratio, int barColor1, int barColor2) =>
        DrawGauge(g, x, y, width, height, ratio, barColor1, barColor2, GAUGE_FLAG_BORDER);

    public static void DrawGauge(Graphics g, int x, int y, int width, int height, int ratio, int color) => Fill(g, x, y, GaugeBar(width, ratio), height, color);

    /// <summary>The filled part of a gauge. Anything above nothing has at least a pixel.</summary>
    internal static int GaugeBar(int width, int ratio) => Math.Min(width, width * ratio <= 99 && ratio >= 1 ? 1 : width * ratio / 100);

    /// <summary>Up to the maximum in half the time, and back.</summary>
    public static int SinCurve(int max, int length, int frame)
    {
        int degrees = Math.Clamp(Numeric.Div(frame * 100, length), 0, 100) * 180 / 100;
        return Numeric.ToInt(MathF.Sin(degrees * MathF.PI / 180) * max);
    }

    /// <summary>There in the first half, and back in the second.</summary>
    public static int Easing2(int v0, int v1, int length, int frame, int edging)
    {
        int half = length / 2;
        return frame <= half ? Graph.Easing(v0, v1, half, frame, edging) : Graph.Easing(v1, v0, length - half, frame - half, -edging);
    }

    /// <inheritdoc cref="Easing2(int, int, int, int, int)"/>
    public static float Easing2(float v0, float v1, float length, float frame, float edging)
    {
        float half = length * 0.5f;
        return frame <= half ? Graph.Easing(v0, v1, half, frame, edging) : Graph.Easing(v1, v0, length - half, frame - half, -edging);
    }
}
