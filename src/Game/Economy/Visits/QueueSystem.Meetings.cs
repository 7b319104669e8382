/*
 * Queues up what two people do when they meet, as commands on both of them, and creates the
 * effects of the meeting with start times to match. MeetExe places them face to face, goes through
 * four to six turns of talk, study or status, and then lets SayGoodbye send each of them off. The
 * effects are created at once although the commands are still to be worked off, so a running count
 * of frames, delay, passes through the turns and tells each effect how long to hold back.
 * DreamComeTrue also serves Visit, for a person who leaves a building.
 */
namespace Town;

/// <summary>Two people meet at a place made for it: they talk, learn from each other and may come closer.</summary>
public partial class QueueSystem
{
    const int TopicStatus = 0, TopicStudy = 1, TopicTalk = 3, Topics = 4;
    const int GainRate = 25;
    const int DreamGain = 5;
    const int DreamFrames = 60;

    /// <param name="human1">Who arrives.</param>
    /// <param name="human2">Who has been waiting.</param>
    public static void MeetExe(MapChipData mapChip, Entity human1, Entity human2)
    {
        var (h1, h2) = (human1.human, human2.human);
        // Random leaves out its upper bound, so there are 4, 5 or 6 turns and the four fixed
        // topics below always get their turn.
        int turns = 4 + AppData.Random(3);
        h1.AddCommandFlagOff(HumanSystem.FLAG_NOT_EXE_SCRIPT, false);
        h2.AddCommandFlagOff(HumanSystem.FLAG_NOT_EXE_SCRIPT, false);

        var building = MapSystem.GetMapChipBuild(human2.cell.xi, human2.cell.yi);
        var (facing, dx, dz) = FindRoom(building, human2.cell);
        var map = World.world.map!;
        // The newcomer stops 20 map units beside the one who waits, on the side that FindRoom
        // chose. With no room found both offsets are 0 and the two share a spot.
        h1.AddCommandMove(human2.cell.xi * map.stepX + 20 * dx, human2.cell.yi * map.stepZ + 20 * dz, 2, false);
        h1.AddCommandRotate(facing, false);
        h2.AddCommandRotate(Direction.Invert(facing), false);
        h2.AddCommandWait(10, 0, false);

        // Frames from now to the current turn. Each step that queues waits has to add to it, or
        // the later effects would show too early.
        int delay = 0;
        for (int turn = 0; turn < turns; turn++)
        {
            // Turns 0 to 3 are talk, status, talk, study. Later turns draw 0 to 3, where both 2
            // and 3 end in the default case, so talk comes up twice as often as either of the
            // others.
            switch (turn switch { 0 or 2 => TopicTalk, 1 => TopicStatus, 3 => TopicStudy, _ => AppData.Random(Topics) })
            {
                case TopicStudy:
                    if (Random.Hits(GainRate))
                        Study(mapChip, human1, human2, building, ref delay);
                    break;
                case TopicStatus:
                    if (Random.Hits(GainRate))
                        LearnFromEachOther(human1, human2, ref delay);
                    break;
                default:
                    bool first = Random.Rand(2) == 0;
                    (first ? h1 : h2).AddCommandFukidashi(
                        FukidashiData.GetRandomFukidashiId(first ? FukidashiData.FLAG_CHAT_SEND : FukidashiData.FLAG_CHAT_RCEV), BalloonFrames, false);
                    Wait(30);
                    delay += 30;
                    break;
            }
            // Feelings show once in a meeting, after the third turn, and only for two who could
            // marry.
            if (turn != 2 || !HumanSystem.EnableMarriage(human1, human2))
                continue;
            // Each effect carries the charm of the other person. The newcomer's is shifted by dx
            // and dz, to where he stands during the talk.
            CreateTownEffect(human1.cell.xi + dx, human1.cell.yi + dz, EFFECT_FAVORABILITY, Liking(human2), 0, 0, delay, human2, human1, false);
            CreateTownEffect(human2.cell.xi, human2.cell.yi, EFFECT_FAVORABILITY, Liking(human1), 0, 0, delay, human1, human2, false);
            Wait(50);
            delay += 50;
        }
        h1.AddCommandQueueRemove(false);
        h2.AddCommandQueueRemove(false);
        delay += 40;

        SayGoodbye(mapChip, building, human1, facing, delay);
        SayGoodbye(mapChip, building, human2, Direction.Invert(facing), delay);

        void Wait(int frames)
        {
            h1.AddCommandWait(frames, 0, false);
            h2.AddCommandWait(frames, 0, false);
        }
    }

    /// <summary>
    /// A charm of 120 gives 12 + 10 = 22; from 300 on the result stays at 40.
    /// </summary>
    static int Liking(Entity person) => Math.Min(person.parameter[Param.Charm].value / 10 + 10, 40);

