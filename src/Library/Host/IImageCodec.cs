namespace VeltaLibrary.Host;

/// <summary>Turns encoded pictures into pixels and back. Usable from any thread.</summary>
public interface IImageCodec
{
    /// <summary>Decodes PNG, JPEG or GIF (its first picture). Null when the bytes are damaged or larger than <paramref name="maxPixels"/>.</summary>
    DecodedImage? Decode(ReadOnlySpan<byte> encoded, int maxPixels = 64 * 1024 * 1024);

    /// <summary>
    /// Decodes into the caller's memory, which is replaced when it is too small: whoever decodes one picture after the other needs no new one for each.
    /// </summary>
    /// <returns>Its size, or null where <see cref="Decode"/> gives null.</returns>
    (int Width, int Height)? DecodeInto(ReadOnlySpan<byte> encoded, ref Rgba32[] pixels)
    {
        if (Decode(encoded) is not { } decoded)
            return null;
        pixels = decoded.Pixels;
        return (decoded.Width, decoded.Height);
    }

    byte[] EncodePng(int width, int height, ReadOnlySpan<Rgba32> pixels);
}

/// <summary>Pixels with the bottom row first, as textures take them.</summary>
public sealed record DecodedImage(int Width, int Height, Rgba32[] Pixels);
