namespace Town;

/// <summary>The game's form stack.</summary>
public partial class FormManager : FormManagerBase
{
    static new FormManager? instance_;

    readonly Stack<FormBase> tmpStack_ = new();
    readonly Stack<FormBase> tmpTransStack_ = new();

    public FormManager() => tagFps_ = 20;

    public static new FormManager GetInstance() => instance_ ??= new();

    /// <summary>Parks an in-play window while the player acts on the map.</summary>
    public void PushTmpStack(FormBase form) => tmpStack_.Push(form);
    public FormBase? PopTmpStack() => tmpStack_.TryPop(out var form) ? form : null;
    public int GetTmpStackCount() => tmpStack_.Count;
    public void ClearTmpStack() => tmpStack_.Clear();

    /// <summary>Parks a form while the screens change below it.</summary>
    public void PushTmpTransStack(FormBase form) => tmpTransStack_.Push(form);
    public FormBase? PopTmpTransStack() => tmpTransStack_.TryPop(out var form) ? form : null;
    public int GetTmpTransStackCount() => tmpTransStack_.Count;
    public void ClearTmpTransStack() => tmpTransStack_.Clear();
}
