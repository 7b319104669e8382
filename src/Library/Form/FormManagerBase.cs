namespace VeltaLibrary;

/// <summary>
/// The stack of forms. It holds them with their modes, lets any thread push, pop and replace them, and hands events and the back key on.
/// </summary>
public partial class FormManagerBase
{
    public const int MODE_INIT = 0; // pushed
    public const int MODE_PREUPDATE = 1; // ready: touches come first
    public const int MODE_UPDATE = 2;
    public const int MODE_DRAW = 3; // updated
    public const int MODE_FINISH = 4; // leaves the stack

    public enum CallMethodType
    {
        Init = 0,
        Update = 1,
        Draw = 2,
        Resume = 3,
        Suspend = 4,
        Finish = 5,
    }

    public static FormManagerBase? instance_;

    /// <summary>Replaced as a whole by every change: other threads read it while the frame goes on.</summary>
    volatile FormBase[] formStack_ = [];

    volatile FormBase? currentForm_;

    public bool pause_;
    public bool capturing_;
    protected bool termination_;
    protected bool drawall_ = true;
    protected int wait_;
    protected FormBase? waitForm_;

    /// <summary>The target rate in frames a second.</summary>
    public int tagFps_;

    public FormManagerBase() => instance_ = this;

    public static FormManagerBase? GetInstance() => instance_;

    public FormBase? Top => GetTopForm();
    public FormBase? Front => GetTopForm();
    public FormBase? Down => GetDownForm();
    public FormBase? Back => GetDownForm();

    /// <summary>The form whose method runs right now, else the top form.</summary>
    public FormBase? Current => currentForm_ ?? GetTopForm();

    public int Count => formStack_.Length;
    public FormBase? this[int index] => GetForm(index);

    public FormBase? GetTopForm() => formStack_ is [.., var top] ? top : null;
    public FormBase? GetDownForm() => formStack_ is [var down, ..] ? down : null;

    /// <inheritdoc cref="Current"/>
    public FormBase? GetCurrentForm() => Current;

    public int GetFormsNum() => formStack_.Length;

    /// <summary>From the bottom; null beyond the top, which may have sunk since it was counted.</summary>
    public FormBase? GetForm(int index)
    {
        var stack = formStack_;
        return (uint)index < (uint)stack.Length ? stack[index] : null;
    }

    public int GetFormIndex(FormBase form) => Array.IndexOf(formStack_, form);
    public static bool CheckUsable(FormBase form) => form.formProcMode_ != MODE_FINISH;
    public bool IsWait() => wait_ > 0;
    public FormBase? GetWaitForm() => wait_ >= 1 ? waitForm_ : null;
    public bool IsPause() => pause_;
    public bool IsSlow() => slow_;
    public bool IsCapturing() => capturing_;
    public bool IsDrawSkip() => drawskip_;
    public bool IsFrameSkipped() => frameSkipped_;
    public bool CheckShowTerminationDialog() => showTerminationDialog_;
    public long GetUpdateStartTime() => Volatile.Read(ref updateStartTime_);
    public int GetFps() => fps_;

    /// <summary>One form is giving way to another behind the loading display.</summary>
    public bool IsFormChanging() => asyncThread_ != null || asyncChange_;

    /// <summary>The rate that the host is asked for.</summary>
    public int GetTargetFps() => IsFormChanging() ? LoadingFps : GetTopForm() is { frameRate_: not -1 and var rate } ? rate : tagFps_;

    public void SetTargetFps(int fps) => tagFps_ = fps;

    public void SetPause(bool pause)
    {
        pause_ = pause;
        if (pause)
            endUpdateForm_ = null;
    }

    /// <summary>While paused: runs one frame.</summary>
    public void FrameAdvance()
    {
        if (!pause_)
            return;
        frameAdvance_ = true;
        pause_ = false;
    }

    /// <summary>Slow motion, for developers.</summary>
    public void SetSlow(bool slow)
    {
        if (slow && !Config.DEBUG)
            return;
        slow_ = slow;
        slowCount_ = 0;
    }

    /// <summary>Asks the player in the next frame whether to quit.</summary>
    public void ShowTerminationDialog()
    {
        showTerminationDialog_ = true;
        endUpdateForm_ = null;
    }

    /// <summary>The frame-rate catch-up starts afresh after an interruption.</summary>
    public void Deactivate() => endUpdateForm_ = null;

    public void StartVibrator(int ms) => (vibeTime_, vibeFlag_) = (ms, 1);
    public void StopVibrator() => vibeFlag_ = 0;
}
