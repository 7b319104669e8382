namespace Town;

/// <summary>A resident takes three swings at an obstacle.</summary>
[WindowKindOf(SubForm.TYPE_REMOVAL)]
public sealed class RemovalWindow : ObstacleWindow
{
    const int Walk = 5, Stand = 1, FirstSwing = 40, SecondSwing = 36, Triumph = 48, Miss = 44;
    const int Waits = 0, Walks = 1, Swings = 2, Ended = 3;
    const int SceneSeb = 154, HitSeb = 123, GaugeImage = 9, Music = 24;

    readonly int[] swings_ = new int[3], damages_ = new int[3];

    /// <summary>The hits that are still seen: their heights and frames.</summary>
    readonly List<(int Y, int Frame)> hits_ = [];

    string statusName_ = "", task_ = "";
    int status_, endurance_, border_, step_, swing_, frame_, flight_;
    bool succeeds_, flies_;

    public override void Init()
    {
        Begin(Form.entity_!);
        var building = Chip.getBuildingData()!;
        int kind = building.GetDestructClearType();
        statusName_ = CharaData.GetStatusName(kind);
        task_ = Language.LT("<0>の撤去に挑戦", AppData.LT(Chip.name))!;
        status_ = HumanSystem.GetStatus(Form.entity2_!, kind, 0, true);
        endurance_ = border_ = Math.Max(1, building.GetDestructClearBorder(Cell.X, Cell.Y));
        succeeds_ = status_ >= border_;
        (swings_[0], swings_[1], swings_[2]) = (FirstSwing, SecondSwing, succeeds_ ? Triumph : Miss);
        (damages_[0], damages_[1]) = (status_ * 40 / 100, status_ * 20 / 100);
        damages_[2] = status_ - damages_[0] - damages_[1];
        Form.InitConfetti();
        if (succeeds_)
            Remove(false);
        Game.AsyncSaveGame();
        Game.PlayBgm(Music);
    }

    public override void Update()
    {
        for (int steps = Keys.CheckKeyState(Canvas.KEY_USER1) ? 3 : 1; steps > 0; steps--)
            Step();
        if (step_ != Ended || frame_ <= 10 || !Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (succeeds_)
            PayNetBonus(Define.NET_TOWN_DESTRUCT_BONUS_POINT, 2);
        Form.Pop();
    }

    void Step()
    {
        frame_++;
        if (flies_)
            flight_++;
        if (step_ < Swings && frame_ > 25)
            (step_, frame_) = (step_ + 1, 0);
        for (int i = hits_.Count - 1; i >= 0; i--)
            if (hits_[i].Frame >= 5)
                hits_.RemoveAt(i);
            else
                hits_[i] = (hits_[i].Y, hits_[i].Frame + 1);
        if (step_ == Swings)
            Swing();
        else if (step_ == Ended && succeeds_)
            Form.UpdateConfetti();
        else if (step_ == Ended && frame_ == 1)
            Game.PlaySe(33);
    }

    void Swing()
    {
        int animation = swings_[swing_];
        if (frame_ == (swing_ < 2 ? 9 : 54))
        {
            endurance_ -= damages_[swing_];
            Game.PlaySe(swing_ < 2 ? 26 : succeeds_ ? 27 : 19);
            hits_.Add((swing_ switch { 0 => 90, 1 => 65, _ => 80 }, 0));
            flies_ |= animation == Triumph;
        }
        if (frame_ < Math.Max(SpritePart.FindSeb(Game.resChara_, animation)?.GetMaxFrame() ?? 0, swing_ < 2 ? 10 : 55))
            return;
        frame_ = 0;
        if (++swing_ < swings_.Length)
            return;
        step_ = Ended;
        if (succeeds_)
            Game.PlaySe(37);
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("撤去"), 0, 0))
            return;
        SubForm.DrawWndBox(g, 1);
        Game.DrawSeb(g, 16, 49, AppData.RSRES_GAME, SceneSeb, 0, -1, -1);
        g.PushImageClip(16, 49, 208, 91);
        if (!(step_ == Ended && succeeds_))
            GaugeSystem.DrawGauge(g, 94, 112, GaugeImage, Math.Max(0, endurance_) * 100 / border_, 100, true);
        Form.DrawWidthFitMapchipImage(g, 120 + Graph.Easing(0, 170, 10, flight_, 100), 112 - Graph.Easing(0, 112, 10, flight_, 100), Chip.id, 120,
            Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, false, 0);
        DrawChallenger(g);
        foreach (var (y, frame) in hits_)
            Game.DrawSeb(g, 120, y, AppData.RSRES_COM, HitSeb, frame, -1, -1);
        if (step_ == Ended)
        {
            if (succeeds_)
                Form.DrawConfetti(g);
            else
                Game.DrawScreenFilter(g, AppData.ColorBlack, Math.Min(frame_ * 6, 128));
            g.PushFont(15);
            DrawResult(g, succeeds_ ? "大成功!" : "失敗…", 64, Centre);
            g.PopFont();
        }
        g.PopImageClip();
        DrawTexts(g);
        FastForward.AddTouch(g, View, step_ == Ended);
    }

    void DrawChallenger(Graphics g)
    {
        if (step_ == Ended && !succeeds_)
            return;
        int x = step_ switch { Waits => 30, Walks => Graph.Easing(30, 90, 20, frame_, 0), _ => 90 };
        int animation = step_ switch { Walks when frame_ < 20 => Walk, Swings => swings_[swing_], Ended => Triumph, _ => Stand };
        int frame = step_ == Ended ? Math.Max(0, (SpritePart.FindSeb(Game.resChara_, Triumph)?.GetMaxFrame() ?? 1) - 1) : frame_;
        Game.DrawHuman(g, x, 112, animation, frame, Form.entity2_!.human.GetChara(), 0, 100, -1, -1, -1, false);
        if (step_ == Waits)
            Game.DrawFukidashi(g, AppData.LT("がんばるぞ"), AppData.ColorBlue, 15, 64, 64, 18, 22, CentreMiddle, true, 0, 4);
        else if (step_ == Swings && swing_ == 2 && frame_ <= 14)
            Game.DrawFukidashi(g, AppData.LT("全力だ!"), AppData.ColorBlue, x - 15, 64, 56, 18, 19, CentreMiddle, true, 0, 4);
    }

    void DrawTexts(Graphics g)
    {
        if (step_ == Ended)
        {
            g.DrawString(AppData.LT(succeeds_ ? "難しい工事に大成功!" : "また挑戦しましょう…"), 120, 152, Centre, AppData.ColorBlack);
            if (succeeds_)
                g.DrawString(AppData.LT("撤去できました!"), 120, 168, Centre, AppData.ColorBlack);
            return;
        }
        g.DrawString(task_, 120, 152, Centre, AppData.ColorBlack);
        g.DrawString(statusName_, 110, 168, Graphics.ANCHOR_RIGHT, AppData.ColorBlack);
        g.DrawString(NumberTexts.Of(status_), 130, 168, Graphics.ANCHOR_LEFT, AppData.ColorBlack);
    }
}
