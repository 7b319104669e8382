/*
 * Shows stage, points and team, and leads on to opponents, rewards, ranking and history. On its
 * first frame it asks the server for attacks on the town, unless this run has asked within the
 * last half hour. ReadLog does the asking and returns the action that books the result and opens
 * the points window. Every way through that frame without new attacks ends in ClearFullStage, so a
 * full gauge is not forgotten. Later frames only react to keys, which the touch buttons send as
 * well.
 */
namespace Town;

/// <summary>The way into the world battle: the player's stage and the shops that would fight. Here the player learns who has attacked the town.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP)]
public sealed class WorldBattleWindow : OnlineWindow
{
    /// <summary>
    /// The wait between two requests is 1800 seconds, half an hour.
    /// </summary>
    const int FirstVisitEvent = 125, SecondsBetweenLogs = 1800;
    const int CardPitch = 43;

    static readonly int red_ = Graphics.GetColorOfRGB(107, 14, 14), label_ = Graphics.GetColorOfRGB(46, 191, 254);
    /// <summary>
    /// The position of a label is the number that DrawFigures passes to GetFigure, so the order
    /// must match the figures of Building.
    /// </summary>
    static readonly string[] labels_ = ["Lv", "商品", "地価", "人気", "利益", "来客"];

    /// <summary>When this run of the game has asked last.</summary>
    static long localBattleLogCheckTime_;

    readonly StagePanel stage_ = new();
    readonly KeptText rest_ = new(static points => Language.LT("あと <0>pt", points)!);

    Building[] team_ = [];
    string strength_ = "";
    bool showsFigures_;

    public override void Init()
    {
        team_ = TownBattleForm.CreatePlayerTown("").Buildings;
        strength_ = AppData.Comma(TownBattleForm.CalcBuildingPower(team_));
        showsFigures_ = false;
        Form.frame_ = 0;
        Form.SetSoftLabel(AppData.SOFT_HISTORY, AppData.SOFT_MODORU, AppData.SOFT_RANKING, -1);
        Game.FirstExecuteEvent(FirstVisitEvent, false, -1, -1);
    }

