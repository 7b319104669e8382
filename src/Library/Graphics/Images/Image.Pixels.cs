/*
 * Reads and writes an image's pixels as colour vectors, ARGB ints or raw texture values. Reads
 * pass through Get or GetNativePixels to Read, which copies a region out of the texture or the
 * atlas; writes pass through Set to WriteOwn and Write. Get and Set turn the rows over between
 * caller and texture, while a region's y counts from the top even in the native calls. WriteOwn
 * also drops the cached looks_, which would otherwise describe the old pixels. Without a texture,
 * writes do nothing.
 */
using System.Buffers;

namespace VeltaLibrary;

// Pixels as callers see them: the top row first. Textures keep the bottom row first.
public sealed partial class Image
{
    /// <summary>
    /// The alpha byte of an ARGB int. OR with it makes a colour opaque; its complement, 0x00FFFFFF,
    /// keeps only red, green and blue.
    /// </summary>
    const int Opaque = unchecked((int)0xFF000000);

    /// <summary>Reads a region; without a texture the given array comes back as it was.</summary>
    public Vector4[]? GetPixels(int x, int y, int width, int height, Vector4[]? pixels = null, int off = 0) =>
        Get(x, y, width, height, pixels, off, static p => new Vector4(p.R, p.G, p.B, p.A) / 255);

    public int[]? GetARGBPixels(int x, int y, int width, int height, int[]? pixels = null, int off = 0) =>
        Get(x, y, width, height, pixels, off, ToArgb);

    public int[]? GetRGBPixels(int x, int y, int width, int height, int[]? pixels = null, int off = 0) =>
        Get(x, y, width, height, pixels, off, static p => ToArgb(p) | Opaque);

    /// <summary>A region as the texture has it, the bottom row first.</summary>
    public Rgba32[]? GetNativePixels(int x, int y, int width, int height) => UiThread.Run(() => Read(x, y, width, height));

    public void SetPixels(int x, int y, int width, int height, Vector4[] pixels, int off) =>
        Set(x, y, width, height, pixels, off, static c => MeshBuilder.ToBytes(c));

    public void SetARGBPixels(int x, int y, int width, int height, int[] pixels, int off) => Set(x, y, width, height, pixels, off, FromArgb);

    public void SetRGBPixels(int x, int y, int width, int height, int[] pixels, int off) =>
        Set(x, y, width, height, pixels, off, static c => FromArgb(c | Opaque));

    /// <summary>Writes a region whose bottom row comes first.</summary>
    public void SetNativePixels(int x, int y, int width, int height, ReadOnlyMemory<Rgba32> pixels) => UiThread.Run(() =>
    {
        // Turns y from the top into a start row from the bottom: in a texture 100 high, y 10 with
        // height 20 starts at row 70.
        if (GetTexture2D() is { } texture)
            WriteOwn(texture, x, texture.Height - y - height, width, height, pixels.Span);
    });

    // Each write reaches the texture at once.
    public void Apply() { }

    public void EraseColor(int color) => UiThread.Run(() =>
    {
        if (GetTexture2D() is not { } texture)
            return;
        var pixels = new Rgba32[texture.Width * texture.Height];
        pixels.AsSpan().Fill(FromArgb(color));
        WriteOwn(texture, 0, 0, texture.Width, texture.Height, pixels);
    });

    public void EraseColor(int r, int g, int b, int a) => EraseColor(Graphics.GetColorOfRGB(r, g, b, a));

    public void SetFilterMode(Filter filterMode) => UiThread.Run(() =>
    {
        if (image_ != null)
            image_.Filter = ToHost(filterMode);
    });

    public void SetWrapMode(bool repeat) => UiThread.Run(() =>
    {
        if (image_ != null)
            image_.Wrap = repeat ? TextureWrap.Repeat : TextureWrap.Clamp;
    });

    /// <summary>One pixel; white without a texture.</summary>
    public Vector4 GetPixel(int x, int y) => Read(x, y, 1, 1) is [var pixel] ? new Vector4(pixel.R, pixel.G, pixel.B, pixel.A) / 255 : Vector4.One;

    public int GetARGBPixel(int x, int y) => Graphics.ColorToArgb(GetPixel(x, y));
    public int GetRGBPixel(int x, int y) => Graphics.ColorToRgb(GetPixel(x, y));

