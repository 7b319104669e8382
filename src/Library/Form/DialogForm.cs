namespace VeltaLibrary;

/// <summary>The library's message box: a title, a message and one or more buttons over whatever lies below.</summary>
public partial class DialogForm : LibraryFormBase
{
    const int TITLE_H = 21;
    const int BUTTON_H = 21;
    const int DEFAULT_WINDOW_W = 200;
    const int BUTTON_PADING = 6;

    internal const int Unanswered = -99;
    const int Cancelled = -1;

    static int dialogResult_ = Unanswered;

    readonly string title_;
    readonly string message_;
    readonly bool cmdsVertical_;
    readonly int buttonWidth_;
    readonly int[] buttonResults_;
    readonly string[] buttonTexts_;
    readonly int[] windowSize_ = new int[2];
    readonly int[] messageSize_ = new int[2];
    TextLayout? textLay_;
    bool end_;
    bool bgDraw_ = true;

    /// <summary>Free for the owner, to tell its dialogs apart.</summary>
    public int number_;

    /// <summary>The chosen button's result; −1 when the player went back, −99 while the dialog is open.</summary>
    public int result_ = Unanswered;

    public DialogForm(int type, string? title, string? message, string? cmds, bool cmdsVertical) : base(FORMID_DIALOG)
    {
        (title_, message_, cmdsVertical_) = (title ?? "", message ?? "", cmdsVertical);
        dialogResult_ = Unanswered;
        buttonTexts_ = cmds?.Split(',') ?? GetUsualLabels(type);
        buttonResults_ = GetResults(type, cmds != null, buttonTexts_.Length);
        if (cmds == null)
        {
            // "Yes" stands at the right, as everywhere, and nobody chooses it by a key that was pressed once more.
            Array.Reverse(buttonTexts_);
            Array.Reverse(buttonResults_);
        }
        int count = buttonTexts_.Length;
        buttonWidth_ = cmdsVertical ? 192 : count == 1 ? 100 : Math.Min(100, (198 - BUTTON_PADING * count) / count);

        int lines = CountLines();
        int lineSpace = GetLineSpace(lines);
        int height = GetChromeHeight() + lines * (lineSpace + 12);
        if (IApplication.GetCurrentApp() != null && GetScreenSize() is ( > 0, > 0) screen)
            height = Math.Min(height, screen.Height - (screen.Height < screen.Width ? 20 : 60));
        ResizeWindow(DEFAULT_WINDOW_W, height, lineSpace);
    }

    static string[] GetUsualLabels(int type) => Array.ConvertAll(
        type switch { Dialog.DIALOG_YESNO => ["はい", "いいえ"], Dialog.DIALOG_YESNOCANCEL => ["はい", "いいえ", "中止"], _ => (string[])["了解"] },
        label => Language.LT(label) ?? label);

    /// <summary>Labels beyond the type's own results answer with their index.</summary>
    static int[] GetResults(int type, bool hasLabels, int count)
    {
        int[] results = type switch
        {
            Dialog.DIALOG_YESNO => [Dialog.BUTTON_YES, Dialog.BUTTON_NO],
            Dialog.DIALOG_YESNOCANCEL => [Dialog.BUTTON_YES, Dialog.BUTTON_NO, Dialog.BUTTON_CANCEL],
            >= 0 and <= Dialog.DIALOG_ERROR => [Dialog.BUTTON_OK],
            _ => hasLabels ? [] : [Dialog.BUTTON_OK],
        };
        return [.. results, .. Enumerable.Range(results.Length, Math.Max(count - results.Length, 0))];
    }

    int CountLines() => message_.Replace("<br>", "\n").Split('\n').Length;
    static int GetLineSpace(int lines) => Math.Clamp(24 / lines, 1, 6);
    int GetChromeHeight() => cmdsVertical_ ? BUTTON_H * buttonTexts_.Length + 37 : 58;

    /// <summary>Opens a dialog on the form stack.</summary>
    public static void Start(int type, string? title, string? message, string? cmds) =>
        IApplication.GetCurrentApp().GetFormManager()!.Push(new DialogForm(type, title, message, cmds, false));

    /// <summary>No dialog is open.</summary>
    public static bool IsEnd() => IApplication.GetCurrentApp()?.GetFormManager()?.GetTopForm()?.id_ != FORMID_DIALOG;

    public static int GetResult() => dialogResult_;
    public void SetDrawBG(bool draw) => bgDraw_ = draw;

    /// <param name="lineSpace">−1 to suit the message.</param>
    public void ResizeWindow(int windowW, int windowH, int lineSpace)
    {
        (windowSize_[0], windowSize_[1]) = (windowW, windowH);
        (messageSize_[0], messageSize_[1]) = (windowW - 16, windowH - GetChromeHeight());
        textLay_?.Dispose();
        textLay_ = new TextLayout();
        textLay_.SetSize(messageSize_[0], messageSize_[1]);
        textLay_.SetLineSpace(lineSpace == -1 ? GetLineSpace(CountLines()) : lineSpace);
        textLay_.SetColor(textColor_);
        textLay_.SetText(message_);
        textLay_.Flush();
    }

    public void Decide(int select) => Decide();
    public void Decide() => End(buttonResults_[Math.Clamp(select_, 0, buttonResults_.Length - 1)]);
    public void Back() => End(Cancelled);

    void End(int result)
    {
        result_ = dialogResult_ = result;
        end_ = true;
    }

    public override bool Init()
    {
        base.Init();
        select_ = 0;
        SetSoftLabel("", BackLabel, null, null);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (end_)
            return Pop();
        int count = buttonTexts_.Length;
        if (count > 1)
        {
            if (canvas_!.CheckKeyRepeat(cmdsVertical_ ? Canvas.KEY_UP : Canvas.KEY_LEFT))
                select_ = (select_ + count - 1) % count;
            if (canvas_.CheckKeyRepeat(cmdsVertical_ ? Canvas.KEY_DOWN : Canvas.KEY_RIGHT))
                select_ = (select_ + 1) % count;
        }
        if (canvas_!.CheckKeyPulse(Canvas.KEY_SELECT))
            Decide();
        else if (IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
            Back();
        return true;
    }

    /// <summary>The back key answers like the soft key.</summary>
    public override bool ProcessBackKey()
    {
        Back();
        return true;
    }

    public override bool Finish()
    {
        base.Finish();
        textLay_?.Dispose();
        textLay_ = null;
        Dialog.Current?.Finish();
        return true;
    }
}
