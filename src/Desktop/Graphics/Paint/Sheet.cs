using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Pixels in memory: the bottom row first, each red, green, blue, alpha, not premultiplied. They begin clear.</summary>
sealed unsafe class Sheet : IDisposable
{
    /// <summary>Pixels behind the last one.</summary>
    const int Reserve = 16;

    const uint OneAge = 1 << 24;

    /// <summary>What <see cref="Depths"/> say of a depth of 0.</summary>
    public const uint Nearest = OneAge - 1;

    readonly Lock making_ = new();
    uint* depths_, stencils_;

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

    /// <summary>
    /// Nearness in 24 bits, the nearest greatest. The number of the clearing before it stands above it: what is older counts as 0,
    /// and nobody has to go through the memory. Made when somebody asks for it.
    /// </summary>
    public uint* Depths => depths_ == null ? Make(ref depths_) : depths_;

    /// <summary>One for each pixel, made when somebody asks for them.</summary>
    public uint* Stencils => stencils_ == null ? Make(ref stencils_) : stencils_;

    /// <summary>False while all are 0.</summary>
    public bool HasStencils => stencils_ != null;

    /// <summary>Stands above all depths that are written now.</summary>
    public uint DepthAge { get; private set; } = OneAge;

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
        NativeMemory.Free(Pixels);
        NativeMemory.Free(depths_);
        NativeMemory.Free(stencils_);
        Pixels = depths_ = stencils_ = null;
        Half?.Dispose();
    }

    /// <summary>The next clearing begins to count anew: all must be drawn that goes before it.</summary>
    public bool IsLastAge => DepthAge + OneAge == 0;

    /// <summary>All depths are the farthest from now on.</summary>
    public void ClearDepths()
    {
        if (IsLastAge)
        {
            if (depths_ != null)
                new Span<uint>(depths_, Size).Clear();
            DepthAge = 0;
        }
        DepthAge += OneAge;
    }

    uint* Make(ref uint* made)
    {
        // Threads may draw on parts of one sheet.
        lock (making_)
        {
            if (made == null)
                made = Allocate(Size);
            return made;
        }
    }

    /// <summary>The system gives only as much of it as is touched. Vectors may reach behind the last pixel.</summary>
    static uint* Allocate(int size) => (uint*)NativeMemory.AllocZeroed((nuint)size + Reserve, sizeof(uint));
}
