namespace VeltaLibrary.Host;

/// <summary>Turns encoded pictures into pixels and back. Usable from any thread.</summary>
public interface IImageCodec
{
    /// <summary>Decodes PNG, JPEG or GIF (its first picture). Null when the bytes are damaged or larger than <paramref name="maxPixels"/>.</summary>
    DecodedImage? Decode(ReadOnlySpan<byte> encoded, int maxPixels = 64 * 1024 * 1024);

    byte[] EncodePng(int width, int height, ReadOnlySpan<Rgba32> pixels);
}

/// <summary>Pixels with the bottom row first, as textures take them.</summary>
public sealed record DecodedImage(int Width, int Height, Rgba32[] Pixels);
