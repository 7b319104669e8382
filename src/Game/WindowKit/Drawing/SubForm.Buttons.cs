namespace Town;

/// <summary>Buttons. Each answers to touches when it is given a touch id.</summary>
public partial class SubForm
{
    const int ButtonWidth = 100;
    const int ButtonHeight = 24;
    const int ButtonSeb = 32;
    const int WholeButton = 3;
    const int ButtonFlashSeb = 147;
    const int CoinSeb = 55;
    const int CancelSize = 22;
    const int CancelMargin = 20;
    const int LabelMargin = 3;
    const int StripSeb = 172;
    const int StripDigits = 78;

    static readonly int buttonDark_ = Graphics.GetColorOfRGB(50, 50, 50);
    static readonly int buttonLight_ = Graphics.GetColorOfRGB(215, 215, 215);
    static readonly int plainButtonLine_ = Graphics.GetColorOfRGB(60, 236, 129);
    static readonly int plainButtonTop_ = Graphics.GetColorOfRGB(200, 249, 219);
    static readonly int plainButtonBottom_ = Graphics.GetColorOfRGB(144, 244, 183);

    /// <summary>An empty button of the usual size.</summary>
    public static void DrawButtonBase(Graphics g, int x, int y, int w)
    {
        if (AppData.GetInstance().resCom_ is { } common)
        {
            common.DrawSebEx(g, x, y, ButtonSeb, WholeButton);
            return;
        }
        FillCaption(g, x, y, ButtonWidth, ButtonHeight, plainButtonLine_);
        FillGradientRect(g, x + 1, y + 1, ButtonWidth - 2, ButtonHeight - 2, plainButtonTop_, plainButtonBottom_, 0);
    }

    /// <summary>The usual button. Icons in its label stand at the left end, its words at the right end of one centred line.</summary>
    public static void DrawButton(Graphics g, string str, int x, int y, int w, int touchId, int touchValue, TouchOption? touchOption)
    {
        DrawButtonBase(g, x, y, w);
        int width = Lib.StringWidth(g, str) + 4, centre = x + (w / 2), middle = y + (ButtonHeight / 2);
        var label = ButtonLabel.Of(str);
        if (label.Tags.Length > 0)
        {
            g.SetColor(buttonDark_);
            g.DrawString2(label.Tags, centre - (width / 2), middle, Graphics.ANCHOR_MIDDLE);
        }
        g.SetColor(buttonLight_);
        g.DrawStringBold2(label.Words, centre + (width / 2), middle, buttonDark_, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_MIDDLE);
        AddButtonTouch(g, touchId, x, y, w, ButtonHeight, touchValue, touchOption);
    }

    /// <summary>A button of any sprite. The label is fitted into it.</summary>
    /// <param name="textOffset">What an icon at the left takes of its width.</param>
    /// <param name="fontsize">0 keeps the current size.</param>
    public void _DrawButton(
        Graphics g, string str, int x, int y, int res, int seb, int color, int touchId, int touchValue, TouchOption? touchOption, int frame, int textOffset, int fontsize)
    {
        if (!DrawButtonSprite(g, x, y, res, seb, frame, out int w, out int h))
            return;
        g.SetColor(buttonDark_);
        if (fontsize != 0)
            g.PushFont(fontsize);
        int left = x + textOffset + LabelMargin, width = w - textOffset - (2 * LabelMargin);
        if (Language.Japanese() && !str.Contains('<'))
        {
            // Without spaces it would break within a word.
            g.SetColor(color);
            g.DrawText(str, left, y + (h / 2), width, CentreMiddle);
        }
        else
        {
            TextLayout.Draw(g, str, left, y + 4, width, h - 8, color, 2, CentreMiddle, false);
        }
        if (fontsize != 0)
            g.PopFont();
        AddButtonTouch(g, touchId, x, y, w, h, touchValue, touchOption);
    }

    public void DrawButton2(Graphics g, string str, int x, int y, int seb, int color, int touchId, int touchValue, TouchOption? touchOption) =>
        _DrawButton(g, str, x, y, AppData.RSRES_COM, seb, color, touchId, touchValue, touchOption, 0, 0, 0);

    public void DrawButton3(
        Graphics g, string str, int x, int y, int seb, int color, int touchId, int touchValue, TouchOption? touchOption, int textOffset, int fontsize) =>
        _DrawButton(g, str, x, y, AppData.RSRES_COM2, seb, color, touchId, touchValue, touchOption, 0, textOffset, fontsize);

    public void DrawButton4(Graphics g, string str, int x, int y, int res, int seb, int frame, int color, int touchId, int touchValue, TouchOption? touchOption) =>
        _DrawButton(g, str, x, y, res, seb, color, touchId, touchValue, touchOption, frame, 4, 0);

