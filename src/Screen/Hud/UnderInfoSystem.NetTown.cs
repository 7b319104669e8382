namespace Town;

// The row about a net town's next goal.
public sealed partial class UnderInfoSystem
{
    const int GoalHeight = 36, GoalInterval = 10;
    const int GoalGauge = 10, BarX = 35, BarY = 56, BarWidth = 200, BarHeight = 10;

    string goal_ = "", progress_ = "";
    int goalRate_;

    /// <summary>The first goal that is not reached yet, or how much was gathered after the last one.</summary>
    void UpdateGoal()
    {
        int next = Array.IndexOf(apdat_.getEventRewardComplete_, false);
        if (NetTownSystem.nowEvent?.GetCompleteCond(-1) is { } goals && Lib.CheckLength(goals, next) && goals[next] is [var goal, ..])
        {
            apdat_.netEventRewardAlert_ = apdat_.CheckTerm(goal, out long[] progress, false) ? 1 : 0;
            goal_ = apdat_.GetScriptText(goal, true);
            progress_ = $"{progress[0]}/{progress[1]}";
            goalRate_ = (int)Math.Clamp(progress[0] * 100 / Math.Max(1, progress[1]), 0, 100);
            return;
        }
        apdat_.netEventRewardAlert_ = 0;
        goal_ = AppData.LT("全部達成済み");
        progress_ = GameNetwork.evMapData is { } map ? Language.LT("<0>ﾎﾟｲﾝﾄ", map.point + (long)NetTownSystem.GetNetPoint())! : "";
        goalRate_ = 100;
    }

    void DrawNetTownGoalInfo(Graphics g, int x, int y)
    {
        GaugeSystem.DrawGauge(g, x, y, GoalGauge, 0, 100, false);
        int filled = BarWidth * goalRate_ / 100;
        if (SpritePart.FindImage(apdat_.GetResourceManager(AppData.RSRES_GAUGE), GoalGauge) is { } gauge && filled > 0)
            g.DrawScaledImage(gauge, x + BarX, y + 20, filled, BarHeight, BarX, BarY, filled, BarHeight);
        g.DrawFitted(goal_, x + BarX, y + 11, BarWidth, AppData.DEF_COLOR_BLACK, Graphics.ANCHOR_CENTER);
        g.PushFont(10);
        g.DrawFitted(progress_, x + BarX, y + 26, BarWidth, AppData.DEF_COLOR_WHITE, Graphics.ANCHOR_CENTER);
        g.PopFont();

        apdat_.resCom_?.DrawSeb(g, x + 5, y, AppData.RESCOM_SEB_NET_POINT_ICON, 0);
        AddKey(g, x + 3, y + 5, 24, 24, Canvas.KEYID_USER6, 0, 0);
        g.PushFont(9);
        g.DrawFitted("詳細", x + 3, y + 28, 26, AppData.DEF_COLOR_BLACK, Graphics.ANCHOR_CENTER);
        g.PopFont();
    }
}
