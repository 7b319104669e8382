namespace Town;

/// <summary>Shows how the limits of money and study points grow. They have grown before: whoever leaves early loses nothing.</summary>
[WindowKindOf(SubForm.TYPE_JOB_POINT_BOUNUS_UP)]
public sealed class LimitsWindow : WindowKind
{
    const int CountFrame = 31, CountFrames = 40;
    const int MoneyIcon = 116, PointIcon = 169, Gauge = 7, Arrow = 187, UsualDigits = 78, GainDigits = 52;

    /// <summary>The arrow's layer that points up.</summary>
    const int Gain = 0;

    const int Ok = GameView.VALUE_KEY | 25;

    static readonly int headFill_ = Graphics.GetColorOfRGB(146, 251, 199);
    static readonly int bodyFill_ = Graphics.GetColorOfRGB(231, 251, 190);

    int frame_;
    bool mayClose_;
    string title_ = "", reason_ = "";
    string[] gains_ = [];

    int[] Gains => Form.array2_ ?? [];

    /// <summary>What is still to be counted up.</summary>
    int[] Left => Form.array1_ ?? [];

    bool IsCounted => Array.TrueForAll(Left, static left => left < 1);

    public override void Init()
    {
        frame_ = 0;
        gains_ = Array.ConvertAll(Gains, static gain => "+" + NumberTexts.Of(gain));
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
        DrawPoints(g);
        if (IsCounted)
            Form.DrawButton2(g, AppData.LT("了解"), 71, 190, 166, AppData.ColorWhite, GameView.ID_KEYCLICK, Ok, TouchOption.Create().Margin(10, 10, 10, 10));
    }

    void DrawPoints(Graphics g)
    {
        Plate.Draw(g, 17, 54, 206, 18, headFill_);
        g.PushFont(10);
        g.DrawString(AppData.LT("研究ﾎﾟｲﾝﾄ"), 62, 58, Centre, AppData.ColorBlue);
        g.DrawString(AppData.LT("上限"), 194, 58, Centre, AppData.ColorBlue);
        Plate.Draw(g, 17, 75, 206, 111, bodyFill_);
        for (int i = 0; i <= AppData.STUDY_POINT_LIST.Length; i++)
            DrawRow(g, i, 85 + 21 * i);
        g.PopFont();
    }

    void DrawRow(Graphics g, int row, int y)
    {
        if (Game.resCom_ is not { } pictures)
            return;
        long value = row == 0 ? Game.GetMoney() : Game.GetStudyPoint(row - 1);
        long max = row == 0 ? Game.GetMoneyMax() : Game.GetStudyPointMax(row - 1);
        int gain = row < Gains.Length ? Gains[row] : 0, left = row < Left.Length ? Left[row] : 0;
        max -= left;
        if (row == 0)
            Game.resGame_?.DrawSeb(g, 23, 78, MoneyIcon, 0);
        else
            pictures.DrawSeb(g, 24, y - 7, PointIcon, row - 1);
        g.DrawString(AppData.LT(row == 0 ? "資金" : AppData.STUDY_POINT_NAME[row - 1]), 46, y - 3, Graphics.ANCHOR_LEFT, AppData.ColorBlack);
        GaugeSystem.DrawGauge(g, 100, y, Gauge, max <= 0 ? 0 : (int)Math.Clamp(value * 100 / max, 0, 100), 100, true);
        bool grown = left < gain;
        pictures.DrawNum(g, max, 210, y - 2, grown ? AppData.RESCOM_SEB_NUM_BLUE : UsualDigits, Right);
        if (grown)
            Game.DrawSeb(g, 212, y - 5, AppData.RSRES_COM, Arrow, Math.Min(frame_, Math.Max(0, (SpritePart.FindSeb(pictures, Arrow)?.GetMaxFrame() ?? 1) - 1)), -1, Gain);
        if (gain > 0 && (frame_ >= 30 || frame_ % 20 <= 9))
            pictures.DrawNum(g, gains_[row], 126, y - 2, GainDigits, Centre);
    }
}
