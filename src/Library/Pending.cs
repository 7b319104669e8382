// Stand-ins until the real types land in the library's own namespace: those win over these by the rules of name look-up.
namespace VeltaLibrary.Pending;

internal static class ActionReplay { public static int Mode; }
internal static class ApplicationManager { public static bool IsRootApplication => true; }
internal static class Joystick { public static bool IsShown => false; }
internal static class TextLayout { public static void ClearCache() { } public static string RemoveTag(string s) => s; }
internal sealed class Font { public static int requestFontScale_ = 100; public static float requestFontOffset_; public static void SetScale(int s) => requestFontScale_ = s; public static void SetOffset(float o) => requestFontOffset_ = o; public int StringWidth(string s) => s.Length; }
