namespace VeltaLibrary;

// The stack is changed on the UI thread alone, between the steps of a frame: whoever asks from another thread waits for it.
public partial class FormManagerBase
{
    public bool Push(FormBase form) => Push(null, form, false);
    public bool Push(FormBase? position, FormBase form) => Push(position, form, false);

    /// <summary>Puts a form just above (or below) <paramref name="position"/>; on top (or at the bottom) when that is not alive.</summary>
    public bool Push(FormBase? position, FormBase form, bool before)
    {
        formStack_ = [.. formStack_.Where(other => other != form)];
        int anchor = position == null ? -1 : GetFormIndex(position);
        int index = before ? Math.Max(anchor, 0) : anchor < 0 ? formStack_.Length : anchor + 1;
        formStack_ = [.. formStack_[..index], form, .. formStack_[index..]];
        form.formManager_ = this;
        return true;
    }

    public bool Pop() => GetTopForm() is not { } top || Pop(top);

    /// <summary>Marks the form for removal.</summary>
    public bool Pop(FormBase form)
    {
        form.formProcMode_ = MODE_FINISH;
        return true;
    }

    /// <summary>Replaces the whole stack by one form.</summary>
    /// <param name="async">The change runs on a worker, with a loading display meanwhile.</param>
    public bool ChangeCurrentForm(FormBase form, bool async) => throw new NotImplementedException();

    /// <summary>Marks every form as finishing; they leave the stack in later frames.</summary>
    public bool RemoveAllForms()
    {
        foreach (var form in formStack_)
            form.formProcMode_ = MODE_FINISH;
        return true;
    }

    internal void ShowSoftLabels(FormBase form) { }
}
