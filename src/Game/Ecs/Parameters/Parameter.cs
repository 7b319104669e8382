namespace Town;

/// <summary>A number that stays between two bounds. It lies in its set: copies of this are the same number.</summary>
public readonly struct Parameter
{
    const int Unbounded = int.MaxValue;

    /// <summary>The numbers that a parameter takes in its set: the value and its bounds.</summary>
    internal const int Size = 3;

    readonly int[] numbers_;
    readonly int at_;

    internal Parameter(int id, int[] numbers, int at)
    {
        this.id = id;
        numbers_ = numbers;
        at_ = at;
    }

    /// <summary>One that belongs to no set.</summary>
    public Parameter(int id, int value, int minValue, int maxValue) : this(id, [value, Math.Min(minValue, maxValue), maxValue], 0) { }

    public int id { get; }
    public int value { get => numbers_[at_]; private set => numbers_[at_] = value; }
    public int minValue { get => numbers_[at_ + 1]; private set => numbers_[at_ + 1] = value; }
    public int maxValue { get => numbers_[at_ + 2]; private set => numbers_[at_ + 2] = value; }
    public string name => Param.Names[id];

    /// <summary>How full it is, in percent.</summary>
    public int rate => maxValue is 0 or Unbounded ? 0 : (int)Math.Clamp(value * 100L / maxValue, 0, 100);

    /// <summary>Returns what did not fit.</summary>
    public int Add(int v) => SetTo((long)value + v);

    /// <summary>Returns what did not fit.</summary>
    public int Sub(int v) => SetTo((long)value - v);

    public int Set(int v)
    {
        SetTo(v);
        return value;
    }

    // The value may stay above a lowered bound until it next changes.
    public int AddMaxValue(int v) => maxValue = Narrow((long)maxValue + v);
    public int SubMaxValue(int v) => maxValue = Narrow((long)maxValue - v);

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

    public int SetMaxValue(int bound, bool check)
    {
        maxValue = bound;
        if (check)
            SetTo(value);
        return bound;
    }

    public int SetMinValue(int bound, bool check)
    {
        minValue = bound;
        if (check)
            SetTo(value);
        return bound;
    }

    int SetTo(long wanted)
    {
        value = wanted < minValue ? minValue : wanted > maxValue ? maxValue : (int)wanted;
        return Narrow(wanted - value);
    }

    static int Narrow(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);
}
