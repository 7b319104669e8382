namespace Town;

/// <summary>The rounded plate with an ink line on which rows, tiles and notes stand.</summary>
static class Plate
{
    /// <summary>The white box of announcements.</summary>
    const int Box = 216, Corner = 8;

    public static readonly int Cream = Graphics.GetColorOfRGB(0xFD, 0xEE, 0xCA), Grey = Graphics.GetColorOfRGB(0xC8, 0xCE, 0xCE), Yellow = Graphics.GetColorOfRGB(0xFF, 0xEA, 0x88);

    /// <summary>A text on a light plate that has to stand out.</summary>
    public static readonly int Accent = Graphics.GetColorOfRGB(0xC4, 0x44, 0x42);

    static readonly int ink_ = Graphics.GetColorOfRGB(0x2B, 0x1D, 0x36);

    /// <param name="color">The plate's colour; the ink line darkens with it.</param>
    public static void Draw(Graphics g, int x, int y, int width, int height, int color) => Draw(g, x, y, width, height, color, color);

    /// <summary>From one colour above to another below.</summary>
    public static void Draw(Graphics g, int x, int y, int width, int height, int top, int bottom)
    {
        var pictures = AppData.GetInstance().resCom_;
        if (SpritePart.FindSeb(pictures, Box)?.GetSprite(0, 0) is not { } part || SpritePart.FindImage(pictures, part[Seb.SP_TEX_ID]) is not { } image)
        {
            Lib.FillBox2(g, x, y, width, height, ink_, top);
            return;
        }
        // Small plates have smaller corners.
        float scale = Math.Min(1, Math.Min(width, height) * 0.3f / Corner);
        Slices.Draw(g, image, part, x, y, width, height, (Corner, Corner, Corner), scale, top, bottom);
    }
}
