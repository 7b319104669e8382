namespace Town;

/// <summary>Visits in a net town earn points for all who build it.</summary>
sealed partial class Visit
{
    const int LeaveFrames = 30;

    void GainInNetTown()
    {
        if (NetTownSystem.nowEvent is { isBattleEvent: true })
            return;
        int chain = Game.netTownChainList_.Count;
        int aura = Value(person_, Param.Aura) / HumanSystem.AURA_STEP_VALUE;
        int points = MapChipData.GetNetTownPoint(building_);
        if (chain >= 1)
            points = points * (20 * chain + 100) / 100;
        if (aura >= 1)
            points = points * (25 * aura + 100) / 100;
        bool dreamt = Array.IndexOf(human_.GetChara().dreamPlace, chip_.id) >= 0;
        Show(dreamt ? QueueSystem.EFFECT_BIG_NET_POINT : QueueSystem.EFFECT_NET_POINT, -4, -3, dreamt ? points * 2 : points);
    }

    void LeaveNetTown() =>
        human_.AddCommandLeave(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_RETURN_HOME), -1, LeaveFrames, false);
}
