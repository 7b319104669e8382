namespace Town;

/// <summary>Special statues are collected in rounds. A round is complete with one more of each kind, and brings a building.</summary>
public static class StatueRounds
{
    static AppData Game => AppData.GetInstance();

    /// <summary>How many are complete.</summary>
    public static int Complete => Game.GetSaveI(AppData.SAVEI_SPECIAL_STATUE_COUNT);

    /// <summary>The building for the present round.</summary>
    public static int Bonus => Define.SPECIAL_STATUE_BONUS_ID[Complete % Define.SPECIAL_STATUE_BONUS_ID.Length];

    /// <summary>Gives the bonus, and the next round begins.</summary>
    public static void Finish()
    {
        int bonus = Bonus;
        Data.mapChipData[bonus].AddStock(1, false);
        Game.SetSaveI(AppData.SAVEI_SPECIAL_STATUE_COUNT, Complete + 1);
        SavedGame.Keep(Game);
        Game.ExecEvent(AppData.EVENT_GET_BUILDING, [SubForm.EVENT_NEW_BUILDING, bonus, 1], "", null);
    }
}
