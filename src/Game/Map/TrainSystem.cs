/*
 * Creates, drives and removes the cars of the trains once a station is known from Init or from a
 * placement event. Each car is an entity of its own with its own state: it runs, brakes, stops,
 * speeds up and leaves at the far edge. No car looks at another; they stay in line because each
 * aims at a stop shifted by its index. Update drives a car, then shows or hides it, then tests
 * whether it has left.
 */
namespace Town;

/// <summary>Runs two trains along the edge of the map while there is a station. They stop there once.</summary>
public sealed class TrainSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    /// <summary>
    /// Counts the cars of one train: with two entries in respawnParams_ each round adds six
    /// entities.
    /// </summary>
    public const int TRAINS_NUM = 3;
    public const int TRAIN_SPEED = 6;
    public const float TRAIN_ACCEL = 0.05f;
    public const float TRAIN_DECEL = 0.06f;
    public const int TRAIN_RESPAWN_INTERVAL_FRAME = 400;
    public const int STATION_DATA_ID = 134;

    const int CarDistance = 25;
    const int Height = 35;
    /// <summary>
    /// Fits the speed and the braking: from 6 down by 0.06 takes about 100 steps at a mean speed of
    /// 3, which makes 300. Change one of them and cars stop away from their mark.
    /// </summary>
    const int BrakingDistance = 300;
    const int StopSteps = 60;
    const int DayImage = 27;
    const int NightImage = 28;

    readonly List<Entity> trains_ = [];

    /// <summary>Where trains come from: cell and direction.</summary>
    (int Xi, int Yi, int Dir)[] respawnParams_ = [];

    MapComponent map_ = null!;

    /// <summary>First row and number of rows. It outlives the station.</summary>
    (int Yi, int Height)? stationRect_;

    int loopCounter_;

    public void Init(World world)
    {
        map_ = world.map!;
        // The first Update raises this to 0, so with a station in place trains come at once.
        loopCounter_ = -1;
        // Works on a copy, because destroying cars may change the list of the subset.
        foreach (var car in world.GetSubSet(Filter.And(ComponentType.Train)).entities.ToArray())
            world.DestroyEntity(car);
        trains_.Clear();
        respawnParams_ = [(1, 0, Direction.DOWN), (0, map_.height - 1, Direction.UP)];
        stationRect_ = null;
        // Only the first station found counts; one placed later replaces its rows.
        foreach (var building in BuildingSystem.GetBuildingList())
            if (building.mapChip.dataId == STATION_DATA_ID)
            {
                stationRect_ = (building.mapChipRect.yi, building.mapChipRect.height);
                break;
            }
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, OnPlaceMapChips);
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    void OnPlaceMapChips(List<Entity> entities)
    {
        foreach (var entity in entities)
            if (entity is { hasMapChip: true, hasMapChipRect: true } && entity.mapChip.dataId == STATION_DATA_ID)
            {
                stationRect_ = (entity.mapChipRect.yi, entity.mapChipRect.height);
                return;
            }
    }

    public void Update(int frameCount)
    {
        // The count goes on without a station, so after the first one is placed trains wait for
        // the next multiple of 400. The remainder brings it back to 0 before it can overflow.
        loopCounter_ = (loopCounter_ + 1) % int.MaxValue;
        if (stationRect_ is not { } station)
            return;
        if (loopCounter_ % TRAIN_RESPAWN_INTERVAL_FRAME == 0)
            foreach (var (xi, yi, dir) in respawnParams_)
                AddTrain(xi, yi, dir);

        bool night = apdat_.IsNight() && apdat_.GetSysSaveI(AppData.SYSSAVEI_DRAW_NIGHT) == 0;
        for (int i = 0; i < trains_.Count; i++)
        {
            var car = trains_[i];
            Run(car, station);
            car.image.texId = night ? NightImage : DayImage;
            Show(car);
            bool gone = car.direction.dir == Direction.DOWN ? car.cell.yi >= map_.height - 1 : car.cell.yi < 1;
            if (!gone)
                continue;
            world.DestroyEntity(car);
            // Stepping back makes the loop visit the car that has moved into the freed place.
            trains_.RemoveAt(i--);
        }
    }

    void AddTrain(int xi, int yi, int dir)
    {
        for (int i = 0; i < TRAINS_NUM; i++)
        {
            // Puts later cars further back against the way of travel: going up, with an offset of
            // −1, car 2 starts 50 further down. They begin hidden until Show finds rails or the
            // station under them.
            int behind = -i * CarDistance * Direction.OFFSETS[dir].y;
            trains_.Add(world.CreateTrain(xi * map_.stepX, Height, yi * map_.stepZ + behind, dir, TRAIN_SPEED, i).AddInvisible());
        }
    }

    void Run(Entity car, (int Yi, int Height) station)
    {
        var train = car.train;
        var speed = car.speed;
        int way = Direction.OFFSETS[car.direction.dir].y;
        switch (train.state)
        {
            case TrainComponent.STATE_RUN:
                // The first car halts at the station's last row when going down and at its first
                // row when going up.
                int stop = way > 0 ? station.Yi + station.Height - 1 : station.Yi;
                // Car 2 has its mark 50 behind that of car 0, so all cars of a train begin to
                // brake at about the same time and keep their distance.
                if (Math.Abs(stop * map_.stepZ - way * CarDistance * train.index - car.position.z) <= BrakingDistance)
                    train.state = TrainComponent.STATE_SPEED_DOWN;
                break;
            case TrainComponent.STATE_SPEED_DOWN:
                train.frame++;
                // The fade of each car lags 7 steps behind the one ahead: its time reaches 0 at
                // steps 40, 47 and 54.
                car.color.a = Graph.Easing(255, 0, 10, train.frame - 7 * train.index - 40, 80);
                speed.vz -= way * TRAIN_DECEL;
                // Multiplied by the way, the speed is positive while the car still rolls forward,
                // whichever direction that is. The last step may overshoot, so the speed is then
                // set to exactly 0.
                if (speed.vz * way > 0)
                    break;
                speed.vz = 0;
                (train.state, train.frame) = (TrainComponent.STATE_STOP, 0);
                break;
            case TrainComponent.STATE_STOP:
                if (++train.frame > StopSteps)
                    (train.state, train.frame) = (TrainComponent.STATE_SPEED_UP, 0);
                break;
            case TrainComponent.STATE_SPEED_UP:
                train.frame++;
                car.color.a = Graph.Easing(0, 255, 20, train.frame - 15 * train.index - 20, 80);
                // The limits have both signs because trains going up have a negative speed.
                speed.vz = Math.Clamp(speed.vz + way * TRAIN_ACCEL, -TRAIN_SPEED, TRAIN_SPEED);
                break;
        }
    }

    /// <summary>Trains are seen on the rails and in the station only.</summary>
    static void Show(Entity car)
    {
        bool visible = MapSystem.GetMapChipBuild(car.cell.xi, car.cell.yi)?.mapChip is { } chip
            && (chip.dataId == STATION_DATA_ID || chip.data.type == MapChipData.TYPE_RAILROAD);
        if (visible && car.hasInvisible)
            car.RemoveInvisible();
        else if (!visible && !car.hasInvisible)
            car.AddInvisible();
    }
}
