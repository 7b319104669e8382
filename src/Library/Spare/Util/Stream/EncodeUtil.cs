using System.Runtime.InteropServices;

namespace VeltaLibrary;

/// <summary>Numbers to bytes and back. <c>endian</c> true is big-endian, false little-endian.</summary>
public static class EncodeUtil
{
    public static byte[] ShortToByteAry(short data, bool endian) => Put(data, new byte[2], endian);
    public static byte[] ShortToByteAry(ushort data, bool endian) => Put(data, new byte[2], endian);
    public static byte[] IntToByteAry(int data, bool endian) => Put(data, new byte[4], endian);
    public static byte[] IntToByteAry(uint data, bool endian) => Put(data, new byte[4], endian);
    public static byte[] LongToByteAry(long data, bool endian) => Put(data, new byte[8], endian);
    public static byte[] LongToByteAry(ulong data, bool endian) => Put(data, new byte[8], endian);
    public static byte[] FloatToByteAry(float data, bool endian) => Put(data, new byte[4], endian);
    public static byte[] DoubleToByteAry(double data, bool endian) => Put(data, new byte[8], endian);

    public static byte[] ShortToByteAry(short data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] ShortToByteAry(ushort data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] IntToByteAry(int data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] IntToByteAry(uint data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] LongToByteAry(long data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] LongToByteAry(ulong data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] FloatToByteAry(float data, byte[] buffer, bool endian) => Put(data, buffer, endian);
    public static byte[] DoubleToByteAry(double data, byte[] buffer, bool endian) => Put(data, buffer, endian);

    // A big-endian read turns an array of exactly the number's width round in place, as callers have always seen it.
    public static short ByteAryToShort(byte[] data, bool endian) => Get<short>(data, endian);
    public static ushort ByteAryToUShort(byte[] data, bool endian) => Get<ushort>(data, endian);
    public static int ByteAryToInt(byte[] data, bool endian) => Get<int>(data, endian);
    public static uint ByteAryToUInt(byte[] data, bool endian) => Get<uint>(data, endian);
    public static long ByteAryToLong(byte[] data, bool endian) => Get<long>(data, endian);
    public static ulong ByteAryToULong(byte[] data, bool endian) => Get<ulong>(data, endian);
    public static float ByteAryToFloat(byte[] data, bool endian) => Get<float>(data, endian);
    public static double ByteAryToDouble(byte[] data, bool endian) => Get<double>(data, endian);

    /// <summary>The first <paramref name="length"/> bytes reversed: in place when that is the whole array, else in a new one.</summary>
    public static byte[] ConvertEndian(byte[] data, int length)
    {
        if (length != data.Length)
            data = data.AsSpan(0, length).ToArray();
        Array.Reverse(data);
        return data;
    }

    static byte[] Put<T>(T value, byte[] buffer, bool endian) where T : unmanaged
    {
        int width = Unsafe.SizeOf<T>();
        if (buffer.Length < width)
            throw new IndexOutOfRangeException($"{width} bytes do not fit into {buffer.Length}");
        MemoryMarshal.Write(buffer, value);
        if (endian)
            buffer.AsSpan(0, width).Reverse();
        return buffer;
    }

    static T Get<T>(byte[] data, bool endian) where T : unmanaged =>
        MemoryMarshal.Read<T>(endian ? ConvertEndian(data, Unsafe.SizeOf<T>()) : data);
}
