namespace VeltaLibrary;

/// <summary>Who plays on a console. This build runs on none: nothing is asked, and nothing is shown.</summary>
public static class XboxManager
{
    const int DialogStep = 50, AfterDialog = 1000;

    public static bool stopExecution_ { get; private set; }
    public static bool initialized_ { get; private set; }

    public static void Create() { }
    public static void Initialize() => initialized_ = true;
    public static void Update() { }
    public static void Finish() => stopExecution_ = !Config.NEXA_EDITOR;
    public static void DrawGamerTag(Graphics g) { }
    public static void DrawGamerTag(Graphics g, int offset) { }

    /// <summary>Tells that the console refused to start the program, and waits until the player has read it. Not for the UI thread.</summary>
    public static void ShowErrorDialog(string title, int code)
    {
        var app = IApplication.GetCurrentApp();
        var (message, button) = Language.Japanese() ? ("起動に失敗しました", "再試行") : ("Startup failed.", "Retry");
        app.RunOnUiThread(() => DialogForm.Start(0, $"{title} {code:x}", message, button), true);
        while (app.GetFormManager()?.GetTopForm() is { formProcMode_: not FormManagerBase.MODE_FINISH })
            JThread.Sleep(DialogStep);
        JThread.Sleep(AfterDialog);
    }
}
