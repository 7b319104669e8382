namespace Town;

/// <summary>Shows how the limits of money and study points grow. They have grown before: whoever leaves early loses nothing.</summary>
[WindowKindOf(SubForm.TYPE_JOB_POINT_BOUNUS_UP)]
public sealed class LimitsWindow : SceneKind
{
    const int CountFrame = 31, CountFrames = 40;
    const int Ok = GameView.VALUE_KEY | 25;

    int frame_;
    bool mayClose_;
    string title_ = "", reason_ = "";
    PointPanel points_ = null!;

    int[] Gains => Form.array2_ ?? [];

    /// <summary>What is still to be counted up.</summary>
    int[] Left => Form.array1_ ?? [];

    bool IsCounted => Array.TrueForAll(Left, static left => left < 1);

    public override void Init()
    {
        frame_ = 0;
        points_ = new(Gains, Left);
        if (Form.jobData_ is { } job)
        {
            title_ = "研究ポイント";
            reason_ = Language.LT("「<0>」を極めました!", job.name)!;
            return;
        }
        int rank = Game.GetSaveI(AppData.SAVEI_TOWN_RANK), room = Game.GetSaveI(AppData.SAVEI_TOWN_CAPACITY);
        title_ = Language.LT("街ランクが<0>になった!", rank)!;
        int added = rank > 1 ? TownRankData.GetTownData(rank - 1).addMaxMovein : 0;
        reason_ = Language.LT("住民最大  <0>", added > 0 ? $"{room - added} → {room}" : NumberTexts.Of(room))!;
    }

    public override void Update()
    {
        if (++frame_ < CountFrame)
            return;
        bool counts = false;
        for (int i = 0; i < Left.Length; i++)
            if (Left[i] > 0)
            {
                Left[i] -= Math.Min(Left[i], Gains[i] / CountFrames + 1);
                counts = true;
            }
        if (counts)
            return;
        if (!mayClose_)
            Form.SetSoftLabel(0, AppData.SOFT_MODORU, -1, -1);
        mayClose_ = true;
        if (!Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT))
            return;
        TrophyGetDrawSystem.CehckTrophyReceivable();
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        SubForm.DrawWndBox(g, 3);
        g.PushFont(12);
        int left = Form.character_ == null ? 15 : 58;
        g.DrawFitted(reason_, left, 38, 225 - left, AppData.ColorBlack, Centre);
        g.PopFont();
        if (Form.character_ is { } master)
        {
            g.ClipRect(26, 28, 32, 19, true);
            Game.DrawHuman(g, 42, 52, 1, frame_, master, 0, 100, -1, -1, -1, false);
            g.PopClip();
        }
        points_.Draw(g, frame_);
        if (IsCounted)
            Form.DrawButton2(g, AppData.LT("了解"), 71, 190, 166, AppData.ColorWhite, GameView.ID_KEYCLICK, Ok, TouchOption.Create().Margin(10, 10, 10, 10));
    }
}
