namespace VeltaLibrary;

/// <summary>A number for each value of an enumeration.</summary>
public class EnumInts<T> : EnumArray<T, int>, ISerializable
    where T : struct, Enum
{
    public EnumInts()
    {
    }

    public EnumInts(int[] values)
        : base(values)
    {
    }

    public EnumInts(ref int[] values)
        : base(ref values)
    {
    }

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, ary_.Length);
        foreach (int value in ary_)
            StreamUtil.WriteInt(stream, value);
    }

    /// <summary>Values without a slot are read and dropped; slots without a value stay.</summary>
    public void Deserialize(InputStream stream)
    {
        int count = StreamUtil.ReadInt(stream);
        for (int i = 0; i < count; i++)
        {
            int value = StreamUtil.ReadInt(stream);
            if (i < ary_.Length)
                ary_[i] = value;
        }
    }
}
