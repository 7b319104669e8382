/*
 * Handles what a visit brings in a net town. GainInNetTown takes one of two paths: during a battle
 * event the building works through its own effect, by UseEventBuilding or Gather, and otherwise
 * the visit earns points. Gather takes the person off the map and enters him in the list of the
 * building, so isGathering_ marks a visit that doesn't end in the usual way. LeaveNetTown is the
 * way out that GoHome uses.
 */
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
            else if (chip_.getEventMapBuilData() is { effectCategory: EventMapBuildingData.EFFECT_CATEGORY_RENDEZVOUS } meeting)
                Gather(meeting);
            // Battle events give no ordinary points, even when the building has neither of the two
            // effects.
            return;
        }
        int chain = Game.netTownChainList_.Count;
        int aura = Value(person_, Param.Aura) / HumanSystem.AURA_STEP_VALUE;
        int points = MapChipData.GetNetTownPoint(building_);
        // The bonuses multiply, and each step rounds down. 50 points with a chain of 2 give 50 *
        // 140 / 100 = 70, and one step of aura makes that 70 * 125 / 100 = 87. A place the person
        // dreamt of doubles it to 174.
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
            // The flag lets each person call for more members only once.
            if (human_.Check(HumanSystem.FLAG_NO_APEEAR_BUILDING))
                return;
            human_.On(HumanSystem.FLAG_NO_APEEAR_BUILDING);
            World.world.GetSystem<TourismSystem>().AppearTourismCustomer(town.eventSetting, new(x_, y_), stay_);
        }
        else if (effect.effectType == EventMapBuildingData.EFFECT_TYPE_BEAST_TRAP)
        {
            // Beasts are the hunter's own reward, so no aura is added here.
            Hunt();
        }
        else if (effect.isParamUpEffect && Strengthen(effect))
        {
            if (data_.comment.Length > 0)
                human_.AddCommandFukidashi(Lib.RandomElement(data_.comment), 15, false);
            human_.AddCommandMotion(HumanSystem.MOTION_TYPE_ENJOY, 25, false);
            person_.parameter[Param.Aura].Add(HumanSystem.AURA_STEP_VALUE);
        }
    }

    /// <summary>Visitors meet here for the next battle. Who finds no room looks for another place.</summary>
    void Gather(EventMapBuildingData meeting)
    {
        isGathering_ = true;
        // Takes the person out of the service in updateQueue, which acts only on visits and chats.
        person_.queue.queueType_ = QueueSystem.QUEUETYPE_ACTION;
        var places = building_.building.netTownPoint;
        // power1 is the number of places here. A person turned away leaves no entry and adds no
        // power.
        if (places.Count >= meeting.power1)
        {
            human_.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_NONE_SPACE), BalloonFrames, true);
            human_.AddCommandGoRendezvous(false);
            return;
        }
        human_.AddCommandRemove(true);
        human_.AddCommandWait(5, 0, true);
        if (data_.comment.Length > 0)
            human_.AddCommandFukidashi(Lib.RandomElement(data_.comment), 5, true);
        var town = NetTownSystem.Current;
        town?.CountCatch(person_);
        town?.deleteTreasure(person_);

        int power = 0;
        for (int key = CharaData.PARAM_KEY_IQ; key <= CharaData.PARAM_KEY_TALENT; key++)
            power += HumanSystem.GetStatus(person_, key, 0, true);
        // The order of the four values is fixed: data id, power, name of the owner or an empty
        // text, and steps of aura. Whoever reads the list has to keep to it.
        places.Add([human_.dataId, power, person_.hasOwnerPlayer ? person_.ownerPlayer.name : "", Value(person_, Param.Aura) / HumanSystem.AURA_STEP_VALUE]);
        NetTownSystem.AddNetBuilPoint(power);
    }

    /// <summary>Beasts in the trap are caught. The stronger the hunter, the more at once.</summary>
    void Hunt()
    {
        const int StrengthPerBeast = 250, MostBeasts = 5, CaughtImage = 154, Frames = 15;

        var place = building_.mapChipRect;
        var caught = new List<Entity>();
        // A total of 600 allows 2 beasts. The weakest hunter can still take 1, and from 1250 on it
        // stays at 5.
        int most = Math.Clamp(HumanSystem.GetTotalStatus(person_, false) / StrengthPerBeast, 1, MostBeasts);
        // The area reaches to both sides of the building's cell: a width of 2 takes in distances
        // of −1, 0 and 1. A building without a rectangle catches nothing, and the hunter shows the
        // balloon for a miss.
        foreach (var beast in EventEnemySystem.GeteventEnemyListAll())
            if (caught.Count < most && beast.eventEnemy.state == EventEnemySystem.STATE_TRAP && place != null
                && Math.Abs(beast.cell.xi - place.xi) < chip_.sizeWidth && Math.Abs(beast.cell.yi - place.yi) < chip_.sizeHeight)
                caught.Add(beast);
        foreach (var beast in caught)
        {
            HumanSystem.ShowBlast(beast.cell);
            beast.eventEnemy.AddCommandRemove(true);
            if (NetTownSystem.Current is { } town)
                town.getTreasure(person_, town.CreateTreasure(x_, y_, CaughtImage, beast.eventEnemy.dataId));
        }
        human_.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(caught.Count > 0 ? FukidashiData.FLAG_PRIMITIVE_GET : FukidashiData.FLAG_PRIMITIVE_MISS), Frames, false);
    }

    bool Strengthen(EventMapBuildingData effect)
    {
        // Gives the first and last status to raise. The random case has the same key at both ends,
        // and in the last case the effect type is itself the key of the status.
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
            // power1 is the new value in percent of the old one. With 120, a status of 200 and
            // land prices of 500 this gives 40 + 10 = 50. A power1 of 100 or less still adds 1
            // before the share of the land prices.
            int add = Math.Max(effect.power1 * before / 100 - before, 1) + Value(building_, Param.LandPrices) / 50;
            int after = HumanSystem.GetStatus(person_, key, add, true);
            if (after == before)
                continue;
            Show(QueueSystem.EFFECT_STATUS_POINT, 0, 0, after - before, after, key, wait);
            changed = true;
        }
        // False when each status was at its limit; the caller then leaves out the comment, the
        // motion and the aura.
        return changed;
    }

    /// <summary>
    /// Treasures that the person still carries are given up on leaving, if there is a current net
    /// town.
    /// </summary>
    void LeaveNetTown()
    {
        human_.AddCommandLeave(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_RETURN_HOME), -1, LeaveFrames, false);
        NetTownSystem.Current?.LoseTreasures(person_);
    }
}
