/*
 * Shows what a job asks of one resident and starts its exam. Init takes the job from Form.value1_
 * and fixes the rate and the texts once. Update then waits for one of three keys, or for the
 * answer to a question that Ask has put on top through Form.dialog_. Each way that goes ahead ends
 * in Start, which pushes the exam and takes this window away.
 */
namespace Town;

/// <summary>What a job asks of a resident, and three ways to sit its exam: for money, with full power for diamonds, or free with a ticket.</summary>
[WindowKindOf(SubForm.TYPE_JOB_CHANGE)]
public sealed class JobChangeWindow : WindowKind
{
    /// <summary>
    /// Ids that Ask writes on its question, so that Update can tell later which one was answered.
    /// Only FullPower changes the exam; an accepted Shortage leads to an ordinary one.
    /// </summary>
    const int Shortage = 100, FullPower = 200;
    const int NeedSeb = 180, Stand = 1;
    const int HalfMet = 50, MoodSteps = 20;

    static readonly string[] moods_ = ["運が良ければ…", "厳しいかも…", "がんばるぞ", "自信あります", "余裕です"];
    static readonly int boxFill_ = Graphics.GetColorOfRGB(255, 235, 156);

    JobData job_ = null!;
    int[] statuses_ = [];
    int rate_;
    string heading_ = "", rateText_ = "", costText_ = "", ticket_ = "", tickets_ = "";

    Entity Resident => Form.entity_!;
    int Cost => job_.jobChangeCost;
    bool TakesTicket => JobExam.CanUseTicket(job_);
    static ItemData Ticket => Data.itemData[ItemData.JOB_TICKET_ITEM_ID];

    public override void Init()
    {
        Form.select_ = -1;
        job_ = Data.jobData[Form.value1_];
        rate_ = JobData.CalcJobChangeRate(Resident, job_.id);
        statuses_ = HumanSystem.GetPrimaryStatusList(Resident, false);
        // Both names travel in one string, parted by a tab: the first fills <0>, the second <1>.
        heading_ = Language.LT("<0>から<1>に挑戦", $"{Data.jobData[Resident.parameter[Param.Job].value].name}\t{job_.name}")!;
        rateText_ = $"{rate_}%";
        costText_ = Language.LT("<0>負担します", AppData.YEN(Cost))!;
        ticket_ = Language.LT("<0>で無料で挑戦", Ticket.name)!;
        tickets_ = $"×{Ticket.stock_}";
    }

