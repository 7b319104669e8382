namespace Town;

/// <summary>A treasure waits in the town for players who come back: one after the other, by the days on which they came.</summary>
public static class DailyTreasure
{
    const int None = -1;

    static AppData Game => AppData.GetInstance();

    /// <summary>Null when none waits.</summary>
    public static LoginBonusData? Current => SpritePart.At(Data.loginBonusData, Game.GetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM));

    /// <summary>Brings the next one whose day has come, unless one waits already.</summary>
    /// <returns>Whether a new one waits.</returns>
    public static bool Bring()
    {
        if (Game.GetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM) != None)
            return false;
        long days = Game.GetSysSaveL(AppData.SYSSAVEL_LOGIN_DAILY_COUNT);
        if (Array.Find(Data.loginBonusData, bonus => bonus is { IsDone: false } && bonus.appearDay <= days) is not { } next)
            return false;
        Game.SetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM, next.id);
        Game.SetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME, Game.GetTime());
        return true;
    }

    /// <summary>The player has what is in it.</summary>
    public static void Open(LoginBonusData treasure)
    {
        treasure.Done();
        Game.SetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM, None);
        Game.ExecuteScript(treasure.rewardScr, null, 0, "", null);
        SavedGame.Keep(Game);
    }
}
