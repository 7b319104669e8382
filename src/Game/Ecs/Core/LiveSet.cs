namespace Town;

/// <summary>The entities of a kind in the world on screen. It follows when another world takes its place.</summary>
sealed class LiveSet(IFilter filter)
{
    World? world_;
    Subset subset_ = null!;

    public HashSet<Entity> Entities => Current.entities;

    /// <summary>Another number as soon as the entities are others.</summary>
    public long Stamp => Current.Stamp;

    Subset Current
    {
        get
        {
            if (world_ != World.world)
            {
                world_ = World.world;
                subset_ = world_.GetSubSet(filter);
            }
            return subset_;
        }
    }
}
