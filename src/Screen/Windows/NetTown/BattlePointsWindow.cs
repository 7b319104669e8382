namespace Town;

/// <summary>Counts the points of a battle up or down over a band across the screen. It changes nothing.</summary>
[WindowKindOf(SubForm.TYPE_NET_TOWN_BATTLE_POINT)]
public sealed class BattlePointsWindow : SceneKind
{
    const int WaitFrames = 30, FadeFrames = 10, TextFrame = 15, Drop = 30;
    const int Band = 219, BandHeight = 120, Plate = 215, PlateLayer = 1, Cheers = 43, Sad = 91;
    const int GainSound = 18, MissSound = 19;

    readonly KeptText shownText_ = new(static points => Language.LT("<0>ポイント", points)!), restText_ = new(static points => points > 0 ? $"+{points}" : $"{points}");
    int frame_, countFrame_;

    public int Before { get; init; }
    public int After { get; init; }

    bool Rises => After >= Before;
    int Length => Math.Clamp(Math.Abs(Before - After) / 10 + 20, 20, 60);
    int Shown => Graph.Easing(Before, After, Length, countFrame_, 100);

    public override void Update()
    {
        if (++frame_ == WaitFrames)
            Game.PlaySe(Rises ? GainSound : MissSound);
        if (frame_ >= WaitFrames)
            countFrame_++;
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (frame_ < WaitFrames)
            frame_ = WaitFrames - 1;
        else if (countFrame_ < Length)
            countFrame_ = Length;
        else
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        int width = View.GetGameWidth(), x = width / 2;
        int y = View.GetGameHeight() / 2 + Graph.Easing(Rises ? Drop : -Drop, 0, FadeFrames, frame_, 100);
        int light = Graph.Easing(0, 255, FadeFrames, frame_, -100);
        g.PushOrigin(0, 0, false);
        if (light < 255)
            g.PushRenderMode(Graphics.OP_ADD, light, 255 - light);
        if (SpritePart.FindSeb(Game.resGame_, Band) is { } band)
            Game.DrawSebScale(g, 0, y - BandHeight / 2, band, 0, width, BandHeight);
        Game.DrawSeb(g, x, y, AppData.RSRES_GAME, Plate, 0, -1, PlateLayer);
        Form.DrawSideCharas(g, x, y + 17, 340, Rises ? Cheers : Sad, countFrame_, 34, 28);
        Form.DrawSideCharas(g, x, y + 17, 420, Rises ? Cheers : Sad, countFrame_, 37, 38);
        if (frame_ >= TextFrame)
            DrawPoints(g, x, y);
        if (light < 255)
            g.PopRenderMode();
        g.PopOrigin();
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    void DrawPoints(Graphics g, int x, int y)
    {
        int shown = Shown;
        g.PushFont(20);
        g.DrawFittedBold(shownText_.Of(shown), x, y + 4, 150, AppData.ColorWhite, Rises ? AppData.DEF_COLOR_BLUE3 : AppData.DEF_COLOR_RED2, Centre);
        g.PopFont();
        if (!Rises || shown == After)
            return;
        g.PushFont(10);
        g.DrawFittedBold(restText_.Of(After - shown), x + 60, y - 11, 60, AppData.ColorWhite, AppData.ColorBlack, Right);
        g.PopFont();
    }
}
