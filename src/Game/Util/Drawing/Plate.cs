namespace Town;

/// <summary>The rounded plate with an ink line on which rows, tiles and notes stand.</summary>
static class Plate
{
    /// <summary>The white box of announcements. Its corners keep their size, and what is between them stretches.</summary>
    const int Box = 216, Corner = 8;

    const int Across = 4;

    public static readonly int Cream = Graphics.GetColorOfRGB(0xFD, 0xEE, 0xCA), Grey = Graphics.GetColorOfRGB(0xC8, 0xCE, 0xCE), Yellow = Graphics.GetColorOfRGB(0xFF, 0xEA, 0x88);

    /// <summary>A text on a light plate that has to stand out.</summary>
    public static readonly int Accent = Graphics.GetColorOfRGB(0xC4, 0x44, 0x42);

    static readonly int ink_ = Graphics.GetColorOfRGB(0x2B, 0x1D, 0x36);

    static readonly float[] places_ = new float[Across * Across * 3], texels_ = new float[Across * Across * 2];
    static readonly int[] colors_ = new int[Across * Across], triangles_ = MakeTriangles();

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
        float corner = Math.Min(Corner, Math.Min(width, height) * 0.3f);
        float density = image.standardWidth_ > 0 ? (float)image.width_ / image.standardWidth_ : 1;
        int u = part[Seb.SP_U], v = part[Seb.SP_V], w = part[Seb.SP_W], h = part[Seb.SP_H];
        for (int i = 0; i < Across * Across; i++)
        {
            int column = i % Across, row = i / Across;
            places_[i * 3] = x + Cut(column, width, corner);
            places_[(i * 3) + 1] = y + Cut(row, height, corner);
            places_[(i * 3) + 2] = 0;
            texels_[i * 2] = (u + Cut(column, w, Corner)) * density;
            texels_[(i * 2) + 1] = (v + Cut(row, h, Corner)) * density;
            colors_[i] = row < Across / 2 ? top : bottom;
        }
        g.DrawPolygons(image, places_, texels_, colors_, triangles_, null);
    }

    static float Cut(int line, int size, float corner) => line switch { 0 => 0, 1 => corner, 2 => size - corner, _ => size };

    static int[] MakeTriangles()
    {
        var triangles = new List<int>();
        for (int row = 0; row < Across - 1; row++)
            for (int column = 0; column < Across - 1; column++)
            {
                int corner = (row * Across) + column;
                triangles.AddRange([corner, corner + 1, corner + Across + 1, corner, corner + Across + 1, corner + Across]);
            }
        return [.. triangles];
    }
}
