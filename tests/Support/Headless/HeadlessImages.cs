/*
 * Turns PNG data into pixels with the bottom row first, and such pixels back into PNG. Decode
 * checks the signature and lets DecodePng collect the chunks, unpack them, undo the row filters
 * and convert each pixel through GetPixel. EncodePng writes the simplest form that Decode can
 * read: RGBA, 8 bits a channel, no filtering. Data that is damaged or of an unsupported kind gives
 * null.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using VeltaLibrary.Host;

namespace Support;

/// <summary>Reads and writes PNG without a package: not interlaced, 8 bits a channel, or up to 8 bits of palette or grey.</summary>
public sealed class HeadlessImages : IImageCodec
{
    static readonly byte[] signature_ = [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    public DecodedImage? Decode(ReadOnlySpan<byte> encoded, int maxPixels = 64 * 1024 * 1024)
    {
        // Broken data shows itself as one of these exceptions: a chunk longer than the data fails
        // in Slice, too few rows in ReadExactly, a missing palette entry in the array access.
        try
        {
            return encoded.StartsWith(signature_) ? DecodePng(encoded[8..], maxPixels) : null;
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException or ArgumentException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    static DecodedImage? DecodePng(ReadOnlySpan<byte> data, int maxPixels)
    {
        int width = 0, height = 0, depth = 0, type = 0;
        byte[] palette = [], transparent = [];
        var packed = new MemoryStream();
        // A chunk takes at least 12 bytes: length, name and checksum of 4 each around the body.
        // The checksum is skipped without a look.
        while (data.Length >= 12)
        {
            int length = BinaryPrimitives.ReadInt32BigEndian(data);
            var name = data.Slice(4, 4);
            var body = data.Slice(8, length);
            if (name.SequenceEqual("IHDR"u8))
            {
                width = BinaryPrimitives.ReadInt32BigEndian(body);
                height = BinaryPrimitives.ReadInt32BigEndian(body[4..]);
                (depth, type) = (body[8], body[9]);
                // The product is made as a long so that it can't overflow, and is checked before
                // any pixels are allocated. Byte 12 is the interlace method; only 0 is read.
                if (width < 1 || height < 1 || (long)width * height > maxPixels || depth > 8 || body[12] != 0)
                    return null;
            }
            else if (name.SequenceEqual("PLTE"u8))
                palette = body.ToArray();
            else if (name.SequenceEqual("tRNS"u8))
                transparent = body.ToArray();
            else if (name.SequenceEqual("IDAT"u8))
                packed.Write(body);
            else if (name.SequenceEqual("IEND"u8))
                break;
            data = data[(12 + length)..];
        }
        // The image data may be spread over several IDAT chunks that form one stream, so unpacking
        // waits until all are joined.
        packed.Position = 0;
        using var unpacked = new ZLibStream(packed, CompressionMode.Decompress);

        int channels = type switch { 0 or 3 => 1, 2 => 3, 4 => 2, 6 => 4, _ => throw new InvalidDataException() };
        // Filters look back by one whole pixel, but at least a byte: 4 for RGBA at 8 bits, 1 for a
        // palette of 4 bits, where the division gives 0.
        int step = Math.Max(1, channels * depth / 8);
        // Rows are filled up to whole bytes: 10 pixels of 1 bit take (10 + 7) / 8 = 2. The row
        // above the first counts as zeros.
        byte[] line = new byte[(width * channels * depth + 7) / 8], above = new byte[line.Length];
        var pixels = new Rgba32[width * height];
        for (int y = 0; y < height; y++)
        {
            int filter = unpacked.ReadByte();
            unpacked.ReadExactly(line);
            for (int i = 0; i < line.Length; i++)
            {
                // The row is restored in place from left to right, so line[i - step] is already
                // final, as the filters need. Sums wrap at 256.
                int left = i < step ? 0 : line[i - step], corner = i < step ? 0 : above[i - step];
                line[i] += (byte)(filter switch { 0 => 0, 1 => left, 2 => above[i], 3 => (left + above[i]) / 2, 4 => Paeth(left, above[i], corner), _ => throw new InvalidDataException() });
            }
            for (int x = 0; x < width; x++)
                pixels[(height - 1 - y) * width + x] = GetPixel(line, x, depth, type, palette, transparent);
            (line, above) = (above, line);
        }
        return new(width, height, pixels);
    }

    static Rgba32 GetPixel(byte[] line, int x, int depth, int type, byte[] palette, byte[] transparent)
    {
        if (type is 0 or 3)
        {
            // The leftmost pixel sits in the highest bits. At depth 2, x = 5 begins at bit 10:
            // byte 1, shifted right by 8 - 2 - 2 = 4 and masked with 3.
            int value = line[x * depth / 8] >> 8 - depth - x * depth % 8 & (1 << depth) - 1;
            // The transparency list may be shorter than the palette; colours beyond its end are
            // opaque.
            if (type == 3)
                return new(palette[value * 3], palette[value * 3 + 1], palette[value * 3 + 2], value < transparent.Length ? transparent[value] : (byte)255);
            // Stretches the value to the full range: at depth 2, 2 becomes 2 * 255 / 3 = 170.
            byte grey = (byte)(value * 255 / ((1 << depth) - 1));
            return new(grey, grey, grey, 255);
        }
        return type switch
        {
            2 => new(line[x * 3], line[x * 3 + 1], line[x * 3 + 2], 255),
            4 => new(line[x * 2], line[x * 2], line[x * 2], line[x * 2 + 1]),
            _ => new(line[x * 4], line[x * 4 + 1], line[x * 4 + 2], line[x * 4 + 3]),
        };
    }

    static int Paeth(int left, int above, int corner)
    {
        // Picks the neighbour nearest to this guess. With left 10, above 20 and corner 12 the
        // guess is 18, the distances are 8, 2 and 6, and above wins. Ties must go to left, then
        // above, or rows decode wrongly.
        int guess = left + above - corner;
        int toLeft = Math.Abs(guess - left), toAbove = Math.Abs(guess - above), toCorner = Math.Abs(guess - corner);
        return toLeft <= toAbove && toLeft <= toCorner ? left : toAbove <= toCorner ? above : corner;
    }

    public byte[] EncodePng(int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        var packed = new MemoryStream();
        // The stream writes its last bytes only when disposed, so this block has to end before
        // packed is read; leaveOpen keeps packed usable.
        using (var deflate = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            for (int y = height - 1; y >= 0; y--)
            {
                // Each row begins with its filter type; 0 means that the bytes are stored as they
                // are.
                deflate.WriteByte(0);
                deflate.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.Slice(y * width, width)));
            }
        var png = new MemoryStream();
        png.Write(signature_);
        // Width, height, 8 bits a channel and colour type 6 (RGBA); the last three bytes stay 0,
        // which also means not interlaced.
        byte[] header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 6);
        WriteChunk(png, "IHDR"u8, header);
        WriteChunk(png, "IDAT"u8, packed.ToArray());
        WriteChunk(png, "IEND"u8, []);
        return png.ToArray();
    }

    static void WriteChunk(Stream png, ReadOnlySpan<byte> name, ReadOnlySpan<byte> body)
    {
        Span<byte> number = stackalloc byte[4];
        // The length counts the body alone, whereas the checksum below covers name and body.
        BinaryPrimitives.WriteInt32BigEndian(number, body.Length);
        png.Write(number);
        png.Write(name);
        png.Write(body);
        uint crc = ~0u;
        foreach (byte b in (byte[])[.. name, .. body])
        {
            crc ^= b;
            for (int bit = 0; bit < 8; bit++)
                crc = crc >> 1 ^ ((crc & 1) != 0 ? 0xEDB88320u : 0);
        }
        BinaryPrimitives.WriteUInt32BigEndian(number, ~crc);
        png.Write(number);
    }
}
