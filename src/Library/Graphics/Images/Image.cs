namespace VeltaLibrary;

/// <summary>A picture: a texture, and what is needed to build it again.</summary>
public sealed partial class Image : IDisposable
{
    public enum Format
    {
        Default = -1,
        ARGB4444 = 2,
        RGB24 = 3,
        ARGB32 = 5,
        RGB565 = 7,
    }

    public enum Filter
    {
        Default = -1,
        Point = 0,
        Bilinear = 1,
        Trilinear = 2,
    }

    /// <summary>No transparent pixel.</summary>
    public const int ALPHATYPE_OPAQUE = 0;

    /// <summary>Each pixel is either opaque or fully clear.</summary>
    public const int ALPHATYPE_ALPHATEST = 1;

    /// <summary>No opaque pixel, some partly clear.</summary>
    public const int ALPHATYPE_TRANSPARENT = 2;

    /// <summary>Opaque pixels and partly clear ones: drawn in two passes.</summary>
    public const int ALPHATYPE_OPATRANS = 3;

    public const Format DEFAULT_FORMAT = Format.ARGB32;
    public const Filter DEFAULT_FILTER = Filter.Point;

    // A file's size is not known before it is loaded.
    const int UnknownSize = 240;

    static readonly Lock allLock_ = new();
    static readonly List<Image> all_ = [];
    static ImageAtlasManager? atlasMan_;

    ITexture? image_;
    bool isDisposed_;

    /// <summary>Found when the pixels were at hand; spares reading the texture back.</summary>
    readonly record struct Looks(int AlphaType, int ClearRows)
    {
        public static readonly Looks Unknown = new(-1, 0);
    }

    Looks looks_ = Looks.Unknown;

    public string name_ = "";
    public int width_;
    public int height_;
    public Format requestFormat_ = Format.Default;
    public Filter requestFilter_ = Filter.Point;

    /// <summary>The encoded picture, where it is kept in memory.</summary>
    public byte[]? src_;

    /// <summary>Where the encoded picture lies in an archive.</summary>
    internal ArchivePart? part_;

    /// <summary>The table of cut blocks, where it is kept in memory.</summary>
    public byte[]? optSrc_;

    public string? file_;
    public string? paletteFile_;

    /// <summary>The stored archive that holds the file; -1 for the game's own resources.</summary>
    public int rsId_ = -1;

    public int rcId_ = -1;

    /// <summary>The encoded picture stays in memory.</summary>
    public bool useBin_;

    /// <summary>The size at which the picture is drawn; 0 for its size in pixels.</summary>
    public int standardWidth_;

    public int standardHeight_;

    /// <summary>The frame in which it was last drawn or loaded.</summary>
    public int checkCount_;

    public int transparentColor_;
    public int alpha_ = 255;
    public int alphaType_ = -1;
    public int renderQueue_;

    public Image()
    {
        atlasMan_ ??= ImageAtlasManager.GetInstance();
        lock (allLock_)
            all_.Add(this);
    }

    public Image(ITexture texture) : this()
    {
        image_ = texture;
        (width_, height_) = (texture.Width, texture.Height);
        if (Config.COUNT_ENABLE)
            Config.createImageArea_ += width_ * height_;
    }

    public Image(int[] rgb, int width, int height, Format format, Filter filterMode) : this()
    {
        (requestFormat_, requestFilter_) = (format, filterMode);
        CreateTexture(width, height, format, filterMode);
        SetRGBPixels(0, 0, width, height, rgb, 0);
    }

    public Image(byte[] src, Format format, Filter filterMode) : this()
    {
        (requestFormat_, requestFilter_) = (format, filterMode);
        src_ = src;
        (width_, height_) = ReadAreaSize(src);
    }

    /// <summary>A picture that is read again each time it is needed.</summary>
    /// <param name="src">Its bytes, which aren't kept.</param>
    public Image(ArchivePart part, byte[] src, Format format, Filter filterMode) : this(src, format, filterMode) => (part_, src_) = (part, null);

    public Image(string file, Format format, Filter filterMode) : this(file, null, format, filterMode) { }

    public Image(string file, string? paletteFile, Format format, Filter filterMode) : this(-1, -1, file, paletteFile, format, filterMode) { }

    /// <summary>A file of the archive that a record holds.</summary>
    public Image(int rsId, int rcId, string file, string? paletteFile, Format format, Filter filterMode) : this()
    {
        (requestFormat_, requestFilter_) = (format, filterMode);
        (rsId_, rcId_, file_, paletteFile_) = (rsId, rcId, file, paletteFile);
        width_ = height_ = UnknownSize;
    }

    public static IReadOnlyList<Image> All => all_;

    /// <summary>The folder that made the image.</summary>
    public ResourceManager? Resource { get; set; }

    public int Width => width_;
    public int Height => height_;
    public int Alpha => alpha_;
    public int TransparentColor => transparentColor_;
    public bool IsDisposed => isDisposed_;
    public int ImageAtlasId => imageAtlasId_;
    public bool HasOptimize => optimizePass_ != 0;

    /// <summary>Its texture can be built again.</summary>
    bool HasSource => src_ != null || part_ != null || file_ != null;

