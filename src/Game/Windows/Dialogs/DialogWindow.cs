namespace Town;

/// <summary>Asks the player to choose a button, or tells something that has only one.</summary>
[WindowKindOf(SubForm.TYPE_DIALOG)]
public sealed partial class DialogWindow : WindowKind
{
    public const int UsualFontSize = 12;

    const string Understood = "了解";
    const int LineSpace = 6;

    string title_ = "";
    string text_ = "";
    TextLayout? message_;
    Button[] buttons_ = [];

    /// <summary>One button that only says "understood" need not be met.</summary>
    bool touchAnywhere_;

    /// <summary>Who chooses with the keys sees what is chosen.</summary>
    bool showsCursor_;

    int frame_;

    public int FontSize { get; set; } = UsualFontSize;
    public bool OnlyButtonsClose { get; set; }

    public override void Init()
    {
        frame_ = 0;
        showsCursor_ = false;
        var labels = Form.selectButtons_ ?? [];
        title_ = Language.LT(Form.title_) ?? "";
        text_ = Language.LT(Form.text_) ?? "";
        buttons_ = Array.ConvertAll(labels, label => new Button(label));
        touchAnywhere_ = labels is [var only] && only == Language.LT(Understood);
        message_ = new TextLayout();
        message_.SetSize(SubForm.DialogBoxWidth, SubForm.DialogBoxHeight);
        message_.SetFontSize(FontSize);
        message_.SetColor(Game.resCom_ == null ? AppData.ColorBlack : AppData.ColorWhite);
        message_.SetLineSpace(LineSpace);
        message_.SetAnchor(CentreMiddle);
        message_.SetText(text_);
        message_.Flush();
    }

    public override void Update()
    {
        frame_++;
        if (OnlyButtonsClose)
            Form.SetSoftLabel(0, 0, -1, -1);
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            MoveCursor(1);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            MoveCursor(-1);
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Confirm();
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            Close(-1);
    }

    void MoveCursor(int step)
    {
        int count = buttons_.Length;
        if (count == 0)
            return;
        Form.select_ = (Form.select_ + step + count) % count;
        showsCursor_ = count > 1;
    }

    void Confirm()
    {
        if (Form.dialogType_ != SubForm.DIALOG_FRIEND_RANKING_ERROR)
        {
            Close(Form.select_);
            return;
        }
        if (Form.select_ == 0)
            Form.formMan_.RemoveAllForms();
        Close(-1);
    }

    void Close(int result)
    {
        Form.result_ = result;
        Form.Pop();
    }

    public override void Finish()
    {
        message_?.Dispose();
        message_ = null;
    }

    /// <summary>A label, or a price in diamonds with one.</summary>
    readonly struct Button
    {
        const string CoinMark = "[c";

        public readonly string Label;

        /// <summary>−1 for a button without a price.</summary>
        public readonly int Coins = -1;

        public Button(string label)
        {
            int end = label.IndexOf(']');
            if (label.StartsWith(CoinMark, StringComparison.Ordinal) && end > 0 && int.TryParse(label.AsSpan(CoinMark.Length, end - CoinMark.Length), out int coins))
                (Coins, label) = (coins, label[(end + 1)..]);
            Label = Language.LT(label);
        }
    }
}
