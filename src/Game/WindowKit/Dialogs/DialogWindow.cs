namespace Town;

/// <summary>Asks the player to choose a button, or tells something that has only one.</summary>
[WindowKindOf(SubForm.TYPE_DIALOG)]
public sealed partial class DialogWindow : WindowKind
{
    public const int UsualFontSize = 12;

    const int LineSpace = 6;

    string title_ = "";
    string text_ = "";
    TextLayout? message_;
    DialogButtons? buttons_;
    int frame_;

    public int FontSize { get; set; } = UsualFontSize;
    public bool OnlyButtonsClose { get; set; }

    public override void Init()
    {
        frame_ = 0;
        title_ = Language.LT(Form.title_) ?? "";
        text_ = Language.LT(Form.text_) ?? "";
        buttons_ = new(Form, Form.selectButtons_ ?? []);
        message_ = new TextLayout();
        message_.SetSize(SubForm.DialogBoxWidth, SubForm.DialogBoxHeight);
        message_.SetColor(Game.resCom_ == null ? AppData.ColorBlack : AppData.ColorWhite);
        message_.SetLineSpace(LineSpace);
        message_.SetAnchor(Middle);
        message_.SetTextFormat(true);
        if (!Fits(FontSize) && !Fits(FontSize - 1))
            Fits(FontSize);
        message_.Flush();
    }

    /// <summary>Lays the text out. A letter too many is no reason for a line of its own: then it fits a little smaller.</summary>
    bool Fits(int fontSize)
    {
        message_!.SetFontSize(fontSize);
        message_.SetText(text_);
        int lines = text_.Split(["<br>", "\n"], StringSplitOptions.None).Length;
        // The text stands in the middle of its box, with as much room above as below.
        int height = (2 * message_.GetHeight()) - SubForm.DialogBoxHeight;
        return height <= lines * (message_.GetLineHeight() + LineSpace);
    }

    public override void Update()
    {
        frame_++;
        if (OnlyButtonsClose)
            Form.SetSoftLabel(0, 0, -1, -1);
        if (buttons_?.TakeKeys(Keys) == true)
            return;
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && buttons_?.TakesAnswer != false)
            Confirm();
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            Close(-1);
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
}
