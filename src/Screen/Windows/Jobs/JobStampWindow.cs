/*
 * Fills the stamp sheets with the found jobs and their holders, rewards newly full lines and then
 * plays back what happened. Init does all the reckoning at once; Update only shows it: the
 * resident's stamp, then the queued lines, then the news. frame_ counts for whichever is playing
 * and starts again at 0 for the next. Until stamp_ and lines_ are empty, the window does not
 * answer the key that closes it.
 */
namespace Town;

/// <summary>The stamp sheets of the town's jobs. Full lines pay when the window starts; then they are shown, one after the other.</summary>
[WindowKindOf(SubForm.TYPE_JOB_BINGO)]
public sealed partial class JobStampWindow : WindowKind
{
    /// <summary>
    /// The four cells of a line light up within the first 40 frames, the sound and sparkle follow
    /// at 50, and the line is done at 60.
    /// </summary>
    const int StampFrames = 40, LineFrames = 60, CellFrames = 10, FullFrame = 50;
    const int Cells = BingoSystem.ONE_BINGO_SHEET_COUNT, LineCells = 4;
    const int LineSound = 9;

    Cell[][] sheets_ = [];
    bool[] isComplete_ = [];
    string[] titles_ = [], prizes_ = [];

    /// <summary>Full lines that are still to be shown.</summary>
    readonly Queue<(int Sheet, int Line)> lines_ = [];

    /// <summary>What the lines have brought; told when all have been shown.</summary>
    readonly List<Action> news_ = [];

    (int Sheet, int Cell)? stamp_;
    int frame_;

    /// <summary>A job of the sheet, and who has it.</summary>
    sealed class Cell
    {
        /// <summary>
        /// Null where the list of jobs ends before the sheet does. Such a cell is never found and
        /// has no holder.
        /// </summary>
        public JobData? Job;
        public bool IsFound, IsInLine;
        public CharaData? Holder;
    }

    bool IsIdle => stamp_ == null && lines_.Count == 0;

    /// <summary>Nobody leaves before the end of what there is to see.</summary>
    public override bool KeepsPlayer => !IsIdle;

    public override void Init()
    {
        var bingo = World.world.GetSystem<BingoSystem>();
        lines_.Clear();
        news_.Clear();
        (stamp_, frame_) = (null, 0);
        sheets_ = ReadSheets(bingo, Form.entity_);
        // The resident's own cell gets the stamp. There is none when their job is on no sheet or
        // has not been found.
        if (Form.entity_ is { } resident)
            for (int sheet = 0; sheet < sheets_.Length; sheet++)
                if (Array.FindIndex(sheets_[sheet], cell => cell.Holder == resident.human.GetChara()) is >= 0 and var cell)
                    stamp_ = (sheet, cell);
        // Must come before the check below: it marks the lines that were full already. New ones
        // are marked by ShowLine, after they have been shown.
        MarkLines(bingo.GetBingoSheet());
        // Each cell goes in as a pair of job id and holder id, with -1 for a missing one. Each
        // result names a sheet and a line.
        foreach (int[] full in bingo.BingoCheckUpdate(Array.ConvertAll(sheets_, static sheet => Array.ConvertAll(sheet, static cell => new[] { cell.Job?.id ?? -1, cell.Holder?.id ?? -1 }))))
        {
            var (sheet, line) = (full[0], full[1]);
            // A completed sheet is reported as one more line with this number. It brings a reward
            // but has no cells of its own to light, so it is not queued.
            if (line < BingoSystem.BINGO_LINE_COMPLETE)
                lines_.Enqueue((sheet, line));
            news_.Add(JobStampReward.Give(Data.jobBingoData[sheet], line));
        }
        if (news_.Count > 0)
            Game.SetAutoSave();
        // Asks for the state again after the check, so that a sheet completed just now counts as
        // complete.
        WriteTexts(bingo.GetBingoSheet());
        // Opens at the stamp, else at the first line to show, else at the page from before, held
        // within the sheets.
        Form.page_ = stamp_?.Sheet ?? (lines_.Count > 0 ? lines_.Peek().Sheet : Math.Clamp(Form.page_, 0, Math.Max(sheets_.Length - 1, 0)));
    }

