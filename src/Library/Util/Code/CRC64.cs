namespace VeltaLibrary;

/// <summary>The checksum of record files. Always below 2^32.</summary>
public static class CRC64
{
    public const int SIZE = 8;

    static long[]? crcTable_;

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
        crcTable_ = table;
    }

    public static long Update(long crc, byte[] buf, int len) => len <= 0 ? crc : Update(crc, buf.AsSpan(0, len));

    public static long GetValue(byte[] buf) => GetValue(buf.AsSpan());

    internal static long GetValue(ReadOnlySpan<byte> bytes) => Update(0xFFFFFFFFL, bytes) ^ 0xFFFFFFFFL;

    static long Update(long crc, ReadOnlySpan<byte> bytes)
    {
        if (crcTable_ == null)
            MakeCrcTable();
        var table = crcTable_!;
        foreach (byte b in bytes)
            crc = table[(int)((crc ^ b) & 0xFF)] ^ crc >> 8;
        return crc;
    }
}
