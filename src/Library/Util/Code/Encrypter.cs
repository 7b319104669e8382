namespace VeltaLibrary;

/// <summary>Scrambles bytes in place with a repeating key; the same operation undoes it.</summary>
public static class Encrypter
{
    static byte[] key_ = [0];
    static byte[]? storedKey_;
    static readonly Stack<byte[]> keyStack_ = new();

    /// <summary>The key in use. Read it once for an operation: another thread may change it.</summary>
    internal static byte[] CurrentKey => key_;

    public static void SetEncryptionKey(byte[] key)
    {
        key_ = key;
        keyStack_.Clear();
    }

    public static void SetEncryptionKey(sbyte[] key) => SetEncryptionKey(ToBytes(key));

    public static void PushEncryptionKey(byte[] key)
    {
        keyStack_.Push(key_);
        key_ = key;
    }

    public static void PushEncryptionKey(sbyte[] key) => PushEncryptionKey(ToBytes(key));

    public static void PopEncryptionKey()
    {
        if (keyStack_.TryPop(out var key))
            key_ = key;
    }

    public static void BackupKey() => storedKey_ = key_;
    public static void RestoreKey() => key_ = storedKey_ ?? key_;

    public static void Encode(byte[] src) => Encode(src, key_);
    public static void Decode(byte[] src) => Encode(src, key_);
    public static void Decode(byte[] src, byte[] key) => Encode(src, key);
    public static void Encode(byte[] src, sbyte[] key) => Encode(src, ToBytes(key));
    public static void Decode(byte[] src, sbyte[] key) => Encode(src, ToBytes(key));

    public static void Encode(byte[] src, byte[] key)
    {
        if (src.Length > 0 && key.Length == 0)
            throw new IndexOutOfRangeException("an empty key");
        if (key is [0])
            return;
        for (int start = 0; start < src.Length; start += key.Length)
        {
            int count = Math.Min(key.Length, src.Length - start);
            for (int i = 0; i < count; i++)
                src[start + i] ^= key[i];
        }
    }

    static byte[] ToBytes(sbyte[] key) => Array.ConvertAll(key, b => (byte)b);
}
