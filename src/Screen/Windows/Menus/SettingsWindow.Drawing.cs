namespace Town;

public sealed partial class SettingsWindow
{
    const int Left = 10;
    const int Right = 212;
    const int Top = 34;
    const int RowHeight = 22;
    const int TouchLift = 6;
    const int MarkHeight = 14;
    const int ValueArrows = 8;
    const int HeadArrowY = 14;
    const int NameWidth = 52;
    const int LineMiddle = 6;

    static readonly int mark_ = Graphics.GetColorOfRGB(159, 189, 255);
    static readonly int ink_ = Graphics.GetColorOfRGB(30, 30, 30);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, Language.LT("設定"), AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        Form.DrawArrowLR(g, HeadArrowY, 84, 18, Graphics.ANCHOR_TOP, 25, 26, TouchOption.FLAG_MIN_PRIORITY, 1);
        int y = Top, first = Form.page_ * RowsOfPage;
        for (int row = first; row < SubForm.CONFIG_END && row < first + RowsOfPage; row++, y += RowHeight)
            DrawRow(g, row, y);
    }

    void DrawRow(Graphics g, int row, int y)
    {
        if (row == Form.select_)
            g.FillRect(Left + 9, y - 1, GetMarkWidth(row), MarkHeight, mark_);
        GameView.AddTouch(g, GameView.ID_KEYDOWN, -120, y - TouchLift, 170, RowHeight, GameView.VALUE_SELECT | row);
        g.SetColor(ink_);
        g.DrawText(Language.LT(IsLanguage(row) ? "言語" : SubForm.CONFIG_NAMES[row]), Left + 10, y + LineMiddle, NameWidth, Graphics.ANCHOR_MIDDLE);
        if (SubForm.CONFIG_VALUE_NAMES[row].Length == 0)
            DrawVolume(g, row, y);
        else
            DrawValues(g, row, y);
    }

    static int GetMarkWidth(int row) => !Language.Japanese() || row >= SubForm.CONFIG_BGM ? 56 : row == SubForm.CONFIG_ORIENTATION ? 50 : 38;

    void DrawVolume(Graphics g, int row, int y)
    {
        int value = SubForm.CONFIG_VALUES[row], select = GameView.VALUE_SELECT | row, top = y - TouchLift;
        g.SetColor(AppData.ColorBlack);
        g.DrawString2(NumberTexts.Of(GetValue(row)), Left + 63, y, Graphics.ANCHOR_RIGHT);
        GameView.AddTouch(g, GameView.ID_MINUS, Left + 40, top, 55, RowHeight, select, TouchOption.Create().ExtendValues(GameView.VALUE_KEY | Canvas.KEYID_LEFT));
        GameView.AddTouch(g, GameView.ID_PLUS, Right - 25, top, 240, RowHeight, select, TouchOption.Create().ExtendValues(GameView.VALUE_KEY | Canvas.KEYID_RIGHT));
        int x = Left + 100, width = Right - Left - 130;
        GameView.AddTouch(g, GameView.ID_TRACKBAR, x, top, width, RowHeight, value,
            TouchOption.Drag(x + g.GetOriginX(), 0, width, 0, SubForm.CONFIG_VALUE_MAX[row], 0, TouchOption.FLAG_MAX_PRIORITY).ExtendValues(select));
    }

    void DrawValues(Graphics g, int row, int y)
    {
        bool language = IsLanguage(row);
        string[] labels = SubForm.CONFIG_VALUE_NAMES[row];
        int count = language ? languages_.Length : labels.Length, chosen = GetValue(row), leastWidth = count > 2 ? 24 : 48;
        for (int i = 0; i < count; i++)
        {
            int[] cell = Game.GetEvenlyDivisionArea(Left + 75, Right - 5, 2, i, Math.Max(count, 2));
            int start = cell[0], end = cell[1], centre = (start + end) / 2;
            string label = language ? languages_[i][0] : Language.LT(labels[i]);
            if (i == chosen)
            {
                int width = Math.Clamp(Lib.StringWidth(g, label), leastWidth, Math.Max(leastWidth, end - start - 8));
                g.FillRect(centre - ((width + 4) / 2) - 1, y - 1, width + 6, MarkHeight, mark_);
            }
            g.SetColor(ink_);
            g.DrawText(label, start, y + LineMiddle, end - start, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE);

            int from = i == 0 ? Left + 40 : start - 2;
            int touched = i == count - 1 ? 240 : end + 2 - from;
            int value = language ? GameView.VALUE_FOCUS | i : MyFormBase.Tv(SubForm.CONFIG_VALUES[row], ToStored(row, i));
            GameView.AddTouch(g, GameView.ID_KEYDOWN, from, y - TouchLift, touched, RowHeight, value, TouchOption.Create().ExtendValues(GameView.VALUE_SELECT | row));
        }
        int drift = frame_ / 10;
        Game.DrawSeb(g, Left + 67 - drift, y, AppData.RSRES_COM, ValueArrows, 0, -1, 0);
        Game.DrawSeb(g, Right - 3 + drift, y, AppData.RSRES_COM, ValueArrows, 0, -1, 1);
    }
}
