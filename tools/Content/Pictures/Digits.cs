using ContentBuilder.Art.Drawing;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>The glyphs of the number fonts: digits, then the signs where the game looks for them. They are strokes in a box of 8 x 12.</summary>
static class Digits
{
    const float BoxWidth = 8, BoxHeight = 12;

    const int Times = 10;

    const string Colon = "M4,3.4L4,3.5M4,8.9L4,9";

    static readonly Dictionary<int, string> strokes_ = new()
    {
        [0] = "M4,0C6.6,0,8,2.4,8,6C8,9.6,6.6,12,4,12C1.4,12,0,9.6,0,6C0,2.4,1.4,0,4,0Z",
        [1] = "M1.6,2.6L4.8,0L4.8,12",
        [2] = "M0.4,3C0.4,1,2,0,4,0C6.2,0,7.8,1.3,7.8,3.4C7.8,6,4.5,7.6,0.4,12L8,12",
        [3] = "M0.4,1.6C1.2,0.5,2.4,0,4,0C6.3,0,7.7,1.2,7.7,2.9C7.7,4.7,6.2,5.7,3.6,5.7C6.4,5.7,8,6.9,8,8.8C8,10.8,6.4,12,3.9,12C2.2,12,0.9,11.4,0,10.2",
        [4] = "M6,12L6,0L0,8.4L8,8.4",
        [5] = "M7.4,0L1.2,0L0.7,5.6C1.6,4.8,2.8,4.5,4,4.5C6.5,4.5,8,6,8,8.2C8,10.6,6.4,12,3.9,12C2.2,12,0.8,11.4,0,10.2",
        [6] = "M6.8,0.2C3.4,0.6,0,3.2,0,8C0,10.6,1.6,12,4,12C6.4,12,8,10.5,8,8.3C8,6.1,6.5,4.8,4.3,4.8C2.2,4.8,0.4,6,0,8",
        [7] = "M0,0L8,0C5.4,3.6,3.8,7.4,3.2,12",
        [8] = "M4,5.6C1.8,5.6,0.6,4.4,0.6,2.8C0.6,1.1,2,0,4,0C6,0,7.4,1.1,7.4,2.8C7.4,4.4,6.2,5.6,4,5.6C1.6,5.6,0,6.9,0,8.8C0,10.8,1.6,12,4,12C6.4,12,8,10.8,8,8.8C8,6.9,6.4,5.6,4,5.6Z",
        [9] = "M1.2,11.8C4.6,11.4,8,8.8,8,4C8,1.4,6.4,0,4,0C1.6,0,0,1.5,0,3.7C0,5.9,1.5,7.2,3.7,7.2C5.8,7.2,7.6,6,8,4",
        [Times] = "M1,4L7,10M7,4L1,10",
        [11] = "M0,11.4L0,12.4", // between two digits: at the left edge, as the comma belongs to the gap
        [12] = "M7.6,2C6.8,0.7,5.6,0,4.2,0C1.6,0,0,2.4,0,6C0,9.6,1.6,12,4.2,12C6.8,12,8,10.4,8,7L4.8,7",
        [13] = "M0,1L8,1M3.2,1C3.1,6,2.4,9.6,0,12M2.9,5L7.2,5C7.2,9,6.9,11.6,5.8,12L4.4,11.6",
        [14] = "M4,3L4,9M1,6L7,6",
        [15] = "M1,6L7,6",
        [16] = "M7,0L1,12",
        [17] = "M0.4,0L4,5.4L7.6,0M4,5.4L4,12M1,6.4L7,6.4M1,9.2L7,9.2",
        [20] = "M4,0L4,4.6C3.7,8,2.4,10.6,0.2,12M4,4.6C4.3,8,5.6,10.6,7.8,12",
        [22] = "M2.8,1L1.8,11M6.4,1L5.4,11M0.2,4L8,4M0,8L7.8,8",
        [23] = "M7,0.6L1,11.4M1,1.4L1.1,1.5M6.9,10.5L7,10.6",
        [24] = "M0.6,12L0.6,0L4.4,0C6.8,0,8,1.4,8,3.4C8,5.4,6.8,6.8,4.4,6.8L0.6,6.8",
        [25] = "M4.2,5.8C6.2,5.8,7.4,4.7,7.4,2.9C7.4,1.2,6.2,0,4,0L0.6,0L0.6,12L4.4,12C6.8,12,8,10.8,8,8.9C8,7,6.6,5.8,4.2,5.8L0.6,5.8",
        [26] = "M1,4L7,10M7,4L1,10",
        [27] = "M0,7C1.4,4.6,3,4.6,4,6C5,7.4,6.6,7.4,8,5",
    };

