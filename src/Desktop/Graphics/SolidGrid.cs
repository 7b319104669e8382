using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Desktop;

/// <summary>Tells in small squares where a texture hides all that lies below it.</summary>
sealed class SolidGrid
{
    /// <summary>Pixels along each side of a square: those of a row fit into one vector.</summary>
    const int Size = 8;

    const uint Alpha = 0xFF00_0000;

    readonly int columns_, rows_;
    readonly bool[] squares_;

    public SolidGrid(int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        (columns_, rows_) = ((width + Size - 1) / Size, (height + Size - 1) / Size);
        squares_ = new bool[columns_ * rows_];
        var all = MemoryMarshal.Cast<Rgba32, uint>(pixels);
        for (int y = 0, i = 0; y < height; y += Size)
            for (int x = 0; x < width; x += Size)
                squares_[i++] = IsSolid(all[(y * width + x)..], width, Math.Min(Size, width - x), Math.Min(Size, height - y));
    }

    /// <summary>Whether all pixels of a rectangle are solid, which may reach past the edges.</summary>
    public bool IsSolid(Vector2 low, Vector2 high)
    {
        var last = new Vector2(columns_ - 1, rows_ - 1);
        low = Vector2.Clamp(low / Size, Vector2.Zero, last);
        high = Vector2.Clamp(high / Size, Vector2.Zero, last);
        for (int row = (int)low.Y; row <= (int)high.Y; row++)
            if (squares_.AsSpan(row * columns_ + (int)low.X, (int)high.X - (int)low.X + 1).Contains(false))
                return false;
        return true;
    }

    // Runs for every pixel that is loaded.
    static bool IsSolid(ReadOnlySpan<uint> pixels, int stride, int width, int height)
    {
        for (int row = 0; row < height; row++)
        {
            var line = pixels.Slice(row * stride, width);
            if (width == Size)
            {
                if (!Vector256.GreaterThanOrEqualAll(Vector256.Create(line), Vector256.Create(Alpha)))
                    return false;
                continue;
            }
            foreach (uint pixel in line)
                if (pixel < Alpha)
                    return false;
        }
        return true;
    }
}