    /// <summary>A mix of the four pixels around a place.</summary>
    public Vector4 GetPixelBilinear(float x, float y)
    {
        // At (2.25, 5.5) the columns are 2 and 3 and the rows 5 and 6, mixed with weights 0.25 and
        // 0.5. In the last column or row the neighbour is held to the edge, so the pixel mixes
        // with itself instead of with the clear colour that Read gives outside.
        int left = Numeric.ToInt(MathF.Floor(x)), top = Numeric.ToInt(MathF.Floor(y));
        int right = Math.Min(left + 1, width_ - 1), bottom = Math.Min(top + 1, height_ - 1);
        var upper = Vector4.Lerp(GetPixel(left, top), GetPixel(right, top), x - left);
        var lower = Vector4.Lerp(GetPixel(left, bottom), GetPixel(right, bottom), x - left);
        return Vector4.Lerp(upper, lower, y - top);
    }

    public int GetARGBPixelBilinear(float x, float y) => Graphics.ColorToArgb(GetPixelBilinear(x, y));
    public int GetRGBPixelBilinear(float x, float y) => Graphics.ColorToRgb(GetPixelBilinear(x, y));
    public void SetPixel(int x, int y, Vector4 color) => SetPixels(x, y, 1, 1, [color], 0);
    public void SetARGBPixel(int x, int y, int color) => SetARGBPixels(x, y, 1, 1, [color], 0);
    public void SetRGBPixel(int x, int y, int color) => SetRGBPixels(x, y, 1, 1, [color], 0);
    public void Clear(int color) => Clear(0, 0, width_, height_, color);

    /// <summary>
    /// Overwrites the region, alpha included, and blends nothing.
    /// </summary>
    public void Clear(int x, int y, int width, int height, int color)
    {
        int[] pixels = new int[width * height];
        pixels.AsSpan().Fill(color);
        SetARGBPixels(x, y, width, height, pixels, 0);
    }

    public void SetTransparentColor(int color) => transparentColor_ = color;

    /// <summary>Makes every pixel of the transparent colour clear, or the whole picture opaque.</summary>
    public void SetTransparentEnabled(bool enabled)
    {
        // The pixels must be copied out before ReplaceTexture, which disposes the old texture and
        // carries no pixels over.
        if (GetTexture2D() is not { } texture || GetARGBPixels(0, 0, width_, height_) is not { } pixels)
            return;
        bool hasAlpha = texture.Format is HostPixelFormat.Argb32 or HostPixelFormat.Argb4444;
        // Swaps the texture only if its ability to hold alpha has to change, so an Argb4444
        // texture keeps its format when enabled. The swap comes before the writes below, since Set
        // writes into whatever image_ holds then.
        if (hasAlpha != enabled)
            ReplaceTexture(texture, texture.Width, texture.Height, enabled ? HostPixelFormat.Argb32 : HostPixelFormat.Rgb24);
        if (!enabled)
        {
            SetRGBPixels(0, 0, width_, height_, pixels, 0);
            alphaType_ = ALPHATYPE_OPAQUE;
            return;
        }
        foreach (ref int pixel in pixels.AsSpan())
        {
            // A format without alpha says nothing about transparency, so its pixels start out
            // opaque.
            if (!hasAlpha)
                pixel |= Opaque;
            // XOR leaves zero bits where the colours agree, and the mask ignores alpha: 0xFF00FF00
            // matches a transparent colour of 0x0000FF00. A match loses only its alpha and keeps
            // its colour bits.
            if (((pixel ^ transparentColor_) & ~Opaque) == 0)
                pixel &= ~Opaque;
        }
        SetARGBPixels(0, 0, width_, height_, pixels, 0);
        // Clear pixels may exist now, so opaque no longer holds. Other values stay, among them -1,
        // which lets GetAlphaType look for itself.
        if (alphaType_ == ALPHATYPE_OPAQUE)
            alphaType_ = ALPHATYPE_ALPHATEST;
    }

    /// <summary>
    /// Fills pixels from index off, row after row without gaps, and allocates off + width * height
    /// entries if no array is given. The native rows are read backwards: with height 3, the
    /// caller's row 0 comes from native row 2.
    /// </summary>
    T[]? Get<T>(int x, int y, int width, int height, T[]? pixels, int off, Func<Rgba32, T> convert)
    {
        if (GetNativePixels(x, y, width, height) is not { } native)
            return pixels;
        pixels ??= new T[off + (width * height)];
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
                pixels[off + (row * width) + column] = convert(native[((height - 1 - row) * width) + column]);
        return pixels;
    }

