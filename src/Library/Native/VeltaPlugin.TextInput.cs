namespace VeltaLibrary;

// Text input: the application's own field. An answer has two parts, both null when the player gave up, else the text twice.
public static partial class VeltaPlugin
{
    /// <summary>Edits a text and waits; the old one comes back when the player gives up.</summary>
    public static string ImeOnBlock(string text) => ShowFepPanel("", text, 0, "OK", "キャンセル", 0)[1] ?? text;

    /// <summary>Asks for a text and waits for it.</summary>
    public static string?[] ShowFepPanel(string? title, string? text, int mode, string? positive, string? negative, int maxLength)
    {
        string? answer = null;
        var app = IApplication.GetCurrentApp();
        app.RunOnUiThread(() =>
        {
            app.Deactivate();
            answer = app.AskText(title, text, mode, positive, negative, maxLength);
        }, true);
        return [answer, answer];
    }

    /// <summary>Asks for a text while the game goes on; <see cref="IsFepPanelFinish"/> says when the answer is there.</summary>
    public static void StartFepPanel(string? title, string? text, int mode, string? positive, string? negative, int maxLength)
    {
        var app = IApplication.GetCurrentApp();
        app.RunOnUiThread(() => app.StartGUI_Input(title, text, mode, positive, negative, maxLength), true);
    }

    public static bool IsFepPanelFinish() => UiThread.Run(() => IApplication.GetCurrentApp().IsEndGUI());

    public static string?[] GetFepPanelResult()
    {
        var app = IApplication.GetCurrentApp();
        string? answer = app.GetGUI_Result() == 1 ? app.GetGUI_InputText() : null;
        return [answer, answer];
    }
}
