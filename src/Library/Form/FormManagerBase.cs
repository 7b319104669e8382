namespace VeltaLibrary;

/// <summary>The stack of forms and its frame cycle.</summary>
public partial class FormManagerBase
{
    public const int MODE_INIT = 0;
    public const int MODE_PREUPDATE = 1;
    public const int MODE_UPDATE = 2;
    public const int MODE_DRAW = 3;
    public const int MODE_FINISH = 4;

    public static FormManagerBase? instance_;

    readonly List<FormBase> formStack_ = [];

    public static FormManagerBase? GetInstance() => instance_;

    public FormBase? GetTopForm() => formStack_.Count == 0 ? null : formStack_[^1];
    public FormBase? GetCurrentForm() => GetTopForm();
    public int GetFormsNum() => formStack_.Count;
    public FormBase? GetForm(int index) => formStack_[index];

    /// <summary>Puts a form just above <paramref name="position"/>, or on top.</summary>
    public bool Push(FormBase? position, FormBase form)
    {
        formStack_.Remove(form);
        int anchor = position == null ? -1 : formStack_.IndexOf(position);
        formStack_.Insert(anchor < 0 ? formStack_.Count : anchor + 1, form);
        form.formManager_ = this;
        return true;
    }

    /// <summary>Marks the form for removal.</summary>
    public bool Pop(FormBase form)
    {
        form.formProcMode_ = MODE_FINISH;
        return true;
    }

    public void DrawAllForms() { }
    public int GetTargetFps() => 20;
    public long GetUpdateStartTime() => 0;

    /// <summary>Holds the frame loop before its next update, until <see cref="UnlockUpdate"/>.</summary>
    public void LockUpdate() { }

    /// <summary>How long the loop waited, in milliseconds.</summary>
    public long UnlockUpdate() => 0;

    /// <summary>Waits for the end of a frame's update; false when the UI thread itself waits.</summary>
    public bool WaitLateUpdate() => true;
}
