namespace Town;

// Rewards that a finished event town owes the player.
public sealed partial class GameForm
{
    const int EventPass = 122;

    void ReceiveEventRewards()
    {
        if (apdat_.IsEnabledGoldPass())
            apdat_.FirstExecuteEvent(EventPass, false, -1, -1);
        if (!HasReachedReward())
            return;

        apdat_.Push(MakeGuideTalk("となり町の報酬が届いていますよ!"));
        int[] stocks = Array.ConvertAll(Define.SPECIAL_STATUE_LIST, StockOf);
        // Goals that are not reached yet stay for later.
        foreach (int[] entry in apdat_.getEventRewardReceive_.Where(IsReached).ToArray())
        {
            apdat_.getEventRewardReceive_.Remove(entry);
            int[][][] scripts = Data.eventMapData[entry[0]].GetBonusItem(entry.Length > 2 ? entry[2] : 1);
            if (Lib.CheckLength(scripts, entry[1]))
                apdat_.ExecuteScript(scripts[entry[1]], null, 0, "", null);
        }
        for (int i = 0; i < stocks.Length; i++)
        {
            if (StockOf(Define.SPECIAL_STATUE_LIST[i]) == stocks[i])
                continue;
            Show(SubForm.MakeSpecialStatue(Define.SPECIAL_STATUE_LIST[i]));
            break;
        }
        SavedGame.Keep(apdat_);
    }

    bool HasReachedReward()
    {
        if (apdat_.getEventRewardReceive_.Count > 0)
            foreach (int[] entry in apdat_.getEventRewardReceive_)
                if (IsReached(entry))
                    return true;
        return false;
    }

    bool IsReached(int[] entry) => entry.Length >= 2 && Lib.CheckLength(Data.eventMapData, entry[0]) && Data.eventMapData[entry[0]] != null
        && (uint)entry[1] < (uint)apdat_.getEventRewardComplete_.Length && apdat_.getEventRewardComplete_[entry[1]];

    static int StockOf(int chip) => SpritePart.At(Data.mapChipData, chip)?.GetStock() ?? 0;
}
