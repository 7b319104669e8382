namespace VeltaLibrary;

/// <summary>A text for each value of an enumeration.</summary>
public class EnumStrs<T> : EnumArray<T, string?>, ISerializable
    where T : struct, Enum
{
    public EnumStrs()
    {
    }

    public EnumStrs(string?[] values)
        : base(values)
    {
    }

    public EnumStrs(ref string?[] values)
        : base(ref values)
    {
    }

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, ary_.Length);
        foreach (string? text in ary_)
            StreamUtil.WriteString(stream, text);
    }

    /// <summary>Texts without a slot are read and dropped; slots without a text stay.</summary>
    public void Deserialize(InputStream stream)
    {
        int count = StreamUtil.ReadInt(stream);
        for (int i = 0; i < count; i++)
        {
            string? text = StreamUtil.ReadString(stream);
            if (i < ary_.Length)
                ary_[i] = text;
        }
    }

    /// <summary>The array itself, not a copy.</summary>
    public string?[] ToArray() => ary_;
}
