using SkiaSharp;

namespace Desktop;

/// <summary>Decodes and encodes pictures. Holds no state, so any thread may use it.</summary>
sealed unsafe class SkiaImages : IImageCodec
{
    public DecodedImage? Decode(ReadOnlySpan<byte> encoded, int maxPixels = 64 * 1024 * 1024)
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
            var pixels = new Rgba32[info.Width * info.Height];
            var wanted = new SKImageInfo(info.Width, info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            fixed (Rgba32* target = pixels)
                if (codec.GetPixels(wanted, (nint)target) != SKCodecResult.Success)
                    return null;
            FlipRows(pixels, info.Width);
            return new(info.Width, info.Height, pixels);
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
        var kept = new Rgba32[width];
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
