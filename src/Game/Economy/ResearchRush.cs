namespace Town;

/// <summary>Ends a running research at once, for money or for diamonds.</summary>
public static class ResearchRush
{
    /// <summary>A research that has ended by itself in the meantime costs nothing.</summary>
    /// <returns>Null, or what to tell the player who can't pay: the research goes on.</returns>
    public static SubForm? End(int slot, bool forMoney)
    {
        var game = AppData.GetInstance();
        int left = IndustyStackSystem.GetRestTime(slot);
        if (left < 1)
            return null;
        int diamonds = AppData.CalcCostForTime(left), money = MapChipData.CalcConstructEndMoney(diamonds);
        if (forMoney && !game.CheckMoney(money))
            return SubForm.MakeDialog(Language.LT("費用が足りません"), "了解", 0, "メッセージ", 12, false);
        if (!forMoney && !game.CheckCoin(diamonds))
            return SubForm.MakeDiamondShortage();
        if (!IndustyStackSystem.FinishIndustyStack(slot))
            return null;
        if (forMoney)
            game.SubMoney(money, true);
        else
            game.SubCoin(diamonds, MyCoin.LOGTYPE_GAME, []);
        return null;
    }
}
