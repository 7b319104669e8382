namespace Town;

/// <summary>The main menu bar.</summary>
public partial class MenuSystem
{
    /// <summary>Hidden while the player places, removes or moves something.</summary>
    internal static bool drawEnable { get; private set; } = true;

    public static void DrawMenuOn() => drawEnable = true;
    public static void DrawMenuOff() => drawEnable = false;

    /// <summary>Builds the bar anew from the unlocked menus.</summary>
    public static void ResetMenu() { }
}
