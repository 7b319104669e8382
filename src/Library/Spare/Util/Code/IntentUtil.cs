using System.Buffers.Binary;

namespace VeltaLibrary;

/// <summary>Packs what is handed to sibling programs: compressed, checksummed, scrambled, as text.</summary>
public static class IntentUtil
{
    static byte[] Key
    {
        get
        {
            uint[] words = Config.INTENT_KEY;
            byte[] key = new byte[words.Length * 4];
            for (int i = 0; i < words.Length; i++)
                BinaryPrimitives.WriteUInt32LittleEndian(key.AsSpan(i * 4), words[i]);
            return key;
        }
    }

    public static string PackSendData(byte[] sendData) => EncodeSendData(AddCrcTo(Compressor.Compress(sendData)));

    public static byte[] UnpackReceivedData(string receivedData) => Compressor.Expand(RemoveCrcFrom(DecodeReceivedData(receivedData)));

    public static byte[] AddCrcTo(byte[] sendData)
    {
        byte[] result = new byte[CRC64.SIZE + sendData.Length];
        BinaryPrimitives.WriteInt64BigEndian(result, CRC64.GetValue(sendData));
        sendData.CopyTo(result, CRC64.SIZE);
        return result;
    }

    /// <summary>Scrambles the array in place on the way.</summary>
    public static string EncodeSendData(byte[] sendData)
    {
        Encrypter.Encode(sendData, Key);
        return Base64.Encode(sendData);
    }

    public static byte[] DecodeReceivedData(string receivedData)
    {
        byte[] data = Base64.Decode(receivedData)!;
        Encrypter.Decode(data, Key);
        return data;
    }

    public static byte[] RemoveCrcFrom(byte[] receivedData)
    {
        if (receivedData.Length < CRC64.SIZE)
            throw new ArgumentException($"{receivedData.Length} bytes cannot hold a checksum");
        byte[] data = receivedData[CRC64.SIZE..];
        if (BinaryPrimitives.ReadInt64BigEndian(receivedData) != CRC64.GetValue(data))
            throw new Exception();
        return data;
    }
}
