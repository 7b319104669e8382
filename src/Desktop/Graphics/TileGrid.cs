using System.Numerics;

namespace Desktop;

/// <summary>What a texture shows, square by square.</summary>
sealed class TileGrid(int width, int height)
{
    /// <summary>Pixels along each side of a tile.</summary>
    public const int Size = 16;

    /// <summary>Tiles from the first to the last one of both directions.</summary>
    public readonly record struct Range(ushort Left, ushort Bottom, ushort Right, ushort Top)
    {
        public int Count => (Right - Left + 1) * (Top - Bottom + 1);

        public Area Area => new(Left * Size, Bottom * Size, (Right + 1) * Size, (Top + 1) * Size);
    }

    readonly ulong[] sums_ = new ulong[((width + Size - 1) / Size) * ((height + Size - 1) / Size)];

    public int Columns { get; } = (width + Size - 1) / Size;
    public int Rows => sums_.Length / Columns;

    /// <summary>A number for each tile. Tiles with equal numbers have equal pixels.</summary>
    public Span<ulong> Sums => sums_;

    public Range Whole => new(0, 0, (ushort)(Columns - 1), (ushort)(Rows - 1));

    /// <summary>The tiles below a rectangle that may reach past the edges.</summary>
    public Range Find(Vector2 low, Vector2 high)
    {
        var last = new Vector2(Columns - 1, Rows - 1);
        low = Vector2.Clamp(low / Size, Vector2.Zero, last);
        high = Vector2.Clamp(high / Size, Vector2.Zero, last);
        return new((ushort)low.X, (ushort)low.Y, (ushort)high.X, (ushort)high.Y);
    }

    public static Range Find(in Area area) =>
        new((ushort)(area.Left / Size), (ushort)(area.Bottom / Size), (ushort)((area.Right - 1) / Size), (ushort)((area.Top - 1) / Size));

    /// <summary>The pixels of one tile; at the edges some lie outside.</summary>
    public static Area FindTile(int column, int row) => new(column * Size, row * Size, (column + 1) * Size, (row + 1) * Size);

    public ulong Sum(in Range range)
    {
        ulong sum = 1;
        for (int row = range.Bottom; row <= range.Top; row++)
            foreach (ulong tile in sums_.AsSpan(row * Columns + range.Left, range.Right - range.Left + 1))
                sum = PictureLog.Mix(sum, tile);
        return sum;
    }

    public void Fill(in Area area, ulong sum)
    {
        if (area.IsEmpty)
            return;
        var range = Find(area);
        for (int row = range.Bottom; row <= range.Top; row++)
            sums_.AsSpan(row * Columns + range.Left, range.Right - range.Left + 1).Fill(sum);
    }
}
