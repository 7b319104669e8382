/*
 * Lists the jobs a resident could change to and opens the window for the chosen one. Init turns
 * each listed job into an Offer with its texts ready, and the form's scroll list calls DrawRow for
 * each row it shows. Form.select2_ holds the chosen row and Form.page_ says which of two sets of
 * details the rows show. The window closes itself once the resident's job is no longer the one
 * that Init saw.
 */
namespace Town;

/// <summary>The jobs that the town has found, for a resident who looks for another one.</summary>
[WindowKindOf(SubForm.TYPE_JOB_LIST)]
public sealed class JobListWindow : WindowKind
{
    const int Pages = 2, Rows = 5, RowWidth = 208, RowHeight = 31, ListHeight = 137;
    const int WideButton = 172, NowMark = 173, NewMark = 174, GainMark = 124, DreamBalloon = 142, Stand = 1;
    const int UsualDigits = 78, GoodDigits = 52, FairDigits = 26, PoorDigits = 112;
    /// <summary>
    /// Rates above 70 count as good, 31 to 70 as fair, and 30 or less as poor.
    /// </summary>
    const int GoodRate = 70, PoorRate = 30;

    static readonly int now_ = Graphics.GetColorOfRGB(0xFF, 0xDD, 0xBC);

    readonly List<Offer> offers_ = [];
    string[] titles_ = [];
    string count_ = "", challenge_ = "";
    /// <summary>
    /// ownJob_ is the job at opening, against which Update notices a change. labelled_ is the id of
    /// the job that challenge_ names, or -1 while it names none.
    /// </summary>
    int ownJob_, labelled_;
    /// <summary>
    /// Stays false until the selection first moves, so the list opens without a cursor.
    /// </summary>
    bool showsCursor_;

    /// <summary>
    /// Made once in Init so that drawing formats nothing. Rate, level, salary and number of workers
    /// therefore stay as they were at opening.
    /// </summary>
    sealed record Offer(JobData Job, int Rate, string Level, string Salary, string Workers);

    /// <summary>The jobs in the order of the list.</summary>
    public IEnumerable<JobData> Listed => offers_.Select(static offer => offer.Job);

    Entity Resident => Form.entity_!;
    int OwnJob => Resident.parameter[Param.Job].value;

    public override void Init()
    {
        ownJob_ = OwnJob;
        showsCursor_ = false;
        Form.select_ = Form.select2_ = labelled_ = -1;
        Form.page_ = 0;
        offers_.Clear();
        int[] workers = HumanSystem.GetTownJobCount();
        // Unfound jobs, student jobs and unused ones are left out. The resident's own job stays in
        // the list, though Chosen refuses it.
        foreach (var job in Data.jobData)
            if (job is { isUnfound: false } && !job.Check(JobData.FLAG_STUDENT | JobData.FLAG_UNUSE))
                offers_.Add(new(job, JobData.CalcJobChangeRate(Resident, job.id), $"Lv.{job.level_}", AppData.YEN(job.GetSalary()), Language.LT("<0>人", workers[job.id])!));
        titles_ = [.. Enumerable.Range(1, Pages).Select(static page => Language.LT("職業一覧 <0>/<1>", $"{page}\t{Pages}")!)];
        count_ = Language.LT("全 <0>職", offers_.Count)!;
        // VALUE_SELECT2 is also what Update gives to SelectInList, so the list and Update work on
        // the same selection.
        Form.scrollList_ = new ScrollList(1, Rows, offers_.Count, offers_.Count, RowHeight, 0, GameView.VALUE_SELECT2)
            .SetElementSize(RowWidth, RowHeight)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
    }

    /// <summary>Null when none is chosen, or the resident's own job.</summary>
    Offer? Chosen => (uint)Form.select2_ < (uint)offers_.Count && offers_[Form.select2_].Job.id != ownJob_ ? offers_[Form.select2_] : null;