    /// <summary>The wide button below a window: an item, how many there are, and what it is good for.</summary>
    public void DrawItemStrip(Graphics g, string label, ItemData? item, string count, int keyId)
    {
        // Over the window's lower edge where the screen ends there.
        int y = Math.Min(apdat_.IsPortrait() ? 222 : 218, view_.GetGameHeight() - (int)g.GetOriginY() - ButtonHeight);
        DrawButton3(g, label, 23, y, StripSeb, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | keyId, TouchOption.Create().Margin(10, 10, 10, 10), 45, 10);
        if (item == null)
            return;
        apdat_.DrawItemIcon(g, item.resNum, 31, y, LeftTop, 100);
        apdat_.DrawNumImage(g, count, StripDigits, 57, y + 8, Graphics.ANCHOR_LEFT, true, 100);
    }

    /// <summary>With the label low in the sprite, under its picture.</summary>
    /// <param name="color">Around the letters.</param>
    /// <param name="color2">Of the letters.</param>
    public void DrawButton5(
        Graphics g, string str, int x, int y, int res, int seb, int frame, int color, int color2, int touchId, int touchValue, TouchOption? touchOption)
    {
        if (!DrawButtonSprite(g, x, y, res, seb, frame, out int w, out int h))
            return;
        g.SetColor(color2);
        g.DrawStringBold(str, x + (w / 2) + 1, y + (h / 2) + 8, color, CentreMiddle);
        AddButtonTouch(g, touchId, x, y, w, h, touchValue, touchOption);
    }

    bool DrawButtonSprite(Graphics g, int x, int y, int res, int seb, int frame, out int w, out int h)
    {
        w = h = 0;
        if (apdat_.GetResourceManager(res) is not { } folder || SpritePart.FindSeb(folder, seb) is not { } sprite
            || sprite.GetSprite(SpritePart.Wrap(sprite, frame), 0) is not { } part)
        {
            return false;
        }
        (w, h) = (part[Seb.SP_W], part[Seb.SP_H]);
        folder.DrawSebEx(g, x, y, seb, frame);
        return true;
    }

    static void AddButtonTouch(Graphics g, int id, int x, int y, int w, int h, int value, TouchOption? option)
    {
        if (id != 0)
            GameView.AddTouch(g, id, x, y, w, h, value, option);
    }

    /// <summary>A button with a price in diamonds before its label.</summary>
    public void DrawCoinButton(Graphics g, string str, int coinNum, int x, int y, int touchId, int touchValue)
    {
        const int end = 2, middle = 90;
        if (SpritePart.FindSeb(apdat_.resCom_, ButtonSeb) is { } button)
        {
            apdat_.DrawSeb(g, x, y, AppData.RSRES_COM, ButtonSeb, 0, -1, -1);
            apdat_.DrawSebScale(g, x + end, y, button, 1, middle, ButtonHeight);
            apdat_.DrawSeb(g, x + end + middle, y, AppData.RSRES_COM, ButtonSeb, 2, -1, -1);
        }
        apdat_.DrawSeb(g, x + 5, y + 4, AppData.RSRES_COM, CoinSeb, 0, -1, -1);
        apdat_.DrawNumImage(g, coinNum, AppData.RESCOM_SEB_NUM_BLUE, x + 17, y + 12, Graphics.ANCHOR_LEFT, false, 100);
        g.SetColor(buttonDark_);
        g.DrawStringBold(str, x + 60, y + 12, buttonLight_, CentreMiddle);
        AddButtonTouch(g, touchId, x, y, middle + (2 * end), ButtonHeight, touchValue, null);
    }

    /// <summary>A cross that clicks a key.</summary>
    public void DrawCancelButton(Graphics g, int x, int y, int key)
    {
        apdat_.resCom_?.DrawSebEx(g, x, y, AppData.RESCOM_SEB_CANCEL_BUTTON, 0);
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x, y, CancelSize, CancelSize, GameView.VALUE_KEY | key,
            TouchOption.Create().Margin(CancelMargin, CancelMargin, CancelMargin, CancelMargin));
    }

    /// <summary>A button that flashes when it is pressed and clicks the keys of a mask.</summary>
    public void DrawTextButton(Graphics g, string text, int x, int y, int key)
    {
        DrawButtonBase(g, x, y, ButtonWidth);
        g.SetColor(AppData.ColorBlack);
        g.DrawStringBold(text, x + (ButtonWidth / 2), y + (ButtonHeight / 2), buttonLight_, CentreMiddle);
        GameView.AddButton(g, 0, x, y, ButtonWidth, ButtonHeight, AppData.RSRES_COM, ButtonFlashSeb, 0, 0, key);
    }
}
