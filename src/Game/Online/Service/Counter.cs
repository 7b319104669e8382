/*
 * Adds to a named counter on the common server and only logs failures, so counting never stops the
 * caller. Type indexes TYPENAMES, so both need the same order.
 */
namespace Town;

/// <summary>What the game counts for its makers.</summary>
public static class Counter
{
    public enum Type
    {
        Migration,
    }

    public static readonly string[] TYPENAMES = ["mig"];

    public static void CountUp(Type type, int up, object? data)
    {
        if (up == 0)
            return;
        try
        {
            VeltaBase.GetInstance().AccessCounter(VeltaBase.ACCESSCOUNT_COMMON, TYPENAMES[(int)type], up);
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
    }
}
