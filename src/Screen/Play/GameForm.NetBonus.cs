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

    /// <summary>An ordinary event, or one with battles.</summary>
    static int BonusKind => NetTownSystem.nowEvent is { isBattleEvent: true } ? 1 : 0;

    /// <summary>Once a day a picture of the event town earns points for it.</summary>
    void RewardNetPicture()
    {
        long now = apdat_.GetTime(), last = apdat_.GetSysSaveL(AppData.SYSSAVEL_NET_TOWN_CAPTURE_BONUS);
        if (last >= now || Lib.ToLocalTime(last).Day == Lib.ToLocalTime(now).Day)
            return;
        apdat_.SetSysSaveL(AppData.SYSSAVEL_NET_TOWN_CAPTURE_BONUS, now);
        netTownShareBonusDelay_ = ShareBonusFrames;
    }

    /// <returns>True when an exchange begins.</returns>
    bool CountNetTownBonuses()
    {
        if (netTownShareBonusDelay_ > 0)
        {
            if (--netTownShareBonusDelay_ == 1)
                GiveShareBonus();
            if (netTownShareBonusDelay_ < 1)
            {
                netTownShareBonusDelay_ = NoBonus;
                ConnectionStart();
                return true;
            }
        }
        if (netTownVeltaPointDelay_ > 0 && --netTownVeltaPointDelay_ == 0)
            RewardMilestones();
        return false;
    }

    void GiveShareBonus()
    {
        int points = Define.NET_TOWN_CAPTURE_BONUS_VALUE[BonusKind];
        apdat_.ExecEvent(AppData.EVEN_GENERAL_GET, [-1], Language.LT("シェアボーナス<br>街ポイントを<0>", points)!, null);
        NetTownSystem.AddNetPoint(points);
    }

    void RewardMilestones()
    {
        int limit = Define.NET_TOWN_POINT_VELTA_BONUS_LIMIT[BonusKind], step = Define.NET_TOWN_POINT_VELTA_BONUS_STEP[BonusKind], award = 0;
        long points = GameNetwork.eventData?.point ?? 0;
        while (apdat_.lastGetBonusVeltaPoint_ < limit && points - apdat_.lastGetBonusVeltaPoint_ >= step)
        {
            apdat_.lastGetBonusVeltaPoint_ += step;
            award += Define.NET_TOWN_POINT_VELTA_BONUS_VALUE[BonusKind];
        }
        if (award == 0)
            return;
        apdat_.AddVeltaPoint(award);
        apdat_.ExecEvent(AppData.EVEN_GENERAL_GET, [ItemData.VELTA_POINT_ITEM_ID, 1],
            Language.LT("<0>ﾎﾟｲﾝﾄ突破!<br><1>", $"{apdat_.lastGetBonusVeltaPoint_}\t{apdat_.CreateItemText(ItemData.VELTA_POINT_ITEM_ID, award, false)}")!, null);
        SavedGame.KeepSystem(apdat_);
    }
}
