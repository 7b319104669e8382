using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Pixels in memory: the bottom row first, each red, green, blue, alpha, not premultiplied. They begin clear.</summary>
sealed unsafe class Sheet : IDisposable
{
    /// <summary>What <see cref="Depths"/> begin with: farthest, and no stencil.</summary>
    const uint Farthest = 0xFFFFFF00;

    readonly Lock making_ = new();
    uint* depths_;

    public Sheet(int width, int height)
    {
        (Width, Height) = (width, height);
        Pixels = Allocate(Size);
    }

    public int Width { get; }
    public int Height { get; }
    public int Size => Width * Height;
    public Area Whole => new(0, 0, Width, Height);
    public uint* Pixels { get; private set; }

    /// <summary>24 bits of depth, then 8 of stencil. Made when somebody asks for them.</summary>
    public uint* Depths
    {
        get
        {
            if (depths_ == null)
                MakeDepths();
            return depths_;
        }
    }

    /// <summary>The same picture at half the size, if <see cref="MakeSmaller"/> was called.</summary>
    public Sheet? Half { get; private set; }

    /// <summary>Makes the smaller copies that <see cref="TextureFilter.Trilinear"/> draws from, as the pixels are now.</summary>
    public void MakeSmaller()
    {
        if (Width == 1 && Height == 1)
            return;
        Half ??= new(Math.Max(Width / 2, 1), Math.Max(Height / 2, 1));
        Painter.Copy(this, Half);
        Half.MakeSmaller();
    }

    /// <summary>The copy that is just too large for a picture so many times smaller.</summary>
    /// <param name="weight">How much the next one counts: 0 to 255.</param>
    public Sheet FindSmaller(double shrinking, out uint weight)
    {
        double level = Math.Log2(Math.Max(shrinking, 1));
        var found = this;
        for (; level >= 1 && found.Half != null; level--)
            found = found.Half;
        weight = found.Half == null ? 0 : (uint)(level * 256);
        return found;
    }

    public void Dispose()
    {
        NativeMemory.AlignedFree(Pixels);
        NativeMemory.AlignedFree(depths_);
        Pixels = depths_ = null;
        Half?.Dispose();
    }

    void MakeDepths()
    {
        // Threads may draw on parts of one sheet.
        lock (making_)
        {
            if (depths_ != null)
                return;
            uint* made = Allocate(Size);
            new Span<uint>(made, Size).Fill(Farthest);
            Thread.MemoryBarrier(); // filled before anybody sees them
            depths_ = made;
        }
    }

    static uint* Allocate(int size)
    {
        // Vectors may reach behind the last pixel.
        const int Line = 64;
        nuint bytes = (nuint)size * sizeof(uint) + Line;
        var pixels = (uint*)NativeMemory.AlignedAlloc(bytes, Line);
        NativeMemory.Clear(pixels, bytes);
        return pixels;
    }
}
