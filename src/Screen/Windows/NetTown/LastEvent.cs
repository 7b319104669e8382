namespace Town;

/// <summary>An event town that the player took part in has ended.</summary>
static class LastEvent
{
    const int MostGoalsOfFailure = 2;

    /// <summary>Once: comforts a player who has reached little. The rewards were handed out when the player came home.</summary>
    /// <returns>Whether there was one to close.</returns>
    public static bool Close(AppData game)
    {
        if (!game.endTalkFlag_)
            return false;
        if (game.getEventRewardComplete_.Count(static isReached => isReached) <= MostGoalsOfFailure)
            game.ExecEvent(AppData.EVENT_NET_TOWN_CHANGE_END);
        game.endTalkFlag_ = false;
        return true;
    }
}
