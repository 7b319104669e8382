/*
 * Sets speeds or gives walking commands to entities with a RandomWalk component; it moves nothing
 * itself. Monsters and idle humans act on every 20th update, counted by frame_ for all of them
 * together. The rest go through Wander in each update and wait by their own walk.frame.
 */
namespace Town;

/// <summary>Lets pets, animals and idle persons wander.</summary>
public partial class RandomWalkSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    const float WalkSpeed = 2.23f;
    const int Interval = 20;
    const int Reach = 10;

    Subset subset_ = null!;
    MapComponent map_ = null!;
    int frame_;

    public void Init(World world)
    {
        map_ = world.map!;
        subset_ = world.GetSubSet(Filter.And(ComponentType.RandomWalk, ComponentType.Speed, ComponentType.Direction, ComponentType.Seb)
            .Nor(ComponentType.Resident, ComponentType.AI));
        frame_ = 0;
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        frame_++;
        bool acts = frame_ % Interval == 0;
        foreach (var entity in subset_.entities)
        {
            var walk = entity.randomWalk;
            if (entity.hasMonster)
            {
                if (!acts)
                    continue;
                // Step can return 0, so a monster may also stand until its next turn.
                Turn(entity.speed, Lib.Hits(50), Step());
            }
            else if (entity.human is { state: 0, scripts: null or { Count: 0 } } human)
            {
                if (!acts)
                    continue;
                // The goal lies up to 10 cells away on each axis; clamping keeps it on the map, so
                // near a border the border cells come up more often.
                int xi = Math.Clamp(entity.cell.xi + AppData.Random(2 * Reach + 1) - Reach, 0, map_.width - 1);
                int yi = Math.Clamp(entity.cell.yi + AppData.Random(2 * Reach + 1) - Reach, 0, map_.height - 1);
                human.AddCommandMoveRoute(xi * map_.stepX, yi * map_.stepZ, -1, false);
            }
            else
                Wander(entity, walk);
            walk.frame++;
        }
    }

    void Wander(Entity entity, RandomWalkComponent walk)
    {
        var speed = entity.speed;
        // The wait is drawn anew in each call, so it tends to end early: an intervalMax of 100
        // gives 51 to 100, and a turn can come from frame 52 on. Zero or less skips the draw, as
        // there is nothing to halve.
        int interval = walk.intervalMax > 0 ? walk.intervalMax - AppData.Random(walk.intervalMax / 2) : walk.intervalMax;
        if (interval < walk.frame)
        {
            Turn(speed, Lib.Hits(50), walk.stop ? Step() : Lib.Hits(50) ? WalkSpeed : -WalkSpeed);
            walk.frame = 0;
        }
        if (entity.cell is not { } cell)
            return;
        // The last border that was crossed counts.
        if (cell.xi >= map_.width)
            Return(true, -WalkSpeed);
        if (cell.xi < 1)
            Return(true, WalkSpeed);
        if (cell.yi >= map_.height)
            Return(false, -WalkSpeed);
        if (cell.yi < 1)
            Return(false, WalkSpeed);

        // Restarting the wait keeps the next random turn from sending the entity straight back
        // over the border.
        void Return(bool alongX, float way)
        {
            Turn(speed, alongX, way);
            walk.frame = 0;
        }
    }

    static float Step() => (AppData.Random(3) - 1) * WalkSpeed;

    /// <summary>
    /// Clears the other axis, so these walks are never diagonal.
    /// </summary>
    static void Turn(SpeedComponent speed, bool alongX, float way)
    {
        speed.vx = alongX ? way : 0;
        speed.vz = alongX ? 0 : way;
    }
}
