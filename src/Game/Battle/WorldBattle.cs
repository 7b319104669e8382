namespace Town;

/// <summary>
/// Battles against the towns of other mayors: what one is worth, what it stakes, and how stages are climbed. A battle counts as lost from its
/// first moment on; a win puts that right.
/// </summary>
public static class WorldBattle
{
    /// <summary>How often the opponent's strength is counted, in hundredths.</summary>
    public const int EvenRate = 100;

    const int HighestRate = 1500, SlowStart = -30;
    const int NoTimeBonus = 30, Slots = 5;
    const int BestChange = 30, WorstChange = -30;

    /// <summary>The history's entry of the battle that is being fought, and of one that was won. What others have begun has the server's number.</summary>
    const int Pending = -99, Settled = -1;

    static AppData Game => AppData.GetInstance();

    public static int Stage => Math.Clamp(Game.GetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_LEVEL), 0, Data.pvPTownBattleData.Length - 1);

    public static int Points => Game.GetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_EXP);

    /// <summary>The last stage rewards once; then its points only stay.</summary>
    static bool HasReward(int stage) => !PvPTownBattleData.IsMax(stage) || Game.GetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_LAST_BONUS_RECEIVED) != 0;

    /// <summary>Whether so many points clear the player's stage.</summary>
    public static bool Clears(int points) => points >= PvPTownBattleData.GetData(Stage).levelUpBorder && HasReward(Stage);

    /// <summary>100 for an opponent who is no stronger, 1500 for one with three times the strength.</summary>
    public static int PvPBattleRate(int myPower, int targetPower) =>
        Graph.Easing(EvenRate, HighestRate, 200, (myPower == 0 ? 0 : (int)((long)targetPower * 100 / myPower)) - 100, SlowStart);

    /// <param name="restTime">In seconds.</param>
    public static int PvPRestTimeBonus(int restTime) => restTime <= NoTimeBonus ? 0 : Bonus(Define.PVP_REST_TIME_BONUS_POINT, restTime);

    /// <param name="restHpPer">The percentages of all buildings, added up.</param>
    public static int PvPRestHpBonus(int restHpPer) => Bonus(Define.PVP_REST_HP_BONUS_POINT, restHpPer / Slots);

    static int Bonus(int[] rule, int value) => Math.Clamp(value / rule[0] * rule[1], 0, rule[2]);

    /// <summary>What a battle changes in the player's rating.</summary>
    /// <param name="state">One of the PVP_STATE_ numbers.</param>
    public static int CalcChangePlayerRate(int state, int stage, int vsRate) => state switch
    {
        AppData.PVP_STATE_WIN => vsRate <= -200 ? 0 : Math.Min(vsRate / 100 * 2 + 3, BestChange),
        AppData.PVP_STATE_LOSE => stage <= -110 ? 0 : Math.Max(stage / -10 - 10, WorstChange),
        _ => 0,
    };

    /// <summary>The battle begins: its stake is taken, and it is lost until it is won. The caller saves before the first shot.</summary>
    /// <param name="index">The opponent's place in the list.</param>
    public static void Begin(int index, int rate)
    {
        var game = Game;
        var opponent = game.pvpTownBattleList_[index];
        game.pvpTownBattleVsIndex_ = index;
        game.pvpTownBattleBeforeExp_ = Points;
        game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_EXP, Math.Max(0, Points - PvPTownBattleData.GetData(Stage).minusPointBase));
        Count(AppData.SAVEI_PVP_ATK_LOSE_COUNT, 1);
        game.AddPvPTownHistory(new(Pending, opponent.friendId, opponent.name, opponent.rank, opponent.charaId, AppData.PVP_STATE_LOSE,
            CalcChangePlayerRate(AppData.PVP_STATE_LOSE, Stage, rate), game.GetTime(), true));
        SetOpponentState(AppData.PVP_STATE_LOSE);
    }

    /// <summary>Turns the loss into a win. It counts once, however often it is told.</summary>
    /// <param name="restTime">In seconds.</param>
    /// <param name="restHpPer">The percentages of all buildings, added up.</param>
    public static void Win(int rate, int restTime, int restHpPer)
    {
        var game = Game;
        if (game.pvpTownBattleHistory_ is not [.., { seqId: Pending }])
            return;
        Count(AppData.SAVEI_PVP_ATK_LOSE_COUNT, -1);
        Count(AppData.SAVEI_PVP_ATK_WIN_COUNT, 1);
        var stage = PvPTownBattleData.GetData(Stage);
        int won = PvPRestTimeBonus(restTime) + PvPRestHpBonus(restHpPer) + (int)((long)stage.plusPointBase * rate / 100);
        game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_EXP, Math.Min(stage.levelUpBorder, won + game.pvpTownBattleBeforeExp_));
        SetOpponentState(AppData.PVP_STATE_WIN);
        UpdatelastPvPTownHistoryState(AppData.PVP_STATE_WIN, CalcChangePlayerRate(AppData.PVP_STATE_WIN, Stage, rate));
    }

    /// <summary>Settles the battle that was fought last, if it isn't yet.</summary>
    /// <param name="change">0 leaves the old one.</param>
    public static void UpdatelastPvPTownHistoryState(int state, int change)
    {
        var history = Game.pvpTownBattleHistory_;
        if (history is not [.., { seqId: Pending } last])
            return;
        (last.seqId, last.state, last.changeRate) = (Settled, state, change == 0 ? last.changeRate : change);
        Game.pvpTownBattleHistory_ = [.. history[..^1], last];
    }

    /// <summary>Others have attacked the town while the player was away.</summary>
    /// <returns>The points for it.</returns>
    public static int AddDefences(int won, int lost)
    {
        var game = Game;
        Count(AppData.SAVEI_PVP_DEF_WIN_COUNT, won);
        Count(AppData.SAVEI_PVP_DEF_LOSE_COUNT, lost);
        if (won + lost == 0)
            return 0;
        int all = game.GetSaveI(AppData.SAVEI_PVP_DEF_WIN_COUNT) + game.GetSaveI(AppData.SAVEI_PVP_DEF_LOSE_COUNT);
        int points = all / Define.PVP_DFF_COUNT_BONUS_POINT[0] * Define.PVP_DFF_COUNT_BONUS_POINT[1];
        Count(AppData.SAVEI_PVP_TOWN_BATTLE_EXP, points);
        return points;
    }

    /// <summary>The player moves up and has the reward of the stage.</summary>
    public static void ClearStage()
    {
        var game = Game;
        int stage = Stage;
        if (PvPTownBattleData.IsMax(stage))
        {
            game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_LAST_BONUS_RECEIVED, 0);
        }
        else
        {
            game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_LEVEL, stage + 1);
            game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_EXP, 0);
        }
        game.ExecuteScript(PvPTownBattleData.GetData(stage).bonusItem, null, 0, "", null);
    }

    static void Count(int slot, int change) => Game.SetSaveI(slot, Game.GetSaveI(slot) + change);

    static void SetOpponentState(int state)
    {
        var game = Game;
        if ((uint)game.pvpTownBattleVsIndex_ >= (uint)game.pvpTownBattleList_.Count)
            return;
        var opponent = game.pvpTownBattleList_[game.pvpTownBattleVsIndex_];
        opponent.state = state;
        game.pvpTownBattleList_[game.pvpTownBattleVsIndex_] = opponent;
    }
}
