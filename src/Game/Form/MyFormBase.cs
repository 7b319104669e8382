namespace Town;

/// <summary>Called with a form's answer when it leaves the stack.</summary>
public delegate void OnPopMethod(int result);

/// <summary>Base of every screen and window of the game.</summary>
public partial class MyFormBase : FormBase
{
    const string Confirm = "了解";
    const string MessageTitle = "メッセージ";
    const int MessageFont = 12;

    // Set when the form starts.
    public IApplication? app_;
    public AppData apdat_ = null!;
    public Canvas canvas_ = null!;
    public FormManager formMan_ = null!;
    public GameView view_ = null!;
    public GamePad pad_ = null!;

    public int update_;
    public int draw_;

    /// <summary>The window that this form opened and whose answer it waits for.</summary>
    public SubForm? dialog_;

    /// <summary>The answer to the parent; −1 for none.</summary>
    public int result_;

    public MyFormBase? parent_;
    public bool shouldDraw_;
    public OnPopMethod? OnPop;

    int oldGameHeight_;

    public MyFormBase(int id) : base(id) { }

    public override bool Init()
    {
        FindServices();
        result_ = -1;
        canvas_.DecideKeyState();
        // A change of scenes goes on over the new screen.
        if (id_ != AppData.FORMID_SUB && formMan_.PopTmpTransStack() is { } transition)
            formMan_.Push(transition);
        return true;
    }

    /// <summary>Needs no form stack: a window may work before it is shown.</summary>
    protected void FindServices()
    {
        app_ = IApplication.GetCurrentApp();
        apdat_ = AppData.GetInstance();
        canvas_ = Canvas.GetInstance();
        formMan_ = FormManager.GetInstance();
        view_ = GameView.GetInstance();
        pad_ = GamePad.GetInstance();
    }

    public override bool Update()
    {
        update_ = (update_ + 1) % int.MaxValue;
        int height = view_.GetGameHeight();
        if (height != oldGameHeight_)
        {
            oldGameHeight_ = height;
            OnOrientationChange();
        }
        return true;
    }

    public override void Draw(Graphics g) => draw_ = (draw_ + 1) % int.MaxValue;

    /// <returns>False keeps the surface from handling the touch itself.</returns>
    public virtual bool OnTouchEvent(TouchEvent e) => true;

    /// <summary>The form has become the top one.</summary>
    public virtual void OnTopForm() { }

    /// <summary>The height of the game's surface has changed.</summary>
    public virtual void OnOrientationChange() { }

    /// <summary>The form has something on screen.</summary>
    public virtual bool CheckDraw() => true;

    /// <summary>On top of the stack, in a window that has the focus.</summary>
    public bool Active() => formMan_.GetTopForm() == this && app_?.Focus() != false;

    /// <summary>Tells the player something; no answer is awaited.</summary>
    public void Push(string text) => formMan_.Push(this, SubForm.MakeDialog(text, Confirm, 0, MessageTitle, MessageFont, false));

    /// <summary>Asks the player; the answer is <see cref="result_"/> of <see cref="dialog_"/> when this form is on top again.</summary>
    /// <param name="cmds">The buttons, separated by tabs.</param>
    public void Push(string text, string cmds, int defaultSelect = 0)
    {
        dialog_ = SubForm.MakeDialog(text, cmds, defaultSelect, MessageTitle, MessageFont, false);
        formMan_.Push(this, dialog_);
    }

    /// <summary>
    /// Asks or tells on any screen: with a window of the game once its pictures are loaded, else with the library's message, which waits for the player.
    /// The answer to a question is in <see cref="dialog_"/> afterwards.
    /// </summary>
    /// <param name="buttons">One alone is no question; else <see cref="SubForm.ButtonHaiIIe"/>.</param>
    protected void ShowDialog(string text, string buttons)
    {
        bool isQuestion = buttons.Contains('\t');
        if (apdat_.resCom_ == null)
        {
            var dialog = new Dialog(isQuestion ? Dialog.DIALOG_YESNO : Dialog.DIALOG_INFO, MessageTitle);
            dialog.SetText(text);
            if (!isQuestion)
                dialog.SetButtons(buttons);
            bool isYes = dialog.ShowSelection() == Dialog.BUTTON_YES;
            if (isQuestion)
                dialog_ = new SubForm(SubForm.TYPE_DIALOG) { result_ = isYes ? SubForm.ButtonResultYes : SubForm.ButtonResultNo };
        }
        else if (isQuestion)
        {
            Push(text, buttons);
        }
        else
        {
            Push(text);
        }
    }

    public void Push(MyFormBase form, OnPopMethod method)
    {
        form.OnPop = method;
        formMan_.Push(this, form);
    }

    public new bool Pop()
    {
        var method = OnPop;
        OnPop = null;
        method?.Invoke(result_);
        return base.Pop();
    }

    public bool Pop(int result)
    {
        result_ = result;
        return Pop();
    }

    public int GetResult() => result_;

    /// <summary>Labels by number; −1 leaves the third and fourth key away.</summary>
    public virtual void SetSoftLabel(int left, int right, int soft3, int soft4) => SetSoftLabel(
        AppData.softLabels_[left],
        AppData.softLabels_[right],
        soft3 == -1 ? null : AppData.softLabels_[soft3],
        soft4 == -1 ? null : AppData.softLabels_[soft4]);
}
