// Stand-ins until the real types land in the library's own namespace: those win over these by the rules of name look-up.
namespace VeltaLibrary.Pending;

internal static class ActionReplay { public static int Mode; }
internal static class ApplicationManager { public static bool IsRootApplication => true; }
internal static class Joystick { public static bool IsShown => false; public static bool AutoDisplayAssign { get; set; } }
