using System.Text;

namespace VeltaLibrary;

/// <summary>Writes big-endian numbers and short texts to another stream.</summary>
public class DataOutputStream : OutputStream
{
    readonly OutputStream target_;

    public DataOutputStream(OutputStream stream)
    {
        target_ = stream;
        Wrapped = stream.GetWrappedStream();
    }

    public void WriteBoolean(bool v) => StreamUtil.WriteBoolean(target_, v);
    public void WriteByte(int v) => StreamUtil.WriteByte(target_, v);
    public void WriteChar(int v) => StreamUtil.WriteShort(target_, v);
    public void WriteShort(int v) => StreamUtil.WriteShort(target_, v);
    public void WriteUnsignedShort(int v) => StreamUtil.WriteShort(target_, v);
    public void WriteInt(int v) => StreamUtil.WriteInt(target_, v);
    public void WriteLong(long v) => StreamUtil.WriteLong(target_, v);
    public void WriteFloat(float v) => StreamUtil.WriteFloat(target_, v);
    public void WriteDouble(double v) => StreamUtil.WriteDouble(target_, v);

    /// <summary>A 2-byte length, then the text in UTF-8. A text that does not fit is refused before anything is written.</summary>
    public void WriteUTF(string str)
    {
        StreamUtil.CollectOnWrite(str);
        byte[] bytes = Encoding.UTF8.GetBytes(str);
        if (bytes.Length > ushort.MaxValue)
            throw new ArgumentException($"the text has {bytes.Length} bytes, {ushort.MaxValue} fit");
        StreamUtil.WriteShort(target_, bytes.Length);
        target_.Write(bytes);
    }

    public static void Reverse(byte[] data) => Array.Reverse(data);
}
