namespace VeltaLibrary;

/// <summary>The screen: keys, soft-key labels and the browser.</summary>
public partial class Canvas
{
    static readonly Canvas instance_ = new();

    public static Canvas GetInstance() => instance_;

    public void SetLinearFilterEnable(bool on) { }
    public bool OpenBrowser(string url) => GameHost.Current.Machine.OpenUrl(url);
}
