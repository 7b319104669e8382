namespace Town;

// Against the town of another mayor: nobody cheers, nothing is dropped, time makes every hit harder, and who leaves has lost.
public sealed partial class TownBattleForm
{
    const int SumsFrame = 110, SumsCounted = 70, JudgedFrame = 230;
    const int DrumSound = 31, JudgedSound = 39, BoostSound = 20;
    const int SkillChance = 3;
    const int PlateSeb = 78, GuideSeb = 39;

    static readonly int boostLine_ = Graphics.GetColorOfRGB(179, 173, 255), boostFill_ = Graphics.GetColorOfRGB(70, 58, 232);

    static readonly KeptText boostText_ = new(static boost => Language.LT("ﾀﾞﾒｰｼﾞ <0>倍ﾀｲﾑ", boost)!);

    BattleTown? opponent_;

    /// <summary>The last damage multiplier: a new one is heard.</summary>
    int oldBoost_ = 1;

    public bool isPvP => opponent_ != null;

    /// <summary>A battle against the town that another player has entered.</summary>
    public static TownBattleForm PvPTownBattle(Building[] buildings, string name, int rank, int leaderId)
    {
        var game = AppData.GetInstance();
        var leader = SpritePart.At(Data.charaData, leaderId) ?? Data.charaData[game.GetHeroImageCharaId()];
        return new(game.GetSaveI(AppData.SAVEI_TOWN_RANK))
        {
            opponent_ = new(BattleTown.TYPE_RIVAL, $"{name} {rank}", leader.GetImage(true), buildings),
        };
    }

    /// <summary>Enters the player's shops, so that other mayors find them: when they have become stronger, and now and then. Runs on a worker.</summary>
    public static void EnterTown(Building[] team)
    {
        const int refreshChance = 25;

        var game = AppData.GetInstance();
        int strength = CalcBuildingPower(team), best = game.GetSaveI(AppData.SAVEI_TOP_PVP_POWER);
        if (strength <= best && !Lib.Hits(refreshChance))
            return;
        GameNetwork.GetInstance().SendPvPTownBattleData(WorldBattle.Stage, game.GetSaveI(AppData.SAVEI_TOWN_RANK), team);
        game.SetSaveI(AppData.SAVEI_TOP_PVP_POWER, Math.Max(strength, best));
    }

    /// <summary>What the last seconds multiply every hit by.</summary>
    public int GetRestTimeBoost()
    {
        if (!isPvP)
            return 1;
        long seconds = remainingMilliseconds_ / 1000;
        for (int i = Define.PVP_DAMAGE_BOOST_REST_TIME.Length - 1; i >= 0; i--)
            if (Define.PVP_DAMAGE_BOOST_REST_TIME[i] >= seconds)
                return Define.PVP_DAMAGE_BOOST_VALUE[i];
        return 1;
    }

    void HearBoost()
    {
        int boost = GetRestTimeBoost();
        if (boost != oldBoost_)
            apdat_.PlaySe(BoostSound);
        oldBoost_ = boost;
    }

    /// <summary>Another mayor's building helps itself when it is in need.</summary>
    void UseRivalSkill(Building building)
    {
        if (isPvP && building is { State: Building.STATE_CHARGING, TownType: BattleTown.TYPE_RIVAL, IsSkillUsed: false, Hp: > 0, HpRate: <= Define.TOWN_BATTLE_SKILL_ACTIVATION_HP_RATE }
            && Lib.Hits(SkillChance))
            UseSkill(building, BattleTown.TYPE_RIVAL);
    }

    static long SumHp(BattleTown town) => town.Buildings.Sum(static building => (long)building.Hp);

    /// <summary>The time is over: who has more left has won.</summary>
    int CompareHp() => SumHp(towns_[0]) < SumHp(towns_[1]) ? RESULT_DEFEAT : RESULT_VICTORY;

