using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>A texture in plain memory.</summary>
unsafe class PaintTexture : Texture
{
    const uint Solid = 0xFF00_0000;

    readonly PaintDevice device_;

    public PaintTexture(PaintDevice device, int width, int height, HostPixelFormat format) : base(device, width, height, format)
    {
        device_ = device;
        Sheet = new(width, height);
        if (IsSolid)
            new Span<uint>(Sheet.Pixels, Sheet.Size).Fill(Solid);
    }

    public Sheet Sheet { get; }

    /// <summary>Its pixels have no alpha: it is 1 and stays so.</summary>
    public bool IsSolid => !HasAlpha;

    protected override void Write(in Area part, ReadOnlySpan<Rgba32> pixels)
    {
        int width = part.Right - part.Left;
        for (int y = part.Bottom; y < part.Top; y++)
        {
            var row = new Span<uint>(Sheet.Pixels + y * Width + part.Left, width);
            MemoryMarshal.Cast<Rgba32, uint>(pixels.Slice((y - part.Bottom) * width, width)).CopyTo(row);
            if (IsSolid)
                foreach (ref uint pixel in row)
                    pixel |= Solid;
        }
        ApplySampling();
    }

    protected override void Read(Span<Rgba32> pixels) => new ReadOnlySpan<Rgba32>(Sheet.Pixels, Sheet.Size).CopyTo(pixels);

    protected override void ApplySampling()
    {
        if (Filter == TextureFilter.Trilinear)
            Sheet.MakeSmaller();
    }

    protected override void Free()
    {
        device_.DropTarget(this);
        Sheet.Dispose();
    }
}

/// <summary>A texture that can be drawn on. Its depths and stencil are made when something first asks for them.</summary>
sealed class PaintTarget(PaintDevice device, int width, int height, HostPixelFormat format) : PaintTexture(device, width, height, format), IRenderTarget;
