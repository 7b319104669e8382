namespace Town;

/// <summary>The reward and the task of the challenge that is running.</summary>
[WindowKindOf(SubForm.TYPE_GROUP_AREA_INFO)]
public sealed class GroupAreaInfoWindow : LandWindow
{
    public override void Update() => Form.frame_++;

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("土地の取得挑戦中"), 0, 4) || Area is not { } area)
            return;
        DrawHead(g, area, marks: false);
        g.DrawString(AppData.LT("報酬"), 110, 54, Graphics.ANCHOR_RIGHT, AppData.DEF_COLOR_BLACK);
        if (area.bonusItemId >= 0)
            Game.DrawItemAmount(g, area.bonusItemId, area.bonusItemVal, 113, 49, Graphics.ANCHOR_LEFT, AppData.RESCOM_SEB_NUM_BLUE, false);
        if (area.challengeTermType != -1)
            DrawChallenge(g, area);
        else
            DrawFigures(g);
    }
}
