/*
 * Paints a still title picture from back to front: sky, two ranges of hills, houses, meadow and
 * name. Measures derive from the painter's size, so the layout follows it. OnCreate makes the
 * painter that OnDraw relies on and OnDestroy disposes.
 */
namespace Town;

/// <summary>A plain picture with the game's name: a morning over a small town.</summary>
public sealed class StartApplication : IApplication
{
    const string Name = "ミルハナポリス";

    static readonly Rgba32 sky_ = new(120, 190, 235, 255), haze_ = new(250, 238, 205, 255);
    static readonly Rgba32 farHill_ = new(150, 200, 140, 255), nearHill_ = new(112, 178, 96, 255), meadow_ = new(88, 156, 78, 255);
    static readonly Rgba32 ink_ = new(74, 52, 42, 255), light_ = new(255, 252, 240, 255), window_ = new(255, 226, 140, 255);
    static readonly Rgba32[] roofs_ = [new(214, 92, 74, 255), new(84, 130, 190, 255), new(230, 160, 70, 255), new(120, 100, 160, 255)];

    PlainPainter? painter_;

    public StartApplication()
    {
        // There is no form stack yet that could end the program by being empty.
        TerminateCheckEnable = false;
        Init(this);
    }

    protected override void OnCreate() => painter_ = new();

    protected override void OnUpdate() { }

    protected override void OnDraw()
    {
        var p = painter_!;
        p.Begin();
        float w = p.Width, h = p.Height, unit = Math.Min(w, h) / 20;
        p.Fill(0, 0, w, h, sky_, haze_);
        DrawHills(p, h * 0.62f, h * 0.08f, 2.2f, 0.4f, farHill_);
        DrawHills(p, h * 0.72f, h * 0.05f, 3.1f, 2.0f, nearHill_);
        // Each house gets about 3.4 units: 1600 by 900 gives a unit of 45 and 10 houses.
        int houses = Math.Clamp((int)(w / unit / 3.4f), 4, 12);
        // The factor i * 5 % 4 runs 0, 1, 2, 3 and repeats, so sizes go from 1.5 to 2.4 units.
        for (int i = 0; i < houses; i++)
            DrawHouse(p, w * (i + 0.5f) / houses, h * 0.87f - unit * 0.5f, unit * (1.5f + 0.3f * (i * 5 % 4)), roofs_[i % roofs_.Length]);
        // Must follow the houses, because it covers the feet of their walls, which reach below its
        // upper edge.
        p.Fill(0, h * 0.86f, w, h * 0.14f, meadow_, nearHill_);

        // The second limit keeps a long name within a narrow picture, counting each character as
        // wide as the font size.
        float size = Math.Min(unit * 2.6f, w * 0.85f / Name.Length);
        float x = (w - p.Measure(Name, size, HostFontStyle.Bold)) / 2, y = h * 0.2f;
        // The dark copy goes first, slightly lower and to the right, and so becomes the shadow.
        p.Line(Name, x + size / 24, y + size / 24, size, ink_, HostFontStyle.Bold);
        p.Line(Name, x, y, size, light_, HostFontStyle.Bold);
    }

    static void DrawHills(PlainPainter p, float top, float height, float waves, float shift, Rgba32 color)
    {
        const int steps = 64;
        // Neighbouring strips share the height at their common edge, so the ridge has no steps.
        float At(int i) => top - height * MathF.Sin(waves * MathF.Tau * i / steps + shift);
        for (int i = 0; i < steps; i++)
        {
            float left = p.Width * (float)i / steps, right = p.Width * (float)(i + 1) / steps;
            p.FillShape(new(left, At(i)), new(right, At(i + 1)), new(right, p.Height), new(left, p.Height), color);
        }
    }

    static void DrawHouse(PlainPainter p, float x, float ground, float size, Rgba32 roof)
    {
        float half = size * 0.6f;
        // Walls extend 0.4 of the size below the ground line, for the meadow to cover.
        p.Fill(x - half, ground - size, 2 * half, size * 1.4f, light_, haze_);
        // The shape takes four corners, so the triangle names its top twice.
        p.FillShape(new(x, ground - size * 1.7f), new(x + half * 1.25f, ground - size), new(x - half * 1.25f, ground - size), new(x, ground - size * 1.7f), roof);
        p.Fill(x - half * 0.6f, ground - size * 0.7f, half * 0.45f, half * 0.45f, window_);
        p.Fill(x + half * 0.15f, ground - size * 0.7f, half * 0.45f, half * 0.45f, window_);
    }

    protected override void OnDestroy() => painter_?.Dispose();
}
