/*
 * Draws a dialog: frame and title, then a body chosen by dialogType_, then the buttons. Most types
 * show labelled buttons through DialogButtonsRender, while two draw prices through
 * DrawPriceButtons. Both ways end in AddButtonTouches, which steps from FirstButtonX by
 * ButtonPitch exactly as the drawing does, so pictures and touch areas stay aligned only while all
 * of them change together. Init has to run first, as it fills the texts and buttons used here.
 */
namespace Town;

// What the types of dialogs show between title and buttons.
public sealed partial class DialogWindow
{
    const int CentreMiddle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    const int BodyX = 8;
    const int BodyY = 33;
    const int ButtonY = 114;
    const int ButtonPitch = 116;
    const int ButtonGap = 16;
    const int ButtonTouchWidth = 100;
    const int NoteFontSize = 9;
    const int NoteY = 32;
    const int SidePadding = 176;

    const int WaitingGuide = 38;
    const int SpeedGuide = 39;
    const int SadGuide = 91;
    const int GuideImage = 34;
    const int OtherGuideImage = 28;

    const int Money = 0;
    const int Diamonds = 1;

    /// <summary>
    /// Only an int in arg_ counts as a price; null or any other type gives 0.
    /// </summary>
    int Price => Form.arg_ is int price ? price : 0;

    /// <summary>
    /// Centres the row: each button takes a pitch of 116, but the last needs no gap after it. In a
    /// window 240 wide two buttons start at (240 - 232 + 16) / 2 = 12.
    /// </summary>
    int FirstButtonX => (Form.winW_ - (buttons_.Length * ButtonPitch) + ButtonGap) / 2;

