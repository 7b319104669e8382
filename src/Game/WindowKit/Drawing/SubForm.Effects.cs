namespace Town;

/// <summary>Confetti, fireworks and other short effects over a window.</summary>
public partial class SubForm
{
    /// <summary>Leaves the start or end of the confetti at its usual place.</summary>
    const int UsualLine = -99999;

    const int MostParticles = 100;
    const int ConfettiSeb = 176;
    const int ConfettiColors = 5;
    const int FireWorkSeb = 192;

    public const int DefaultFireWorksRate = 10;

    /// <summary>Colour, x, y, frame, drift to the left and fall of each piece.</summary>
    public readonly List<int[]> confetti_ = [];

    public int confettiStartY;
    public int confettiEndY = 240;

    /// <summary>x, y and frame of each burst.</summary>
    public readonly List<int[]> fireWorks_ = [];

    /// <summary>Where bursts appear.</summary>
    public Rect fireWorksRect_ = new();

    /// <summary>One frame in so many begins a burst.</summary>
    public int fireWorksRate_ = DefaultFireWorksRate;

    public void InitConfetti(int startY = UsualLine, int endY = UsualLine)
    {
        confetti_.Clear();
        confettiStartY = startY == UsualLine ? 0 : startY;
        confettiEndY = endY == UsualLine ? view_.GetGameHeight() : endY;
    }

    /// <summary>Once a frame.</summary>
    public void UpdateConfetti()
    {
        if (confetti_.Count < MostParticles && Lib.Random(2) == 0)
        {
            confetti_.Add(
            [
                Lib.Random(ConfettiColors), Lib.Random(view_.GetGameWidth()), confettiStartY - Lib.Random(10), 0, Lib.Random(6) - 3, Lib.Random(3) + 4,
            ]);
        }
        confettiEndY = view_.GetGameHeight();
        int frames = CountFrames(ConfettiSeb);
        for (int i = 0; i < confetti_.Count; i++)
        {
            int[] piece = confetti_[i];
            piece[1] -= piece[4];
            piece[2] += piece[5];
            piece[3] = (piece[3] + 1) % frames;
            if (piece[2] > confettiEndY)
                confetti_.RemoveAt(i--);
        }
    }

    public void DrawConfetti(Graphics g)
    {
        g.PushOrigin(0, 0, false);
        foreach (int[] piece in confetti_)
            apdat_.DrawSeb(g, piece[1], piece[2], AppData.RSRES_COM2, ConfettiSeb, piece[3], -1, piece[0]);
        g.PopOrigin();
    }

    public void InitFireWorksList(Rect rect, int rate)
    {
        fireWorks_.Clear();
        fireWorksRect_ = rect;
        fireWorksRate_ = rate;
    }

    /// <summary>Once a frame.</summary>
    public void UpdateFireWorksList()
    {
        var area = fireWorksRect_;
        if (fireWorks_.Count < MostParticles && Lib.Random(fireWorksRate_) == 0)
            fireWorks_.Add([Lib.Random(area.x, area.x + area.width), Lib.Random(area.y, area.y + area.height), 0]);
        int frames = CountFrames(FireWorkSeb);
        for (int i = 0; i < fireWorks_.Count; i++)
        {
            if (fireWorks_[i][2]++ >= frames)
                fireWorks_.RemoveAt(i--);
        }
    }

    /// <summary>At least 1, also while the pictures are not loaded.</summary>
    int CountFrames(int seb) => Math.Max(SpritePart.FindSeb(apdat_.resCom_, seb)?.GetMaxFrame() ?? 0, 1);

    public void DrawFireWorksList(Graphics g)
    {
        g.PushOrigin(0, 0, false);
        foreach (int[] burst in fireWorks_)
            DrawFireWorks(g, burst[2], burst[0], burst[1]);
        g.PopOrigin();
    }

    public void DrawFireWorks(Graphics g, int frame, int x, int y) => DrawEffectSeb(g, frame, x, y, FireWorkSeb, AppData.RSRES_COM);

    /// <summary>A frame of an effect that plays once: nothing before it begins and after its end.</summary>
    public static void DrawEffectSeb(Graphics g, int frame, int x, int y, int seb, int res)
    {
        var game = AppData.GetInstance();
        if (frame >= 0 && frame < (SpritePart.FindSeb(game.GetResourceManager(res), seb)?.GetMaxFrame() ?? 0))
            game.DrawSebAnchor(g, x, y, res, seb, frame, CentreMiddle, -1);
    }
}
