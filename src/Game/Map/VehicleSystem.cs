/*
 * Takes each vehicle through its states: on, up if it flies, move, down if it flew, and off.
 * IsDone makes one step with the help of Lift and Drive and tells whether the vehicle must go.
 * Update collects those and calls SendAway only after the walk over the subset, since that adds a
 * component. The rider is carried along by Seat and gets off by commands from SendAway.
 */
namespace Town;

/// <summary>Drives the vehicles of persons along their routes and sends them away at the end.</summary>
public sealed class VehicleSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    const int LiftSteps = 35;
    const int FlyingHeight = 40;
    const int TopSpeed = 500;
    const int RidingFlag = 0x10000;
    const int ShrinkDelay = 10;
    const int ShrinkSteps = 20;
    const int Centred = 66;

    readonly List<Entity> arrived_ = [];
    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.Vehicle, ComponentType.Position, ComponentType.Speed));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    /// <summary>A vehicle whose rider was not restored is of no use.</summary>
    public override void OnDeserialized()
    {
        base.OnDeserialized();
        // Destroying may change the subset's list, hence the copy.
        foreach (var entity in world.GetSubSet(Filter.And(ComponentType.Vehicle)).entities.ToArray())
            if (entity.vehicle.getOnHuman == null)
                world.DestroyEntity(entity);
    }

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
            if (IsDone(entity))
                arrived_.Add(entity);
        foreach (var entity in arrived_)
            SendAway(entity);
        arrived_.Clear();
    }

    /// <summary>One step of a vehicle; true when it must go.</summary>
    static bool IsDone(Entity entity)
    {
        var vehicle = entity.vehicle;
        // SendAway starts such an animation, so a vehicle that is already shrinking is not
        // collected a second time.
        bool changing = entity.hasModifyAnimation;
        if (vehicle.getOnHuman == null)
            return !changing;
        // The rider's state says that it rides, yet it holds no living vehicle: this one has lost
        // its purpose.
        if (vehicle.rider is { } rider && rider.IsAlive() && rider.human is { state: HumanSystem.STATE_VEHICLE } human && human.vehicle.IsNullOrDestroyed())
            return !changing;

        int moveType = vehicle.data.moveType;
        // A vehicle leaves its first state only when its animation has ended and the human has
        // finished getting on.
        bool stands = changing || vehicle.getOnHuman.state == HumanSystem.STATE_ON_OFF_VEHICLE;
        if (!stands && vehicle.state == VehicleComponent.STATE_VEHICLE_ON)
            vehicle.state = moveType == VehicleData.MOVE_TYPE_SKY_ROAD ? VehicleComponent.STATE_VEHICLE_UP : VehicleComponent.STATE_VEHICLE_MOVE;
        if (stands || vehicle.state is VehicleComponent.STATE_VEHICLE_ON or VehicleComponent.STATE_VEHICLE_OFF)
        {
            entity.seb.ResetFrame();
            entity.animation.AnimationStop();
        }
        else
            entity.animation.AnimationPlay();

        switch (vehicle.state)
        {
            case VehicleComponent.STATE_VEHICLE_UP:
                if (Lift(entity, 0, -FlyingHeight))
                    vehicle.state = VehicleComponent.STATE_VEHICLE_MOVE;
                return false;
            case VehicleComponent.STATE_VEHICLE_DOWN:
                if (!Lift(entity, -FlyingHeight, 0))
                    return false;
                // Only landing ends the trip of a flying vehicle; Drive returns false for it.
                vehicle.state = VehicleComponent.STATE_VEHICLE_OFF;
                return true;
            case VehicleComponent.STATE_VEHICLE_MOVE:
                return Drive(entity, moveType);
            default:
                return false;
        }
    }

    /// <summary>True when the vehicle is up, or down again.</summary>
    static bool Lift(Entity entity, int from, int to)
    {
        // Takes 36 calls, as frames 0 to 35 are all drawn and the last one gives exactly the end
        // height. The frame then returns to 0, because the descent uses the same counter as the
        // climb.
        var vehicle = entity.vehicle;
        entity.position.drawOffsetZ = Easing.CubicInOut(from, to, LiftSteps, vehicle.frame);
        if (++vehicle.frame <= LiftSteps)
            return false;
        vehicle.frame = 0;
        return true;
    }

    /// <summary>True when the route of a vehicle on the ground ends.</summary>
    static bool Drive(Entity entity, int moveType)
    {
        var vehicle = entity.vehicle;
        var route = vehicle.scrMoveList;
        // An empty route counts as arrived. Until the next point is reached, the rider is moved
        // along in every step.
        if (route.Count > 0 && !MoveSystem.MoveBase(entity, route[0][1], route[0][2], GetStep(entity, moveType)))
        {
            Seat(entity);
            return false;
        }
        if (route.Count > 0)
            route.RemoveAt(0);
        // Without this the last speed would stay on a vehicle that has nowhere left to go.
        if (route.Count == 0)
            entity.speed.vx = entity.speed.vz = 0;
        if (moveType == VehicleData.MOVE_TYPE_SKY_ROAD)
            vehicle.state = VehicleComponent.STATE_VEHICLE_DOWN;
        else if (route.Count == 0)
            return true;
        Seat(entity);
        return false;
    }

    /// <summary>
    /// Speeds are percentages: the vehicle's own, plus that of the ground for the two ground types,
    /// plus the special effect, capped at 500 before the game's speed is applied. The result is an
    /// even number of at least 2: 350 with a move speed of 2 gives 7, halved and rounded down 3, so
    /// 6.
    /// </summary>
    static float GetStep(Entity entity, int moveType)
    {
        int speed = entity.vehicle.data.speed;
        if (moveType is VehicleData.MOVE_TYPE_GROUND_ROAD_WAY or VehicleData.MOVE_TYPE_GROUND_ALL && MapSystem.GetMapChipBuild(entity.cell.xi, entity.cell.yi)?.mapChip is { } ground)
            speed += ground.data.moveSpeed;
        speed = Math.Min(speed + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_MOVE_SPEED), TopSpeed);
        return Math.Max(2, 2 * MathF.Floor(speed * MoveSystem.GetMoveSpeed() / 100 * 0.5f));
    }

    static void Seat(Entity entity)
    {
        var vehicle = entity.vehicle;
        // Works the direction out from the present speed, so the seat does not depend on whether
        // RotateSystem has already stored it.
        if (vehicle.rider.IsAlive())
            HumanSystem.CorrectionVehiclePos(vehicle.rider, vehicle.dataId, RotateSystem.Look(entity.speed.vx, entity.speed.vz, entity.direction.dir));
    }

    static void SendAway(Entity entity)
    {
        entity.AddModifyAnimation(ModifyAnimationComponent.Type.Shrink, 0, 0, 0, 1, 1, 0, -ShrinkDelay, ShrinkSteps, Centred, true);
        entity.speed.InitSpeed();
        var vehicle = entity.vehicle;
        vehicle.state = VehicleComponent.STATE_VEHICLE_OFF;
        // Without a living rider, a seat and a human, only the vehicle itself is dealt with.
        if (!vehicle.rider.IsAlive() || vehicle is not { getOnPosition: { } seat, getOnHuman: { } human })
            return;
        // Takes back the shift that sitting in the vehicle gave the human's position.
        seat.SetOffset(0, 0, 0);
        human.AddCommandOffVehicle(true);
        human.AddCommandFlagOff(RidingFlag, true);
    }
}
