/*
 * Takes a person through a trip by vehicle. LotteryVehicle reserves at most one road vehicle and
 * one of another kind when a way is planned, with -1 for none. After a finished move, Board checks
 * whether the reserved one can be used here and hands steps from the person's script to a new
 * vehicle. ScrOnVehicle and ScrOffVehicle then play the boarding through OnOffVehicle, and in
 * between FLAG_NOT_EXE_SCRIPT holds back the rest of the script.
 */
namespace Town;

/// <summary>The vehicles of residents: which one is taken, getting on and off, and the seat.</summary>
public partial class HumanSystem
{
    const float VEHICLE_ON_SPEED = 0.4f;
    const int BoardingSteps = 24;
    const int BoardingWait = 30;

    /// <summary>
    /// Both lists are shared working space. LotteryVehicle fills them and Draw empties them, so
    /// both draws must take place or vehicles would leak into the next person's lottery.
    /// </summary>
    static readonly List<int> anyVehicleList_ = [];
    static readonly List<int> roadVehicleList_ = [];

    /// <summary>Draws the vehicles for a trip; walking is always as likely as each of them.</summary>
    public static void LotteryVehicle(Entity ent, int movelength)
    {
        var human = ent.human;
        // Reset first, so that the early return below also leaves no vehicle from an earlier trip.
        human.reserveAnyVehicle = human.reserveRoadVehicle = -1;
        // Comparing with true also turns away a missing event or missing settings.
        if (TownView.IsNetMode() && NetTownSystem.nowEvent?.GetEventSetting()?.Check(EventMapSettingData.FLAG_ENABLE_VEHICLE) != true)
            return;
        foreach (int id in human.haveVehicle)
            if (movelength >= Data.vehicleData[id].condArea)
                (Data.vehicleData[id].moveType == VehicleData.MOVE_TYPE_GROUND_ROAD_WAY ? roadVehicleList_ : anyVehicleList_).Add(id);
        human.reserveRoadVehicle = Draw(roadVehicleList_);
        human.reserveAnyVehicle = Draw(anyVehicleList_);
    }

    static int Draw(List<int> vehicles)
    {
        if (vehicles.Count == 0)
            return -1;
        // One number more than there are vehicles stands for walking. With two vehicles, 0 and 1
        // pick one and 2 means on foot.
        int i = AppData.Random(vehicles.Count + 1);
        int drawn = i < vehicles.Count ? vehicles[i] : -1;
        vehicles.Clear();
        return drawn;
    }

