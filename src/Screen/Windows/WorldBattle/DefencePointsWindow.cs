/*
 * Shows the outcome of defences by letting the stage gauge count from the old total to the present
 * one. Init prepares the texts, Update moves the frame on and steps the StageCount, and Draw reads
 * both without changing them. The frame number decides when each text appears, when the count
 * begins and from when the window can be closed. Closing leads to StageCount.Close, which books a
 * cleared stage and saves.
 */
namespace Town;

/// <summary>How often others have attacked the town while its mayor was away, and the points for it.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP_LOG_POINT)]
public sealed class DefencePointsWindow : SceneKind
{
    const int OpeningSound = 36, PointsJingle = 18, NoPointsJingle = 17, SceneSeb = 172;
    const int SoundFrame = 25, CountFrame = 31, CloseFrame = 41;

    readonly StagePanel stage_ = new();
    readonly (int Frame, string Text)[] lines_ = new (int, string)[3];
    StageCount count_ = null!;
    string change_ = "";

    public int Points { get; init; }
    public int Won { get; init; }
    public int Lost { get; init; }

    public override void Init()
    {
        Form.frame_ = 0;
        // The total already contains the new points, so the count starts below it: 120 in total
        // with 30 new ones runs from 90 to 120.
        count_ = new(WorldBattle.Points - Points);
        Form.InitFireWorksList(new Rect(View.GetGameWidth() / 2 - 90, View.GetGameHeight() / 2 - 100, 180, 200), 10);
        lines_[0] = (6, Language.LT("挑戦された回数 <0>回", Won + Lost)!);
        lines_[1] = (16, Language.LT("<0>勝<1>敗", $"{Won}\t{Lost}")!);
        lines_[2] = (26, Language.LT("獲得ポイント +<0>pt", Points)!);
        change_ = Points > 0 ? $"+{Points}pt" : Language.LT("あと <0>pt", Math.Max(0, PvPTownBattleData.GetRest(WorldBattle.Stage, WorldBattle.Points)))!;
        Game.PlaySe(OpeningSound);
    }

    public override void Update()
    {
        int frame = ++Form.frame_;
        // Runs before the count and also after it has ended, so the fireworks go on until the
        // window closes.
        count_.StepEffects(Form);
        if (frame == SoundFrame)
            Game.PlayJingle(Points > 0 ? PointsJingle : NoPointsJingle);
        if (frame >= CountFrame)
            count_.Step();
        // A full gauge is not over until Step has marked the stage as cleared, so the player
        // cannot close the window before that.
        if (frame < CloseFrame || !count_.IsOver || !Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        Form.Pop();
        count_.Close();
    }

    public override void Draw(Graphics g)
    {
        int frame = Form.frame_, x = View.GetGameWidth() / 2 - 116, y = View.GetGameHeight() / 2 - 59;
        Game.DrawScreenFilter(g, AppData.ColorBlack, 192);
        g.PushOrigin(0, 0, false);
        Game.DrawSeb(g, x - 1, y, AppData.RSRES_GAME, SceneSeb, 0, -1, -1);
        stage_.Draw(g, x + 28, y + 4, 85, count_.Stage, count_.Shown);
        StagePanel.DrawClear(g, count_, x + 113, y + 36);
        if (frame >= CountFrame)
        {
            g.SetColor(count_.IsCleared ? AppData.DEF_COLOR_GREEN : AppData.ColorYellow);
            g.DrawStringBold(count_.IsCleared ? AppData.LT("ｽﾃｰｼﾞｸﾘｱ!!") : change_, x + 113, y + 31, AppData.ColorBlack, Centre);
        }
        Game.DrawHuman(g, x + 28, y + 100, 1, frame, Game.GetHeroImageCharaId(), 0, 100, -1, -1, -1, true);
        g.SetColor(AppData.ColorWhite);
        for (int i = 0; i < lines_.Length; i++)
            if (frame >= lines_[i].Frame)
                g.DrawStringBold(lines_[i].Text, x + 112, y + 62 + 16 * i, AppData.ColorBlack, Centre);
        if (count_.IsCleared)
            Form.DrawFireWorksList(g);
        if (frame >= CloseFrame && count_.IsOver)
            GameView.AddTouch(GameView.ID_DLGCMD);
        g.PopOrigin();
    }
}
