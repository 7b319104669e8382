namespace VeltaLibrary;

public partial class FormManagerBase
{
    /// <summary>One frame's update.</summary>
    public bool Execute() => throw new NotImplementedException();

    public int GetTargetFps() => 20;
    public int GetFps() => 20;
    public long GetUpdateStartTime() => 0;

    /// <summary>One form is giving way to another.</summary>
    public bool IsFormChanging() => false;

    public void SetPause(bool pause) => pause_ = pause;

    /// <summary>While paused: runs one frame.</summary>
    public void FrameAdvance() { }

    /// <summary>The frame-rate catch-up starts afresh after an interruption.</summary>
    public void Deactivate() { }

    /// <summary>Asks the player whether to quit.</summary>
    public void ShowTerminationDialog() { }

    /// <summary>Holds the frame loop before its next update, until <see cref="UnlockUpdate"/>.</summary>
    public void LockUpdate() { }

    /// <summary>How long the loop waited, in milliseconds.</summary>
    public long UnlockUpdate() => 0;

    /// <summary>Waits for the end of a frame's update; false when the UI thread itself waits.</summary>
    public bool WaitLateUpdate() => true;
}
