namespace Town;

/// <summary>What a battle against another mayor has brought, line by line. It is booked before; the server hears of it from here.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP_RESULT)]
public sealed class BattleResultWindow : OnlineWindow
{
    const int FirstWinEvent = 127, FirstLine = 21, LinePitch = 10, WinCount = 61, LossCount = 31, ButtonFrame = 51;
    const int WinJingle = 41, LineJingle = 17, LossJingle = 33, LossLineJingle = 16, Sparkle = 192;

    static readonly int red_ = Graphics.GetColorOfRGB(107, 14, 14), darkBlue_ = Graphics.GetColorOfRGB(60, 70, 150);

    readonly StagePanel stage_ = new();
    readonly List<(string Label, string Value)> lines_ = [];
    StageCount count_ = null!;
    string change_ = "", ownName_ = "", ownRank_ = "", rivalName_ = "", rivalRank_ = "";
    bool isLoss_;
    AppData.PvPTown_t opponent_;

    public bool IsWon { get; init; }

    /// <summary>In hundredths.</summary>
    public int Rate { get; init; }

    /// <summary>In seconds.</summary>
    public int RestTime { get; init; }

    public int RestHpPercent { get; init; }

    int CountFrame => IsWon ? WinCount : LossCount;

    public override void Init()
    {
        SavedGame.Keep(Game);
        Form.frame_ = 0;
        opponent_ = Game.pvpTownBattleList_.ElementAtOrDefault(Game.pvpTownBattleVsIndex_);
        count_ = new(Game.pvpTownBattleBeforeExp_);
        Form.InitFireWorksList(new Rect(30, 80, 180, 200), 10);
        WriteTexts();
    }

    void WriteTexts()
    {
        var stage = PvPTownBattleData.GetData(WorldBattle.Stage);
        lines_.Clear();
        if (IsWon)
        {
            lines_.Add(("基本得点", stage.plusPointBase + "pt"));
            lines_.Add(("勝利ﾎﾞｰﾅｽ", Language.LT("<0>.<1>倍", $"{Rate / 100}\t{Rate % 100 / 10}")!));
            lines_.Add(("残り時間ﾎﾞｰﾅｽ", WorldBattle.PvPRestTimeBonus(RestTime) + "pt"));
            lines_.Add(("残りHPﾎﾞｰﾅｽ", WorldBattle.PvPRestHpBonus(RestHpPercent) + "pt"));
        }
        else
        {
            lines_.Add(("基本得点", $"-{stage.minusPointBase}pt"));
        }
        int change = WorldBattle.Points - Game.pvpTownBattleBeforeExp_;
        isLoss_ = change <= 0;
        change_ = change <= 0 ? change + "pt" : IsWon ? $"+{change}pt" : "";
        ownName_ = MyFriend.GetInstance().GetFriendName() ?? "";
        ownRank_ = RankText(Game.GetSaveI(AppData.SAVEI_TOWN_RANK));
        rivalName_ = opponent_.name ?? "";
        rivalRank_ = RankText(opponent_.rank);

        static string RankText(int rank) => Language.LT("<co=f0f020>ﾗﾝｸ</co> <0>", rank)!;
    }

