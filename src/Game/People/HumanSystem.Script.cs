/*
 * Works through a person's list of int-array commands from the front. Script calls Run until a
 * command asks to wait, so several short commands can finish in one step. Lasting commands stay at
 * the front and count their progress in their own array, while the short ones are taken off before
 * they act. Done collects finished arrays in over_, and Script returns them to CommandPool once
 * Run is through. As over_ is shared by all people, Script must not be started again from within a
 * command.
 */
namespace Town;

/// <summary>Runs the commands of a person from the front. What takes time keeps its progress in the command itself.</summary>
public partial class HumanSystem
{
    const int QueueFrames = 2000;
    const int TalkSteps = 20;
    /// <summary>
    /// Used as the base of a group of four images, to which the direction is added.
    /// </summary>
    const int Farewell = 60;
    const int SmokePuff = 123;

    /// <summary>The commands that the running one has ended. It may still read them.</summary>
    static readonly List<int[]> over_ = [];

    /// <summary>False while the commands wait for a vehicle.</summary>
    public bool Script(Entity ent)
    {
        var human = ent.human;
        while (human.scripts.Count > 0)
        {
            int[] command = human.scripts[0];
            // While this flag is set, just the commands that Releases accepts get through; the
            // others stay in the list untouched.
            if (human.Check(FLAG_NOT_EXE_SCRIPT) && !Releases(human, command))
                return false;
            bool goesOn = Run(ent, command);
            // Handlers still read their array after Done, so it goes back to the pool only here.
            // Clearing the list afterwards keeps an array from being returned twice.
            foreach (int[] over in over_)
                CommandPool.Put(over);
            over_.Clear();
            if (!goesOn)
                break;
        }
        // With a queue pending the person is not brought to a stop here, even if the list is
        // empty.
        if (human.scripts.Count == 0 && !ent.hasQueue)
            StopWalking(ent);
        return true;
    }

    static bool Releases(HumanComponent human, int[] command)
    {
        // This command clears the flag itself when it runs, so nothing has to be done beforehand.
        if (command is [SCR_FLAG_OFF, FLAG_NOT_EXE_SCRIPT, ..])
            return true;
        if (command is not ([SCR_RETURN_QUEUE, ..] or [SCR_FLAG_OFF, FLAG_INVISIBLE, ..]))
            return false;
        // These two commands do not clear the blocking flag themselves. It is dropped here, or the
        // commands after them would stay blocked.
        human.Off(FLAG_NOT_EXE_SCRIPT);
        return true;
    }

    /// <summary>Whether the next command may run in the same step.</summary>
    bool Run(Entity ent, int[] command)
    {
        var human = ent.human;
        // The commands of this first switch decide for themselves when they leave the list.
        // Returning false keeps them at the front for the next step.
        switch (command[0])
        {
            case SCR_MOVE: return ScrMove(ent, command);
            case SCR_ROTATE: return ScrRotate(ent, command);
            // Counts down in the command: 3 gives 2, 1 and 0 and ends in the third step, while 0
            // or 1 ends at once.
            case SCR_WAIT: return --command[1] <= 0 && Done(human);
            case SCR_ON_VEHICLE: return ScrOnVehicle(ent, command);
            case SCR_OFF_VEHICLE: return ScrOffVehicle(ent, command);
            case SCR_MOTION: return ScrMotion(ent, command);
            case SCR_STAND_CHATTING: return ScrStandChatting(ent, command);
            case SCR_ANIMATION: return ScrAnimation(ent, command);
            case SCR_MEET: return ScrMeet(human, command);
            case SCR_LEAVE: return ScrLeave(ent, command);
            case SCR_CLEAR: return ScrClear(ent);
            case SCR_REMOVE:
                human.myHouse = null;
                return false;
            case SCR_RETURN_QUEUE:
                // Done is not called, so the loop in Script depends on ReturnQueue changing the
                // front of the list; otherwise it would meet this command again.
                ReturnQueue(ent, 0);
                return true;
        }
        // Numbers without a handler end the step and stay at the front.
        if (command[0] is < SCR_MOVE or > SCR_LEAVE or 1 or 3 or SCR_VISIT_ACITON)
            return false;
        // Taken off before it acts, so that commands added at the front, or inserted by index, are
        // placed in a list that no longer holds this one.
        Done(human);
        switch (command[0])
        {
            case SCR_MOVE_ROUTE:
                ScrMoveRoute(ent, command);
                break;
            case SCR_STATE:
                human.state = command[1];
                break;
            case SCR_FUKIDASHI:
                if (command[1] != -1)
                    World.world.CreateFukidashi(ent, FukidashiComponent.TYPE_HUMAN, command[1], command.Length > 2 ? command[2] : BalloonFrames, 0, -1, -1);
                break;
            case SCR_FLAG_ON:
                human.On(command[1]);
                break;
            case SCR_FLAG_OFF:
                human.Off(command[1]);
                break;
            case SCR_DIR:
                ent.direction.dir = command[1];
                break;
            case SCR_QUEUE_RM:
                ClearQueue(ent);
                break;
            case SCR_RETURN_ONE:
                ScrReturnOne(ent);
                break;
            case SCR_QUEUE:
                // An old queue is cleared first, then the new one is made for the target that
                // ScrMoveRoute stored.
                if (ent.hasQueue)
                    ClearQueue(ent);
                ent.AddQueue(human.targetModelId_, QueueSystem.QUEUETYPE_VISIT, human.targetXi_, human.targetYi_, QueueFrames, -1, -1, false);
                return false;
            case SCR_RETURN:
                human.AddCommandRemove(true);
                human.AddCommandFlagOff(FLAG_INVISIBLE, false);
                return false;
            case SCR_RENDEZVOUS:
                GoToRendezvous(ent);
                return false;
        }
        return true;
    }

