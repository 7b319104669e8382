namespace Town;

/// <summary>Moves everything that has a speed.</summary>
public partial class MoveSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    const float MoveSpeed = 2;
    const float NetMoveSpeed = 3;

    Subset subset_ = null!;

    /// <summary>The usual way of a step.</summary>
    public static float GetMoveSpeed() => TownView.IsNetMode() ? NetMoveSpeed : MoveSpeed;

    /// <summary>Turns the speed towards a point; true when the entity has arrived.</summary>
    /// <param name="rapid">The way of a step; −1 for the usual one.</param>
    public static bool Move(Entity entity, float x, float z, float rapid) => MoveBase(entity, x, z, rapid == -1 ? GetMoveSpeed() : rapid);

    /// <summary>The same; below 0 the entity is there at once.</summary>
    public static bool MoveBase(Entity entity, float x, float z, float rapid)
    {
        if (rapid is >= 0 and < 0.1f)
            rapid = GetMoveSpeed();
        var position = entity.position;
        if (rapid < 0)
        {
            position.x = x;
            position.z = z;
            return true;
        }
        float dx = x - position.x;
        float dz = z - position.z;
        float square = dx * dx + dz * dz;
        if (square <= rapid * rapid)
            return true;
        float distance = MathF.Sqrt(square);
        entity.speed.vx = dx * rapid / distance;
        entity.speed.vz = dz * rapid / distance;
        return false;
    }

    /// <summary>The speed that counts for an entity: its own, or that of what carries it.</summary>
    internal static SpeedComponent GetSpeed(Entity entity)
    {
        var speed = entity.speed;
        return speed.parent.IsAlive() && speed.parent.speed is { } carrier ? carrier : speed;
    }

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.Position, ComponentType.Speed).Nor(ComponentType.MoveEffectObject));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
        {
            var speed = GetSpeed(entity);
            var position = entity.position;
            position.x += speed.vx;
            position.y += speed.vy;
            position.z += speed.vz;
            if (!position.parent.IsAlive() || position.parent.position is not { } carrier)
                continue;
            position.x = carrier.x;
            position.y = carrier.y;
            position.z = carrier.z;
        }
    }
}
