namespace VeltaLibrary;

/// <summary>Hands a text, a link and a picture on, for the player to show around.</summary>
public static class SNSShareUtil
{
    public delegate void OnCaptureCompleted();

    public static void ShareText(string? text, string? url) => Share(Prepare(text), url ?? "", null);

    /// <summary>Returns at once; a picture may still be on its way to the disk.</summary>
    public static void Share(string text, string url, string? imagePath)
    {
        var app = IApplication.GetCurrentApp();
        app.AddUpdatedEvent(Hand);

        void Hand(object? sender, EventArgs e)
        {
            if (imagePath != null && (!File.Exists(imagePath) || FormManagerBase.GetInstance()?.IsCapturing() == true))
                return;
            app.RemoveUpdatedEvent(Hand);
            VeltaPlugin.ShowShareChooser(text, url, imagePath);
        }
    }

    /// <summary>Takes a picture of the window, as the player sees it, and shares it.</summary>
    /// <param name="method">Called by a worker once there is a picture.</param>
    public static void ShareScreenshot2(string? text, string? url, OnCaptureCompleted? method)
    {
        VeltaPlugin.DeleteTmpCaptureDirectory();
        var view = SurfaceManagerBase.CurrentSurface ?? Canvas.GetInstance().GetSurfaceManager()!.GetSurfaceList()[0];
        FormManagerBase.GetInstance()!.Capture(view, GetCaptureTables(), paths =>
        {
            method?.Invoke();
            if (paths is [var path, ..])
                Share(Prepare(text), url ?? "", path);
        }, false, false);
    }

    /// <summary>One picture, as large as the screen.</summary>
    public static string[] GetCaptureTables() => [$"{Canvas.GetInstance().GetWidth()}:{Canvas.GetInstance().GetHeight()},_share_screenshot"];

    static string Prepare(string? text) => string.IsNullOrEmpty(text) ? "" : Language.LT(text)!.Replace("<br>", "\n");
}
