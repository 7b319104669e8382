/*
 * Shows a panel that slides and fades in, waits for the select key and leaves the same way. Init
 * collects the workers and writes the texts once, from Form.jobData_. Update moves step_ and
 * frame_, and Draw works out the panel's place and opacity from these two.
 */
namespace Town;

/// <summary>A job has reached a new level: its people celebrate what they earn from now on.</summary>
[WindowKindOf(SubForm.TYPE_JOB_LEVEL_UP)]
public sealed class JobLevelUpWindow : SceneKind
{
    const int FadeIn = 0, Waiting = 1, FadeOut = 2;
    const int FadeFrames = 5, Drop = 15, Edging = 80;
    const int Width = 232, Height = 118, Working = 64;
    const int MostPeople = 36, RankSize = 12;

    static readonly int headFill_ = Graphics.GetColorOfRGB(50, 165, 44);
    static readonly int wageFill_ = Graphics.GetColorOfRGB(249, 174, 113);

    readonly List<CharaData> people_ = [];
    int step_, frame_;
    string heading_ = "", wages_ = "";

    public override void Init()
    {
        (step_, frame_) = (FadeIn, 0);
        var job = Form.jobData_!;
        people_.Clear();
        // The limit comes after the filter, so it counts only people with this job: the first 36
        // in the order of the enumeration.
        people_.AddRange(HumanSystem.EnumerateHumans().Where(person => person.parameter[Param.Job].value == job.id).Take(MostPeople).Select(static person => person.human.GetChara()));
        heading_ = Language.LT("<0> レベル<1>になった", $"{job.name}\t{job.level_}")!;
        int salary = job.GetSalary();
        // The job already carries its new level, so the rise is its salary less that of the level
        // below.
        wages_ = $"<bo=1e1e1e>{Language.LT("給料 <0>  (+<1>)", $"{AppData.YEN(salary)}\t{salary - job.GetSalary(job.level_ - 1)}")}</bo>";
        Form.jingle_ = AppData.RESSOUND_SND_SE_LVUP2;
    }

    public override void Update()
    {
        // frame_ stands still here; only the key leads on, and it starts the way out at frame 0.
        if (step_ == Waiting)
        {
            if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
                (step_, frame_) = (FadeOut, 0);
            return;
        }
        // Five calls show the fade, and the sixth moves on: to waiting, or out of the window.
        if (++frame_ <= FadeFrames)
            return;
        if (step_ == FadeIn)
            step_ = Waiting;
        else
            Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        // The way out mirrors the way in: the panel rises 15 to its place while alpha grows to
        // 255, then sinks again as alpha falls to 0.
        var (drop, alpha) = step_ switch
        {
            FadeIn => (Graph.Easing(Drop, 0, FadeFrames, frame_, Edging), Graph.Easing(0, 255, FadeFrames, frame_, Edging)),
            FadeOut => (Graph.Easing(0, Drop, FadeFrames, frame_, Edging), Graph.Easing(255, 0, FadeFrames, frame_, Edging)),
            _ => (0, 255),
        };
        g.PushOrigin((View.GetGameWidth() - Width) / 2, (View.GetGameHeight() - Height) / 2 + drop, false);
        // The two weights add up to 255, so the panel blends with what lies behind it.
        g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        DrawPanel(g);
        g.PopRenderMode();
        g.PopOrigin();
        if (step_ == Waiting)
            SceneTouch.Add(g, View);
    }

    void DrawPanel(Graphics g)
    {
        Game.DrawSeb(g, 0, 0, AppData.RSRES_GAME, RoomBackdrop, 0, -1, -1);
        g.PushFont(10);
        Plate.Draw(g, 23, 4, 186, 18, headFill_);
        g.DrawFitted(heading_, 26, 13, 180, AppData.ColorWhite, Centre);
        Plate.Draw(g, 58, 24, 116, 29, wageFill_);
        TextLayout.Draw(g, wages_, 58, 24, 116, 29, AppData.ColorWhite, 0, Middle, false);
        g.PopFont();
        g.ClipRect(0, 0, Width, Height, true);
        // Runs backwards so that the front rank is painted last, over those behind.
        for (int i = people_.Count - 1; i >= 0; i--)
        {
            // Pairs spread from the middle; further ranks stand behind.
            int side = i % 2 == 0 ? 1 : -1, rank = i / RankSize;
            // Person 3 has side -1 and rank 0 and stands at x 116 - 22 = 94, y 100. Person 14 has
            // side 1 and rank 1 and stands at x 116 + 22 - 6 = 132, y 95.
            Game.DrawHuman(g, 116 + side * (7 + 15 * (i / 2 % 6)) - 6 * rank, 100 - 5 * rank, Working, Form.loopCounter_, people_[i], 0, 100, -1, -1, -1, false);
        }
        g.PopClip();
    }
}