    protected override void Step()
    {
        int frame = Form.frame_;
        if (frame == 2)
        {
            // The town has its points, whatever becomes of the report.
            Ask(Report, static () => { });
            return;
        }
        count_.StepEffects(Form);
        if (frame == 5)
            Game.PlayJingle(IsWon ? WinJingle : LossJingle);
        else if (frame >= FirstLine - 1 && (frame - FirstLine + 1) % LinePitch == 0 && (frame - FirstLine + 1) / LinePitch < lines_.Count)
            Game.PlayJingle(IsWon ? LineJingle : LossLineJingle);
        if (frame >= CountFrame)
            count_.Step();
        if (frame >= ButtonFrame && count_.IsOver && Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT))
            Close();
    }

    Action Report()
    {
        GameNetwork.GetInstance().SendBattleResult(opponent_.friendId, WorldBattle.Stage, IsWon ? AppData.PVP_STATE_WIN : AppData.PVP_STATE_LOSE, Rate);
        return static () => { };
    }

    void Close()
    {
        Game.PopAllSubForms();
        Game.Push(SubForm.MakeTownBattlePvP());
        Game.FirstExecuteEvent(FirstWinEvent, false, -1, -1);
        count_.Close();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("世界街バトル"), 0, 0))
            return;
        int frame = Form.frame_;
        SubForm._DrawWndBox(g, 6, 28, 228, 161);
        StagePanel.DrawScene(g);
        stage_.Draw(g, 34, 32, 85, count_.Stage, count_.Shown);
        StagePanel.DrawClear(g, count_, 119, 74);
        if (frame >= CountFrame)
            DrawChange(g);
        DrawHeadline(g, frame);
        g.FillRect(7, 112, 226, 76, red_);
        DrawMayor(g, 45, Game.GetHeroImageCharaId(), IsWon ? 28 : 1, ownName_, ownRank_);
        DrawMayor(g, 195, opponent_.charaId, IsWon ? 2 : 29, rivalName_, rivalRank_);
        for (int i = 0; i < lines_.Count; i++)
            if (frame >= FirstLine + LinePitch * i)
                DrawLine(g, lines_[i].Label, lines_[i].Value, 136 + 12 * i, frame - FirstLine - LinePitch * i);
        if (count_.IsCleared)
            Form.DrawFireWorksList(g);
        if (frame >= ButtonFrame && count_.IsOver)
            Form.DrawButton3(g, AppData.LT("閉じる"), 68, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1,
                TouchOption.Create().Margin(10, 10, 10, 10), 0, 0);
    }

    void DrawChange(Graphics g)
    {
        g.SetColor(count_.IsCleared ? AppData.DEF_COLOR_GREEN : isLoss_ ? AppData.ColorRed : AppData.ColorYellow);
        g.DrawStringBold(count_.IsCleared ? AppData.LT("ｽﾃｰｼﾞｸﾘｱ!!") : change_, 119, 59, AppData.ColorBlack, Centre);
    }

    /// <summary>A wave runs through the letters of a win.</summary>
    void DrawHeadline(Graphics g, int frame)
    {
        const string win = "WIN!";

        g.PushFont(28);
        if (IsWon)
        {
            int x = 120 - (int)g.StringWidth(win) / 2;
            for (int i = 0; i < win.Length; i++)
            {
                string letter = letters_[i];
                g.SetColor(AppData.ColorWhite);
                g.DrawStringBold(letter, x, 84 - Math.Clamp(3 - Math.Abs(frame % 30 - 3 - i), 0, 3), AppData.DEF_COLOR_ORANGE, Left);
                x += (int)g.StringWidth(letter) + 1;
            }
        }
        else
        {
            g.SetColor(darkBlue_);
            g.DrawStringBold("LOSE…", 120, 82, AppData.ColorBlack, Centre);
        }
        g.PopFont();
    }

    static readonly string[] letters_ = ["W", "I", "N", "!"];

    void DrawMayor(Graphics g, int x, int chara, int pose, string name, string rank)
    {
        Game.DrawHuman(g, x, 108, pose, Form.frame_, chara, 0, 100, -1, -1, -1, true);
        g.PushFont(8);
        g.DrawFitted(name, x - 36, 118, 72, AppData.ColorWhite, Centre);
        TextLayout.Draw(g, rank, x - 36, 123, 72, 10, AppData.ColorWhite, 0, Middle, false);
        g.PopFont();
    }

    void DrawLine(Graphics g, string label, string value, int y, int frame)
    {
        Lib.FillBox2(g, 20, y, 202, 13, AppData.ColorBlack, Plate.Cream);
        g.PushFont(8);
        g.DrawFitted(label, 26, y + 7, 104, AppData.ColorBlue);
        g.DrawFitted(value, 216, y + 7, -80, IsWon ? AppData.ColorBlack : AppData.ColorRed, Right);
        g.PopFont();
        if (IsWon)
            SubForm.DrawEffectSeb(g, frame, 196, y + 6, Sparkle, AppData.RSRES_COM);
    }
}