    static bool Done(HumanComponent human)
    {
        // The array goes to over_ and not straight to the pool, because the caller may still read
        // it. The result is true throughout, so handlers can end with this call.
        over_.Add(human.scripts[0]);
        human.scripts.RemoveAt(0);
        return true;
    }

    /// <summary>Drops all that a person was about to do.</summary>
    public static bool ScrClear(Entity ent)
    {
        ClearScript(ent);
        ClearQueue(ent);
        ent.seb.layer = 0;
        return true;
    }

    bool ScrMove(Entity ent, int[] command)
    {
        var human = ent.human;
        // The ground is looked up before moving, as the move may change the cell. Speed and
        // stamina therefore go by the cell where the step began.
        var under = MapSystem.GetStanding(map_, ent.cell.xi, ent.cell.yi);
        var ground = under.Kind;
        if (!MoveSystem.Move(ent, command[1], command[2], WalkingSpeed(ent, ground)))
            return false;
        Done(human);
        // The walking motion runs on if another move follows, so it does not stop at each point of
        // the way.
        if (human.scripts is not [[SCR_MOVE, ..], ..])
            StopWalking(ent);
        // Comes after Done, because Board counts the steps still ahead from the front of the list.
        Board(ent);
        if (ground != null && !(human.isTourism() && TownView.IsMainMode()))
            ent.parameter[Param.Energy].Sub(StaminaCost(ent, under.Chip!, ground));
        return true;
    }

