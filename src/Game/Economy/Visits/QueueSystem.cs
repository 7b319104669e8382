namespace Town;

/// <summary>Lines people up at the entrances of buildings and serves the first of each line.</summary>
public partial class QueueSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    public const int QUEUETYPE_HOME = 0;
    public const int QUEUETYPE_WAIT_TRAIN = 1;
    public const int QUEUETYPE_VISIT = 2;
    public const int QUEUETYPE_ELEVATOR = 3;
    public const int QUEUETYPE_ACTION = 4;
    public const int QUEUETYPE_CHAT = 5;

    public const int TARGETTYPE_MODEL = 0;
    public const int TARGETTYPE_POINT = 1;

    /// <summary>How many visits a member of a net town's event makes at most.</summary>
    public const int NET_TOWN_BT_ACTION_MAX = 8;

    const int PlaceDistance = 9;
    const int LastSpot = 3;
    const int ChatterEvery = 20, ChatterRate = 20;
    const int BalloonFrames = 20;

    static readonly LiveSet subset_ = new(Filter.And(ComponentType.Queue));

    readonly QueueLines lines_ = new();
    readonly List<Entity> removingEntities_ = [];
    readonly int[] getOrderPosition_tmp = new int[3];
    int frame_;

    /// <summary>Searching ways takes time: one person of a step looks for its next goal, the others wait at their entrances.</summary>
    bool someoneSearchedBuildingsInSameFrame_;

    public void Init(World world) => removingEntities_.Clear();

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        someoneSearchedBuildingsInSameFrame_ = false;
        lines_.Gather(subset_.Entities, World.world.map!);
        for (int i = 0; i < lines_.Count; i++)
            if (lines_[i] is var person && person.IsAlive() && person.hasQueue)
                updateQueue(person);
        foreach (var person in removingEntities_)
            if (person.IsAlive() && person.hasQueue)
                person.RemoveQueue();
        removingEntities_.Clear();
        frame_ = (frame_ + 1) % int.MaxValue;
    }

    /// <summary>A step of a person in line. True when it was served, or has just come to a full line.</summary>
    public bool updateQueue(Entity ent)
    {
        var queue = ent.queue;
        var human = ent.human;
        var (building, kind, _, _) = MapSystem.GetStanding(World.world.map!, queue.queueXi_, queue.queueYi_);
        if (building == null || kind == -1 || kind != queue.queueModelId_)
        {
            // Once is enough for who cannot act on it at once.
            if (human.scripts is not [.., [HumanSystem.SCR_RETURN_QUEUE, ..]])
                human.AddCommandReturnQueue(false);
            return false;
        }
        if (queue.queueIndex_ == -1)
        {
            queue.queueIndex_ = GetLastQueueIndex(queue.queueXi_, queue.queueYi_, queue.queueType_) + 1;
            int limit = building.mapChip.data.maxQueue_;
            if (limit == 0 || limit != -1 && queue.queueIndex_ >= limit)
                return true;
        }
        if (queue.queueType_ == QUEUETYPE_CHAT)
        {
            if (--queue.queueWiatFrame_ == 0)
            {
                human.AddCommandFlagOff(HumanSystem.FLAG_NOT_EXE_SCRIPT, true);
                human.AddCommandReturnQueue(true);
            }
            return false;
        }
        if (queue.queueType_ != QUEUETYPE_VISIT)
            return false;

        int side = MapSystem.GetEntranceDir(building);
        queue.queueDirection_ = side != -1 ? side : Direction.RIGHT;
        int[] spot = GetOrderPosition(ent, queue.queueXi_, queue.queueYi_, queue.queueDirection_, queue.queueIndex_);
        if (MoveSystem.Move(ent, spot[0], spot[1], -1) && Stand(ent, queue))
            return true;
        if (frame_ % ChatterEvery == 0 && Random.Hits(ChatterRate))
            human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_QUEUE_WAITING), BalloonFrames, true);
        return false;
    }

    /// <summary>A person at its place: the first is served, the others move up or lose their patience.</summary>
    bool Stand(Entity ent, QueueComponent queue)
    {
        ent.speed.vx = ent.speed.vz = 0;
        queue.queueing_ = true;
        if (ent.hasModifyAnimation)
            ent.RemoveModifyAnimation();
        if (queue.queueIndex_ <= 0)
            return !someoneSearchedBuildingsInSameFrame_ && OnArrivedAtQueue(ent);

        ent.direction.dir = Direction.Invert(queue.queueDirection_);
        if (!IsTaken(queue, queue.queueIndex_ - 1))
            MoveUp(queue);
        else if (--queue.queueWiatFrame_ <= 0)
        {
            ent.human.AddCommandFlagOff(HumanSystem.FLAG_NOT_EXE_SCRIPT, true);
            ent.human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_QUEUE), BalloonFrames, true);
            ent.human.AddCommandReturnQueue(true);
        }
        return false;
    }

    static bool IsInLine(QueueComponent queue, int xi, int yi) =>
        queue.queueType_ is not (-1 or QUEUETYPE_CHAT) && queue.queueXi_ == xi && queue.queueYi_ == yi;

    bool IsTaken(QueueComponent queue, int place)
    {
        for (int i = lines_.First(queue.queueXi_, queue.queueYi_); i != -1; i = lines_.Next(i))
            if (lines_[i].queue is { } other && other != queue && other.queueIndex_ == place && IsInLine(other, queue.queueXi_, queue.queueYi_))
                return true;
        return false;
    }

    void MoveUp(QueueComponent queue)
    {
        for (int i = lines_.First(queue.queueXi_, queue.queueYi_); i != -1; i = lines_.Next(i))
            if (lines_[i].queue is { } other && other != queue && other.queueIndex_ > queue.queueIndex_ && IsInLine(other, queue.queueXi_, queue.queueYi_))
                other.queueIndex_--;
        queue.queueIndex_--;
    }

    /// <summary>The last place taken in the line at a cell, −1 for none.</summary>
    public int GetLastQueueIndex(int xi, int yi, int type)
    {
        int last = -1;
        foreach (var person in subset_.Entities)
            if (person.queue is { } queue && queue.queueXi_ == xi && queue.queueYi_ == yi && xi != -1 && queue.queueType_ != QUEUETYPE_CHAT)
                last = Math.Max(last, queue.queueIndex_);
        return last;
    }

    /// <summary>Where a place of a line lies on the map, and its direction. The array is the same for every call.</summary>
    public int[] GetOrderPosition(Entity ent, int xi, int yi, int dir, int index)
    {
        var map = World.world.map!;
        int away = PlaceDistance * Math.Clamp(index, 0, LastSpot);
        var step = dir is >= 0 and < Direction.END ? Direction.OFFSETS[dir] : null;
        getOrderPosition_tmp[0] = xi * map.stepX + away * (step?.x ?? 0);
        getOrderPosition_tmp[1] = yi * map.stepZ + away * (step?.y ?? 0);
        getOrderPosition_tmp[2] = dir;
        return getOrderPosition_tmp;
    }
}
