using System.Runtime.InteropServices;

namespace VeltaLibrary;

/// <summary>Scrambles bytes in place with a repeating key; the same operation undoes it.</summary>
public static class Encrypter
{
    const int KeysSize = 1024;

    static byte[] key_ = [0];

    // A key that is swapped in for a while belongs to the thread that does it: others go on writing records with the game's own.
    [ThreadStatic] static byte[]? threadKey_;
    [ThreadStatic] static byte[]? storedKey_;
    [ThreadStatic] static bool isSwapped_;
    [ThreadStatic] static Stack<byte[]>? keyStack_;

    /// <summary>The key in use on this thread. Read it once for an operation.</summary>
    internal static byte[] CurrentKey => threadKey_ ?? key_;

    /// <summary>Sets the key for all threads; between <see cref="BackupKey"/> and <see cref="RestoreKey"/> for the calling one only.</summary>
    public static void SetEncryptionKey(byte[] key)
    {
        keyStack_?.Clear();
        if (isSwapped_)
        {
            threadKey_ = key;
            return;
        }
        key_ = key;
        threadKey_ = null;
    }

    public static void SetEncryptionKey(sbyte[] key) => SetEncryptionKey(ToBytes(key));

    public static void PushEncryptionKey(byte[] key)
    {
        (keyStack_ ??= new()).Push(CurrentKey);
        threadKey_ = key;
    }

    public static void PushEncryptionKey(sbyte[] key) => PushEncryptionKey(ToBytes(key));

    public static void PopEncryptionKey()
    {
        if (keyStack_ != null && keyStack_.TryPop(out var key))
            Return(key);
    }

    public static void BackupKey()
    {
        storedKey_ = CurrentKey;
        isSwapped_ = true;
    }

    public static void RestoreKey()
    {
        isSwapped_ = false;
        if (storedKey_ != null)
            Return(storedKey_);
    }

    public static void Encode(byte[] src) => Encode(src, CurrentKey);
    public static void Decode(byte[] src) => Encode(src, CurrentKey);
    public static void Decode(byte[] src, byte[] key) => Encode(src, key);
    public static void Encode(byte[] src, sbyte[] key) => Encode(src, ToBytes(key));
    public static void Decode(byte[] src, sbyte[] key) => Encode(src, ToBytes(key));

    public static void Encode(byte[] src, byte[] key) => Encode(src, key, 0);

    /// <summary>For a part that begins at <paramref name="position"/> of the whole.</summary>
    internal static void Encode(Span<byte> src, byte[] key, int position)
    {
        if (src.Length > 0 && key.Length == 0)
            throw new IndexOutOfRangeException("an empty key");
        if (src.IsEmpty || key is [0])
            return;
        // The key is laid out over and over, so that a long text takes it eight bytes at a time.
        int size = Math.Min(src.Length, Math.Max(KeysSize / key.Length, 1) * key.Length);
        Span<byte> keys = size <= KeysSize ? stackalloc byte[size] : new byte[size];
        for (int i = 0; i < size; i++)
            keys[i] = key[(position + i) % key.Length];
        for (int start = 0; start < src.Length; start += size)
            Scramble(src.Slice(start, Math.Min(size, src.Length - start)), keys);
    }

    static void Scramble(Span<byte> src, ReadOnlySpan<byte> keys)
    {
        var words = MemoryMarshal.Cast<byte, ulong>(src);
        var keyWords = MemoryMarshal.Cast<byte, ulong>(keys);
        for (int i = 0; i < words.Length; i++)
            words[i] ^= keyWords[i];
        for (int i = words.Length * sizeof(ulong); i < src.Length; i++)
            src[i] ^= keys[i];
    }

    static void Return(byte[] key) => threadKey_ = key == key_ ? null : key;

    static byte[] ToBytes(sbyte[] key) => Array.ConvertAll(key, b => (byte)b);
}
