namespace VeltaLibrary;

/// <summary>A screen or window on the form stack. The stack calls its operations; each says with true that it is done.</summary>
public partial class FormBase : TouchValueAccessor, IComponentContainer
{
    public const int FORMID_CONTROLLER = 200;
    public const int FORMID_LANGUAGESELECT = 201;
    public const int FORMID_GAMEOVER = 202;
    public const int FORMID_DIALOG = 203;
    public const int FORMID_SPLASH = 204;
    public const int FORMID_TROPHY = 205;
    public const int FORMID_SOCIAL = 206;
    public const int FORMID_TROPHY_MANAGER = 207;
    public const int FORMID_GRAPHICS_FONT = 208;
    public const int FORMID_ACCOUNT_DELETE = 209;
    public const int FORMID_REVIEW = 210;

    /// <summary>Says which screen this is; the game gives out the numbers below 200.</summary>
    public int id_;

    public string? leftSoftLabel_ = "";
    public string? rightSoftLabel_ = "";
    public string? softLabel3_;
    public string? softLabel4_;

    /// <summary>One of the form manager's modes.</summary>
    public int formProcMode_;

    public FormManagerBase? formManager_;

    /// <summary>Updates in a row while on top.</summary>
    public int continuousUpdate_;

    /// <summary>The frame rate that it wishes while on top; −1 for none.</summary>
    public int frameRate_ = -1;

    /// <summary>Updates a second; −1 for one in each pass.</summary>
    public int updateFrameRate_ = -1;

    /// <summary>After a slow frame the missed updates follow.</summary>
    public bool frameSkip_;

    /// <summary>The form has been updated at least once.</summary>
    public bool updated_;

    string? typeName_;

    public FormBase(int id = 0) => id_ = id;

    public virtual bool Init() => true;
    public virtual void Draw(Graphics g) { }
    public virtual bool Update() => true;
    public virtual bool Resume() => true;
    public virtual int DoGetTouchValue(int type, int index) => GetTouchValue(type, index);
    public virtual void DoSetTouchValue(int type, int value) => SetTouchValue(type, value);
    public virtual int GetTouchValue(int type, int index) => 0;
    public virtual void SetTouchValue(int type, int value) { }
    public virtual void Suspend() { }
    public virtual bool Finish() => true;

    /// <summary>The form comes back to the top: it may choose its soft keys anew.</summary>
    public virtual void RefreshSoftLabel() { }

    public virtual bool CheckMainWindow() => !Config.FRAMEWORK;

    /// <returns>True when the forms below need not hear of it.</returns>
    public virtual bool ProcessEvent(AppEvent evt) => false;

    /// <inheritdoc cref="ProcessEvent"/>
    public virtual bool ProcessBackKey() => !CheckMainWindow();

    /// <summary>Nothing below it needs drawing.</summary>
    public virtual bool IsFilledScreen => CheckMainWindow();

    public virtual bool IsShowLowerForm => false;

    /// <summary>Changes the soft keys at once; below another form, once that one has left. Nothing happens to a form that was never shown or is closing.</summary>
    public void SetSoftLabel(string? left, string? right, string? soft3, string? soft4)
    {
        if (!CheckUsable())
            return;
        (leftSoftLabel_, rightSoftLabel_, softLabel3_, softLabel4_) = (left, right, soft3, soft4);
        formManager_!.ShowOwnSoftLabels(this);
    }

    public string? GetLeftSoftLabel() => leftSoftLabel_;
    public string? GetRightSoftLabel() => rightSoftLabel_;
    public string? GetSoftLabel3() => softLabel3_;
    public string? GetSoftLabel4() => softLabel4_;

    /// <summary>Shows a form just above this one.</summary>
    public bool Push(FormBase form)
    {
        formManager_?.Push(this, form, false);
        return true;
    }

    public bool Pop()
    {
        formManager_?.Pop(this);
        return true;
    }

    public bool CheckUsable() => formManager_ != null && formProcMode_ != FormManagerBase.MODE_FINISH;
    public bool IsAlive() => formProcMode_ is FormManagerBase.MODE_PREUPDATE or FormManagerBase.MODE_UPDATE or FormManagerBase.MODE_DRAW;
    public int GetId() => id_;
    public int GetProcessMode() => formProcMode_;
    public void SetProcessMode(int mode) => formProcMode_ = mode;

    public void SetFrameRate(int frameRate, int updateFrameRate, bool frameSkip)
    {
        frameRate_ = frameRate;
        updateFrameRate_ = updateFrameRate == -1 ? frameRate : updateFrameRate;
        frameSkip_ = frameSkip;
    }

    public void SetFrameRate(bool frameSkip) => frameSkip_ = frameSkip;

    public string GetTypeName() => typeName_ ??= GetType().Name;
}