    static int WalkingSpeed(Entity ent, MapChipData? ground)
    {
        // The skill works as a percentage and counts up to 500. With a base speed of 4 and no
        // other effects, 150 gives 6, while 900 gives 20.
        int skill = ent.parameter[Param.MoveSpeed].value + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_MOVE_SPEED);
        float speed = MoveSystem.GetMoveSpeed() * Math.Min(skill, 500) / 100;
        if (TownView.IsNetMode())
            speed += 4;
        int effect = TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_MOVE_SPD_UP);
        if (effect >= 1)
            speed = speed * effect / 100;
        if (ground != null)
            speed = speed * ground.moveSpeed / 100;
        // Halving, converting and doubling makes the speed even. The lower bound of 2 keeps people
        // moving even where the ground would bring the speed to 0.
        return Math.Clamp(2 * Numeric.ToInt(speed / 2), 2, 99);
    }

    static int StaminaCost(Entity ent, Entity under, MapChipData ground)
    {
        int cost = ground.useStamina;
        // Equipment lowers the cost in the main mode and in battle events. Elsewhere the rank
        // raises it: cost 5 at rank 3 becomes 9. The outer Max keeps both results from going below
        // 0.
        if (under.hasBuilding)
            cost = Math.Max(0, TownView.IsMainMode() || NetTownSystem.nowEvent is { isBattleEvent: true }
                ? cost - under.building.GetEquipValue(ItemData.EFFECT_TYPE_EQP_USE_STAMINA_UP, true)
                : cost + (ent.parameter[Param.Rank].value - 1) * 2);
        // Has to come before the reductions, which would turn a cost of 0 or less into 1.
        if (cost <= 0)
            return cost;
        // A following pet cuts the cost to a fiftieth, but not below 1: 120 becomes 2 and 30
        // becomes 1. It is tested before the vehicle and so takes precedence.
        if (ent.human.animalPet.IsAlive() && ent.human.animalPet.monster.IsFollow())
            return Math.Max(cost / 50, 1);
        return ent.human.state == STATE_VEHICLE ? 1 : cost;
    }

    void ScrMoveRoute(Entity ent, int[] command)
    {
        var human = ent.human;
        // The command holds map positions; dividing by the step size gives the cell.
        int x = command[1] / map_.stepX;
        int y = command[2] / map_.stepZ;
        // The length of the trip is counted in cells along both axes, without diagonals.
        LotteryVehicle(ent, Math.Abs(ent.cell.xi - x) + Math.Abs(ent.cell.yi - y));
        // Taken before MoveStart adds its steps, so that what SetOut inserts comes ahead of the
        // new way. Max covers an empty list.
        int index = Math.Max(human.scripts.Count - 1, 0);
        if (!MoveStart(ent, command[1], command[2], command[3], command[4]))
        {
            // Without a way the drawn vehicles are given up, or Board could use them on a later
            // walk.
            human.reserveRoadVehicle = human.reserveAnyVehicle = -1;
            return;
        }
        human.AddCommandState(STATE_NORMAL);
        if (MapSystem.GetMapChipBuild(x, y) is not { hasMapChip: true } target || target.mapChip.GetData().category != MapChipData.CATEGORY_BUILDING)
            return;
        // Kept for the queue command added below, which reads this target after the walk.
        human.targetModelId_ = target.mapChip.dataId;
        human.targetXi_ = x;
        human.targetYi_ = y;
        if (!human.scripts.Exists(static step => step[0] == SCR_MOVE))
            return;
        SetOut(ent, target.mapChip.GetData().type, index);
        // Unmarried residents going on foot are entered in walkers_, and not a second time if they
        // are already there.
        if (!human.IsMarried() && !human.isTourism() && human is { reserveRoadVehicle: -1, reserveAnyVehicle: -1 } && !walkers_.Contains(ent))
            walkers_.Add(ent);
        human.AddCommandQueue(-1);
    }

    /// <summary>What somebody does before the way to a building begins: a word with a rest, or a rest alone (text −1).</summary>
    internal readonly record struct Departure(int Text, int Wait, bool TurnsRound);

    /// <summary>None for who is speaking, or who neither leaves a house nor goes to one.</summary>
    internal static Departure? ChooseDeparture(Entity ent, int goal)
    {
        if (FukidashiSystem.SearchFukidashi(ent) != null)
            return null;
        bool fromHouse = MapSystem.GetMapChipBuild(ent.cell.xi, ent.cell.yi) is { hasMapChip: true } here && here.mapChip.GetData().type == MapChipData.TYPE_HOUSE;
        if (!fromHouse && goal != MapChipData.TYPE_HOUSE)
            return null;
        // If this draw fails there is a rest without words. The 1 is added to include the upper
        // end: a range from 10 to 30 has 21 values.
        if (!Lib.Hits(20))
            return new(-1, Define.WAIT_RANGE_AFTER_USE_BUILDING[0] + AppData.Random(Define.WAIT_RANGE_AFTER_USE_BUILDING[1] - Define.WAIT_RANGE_AFTER_USE_BUILDING[0] + 1), fromHouse);
        // Whoever does not start at a house must be heading for one, by the test above, and gets
        // the words for returning home.
        long pattern = !fromHouse ? FukidashiData.FLAG_RETURN_HOME : goal == MapChipData.TYPE_OFFICE ? FukidashiData.FLAG_GO_OUT : FukidashiData.FLAG_WALKING;
        return new(FukidashiData.GetRandomFukidashiId(pattern), 20, fromHouse);
    }

    static void SetOut(Entity ent, int goal, int index)
    {
        if (ChooseDeparture(ent, goal) is not { } departure)
            return;
        var human = ent.human;
        // All are inserted at the same index, so the last one inserted runs first: the turn, then
        // the words, then the rest.
        human.InsertCommandWait(departure.Wait, 0, index);
        if (departure.Text != -1)
            human.InsertCommandFukidashi(departure.Text, index, BalloonFrames);
        if (departure.TurnsRound)
            human.InsertCommandRotate(Direction.Invert(ent.direction.dir), index);
    }

    /// <summary>
    /// Done is reached just when Turn reports true; until then the command stays at the front.
    /// </summary>
    static bool ScrRotate(Entity ent, int[] command) => Turn(ent.direction, command) && Done(ent.human);

    /// <summary>Turns towards the direction of a command; true when it is reached. A half turn shows the side for two steps.</summary>
    internal static bool Turn(DirectionComponent direction, int[] command)
    {
        // A half turn takes three calls: the first shows the side and sets this counter to 1, the
        // second counts it down, and the third finds no half turn left and sets the goal.
        if (command[2] >= 1)
        {
            command[2]--;
            return false;
        }
        // Opposite directions are two apart. A quarter turn, or none, is finished at once.
        if (Math.Abs(direction.dir - command[1]) != 2)
        {
            direction.dir = command[1];
            return true;
        }
        direction.dir = direction.dir is Direction.UP or Direction.DOWN ? Direction.RIGHT : Direction.DOWN;
        command[2] = 1;
        return false;
    }

    static bool ScrMotion(Entity ent, int[] command)
    {
        var human = ent.human;
        command[2]--;
        ent.speed.InitSpeed();
        int bit = command[1] switch
        {
            MOTION_TYPE_ENJOY => FLAG_ENJOY,
            MOTION_TYPE_SAD => FLAG_SURPRISED,
            MOTION_TYPE_ATTACK => FLAG_ANIME_MOTION,
            _ => 0,
        };
        // A count of 3 switches the flag on in the first step and off in the third. A count of 1
        // ends before the flag is ever set here.
        if (command[2] < 1)
        {
            human.Off(bit);
            return Done(human);
        }
        // The frame is reset just when the flag is newly set, or the motion would start afresh in
        // each step.
        if (!human.Check(bit))
        {
            human.On(bit);
            ent.seb.ResetFrame();
        }
        return false;
    }

    static bool ScrAnimation(Entity ent, int[] command)
    {
        // A progress of 0 marks the first step. Dividing and multiplying by 4 finds the start of
        // the image group, so 62 becomes 60, and the direction picks the image within it.
        if (command[3] == 0)
        {
            ent.seb.id = ent.direction.dir + command[1] / 4 * 4;
            ent.seb.frame = 0;
        }
        if (++command[3] < command[4])
            return false;
        // A closing image of -1 leaves the last one in place.
        if (command[2] != -1)
            ent.seb.id = ent.direction.dir + command[2] / 4 * 4;
        return Done(ent.human);
    }

    static void ScrReturnOne(Entity ent)
    {
        var map = World.world.map!;
        if (GetMyHome(ent) is not { } home)
            return;
        var entrance = MapSystem.GetEntrancePos(home, false);
        int x = Numeric.ToInt(ent.position.x);
        int z = Numeric.ToInt(ent.position.z);
        int goalX = entrance.x * map.stepX;
        int goalZ = entrance.y * map.stepZ;
        // Nothing is added if the person already stands at the entrance or the way has fewer than
        // two points.
        if (x == goalX && z == goalZ || _MoveStart(x, z, goalX, goalZ, 0, 0, 0, 0) is not { Count: >= 2 } way)
            return;
        // Both moves go to the front, so the one added last, to way[0], is walked first.
        ent.human.AddCommandMove(way[1].x, way[1].y, 2, true);
        ent.human.AddCommandMove(way[0].x, way[0].y, 2, true);
    }

    static bool ScrMeet(HumanComponent human, int[] command)
    {
        // command[5] is the stage: 0 puts the walk to the meeting point ahead of this command, 1
        // follows once that walk is done, 2 waits for the partner and 3 ends.
        switch (command[5])
        {
            case 0:
                command[5] = 1;
                human.AddCommandMove(command[3], command[4], 0, true);
                return false;
            case 1:
                command[5] = 2;
                return false;
            case 2:
                var partner = World.world.GetEntitySafety(BitUtil.Join(command[1], command[2]));
                // A partner who is gone or has nothing left to do ends the meeting, or this person
                // would wait for good.
                if (!partner.IsAlive() || !partner.hasHuman || partner.human.scripts.Count == 0)
                    return Done(human);
                // Stage 3 keeps the command in the list for one more step. The partner can then
                // still see a stage of 2 or more; if it were removed at once, the partner would go
                // on waiting.
                if (partner.human.scripts[0] is [SCR_MEET, _, _, _, _, >= 2, ..])
                    command[5] = 3;
                return false;
            case 3:
                return Done(human);
            default:
                return false;
        }
    }

    static bool ScrStandChatting(Entity ent, int[] command)
    {
        var human = ent.human;
        ent.speed.InitSpeed();
        bool balloon = command[7] == 0;
        // command[5] is the stage of the talk: greeting, effect, farewell and end. command[3]
        // counts the steps within a stage.
        if (command[5] == 0)
        {
            command[5] = 1;
            if (balloon)
                human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(Greeting()), BalloonFrames, true);
            return false;
        }
        // With TalkSteps at 20, the counter lets the talk go on in the 21st step and is then set
        // back to 0.
        if (command[5] > 3 || ++command[3] <= TalkSteps)
            return false;
        command[3] = 0;
        if (command[5] == 3)
        {
            human.Off(FLAG_STAND_CHATTING);
            return Done(human);
        }
        // Decides what the talk brings: fondness if command[4] is 0, else a charm effect if
        // command[6] is 0. If neither holds, the talk goes straight on to the farewell.
        if (command[5] == 1 && (command[4] == 0 || command[6] == 0))
        {
            command[5] = 2;
            if (command[4] == 0)
            {
                World.world.CreateEffect(ent.position.x, 0, ent.position.z, EffectComponent.TYPE_FAVORABILITY, 0, AppData.RSRES_COM, 0, false, false, 40, 0, 0, 0, 0, ent, -1);
                // Raises just this person's fondness; the partner's own command has to do the same
                // for the other side.
                RaiseDearPoint(ent, World.world.GetEntitySafety(BitUtil.Join(command[1], command[2])), 1);
            }
            else
                QueueSystem.CreateTownEffect(ent.cell.xi, ent.cell.yi, QueueSystem.EFFECT_STATUS_POINT, 1, ent.parameter[Param.Charm].value + 1,
                    CharaData.PARAM_KEY_CHARM, 0, ent, null, false);
            return false;
        }
        command[5] = 3;
        if (balloon)
            human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_GREET_BYE), BalloonFrames, true);
        human.AddCommandAnimation(Farewell, 0, true);
        return false;
    }

    static long Greeting() => apdat_.GetTimeZone() switch
    {
        AppData.TIME_ZONE_EARLY_MORNING or AppData.TIME_ZONE_MORNING => FukidashiData.FLAG_GREET_MORNING,
        AppData.TIME_ZONE_NIGHT or AppData.TIME_ZONE_MIDNIGHT => FukidashiData.FLAG_GREET_NIGHT,
        _ => FukidashiData.FLAG_GREET_DAY_TIME,
    };

    static bool ScrLeave(Entity ent, int[] command)
    {
        var human = ent.human;
        // command[2] counts down from the total in command[3]. With both at 30, the first step has
        // 29 left and 1 elapsed.
        int left = --command[2];
        int elapsed = command[3] - left;
        ent.speed.InitSpeed();
        if (elapsed == 1)
        {
            if (command[4] != -1)
                World.world.CreateFukidashi(ent, FukidashiComponent.TYPE_HUMAN, command[4], 15, 0, -1, -1);
            ent.seb.id = ent.direction.dir + Farewell;
            ent.seb.ResetFrame();
            human.On(FLAG_ANIME_MOTION);
        }
        // The puff comes six steps before the point at which the countdown hides the person. A
        // departure that starts with 16 steps or fewer never reaches it.
        if (left == 16)
            World.world.CreateSebImage(ent.cell.xi, ent.cell.yi, AppData.RSRES_COM, SmokePuff, 0, -1, -1, 1, 9, true, false)
                .AddAnimation(1, 0, -1, true, false).position.SetOffset(0, 0, -32);
        // Hides the person when 10 steps are left or the farewell images have run through,
        // whichever comes first. Hide is called again in the steps that follow. Missing images
        // count as length 0, so hiding then starts in the first step.
        if (elapsed >= 1 && (left <= 10 || elapsed >= (SpritePart.FindSeb(apdat_.resChara_, Farewell)?.GetMaxFrame() ?? 0)))
            Hide(ent);
        if (left > 0)
            return false;
        human.Off(FLAG_ANIME_MOTION);
        human.myHouse = null;
        return Done(human);
    }
}
