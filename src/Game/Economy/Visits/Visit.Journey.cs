/*
 * Ends a visit and sends the person on. MoveOn queues the way out of the building with a comment
 * or a fulfilled dream, then tries GoToNext unless IsSatisfied says that it is enough, and falls
 * back on GoHome. It reads eventful_ and foundTreasure_, so the gains and finds of the visit must
 * be settled before.
 */
namespace Town;

/// <summary>Where a person goes after a visit.</summary>
partial struct Visit
{
    const int FadeFrames = 10;
    const int CommentRate = 20;
    const int DreamWait = 40;
    const int TiredRate = 50;

    void MoveOn()
    {
        if (person_.hasModifyAnimation)
            person_.RemoveModifyAnimation();
        person_.AddModifyAnimation(ModifyAnimationComponent.Type.FadeIn, 0, 0, 0, 1, 1, 0, 0, FadeFrames, 0, false);
        human_.AddCommandReturnOneStep(false);
        if (!eventful_)
        {
            if (!partTime_ && !foundTreasure_ && data_.comment.Length > 0 && Lib.Hits(CommentRate))
                human_.AddCommandFukidashi(Lib.RandomElement(data_.comment), BalloonFrames, false);
            human_.AddCommandWait(BalloonFrames, 0, false);
        }
        else if (dream_ && TownView.IsMainMode())
            QueueSystem.DreamComeTrue(building_, person_, DreamWait);

        // Someone satisfied skips the costly search. When GoToNext returns false it has queued no
        // commands, so GoHome can follow directly.
        if (IsSatisfied() || !GoToNext())
            GoHome();
    }

    bool IsSatisfied()
    {
        // In a battle event a visitor goes on until the energy rate is below 4, or until both the
        // number of actions and a full aura are reached; eight actions alone are not enough.
        // Elsewhere office workers stop after one visit, and others at an energy rate of 50 or
        // less.
        if (TownView.IsNetMode() && visitor_ && NetTownSystem.nowEvent is { isBattleEvent: true })
            return !office_ && person_.parameter[Param.Energy].rate < 4
                || human_.actionCount_ >= QueueSystem.NET_TOWN_BT_ACTION_MAX && person_.parameter[Param.Aura].rate == 100;
        return office_ || person_.parameter[Param.Energy].rate <= TiredRate;
    }

    bool GoToNext()
    {
        int cause = 0;
        var goals = HumanSystem.GetActiveTargetList(person_, human_.actionCount_, ref cause);
        // Visitors don't enter the same building twice in a row. Walking backwards keeps RemoveAt
        // from skipping an entry.
        if (visitor_)
            for (int i = goals.Count - 1; i >= 0; i--)
                if (goals[i].Xi == building_.cell.xi && goals[i].Yi == building_.cell.yi)
                    goals.RemoveAt(i);
        if (goals.Count == 0)
            return false;
        HasSearchedGoal = true;
        // One goal is drawn and checked; if it fails, no other is tried.
        var (x, y, _) = goals[AppData.Random(goals.Count)];
        if (MapSystem.GetMapChipBuild(x, y) is not { hasMapChip: true } next)
            return false;
        var entrance = MapSystem.GetEntrancePos(next, false);
        if (MapSystem.GetMapChipBuild(entrance.x, entrance.y) is not { hasMapChip: true } goal || !goal.mapChip.GetData().hasBuildingData()
            || Value(person_, Param.PocketMoney) < Value(building_, Param.BuyPrice) || entrance == (x_, y_))
            return false;
        var map = World.world.map!;
        int goalX = entrance.x * map.stepX, goalZ = entrance.y * map.stepZ;
        var way = HumanSystem._MoveStart(Numeric.ToInt(person_.position.x), Numeric.ToInt(person_.position.z), goalX, goalZ, 0, 0, 0, 0);
        // Written as a negation because a comparison with null is false: a missing way is refused
        // just like one that is too long.
        if (!(way?.Count < HumanSystem.GetTotalMoveArea(person_)))
            return false;
        human_.returnQueue = 0;
        human_.AddCommandState(HumanSystem.STATE_NORMAL);
        human_.AddCommandFlagOff(HumanSystem.FLAG_INVISIBLE, false);
        human_.AddCommandMoveRoute(goalX, goalZ, 2, false);
        human_.notReach = 0;
        return true;
    }

    /// <summary>
    /// Three ways to leave: back home in the main mode, to the meeting place for visitors of a
    /// battle event, and out of the net town for the rest.
    /// </summary>
    void GoHome()
    {
        human_.returnQueue = 1;
        human_.nowJobPoint++;
        if (TownView.IsMainMode())
            human_.AddCommandReturnQueue(false);
        else if (visitor_ && NetTownSystem.nowEvent is { isBattleEvent: true })
            human_.AddCommandGoRendezvous(false);
        else
            LeaveNetTown();
    }
}
