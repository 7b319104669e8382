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

    /// <summary>
    /// The window is to be closed, or the system ends its programs. Called between two frames, again after the next one while the answer is to wait.
    /// </summary>
    /// <param name="mayAsk">Somebody is there who can answer a question.</param>
    QuitAnswer OnApplicationWantsToQuit(bool mayAsk);

    void OnApplicationPause(bool paused);
    void OnApplicationFocus(bool focused);
    void OnApplicationQuit();

    /// <summary>Called after a frame that has time left: workers that need this thread may have it.</summary>
    void OnIdle(TimeSpan time);

    /// <summary>Asked after every frame: another application that takes the place of this one, not yet created, or null.</summary>
    IApplicationRoot? TakeSuccessor();
}

public enum QuitAnswer
{
    /// <summary>All is kept: the program may end.</summary>
    Now,

    /// <summary>Something comes to its end first; it takes some frames.</summary>
    Wait,

    /// <summary>The player stays.</summary>
    Stay,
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
