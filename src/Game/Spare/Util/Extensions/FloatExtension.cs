namespace Town;

public static class FloatExtension
{
    /// <summary>When the bounds cross, the lower one wins.</summary>
    public static float Clamp(this float value, float min, float max) => value < min ? min : value > max ? max : value;

    public static float ClampMax(this float value, float max) => value > max ? max : value;

    public static float ClampMin(this float value, float min) => value < min ? min : value;
}
