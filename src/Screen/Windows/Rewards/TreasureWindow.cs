namespace Town;

/// <summary>The treasure of the day. Its bearer lets the player open the box when the time has come, and doesn't like to be touched.</summary>
[WindowKindOf(SubForm.TYPE_LOGIN_BONUS_BASE)]
public sealed partial class TreasureWindow : WindowKind
{
    const int LongestWait = 14 * 24 * 3600;
    const int Pace = 2, LeftPlace = 60, RightPlace = 200, LeftEntry = -20, RightEntry = 250, Floor = 140;

    /// <summary>Touches in a row: from the fourth on the bearer warns, from the seventh on it is gone.</summary>
    const int Warning = 4, Explosion = 7;

    const int CalmFrames = 30, SmokeFrames = 10, SmokeSpread = 60;
    const int TouchSound = 26, ExplosionSound = 27;

    readonly List<Puff> smoke_ = [];
    LoginBonusData treasure_ = null!;
    string[] before_ = [], after_ = [];
    int line_, x_, y_, touches_, touchFrame_, speedX_, speedY_, rotation_;

    /// <summary>The box was ready when the window opened: then the bearer comes from the left.</summary>
    bool isExpected_;

    bool IsGone => touches_ >= Explosion;
    int Place => isExpected_ ? LeftPlace : RightPlace;
    bool Walks => !IsGone && x_ != Place;
    long Rest => Math.Max(treasure_.GetTargetTime(Game.GetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME)) - Game.GetTime(), 0);

    public override void Init()
    {
        if (DailyTreasure.Current is not { } treasure)
        {
            Form.PopAtOnce();
            return;
        }
        treasure_ = treasure;
        long rest = Rest, now = Game.GetTime();
        // The clock was set back: the wait begins again.
        if (rest > LongestWait || now < Game.GetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME))
            Game.SetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME, now);
        isExpected_ = rest < 1;
        before_ = treasure.beforeComment.Split('|');
        after_ = treasure.afterComment.Split('|');
        line_ = AppData.Random((isExpected_ ? after_ : before_).Length);
        (x_, y_) = (isExpected_ ? LeftEntry : RightEntry, Floor);
        touches_ = touchFrame_ = rotation_ = 0;
        smoke_.Clear();
    }

    public override void Update()
    {
        if (treasure_ == null)
            return;
        Form.frame_++;
        if (Walks)
            x_ = isExpected_ ? Math.Min(x_ + Pace, Place) : Math.Max(x_ - Pace, Place);
        if (IsGone)
            Fly();
        else if (touches_ > 0 && ++touchFrame_ > CalmFrames)
            touches_ = touchFrame_ = 0;

        bool isReady = Rest < 1 && !treasure_.IsDone;
        if (Walks && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            x_ = Place;
        else if (isReady && Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT))
            Open();
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2) && !IsGone)
            Touch();
    }

    void Open()
    {
        Game.CurrentGameForm()?.DeleteLoginBonusBase();
        DailyTreasure.Open(treasure_);
    }

    void Touch()
    {
        touchFrame_ = 0;
        touches_++;
        if (!IsGone)
        {
            if (touches_ >= Warning)
                Game.PlaySe(TouchSound);
            return;
        }
        (speedX_, speedY_) = (AppData.Random(20) - 10, -20);
        Game.PlaySe(ExplosionSound);
        // The treasure is not lost: it comes again when the town is entered the next time.
        Game.CurrentGameForm()?.DeleteLoginBonusBase();
        int count = Game.GetSaveI(AppData.SAVEI_VELTA_BLAST_COUNT) + 1;
        Game.SetSaveI(AppData.SAVEI_VELTA_BLAST_COUNT, count);
        Lib.Log(Language.LT("爆破<0>回目", count)!);
    }

    void Fly()
    {
        touchFrame_++;
        speedY_ += 2;
        rotation_ += speedX_ >= 1 ? 45 : -45;
        x_ += speedX_;
        y_ += speedY_;
        for (int i = smoke_.Count - 1; i >= 0; i--)
            if (++smoke_[i].Frame > SmokeFrames)
                smoke_.RemoveAt(i);
        if (smoke_.Count <= 1 && AppData.Random(2) == 0)
            smoke_.Add(new(AppData.Random(SmokeSpread) - SmokeSpread / 2, AppData.Random(SmokeSpread) - SmokeSpread / 2));
    }

    /// <summary>A cloud of smoke beside the place where the bearer stood.</summary>
    sealed class Puff(int x, int y)
    {
        public readonly int X = x, Y = y;
        public int Frame;
    }
}
