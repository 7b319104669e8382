namespace Town;

/// <summary>A visitor lets the player stop a wheel of gifts, or of pranks.</summary>
[WindowKindOf(SubForm.TYPE_HAPPENING_SLOT)]
public sealed class VisitorWheelWindow : SceneKind
{
    const int SpeedsUp = 0, Spins = 1, SlowsDown = 2, Stands = 3;
    const int SpeedUpFrames = 40, SlowDownFrames = 80, ResultFrames = 30, Speed = 11;
    const int Pitch = 16, Window = 38, Mark = 76, MarkReach = 15, Upper = 28, Lower = 108, LeastEntries = 8;
    const int Machine = 184, Sparkle = 192;

    static readonly int title_ = Graphics.GetColorOfRGB(252, 209, 56), hint_ = Graphics.GetColorOfRGB(243, 242, 236);

    readonly List<(HappeningSlotData Entry, string Title)> reel_ = [];
    int step_, frame_, position_, chosen_;
    string heading_ = "";

    int Visitor => Form.value5_;

    public override void Init()
    {
        (step_, frame_, position_, chosen_) = (SpeedsUp, 0, 0, -1);
        heading_ = Language.LT("<0>のイベント", AppData.LT(HappeningSlotData.NAME_OMISSION_LIST[Visitor]))!;
        reel_.Clear();
        foreach (var entry in Data.happeningSlotData)
            for (int i = 0; entry != null && entry.type == Visitor && i < entry.rate; i++)
                reel_.Add((entry, entry.GetSlotTitle()));
        if (reel_.Count == 0)
        {
            Form.PopAtOnce();
            return;
        }
        Lib.Shuffle(reel_);
        // A short reel goes round more than once, so that it fills the window.
        for (int once = reel_.Count; reel_.Count < LeastEntries;)
            reel_.AddRange(reel_.GetRange(0, once));
        Game.PlayBgm(AppData.RESSOUND_SND_BGM_SPECIAL_EVENT);
    }

    public override void Update()
    {
        if (reel_.Count == 0)
            return;
        bool pressed = Keys.CheckKeyPulse(Canvas.KEY_SELECT);
        switch (step_)
        {
            case SpeedsUp:
                position_ += Graph.Easing(0, Speed, SpeedUpFrames, frame_, 0);
                if (++frame_ > SpeedUpFrames)
                    step_ = Spins;
                break;
            case Spins:
                position_ += Speed;
                if (pressed)
                    (step_, frame_) = (SlowsDown, 0);
                break;
            case SlowsDown:
                int speed = Graph.Easing(Speed, 1, SlowDownFrames, Math.Min(frame_, SlowDownFrames), 0);
                if (speed == 1 && position_ % Pitch == 0)
                {
                    (step_, frame_) = (Stands, 0);
                    Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN2);
                    break;
                }
                position_ += speed;
                frame_++;
                break;
            case Stands:
                if (++frame_ >= ResultFrames)
                    Give();
                break;
        }
        chosen_ = step_ is SlowsDown or Stands ? FindChosen() : -1;
    }

    int PlaceOf(int entry) => (position_ + Window + (Pitch * entry)) % (Pitch * reel_.Count);

    /// <summary>The first entry at the mark.</summary>
    int FindChosen()
    {
        for (int i = 0; i < reel_.Count; i++)
            if (Math.Abs(PlaceOf(i) - Mark) <= MarkReach)
                return i;
        return 0;
    }

    /// <summary>Waits for no key, so that the gift can't be lost. Its notice takes the place of this window.</summary>
    void Give()
    {
        Game.ExecuteScript(reel_[chosen_].Entry.execScript, null, 0, "", null);
        Game.SetAutoSave();
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        Plate.Draw(g, 36, 19, 170, 18, title_);
        g.DrawFitted(heading_, 70, 28, 132, AppData.ColorBlack, Centre);
        VisitorFigure.Draw(g, Visitor, 56, 38, VisitorFigure.Faces, Form.loopCounter_, step_ == Stands ? 1 : 0);
        Game.DrawSeb(g, 8, 38, AppData.RSRES_GAME, Machine, 0, -1, -1);
        g.ClipRect(10, 43, 220, 54, true);
        for (int i = 0; i < reel_.Count; i++)
            if (PlaceOf(i) is >= Upper and <= Lower and var place)
                g.DrawFitted(reel_[i].Title, 14, place, 212, chosen_ < 0 || chosen_ == i ? AppData.ColorBlack : AppData.ColorLightGray, Centre);
        g.PopClip();
        if (step_ == Stands)
            SubForm.DrawEffectSeb(g, frame_, 120, 70, Sparkle, AppData.RSRES_COM);
        if (step_ == Spins)
        {
            Plate.Draw(g, 36, 103, 170, 18, hint_);
            g.DrawFitted("ﾀｯﾌﾟで止めてね", 40, 112, 162, AppData.ColorBlack, Centre);
        }
        SceneTouch.Add(g, View);
    }
}
