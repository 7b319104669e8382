/*
 * Wraps one GL texture and numbers what it shows. A change of pixels, filter or wrap first takes a
 * new number from the device, which draws recorded pictures that still show the old state; only
 * then is the texture bound and altered, since that drawing may bind others. After a partial
 * upload the tiles carry numbers too, so untouched ones keep their older number. Dispose marks the
 * texture at once and leaves the GL deletion to the device.
 */
using Silk.NET.OpenGL;

namespace Desktop;

unsafe class GlTexture : ITexture
{
    readonly GlDevice device_;
    bool hasMipmaps_;
    /// <summary>
    /// The Content for which Tiles was last brought up to date. The device counts from 1, so the
    /// initial 0 matches no content and a new texture has no known tiles.
    /// </summary>
    long tiledContent_;

    public GlTexture(GlDevice device, int width, int height, HostPixelFormat format, bool isForWindow = false)
    {
        if (width < 1 || height < 1 || width > device.MaxTextureSize || height > device.MaxTextureSize)
            throw new ArgumentOutOfRangeException(nameof(width), $"A texture of {width} x {height} pixels can't be made (limit {device.MaxTextureSize}).");
        device_ = device;
        Width = width;
        Height = height;
        Format = format;
        Handle = device.Gl.GenTexture();
        device.BindTexture(0, this);

        // The small formats only ever spared memory that this machine has.
        var stored = HasAlpha ? InternalFormat.Rgba8 : InternalFormat.Rgb8;
        var (order, type) = (PixelFormat.Rgba, PixelType.UnsignedByte);
        // A driver takes over the order of the bytes only where it may choose the size.
        if (isForWindow)
            (stored, order, type) = (InternalFormat.Rgba, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev);
        // Null reserves the storage without filling it: the pixels are undefined until they are
        // set or drawn.
        device.Gl.TexImage2D(TextureTarget.Texture2D, 0, stored, (uint)width, (uint)height, 0, order, type, null);
        // The setters skip a value equal to the current one, so the starting values must be sent
        // here. GL's own default for shrinking needs mipmaps.
        ApplyFilter();
        ApplyWrap();
        Change();
    }

    public uint Handle { get; }
    public int Width { get; }
    public int Height { get; }
    public HostPixelFormat Format { get; }
    public bool IsDisposed { get; private set; }
    public Area Whole => new(0, 0, Width, Height);

    /// <summary>A number that no other pixels have had.</summary>
    public long Content { get; private set; }

    public TileGrid Tiles => field ??= new(Width, Height);

    /// <summary>What the texture shows in each tile; null while only <see cref="Content"/> tells.</summary>
    public TileGrid? KnownTiles => Content == tiledContent_ ? Tiles : null;

    public TextureFilter Filter
    {
        get;
        set
        {
            if (field == value)
                return;
            // Comes before the field changes, because recorded draws that show this texture must
            // still run with the old filter.
            Change();
            field = value;
            device_.BindTexture(0, this);
            ApplyFilter();
        }
    }

    public TextureWrap Wrap
    {
        get;
        set
        {
            if (field == value)
                return;
            Change();
            field = value;
            device_.BindTexture(0, this);
            ApplyWrap();
        }
    }

    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > Width || y + height > Height)
            throw new ArgumentOutOfRangeException(nameof(x), $"{x}, {y}, {width} x {height} lies outside of {Width} x {Height}.");
        if (pixels.Length < width * height)
            throw new ArgumentException($"{width} x {height} pixels are more than {pixels.Length}.", nameof(pixels));
        // Right and bottom are exclusive: x = 2 with width 3 covers columns 2 to 4.
        var part = new Area(x, y, x + width, y + height);
        ChangePart(part);
        // Without alpha nothing is noted, and Colors stays null.
        if (HasAlpha)
            (Colors ??= new(Width, Height)).Look(part, pixels);
        device_.BindTexture(0, this);
        fixed (Rgba32* p = pixels)
            device_.Gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        // The upload changes level 0 alone; without this the smaller levels would go on showing
        // the old pixels.
        if (hasMipmaps_)
            device_.Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    public void GetPixels(Span<Rgba32> pixels)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (pixels.Length < Width * Height)
            throw new ArgumentException($"{Width} x {Height} pixels don't fit into {pixels.Length}.", nameof(pixels));
        // Draws into this texture may so far only be recorded. They are carried out first, and
        // binding follows because they may bind other textures.
        device_.Finish(this);
        device_.BindTexture(0, this);
        fixed (Rgba32* p = pixels)
            device_.Gl.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, p);
    }

    /// <summary>Null where nobody knows.</summary>
    public ColorGrid? Colors { get; private set; }

    bool HasAlpha => Format is HostPixelFormat.Argb32 or HostPixelFormat.Argb4444;

    /// <summary>Called before the pixels become others, or are shown in another way.</summary>
    internal void Change() => Content = device_.BeginContent(this, Whole);

    /// <summary>The tiles tell what is shown from now on.</summary>
    internal void KeepTiles() => tiledContent_ = Content;

    /// <summary>Many texts share a texture: a new one changes none of the others.</summary>
    void ChangePart(in Area part)
    {
        if (part == Whole)
        {
            // tiledContent_ stays behind, so KnownTiles becomes null and the new number alone
            // tells what is shown.
            Change();
            return;
        }
        // The tiles are out of date, so all take the present number before the part gets its own.
        // With Content 7 and 12 as the next number, the part's tiles get 12 and the rest keep 7; a
        // later part changes only its own tiles again.
        if (KnownTiles == null)
            Tiles.Sums.Fill((ulong)Content);
        Content = device_.BeginContent(this, part);
        Tiles.Fill(part, (ulong)Content);
        KeepTiles();
    }

    void ApplyFilter()
    {
        // SetPixels reads this to know whether the smaller levels must be made again after an
        // upload.
        hasMipmaps_ = Filter == TextureFilter.Trilinear;
        if (hasMipmaps_)
            device_.Gl.GenerateMipmap(TextureTarget.Texture2D);
        Set(TextureParameterName.TextureMinFilter, Filter switch
        {
            TextureFilter.Point => GLEnum.Nearest,
            TextureFilter.Bilinear => GLEnum.Linear,
            _ => GLEnum.LinearMipmapLinear,
        });
        // Mipmaps serve only for shrinking; for enlarging GL knows just nearest and linear, so
        // Trilinear becomes linear here.
        Set(TextureParameterName.TextureMagFilter, Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
    }

    void ApplyWrap()
    {
        var wrap = Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge;
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
    }

    void Set(TextureParameterName name, GLEnum value) => device_.Gl.TexParameter(TextureTarget.Texture2D, name, (int)value);

    public void Dispose()
    {
        if (IsDisposed)
            return;
        // Set before the deletion, which may have to wait. From now on new draws that name this
        // texture get the white one instead.
        IsDisposed = true;
        device_.Release(Free);
    }

    protected virtual void Free()
    {
        // GL may give a deleted number to the next new texture, so the device must forget it
        // first.
        device_.ForgetTexture(Handle);
        device_.Gl.DeleteTexture(Handle);
    }
}
