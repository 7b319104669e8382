// Stand-ins for what the application root calls in units that are built after it.
namespace VeltaLibrary.Pending;

internal static class XboxManager { public static void Create() { } public static void Update() { } public static void Finish() { } }
internal static class SteamInputManager { public static void Update() { } }
internal static class AnalyticsTracker { public static void Setup() { } public static void DispatchPageView() { } }
internal static class VeltaAccount { public static bool IsOpendLoginPage; public static void Resume() { } }
internal class NotifyManager { public static NotifyManager? instance_; public void DoNotify() { } public void DoCancel() { } }
internal class SplashScreen { public bool IsDisposed => true; public static SplashScreen? Start() => null; public void Draw() { } }
