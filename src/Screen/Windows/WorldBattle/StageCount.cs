namespace Town;

/// <summary>
/// Counts the points of a battle up or down on the gauge. When they fill it, the stage is cleared; the next stage and the reward are booked when
/// the player has seen it. Whoever leaves before finds the gauge full and clears the stage with the next visit.
/// </summary>
sealed class StageCount(int from)
{
    const int SlowestStep = 1, FastestStep = 7, ClearJingle = 41;

    readonly int stage_ = WorldBattle.Stage;

    /// <summary>The points as the gauge shows them.</summary>
    public int Shown { get; private set; } = from;

    public bool IsCleared { get; private set; }

    /// <summary>Frames since the stage was cleared.</summary>
    public int ClearFrame { get; private set; }

    bool IsAtNextStage => IsCleared && !PvPTownBattleData.IsMax(stage_);

    public int Stage => IsAtNextStage ? stage_ + 1 : stage_;

    public bool IsOver => IsAtNextStage || Shown == WorldBattle.Points && (IsCleared || !WorldBattle.Clears(Shown));

    public void Step()
    {
        if (IsOver)
            return;
        int rest = WorldBattle.Points - Shown;
        Shown += Math.Sign(rest) * Math.Min(Math.Clamp(Math.Abs(rest) / 4, SlowestStep, FastestStep), Math.Abs(rest));
        if (IsCleared || !WorldBattle.Clears(Shown))
            return;
        IsCleared = true;
        if (!IsAtNextStage)
            return;
        Shown = 0;
        AppData.GetInstance().PlayJingle(ClearJingle);
    }

    public void StepEffects(SubForm form)
    {
        if (!IsCleared)
            return;
        ClearFrame++;
        form.UpdateFireWorksList();
    }

    /// <summary>Books a cleared stage, and saves.</summary>
    public void Close()
    {
        if (IsCleared)
            WorldBattle.ClearStage();
        SavedGame.Keep(AppData.GetInstance());
    }
}
