using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Tells in small squares where a texture is plain: solid, clear or of one colour.</summary>
sealed class ColorGrid(int width, int height)
{
    /// <summary>What a square can be instead of one colour. Colours are greater, as they have an alpha.</summary>
    public const uint Mixed = 0, Solid = 1, Clear = 2;

    const int Size = 4;
    const uint Alpha = 0xFF00_0000;

    readonly int columns_ = (width + Size - 1) / Size;
    readonly uint[] squares_ = new uint[((width + Size - 1) / Size) * ((height + Size - 1) / Size)];

    public static bool IsSolid(uint color) => color == Solid || color >= Alpha;
    public static bool IsColor(uint color) => color > Clear;

    /// <summary>What all pixels of a rectangle are, which may reach past the edges.</summary>
    public uint Find(Vector2 low, Vector2 high)
    {
        var last = new Vector2(width - 1, height - 1);
        low = Vector2.Clamp(low, Vector2.Zero, last);
        high = Vector2.Clamp(high, Vector2.Zero, last);
        int left = (int)low.X / Size, right = (int)high.X / Size, bottom = (int)low.Y / Size, top = (int)high.Y / Size;
        uint common = squares_[bottom * columns_ + left];
        for (int row = bottom; row <= top; row++)
            foreach (uint color in squares_.AsSpan(row * columns_ + left, right - left + 1))
            {
                if (color == common)
                    continue;
                if (!IsSolid(color) || !IsSolid(common))
                    return Mixed;
                common = Solid;
            }
        return common;
    }

    /// <summary>Takes in new pixels. Squares that get only a part of theirs count as mixed.</summary>
    public void Look(in Area area, ReadOnlySpan<Rgba32> pixels)
    {
        var all = MemoryMarshal.Cast<Rgba32, uint>(pixels);
        int stride = area.Right - area.Left;
        for (int y = area.Bottom / Size * Size; y < area.Top; y += Size)
            for (int x = area.Left / Size * Size; x < area.Right; x += Size)
            {
                var square = new Area(x, y, Math.Min(x + Size, width), Math.Min(y + Size, height));
                squares_[y / Size * columns_ + x / Size] = square.Cut(area) == square
                    ? Look(all[((y - area.Bottom) * stride + x - area.Left)..], stride, square.Right - x, square.Top - y)
                    : Mixed;
            }
    }

    // Runs for every pixel that is loaded.
    static uint Look(ReadOnlySpan<uint> pixels, int stride, int width, int height)
    {
        uint common = uint.MaxValue, any = 0;
        for (int row = 0; row < height; row++)
        {
            var line = pixels.Slice(row * stride, width);
            if (width == Size)
            {
                common &= line[0] & line[1] & line[2] & line[3];
                any |= line[0] | line[1] | line[2] | line[3];
                continue;
            }
            foreach (uint pixel in line)
                (common, any) = (common & pixel, any | pixel);
        }
        return (any & Alpha) == 0 ? Clear : common == any ? any : (common & Alpha) == Alpha ? Solid : Mixed;
    }
}
