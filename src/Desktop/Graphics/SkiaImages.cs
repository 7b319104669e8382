using SkiaSharp;

namespace Desktop;

/// <summary>Decodes and encodes pictures. Holds no state, so any thread may use it.</summary>
sealed unsafe class SkiaImages : IImageCodec
{
    /// <summary>A row of so many pixels needs no memory of its own while it is moved.</summary>
    const int ShortRow = 1024;

    const int MostPixels = 64 * 1024 * 1024;

    public DecodedImage? Decode(ReadOnlySpan<byte> encoded, int maxPixels = MostPixels)
    {
        Rgba32[] pixels = [];
        return Decode(encoded, ref pixels, maxPixels) is var (width, height) ? new(width, height, pixels) : null;
    }

    public (int Width, int Height)? DecodeInto(ReadOnlySpan<byte> encoded, ref Rgba32[] pixels) => Decode(encoded, ref pixels, MostPixels);

    static (int Width, int Height)? Decode(ReadOnlySpan<byte> encoded, ref Rgba32[] pixels, int maxPixels)
    {
        if (encoded.IsEmpty)
            return null;
        fixed (byte* p = encoded)
        {
            using var data = SKData.Create((nint)p, encoded.Length);
            using var codec = SKCodec.Create(data);
            if (codec == null)
                return null;
            var info = codec.Info;
            if (info.Width < 1 || info.Height < 1 || (long)info.Width * info.Height > maxPixels)
                return null;
            int count = info.Width * info.Height;
            if (pixels.Length < count)
                pixels = new Rgba32[count];
            var wanted = new SKImageInfo(info.Width, info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            fixed (Rgba32* target = pixels)
                if (codec.GetPixels(wanted, (nint)target) != SKCodecResult.Success)
                    return null;
            FlipRows(pixels.AsSpan(0, count), info.Width);
            return (info.Width, info.Height);
        }
    }

    public byte[] EncodePng(int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        var rows = pixels[..(width * height)].ToArray();
        FlipRows(rows, width);
        fixed (Rgba32* p = rows)
        {
            using var map = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)p);
            using var png = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 6))
                ?? throw new InvalidOperationException($"A picture of {width} x {height} pixels could not be encoded.");
            return png.ToArray();
        }
    }

    /// <summary>Turns 'top row first' into 'bottom row first' and back.</summary>
    public static void FlipRows(Span<Rgba32> pixels, int width)
    {
        Span<Rgba32> kept = width <= ShortRow ? stackalloc Rgba32[ShortRow] : new Rgba32[width];
        kept = kept[..width];
        for (int top = 0, bottom = pixels.Length - width; top < bottom; top += width, bottom -= width)
        {
            var a = pixels.Slice(top, width);
            var b = pixels.Slice(bottom, width);
            a.CopyTo(kept);
            b.CopyTo(a);
            kept.CopyTo(b);
        }
    }
}