    /// <summary>Where the other stands: beside the one who waits, along the front of the building.</summary>
    static (int Facing, int Dx, int Dz) FindRoom(Entity? building, CellComponent cell)
    {
        if (building is not { hasMapChip: true, hasMapChipRect: true })
            return (Direction.RIGHT, 0, 0);
        var rect = building.mapChipRect;
        // The two stand along the side with the entrance: in x when it faces up or down, in y
        // otherwise. For a building at xi 10 with width 3, someone waiting at 11 gets company at
        // 12, who looks left; at 12, the last column, the newcomer takes 11 and looks right.
        return MapSystem.GetEntranceDir(building) switch
        {
            Direction.UP or Direction.DOWN => cell.xi < rect.xi + rect.width - 1 ? (Direction.LEFT, 1, 0) : (Direction.RIGHT, -1, 0),
            Direction.RIGHT or Direction.LEFT => cell.yi < rect.yi + rect.height - 1 ? (Direction.UP, 0, 1) : (Direction.DOWN, 0, -1),
            _ => (Direction.RIGHT, 0, 0),
        };
    }

    /// <summary>
    /// Needs a map chip with building data. When the building offers no study points, nothing is
    /// queued and delay stays as it was.
    /// </summary>
    static void Study(MapChipData mapChip, Entity human1, Entity human2, Entity? building, ref int delay)
    {
        int kind = Visit.Draw(mapChip.getBuildingData()!.addPointStudy, 1);
        if (kind == -1)
            return;
        // People of the same job have less to tell each other: 1 point, against 1 or 2 for
        // different jobs.
        int amount = human1.parameter[Param.Job].value == human2.parameter[Param.Job].value ? 1 : 1 + AppData.Random(2);
        delay += 45;
        CreateTownEffect(human1.cell.xi, human1.cell.yi, EFFECT_STATUDY_POINT, amount, 0, kind, delay, human1, building, false);
        human1.human.AddCommandWait(60, 0, false);
        human2.human.AddCommandWait(60, 0, false);
    }

    /// <summary>
    /// The one with the lower value learns, and human2 does when both are equal. Without a
    /// parameter for the drawn key, or with the learner at the limit, the turn passes with no wait.
    /// </summary>
    static void LearnFromEachOther(Entity human1, Entity human2, ref int delay)
    {
        int key = AppData.Random(CharaData.PARAM_KEY_TALENT + 1);
        int gain = AppData.Random(2) + 1;
        int parameter = CharaData.ConvStatusKeyToParamKey(key);
        if (parameter == -1)
            return;
        var learner = human1.parameter[parameter].value < human2.parameter[parameter].value ? human1 : human2;
        if (!Raise(learner, learner.cell, key, gain, delay, null))
            return;
        human1.human.AddCommandWait(60, 0, false);
        human2.human.AddCommandWait(60, 0, false);
        delay += 60;
    }

    /// <summary>False when the status is at its limit.</summary>
    static bool Raise(Entity person, CellComponent at, int key, int gain, int wait, Entity? building)
    {
        // The status is read without and with the gain, and the effect gets the difference, which
        // can be less than the gain close to the limit.
        int before = HumanSystem.GetStatus(person, key, 0, true);
        int after = HumanSystem.GetStatus(person, key, gain, true);
        if (after == before)
            return false;
        CreateTownEffect(at.xi, at.yi, EFFECT_STATUS_POINT, after - before, after, key, wait, person, building, false);
        return true;
    }

    static void SayGoodbye(MapChipData mapChip, Entity? building, Entity person, int facing, int delay)
    {
        var human = person.human;
        // Tourists have no dreams to fulfil here, and without a building there is nowhere to show
        // the effects.
        if (!human.isTourism() && building != null && Visit.FindDream(human, mapChip.id))
        {
            human.AddCommandReturnOneStep(false);
            // DreamComeTrue adds the visit time itself, so it is taken off here and the effects
            // start when the talk is over.
            DreamComeTrue(building, person, delay - MapChipData.GetVisitTime(mapChip.id, mapChip.level_));
        }
        human.AddCommandReturnQueue(false);
        human.returnQueue = 1;
        person.direction.dir = facing;
        // With this type updateQueue neither serves the person nor counts down a chat, which would
        // queue a second return. The place in the line still counts as taken.
        person.queue.queueType_ = QUEUETYPE_ACTION;
    }

    /// <summary>A resident has reached a place that it dreamt of, and grows by it.</summary>
    public static void DreamComeTrue(Entity buil, Entity hum, int addWait)
    {
        hum.human.AddCommandFukidashi(FukidashiData.ID_YUME, BalloonFrames, false);
        var chip = buil.mapChip.GetData();
        // Only a status that rises takes up time. With addWait 40 and a visit time of 100 the
        // first effect starts at 140 and the next at 200, however many full statuses lie between
        // them.
        int delay = addWait + MapChipData.GetVisitTime(chip.id, chip.level_);
        for (int key = CharaData.PARAM_KEY_STAMINA; key <= CharaData.PARAM_KEY_TALENT; key++)
        {
            if (!Raise(hum, buil.cell, key, DreamGain, delay, buil))
                continue;
            hum.human.AddCommandMotion(HumanSystem.MOTION_TYPE_ENJOY, DreamFrames, false);
            delay += DreamFrames;
        }
    }
}
