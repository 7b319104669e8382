namespace VeltaLibrary;

/// <summary>Game controllers, as far as texts and forms ask about them: hints for their buttons are not drawn.</summary>
public static class Joystick
{
    public static bool IsShown => false;

    /// <summary>A drawn hint takes its button away from the form's own key.</summary>
    public static bool AutoDisplayAssign { get; set; }
}
