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
        for (int done = 0; done < length;)
        {
            int count = RandomAccess.Read(file, data.AsSpan(done), offset + done);
            done += count > 0 ? count : throw EOFException.Short(length, done);
        }
        Encrypter.Encode(data, key, offset);
        return data;
    }
}

/// <summary>One entry of an archive.</summary>
public readonly record struct ArchivePart(ArchiveFile File, int Offset, int Length)
{
    public byte[] Read() => File.Read(Offset, Length);
}
