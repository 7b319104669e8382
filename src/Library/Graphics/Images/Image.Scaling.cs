/*
 * Scales pictures in two ways. An image's own Resize averages the source area under each new
 * pixel, swaps the texture and keeps the size and the area counters in step. The static Resize
 * takes a loose texture by reference and samples it by nearest pixel or bilinear mix. Both copy
 * the source out first, compute rows in parallel into a new array and write that array once the
 * texture has its new size. Rows stay bottom first throughout, so only the source rectangle has
 * its y turned over.
 */
using System.Threading.Tasks;

namespace VeltaLibrary;

public sealed partial class Image
{
    /// <param name="scaleRatio">Percent.</param>
    public void Resize(int scaleRatio) => Resize(width_ * scaleRatio / 100, height_ * scaleRatio / 100);

    public void Resize(int width, int height) => Resize(width, height, 0, 0, width_, height_);

    /// <summary>Makes the picture of a part of itself, stretched to a new size.</summary>
    public void Resize(int width, int height, int srcX, int srcY, int srcWidth, int srcHeight)
    {
        // An image with an atlas region is refused, whether or not the region is valid.
        if (atlasRegion_ != null)
            throw new VeltaException("アトラス化されています", null, null);
        UiThread.Run(() =>
        {
            if (GetTexture2D() is not { } texture)
                return;
            var pixels = new Rgba32[width * height];
            Average(ReadAll(texture), texture.Width, texture.Height, new(srcX, texture.Height - srcY - srcHeight, srcWidth, srcHeight), pixels, width);
            // Must be taken while width_ and height_ still hold the old size. It is negative when
            // the picture shrinks: 100x100 to 50x50 gives -7500.
            int grown = (width * height) - (width_ * height_);
            if (sourceImageList_.Contains(this))
                sourceImagePixels_ += grown;
            if (Config.COUNT_ENABLE)
                Config.createImageArea_ += grown;
            WriteOwn(ReplaceTexture(texture, width, height, texture.Format), 0, 0, width, height, pixels);
            (width_, height_) = (width, height);
        });
    }

    /// <summary>Each new pixel is the mean of what it covers: thin lines and letters keep their weight.</summary>
    static void Average(Rgba32[] source, int sourceWidth, int sourceHeight, RectF area, Rgba32[] pixels, int width)
    {
        // The height follows from the array's length; the Max avoids a division by zero when width
        // is 0, and no row is then computed.
        int height = pixels.Length / Math.Max(width, 1);
        float perX = area.Width / width, perY = area.Height / height;
        // Rows can run at the same time because each one writes only its own part of pixels and
        // the source is only read.
        Parallel.For(0, height, row =>
        {
            float top = area.Y + (row * perY);
            for (int column = 0; column < width; column++)
            {
                float left = area.X + (column * perX);
                var sum = Vector4.Zero;
                // Pixels on the border count by the share covered. From 10 columns to 4, perX is
                // 2.5 and column 1 spans 2.5 to 5: half of pixel 2, all of 3 and 4, divided by
                // 2.5.
                for (int y = (int)MathF.Floor(top); y < top + perY; y++)
                {
                    float rowShare = Math.Min(y + 1, top + perY) - Math.Max(y, top);
                    // An area that reaches past the picture repeats the edge pixels.
                    var line = source.AsSpan(Math.Clamp(y, 0, sourceHeight - 1) * sourceWidth, sourceWidth);
                    for (int x = (int)MathF.Floor(left); x < left + perX; x++)
                        sum += ToColor(line[Math.Clamp(x, 0, sourceWidth - 1)]) * (rowShare * (Math.Min(x + 1, left + perX) - Math.Max(x, left)));
                }
                pixels[(row * width) + column] = MeshBuilder.ToBytes(sum / (perX * perY));
            }
        });
    }

    /// <summary>Scales a texture that belongs to no image.</summary>
    public static void Resize(ref ITexture tex, int newWidth, int newHeight, Filter filter) => ThreadedScale(ref tex, newWidth, newHeight, filter != Filter.Point);

    static void ThreadedScale(ref ITexture tex, int newWidth, int newHeight, bool useBilinear)
    {
        var texColors = ReadAll(tex);
        var newColors = new Rgba32[newWidth * newHeight];
        int w = tex.Width, h = tex.Height;
        // Bilinear spreads w - 1 steps, so a position stays between two columns: 4 to 8 gives
        // 0.375, and the last x, 7, falls at 2.625. Point sampling uses the full width, and 7 *
        // 0.5 picks column 3.
        float ratioX = (float)(useBilinear ? w - 1 : w) / newWidth, ratioY = (float)(useBilinear ? h - 1 : h) / newHeight;
        Parallel.For(0, newHeight, y =>
        {
            var row = newColors.AsSpan(y * newWidth, newWidth);
            if (useBilinear)
                BilinearScale(texColors, w, h, y * ratioY, ratioX, row);
            else
                PointScale(texColors.AsSpan(Math.Min((int)(ratioY * y), h - 1) * w, w), ratioX, row);
        });
        // Comes after ReadAll, as the source pixels are needed at their old size; Write then fills
        // the resized texture.
        NexaUtil.Resize(ref tex, newWidth, newHeight);
        Write(tex, 0, 0, newWidth, newHeight, newColors);
    }

    static void PointScale(ReadOnlySpan<Rgba32> source, float ratioX, Span<Rgba32> row)
    {
        for (int x = 0; x < row.Length; x++)
            row[x] = source[Math.Min((int)(ratioX * x), source.Length - 1)];
    }

    /// <summary>
    /// Here y is a place in source rows: 1.25 takes three quarters of row 1 and one quarter of row
    /// 2.
    /// </summary>
    static void BilinearScale(Rgba32[] texColors, int w, int h, float y, float ratioX, Span<Rgba32> row)
    {
        // The last row and column are their own neighbours.
        int yFloor = (int)y;
        var upper = texColors.AsSpan(yFloor * w, w);
        var lower = texColors.AsSpan(Math.Min(yFloor + 1, h - 1) * w, w);
        for (int x = 0; x < row.Length; x++)
        {
            int xFloor = (int)(x * ratioX), next = Math.Min(xFloor + 1, w - 1);
            float part = (x * ratioX) - xFloor;
            row[x] = MeshBuilder.ToBytes(ColorLerpUnclamped(
                ColorLerpUnclamped(ToColor(upper[xFloor]), ToColor(upper[next]), part),
                ColorLerpUnclamped(ToColor(lower[xFloor]), ToColor(lower[next]), part),
                y - yFloor));
        }
    }

    static Vector4 ToColor(Rgba32 pixel) => new Vector4(pixel.R, pixel.G, pixel.B, pixel.A) / 255;

    static Vector4 ColorLerpUnclamped(Vector4 c1, Vector4 c2, float value) => c1 + ((c2 - c1) * value);
}
