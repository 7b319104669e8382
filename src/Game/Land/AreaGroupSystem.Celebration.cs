namespace Town;

// Banners with people at both sides, under confetti and balloons.
public sealed partial class AreaGroupSystem
{
    const int ConfettiSeb = 176, BalloonSeb = 194, BannerSeb = 78;
    const int MostGuests = 8;
    const int WaitLeft = 1, WaitRight = 2, CheerLeft = 28, CheerRight = 29;

    readonly List<CharaData> guests_ = [];

    List<int[]?> confetti_ = [];
    List<int[]?> balloon_ = [];

    /// <summary>Residents who came to celebrate.</summary>
    internal IReadOnlyList<CharaData> Guests => guests_;

    void ClearParticles()
    {
        confetti_.Clear();
        balloon_.Clear();
        guests_.Clear();
    }

    void PrepareBanner()
    {
        ClearParticles();
        guests_.AddRange(HumanSystem.EnumerateHumans().Select(static person => person.human.GetChara()).OrderBy(static _ => AppData.Random(1000)).Take(MostGuests));
    }

    void UpdateConfetti()
    {
        int width = view_.GetGameWidth(), height = view_.GetGameHeight();
        if (confetti_.Count <= 99 && AppData.Random(2) == 0)
            confetti_.Add([AppData.Random(5), AppData.Random(width), -AppData.Random(10), 0, AppData.Random(6) - 3, AppData.Random(3) + 4]);
        Move(confetti_, AppData.RSRES_COM2, ConfettiSeb, int.MinValue, height);
        if (balloon_.Count <= 29 && AppData.Random(5) == 0)
            balloon_.Add([AppData.Random(4), AppData.Random(width), height + AppData.Random(30), 0, AppData.Random(4) - 2, AppData.Random(3) - 8]);
        Move(balloon_, AppData.RSRES_GAME, BalloonSeb, 0, int.MaxValue);
    }

    /// <summary>A particle: layer, x, y, frame, and its steps to the left and down.</summary>
    static void Move(List<int[]?> particles, int res, int seb, int top, int bottom)
    {
        int frames = SpritePart.FindSeb(apdat_.GetResourceManager(res), seb)?.GetMaxFrame() ?? -1;
        for (int i = particles.Count - 1; i >= 0; i--)
        {
            if (particles[i] is not { Length: >= 6 } p)
            {
                particles.RemoveAt(i);
                continue;
            }
            p[1] -= p[4];
            p[2] += p[5];
            p[3] = frames < 0 ? 0 : frames == 0 ? p[3] + 1 : (p[3] + 1) % frames;
            if (p[2] < top || p[2] > bottom)
                particles.RemoveAt(i);
        }
    }

    public void Draw(Graphics g)
    {
        if (state_ is not (STATE_OPEN_END or STATE_COMPLETE))
            return;
        int width = view_.GetGameWidth(), height = view_.GetGameHeight();
        bool won = state_ == STATE_COMPLETE;
        if (won)
        {
            g.PushOrigin(0, 0, false);
            DrawParticles(g, confetti_, AppData.RSRES_COM2, ConfettiSeb);
            DrawParticles(g, balloon_, AppData.RSRES_GAME, BalloonSeb);
            g.PopOrigin();
        }
        DrawBanner(g, width, height, won);
        g.PushRenderMode(Graphics.OP_ADD, 128, 127);
        g.FillRect(0, height - 60, width, 39, AppData.ColorWhite);
        g.DrawRect(0, height - 60, width - 1, 38, AppData.ColorYellow);
        g.PopRenderMode();
        for (int k = 0; k < guests_.Count; k++)
        {
            bool isLeft = k % 2 == 0;
            int away = 55 + (15 * (k / 2)), pose = won ? isLeft ? CheerLeft : CheerRight : isLeft ? WaitLeft : WaitRight;
            apdat_.DrawHuman(g, (width / 2) + (isLeft ? -away : away), height - 30, pose, procFrame_, guests_[k], 0, 100, -1, -1, -1, false);
        }
    }

    static void DrawParticles(Graphics g, List<int[]?> particles, int res, int seb)
    {
        foreach (int[]? p in particles)
            if (p is { Length: >= 6 })
                apdat_.DrawSeb(g, p[1], p[2], res, seb, p[3], -1, p[0]);
    }

    /// <summary>A banner that unrolls from its middle.</summary>
    void DrawBanner(Graphics g, int width, int height, bool won)
    {
        int band = Graph.Easing(0, 200, 20, procFrame_, 50);
        g.PushImageClip((width - band) / 2, 0, band, height);
        apdat_.DrawSebAnchor(g, width / 2, height / 2, AppData.RSRES_GAME2, BannerSeb, CentreMiddle);
        g.SetColor(AppData.ColorBlack);
        string text = won ? Language.LT("正式に <0>の<br>権利を取得しました!", GroupAreaData.GetDataForGroupId(selectGroupNum_)?.name ?? "")! : AppData.LT("土地獲得に挑戦スタート!");
        TextLayout.Draw(g, text, (width / 2) - 98, (height / 2) - 22, 196, 44, AppData.ColorBlack, 2, CentreMiddle, false);
        g.PopImageClip();
    }
}
