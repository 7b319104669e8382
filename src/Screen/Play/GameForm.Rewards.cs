namespace Town;

// Rewards that a finished event town owes the player.
public sealed partial class GameForm
{
    const int EventPass = 122;

    void ReceiveEventRewards()
    {
        if (apdat_.IsEnabledGoldPass())
            apdat_.FirstExecuteEvent(EventPass, false, -1, -1);
        if (!EventRewards.AreWaiting)
            return;
        apdat_.Push(MakeGuideTalk("となり町の報酬が届いていますよ!"));
        if (EventRewards.Receive() is not -1 and var statue)
            Show(SubForm.MakeSpecialStatue(statue));
        SavedGame.Keep(apdat_);
    }
}