    public override void Update()
    {
        // The resident has got another job, for example by passing an exam opened from here. The
        // rates and the mark on the own job no longer hold, so the window leaves.
        if (OwnJob != ownJob_)
        {
            Form.PopAtOnce();
            return;
        }
        int before = Form.select2_;
        // A result other than 0 asks for the other page. Its sign does not matter: with two pages,
        // one step forward and one step back lead to the same one.
        if (Form.SelectInList(ref Form.select2_, GameView.VALUE_SELECT2, true) != 0)
            Form.page_ = (Form.page_ + 1) % Pages;
        showsCursor_ |= Form.select2_ != before;
        if (Chosen is not { } chosen)
            return;
        // Written anew only when the choice changes, not at each update.
        if (labelled_ != chosen.Job.id)
            challenge_ = Language.LT("<0>に挑戦", chosen.Job.name)!;
        labelled_ = chosen.Job.id;
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2) || Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Push(SubForm.MakeJobChange(Resident, chosen.Job.id));
    }

    public override void Draw(Graphics g)
    {
        // Has to come first: the list's height, the box and the place of the button all build on
        // the grown size.
        Form.GrowForList(1, Rows, offers_.Count);
        Form.scrollList_?.SetListAreaHeightMax(ListHeight + Form.GrownHeight);
        if (!Form.DrawWindow(g, titles_[Form.page_], 0, 0))
            return;
        Form.DrawArrowLR(g, 14, 184, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        Form.DrawGrownBox(g, 3);
        g.DrawFitted(count_, 20, 37, 98, AppData.ColorBlue);
        g.DrawFitted("何に転職しますか", 121, 37, 104, AppData.ColorBlue);
        if (offers_.Count == 0)
            g.DrawString("発見済の職業はありません。", Form.winW_ / 2, 78, Centre, AppData.DEF_COLOR_RED);
        Form.DrawScrollList(g, 16, 50, false);
        // A choice may have moved since the last Update. The button is held back until challenge_
        // names the chosen job.
        if (Chosen is not { } chosen || labelled_ != chosen.Job.id)
            return;
        int x = Form.GrownWidth / 2, y = Form.winH_ - 26;
        Form.DrawButton3(g, challenge_, x + 23, y, WideButton, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER2,
            TouchOption.Create().Margin(10, 10, 0, 10), 0, 0);
        // Cuts the figure to a small opening on the button, so the rest of the body does not spill
        // over the window.
        g.ClipRect(x + 29, y, 24, 22, true);
        Game.DrawHuman(g, x + 41, y + 28, Stand, 0, Resident.human.GetChara(), 0, 100, -1, -1, -1, false);
        g.PopClip();
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var offer = offers_[index];
        var job = offer.Job;
        Plate.Draw(g, x, y, RowWidth, RowHeight, job.id == ownJob_ ? now_ : AppData.ColorWhite);
        // The dream is marked on the first page only, and no longer once it has come true.
        bool isDream = Form.page_ == 0 && !Resident.human.dreamFinishJob && Resident.human.GetChara().dreamJob == job.id;
        // Makes room for the balloon on the left. The width shrinks by as much, from 66 to 50, so
        // the name still ends at x + 70.
        int nameX = isDream ? 20 : 4;
        g.PushFont(11);
        g.DrawFitted(job.name, x + nameX, y + 10, 70 - nameX, AppData.ColorBlack, Centre);
        g.DrawString(offer.Level, x + 41, y + 17, Centre, AppData.ColorBlack);
        g.PopFont();
        g.PushFont(9);
        if (Form.page_ == 0)
            DrawProspects(g, offer, x + 72, y + 4);
        else
            DrawMastery(g, job, x, y);
        if (isDream)
        {
            Game.DrawSebAnchor(g, x + 11, y + 15, AppData.RSRES_GAME, DreamBalloon, Centre | Graphics.ANCHOR_MIDDLE);
            g.DrawFitted("夢", x + 2, y + 14, 18, AppData.ColorBlack, Centre);
        }
        g.PopFont();
        if (job.id == ownJob_)
            Game.DrawSeb(g, x + 1, y + 19, AppData.RSRES_COM, NowMark, 0, -1, -1);
        if (showsCursor_ && index == Form.select2_)
            Form.DrawCursorRect(g, x, y, RowWidth, RowHeight);
    }

    void DrawProspects(Graphics g, Offer offer, int x, int y)
    {
        Label("熟練", 0);
        // A new job shows its mark where the mastery points would stand.
        if (offer.Job.isNew)
            Game.DrawSebAnchor(g, x + 51, y, AppData.RSRES_COM, NewMark, Right);
        else
            Game.DrawNumImage(g, offer.Job.masterPoint_, UsualDigits, x + 60, y, Right, true, 100);
        Label("確率", 1);
        Game.DrawNumImage(g, RateText(offer.Rate), GetRateDigits(offer.Rate), x + 60, y + 13, Right, true, 100);
        Label("給料", 2);
        g.DrawString(offer.Salary, x + 130, y, Right, AppData.ColorBlack);
        Label("街に", 3);
        g.DrawString(offer.Workers, x + 130, y + 13, Right, AppData.ColorBlack);

        // Cells run down the left column, then down the right: 0 is top left, 1 below it, 2 top
        // right. Cell 3 lands at x + 70 and y + 18.
        void Label(string text, int cell) => g.DrawFitted(text, x + cell / 2 * 70, y + 5 + cell % 2 * 13, 30, AppData.ColorBlue);
    }

    /// <summary>
    /// All texts from 0% to 100% are built once, since each visible row asks for one at every
    /// drawing.
    /// </summary>
    static readonly string[] rates_ = [.. Enumerable.Range(0, 101).Select(static rate => $"{rate}%")];

    /// <summary>
    /// A rate outside the table is shown as the nearest end, so it cannot break the lookup.
    /// </summary>
    static string RateText(int rate) => rates_[Math.Clamp(rate, 0, 100)];

    /// <summary>The colour tells whether it is worth a try.</summary>
    public static int GetRateDigits(int rate) => rate > GoodRate ? GoodDigits : rate > PoorRate ? FairDigits : PoorDigits;

    /// <summary>What the town gains when a resident masters the job.</summary>
    void DrawMastery(Graphics g, JobData job, int x, int y)
    {
        g.DrawFitted("ﾏｽﾀｰすると", x + 72, y + 8, 56, AppData.ColorBlue);
        bool gains = false;
        // Kind 0 gets no icon. Each other kind keeps its own place even when those before it are
        // missing: kind 3 is drawn at x + 130 + 32 = 162, with picture 2.
        for (int kind = 1; kind < job.masterBonus.Length; kind++)
        {
            if (job.masterBonus[kind] <= 0)
                continue;
            gains = true;
            Game.DrawSeb(g, x + 130 + 16 * (kind - 1), y + 11, AppData.RSRES_COM, PointIcon, kind - 1, -1, -1);
        }
        if (gains)
            Game.DrawScaledSeb(g, x + 176, y + 16, AppData.RSRES_COM, GainMark, 0, 50, -1, -1);
    }
}
