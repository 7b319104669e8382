namespace VeltaLibrary;

/// <summary>The library's message box.</summary>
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

    public Dialog(int type, string? title) => throw new NotImplementedException();

    /// <summary>The dialog being shown on the form stack.</summary>
    public static Dialog? Current => throw new NotImplementedException();

    /// <summary>The message; after a TAB may follow an address that opens on OK or yes.</summary>
    public void SetText(string? msg) => throw new NotImplementedException();

    public void SetButtons(params string[]? labels) => throw new NotImplementedException();
    public void SetBackground(int color) => throw new NotImplementedException();
    public void SetSoftLabel(int key, string? label) { }
    public int Show() => ShowSelection();

    /// <summary>Blocks until the player has answered; -1 when the dialog opens on the form stack instead.</summary>
    public int ShowSelection() => throw new NotImplementedException();

    public void Show(OnFinishMethod? onFinishMethod) => throw new NotImplementedException();
    public void Start() => throw new NotImplementedException();

    /// <summary>Called by the dialog screen when it closes.</summary>
    public void Finish() => throw new NotImplementedException();
}
