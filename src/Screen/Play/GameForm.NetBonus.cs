namespace Town;

// Bonuses of a net town that the play screen hands out a moment after they were earned.
public sealed partial class GameForm
{
    const int NoBonus = -1;
    const int ShareBonusFrames = 100;

    /// <summary>Frames until the bonus for a shared picture.</summary>
    int netTownShareBonusDelay_ = NoBonus;

    /// <summary>Frames until the points that the player has passed are rewarded.</summary>
    volatile int netTownVeltaPointDelay_ = NoBonus;

    /// <summary>Once a day a picture of the event town earns points for it.</summary>
    void RewardNetPicture()
    {
        long now = apdat_.GetTime(), last = apdat_.GetSysSaveL(AppData.SYSSAVEL_NET_TOWN_CAPTURE_BONUS);
        if (netTownShareBonusDelay_ == NoBonus && last < now && Lib.ToLocalTime(last).Day != Lib.ToLocalTime(now).Day)
            netTownShareBonusDelay_ = ShareBonusFrames;
    }

    /// <returns>True when an exchange begins.</returns>
    bool CountNetTownBonuses()
    {
        if (netTownShareBonusDelay_ > 0)
        {
            if (--netTownShareBonusDelay_ == 1)
                NetTownBonus.RewardPicture();
            if (netTownShareBonusDelay_ < 1)
            {
                netTownShareBonusDelay_ = NoBonus;
                ConnectionStart();
                return true;
            }
        }
        if (netTownVeltaPointDelay_ > 0 && --netTownVeltaPointDelay_ == 0)
            NetTownBonus.RewardMilestones();
        return false;
    }
}