    /// <summary>Glyphs for texts on the map, whose pixels are large: 3 x 5 dots and an outline.</summary>
    static readonly Dictionary<int, string> dots_ = new()
    {
        [0] = "### #.# #.# #.# ###",
        [1] = ".#. ##. .#. .#. ###",
        [2] = "##. ..# .#. #.. ###",
        [3] = "##. ..# .#. ..# ##.",
        [4] = "#.# #.# ### ..# ..#",
        [5] = "### #.. ##. ..# ##.",
        [6] = ".## #.. ### #.# ###",
        [7] = "### ..# .#. .#. .#.",
        [8] = "### #.# ### #.# ###",
        [9] = "### #.# ### ..# ##.",
        [Times] = "... #.# .#. #.# ...",
        [11] = "... ... ... #.. #..",
        [12] = ".## #.. #.# #.# .##",
        [13] = "### .#. .## #.# #.#",
        [14] = "... .#. ### .#. ...",
        [15] = "... ... ### ... ...",
        [16] = "..# ..# .#. #.. #..",
        [23] = "#.# ..# .#. #.. #.#",
    };

    public static void DrawDots(SKCanvas canvas, Palette palette, int glyph)
    {
        if (!dots_.TryGetValue(glyph, out string? dots))
            return;
        using var paint = new SKPaint();
        Fill(palette["ink"][Tone.Line], -1, 3);
        Fill(palette["white"][Tone.Light], 0, 1);

        void Fill(uint tone, int offset, int size)
        {
            paint.Color = tone;
            for (int i = 0; i < dots.Length; i++)
                if (dots[i] == '#')
                    canvas.DrawRect(1 + i % 4 + offset, 1 + i / 4 + offset, size, size, paint);
        }
    }

    /// <summary>Fonts in which the game writes times of day instead of products.</summary>
    static bool HasColon(int font) => font is 77 or 223 or 0;

    /// <summary>Fills a cell, with room for the outline.</summary>
    public static void Draw(SKCanvas canvas, Palette palette, int font, string color, float width, float height, int glyph, int layer)
    {
        if (!strokes_.TryGetValue(glyph, out string? strokes))
            return;
        if (glyph == Times && HasColon(font))
            strokes = Colon;
        bool dark = color == "dark";
        float thick = height * 0.16f, outline = dark ? 0 : Math.Max(0.7f, height * 0.1f), edge = outline + thick / 2;
        using var path = SKPath.ParseSvgPathData(strokes);
        path.Transform(SKMatrix.CreateScaleTranslation((width - 2 * edge) / BoxWidth, (height - 2 * edge) / BoxHeight, edge, edge));

        string[] ramps = layer == 0 ? [color] : ["yellow", "pink"];
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        if (!dark)
            Stroke(palette["ink"][Tone.Line], thick + 2 * outline);
        Stroke(dark ? palette["ink"][Tone.Line] : palette[ramps[(layer + ramps.Length - 1) % ramps.Length]][Tone.Light], thick);

        void Stroke(uint tone, float wide)
        {
            (paint.Color, paint.StrokeWidth) = (tone, wide);
            canvas.DrawPath(path, paint);
        }
    }
}
