namespace Town;

/// <summary>The trophies that the town can win or has won. Collecting one pays its side prizes.</summary>
[WindowKindOf(SubForm.TYPE_TROPHY)]
public sealed partial class TrophyWindow : WindowKind
{
    const int FirstVisit = 54, PrizesWait = 72, PrizeSound = 18;
    const int Columns = 2, Rows = 6, CellWidth = 110, CellHeight = 39, ListTop = 80, BelowList = 46;

    /// <summary>Trophies that can be collected, then those still to be reached, then those won.</summary>
    readonly List<Entry> entries_ = [];

    string head_ = "", hint_ = "";
    bool isLocked_;
    int receivable_;

    Entry? Selected => (uint)Form.select_ < (uint)entries_.Count ? entries_[Form.select_] : null;

    public override void Init()
    {
        List();
        if (Game.GetAutoSaveLevel() == 0)
            Game.SetAutoSave();
        if (Game.IsFirstExecEvent(FirstVisit))
            Game.ExecEvent(FirstVisit);
        else if (receivable_ > 0)
            Game.ExecEvent(PrizesWait);
    }

    void List()
    {
        TrophyData.CheckFindTrophy();
        Form.select_ = -1;
        entries_.Clear();
        foreach (var trophy in Data.trophyData)
            if (trophy is { isFound: true, IsComplete: false })
            {
                var entry = new Entry(trophy, Measure(trophy));
                entries_.Insert(trophy.IsReceivable ? 0 : entries_.Count, entry);
            }
        receivable_ = entries_.Count(static entry => entry.Trophy.IsReceivable);
        int open = entries_.Count;
        foreach (var trophy in Data.trophyData)
            if (trophy is { isFound: true, IsComplete: true })
                entries_.Add(new(trophy, null));
        WriteHead(entries_.Count - open);
        int height = View.GetGameHeight() - ListTop - BelowList;
        Form.scrollList_ = new ScrollList(Columns, height / (CellHeight + 1) + 1, entries_.Count, entries_.Count, CellHeight, 1, GameView.VALUE_SELECT, 1)
            .SetElementSize(CellWidth, CellHeight)
            .SetListAreaHeightMax(height)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawEntry;
    }

    /// <summary>How far the town is with the first condition that doesn't hold, or with the last one.</summary>
    long[] Measure(TrophyData trophy)
    {
        long[] progress = [0, 0];
        foreach (int[] condition in trophy.clearCond)
            if (!Game.CheckTerm(condition, out progress, true))
                return progress;
        trophy.ChangeReceivable();
        return progress;
    }

    public override void Update()
    {
        Form.frame_++;
        Form.SelectInList();
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && Selected is { CanCollect: true } chosen)
            Collect([chosen.Trophy]);
        else if (Game.IsPushSoftLabel(AppData.SOFT_ALL) && receivable_ > 0)
            Collect([.. entries_.Where(static entry => entry.CanCollect).Select(static entry => entry.Trophy)]);
    }

    void Collect(List<TrophyData> trophies)
    {
        bool wasLocked = Game.CheckTownLock();
        TrophyPrizes.Collect(trophies, prize =>
            Form.formMan_.Push(Form, SubForm.MakeMessageDialog(Language.LT("トロフィ の 副賞で<br><0>を手に入れた!", Game.GetScriptText(prize, false))!, PrizeSound)));
        if (wasLocked && !Game.CheckTownLock())
            Form.formMan_.Push(Form, new SubForm(SubForm.TYPE_TROPHY_PRODUCTION));
        List();
    }

    /// <summary>A trophy in the list.</summary>
    sealed class Entry
    {
        const int OwnRank = 34, FriendRank = 83;

        public readonly TrophyData Trophy;
        public readonly string Title, Progress = "", Prizes;

        public Entry(TrophyData trophy, long[]? progress)
        {
            (Trophy, Title) = (trophy, AppData.LT(trophy.GetTrophyTitle()));
            Prizes = string.Join("<br>", trophy.clearReward.Select(static prize => AppData.GetInstance().GetScriptText(prize, false)));
            if (progress is not [var now, var goal] || now == 0 && goal == 0)
                return;
            bool isUnranked = now == TrophyData.RANKING_OUT_AREA && trophy.clearCond[0][0] is OwnRank or FriendRank;
            Progress = $"{(isUnranked ? "----" : now)}/{goal}";
        }

        public bool CanCollect => Trophy is { IsReceivable: true, IsComplete: false };
    }
}
