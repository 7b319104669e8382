namespace Town;

/// <summary>Counts in the title points of each event, one after the other. The player has them already.</summary>
[WindowKindOf(SubForm.TYPE_EVENT_DEGREE_POINT_UP)]
public sealed class TitlePointsWindow : SceneKind
{
    const int Backdrop = 232, Gauge = 7, Sparkle = 192, Jumping = 28, Standing = 1;
    const int Pause = 10, DrumFrame = 2, PlaceFrame = 5, PlaceFrames = 30, RevealFrame = 35, CountFrame = 60;
    const int PointsOfAFrame = 3, CheerFrames = 20, LastFrame = 30, PlaceScatter = 500;
    const int DrumRoll = 31, Tinkle = 17, LargeTinkle = 39, Discovery = 41;

    /// <summary>The event being shown; behind the last one stands the result.</summary>
    int index_;

    readonly KeptText gain_ = new(static points => $"+{points}"), place_ = new(static place => Language.LT("<0>位", place)!);
    int frame_, pause_, rest_, shown_, cheer_, afterwards_, scatter_;
    string event_ = "", result_ = "";
    bool rises_;

    public required TitlePoints Points { get; init; }

    bool IsDone => index_ >= Points.Places.Count;

    public override void Init()
    {
        (index_, shown_, cheer_, rises_) = (0, Points.Before, 0, false);
        scatter_ = AppData.Random(PlaceScatter);
        Begin();
        Game.PlayBgm(AppData.RESSOUND_SND_BGM_SPECIAL_EVENT);
    }

    void Begin()
    {
        (frame_, pause_, afterwards_) = (0, 0, 0);
        if (IsDone)
        {
            result_ = rises_ ? Language.LT("となり町 称号 <0>になった!", DegreeData.GetRank(shown_))! : Language.LT("<0>pt獲得した!", shown_ - Points.Before)!;
            return;
        }
        rest_ = DegreeData.GetRankingRewardPoint(Points.Places[index_][1]);
        event_ = Language.LT("第<0>回", Points.Places[index_][0])!;
    }

    public override void Update()
    {
        if (cheer_ > 0)
            cheer_--;
        if (pause_ < Pause)
        {
            pause_++;
            return;
        }
        frame_++;
        PlaySounds();
        if (frame_ > CountFrame && rest_ > 0)
            Count();
        if (afterwards_ > 0 && --afterwards_ == 0)
        {
            index_++;
            Begin();
        }
        else if (IsDone && frame_ > LastFrame && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            SavedGame.Keep(Game);
            Form.Pop();
        }
    }

    void PlaySounds()
    {
        if (frame_ == DrumFrame && !IsDone)
            Game.PlaySe(DrumRoll);
        if (frame_ != RevealFrame)
            return;
        Game.StopAllSe();
        if (!IsDone)
            Game.PlaySe(Tinkle);
        else if (rises_)
            Game.PlayJingle(Discovery);
        else
            Game.PlaySe(LargeTinkle);
    }

    void Count()
    {
        int step = Math.Min(PointsOfAFrame, rest_), missing = DegreeData.GetRestExp(shown_);
        rest_ -= step;
        shown_ = Math.Min(shown_ + step, Game.GetMaxDegreePoint());
        if (missing > 0 && step >= missing)
        {
            Game.PlaySe(AppData.RESSOUND_SND_SE_LVUP);
            (cheer_, rises_) = (CheerFrames, true);
        }
        if (rest_ < 1)
            afterwards_ = Pause;
    }

    public override void Draw(Graphics g)
    {
        Game.SetOffsetPosCenter(g, 240, 240);
        Game.DrawSeb(g, 4, 60, AppData.RSRES_COM, Backdrop, 0, -1, -1);
        if (IsDone)
            DrawResult(g);
        else
            DrawPlace(g);
        int rank = DegreeData.GetRank(shown_);
        if (!IsDone)
            GaugeSystem.DrawGauge(g, 96, 102, Gauge, GetProgress(rank), 100, true);
        Game.DrawDegreeRank(g, 108, 110, rank);
        bool jumps = cheer_ > 0 || IsDone;
        Game.DrawHuman(g, 120, 151, jumps ? Jumping : Standing, cheer_ > 0 ? Jumping - cheer_ : frame_, Game.GetHeroImageCharaId(), 0, 100, -1, -1, -1, true);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    int GetProgress(int rank)
    {
        int span = Data.degreeData[rank].nextExp - (rank > 0 ? Data.degreeData[rank - 1].nextExp : 0);
        return rank >= DegreeData.MaxRank || span <= 0 ? 0 : Math.Clamp((span - DegreeData.GetRestExp(shown_)) * 100 / span, 0, 100);
    }

    void DrawPlace(Graphics g)
    {
        if (frame_ > 40 && rest_ > 0)
            g.DrawFittedBold(gain_.Of(rest_), 170, 105, 60, AppData.ColorWhite, AppData.ColorBlue, Centre);
        g.DrawFittedBold(event_, 110, 92, 90, AppData.ColorWhite, AppData.ColorBlack, Right);
        if (frame_ <= PlaceFrame)
            return;
        int place = Points.Places[index_][1];
        int shown = Graph.Easing(place + scatter_ + PlaceScatter, place, PlaceFrames, frame_ - PlaceFrame, 100);
        g.DrawFittedBold(place_.Of(shown), 160, 92, 46, frame_ > RevealFrame ? AppData.ColorYellow : AppData.ColorWhite, AppData.ColorBlack, Right);
        SubForm.DrawEffectSeb(g, frame_ - RevealFrame - 2, 148, 94, Sparkle, AppData.RSRES_COM);
    }

    void DrawResult(Graphics g)
    {
        g.ClipRect(4, 60, 230, Math.Min(2 * frame_, 80), true);
        g.DrawFittedBold(result_, 120, 100, 210, AppData.ColorWhite, AppData.ColorBlack, Centre);
        g.PopClip();
    }
}
