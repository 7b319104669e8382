namespace Town;

/// <summary>Rewards that a finished event town owes the player.</summary>
public static class EventRewards
{
    static AppData Game => AppData.GetInstance();

    /// <summary>Goals that are not reached yet stay for later.</summary>
    public static bool AreWaiting
    {
        get
        {
            // Asked in every frame: no allocation.
            foreach (int[] entry in Game.getEventRewardReceive_)
                if (IsReached(entry))
                    return true;
            return false;
        }
    }

    /// <returns>A special statue that was among them; −1 for none.</returns>
    public static int Receive()
    {
        int[] stocks = Array.ConvertAll(Define.SPECIAL_STATUE_LIST, StockOf);
        foreach (int[] entry in Game.getEventRewardReceive_.Where(IsReached).ToArray())
        {
            Game.getEventRewardReceive_.Remove(entry);
            int[][][] scripts = Data.eventMapData[entry[0]].GetBonusItem(entry.Length > 2 ? entry[2] : 1);
            if (Lib.CheckLength(scripts, entry[1]))
                Game.ExecuteScript(scripts[entry[1]], null, 0, "", null);
        }
        return Define.SPECIAL_STATUE_LIST.Where((chip, i) => StockOf(chip) != stocks[i]).FirstOrDefault(-1);
    }

    static bool IsReached(int[] entry) => entry.Length >= 2 && Lib.CheckLength(Data.eventMapData, entry[0]) && Data.eventMapData[entry[0]] != null
        && (uint)entry[1] < (uint)Game.getEventRewardComplete_.Length && Game.getEventRewardComplete_[entry[1]];

    static int StockOf(int chip) => SpritePart.At(Data.mapChipData, chip)?.GetStock() ?? 0;
}
