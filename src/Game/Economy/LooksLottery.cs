namespace Town;

/// <summary>New looks for the mayor are won by lot: some for free, more for diamonds.</summary>
public static class LooksLottery
{
    static AppData Game => AppData.GetInstance();

    public static int FreeOpenings
    {
        get => Game.GetSaveI(AppData.SAVEI_FREE_HERO_CHANGE_SLOT);
        private set => Game.SetSaveI(AppData.SAVEI_FREE_HERO_CHANGE_SLOT, value);
    }

    public static bool CanPay => FreeOpenings > 0 || Game.CheckCoin(Define.HERO_CHANGE_COST);

    /// <summary>Draws one of the looks and takes the price. From now on the player has it.</summary>
    /// <returns>Null when there is nothing to win.</returns>
    public static HeroChangeData? Draw(List<HeroChangeData> looks)
    {
        if (Lib.GetLottayArray(looks.ConvertAll(static look => new[] { look.id, look.weight }), 1) is not [var won, _])
            return null;
        if (FreeOpenings > 0)
            FreeOpenings--;
        else
            Game.SubCoin(Define.HERO_CHANGE_COST, MyCoin.LOGTYPE_GAME, []);
        var prize = Data.heroChangeData[won];
        prize.Complate();
        return prize;
    }
}
