/*
 * Keeps one income sum and one expense sum per BalanceRecordType and moves them to and from a
 * stream. Both tables start with a zero for each type, so callers can read or add without checking
 * for a key. Incomes come before expenses in both directions.
 */
namespace Town;

/// <summary>Income and expense of one period, by type.</summary>
public sealed class BalanceRecord
{
    Dictionary<BalanceRecordType, long> incomes_ = NewSums();
    Dictionary<BalanceRecordType, long> expenses_ = NewSums();

    public Dictionary<BalanceRecordType, long> Incomes => incomes_;
    public Dictionary<BalanceRecordType, long> Expenses => expenses_;

    public void Serialize(OutputStream os)
    {
        WriteSums(os, incomes_);
        WriteSums(os, expenses_);
    }

    public void Deserialize(InputStream stream)
    {
        incomes_ = ReadSums(stream);
        expenses_ = ReadSums(stream);
    }

    static Dictionary<BalanceRecordType, long> NewSums() => Enum.GetValues<BalanceRecordType>().ToDictionary(type => type, _ => 0L);

    static void WriteSums(OutputStream os, Dictionary<BalanceRecordType, long> sums)
    {
        StreamUtil.WriteInt(os, sums.Count);
        foreach (long sum in sums.Values)
            StreamUtil.WriteLong(os, sum);
    }

    /// <summary>
    /// The i-th number belongs to the type with value i, which fits because NewSums inserts the
    /// types in ascending order from 0. A count of 3 fills types 0 to 2 only.
    /// </summary>
    static Dictionary<BalanceRecordType, long> ReadSums(InputStream stream)
    {
        var sums = new Dictionary<BalanceRecordType, long>();
        int count = StreamUtil.ReadInt(stream);
        for (int i = 0; i < count; i++)
            sums[(BalanceRecordType)i] = StreamUtil.ReadLong(stream);
        return sums;
    }
}
