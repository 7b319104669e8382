namespace VeltaLibrary;

public partial class DialogForm
{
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
        DrawStrip(g, bx, by, buttonWidth_, isSelected);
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
