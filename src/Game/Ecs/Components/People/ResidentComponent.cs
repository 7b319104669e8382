namespace Town;

/// <summary>The town and the plot of a resident.</summary>
public sealed class ResidentComponent : IComponent
{
    public Entity? town;
    public Entity? land;

    public override void Serialize(OutputStream stream)
    {
        EntityUtil.SerializeEntityRef(stream, town);
        EntityUtil.SerializeEntityRef(stream, land);
    }

    public override void Deserialize(InputStream stream)
    {
        town = EntityUtil.DeserializeEntityRef(stream);
        land = EntityUtil.DeserializeEntityRef(stream);
    }
}
