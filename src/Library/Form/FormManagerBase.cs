namespace VeltaLibrary;

/// <summary>
/// The stack of forms. It holds them with their modes, lets any thread push, pop and replace them, and hands events and the back key on.
/// </summary>
public partial class FormManagerBase
{
    public const int MODE_INIT = 0;
    public const int MODE_PREUPDATE = 1;
    public const int MODE_UPDATE = 2;
    public const int MODE_DRAW = 3;
    public const int MODE_FINISH = 4;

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

    volatile FormBase? currentForm_ = null;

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
    public bool IsCapturing() => capturing_;

    public void SetTargetFps(int fps) => tagFps_ = fps;
}