    public override void Draw(Graphics g)
    {
        // Without a drawn window the buttons get no touch areas either.
        if (!Form.DrawWindow(g, title_, AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        g.PushFont(FontSize);
        DrawBody(g, BodyX, BodyY);
        g.PopFont();
    }

    void DrawBody(Graphics g, int x, int y)
    {
        switch (Form.dialogType_)
        {
            case SubForm.DIALOG_CONSTRUCT_END:
                // This type and the next return instead of breaking, because they have drawn price
                // buttons and added their touches already. Going on would draw labels over the
                // prices and add the touches twice.
                DialogConstructionEndRender(g, x, y);
                return;

            case SubForm.DIALOG_INDUSTRY_DISCOVER:
                DialogIndustryDiscoverRender(g, x, y);
                return;

            case SubForm.DIALOG_HIGH_SPEED_MODE:
                DialogTextRender(g, x, y);
                DialogSpeedUpRender(g, x, y);
                break;

            case SubForm.DIALOG_TOWN_BATTLE_RETRY:
                DialogTextRender(g, x, y);
                DialogTownBattleRetryRender(g, x, y);
                break;

            case SubForm.DIALOG_CONSTRUCT_MAX:
                DialogConstructionMaxRender(g, x, y);
                break;

            case SubForm.DIALOG_DAILY_BUY_MAX:
                DialogDailyBuyMaxRender(g, x, y);
                break;

            case SubForm.DIALOG_FRIEND_RANKING_ERROR:
                DialogFriendRankingError(g, x, y);
                break;

            default:
                DialogTextRender(g, x, y);
                break;
        }
        DialogButtonsRender(g);
    }

    void DialogTextRender(Graphics g, int x, int y) => message_?.Draw(g, x, y);

    void DialogButtonsRender(Graphics g)
    {
        int x = FirstButtonX;
        foreach (var button in buttons_)
        {
            // A negative number marks a plain button; a price of 0 still gets the coin button.
            if (button.Coins >= 0)
                Form.DrawCoinButton(g, button.Label, button.Coins, x, ButtonY, 0, 0);
            else
                SubForm.DrawButton(g, button.Label, x, ButtonY, SubForm.DialogButtonW, 0, 0, null);
            x += ButtonPitch;
        }
        AddButtonTouches(g);
    }

    void AddButtonTouches(Graphics g)
    {
        // One touch command replaces the areas of the single buttons, and no cursor is drawn.
        if (touchAnywhere_)
        {
            GameView.AddTouch(GameView.ID_DLGCMD);
            return;
        }
        int x = FirstButtonX;
        for (int i = 0; i < buttons_.Length; i++, x += ButtonPitch)
        {
            if (showsCursor_ && i == Form.select_)
                Form.DrawCursorRect(g, x, ButtonY, ButtonTouchWidth, SubForm.DialogButtonH);
            // The kind of value sits in the upper bits and the button's index in the low 16, the
            // split that SubForm masks apart.
            GameView.AddTouch(g, GameView.ID_DLGSEL, x, ButtonY, ButtonTouchWidth, SubForm.DialogButtonH, GameView.VALUE_SELECT | i);
        }
    }

    /// <summary>Two ways to pay in place of labels.</summary>
    void DrawPriceButtons(Graphics g)
    {
        int x = FirstButtonX;
        for (int i = 0; i < buttons_.Length; i++, x += ButtonPitch)
        {
            SubForm.DrawButtonBase(g, x, ButtonY, SubForm.DialogButtonW);
            // Price is in diamonds: the first button shows it converted to money, the second as it
            // is. Labels are ignored here, and a third button would be an empty base that still
            // takes touches.
            if (i == 0)
                DrawAmount(g, Money, MapChipData.CalcConstructEndMoney(Price), x + 42, ButtonY, Graphics.ANCHOR_CENTER);
            else if (i == 1)
                DrawAmount(g, Diamonds, Price, x + 40, ButtonY, Graphics.ANCHOR_CENTER);
        }
        AddButtonTouches(g);
    }

    void DrawAmount(Graphics g, int item, int amount, int x, int y, int anchor) =>
        Game.DrawItemAmount(g, item, amount, x, y, anchor, AppData.RESCOM_SEB_NUM_BLUE, false);

    static void DrawText(Graphics g, string text, int x, int y)
    {
        g.SetColor(AppData.DEF_COLOR_WHITE);
        Lib.DrawString2(g, text, x, y, SubForm.DialogBoxWidth, SubForm.DialogBoxHeight, CentreMiddle, 10);
    }

    /// <summary>Small, below the text.</summary>
    static void DrawNote(Graphics g, string text, int x, int y)
    {
        // The small font has to be popped again, since the buttons are drawn afterwards in the
        // dialog's own font.
        g.PushFont(NoteFontSize);
        DrawText(g, text, x, y + NoteY);
        g.PopFont();
    }

    void DialogSpeedUpRender(Graphics g, int x, int y) => Game.DrawChara(g, x + 194, y + 71, SpeedGuide, Form.loopCounter_, GuideImage, 100);

    void DialogTownBattleRetryRender(Graphics g, int x, int y)
    {
        Game.DrawChara(g, x + 20, y + 71, SadGuide, Form.loopCounter_, OtherGuideImage, 100);
        Game.DrawChara(g, x + 194, y + 71, SadGuide, Form.loopCounter_, GuideImage, 100);
    }

    void DialogConstructionEndRender(Graphics g, int x, int y)
    {
        DrawText(g, text_, x, y - 5);
        DrawPriceButtons(g);
        // Uses frame_, which stands still until the window has opened, whereas the other guides
        // follow loopCounter_ and move from the start. With two buttons, 107 past the first one's
        // left edge is about the middle of the gap between them.
        Form.DrawSideCharas(g, FirstButtonX + 107, 108, SidePadding, WaitingGuide, frame_, GuideImage);
    }

    void DialogIndustryDiscoverRender(Graphics g, int x, int y)
    {
        DrawText(g, Language.LT("すぐ産業を発見しますか"), x, y - 5);
        DrawAmount(g, Diamonds, Price, x + 96, y + 48, 0);
        DrawPriceButtons(g);
    }

    void DialogConstructionMaxRender(Graphics g, int x, int y)
    {
        DrawText(g, text_, x, y - 5);
        DrawNote(g, Language.LT("※ﾗﾝｸが上がるとｼｮｯﾌﾟで軒数のばせるかも"), x, y);
    }

    void DialogDailyBuyMaxRender(Graphics g, int x, int y)
    {
        DrawText(g, text_, x, y - 5);
        // The price is only shown here; the labelled buttons follow from DrawBody.
        DrawAmount(g, Diamonds, Price, x + 84, y + 50, 0);
    }

    void DialogFriendRankingError(Graphics g, int x, int y)
    {
        DrawText(g, text_, x, y - 5);
        DrawNote(g, Language.LT("※やり直す場合は、アプリを一度終了します"), x, y);
    }
}
