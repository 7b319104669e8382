namespace Town;

/// <summary>Draws a part of an image at another size: its corners keep theirs, and what is between them stretches.</summary>
static class Slices
{
    const int Across = 4;

    static readonly float[] places_ = new float[Across * Across * 3], texels_ = new float[Across * Across * 2];
    static readonly int[] colors_ = new int[Across * Across], triangles_ = MakeTriangles();

    /// <param name="part">The layer of a sprite's frame.</param>
    /// <param name="edges">Of the part; the corners lie between them.</param>
    /// <param name="scale">Of the corners.</param>
    /// <param name="top">A tint that becomes the second one below.</param>
    public static void Draw(
        Graphics g, Image image, int[] part, int x, int y, int width, int height, (int Side, int Head, int Foot) edges, float scale, int top, int bottom)
    {
        float density = image.standardWidth_ > 0 ? (float)image.width_ / image.standardWidth_ : 1;
        int u = part[Seb.SP_U], v = part[Seb.SP_V], w = part[Seb.SP_W], h = part[Seb.SP_H];
        for (int i = 0; i < Across * Across; i++)
        {
            int column = i % Across, row = i / Across;
            places_[i * 3] = x + Cut(column, width, edges.Side * scale, edges.Side * scale);
            places_[(i * 3) + 1] = y + Cut(row, height, edges.Head * scale, edges.Foot * scale);
            places_[(i * 3) + 2] = 0;
            texels_[i * 2] = (u + Cut(column, w, edges.Side, edges.Side)) * density;
            texels_[(i * 2) + 1] = (v + Cut(row, h, edges.Head, edges.Foot)) * density;
            colors_[i] = row < Across / 2 ? top : bottom;
        }
        g.DrawPolygons(image, places_, texels_, colors_, triangles_, null);
    }

    static float Cut(int line, int size, float first, float last) => line switch { 0 => 0, 1 => first, 2 => size - last, _ => size };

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
