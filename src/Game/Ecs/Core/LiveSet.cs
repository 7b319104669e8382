namespace Town;

/// <summary>The entities of a kind in the world on screen. It follows when another world takes its place.</summary>
sealed class LiveSet(IFilter filter)
{
    World? world_;
    HashSet<Entity> entities_ = [];

    public HashSet<Entity> Entities
    {
        get
        {
            if (world_ != World.world)
            {
                world_ = World.world;
                entities_ = world_.GetSubSet(filter).entities;
            }
            return entities_;
        }
    }
}
