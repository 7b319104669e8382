namespace VeltaLibrary;

public partial class DialogForm
{
    const int FrameMargin = 8;
    const int TitleLayer = 9;
    const int ButtonFrame = 1;
    const int SelectedFrame = 2;
    const int Centre = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    static readonly int textColor_ = Graphics.GetColorOfRGB(44, 21, 10);
    static readonly int titleColor_ = Graphics.GetColorOfRGB(250, 250, 225);
    static readonly int selectedColor_ = Graphics.GetColorOfRGB(48, 181, 236);

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        if (end_ || textLay_ == null)
            return;
        g.PushOrigin(0, 0, false);
        var (width, height) = GetScreenSize();
        if (bgDraw_)
        {
            g.SetColor(0, 0, 0, 192);
            g.FillRect(0, 0, width, height);
        }
        int x = width / 2 - windowSize_[0] / 2, y = height / 2 - windowSize_[1] / 2;
        DrawWindow(g, x, y, windowSize_[0], windowSize_[1]);
        g.DrawString(title_, width / 2, y + 5, Graphics.ANCHOR_CENTER, titleColor_);
        textLay_.Draw(g, x + 8, y + 31);
        for (int i = 0; i < buttonTexts_.Length; i++)
            DrawButton(g, x, y, i);
        if (buttonTexts_.Length == 1)
            AddTouch(ID_DLGCMD, 0, 0, width, height, null);
        g.PopOrigin();
    }

    /// <summary>The library's window with its title bar.</summary>
    internal static void DrawWindow(Graphics g, int x, int y, int width, int height)
    {
        Veltalib.Window?.DrawRectLayer(g, x - FrameMargin, y - FrameMargin, width + 2 * FrameMargin, height + 2 * FrameMargin, 0, 0);
        Veltalib.Window?.DrawHorizontalLayer(g, x, y, width, 0, TitleLayer);
    }

    void DrawButton(Graphics g, int x, int y, int i)
    {
        int count = buttonTexts_.Length, step = buttonWidth_ + BUTTON_PADING;
        int bx = x + (windowSize_[0] - buttonWidth_) / 2, by;
        if (cmdsVertical_)
        {
            by = y + windowSize_[1] + 1 - BUTTON_H * count + BUTTON_H * i;
        }
        else
        {
            bx += step * i - (count - 1) * step / 2;
            by = y + windowSize_[1] - 20;
        }
        bool isSelected = i == select_;
        Veltalib.Window?.DrawHorizontalLayer(g, bx, by, buttonWidth_, isSelected ? SelectedFrame : ButtonFrame, 0);
        TextLayout.Draw(g, buttonTexts_[i], bx, by, buttonWidth_, 16, isSelected ? selectedColor_ : textColor_, 6, Centre, false);
        if (count == 1)
            return;
        int value = VALUE_SELECT | i;
        if (!cmdsVertical_)
            AddTouch(ID_DLGCMD, bx, by - 12, buttonWidth_, 40, value, null);
        else if (i == 0)
            AddTouch(ID_DLGCMD, bx, by - 14, buttonWidth_, 33, value, null);
        else
            AddTouch(ID_DLGCMD, bx, by - 2, buttonWidth_, i == count - 1 ? 33 : BUTTON_H, value, null);
    }
}
