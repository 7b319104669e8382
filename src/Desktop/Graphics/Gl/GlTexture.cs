/*
 * Keeps an image in an OpenGL texture and carries out the base class's writing, reading and
 * sampling settings. Each of these binds the texture to unit 0 first, through the device, which
 * skips the call if it is bound already.
 */
using Silk.NET.OpenGL;

namespace Desktop;

unsafe class GlTexture : Texture
{
    readonly GlDevice device_;
    bool hasMipmaps_;

    public GlTexture(GlDevice device, int width, int height, HostPixelFormat format, bool isForWindow = false) : base(device, width, height, format)
    {
        device_ = device;
        Handle = device.Gl.GenTexture();
        device.BindTexture(0, this);

        // The small formats only ever spared memory that this machine has.
        var stored = HasAlpha ? InternalFormat.Rgba8 : InternalFormat.Rgb8;
        var (order, type) = (PixelFormat.Rgba, PixelType.UnsignedByte);
        // A driver takes over the order of the bytes only where it may choose the size.
        if (isForWindow)
            (stored, order, type) = (InternalFormat.Rgba, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev);
        // Null reserves the storage without filling it.
        device.Gl.TexImage2D(TextureTarget.Texture2D, 0, stored, (uint)width, (uint)height, 0, order, type, null);
        // Needed even for plain textures: OpenGL's default filter expects mipmaps.
        ApplySampling();
    }

    public uint Handle { get; }

    /// <summary>
    /// A part from 2 to 6 across and 1 to 4 up replaces 4 x 3 pixels at (2, 1).
    /// </summary>
    protected override void Write(in Area part, ReadOnlySpan<Rgba32> pixels)
    {
        device_.BindTexture(0, this);
        fixed (Rgba32* p = pixels)
            device_.Gl.TexSubImage2D(
                TextureTarget.Texture2D, 0, part.Left, part.Bottom, (uint)(part.Right - part.Left), (uint)(part.Top - part.Bottom), PixelFormat.Rgba, PixelType.UnsignedByte, p);
        // The smaller levels would otherwise still show the old pixels.
        if (hasMipmaps_)
            device_.Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    protected override void Read(Span<Rgba32> pixels)
    {
        device_.BindTexture(0, this);
        fixed (Rgba32* p = pixels)
            device_.Gl.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, p);
    }

    /// <summary>
    /// Runs within the constructor, so it relies on device_ and Handle being set before.
    /// </summary>
    protected sealed override void ApplySampling()
    {
        device_.BindTexture(0, this);
        hasMipmaps_ = Filter == TextureFilter.Trilinear;
        if (hasMipmaps_)
            device_.Gl.GenerateMipmap(TextureTarget.Texture2D);
        Set(TextureParameterName.TextureMinFilter, Filter switch
        {
            TextureFilter.Point => GLEnum.Nearest,
            TextureFilter.Bilinear => GLEnum.Linear,
            _ => GLEnum.LinearMipmapLinear,
        });
        // Enlarging uses no mipmaps, so Trilinear is Linear here.
        Set(TextureParameterName.TextureMagFilter, Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
        var wrap = Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge;
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
    }

    void Set(TextureParameterName name, GLEnum value) => device_.Gl.TexParameter(TextureTarget.Texture2D, name, (int)value);

    protected override void Free()
    {
        // The handle may be reused once deleted, so the device must forget it.
        device_.ForgetTexture(Handle);
        device_.Gl.DeleteTexture(Handle);
    }
}
