namespace Town;

/// <summary>A runner carries the newspaper's name across the screen, before the article is read.</summary>
[WindowKindOf(SubForm.TYPE_NEWS_POP)]
public sealed class NewsBannerWindow : SceneKind
{
    const int OpeningSound = 36;
    const int FadeStart = 65, Length = 86, FlashStart = 50, HopStart = 52;
    const int Runner = 213, BandMargin = 10, BandY = 60, BandHeight = 40, NameY = 70;

    static readonly int edge_ = Graphics.GetColorOfRGB(81, 45, 27), bandTop_ = Graphics.GetColorOfRGB(255, 190, 92), band_ = Graphics.GetColorOfRGB(240, 142, 50);

    HoppingText name_ = null!;

    /// <summary>The least room of a letter.</summary>
    int pitch_;

    public override void Init()
    {
        pitch_ = Language.Japanese() ? 20 : Language.English() ? 12 : 14;
        name_ = new(AppData.LT("ミルハナタイムズ"), pitch_, edge_);
        Game.PlaySe(OpeningSound);
    }

    public override void Update()
    {
        if (++Form.frame_ >= Length)
            Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        int frame = Form.frame_, width = View.GetGameWidth();
        g.PushOrigin(0, g.GetOriginY(), false);
        int alpha = frame <= FadeStart ? 255 : Math.Clamp(Graph.Easing(255, 0, 20, frame - FadeStart, 0), 0, 255);
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        // Its corners stay outside.
        Plate.Draw(g, Graph.Easing(width, 0, 15, frame, 50) - BandMargin, BandY, width + 2 * BandMargin, BandHeight, bandTop_, band_);
        int runner = Graph.Easing(width + 1, -40, 40, frame - 10, 0);
        Game.DrawSeb(g, runner, 57, AppData.RSRES_COM, Runner, frame, -1, -1);
        // The letters follow the runner until they stand in the middle.
        name_.Draw(g, Math.Max(runner + 60, (width / 2) + (pitch_ / 2) - (name_.LeastWidth / 2)), NameY, Centre, frame - HopStart);
        if (frame == FlashStart)
        {
            g.PushRenderMode(Graphics.OP_ADD, 127, 128);
            g.FillRect(0, BandY, width, BandHeight, AppData.ColorWhite);
            g.PopRenderMode();
        }
        if (alpha < 255)
            g.PopRenderMode();
        g.PopOrigin();
    }
}
