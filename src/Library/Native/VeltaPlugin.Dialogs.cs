namespace VeltaLibrary;

public static partial class VeltaPlugin
{
    /// <summary>Shows a question over the game and waits for the answer.</summary>
    /// <param name="buttons">The labels, separated by commas; null for the usual ones.</param>
    public static int ShowDialog(int type, string title, string message, string? buttons)
    {
        var app = IApplication.GetCurrentApp();
        return (int)app.RunOnUiThread(() =>
        {
            app.Deactivate();
            return Config.GUI_DIALOG ? -1 : PlatformDialog.Show(type, title, message, buttons);
        }, true)!;
    }
}
