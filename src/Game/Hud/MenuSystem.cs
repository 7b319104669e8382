namespace Town;

/// <summary>The main menu bar.</summary>
public partial class MenuSystem
{
    /// <summary>Builds the bar anew from the unlocked menus.</summary>
    public static void ResetMenu() { }
}