    /// <summary>Lets a walker take the vehicle of this trip as soon as both stand where it can go.</summary>
    void Board(Entity ent)
    {
        var human = ent.human;
        // If both kinds were drawn, the road vehicle goes first.
        bool road = human.reserveRoadVehicle != -1;
        int id = road ? human.reserveRoadVehicle : human.reserveAnyVehicle;
        // A road vehicle needs a road way under the person; for the others any road will do.
        if (id == -1 || MapSystem.GetMapChipBuild(ent.cell.xi, ent.cell.yi) is not { hasMapChip: true, mapChip.data: { IsRoad: true } ground } || road && !ground.IsRoadWay)
            return;
        int moveType = Data.vehicleData[id].moveType;
        // A road vehicle takes the unbroken run of road way ahead. The other kinds count all
        // matching steps and take one fewer, so a count of 8 hands over 7.
        int steps = road ? CountSteps(human, static type => type == MapChipData.TYPE_ROAD_WAY, true)
            : moveType == VehicleData.MOVE_TYPE_SKY_ROAD ? CountSteps(human, static type => type != MapChipData.TYPE_BUILDING, false) - 1
            : CountSteps(human, static type => type is MapChipData.TYPE_FLOOR or MapChipData.TYPE_ROAD or MapChipData.TYPE_ROAD_WAY, false) - 1;
        if (steps < 1)
            return;
        // The step arrays now belong to the vehicle's route, so they are taken off without Done
        // and do not go to the pool here.
        var route = human.scripts.GetRange(0, steps);
        human.scripts.RemoveRange(0, steps);
        // A sky vehicle keeps just the last of the steps and so heads straight for it.
        if (moveType == VehicleData.MOVE_TYPE_SKY_ROAD)
            route.RemoveRange(0, steps - 1);
        StopWalking(ent);
        human.vehicleId = id;
        human.vehicle = World.world.CreateVehicle(route, id, ent);
        ent.position.parent = ent.speed.parent = human.vehicle;
        // Each of these goes to the front, so they run in reverse: words, rest, getting on, and
        // last the flag that stops the script for the ride.
        human.AddCommandFlagOn(FLAG_NOT_EXE_SCRIPT, true);
        human.AddCommandOnVehicle(true);
        human.AddCommandWait(BoardingWait, 1, true);
        human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_GET_ON_VEHICLE), BalloonFrames, true);
    }

    /// <summary>How many of the next steps lead over ground of some types. The last command is never one of them.</summary>
    /// <param name="unbroken">Other ground ends the count.</param>
    int CountSteps(HumanComponent human, Predicate<int> goes, bool unbroken)
    {
        int count = 0;
        // Ends at the first command that is no move or at a cell without a map chip, whatever
        // unbroken says.
        for (int i = 0; i < human.scripts.Count - 1 && human.scripts[i] is [SCR_MOVE, var x, var z, ..]; i++)
            if (MapSystem.GetMapChipBuild(x / map_.stepX, z / map_.stepZ) is not { hasMapChip: true } chip)
                break;
            else if (goes(chip.mapChip.data.type))
                count++;
            else if (unbroken)
                break;
        return count;
    }

    bool ScrOnVehicle(Entity ent, int[] command)
    {
        ent.human.state = STATE_ON_OFF_VEHICLE;
        return OnOffVehicle(ent, command, 0);
    }

    bool ScrOffVehicle(Entity ent, int[] command)
    {
        // Position and speed keep their parent until the last step of OnOffVehicle, so the offsets
        // stay relative to the vehicle meanwhile.
        ent.human.vehicle = null;
        ent.human.state = STATE_ON_OFF_VEHICLE;
        return OnOffVehicle(ent, command, 1);
    }

    /// <summary>A step of getting on (0) or off (1).</summary>
    public bool OnOffVehicle(Entity ent, int[] scr, int type)
    {
        var human = ent.human;
        var data = Data.vehicleData[human.vehicleId];
        // The progress is kept in the command, so it must start at 0 for the full 24 steps.
        int step = ++scr[1];
        bool left = ent.direction.dir is Direction.UP or Direction.LEFT;
        // The comparison with half the steps is made first, then matched with left. The person
        // sways 12 steps to one side, about 4.8 in all, and 12 back; facing up or left starts in
        // the positive direction.
        ent.position.drawOffsetX += left == step <= BoardingSteps / 2 ? VEHICLE_ON_SPEED : -VEHICLE_ON_SPEED;
        ent.position.drawOffsetZ = type == 0
            ? Graph.Easing(0f, -data.posY, BoardingSteps, step, -100)
            : Graph.Easing((float)-data.posY, 0, BoardingSteps, step, 100);
        if (step < BoardingSteps)
            return false;
        if (type == 0)
        {
            // Sets the exact seat, in place of the sum of many small float steps.
            ent.position.SetOffset(data.posX, 0, -data.posY);
            ent.seb.ResetFrame();
            human.state = STATE_VEHICLE;
            // Reached in the last step of getting on alone, so a ride counts once.
            MissionSystem.CheckAndAddPoint(MissionSystem.TYPE_VEHICLE, 1, human.vehicleId);
        }
        else
        {
            ent.position.SetOffset(0, 0, 0);
            ent.position.parent = null;
            ent.speed.parent = null;
            human.state = STATE_NORMAL;
        }
        return Done(human);
    }

    /// <summary>Puts the rider on the seat.</summary>
    public static void CorrectionVehiclePos(Entity ent, int vehicleId, int dir)
    {
        var data = Data.vehicleData[vehicleId];
        bool mirrored = dir is Direction.DOWN or Direction.LEFT;
        // Two vehicle pictures need a shift of 7, each for one pair of directions. With posX 3,
        // posY 5 and seb 0, facing down gives the offset -3, 0, -12.
        int lift = mirrored ? data.seb == 0 ? -7 : 0 : data.seb == 1 ? 7 : 0;
        ent.position.SetOffset(mirrored ? -data.posX : data.posX, 0, lift - data.posY);
    }
}
