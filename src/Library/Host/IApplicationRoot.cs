namespace VeltaLibrary.Host;

/// <summary>What a host drives: created, started, the same calls in every frame, then pause, focus and quit.</summary>
public interface IApplicationRoot
{
    void Awake();
    void Start();
    void Update();
    void LateUpdate();

    /// <summary>Called before anything of the frame is drawn: after the late update, before the GUI pass.</summary>
    void OnPreRender();

    /// <summary>Called once for every event of the frame: first the layout, then each pointer or key event, the repaint last.</summary>
    void OnGUI(GuiEventKind kind);

    void OnApplicationPause(bool paused);
    void OnApplicationFocus(bool focused);
    void OnApplicationQuit();
}

public enum GuiEventKind
{
    Layout,
    PointerDown,
    PointerDrag,
    PointerUp,
    Key,
    Repaint,
}
