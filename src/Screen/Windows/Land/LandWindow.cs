namespace Town;

/// <summary>What the windows about an area have in common: its name, its condition and its challenge.</summary>
public abstract class LandWindow : WindowKind
{
    protected const int Centre = Graphics.ANCHOR_CENTER;
    protected const int CentreMiddle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    const int TaskBoardSeb = 204, FulfilledSeb = 115;
    static readonly int band_ = Graphics.GetColorOfRGB(0xDC, 0xF0, 0xF8), pavement_ = Graphics.GetColorOfRGB(0xD8, 0xC8, 0xAC);

    protected GroupAreaData? Area => GroupAreaData.GetDataForGroupId(Form.value1_);

    /// <summary>The name, the street and the condition. Whatever else the window shows stands on it.</summary>
    protected void DrawHead(Graphics g, GroupAreaData area, bool marks)
    {
        g.DrawString(AppData.LT(area.name), 120, 32, Centre, AppData.DEF_COLOR_BLACK);
        SubForm.DrawWndBox(g, 3);
        DrawCondition(g, area, marks);
    }

    void DrawCondition(Graphics g, GroupAreaData area, bool marks)
    {
        // The street fills the box: sky above its picture, pavement below.
        g.FillRect(16, 48, 208, 22, band_);
        g.FillRect(16, 162, 208, 26, pavement_);
        Game.DrawSeb(g, 16, 70, AppData.RSRES_GAME, StreetBackdrop, 0, -1, -1);
        if (area.condType == GroupAreaData.TYPE_COND_NONE)
            return;
        Plate.Draw(g, 20, 73, 200, 24, band_);
        g.DrawString(AppData.LT("条件:"), 67, 80, Graphics.ANCHOR_LEFT, AppData.ColorBlue);
        if (area.condType == GroupAreaData.TYPE_COND_RANK)
            g.DrawString(Language.LT("ランク <0>", area.condVal)!, 101, 80, Graphics.ANCHOR_LEFT, AppData.DEF_COLOR_BLACK);
        if (marks && AreaGroupSystem.MeetsCondition(area))
            Game.DrawSeb(g, 13, 68, AppData.RSRES_GAME, FulfilledSeb, 0, -1, -1);
    }

    protected void DrawChallenge(Graphics g, GroupAreaData area)
    {
        Game.DrawSeb(g, 39, 99, AppData.RSRES_GAME, TaskBoardSeb, 0, -1, -1);
        g.PushFont(10);
        g.DrawString(AppData.LT("挑戦内容"), 119, 105, Centre, AppData.ColorYellow);
        g.DrawString(Language.LT("ｹﾞｰﾑ時間 <0>ヵ月以内に", area.challengeLimit)!, 119, 121, Centre, AppData.ColorWhite);
        TextLayout.Draw(g, Language.LT("新ｴﾘｱ内で <0>獲得", Game.CreateItemText(area.GetChallengeTermItemId(), area.challengeTermValue, true))!, 39, 134, 160, 16,
            AppData.ColorWhite, 2, CentreMiddle, false);
        g.PopFont();
        DrawFigures(g);
        // What is at stake has to be read, also on the pavement.
        g.FillRect(16, 162, 208, 26, Plate.Cream);
        g.PushFont(9);
        g.DrawString(AppData.LT("成功すると土地が正式に手に入ります。"), 120, 164, Centre, AppData.ColorGray);
        g.DrawString(AppData.LT("失敗すると設置したものが消滅します。"), 120, 177, Centre, AppData.ColorGray);
        g.PopFont();
    }

    protected void DrawFigures(Graphics g) => Form.DrawSideCharas(g, 119, 154, 174, 38, Form.frame_, 37, 28);
}
