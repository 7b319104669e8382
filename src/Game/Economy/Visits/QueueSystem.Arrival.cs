namespace Town;

/// <summary>Receives the first of a line at the entrance.</summary>
public partial class QueueSystem
{
    /// <summary>The way out of the town for visitors.</summary>
    const int ExitChip = 111;

    const int HomeFrames = 40;
    const int ChatPatience = 1200;
    const int MeetingEvent = 82;

    /// <summary>False only at what is no building to visit.</summary>
    public bool OnArrivedAtQueue(Entity ent)
    {
        var human = ent.human;
        var queue = ent.queue;
        int x = queue.queueXi_, y = queue.queueYi_;
        human.Off(HumanSystem.FLAG_STAND_CHATTING);
        if (World.world.HasSystem(typeof(HumanSystem)))
            World.world.GetSystem<HumanSystem>().walkers.Remove(ent);
        if (MapSystem.GetMapChipBuild(x, y) is not { hasBuilding: true, hasMapChip: true } building)
        {
            human.AddCommandReturnQueue(true);
            return true;
        }
        var chip = building.mapChip.GetData();
        if (ent.hasModifyAnimation)
            ent.RemoveModifyAnimation();
        if (chip.category != MapChipData.CATEGORY_BUILDING || !chip.hasBuildingData())
            return false;
        if (building.building.isUnUse)
        {
            human.AddCommandReturnQueue(true);
            return true;
        }
        if (human.isTourism() && chip.id == ExitChip)
        {
            human.ClearScript();
            human.AddCommandRemove(true);
            return true;
        }
        if (queue.queueType_ != QUEUETYPE_VISIT)
            return true;
        ent.speed.vx = ent.speed.vz = 0;
        if (chip.type == MapChipData.TYPE_HOUSE)
        {
            human.AddCommandState(HumanSystem.STATE_HOME);
            human.AddCommandFlagOn(HumanSystem.FLAG_INVISIBLE, false);
            human.AddCommandWait(HomeFrames, 0, false);
            human.AddCommandClear(false);
            human.actionCount_ = 0;
            removingEntities_.Add(ent);
            return true;
        }

        var visit = new Visit(ent, building);
        if (chip.getBuildingData()!.actionType == BuildingData.ACTION_TYPE_CHAT)
            Chat(ent, building, chip);
        visit.Run();
        someoneSearchedBuildingsInSameFrame_ |= visit.HasSearchedGoal;
        return true;
    }

    /// <summary>At a meeting place the person talks to somebody who waits there, or waits for the next one.</summary>
    void Chat(Entity ent, Entity building, MapChipData chip)
    {
        var queue = ent.queue;
        for (int i = lines_.First(queue.queueXi_, queue.queueYi_); i != -1; i = lines_.Next(i))
        {
            var other = lines_[i];
            if (other == ent || other.queue is not { queueType_: QUEUETYPE_CHAT } waiting || waiting.queueXi_ != queue.queueXi_ || waiting.queueYi_ != queue.queueYi_)
                continue;
            MeetExe(chip, ent, other);
            building.building.facilityState = BuildingComponent.STATE_NONE;
            apdat_.FirstExecuteEvent(MeetingEvent, true, queue.queueXi_, queue.queueYi_);
            return;
        }
        ent.human.AddCommandFlagOn(HumanSystem.FLAG_NOT_EXE_SCRIPT, false);
        queue.queueType_ = QUEUETYPE_CHAT;
        queue.queueWiatFrame_ = ChatPatience;
        ent.direction.dir = Direction.LEFT;
    }
}
