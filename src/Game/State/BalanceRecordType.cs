/*
 * Numbers the ledger's categories, whose order BalanceRecord relies on when reading.
 */
namespace Town;

public enum BalanceRecordType
{
    Construction,
    Car,
    Staff,
    Investment,
    Event,
}
