namespace VeltaLibrary;

/// <summary>A question for a text: a label, a text box and two buttons. While one is open, no form is updated.</summary>
public abstract class FepPanel
{
    public const int SOFT_KEY_1 = 0;
    public const int SOFT_KEY_2 = 1;
    public const int BUTTON_PRESSED = 1;
    public const int SELECTION_CHANGED = 2;
    public const int TEXT_CHANGED = 3;

    public static FepPanel? current_;

    protected Label? label_;
    protected TextBox? text_;
    protected Button? btn1_;
    protected Button? btn2_;

    /// <summary>The panel that is open while the game's frames go on.</summary>
    public static FepPanel? Current => current_;

    public abstract void ComponentAction(Component? component, int type, int param);

    /// <summary>The first button confirms, the second gives up.</summary>
    public void Add(Component component)
    {
        switch (component)
        {
            case Label label:
                label_ = label;
                break;
            case TextBox text:
                text_ = text;
                break;
            case Button button when btn1_ == null:
                btn1_ = button;
                break;
            case Button button:
                btn2_ = button;
                break;
        }
    }

    /// <summary>Asks and waits for the answer.</summary>
    public void Show() =>
        Take(VeltaPlugin.ShowFepPanel(label_?.text_, text_?.text_, text_?.mode_ ?? 0, btn1_?.label_, btn2_?.label_, text_?.maxLength_ ?? 0));

    /// <summary>Asks; the answer comes in a later frame.</summary>
    public void Start()
    {
        current_ = this;
        VeltaPlugin.StartFepPanel(label_?.text_, text_?.text_, text_?.mode_ ?? 0, btn1_?.label_, btn2_?.label_, text_?.maxLength_ ?? 0);
    }

    /// <summary>Once a frame.</summary>
    /// <returns>True when the answer was there.</returns>
    public bool Update()
    {
        if (!VeltaPlugin.IsFepPanelFinish())
            return false;
        current_ = null;
        Take(VeltaPlugin.GetFepPanelResult());
        return true;
    }

    void Take(string?[]? answer)
    {
        bool isConfirmed = answer is [not null, ..];
        if (isConfirmed && text_ != null)
            text_.text_ = answer![1] ?? "";
        ComponentAction(isConfirmed ? btn1_ : btn2_, BUTTON_PRESSED, 0);
    }

    /// <summary>The length in half-width characters.</summary>
    public static int GetStringLength(string s) => s.Sum(c => IsSimpleChara(c) ? 1 : 2);

    public static bool IsSimpleChara(char c) => c is >= ' ' and <= '~' or >= '\uFF61' and <= '\uFF9F';
}
