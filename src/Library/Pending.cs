// Stand-ins until the real types land in the library's own namespace: those win over these by the rules of name look-up.
namespace VeltaLibrary.Pending;
internal static class StringUtil { public static string GetString(byte[] b) => System.Text.Encoding.UTF8.GetString(b); public static string[] Split(string a, string b) => a.Length == 0 ? [] : a.Split(b).Select(x => x.Trim()).ToArray(); }
internal static class Language { public static bool TranslateEnable; public static void Init() { } public static int Get() => 0; public static bool Japanese() => true; public static string[]? langPackFolders; public static bool UseResourceLanguage; public static string GetFolder() => "japanese.lproj"; public static string? TranslateText(string s, bool c) => s; public static bool JapanesePackage() => true; public static byte[] ConvertLanguagePack(string n, byte[] b) => b; public static string LT(string s, long a) => s.Replace("<0>", a.ToString()); public static string LT(string s, string? a) => a == null ? s : s.Replace("<0>", a); }
internal static class ActionReplay { public static int Mode; }
internal static class ApplicationManager { public static bool IsRootApplication => true; }
