namespace Town;

// A new event for the player: nothing of the last one counts any more.
public partial class NetTownSystem
{
    const int PartySize = 5, MostGoals = 8;

    /// <param name="eventid">−1 while the player takes part in none.</param>
    public static void NetStartInit(int eventid)
    {
        var game = AppData.GetInstance();
        game.getEventRewardComplete_ = new bool[MostGoals];
        game.getEventRewardReceive_ = [];
        game.netEventAddBuilding_ = new int[Data.mapChipData.Length];
        game.netTownChainList_ = [];
        game.netMapPersonInfo_.Clear();
        game.challengeEventId_ = eventid;
        game.endTalkFlag_ = true;
        game.lastGetBonusVeltaPoint_ = 0;

        // In the net town the party has come along already.
        if (TownView.IsNetMode())
            return;
        game.mainMemberSelect_ = new int[PartySize];
        int[] best = [.. HumanSystem.GetHumanList().OrderByDescending(SubForm.CalcSortHuman).Take(PartySize).Select(static person => person.human.dataId)];
        best.CopyTo(game.mainMemberSelect_, 0);
    }
}
