namespace Town;

/// <summary>Asks for one text and closes. Who opened it reads the answer from its fields.</summary>
public sealed class KeyboardForm : MyFormBase
{
    public const int FORMID_KEYBOARD = 910;

    readonly string title_;
    readonly string text_;
    readonly int maxLength_;
    bool isAsked_;

    KeyboardForm(int inputId, string title, string text, int maxLength) : base(FORMID_KEYBOARD) =>
        (inputID_, title_, text_, maxLength_) = (inputId, title, text, maxLength);

    /// <summary>The caller's mark.</summary>
    public int inputID_ { get; }

    /// <summary>Null before the player has answered; the old text when he gave up.</summary>
    public string? resultText_ { get; private set; }

    /// <summary>The player has confirmed a text.</summary>
    public bool isChange_ { get; private set; }

    public static KeyboardForm MakeKeyboardForm(int inputId, string title, string text, int maxLength) => new(inputId, title, text, maxLength);

    public override bool Init()
    {
        base.Init();
        SetSoftLabel("", "", null, null);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (isAsked_)
            return true;
        isAsked_ = true;
        new InputPanel(title_, text_, maxLength_, TextBox.KANA, "").Show(canvas_, answer =>
        {
            (isChange_, resultText_) = (answer != null, answer ?? text_);
            Pop();
        });
        return true;
    }

    public override string ToString() => "KeyboardForm";
}
