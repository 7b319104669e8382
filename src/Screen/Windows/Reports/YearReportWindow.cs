namespace Town;

/// <summary>Reveals the figures of the year one by one, then their points. What a best year brings is booked before.</summary>
[WindowKindOf(SubForm.TYPE_YEAR_RANKING)]
public sealed class YearReportWindow : ReportWindow
{
    /// <summary>Steps 1 to 10 reveal the rows.</summary>
    const int Total = YearReport.Rows + 1, Finished = Total + 1;

    const int FirstPause = 14, SoundFrame = 25, StepFrames = 30, CountFrame = 10, SparkleFrame = 26;
    const int PointSound = 17, TotalSound = 18, NoRecordJingle = 33;
    const int RowHeight = 16, BodyTop = -80, BodyHeight = 162;

    /// <summary>A text without a value takes the money as it is written.</summary>
    static readonly (string Label, string Value)[] rowTexts_ =
    [
        ("年末資金", ""), ("年間利益", ""), ("貯金金額合計", ""), ("住民の合計能力", "<0>"), ("世界街ﾊﾞﾄﾙ", "ﾊﾞﾄﾙｽﾃｰｼﾞ <0>"),
        ("街ﾗﾝｸ", "ﾗﾝｸ<0>"), ("住民数", "<0>人"), ("最高地価", ""), ("専門街", "<0>種"), ("産業の合計ﾚﾍﾞﾙ", "ﾚﾍﾞﾙ<0>"),
    ];

    static readonly int cell_ = Graphics.GetColorOfRGB(0x3C, 0x3C, 0x3C), line_ = Graphics.GetColorOfRGB(0xD5, 0xF5, 0xFF), total_ = Graphics.GetColorOfRGB(0xF8, 0xFF, 0xB6);

    readonly string[] labels_ = new string[YearReport.Rows], values_ = new string[YearReport.Rows], points_ = new string[YearReport.Rows];
    readonly KeptText counting_ = new(WritePoints);
    YearReport report_ = null!;
    string title_ = "";
    int step_, frame_;

    static string WritePoints(long points) => AppData.Comma(points) + "pt";

    public override void Init()
    {
        base.Init();
        report_ = (YearReport)Form.arg_!;
        (step_, frame_) = (0, 0);
        title_ = Language.LT("<0>年目の年間報告書", Game.GetYear())!;
        for (int row = 0; row < YearReport.Rows; row++)
        {
            int figure = report_.GetFigure(row);
            labels_[row] = AppData.LT(rowTexts_[row].Label);
            values_[row] = rowTexts_[row].Value == "" ? AppData.YEN(figure) : Language.LT(rowTexts_[row].Value, figure)!;
            points_[row] = WritePoints(report_.GetPoints(row));
        }
        Game.PlayBgm(Music);
        SavedGame.Keep(Game);
    }

    public override void Update()
    {
        frame_++;
        if (Form.dialog_ != null)
        {
            if (report_.IsBest)
                CloseAndSend(Send);
            else
                Form.PopAtOnce();
            return;
        }
        if (step_ == 0 && frame_ > FirstPause)
            Go(1);
        else if (step_ is > 0 and < Finished)
        {
            if (frame_ == SoundFrame)
                PlayStepSound();
            if (frame_ > StepFrames)
                Go(step_ + 1);
        }
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (step_ >= Total)
        {
            TellResult();
        }
        else if (frame_ < StepFrames - 1)
        {
            if (frame_ < SoundFrame)
                PlayStepSound();
            frame_ = StepFrames - 1;
        }
    }

    void Go(int step) => (step_, frame_) = (step, 0);

    void PlayStepSound()
    {
        if (step_ == Total)
            Game.PlaySe(TotalSound);
        else if (step_ > 0 && report_.GetPoints(step_ - 1) > 0)
            Game.PlaySe(PointSound);
    }

