namespace Town;

/// <summary>The tourists of the month arrive, one behind the other, and some say what they think.</summary>
[WindowKindOf(SubForm.TYPE_TOUR_EVENT)]
public sealed class TouristWindow : SceneKind
{
    const int First = 250, Apart = 34, Pace = 4, Ground = 128;
    const int CloseFrame = 26, WipeHeight = 50;
    const int LeftmostSpeech = 81, RightmostSpeech = 169, ArrivalSpeech = 2048;
    const int Walks = 6, Music = 24;
    const int Ok = GameView.VALUE_KEY | Canvas.KEYID_USER2;

    /// <summary>Who comes, and what it says; null for nothing.</summary>
    readonly List<(CharaData Who, string? Speech)> tourists_ = [];
    string count_ = "";
    int frame_;

    public override void Init()
    {
        frame_ = 0;
        tourists_.Clear();
        bool speaks = false;
        foreach (int id in Form.ary2_!)
        {
            speaks = !speaks && AppData.Random(2) == 0;
            tourists_.Add((Data.charaData[id], speaks && FukidashiData.GetRandomFukidashiId(ArrivalSpeech) is > 0 and var row ? Data.fukidashiData[row].text : null));
        }
        count_ = Language.LT("<0>人がやってきます", tourists_.Count)!;
        Game.PlayBgm(Music);
    }

    public override void Update()
    {
        if (++frame_ == CloseFrame)
            Form.SetSoftLabel(0, AppData.SOFT_MODORU, -1, -1);
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2) || frame_ >= CloseFrame && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "今月のお客さん", 0, 4))
            return;
        SubForm.DrawWndBox(g, 3);
        Game.DrawSeb(g, 16, 48, AppData.RSRES_GAME, StreetBackdrop, 0, -1, -1);
        g.DrawFitted("今月の観光客は…", 18, 37, 204, AppData.ColorBlack, Centre);
        g.ClipRect(17, 48, 206, 91, true);
        for (int i = 0; i < tourists_.Count; i++)
            DrawTourist(g, tourists_[i].Who, tourists_[i].Speech, First + Apart * i - Pace * frame_);
        g.PopClip();
        g.ClipRect(16, 144, 208, Math.Min(2 * frame_, WipeHeight), true);
        g.DrawFitted(count_, 18, 160, 204, AppData.ColorBlack, Centre);
        g.PopClip();
        if (frame_ >= CloseFrame)
            Form.DrawButton2(g, "OK", 71, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, Ok, TouchOption.Create().Margin(10, 10, 10, 10));
    }

    void DrawTourist(Graphics g, CharaData who, string? speech, int x)
    {
        if (x is < -Apart or > First)
            return;
        Game.DrawHuman(g, x, Ground, Walks, frame_, who, 0, 100, -1, -1, -1, false);
        if (speech != null && x is >= LeftmostSpeech and <= RightmostSpeech)
            FukidashiSystem.DrawFukidashi(g, speech, x, 104, AppData.ColorBlue, -1, 0);
    }
}
