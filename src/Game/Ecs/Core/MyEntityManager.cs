namespace Town;

/// <summary>The game's entity manager: it knows the tiles of the map too.</summary>
public sealed class MyEntityManager(int componentTypesCount) : EntityManager(componentTypesCount)
{
    protected override Entity? Create(int type, long id) => base.Create(type, id) ?? (type == MyEntityType.MapChip ? new MapChip(id, this) : null);
}
