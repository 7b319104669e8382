namespace Town;

/// <summary>Visits in a net town earn points for all who build it.</summary>
partial struct Visit
{
    const int LeaveFrames = 30;

    void GainInNetTown()
    {
        if (NetTownSystem.nowEvent is { isBattleEvent: true } town)
        {
            if (chip_.getEventMapBuilData() is { effectCategory: EventMapBuildingData.EFFECT_CATEGORY_VISIT } effect)
                UseEventBuilding(town, effect);
            return;
        }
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

    /// <summary>Buildings of event towns call for more members, or make a member stronger.</summary>
    void UseEventBuilding(EventMapData town, EventMapBuildingData effect)
    {
        if (effect.effectType == EventMapBuildingData.EFFECT_TYPE_ADD_MEMBER)
        {
            if (human_.Check(HumanSystem.FLAG_NO_APEEAR_BUILDING))
                return;
            human_.On(HumanSystem.FLAG_NO_APEEAR_BUILDING);
            World.world.GetSystem<TourismSystem>().AppearTourismCustomer(town.eventSetting, new(x_, y_), stay_);
        }
        else if (effect.isParamUpEffect && Strengthen(effect))
        {
            if (data_.comment.Length > 0)
                human_.AddCommandFukidashi(Lib.RandomElement(data_.comment), 15, false);
            human_.AddCommandMotion(HumanSystem.MOTION_TYPE_ENJOY, 25, false);
            person_.parameter[Param.Aura].Add(HumanSystem.AURA_STEP_VALUE);
        }
    }

    bool Strengthen(EventMapBuildingData effect)
    {
        var (first, last) = effect.effectType switch
        {
            EventMapBuildingData.EFFECT_TYPE_PARAM_ALL_UP => (CharaData.PARAM_KEY_IQ, CharaData.PARAM_KEY_TALENT),
            EventMapBuildingData.EFFECT_TYPE_PARAM_RANDOM_UP when Lib.Random(CharaData.PARAM_KEY_IQ, CharaData.PARAM_KEY_TALENT) is var drawn => (drawn, drawn),
            var key => (key, key),
        };
        bool changed = false;
        int wait = stay_ + 20;
        for (int key = first; key <= last; key++)
        {
            wait += 60 * (key - first);
            int before = HumanSystem.GetStatus(person_, key, 0, true);
            int add = Math.Max(effect.power1 * before / 100 - before, 1) + Value(building_, Param.LandPrices) / 50;
            int after = HumanSystem.GetStatus(person_, key, add, true);
            if (after == before)
                continue;
            Show(QueueSystem.EFFECT_STATUS_POINT, 0, 0, after - before, after, key, wait);
            changed = true;
        }
        return changed;
    }

    void LeaveNetTown() =>
        human_.AddCommandLeave(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_RETURN_HOME), -1, LeaveFrames, false);
}
