namespace VeltaLibrary;

/// <summary>The library's message box: the platform's, which blocks, or a screen on the form stack, which answers later.</summary>
public class Dialog
{
    public const int DIALOG_INFO = 0;
    public const int DIALOG_WARNING = 1;
    public const int DIALOG_ERROR = 2;
    public const int DIALOG_YESNO = 3;
    public const int DIALOG_YESNOCANCEL = 4;

    public const int BUTTON_OK = 1;
    public const int BUTTON_CANCEL = 2;
    public const int BUTTON_YES = 4;
    public const int BUTTON_NO = 8;

    public delegate void OnFinishMethod(int result);

    static Dialog? current_;

    readonly int type_;
    readonly string title_;
    string msg_ = "";
    string[]? cmds_;
    string? url_;
    int background_ = unchecked((int)0xFF000000);
    int result_;
    OnFinishMethod? onFinishMethod_;

    public Dialog(int type, string? title)
    {
        type_ = type;
        title_ = Language.TranslateText(title ?? "", true) ?? "";
    }

    /// <summary>The dialog being shown on the form stack.</summary>
    public static Dialog? Current => current_;

    /// <summary>The message; after a TAB may follow an address that opens on OK or yes.</summary>
    public void SetText(string? msg)
    {
        string[] parts = (msg ?? "").Split('\t');
        msg_ = (Language.TranslateText(parts[0], true) ?? "").Replace("<br>", "\n");
        url_ = parts.Length > 1 ? parts[1] : null;
    }

    public void SetButtons(params string[]? labels) => cmds_ = labels;
    public void SetBackground(int color) => background_ = color;
    public void SetSoftLabel(int key, string? label) { }
    public int Show() => ShowSelection();

    /// <summary>Blocks until the player has answered; -1 when the dialog opens on the form stack instead.</summary>
    public int ShowSelection()
    {
        if (!Config.GUI_DIALOG)
            return ShowPlatformDialog();
        onFinishMethod_ = null;
        Start();
        return -1;
    }

    public void Show(OnFinishMethod? onFinishMethod)
    {
        onFinishMethod_ = onFinishMethod;
        if (Config.GUI_DIALOG)
            Start();
        else
            onFinishMethod_?.Invoke(ShowPlatformDialog());
    }

    public void Start()
    {
        current_ = this;
        result_ = -1;
        DialogForm.Start(type_, title_, msg_, GetButtonText());
    }

    /// <summary>Called by the dialog screen when it closes.</summary>
    public void Finish()
    {
        result_ = DialogForm.GetResult();
        current_ = null;
        onFinishMethod_?.Invoke(result_);
        OpenAddress(result_);
    }

    int ShowPlatformDialog()
    {
        int result = VeltaPlugin.ShowDialog(type_, title_, msg_, GetButtonText());
        OpenAddress(result);
        // The key that closed the dialog must not reach the screen below.
        Canvas.GetInstance().ClearKeyBuffer();
        return result;
    }

    string? GetButtonText() => cmds_ is { Length: > 0 } ? string.Join(',', cmds_) : null;

    void OpenAddress(int result)
    {
        if (!string.IsNullOrEmpty(url_) && result is BUTTON_YES or BUTTON_OK)
            Canvas.OpenBrowser(url_!);
    }
}
