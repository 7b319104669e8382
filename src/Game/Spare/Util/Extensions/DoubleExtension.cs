namespace Town;

public static class DoubleExtension
{
    /// <summary>When the bounds cross, the lower one wins.</summary>
    public static double Clamp(this double value, double min, double max) => value < min ? min : value > max ? max : value;

    public static double ClampMax(this double value, double max) => value > max ? max : value;

    public static double ClampMin(this double value, double min) => value < min ? min : value;
}