    /// <param name="shown">Stands in its job's cell, though others may have that job, too.</param>
    static Cell[][] ReadSheets(BingoSystem bingo, Entity? shown)
    {
        var holders = new Dictionary<int, CharaData>();
        if (shown.IsAlive())
            holders[shown.parameter[Param.Job].value] = shown.human.GetChara();
        // TryAdd keeps the first holder of a job, so the shown resident, entered above, is not
        // displaced by a colleague.
        foreach (var person in HumanSystem.EnumerateHumans())
            holders.TryAdd(person.parameter[Param.Job].value, person.human.GetChara());
        var jobs = BingoSystem.GetBingoJobList();
        var sheets = new Cell[Data.jobBingoData.Length][];
        for (int sheet = 0; sheet < sheets.Length; sheet++)
        {
            sheets[sheet] = new Cell[Cells];
            for (int i = 0; i < Cells; i++)
            {
                // The jobs fill the sheets one after the other, Cells to each; past the end of the
                // list this gives null.
                var job = jobs.ElementAtOrDefault(Cells * sheet + i);
                bool isFound = job != null && bingo.IsFind(job.id);
                sheets[sheet][i] = new() { Job = job, IsFound = isFound, Holder = isFound ? holders.GetValueOrDefault(job!.id) : null };
            }
        }
        return sheets;
    }

    void MarkLines(bool[][] complete)
    {
        for (int sheet = 0; sheet < sheets_.Length && sheet < complete.Length; sheet++)
            for (int line = 0; line < BingoSystem.BINGO_LINE_COMPLETE; line++)
                if (complete[sheet][line])
                    MarkLine(sheet, line);
    }

    void MarkLine(int sheet, int line)
    {
        for (int i = 0; i < LineCells; i++)
            sheets_[sheet][BingoSystem.CellOf(line, i)].IsInLine = true;
    }

    public override void Update()
    {
        Form.SetSoftLabel(0, IsIdle ? AppData.SOFT_MODORU : 0, -1, -1);
        // Pages can be turned while the stamp plays, but not while a line does: that branch
        // returns before the arrow keys are read.
        if (stamp_ != null)
            ShowStamp();
        else if (lines_.Count > 0)
        {
            ShowLine();
            return;
        }
        else if (IsIdle && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            Form.Pop();
            return;
        }
        int step = Keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : Keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? -1 : 0;
        if (step == 0 || sheets_.Length == 0)
            return;
        int places = sheets_.Length - SheetsInView + 1;
        // With 5 sheets and 2 in view there are 4 places. A step right from 3 gives (3 + 1 + 4) %
        // 4 = 0, and a step left from 0 gives 3; adding places keeps the sum from going below
        // zero.
        Form.page_ = (FirstSheet + step + places) % places;
    }

    void ShowStamp()
    {
        // The sound comes at the frame at which the stamp has reached its final size.
        if (++frame_ == 10)
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN3);
        if (frame_ <= StampFrames)
            return;
        (stamp_, frame_) = (null, 0);
        if (lines_.Count > 0)
            Form.page_ = lines_.Peek().Sheet;
    }

    void ShowLine()
    {
        frame_++;
        // Sounds at frames 1, 11, 21 and 31, once for each cell that lights up.
        if (frame_ < LineCells * CellFrames && frame_ % CellFrames == 1)
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
        else if (frame_ == FullFrame)
            Game.PlaySe(LineSound);
        if (frame_ < LineFrames)
            return;
        frame_ = 0;
        var (sheet, line) = lines_.Dequeue();
        // The line has left the queue and is no longer lit, so its cells are marked to keep
        // showing it as full.
        MarkLine(sheet, line);
        if (lines_.Count > 0)
        {
            Form.page_ = lines_.Peek().Sheet;
            return;
        }
        // Reached only after the last line; until then the news waits, so that it does not
        // interrupt the show.
        news_.ForEach(static tell => tell());
        news_.Clear();
    }
}