    /// <summary>So many rows from the top down surely show nothing.</summary>
    public int ClearRows => HasOptimize ? 0 : looks_.ClearRows;

    /// <summary>The picture can be drawn as it is.</summary>
    internal bool HasPixels => image_ != null || atlasRegion_ is { Valid: true };

    public ITexture? GetImage() => image_;

    /// <summary>The texture for work on its pixels; a target that is drawn into has none.</summary>
    public ITexture? GetTexture2D() => image_ is IRenderTarget
        ? throw new InvalidOperationException("A 2D texture is needed, but the image is an off-screen target.")
        : image_;

    public Graphics? GetGraphics() => UiThread.Run(() => image_ == null ? null : new Graphics(this));
    public int GetWidth() => width_;
    public int GetHeight() => height_;
    public int GetAlpha() => alpha_;
    public int GetTransparentColor() => transparentColor_;
    public string GetName() => name_;
    public void SetName(string name) => name_ = name;

    /// <summary>The name with that of the folder before it.</summary>
    public string GetFullName() => Resource?.GetFolderName() is { Length: > 0 } folder ? $"{folder}/{name_}" : name_;

    public void SetStandardResolution(int width, int height) => (standardWidth_, standardHeight_) = (width, height);
    public override string ToString() => $"[{name_}] {base.ToString()}";

    public void SetAlphaType(int alphaType) => alphaType_ = alphaType;

    /// <summary>Finds out once. An image that was never loaded counts as opaque from then on.</summary>
    public int GetAlphaType()
    {
        if (alpha_ < 255)
            return alpha_ == 0 ? ALPHATYPE_ALPHATEST : ALPHATYPE_TRANSPARENT;
        if (alphaType_ != -1)
            return alphaType_;
        if (looks_.AlphaType != -1)
            return alphaType_ = looks_.AlphaType;
        return alphaType_ = ReadAlphaType();
    }

    // Apart from its caller, which runs for every sprite: a closure would cost it memory on every call.
    int ReadAlphaType() => image_ is { } texture ? UiThread.Run(() => _getAlphaType(texture)) : ALPHATYPE_OPAQUE;

    /// <summary>Makes the whole picture as clear as the value says, from 0 to 255.</summary>
    public void SetAlpha(int alpha) => UiThread.Run(() =>
    {
        if (GetTexture2D() is not { } texture)
            return;
        var pixels = ReadAll(texture);
        foreach (ref var pixel in pixels.AsSpan())
            pixel = pixel with { A = (byte)Math.Clamp(alpha, 0, 255) };
        Write(texture, 0, 0, texture.Width, texture.Height, pixels);
        if (alpha == 255)
            alphaType_ = -1;
        else if (alphaType_ is ALPHATYPE_OPAQUE or ALPHATYPE_ALPHATEST)
            alphaType_ = ALPHATYPE_TRANSPARENT;
    });

    public static bool IsAlphaFormat(Format format) => format is not (Format.RGB24 or Format.RGB565);

    public static int GetPowerOf2Value(int value) =>
        value < 2 ? value : (int)BitOperations.RoundUpToPowerOf2((uint)value);

    /// <summary>The format of an off-screen target for images of a format.</summary>
    public static HostPixelFormat GetRenderTextureFormat(Format format) => format switch
    {
        Format.ARGB4444 => HostPixelFormat.Argb4444,
        Format.RGB565 => HostPixelFormat.Rgb565,
        _ => HostPixelFormat.Argb32,
    };

    static HostPixelFormat ToHost(Format format) => format switch
    {
        Format.RGB24 => HostPixelFormat.Rgb24,
        _ => GetRenderTextureFormat(format),
    };

    static int _getAlphaType(ITexture texture) => FindAlphaType(ReadAll(texture), texture.Format);

    static int CountClearRows(ReadOnlySpan<Rgba32> pixels, int width)
    {
        // The top row comes last.
        int end = pixels.Length;
        while (end > 0 && pixels[end - 1].A == 0)
            end--;
        return (pixels.Length - end) / width;
    }

    static int FindAlphaType(ReadOnlySpan<Rgba32> pixels, HostPixelFormat format)
    {
        if (format is HostPixelFormat.Rgb24 or HostPixelFormat.Rgb565)
            return ALPHATYPE_OPAQUE;
        int clear = 0, partial = 0;
        foreach (var pixel in pixels)
        {
            // Below one percent nothing is seen.
            if (pixel.A < 3)
                clear++;
            else if (pixel.A < 255)
                partial++;
        }
        return partial == 0 ? clear == 0 ? ALPHATYPE_OPAQUE : ALPHATYPE_ALPHATEST
            : partial + clear == pixels.Length ? ALPHATYPE_TRANSPARENT : ALPHATYPE_OPATRANS;
    }

    internal static void ResetForTests()
    {
        lock (allLock_)
            all_.Clear();
        sourceImageList_.Clear();
        sourceImagePixels_ = sourceImageMaxCount_ = sourceImageMaxPixels_ = sourceImageValidateFrames_ = 0;
        asyncImageTime_ = 0;
    }
}
