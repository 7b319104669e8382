namespace Town;

/// <summary>Each year of the town takes a heart of stamina. Hearts come back with time, or for diamonds.</summary>
public static class YearStamina
{
    static AppData Game => AppData.GetInstance();

    public static long Hearts
    {
        get => Game.GetSysSaveL(AppData.SYSSAVEL_YEAR_HART);
        private set => Game.SetSysSaveL(AppData.SYSSAVEL_YEAR_HART, value);
    }

    /// <summary>One has been paid for.</summary>
    public static void Refill() => Hearts++;

    /// <summary>The new year begins.</summary>
    public static void Spend()
    {
        Game.SetAutoSave();
        Game.SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 0);
        // More hearts than come back by themselves have been paid for: they stay.
        Hearts = Math.Max(Hearts - Define.YEAR_STAMINA_ONE_USE, 0);
    }
}
