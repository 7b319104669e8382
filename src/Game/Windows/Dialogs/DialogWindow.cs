/*
 * Runs a dialog from the fields that MakeDialog set on the form. Init translates the texts and
 * lays out the message once, Update turns keys into a result, and Close stores that in result_ for
 * the opener before the form starts closing.
 */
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

    /// <summary>
    /// Has to be set before Init, which lays out the message with it; a later change reaches only
    /// what Draw writes directly.
    /// </summary>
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
        message_.SetFontSize(FontSize);
        message_.SetColor(Game.resCom_ == null ? AppData.ColorBlack : AppData.ColorWhite);
        message_.SetLineSpace(LineSpace);
        message_.SetAnchor(Middle);
        message_.SetTextFormat(true);
        message_.SetText(text_);
        message_.Flush();
    }

    public override void Update()
    {
        frame_++;
        if (OnlyButtonsClose)
            Form.SetSoftLabel(0, 0, -1, -1);
        // Keys that the buttons have used must not also confirm or cancel in the same update.
        if (buttons_?.TakeKeys(Keys) == true)
            return;
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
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
        // The first button clears all forms, yet the result is -1 for either button.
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
