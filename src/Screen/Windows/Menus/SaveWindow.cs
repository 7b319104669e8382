namespace Town;

/// <summary>Saves the town while the player watches, and tells how it went.</summary>
[WindowKindOf(SubForm.TYPE_SAVE)]
public sealed class SaveWindow : WindowKind
{
    const int FontSize = 12;
    const int ButtonX = 65;
    const int ButtonY = 114;

    const int Opened = 0;
    const int Saving = 1;
    const int Done = 2;

    int saveState_;
    TextLayout? message_;

    public override void Init()
    {
        saveState_ = Opened;
        if (GameForm.IsNetMode())
        {
            Form.PopAtOnce();
            return;
        }
        // Nobody leaves before the answer is there.
        Form.SetSoftLabel(0, 0, -1, -1);
        message_ = new TextLayout();
        message_.SetSize(SubForm.DialogBoxWidth, SubForm.DialogBoxHeight);
        message_.SetFontSize(FontSize);
        message_.SetLineSpace(6);
        message_.SetColor(AppData.ColorWhite);
        message_.SetAnchor(Middle);
        Tell(Language.LT("ゲームセーブ中"));
    }

    void Tell(string text)
    {
        Form.text_ = text;
        message_!.SetText(text);
        message_.Flush();
    }

    public override void Update()
    {
        switch (saveState_)
        {
            case Opened:
                saveState_ = Saving;
                break;

            case Saving:
                Tell(SavedGame.TrySave(Game) ?? Language.LT("ゲームセーブ完了"));
                Form.SetSoftLabel(0, AppData.SOFT_MODORU, -1, -1);
                saveState_ = Done;
                break;

            case Done when Keys.CheckKeyPulse(Canvas.KEY_SELECT):
                Form.Pop();
                break;
        }
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, Language.LT("セーブ"), saveState_ == Done ? AppData.WINDOW_FLAG_CANCEL_BUTTON : 0, 0))
            return;
        message_?.Draw(g, 8, 33);
        if (saveState_ != Done)
            return;
        SubForm.DrawButton(g, Language.LT("了解"), ButtonX, ButtonY, SubForm.DialogButtonW, 0, 0, null);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    public override void Finish()
    {
        message_?.Dispose();
        message_ = null;
    }
}
