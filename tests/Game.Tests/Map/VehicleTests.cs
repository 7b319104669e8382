namespace Town.Tests;

/// <summary>Trains stop at the station once; vehicles leave when their ride is over.</summary>
public sealed class VehicleTests : IDisposable
{
    readonly TownGround town_ = new(Enumerable.Repeat("......", 90).ToArray());

    public void Dispose() => town_.Dispose();

    static List<Entity> Cars() => [.. World.world.GetSubSet(Filter.And(ComponentType.Train)).entities];

    static void Step(IUpdateSystem system)
    {
        system.Update(0);
        foreach (var entity in World.world.GetSubSet(Filter.And(ComponentType.Speed, ComponentType.Cell)).entities)
        {
            entity.position.x += entity.speed.vx;
            entity.position.z += entity.speed.vz;
            (entity.cell.xi, entity.cell.yi) = ((int)MathF.Floor(entity.position.x / 24), (int)MathF.Floor(entity.position.z / 24));
        }
    }

    [Fact]
    public void TrainsStopAtTheStationAndLeaveTheTown()
    {
        Town.Data.mapChipData[TrainSystem.STATION_DATA_ID] = new() { id_ = TrainSystem.STATION_DATA_ID, type = MapChipData.TYPE_BUILDING };
        var system = new TrainSystem();
        system.Init(World.world);
        Step(system);
        Assert.Empty(Cars());

        var station = town_.Place(TrainSystem.STATION_DATA_ID, 0, 40, 2, 3);
        system.Init(World.world);
        World.world.Send(EventType.PlaceMapChips, new List<Entity> { station });
        Step(system);
        var cars = Cars();
        Assert.Equal(6, cars.Count);

        var stops = cars.ToDictionary(car => car, _ => 0);
        var seen = new HashSet<Entity>();
        for (int i = 1; i < TrainSystem.TRAIN_RESPAWN_INTERVAL_FRAME && Cars().Count > 0; i++)
        {
            var moving = Cars().FindAll(car => car.speed.vz != 0);
            Step(system);
            foreach (var car in moving)
                if (car.IsAlive() && car.speed.vz == 0)
                {
                    stops[car]++;
                    Assert.InRange(car.position.z, 38 * 24, 45 * 24);
                }
            seen.UnionWith(Cars().FindAll(car => !car.hasInvisible));
        }
        Assert.All(stops.Values, count => Assert.Equal(1, count));
        Assert.Equal(6, seen.Count);
    }

    [Theory]
    [InlineData(VehicleData.MOVE_TYPE_GROUND_ALL, 1, 0)]
    [InlineData(VehicleData.MOVE_TYPE_SKY_ROAD, 1, 72)]
    public void ARideEndsWhereItsRouteEnds(int moveType, int points, int liftSteps)
    {
        Town.Data.vehicleData = RuleState.Rows(new VehicleData { moveType = moveType, speed = 100 });
        var rider = World.world.CreateEntity(0, false).AddPosition(48, 0, 48, null).AddCell(2, 2, null, null).AddDirection(Direction.DOWN).AddHuman(0, [0], [0], [0], [0], null);
        var vehicle = World.world.CreateVehicle([.. Enumerable.Repeat(new[] { 0, 48, 72 }, points)], 0, rider).RemoveModifyAnimation();
        (vehicle.vehicle.getOnHuman, vehicle.vehicle.getOnPosition) = (rider.human, rider.position);
        (rider.human.vehicle, rider.human.state) = (vehicle, HumanSystem.STATE_VEHICLE);
        var system = new VehicleSystem();
        system.Init(World.world);

        int steps = 0;
        while (!vehicle.hasModifyAnimation && steps < 200)
        {
            Step(system);
            steps++;
        }
        Assert.Equal(12 + liftSteps, steps);
        Assert.Equal((48f, 70f, 0f), (vehicle.position.x, vehicle.position.z, vehicle.speed.vz));
        Assert.Equal([HumanSystem.SCR_FLAG_OFF, HumanSystem.SCR_OFF_VEHICLE], rider.human.scripts!.Select(command => command[0]));
        Step(system);
        Assert.Equal(2, rider.human.scripts!.Count);
    }
}
