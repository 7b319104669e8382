namespace Town;

/// <summary>
/// The news at the top of an upright screen, one after the other: a picture with a caption, then an introduction that slides in over it. Keys and
/// touches turn to the next one or open the page behind it.
/// </summary>
/// <param name="drawingScale">The size in percent.</param>
public sealed class NewsBanner(int drawingScale, NewsBanner.KeyConfig keyConfig)
{
    /// <summary>The numbers of keys, as touch areas press them.</summary>
    public readonly record struct KeyConfig(int ScrollNext, int ScrollPrev, int OpenBrowser)
    {
        public static readonly KeyConfig Default = new(Canvas.KEYID_USER4, Canvas.KEYID_USER5, Canvas.KEYID_USER6);
    }

    enum State
    {
        ShowingBanner,
        ScrollingInIntro,
        ShowingIntro,
        ScrollingInBanner,
    }

    const int Width = 218, Height = 70;
    const int PauseFrames = 90, UsualFps = 20;
    const int Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    static readonly int markColor_ = Graphics.GetColorOfRGB(255, 214, 133), introColor_ = Graphics.GetColorOfRGB(30, 30, 30), barColor_ = Graphics.GetColorOfRGB(0, 0, 0, 128);

    readonly Canvas canvas_ = Canvas.GetInstance();
    readonly GameView view_ = GameView.GetInstance();
    readonly NewsForm.Item[] recommendList_ = [.. NewsForm.GetInstance().Items.SkipLast(1)];

    /// <summary>Lies behind the introductions.</summary>
    readonly Image? sozaiImg_ = NewsForm.GetInstance().Items.LastOrDefault()?.Image;

    State state_;
    int recommend_;
    int direction_ = 1;
    int frame_;

    public NewsBanner(int drawingScale) : this(drawingScale, KeyConfig.Default) { }

    /// <summary>A broad window has no room for it.</summary>
    public bool Visible => view_.GetGameWidth() < view_.GetGameHeight();

    int Scale => view_.GetGameWidth() >= view_.GetGameHeight() * 0.75f ? drawingScale * 80 / 100 : drawingScale;
    int Fps => Math.Max(FormManagerBase.GetInstance()?.GetFps() ?? 0, 1);
    NewsForm.Item Neighbour => recommendList_[(recommend_ + direction_ + recommendList_.Length) % recommendList_.Length];

    public void Update()
    {
        if (recommendList_.Length == 0 || !Visible)
            return;
        frame_++;
        switch (state_)
        {
            case State.ShowingBanner or State.ShowingIntro:
                if (canvas_.CheckKeyRepeat(1 << keyConfig.ScrollNext))
                    Turn(1);
                else if (canvas_.CheckKeyRepeat(1 << keyConfig.ScrollPrev))
                    Turn(-1);
                else if (canvas_.CheckKeyPulse(1 << keyConfig.OpenBrowser) && NewsForm.GetInstance().isNewsActive)
                    Canvas.OpenBrowser(recommendList_[recommend_].Url);
                else if (frame_ > Fps * PauseFrames / UsualFps)
                    Enter(state_ == State.ShowingBanner ? State.ScrollingInIntro : State.ScrollingInBanner, 1);
                break;
            case State.ScrollingInIntro when frame_ >= Fps:
                Enter(State.ShowingIntro, 1);
                break;
            case State.ScrollingInBanner when frame_ >= Fps:
                recommend_ = Array.IndexOf(recommendList_, Neighbour);
                Enter(State.ShowingBanner, 1);
                break;
        }
    }

    void Turn(int direction)
    {
        Enter(State.ScrollingInBanner, direction);
        canvas_.ClearKeyBuffer();
    }

    void Enter(State state, int direction) => (state_, direction_, frame_) = (state, direction, 0);

    /// <summary>At the top of the screen, in its middle, on a dark bar.</summary>
    public void Draw(Graphics g)
    {
        if (recommendList_.Length == 0 || !Visible)
            return;
        int scale = Scale, width = view_.GetGameWidth(), left = (width - Width * scale / 100) / 2;
        float before = g.GetScale();
        g.PushOrigin(0, 0, false);
        try
        {
            g.FillRect(0, 0, width, Height * scale / 100 + 2, barColor_);
            g.Scale(before * scale / 100);
            g.PushOrigin(left * 100f / scale, 100f / scale, false);
            g.ClipRect(0, 0, Width, Height, true);
            g.PushFont(8);
            DrawBanners(g);
            g.PopFont();
            g.PopClip();
            g.PopOrigin();
            g.Scale(before);
            if (state_ is State.ShowingBanner or State.ShowingIntro)
                AddTouches(g, left, scale);
        }
        finally
        {
            g.Scale(before);
            g.PopOrigin();
        }
    }

    void DrawBanners(Graphics g)
    {
        var banner = recommendList_[recommend_];
        if (state_ == State.ScrollingInBanner)
        {
            DrawBanner(g, banner, Graph.Easing(0, -direction_ * Width, Fps, frame_, -100));
            DrawBanner(g, Neighbour, direction_ * Width + Graph.Easing(0, -direction_ * Width, Fps, frame_, 50));
            return;
        }
        DrawBanner(g, banner, 0);
        if (state_ != State.ShowingBanner)
            DrawIntro(g, banner, state_ == State.ShowingIntro ? 0 : Graph.Easing(Width, 0, Fps, frame_, 80));
        g.FillRect(2, 0, 16, 8, Graphics.BLACK);
        g.PushFont(5);
        g.DrawString("Ad", 10, 4, Middle, markColor_);
        g.PopFont();
    }

    void DrawBanner(Graphics g, NewsForm.Item banner, int x)
    {
        if (banner.Image is not { } image)
            return;
        int height = image.GetHeight() / 2;
        g.DrawScaledImage(image, x, 0, Width, height, 0, 0, image.GetWidth(), image.GetHeight());
        if (state_ is State.ScrollingInIntro or State.ShowingIntro)
            return;
        g.SetColor(Graphics.WHITE);
        g.DrawStringBoldLite(banner.Caption, x + Width / 2, height - 8, Graphics.BLACK, Middle);
    }

    void DrawIntro(Graphics g, NewsForm.Item banner, int x)
    {
        if (sozaiImg_ is { } paper)
            g.DrawScaledImage(paper, x, 0, Width, paper.GetHeight() / 2, 0, 0, paper.GetWidth(), paper.GetHeight());
        g.PushFont(Language.Japanese() ? 9 : 10);
        TextLayout.Draw(g, banner.Intro, x + 24, 3, 168, 49, introColor_, 2, Middle, false);
        g.PopFont();
    }

    void AddTouches(Graphics g, int left, int scale)
    {
        void Add(int id, int x, int y, int width, int height, int key, int priority) =>
            GameView.AddTouch(g, id, left + x * scale / 100, 1 + y * scale / 100, width * scale / 100, height * scale / 100, GameView.VALUE_KEY | key,
                TouchOption.Create(priority).Margin(0, 0, 0, 0));
        Add(GameView.ID_KEYCLICK, 0, 0, Width, Height, keyConfig.OpenBrowser, TouchOption.FLAG_MIN_PRIORITY);
        Add(GameView.ID_KEYPRESS, 0, 20, 30, 30, keyConfig.ScrollPrev, TouchOption.FLAG_MAX_PRIORITY);
        Add(GameView.ID_KEYPRESS, Width - 30, 20, 30, 30, keyConfig.ScrollNext, TouchOption.FLAG_MAX_PRIORITY);
    }
}
