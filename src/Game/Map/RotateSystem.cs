/*
 * Picks the picture of each entity from its speed and state. Update turns direction.dir to the way
 * of travel, or leaves it when the entity stands, and passes it to ShowMoving or ShowStanding.
 * These store a motion's base number plus the direction in seb.id, or only the direction in
 * seb.layer for things without such motions. VehicleSystem uses Look as well, to seat riders.
 */
namespace Town;

/// <summary>Turns what moves to where it goes, and shows it walking, standing, carrying or riding.</summary>
public partial class RotateSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    /// <summary>
    /// Directional motions take a block of numbers, one for each direction: with direction 2,
    /// walking is 6, walking with a load 10 and standing with a load 14.
    /// </summary>
    const int Walking = 4;
    const int CarryingOn = 8;
    const int Carrying = 12;
    const int Enjoying = 32;
    const int Surprised = 68;

    const int StateOnOffVehicle = 6;
    const int StateVehicle = 7;
    const int FlagCarry = 0x80000;
    const int FlagEnjoy = 0x100000;
    const int FlagChatting = 0x200000;
    const int FlagSurprised = 0x800000;
    const int FlagMotion = 0x1000000;

    const int ResGame = 6;
    const int ResAnimal = 17;
    const int ResVehicle = 22;

    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.Direction, ComponentType.Speed, ComponentType.Seb, ComponentType.Image));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
        {
            var speed = MoveSystem.GetSpeed(entity);
            var direction = entity.direction;
            var human = entity.human;
            if (human != null)
            {
                // Humans have two sets of pictures: right and down use the front, the other
                // directions the back.
                bool front = direction.dir is Direction.RIGHT or Direction.DOWN;
                entity.image.resIds = front ? human.frontResIds : human.backResIds;
                entity.image.texIds = front ? human.frontImgIds : human.backImgIds;
            }
            if (speed.vx != 0 || speed.vz != 0)
            {
                direction.dir = Look(speed.vx, speed.vz, direction.dir);
                ShowMoving(entity, human, direction.dir);
            }
            else
                ShowStanding(entity, human, direction.dir);
            // Must come after the two Show methods, since the number set here has to win over any
            // that they stored.
            if (entity.eventEnemy is { } enemy)
                entity.seb.id = Data.eventMapObstructData[enemy.dataId].objSeb + direction.dir;
        }
    }

    /// <summary>On a diagonal the first of up, right, down and left wins.</summary>
    internal static int Look(float vx, float vz, int dir)
    {
        // Comparing sizes finds the main axis: (3, −1) gives right and (3, −3) up. With no speed
        // each strict test fails and the old direction is returned.
        float x = Math.Abs(vx);
        float z = Math.Abs(vz);
        if (vz < 0 && z >= x)
            return Direction.UP;
        if (vx > 0 && x >= z)
            return Direction.RIGHT;
        if (vz > 0 && z >= x)
            return Direction.DOWN;
        return vx < 0 && x >= z ? Direction.LEFT : dir;
    }

    static void ShowMoving(Entity entity, HumanComponent? human, int dir)
    {
        // A carried load is the only flag that changes how a walking human looks.
        if (human != null)
            entity.seb.id = dir + (human.Check(FlagCarry) ? CarryingOn : Walking);
        else if (entity.hasMonster)
            entity.seb.id = dir + Walking;
        else if (!entity.hasEventEnemy && entity.image.resId is ResAnimal or ResVehicle or ResGame)
            entity.seb.layer = dir;
    }

    /// <summary>
    /// A human who chats or plays a motion keeps the present seb.id, so that this system does not
    /// overwrite it in each update. Otherwise enjoyment goes before surprise, and surprise before a
    /// load; surprise has one picture for all directions. Riders and those getting on or off keep
    /// the walking numbers.
    /// </summary>
    static void ShowStanding(Entity entity, HumanComponent? human, int dir)
    {
        if (entity.hasMonster)
            entity.seb.id = dir + Walking;
        else if (human == null)
        {
            if (!entity.hasEventEnemy)
                entity.seb.layer = dir;
        }
        else if (human.state is StateOnOffVehicle or StateVehicle)
            entity.seb.id = dir + Walking;
        else if (!human.Check(FlagChatting | FlagMotion))
            entity.seb.id = human.Check(FlagEnjoy) ? dir + Enjoying : human.Check(FlagSurprised) ? Surprised : human.Check(FlagCarry) ? dir + Carrying : dir;
    }
}
