namespace Town;

// What a notice says, and where it is touched to go on.
public sealed partial class EventWindow
{
    const int ButtonX = 71, ButtonY = 190;
    const int GeneralButtonSeb = 166;
    const int Select = GameView.VALUE_KEY | Canvas.KEYID_SELECT;

    static readonly int showText_ = Graphics.GetColorOfRGB(30, 30, 30);
    static readonly string[] dots_ = ["", ".", "..", "..."];

    string using_ = "";

    void DrawText(Graphics g, int x, int y)
    {
        switch (Form.eventType_)
        {
            case SubForm.EVENT_NEW_BUILDING:
                DrawText(g, x + 4, y + 111, 38, AppData.ColorBlack);
                DrawPrompt(g, x + 212, y + 141);
                break;
            case SubForm.EVENT_USE_ITEM or SubForm.EVENT_LOT_ITEM:
                DrawShowText(g, x, y);
                break;
            case SubForm.EVENT_CHARA_PARAMETER_UP:
                TextLayout.Draw(g, Form.eventText_, x, y + 93, 208, 47, AppData.ColorBlack, 4, Middle, false);
                GameView.AddTouch(GameView.ID_DLGCMD);
                break;
            case var _ when Background == SubForm.RESEVENT_SEB_BG_NORMAL_00:
                // This panel lies lower: the text stands in its box.
                DrawText(g, x + 4, y + 93, 46, AppData.ColorBlue);
                DrawPrompt(g, x + 188, y + 124);
                break;
            default:
                DrawText(g, x + 4, y + 119, 64, AppData.ColorBlue);
                DrawPrompt(g, x + 212, y + 175);
                break;
        }
    }

    /// <summary>The panels differ in width: the text never leaves the window.</summary>
    void DrawText(Graphics g, int x, int y, int h, int color) =>
        TextLayout.Draw(g, Form.eventText_, x, y, Math.Min(224, Form.winW_ - (2 * x)), h, color, 4, Middle, false);

    /// <summary>A touch hurries the text; when it is there, a touch goes on.</summary>
    void DrawPrompt(Graphics g, int x, int y)
    {
        if (step_ < SubForm.EventTextWipeLength)
        {
            GameView.AddTouch(GameView.ID_KEYPRESS);
            return;
        }
        Game.DrawSeb(g, Math.Min(x, Form.winW_ - 24), y, AppData.RSRES_COM, Prompt, Form.loopCounter_, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    void DrawShowText(Graphics g, int x, int y)
    {
        if (step_ < ShowResult)
        {
            TextLayout.Draw(g, using_, 70, y + 98, 205 - 70, 40, showText_, 6, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_MIDDLE, false);
            int width = Lib.StringWidth(g, using_);
            TextLayout.Draw(g, dots_[step_ % 24 / 6], 70 + width, y + 98, 40, 40, showText_, 6, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_MIDDLE, false);
            return;
        }
        g.PushClip(x + 5, y + 98, 205, Math.Clamp((2 * step_) - 140, 0, 40));
        TextLayout.Draw(g, Form.eventText_, x + 5, y + 98, 205, 40, showText_, 6, Middle, false);
        g.PopClip();
        if (step_ > 110)
            DrawCloseButton(g, "決定");
    }

    void DrawCloseButton(Graphics g, string label) =>
        SubForm.DrawButton(g, AppData.LT(label), ButtonX, ButtonY, SubForm.DialogButtonW, GameView.ID_KEYCLICK, Select, TouchOption.Create().Margin(10, 10, 10, 10));
}
