using System.Numerics;

namespace Desktop;

/// <summary>Pixels, as the log of a picture knows them. The devices keep them.</summary>
abstract class Texture : ITexture
{
    readonly GraphicsDevice device_;
    long tiledContent_;

    protected Texture(GraphicsDevice device, int width, int height, HostPixelFormat format)
    {
        if (width < 1 || height < 1 || width > device.MaxTextureSize || height > device.MaxTextureSize)
            throw new ArgumentOutOfRangeException(nameof(width), $"A texture of {width} x {height} pixels can't be made (limit {device.MaxTextureSize}).");
        device_ = device;
        Width = width;
        Height = height;
        Format = format;
        Change();
        Number = Content;
    }

    /// <summary>Tells it from all others.</summary>
    public long Number { get; }

    public int Width { get; }
    public int Height { get; }
    public HostPixelFormat Format { get; }
    public bool IsDisposed { get; private set; }
    public Area Whole => new(0, 0, Width, Height);

    /// <summary>A number that no other pixels have had.</summary>
    public long Content { get; private set; }

    public TileGrid Tiles => field ??= new(Width, Height);

    /// <summary>What the last picture on it was made of, as long as <see cref="KnownTiles"/> holds.</summary>
    public ShapeList Shapes { get => field ??= new(); set; }

    /// <summary>What the texture shows in each tile; null while only <see cref="Content"/> tells.</summary>
    public TileGrid? KnownTiles => Content == tiledContent_ ? Tiles : null;

    /// <summary>Which parts of the texture are solid. Null when that isn't known: then it hides nothing.</summary>
    SolidGrid? solids_;

    protected bool HasAlpha => Format is HostPixelFormat.Argb32 or HostPixelFormat.Argb4444;

    public TextureFilter Filter
    {
        get;
        set => SetSampling(ref field, value);
    }

    public TextureWrap Wrap
    {
        get;
        set => SetSampling(ref field, value);
    }

    void SetSampling<T>(ref T known, T value) where T : struct, Enum
    {
        if (EqualityComparer<T>.Default.Equals(known, value))
            return;
        Change();
        known = value;
        ApplySampling();
    }

    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > Width || y + height > Height)
            throw new ArgumentOutOfRangeException(nameof(x), $"{x}, {y}, {width} x {height} lies outside of {Width} x {Height}.");
        if (pixels.Length < width * height)
            throw new ArgumentException($"{width} x {height} pixels are more than {pixels.Length}.", nameof(pixels));
        var part = new Area(x, y, x + width, y + height);
        ChangePart(part);
        // Of what is drawn on a target only the colours are known.
        solids_ = HasAlpha && part == Whole && this is not IRenderTarget ? new(width, height, pixels) : null;
        Write(part, pixels);
    }

    /// <summary>Whether these pixels hide all below them, as far as it is known.</summary>
    public bool Hides(Vector2 low, Vector2 high) => !HasAlpha || solids_?.IsSolid(low, high) == true;

    public void GetPixels(Span<Rgba32> pixels)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (pixels.Length < Width * Height)
            throw new ArgumentException($"{Width} x {Height} pixels don't fit into {pixels.Length}.", nameof(pixels));
        device_.Finish(this);
        Read(pixels);
    }

    protected abstract void Write(in Area part, ReadOnlySpan<Rgba32> pixels);
    protected abstract void Read(Span<Rgba32> pixels);

    /// <summary>The filter or the wrap has changed.</summary>
    protected abstract void ApplySampling();

    /// <summary>Runs when nothing draws with the pixels any more.</summary>
    protected abstract void Free();

    /// <summary>Called before the pixels become others, or are shown in another way.</summary>
    internal void Change() => Content = device_.BeginContent(this, Whole);

    /// <summary>The tiles tell what is shown from now on.</summary>
    internal void KeepTiles() => tiledContent_ = Content;

    /// <summary>Many texts share a texture: a new one changes none of the others.</summary>
    void ChangePart(in Area part)
    {
        if (part == Whole)
        {
            Change();
            return;
        }
        if (KnownTiles == null)
            Tiles.Sums.Fill((ulong)Content);
        Content = device_.BeginContent(this, part);
        Tiles.Fill(part, (ulong)Content);
        KeepTiles();
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        device_.Release(Free);
    }
}
