namespace VeltaLibrary;

public abstract partial class IApplication
{
    /// <summary>Which overlay is open: 0 none.</summary>
    int guiMode_ = 0;

    protected virtual void InitGUI(float scale) { }

    /// <summary>The overlay's keys.</summary>
    /// <returns>True when it closed.</returns>
    bool UpdateGUI() => true;

    public void DrawGUI() { }
}