    protected override void Step()
    {
        // The time is static and starts at zero, so the first visit of a run asks, while reopening
        // the window soon after does not. A negative difference means that the clock was set back;
        // without that case no request would go out until the clock had caught up.
        if (Form.frame_ == 1 && Game.GetTime() - localBattleLogCheckTime_ is > SecondsBetweenLogs or < 0)
            Ask(ReadLog, ClearFullStage);
        else if (Form.frame_ == 1)
            ClearFullStage();
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT) && team_.Length > 0)
            Game.Push(SubForm.MakeTownBattlePvPList());
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
            Game.Push(SubForm.MakeTownBattlePvPReward());
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER3) || Keys.CheckKeyRepeat(Canvas.KEY_LEFT | Canvas.KEY_RIGHT))
            showsFigures_ = !showsFigures_;
        else if (Game.IsPushSoftLabel(AppData.SOFT_RANKING))
            Game.Push(SubForm.MakeTownBattleRankingList());
        else if (Game.IsPushSoftLabel(AppData.SOFT_HISTORY))
            Game.Push(SubForm.MakeTownBattlePvPHistory());
    }

    /// <summary>Asks who has attacked the town since the last time.</summary>
    Action ReadLog()
    {
        // The time of this run is set before the request, so a failed one also waits half an hour.
        // The saved time moves on only with a good answer, so the next request still covers the
        // span that was missed.
        long now = localBattleLogCheckTime_ = Game.GetTime();
        if (GameNetwork.GetInstance().GetBattleLog(Game.pvpTownBattleLogCheckTime_, WorldBattle.Stage, out int rating, out int won, out int lost) != 1)
            return ClearFullStage;
        return () =>
        {
            (Game.pvpTownBattleLogCheckTime_, Game.pvpTownBattleVsRate_) = (now, rating);
            // Books the defences and returns the points they brought, which the next window needs
            // to find the old total.
            int points = WorldBattle.AddDefences(won, lost);
            // Without attacks there are no points to show, but the gauge may be full from an
            // earlier visit.
            if (won + lost == 0)
            {
                ClearFullStage();
                return;
            }
            // Saves points and check time together, before the window opens. If the game ended
            // without this save, both would fall back and the same attacks would be asked for
            // again.
            SavedGame.Keep(Game);
            Game.Push(SubForm.MakeTownBattleLogPoint(points, won, lost));
        };
    }

    /// <summary>The player left when the gauge was full, before the stage was cleared.</summary>
    void ClearFullStage()
    {
        // With zero points the window's count starts at the full total, so its first step clears
        // the stage.
        if (WorldBattle.Clears(WorldBattle.Points))
            Game.Push(SubForm.MakeTownBattleLogPoint(0, 0, 0));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("世界街バトル"), 0, 4))
            return;
        SubForm._DrawWndBox(g, 6, 28, 228, 161);
        StagePanel.DrawScene(g);
        int stage = WorldBattle.Stage, points = WorldBattle.Points;
        stage_.Draw(g, 34, 34, 103, stage, points);
        Game.DrawHuman(g, 52, 76, 1, Form.frame_, Game.GetHeroImageCharaId(), 0, 100, -1, -1, -1, true);
        g.SetColor(AppData.ColorYellow);
        // Once the gauge is full the rest could fall below zero, so it stops at 0.
        g.DrawStringBold(rest_.Of(Math.Max(0, PvPTownBattleData.GetRest(stage, points))), 137, 61, AppData.ColorBlack, Centre);
        g.DrawFitted("色んなﾕｰｻﾞｰと対戦してｽﾃｰｼﾞを制覇しよう", 10, 102, 220, AppData.ColorWhite, Centre);
        DrawTeam(g);
        DrawButton(g, "対戦する", 8, Canvas.KEYID_USER1, team_.Length > 0 ? AppData.ColorBlack : AppData.ColorLightGray);
        DrawButton(g, "報酬を見る", 132, Canvas.KEYID_USER2, AppData.ColorBlack);
    }

    /// <summary>
    /// A touch arrives as the given key, so Step handles touch and keyboard in the same branch.
    /// </summary>
    void DrawButton(Graphics g, string label, int x, int key, int color) =>
        Form.DrawButton3(g, AppData.LT(label), x, 190, ButtonPlate, color, GameView.ID_KEYCLICK, GameView.VALUE_KEY | key, TouchOption.Create().Margin(10, 10, 10, 10), 0, 0);

    void DrawTeam(Graphics g)
    {
        g.FillRect(7, 112, 226, 76, red_);
        g.DrawFitted("次回 出場施設", 13, 120, 118, AppData.ColorYellow);
        g.DrawFitted("強さ指数", 136, 120, 44, AppData.ColorYellow);
        g.DrawString(strength_, 228, 115, Right, AppData.ColorYellow);
        if (team_.Length == 0)
        {
            g.DrawFitted("出場できる施設がありません。", 13, 152, 214, AppData.ColorWhite, Centre);
            return;
        }
        for (int i = 0; i < team_.Length; i++)
        {
            // A card is 42 wide and the pitch 43, which leaves a gap of 1. Five cards take 5 * 43
            // = 215, the width of the touch area below.
            int x = 13 + CardPitch * i;
            Lib.FillBox2(g, x, 127, 42, 58, AppData.ColorDarkGray, Plate.Cream);
            g.ClipRect(x + 1, 128, 40, 56, true);
            Form.DrawWidthFitMapchipImage(g, x + 21, 185, team_[i].MapChipDataId, 64, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
            if (showsFigures_)
                DrawFigures(g, team_[i], x);
            g.PopClip();
        }
        // One area covers the whole row, because a touch switches the figures of all cards at
        // once.
        GameView.AddTouch(g, GameView.ID_KEYCLICK, 13, 127, 215, 58, GameView.VALUE_KEY | Canvas.KEYID_USER3, TouchOption.Create(TouchOption.FLAG_TOUCH_LIGHT));
    }

    static void DrawFigures(Graphics g, Building building, int x)
    {
        Lib.FillAlpha(g, AppData.ColorBlack, x + 1, 128, 40, 56, 128);
        g.PushFont(7);
        for (int i = 0; i < labels_.Length; i++)
        {
            int value = building.GetFigure(i);
            string number = NumberTexts.Of(value);
            // The label gets what the number leaves of 36: beside a number 20 wide it is fitted
            // into 16. A longer number thus squeezes the label and does not run into it.
            g.DrawFitted(labels_[i], x + 2, 135 + 8 * i, 36 - (int)g.StringWidth(number), label_);
            g.DrawString(number, x + 40, 135 + 8 * i, Right | Graphics.ANCHOR_MIDDLE, AppData.ColorWhite);
        }
        g.PopFont();
    }
}
