namespace Town;

// Touches on the map.
public sealed partial class GameForm
{
    /// <summary>Touches reach the map.</summary>
    public static bool enableTouchEvent_ = true;

    public static void SetTouchEnable(bool value) => enableTouchEvent_ = value;
}