    bool Judge()
    {
        if (frame_ == SumsFrame)
            apdat_.PlaySe(DrumSound);
        if (frame_ == SumsFrame + SumsCounted)
            apdat_.PlaySe(JudgedSound);
        if (frame_ < JudgedFrame)
            return false;
        battleResult_ = CompareHp();
        EnterResult();
        return true;
    }

    int Rate => WorldBattle.PvPBattleRate(CalcBuildingPower(towns_[0].Buildings), CalcBuildingPower(towns_[1].Buildings));
    int RestTime => (int)(remainingMilliseconds_ / 1000);
    int RestHpPercent => towns_[0].Buildings.Sum(static building => building.Hp >= 1 ? building.HpRate : 0);

    void ShowPvPResult()
    {
        TakeResult();
        var result = SubForm.MakeTownBattlePvPResult(battleResult_ == RESULT_VICTORY, Rate, RestTime, RestHpPercent);
        TransitionSystem.MakeTransition(TransitionSystem.TRANSITION_CURTAIN, () =>
        {
            apdat_.CurrentGameForm()?.PlayBgm(false);
            Pop();
            apdat_.Push(result);
        }, true, Graphics.BLACK);
    }

    void DrawSpeedButton(Graphics g, ResourceManager sheet, int x, int y)
    {
        sheet.DrawSeb(g, x, y, SebButton, 0);
        GameView.AddTouch(g, GameView.ID_KEYPRESS, x, y, 54, 32, Canvas.KEYID_USER1, TouchOption.Create(TouchOption.FLAG_TOUCH_LIGHT));
        g.PushFont(10);
        g.DrawString(AppData.LT("早送り"), x + 27, y + 16, Middle, AppData.ColorWhite);
        g.PopFont();
        if (state_ != STATE_BATTLE)
            Lib.FillAlpha(g, true, AppData.ColorBlack, x + 1, y + 1, 52, 30, 128);
    }

    void DrawBoost(Graphics g, int x, int y)
    {
        int boost = GetRestTimeBoost();
        if (boost == 1)
            return;
        Lib.FillBox2(g, x, y, 76, 18, boostLine_, boostFill_);
        g.PushFont(10);
        g.DrawFitted(boostText_.Of(boost), x + 3, y + 9, 70, AppData.ColorWhite, Centre);
        g.PopFont();
    }

    void DrawJudgement(Graphics g)
    {
        if (frame_ < 50)
            return;
        int x = view_.GetGameWidth() / 2, y = view_.GetGameHeight() / 2;
        g.PushOrigin(0, 0, false);
        apdat_.DrawScreenFilter(g, AppData.ColorBlack, 160);
        if (frame_ < SumsFrame)
        {
            apdat_.DrawFukidashi(g, AppData.LT("時間切れなので残りHPによる<br>判定が行われます!"), AppData.ColorBlack, x - 114, y - 16, 228, 36, 200, Middle, false, 0, 4);
            apdat_.DrawChara(g, x + 100, y + 48, GuideSeb, loopCounter_, GuideImage, 100);
        }
        else
        {
            DrawSum(g, "相手:", towns_[1], x, y - 60, AppData.DEF_COLOR_ORANGE);
            DrawSum(g, "あなた:", towns_[0], x, y + 60, AppData.DEF_COLOR_BLUE4);
        }
        g.PopOrigin();
    }

    void DrawSum(Graphics g, string label, BattleTown town, int x, int y, int color)
    {
        apdat_.DrawSebAnchor(g, x, y, AppData.RSRES_GAME, PlateSeb, Middle);
        DrawBold(g, AppData.LT(label), x - 88, y, 12, Left | Graphics.ANCHOR_MIDDLE);
        // The sum beats once when it is complete.
        g.PushFont((frame_ - SumsFrame - SumsCounted) switch { 0 or 2 => 25, 1 => 26, _ => 24 });
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(NumberTexts.Of(Graph.Easing(0L, SumHp(town), SumsCounted, frame_ - SumsFrame, -100)), x + 42, y, color, Middle);
        g.PopFont();
    }
}
