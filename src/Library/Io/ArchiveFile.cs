using Microsoft.Win32.SafeHandles;

namespace VeltaLibrary;

/// <summary>An archive of the game's resources that stays open: what is needed now and then is read again and takes no memory meanwhile.</summary>
/// <param name="key">With which it is scrambled.</param>
public sealed class ArchiveFile(SafeFileHandle file, byte[] key)
{
    public byte[] ReadAll() => Read(0, (int)RandomAccess.GetLength(file));

    public byte[] Read(int offset, int length)
    {
        byte[] data = new byte[length];
        Read(offset, data);
        return data;
    }

    public void Read(int offset, Span<byte> data)
    {
        for (int done = 0; done < data.Length;)
        {
            int count = RandomAccess.Read(file, data[done..], offset + done);
            done += count > 0 ? count : throw EOFException.Short(data.Length, done);
        }
        Encrypter.Encode(data, key, offset);
    }
}

/// <summary>One entry of an archive.</summary>
public readonly record struct ArchivePart(ArchiveFile File, int Offset, int Length)
{
    /// <param name="buffer">Holds the entry; it grows where needed.</param>
    public ReadOnlySpan<byte> Read(ref byte[] buffer)
    {
        if (buffer.Length < Length)
            buffer = new byte[Length];
        var data = buffer.AsSpan(0, Length);
        File.Read(Offset, data);
        return data;
    }
}
