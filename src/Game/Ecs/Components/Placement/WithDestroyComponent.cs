namespace Town;

/// <summary>Goes when another entity goes.</summary>
public sealed class WithDestroyComponent : IComponent
{
    public Entity? parent;

    public override void Serialize(OutputStream stream) => EntityUtil.SerializeEntityRef(stream, parent);

    public override void Deserialize(InputStream stream) => parent = EntityUtil.DeserializeEntityRef(stream);
}
