namespace VeltaLibrary;

// The stack is changed on the UI thread alone, between the steps of a frame: whoever asks from another thread waits for it.
public partial class FormManagerBase
{
    /// <summary>Whether the online service counted the game as running when the form was first made current.</summary>
    readonly Dictionary<FormBase, bool> formIsGame_ = [];

    public bool Push(FormBase form) => Push(null, form, false);
    public bool Push(FormBase? position, FormBase form) => Push(position, form, false);

    /// <summary>Puts a form just above (or below) <paramref name="position"/>; on top (or at the bottom) when that is not alive.</summary>
    public bool Push(FormBase? position, FormBase form, bool before)
    {
        UiThread.Run(() =>
        {
            if (!termination_)
                Insert(position, form, before);
        });
        return true;
    }

    void Insert(FormBase? position, FormBase form, bool before)
    {
        if (!Remove(form))
            form.formProcMode_ = MODE_INIT;
        int anchor = position?.IsAlive() == true ? GetFormIndex(position) : -1;
        int index = before ? Math.Max(anchor, 0) : anchor < 0 ? Count : anchor + 1;
        formStack_ = [.. formStack_.AsSpan(0, index), form, .. formStack_.AsSpan(index)];
        form.formManager_ = this;
        drawall_ = true;
        ShowSoftLabels(formStack_[^1]);
    }

    bool Remove(FormBase form)
    {
        int index = GetFormIndex(form);
        if (index < 0)
            return false;
        formStack_ = [.. formStack_.AsSpan(0, index), .. formStack_.AsSpan(index + 1)];
        return true;
    }

    void RemoveAll() => formStack_ = [];

    public bool Pop() => GetTopForm() is not { } top || Pop(top);

    /// <summary>Marks the form for removal; it leaves with the next sweep.</summary>
    public bool Pop(FormBase form)
    {
        UiThread.Run(() =>
        {
            if (Count == 0)
                return;
            form.formProcMode_ = MODE_FINISH;
            drawall_ = true;
            if (Count == 1 || Array.FindLast(formStack_, CheckUsable) is not { } next)
                return;
            ShowSoftLabels(next);
            // It comes back to the top: updated again before it is drawn.
            if (next.formProcMode_ == MODE_DRAW)
                next.formProcMode_ = MODE_PREUPDATE;
        });
        return true;
    }

    /// <summary>Replaces the whole stack by one form. The current form starts anew, one from further below goes on as it is.</summary>
    /// <param name="async">Forms close and start on a worker, behind a loading display.</param>
    public bool ChangeCurrentForm(FormBase form, bool async)
    {
        UiThread.Run(() =>
        {
            if (termination_)
                return;
            asyncChange_ = async;
            bool isCurrent = Current == form;
            bool keepsMode = Remove(form) && !isCurrent;
            int mode = form.formProcMode_;
            foreach (var other in formStack_)
                other.formProcMode_ = MODE_FINISH;
            Insert(null, form, false);
            if (keepsMode)
            {
                form.formProcMode_ = mode;
                form.RefreshSoftLabel();
                ShowSoftLabels(form);
            }
            RestoreGameState(form);
        });
        return true;
    }

    void RestoreGameState(FormBase form)
    {
        var service = VeltaBase.GetInstance();
        if (formIsGame_.TryGetValue(form, out bool isGame))
            service.SetGameState(isGame);
        else
            formIsGame_.Add(form, service.IsGamePlaying());
    }

    /// <summary>Marks every form as finishing, but for the library's messages; they leave the stack in later frames.</summary>
    public bool RemoveAllForms()
    {
        foreach (var form in formStack_)
            if (form is not DialogForm)
                form.formProcMode_ = MODE_FINISH;
        return true;
    }

    /// <summary>Pops what lies above the highest main window.</summary>
    public bool RemoveAllDialogs()
    {
        for (int i = Count - 1; i >= 1 && GetForm(i) is { } form && !form.CheckMainWindow(); i--)
            form.Pop();
        return true;
    }

    public bool MoveToTop(FormBase form) => Move(form, false);
    public bool MoveToDown(FormBase form) => Move(form, true);

    bool Move(FormBase form, bool down)
    {
        UiThread.Run(() =>
        {
            if (!Remove(form))
                return;
            formStack_ = down ? [form, .. formStack_] : [.. formStack_, form];
            ShowSoftLabels(formStack_[^1]);
            drawall_ = true;
            softlabel_ = false;
        });
        return true;
    }

    /// <summary>A window may start, or go on, below another one: the keys of that one stay.</summary>
    internal void ShowOwnSoftLabels(FormBase form)
    {
        if (GetFormIndex(form) < 0 || Array.FindLast(formStack_, CheckUsable) == form)
            ShowSoftLabels(form);
    }

    static void ShowSoftLabels(FormBase form) =>
        Canvas.GetInstance().SetSoftLabel(form.leftSoftLabel_, form.rightSoftLabel_, form.softLabel3_, form.softLabel4_);

    static void ClearSoftLabels() => Canvas.GetInstance().SetSoftLabel("", "", null, null);
}