    /// <summary>
    /// The reverse of Get: rows are turned over into a fresh array, then y is turned into a row
    /// from the bottom for the write.
    /// </summary>
    void Set<T>(int x, int y, int width, int height, T[] pixels, int off, Func<T, Rgba32> convert) => UiThread.Run(() =>
    {
        if (GetTexture2D() is not { } texture)
            return;
        var native = new Rgba32[width * height];
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
                native[((height - 1 - row) * width) + column] = convert(pixels[off + (row * width) + column]);
        WriteOwn(texture, x, texture.Height - y - height, width, height, native);
    });

    /// <summary>
    /// For writes to this image's own texture; y counts from the bottom here. Forgetting looks_
    /// makes ClearRows 0, so rows that were clear before aren't taken for clear after the write.
    /// </summary>
    void WriteOwn(ITexture texture, int x, int y, int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        Write(texture, x, y, width, height, pixels);
        looks_ = Looks.Unknown;
    }

    /// <summary>
    /// Leaves looks_ alone, so it also serves textures that belong to no image. For formats without
    /// alpha it writes a copy with alpha 255, because the caller's span is read-only.
    /// </summary>
    static void Write(ITexture texture, int x, int y, int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        if (texture.Format is HostPixelFormat.Argb32 or HostPixelFormat.Argb4444)
        {
            texture.SetPixels(x, y, width, height, pixels);
            return;
        }
        var opaque = pixels.ToArray();
        foreach (ref var pixel in opaque.AsSpan())
            pixel = pixel with { A = 255 };
        texture.SetPixels(x, y, width, height, opaque);
    }

    /// <summary>The bottom row first; what lies outside is clear. Follows the image into its atlas.</summary>
    Rgba32[]? Read(int x, int y, int width, int height)
    {
        var texture = GetTexture2D();
        if (atlasRegion_ is { Valid: true } region)
        {
            texture = region.Atlas?.imgAtlas_?.GetTexture2D();
            (x, y) = (x + region.X, y + region.Y);
        }
        if (texture == null)
            return null;
        var result = new Rgba32[width * height];
        // A rented array may be longer than asked for and hold old data, so only the first Width *
        // Height entries count.
        var all = ArrayPool<Rgba32>.Shared.Rent(texture.Width * texture.Height);
        texture.GetPixels(all);
        // Clips the columns: x -2 with width 5 gives left 0 and count 3, copied to column 2 of the
        // result. What is skipped keeps the zeros of the new array.
        int left = Math.Max(x, 0), count = Math.Min(x + width, texture.Width) - left;
        for (int row = 0; row < height; row++)
        {
            // Row 0 of the result is the region's bottom row: with texture height 100, y 10 and
            // height 20, rows 0 to 19 come from 70 to 89.
            int from = texture.Height - y - height + row;
            if (count > 0 && from >= 0 && from < texture.Height)
                all.AsSpan((from * texture.Width) + left, count).CopyTo(result.AsSpan((row * width) + left - x));
        }
        ArrayPool<Rgba32>.Shared.Return(all);
        return result;
    }

    static Rgba32[] ReadAll(ITexture texture)
    {
        var pixels = new Rgba32[texture.Width * texture.Height];
        texture.GetPixels(pixels);
        return pixels;
    }

    /// <summary>
    /// Alpha lands in the top byte, so opaque red becomes 0xFFFF0000, a negative int.
    /// </summary>
    static int ToArgb(Rgba32 p) => (p.A << 24) | (p.R << 16) | (p.G << 8) | p.B;
    static Rgba32 FromArgb(int argb) => new((byte)(argb >> 16), (byte)(argb >> 8), (byte)argb, (byte)(argb >> 24));

    /// <summary>
    /// Takes over filter and wrap before the old texture is disposed, but neither its pixels nor
    /// the image's width_ and height_. Callers read the pixels beforehand and write them
    /// afterwards.
    /// </summary>
    ITexture ReplaceTexture(ITexture old, int width, int height, HostPixelFormat format)
    {
        var texture = GameHost.Current.Graphics.CreateTexture(width, height, format);
        (texture.Filter, texture.Wrap) = (old.Filter, old.Wrap);
        old.Dispose();
        image_ = texture;
        return texture;
    }
}
