/*
 * Keeps one shared ledger: a BalanceRecord for each period, and a row of monthly profits. Each
 * amount goes only to the period the caller names, so nothing is carried from one period to
 * another. RecordProfit copies the monthly total into the row, so it has to run before the monthly
 * sums are reset. Serialize and Deserialize turn the whole ledger into bytes and back.
 */
namespace Town;

/// <summary>The town's ledger. It lives in memory only: no save holds it.</summary>
public sealed class BalanceRecordManager
{
    const int Months = 12;

    static readonly BalanceRecordManager instance_ = new();

    Dictionary<BalanceRecordPeriod, BalanceRecord> balanceRecords_ = null!;
    int[] profits_ = null!;

    BalanceRecordManager() => Init();

    public static BalanceRecordManager GetInstance() => instance_;

    /// <summary>
    /// The constructor runs this, which is why both fields can be declared with null!.
    /// </summary>
    public void Init()
    {
        balanceRecords_ = Enum.GetValues<BalanceRecordPeriod>().ToDictionary(period => period, _ => new BalanceRecord());
        profits_ = new int[Months];
    }

    public void AddIncome(BalanceRecordPeriod period, BalanceRecordType type, long amount) =>
        Add(balanceRecords_[period].Incomes, type, amount);

    public void AddExpense(BalanceRecordPeriod period, BalanceRecordType type, long amount) =>
        Add(balanceRecords_[period].Expenses, type, amount);

    public long GetIncome(BalanceRecordPeriod period, BalanceRecordType type) => balanceRecords_[period].Incomes[type];
    public long GetExpense(BalanceRecordPeriod period, BalanceRecordType type) => balanceRecords_[period].Expenses[type];

    public void ResetIncome(BalanceRecordPeriod period) => Clear(balanceRecords_[period].Incomes);
    public void ResetExpense(BalanceRecordPeriod period) => Clear(balanceRecords_[period].Expenses);

    /// <summary>
    /// Sum on longs throws OverflowException when the total does not fit, whereas Add wraps round.
    /// </summary>
    public long ComputeIncomeSubtotal(BalanceRecordPeriod period) => balanceRecords_[period].Incomes.Values.Sum();
    public long ComputeExpenseSubtotal(BalanceRecordPeriod period) => balanceRecords_[period].Expenses.Values.Sum();
    public long ComputeTotal(BalanceRecordPeriod period) => ComputeIncomeSubtotal(period) - ComputeExpenseSubtotal(period);

    /// <summary>
    /// After Init, month runs from 0 to 11. The cast keeps the low 32 bits, so a total of
    /// 3,000,000,000 is stored as -1,294,967,296.
    /// </summary>
    public void RecordProfit(int month) => profits_[month] = unchecked((int)ComputeTotal(BalanceRecordPeriod.Monthly));
    public int GetProfit(int month) => profits_[month];
    public void ResetProfits() => Array.Clear(profits_);

    public byte[] Serialize()
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, balanceRecords_.Count);
        foreach (BalanceRecord record in balanceRecords_.Values)
            record.Serialize(os);
        StreamUtil.WriteArray(os, profits_, 4);
        return os.ToByteArray();
    }

    public void Deserialize(byte[] data)
    {
        using var stream = new ByteArrayInputStream(data);
        int count = StreamUtil.ReadInt(stream);
        balanceRecords_ = [];
        // Periods are numbered by position, so the enum must keep the order in which Init inserted
        // them.
        for (int i = 0; i < count; i++)
        {
            var record = new BalanceRecord();
            record.Deserialize(stream);
            balanceRecords_[(BalanceRecordPeriod)i] = record;
        }
        // A null result becomes an empty array, because ResetProfits cannot clear null.
        profits_ = StreamUtil2.ReadIntArray(stream, 4) ?? [];
    }

    static void Add(Dictionary<BalanceRecordType, long> sums, BalanceRecordType type, long amount) =>
        sums[type] = unchecked(sums[type] + amount);

    /// <summary>
    /// Zeroes each key instead of emptying the table, since Add and the getters index it directly
    /// and throw on an absent type.
    /// </summary>
    static void Clear(Dictionary<BalanceRecordType, long> sums)
    {
        foreach (var type in Enum.GetValues<BalanceRecordType>())
            sums[type] = 0;
    }
}
