using System.Numerics;

namespace Desktop;

/// <summary>What a texture shows, square by square: where numbers are equal, pixels are, too.</summary>
sealed class TileGrid(int width, int height)
{
    /// <summary>Pixels along each side of a tile.</summary>
    public const int Size = 16;

    readonly ulong[] sums_ = new ulong[((width + Size - 1) / Size) * ((height + Size - 1) / Size)];

    public int Columns { get; } = (width + Size - 1) / Size;
    public int Rows => sums_.Length / Columns;
    public Span<ulong> Sums => sums_;

    /// <summary>A number for all that the tiles below a rectangle show, which may reach past the edges.</summary>
    public ulong Sum(Vector2 low, Vector2 high)
    {
        int left = Find(low.X, Columns), right = Find(high.X, Columns), bottom = Find(low.Y, Rows), top = Find(high.Y, Rows);
        ulong sum = 1;
        for (int row = bottom; row <= top; row++)
            for (int column = left; column <= right; column++)
                sum = PictureLog.Mix(sum, sums_[row * Columns + column]);
        return sum;
    }

    public void Fill(in Area area, ulong sum)
    {
        if (area.IsEmpty)
            return;
        int left = area.Left / Size, count = (area.Right - 1) / Size - left + 1;
        for (int row = area.Bottom / Size; row <= (area.Top - 1) / Size; row++)
            sums_.AsSpan(row * Columns + left, count).Fill(sum);
    }

    static int Find(float pixel, int count) => (int)Math.Clamp(pixel / Size, 0, count - 1);
}