    /// <summary>Tells the record, then its bonus. The window that is pushed last lies lowest.</summary>
    void TellResult()
    {
        if (!report_.IsBest)
        {
            Game.PlayJingle(NoRecordJingle);
            Show(SubForm.MakeMessageDialog("ハイスコアを更新しませんでした…", -1));
            return;
        }
        Show(SubForm.MakeHighScoreBonus(report_.Total));
        if (report_.Bonus > 0)
            Show(SubForm.MakeMessageDialog(Language.LT("ハイスコアボーナスとして<br><0>手に入れた!", AppData.YEN(report_.Bonus))!, TotalSound));
    }

    /// <summary>Runs on a worker.</summary>
    void Send()
    {
        var server = GameNetwork.GetInstance();
        if (server.SendRankingData(report_.Total, null, null) is not -1 and var place)
            Game.SetSaveI(AppData.SAVEI_ALL_WEEK_RANKING, place);
        server.UserGameData(null);
        MyFriend.GetInstance().ReportPlayTime();
    }

    void Show(SubForm window) => Form.formMan_.Push(Form, Form.dialog_ = window);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "", 0, 4))
            return;
        int middle = View.GetGameHeight() / 2 - (int)g.GetOriginY(), top = middle + BodyTop + 3;
        DrawCrowd(g, middle + 118, onLawn: true);
        Plate.Draw(g, 10, middle - 120, 222, 30, Orange);
        g.DrawString(title_, 120, middle - 105, Middle, AppData.DEF_COLOR_WHITE);
        Plate.Draw(g, 4, middle + BodyTop, 232, BodyHeight + 4, AppData.DEF_COLOR_WHITE);
        for (int row = 0; row < YearReport.Rows; row++)
            DrawRow(g, row, top + RowHeight * row);
        DrawTotal(g, middle + 88);
        if (step_ == Finished)
            DrawThanks(g, middle + 118);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    void DrawRow(Graphics g, int row, int y)
    {
        g.FillRect(174, y, 58, 15, cell_);
        if (row < YearReport.Rows - 1)
            g.DrawLine(8, y + 15, 232, y + 15, 1, line_);
        g.DrawFitted(labels_[row], 10, y + 8, 84, AppData.DEF_COLOR_BLUE);
        if (row >= step_)
            return;
        if (row < step_ - 1)
        {
            g.DrawFitted(values_[row], 170, y + 8, -74, AppData.DEF_COLOR_BLACK, Right);
            g.DrawFitted(points_[row], 230, y + 8, -54, AppData.DEF_COLOR_WHITE, Right);
            return;
        }
        g.ClipRect(96, y, 136, 15, true);
        g.DrawFitted(values_[row], 170, y + 8 + Graph.Easing(16, 0, 8, frame_, 100), -74, AppData.DEF_COLOR_BLACK, Right);
        if (frame_ > CountFrame)
            g.DrawFitted(counting_.Of(Graph.Easing(0, report_.GetPoints(row), 10, frame_ - CountFrame, -100)), 230, y + 8, -54, AppData.DEF_COLOR_WHITE, Right);
        g.PopClip();
        if (report_.GetPoints(row) > 0)
            DrawSparkle(g, frame_ - SparkleFrame, 202, y + 8);
    }

    void DrawTotal(Graphics g, int y)
    {
        Plate.Draw(g, 6, y, 228, 30, total_);
        g.DrawFitted(AppData.LT("合計ﾎﾟｲﾝﾄ"), 14, y + 15, 90, AppData.DEF_COLOR_BLUE);
        if (step_ < Total)
            return;
        g.PushFont(16);
        g.SetColor(AppData.DEF_COLOR_GREEN);
        g.DrawStringBold(counting_.Of(step_ == Total ? Graph.Easing(0, report_.Total, 25, frame_, -50) : report_.Total), 226, y + 15, AppData.DEF_COLOR_BLACK, Right | Graphics.ANCHOR_MIDDLE);
        g.PopFont();
        if (step_ == Total)
            DrawSparkle(g, frame_ - SparkleFrame, 203, y + 15);
    }
}
