namespace Town;

/// <summary>A number that stays between two bounds.</summary>
public class Parameter : ISerializable
{
    const int Unbounded = int.MaxValue;

    int id_;
    int value_;
    int minValue_;
    int maxValue_;

    public Parameter() { }

    public Parameter(int id, int value, int minValue, int maxValue)
    {
        id_ = id;
        value_ = value;
        minValue_ = Math.Min(minValue, maxValue);
        maxValue_ = maxValue;
    }

    public int id => id_;
    public int value => value_;
    public int minValue => minValue_;
    public int maxValue => maxValue_;
    public string name => Param.Names[id_];

    /// <summary>How full it is, in percent.</summary>
    public int rate => maxValue_ is 0 or Unbounded ? 0 : (int)Math.Clamp(value_ * 100L / maxValue_, 0, 100);

    /// <summary>Returns what did not fit.</summary>
    public int Add(int v) => SetTo((long)value_ + v);

    /// <summary>Returns what did not fit.</summary>
    public int Sub(int v) => SetTo((long)value_ - v);

    public int Set(int v)
    {
        SetTo(v);
        return value_;
    }

    // The value may stay above a lowered bound until it next changes.
    public int AddMaxValue(int v) => maxValue_ = Narrow((long)maxValue_ + v);
    public int SubMaxValue(int v) => maxValue_ = Narrow((long)maxValue_ - v);

    public int AddValueAndMax(int v)
    {
        AddMaxValue(v);
        return Add(v);
    }

    public int SubValueAndMax(int v)
    {
        SubMaxValue(v);
        return Sub(v);
    }

    public int SetMaxValue(int value, bool check)
    {
        maxValue_ = value;
        if (check)
            SetTo(value_);
        return value;
    }

    public int SetMinValue(int value, bool check)
    {
        minValue_ = value;
        if (check)
            SetTo(value_);
        return value;
    }

    int SetTo(long wanted)
    {
        value_ = wanted < minValue_ ? minValue_ : wanted > maxValue_ ? maxValue_ : (int)wanted;
        return Narrow(wanted - value_);
    }

    static int Narrow(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);

    public virtual void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, id_);
        StreamUtil.WriteInt(stream, value_);
        StreamUtil.WriteInt(stream, maxValue_);
        StreamUtil.WriteInt(stream, minValue_);
    }

    public virtual void Deserialize(InputStream stream)
    {
        id_ = StreamUtil.ReadByte(stream);
        value_ = StreamUtil.ReadInt(stream);
        maxValue_ = StreamUtil.ReadInt(stream);
        minValue_ = StreamUtil.ReadInt(stream);
    }
}
