/*
 * Numbers the ledger's periods, which BalanceRecordManager restores by position.
 */
namespace Town;

public enum BalanceRecordPeriod
{
    Daily,
    Monthly,
    Yearly,
}
