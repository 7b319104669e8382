using System.Buffers.Binary;

namespace VeltaLibrary;

// What the bytes of a picture file tell before they are decoded. They may come from a server, so each read is checked.
public sealed partial class Image
{
    static readonly int[] getAreaSize_result = new int[2];
    static readonly int[] getPaletteInfo_result = new int[2];

    /// <returns>"gif", "png", "jpg" or null.</returns>
    public static string? GetFileFormat(byte[]? data) => GetFileFormat(data.AsSpan());

    static string? GetFileFormat(ReadOnlySpan<byte> bytes)
    {
        if (bytes.StartsWith("GIF"u8))
            return "gif";
        if (bytes.Length >= 8 && bytes[0] == 0x89)
            return bytes.StartsWith<byte>([0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A]) ? "png" : null;
        return bytes.StartsWith<byte>([0xFF, 0xD8]) ? "jpg" : null;
    }

    /// <summary>Width and height; 0 when the bytes don't tell. A shared array.</summary>
    public static int[] GetAreaSize(byte[]? data)
    {
        (getAreaSize_result[0], getAreaSize_result[1]) = ReadAreaSize(data);
        return getAreaSize_result;
    }

    static (int Width, int Height) ReadAreaSize(byte[]? data)
    {
        var bytes = data.AsSpan();
        return GetFileFormat(data) switch
        {
            "gif" when bytes.Length >= 10 => (BinaryPrimitives.ReadUInt16LittleEndian(bytes[6..]), BinaryPrimitives.ReadUInt16LittleEndian(bytes[8..])),
            "png" when bytes.Length >= 24 => (BinaryPrimitives.ReadInt32BigEndian(bytes[16..]), BinaryPrimitives.ReadInt32BigEndian(bytes[20..])),
            "jpg" => ReadJpegSize(bytes),
            _ => (0, 0),
        };
    }

    static (int Width, int Height) ReadJpegSize(ReadOnlySpan<byte> bytes)
    {
        int position = 2;
        while (position + 9 <= bytes.Length && bytes[position] == 0xFF)
        {
            int marker = bytes[position + 1];
            if (marker == 0xFF)
            {
                position++;
                continue;
            }

            // All kinds of frames, but not the tables that lie among them.
            if (marker is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return (BinaryPrimitives.ReadUInt16BigEndian(bytes[(position + 7)..]), BinaryPrimitives.ReadUInt16BigEndian(bytes[(position + 5)..]));
            position += BinaryPrimitives.ReadUInt16BigEndian(bytes[(position + 2)..]) + 2;
        }
        return (0, 0);
    }

    /// <summary>What the kind of file tells about clear pixels; -1 when they have to be looked at.</summary>
    public static int GetAlphaType(byte[]? data) => GetAlphaType(data.AsSpan());

    static int GetAlphaType(ReadOnlySpan<byte> data) => GetFileFormat(data) switch
    {
        "gif" => ALPHATYPE_ALPHATEST,
        "jpg" => ALPHATYPE_OPAQUE,
        _ => -1,
    };

    /// <summary>Where the colour table of a GIF begins, and how many colours it has; null when there is none. A shared array.</summary>
    public static int[]? GetPaletteInfo(byte[]? data)
    {
        string? format = GetFileFormat(data);
        if (format != "gif" || data!.Length < 13)
        {
            if (format == "png" && Config.DEBUG)
                Log.Info("getPaletteInfo:PNGは対応していません");
            return null;
        }
        if ((data[10] & 0x80) != 0)
            return MakePaletteInfo(13, data[10]);
        int position = 13;
        while (position + 2 < data.Length && data[position] == 0x21)
        {
            position += 3 + data[position + 2];
            if (position < data.Length && data[position] == 0)
                position++;
        }
        return position + 9 < data.Length && data[position] == 0x2C && (data[position + 9] & 0x80) != 0
            ? MakePaletteInfo(position + 10, data[position + 9])
            : null;
    }

    static int[] MakePaletteInfo(int offset, int flags)
    {
        getPaletteInfo_result[0] = offset;
        getPaletteInfo_result[1] = 1 << ((flags & 7) + 1);
        return getPaletteInfo_result;
    }

    [return: NotNullIfNotNull(nameof(image))]
    public static byte[]? OverwritePaletteData(byte[]? image, byte[]? palette) =>
        OverwritePaletteData(image, palette, 0, 0, (palette?.Length ?? 0) / 3);

    /// <summary>Puts colours, three bytes each, into the colour table of a GIF.</summary>
    [return: NotNullIfNotNull(nameof(image))]
    public static byte[]? OverwritePaletteData(byte[]? image, byte[]? palette, int imageOffset, int paletteOffset, int colors)
    {
        if (image == null || palette == null || GetPaletteInfo(image) is not [int start, int size])
            return image;
        int count = Math.Min(colors, Math.Min((palette.Length / 3) - paletteOffset, size - imageOffset));
        start += imageOffset * 3;
        count = Math.Min(count, (image.Length - start) / 3);
        if (count > 0)
            palette.AsSpan(paletteOffset * 3, count * 3).CopyTo(image.AsSpan(start));
        return image;
    }
}