    public override void Update()
    {
        if (Form.dialog_ is SubForm answer)
        {
            // Cleared before the result is read, so an answer counts once. With a result other
            // than 1 the keys below are checked as usual.
            Form.dialog_ = null;
            if (answer.result_ == 1)
            {
                // The dialog has taken the diamonds for what the money doesn't reach.
                JobExam.Pay(job_);
                Start(answer.dialogId_ == FullPower);
                return;
            }
        }
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
        {
            if (JobExam.CanPay(job_))
            {
                JobExam.Pay(job_);
                Start(false);
                return;
            }
            // Nothing is paid yet. The payment waits until the question comes back with result 1.
            int diamonds = JobData.CalcRestCost(job_.id);
            Ask(Language.LT("お金が足りません。<br><0><1>個で不足分を補います", $"{AppData.LT("ダイヤ")}\t{diamonds}")!, diamonds, Shortage);
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER3))
        {
            // Full power asks even when the money is enough, because it costs diamonds either way;
            // the note is added only when the money falls short.
            string text = Language.LT("20%成功率アップして挑戦します")!;
            if (!JobExam.CanPay(job_))
                text += Language.LT("<br>※お金の不足分が加算されてます");
            Ask(text, JobData.CalcFullPowerCost(job_.id), FullPower);
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER4) && TakesTicket)
        {
            // The ticket takes the place of the payment, so this way neither asks nor calls Pay.
            JobExam.UseTicket();
            Start(false);
        }
    }

    void Ask(string text, int diamonds, int dialogId)
    {
        var question = SubForm.MakeDaiyaRecoverDialog(SubForm.DAIA_DIALOG_TYPE_JOB_CHANGE, text, diamonds, SubForm.ButtonHaiIIe, 0, "メッセージ", 0);
        // The id must be on the question before it goes up, and Form.dialog_ must hold it, or
        // Update could not recognise the answer.
        question.dialogId_ = dialogId;
        Form.dialog_ = question;
        Form.Push(question);
    }

    void Start(bool fullPower)
    {
        Form.Push(SubForm.MakeJobChallenge(Resident, job_.id, fullPower));
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "転職", 0, 0))
            return;
        SubForm.DrawWndBox(g, 3);
        g.DrawFitted(heading_, 15, 37, 210, AppData.ColorBlack, Centre);
        Game.DrawSeb(g, 16, 48, AppData.RSRES_GAME, StreetBackdrop, 0, -1, -1);
        Game.DrawHuman(g, 75, 125, Stand, Form.loopCounter_, Resident.human.GetChara(), 0, 100, -1, -1, -1, false);
        Game.DrawFukidashi(g, 25, 75, 78, 20, 50, false);
        // A rate of 45 gives 45 / 20 = 2, the third text. A rate of 100 would give 5 and is held
        // at 4, the last one.
        g.DrawFitted(moods_[Math.Clamp(rate_ / MoodSteps, 0, moods_.Length - 1)], 28, 85, 72, AppData.ColorBlue, Centre);
        for (int i = 0; i < statuses_.Length; i++)
            DrawStatus(g, i, 49 + 18 * i);
        g.DrawFitted("成功率", 60, 153, 62, AppData.ColorBlue);
        g.DrawString(rateText_, 128, 147, Left, AppData.ColorBlack);
        // Asked at each drawing and not in Init, so the colour follows the money while the window
        // is open.
        g.DrawFitted(costText_, 15, 173, 210, !JobExam.CanPay(job_) ? AppData.ColorRed : AppData.ColorBlack, Centre);
        DrawWays(g);
    }

    void DrawStatus(Graphics g, int status, int y)
    {
        // successParam may be shorter than the list of statuses; a status beyond its end asks for
        // nothing.
        int needed = status < job_.successParam.Length ? job_.successParam[status] : 0;
        // Picks one of three pictures: a ratio below 50 gives 0, 50 to 99 gives 1, and 100 or more
        // gives 2. No demand counts as fully met, which also keeps a zero out of GetRatio.
        int met = needed == 0 ? 2 : Math.Clamp(Lib.GetRatio(HumanSystem.GetStatus(Resident, status, 0, true), needed) / HalfMet, 0, 2);
        Plate.Draw(g, 128, y + 1, 92, 17, boxFill_);
        g.DrawFitted(CharaData.GetStatusName(status), 130, y + 10, 39, AppData.ColorBlue, Centre);
        Game.DrawSebAnchor(g, 178, y + 10, AppData.RSRES_COM, NeedSeb, met, Centre | Graphics.ANCHOR_MIDDLE, -1);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(NumberTexts.Of(statuses_[status]), 204, y + 4, AppData.ColorBlack, Centre);
    }

    void DrawWays(Graphics g)
    {
        var wide = TouchOption.Create().Margin(10, 10, 10, 10);
        // The buttons send the same keys that Update checks, so a touch and a key press take one
        // path.
        Form.DrawButton3(g, Language.LT("ふつうに挑戦"), 16, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER2, wide, 0, 0);
        int diamonds = JobData.CalcFullPowerCost(job_.id);
        Form.DrawButton3(g, Language.LT("本気で挑戦"), 126, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER3,
            TouchOption.Create().Margin(10, 10, 10, 10), 34, 10);
        Game.DrawSeb(g, 124, 193, AppData.RSRES_COM, AppData.RESCOM_SEB_REAL_MONEY, 0, -1, -1);
        Game.DrawNumImage(g, diamonds, AppData.RESCOM_SEB_NUM_BLUE, 145, 197, Left, true, 100);
        // The same condition guards the key in Update; change both together.
        if (TakesTicket)
            Form.DrawItemStrip(g, ticket_, Ticket, tickets_, Canvas.KEYID_USER4);
    }
}
