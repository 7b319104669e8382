/*
 * Computes a 32-bit checksum, held in a long, over one buffer or several pieces. GetValue starts
 * from all ones, runs the bytes through Update and inverts the result. Update builds the table on
 * first use, takes eight bytes at a time while it can, and finishes the rest one by one; both ways
 * must give the same sum.
 */
using System.Buffers.Binary;

namespace VeltaLibrary;

/// <summary>The checksum of record files. Always below 2^32.</summary>
public static class CRC64
{
    public const int SIZE = 8;

    static long[]? crcTable_;
    static uint[]? eight_;

    // The bit test is the reverse of the usual one. Every save depends on this table.
    public static void MakeCrcTable()
    {
        var table = new long[256];
        for (int i = 0; i < table.Length; i++)
        {
            long a = i;
            for (int bit = 0; bit < 8; bit++)
                a = (a & 1) == 0 ? a >> 1 ^ 0xEDB88320L : a >> 1;
            table[i] = a;
        }
        // Stored only when filled, so other callers see no half-made table.
        crcTable_ = table;
    }

    /// <summary>
    /// Continues a raw sum: to match GetValue, start with 0xFFFFFFFF and invert the end result with
    /// the same number.
    /// </summary>
    public static long Update(long crc, byte[] buf, int len) => len <= 0 ? crc : Update(crc, buf.AsSpan(0, len));

    public static long GetValue(byte[] buf) => GetValue(buf.AsSpan());

    internal static long GetValue(ReadOnlySpan<byte> bytes) => Update(0xFFFFFFFFL, bytes) ^ 0xFFFFFFFFL;

    /// <summary>
    /// The sum carries over from piece to piece, so it equals that of the joined bytes, however
    /// they are cut.
    /// </summary>
    internal static long GetValue(Memory<byte>[] pieces)
    {
        long crc = 0xFFFFFFFFL;
        foreach (var piece in pieces)
            crc = Update(crc, piece.Span);
        return crc ^ 0xFFFFFFFFL;
    }

    static long Update(long crc, ReadOnlySpan<byte> bytes)
    {
        if (crcTable_ == null)
            MakeCrcTable();
        // The fast way holds the sum in 32 bits; anything outside that range goes byte by byte.
        if (crc is >= 0 and <= uint.MaxValue)
            crc = UpdateByEight((uint)crc, ref bytes);
        var table = crcTable_!;
        foreach (byte b in bytes)
            crc = table[(int)((crc ^ b) & 0xFF)] ^ crc >> 8;
        return crc;
    }

    // Eight bytes at a time give the same sum: entry i of the table is a usual one, T[i], combined with the constant T[255].
    static uint UpdateByEight(uint crc, ref ReadOnlySpan<byte> bytes)
    {
        uint[] t = eight_ ??= MakeEightTables();
        uint constant = t[^1];
        while (bytes.Length >= 8)
        {
            uint low = BinaryPrimitives.ReadUInt32LittleEndian(bytes) ^ crc;
            uint high = BinaryPrimitives.ReadUInt32LittleEndian(bytes[4..]);
            crc = constant
                ^ t[7 * 256 + (byte)low] ^ t[6 * 256 + (byte)(low >> 8)] ^ t[5 * 256 + (byte)(low >> 16)] ^ t[4 * 256 + (byte)(low >> 24)]
                ^ t[3 * 256 + (byte)high] ^ t[2 * 256 + (byte)(high >> 8)] ^ t[256 + (byte)(high >> 16)] ^ t[(byte)(high >> 24)];
            bytes = bytes[8..];
        }
        return crc;
    }

    static uint[] MakeEightTables()
    {
        var table = crcTable_!;
        uint[] t = new uint[8 * 256 + 1];
        // Removing entry 0 makes entry 0 zero, so that table entries can be combined by exclusive
        // or.
        for (int i = 0; i < 256; i++)
            t[i] = (uint)(table[i] ^ table[0]);
        // Each further block of 256 carries the effect of a byte one more zero byte onward.
        for (int i = 256; i < t.Length - 1; i++)
            t[i] = t[(byte)t[i - 256]] ^ t[i - 256] >> 8;

        // Eight zero bytes from a zero sum collect what the removed entry 0 contributes per round.
        long constant = 0;
        for (int i = 0; i < 8; i++)
            constant = table[(int)(constant & 0xFF)] ^ constant >> 8;
        t[^1] = (uint)constant;
        return t;
    }
}
