namespace Town;

/// <summary>The area to which a tile belongs. Tiles of closed areas are not saved.</summary>
public sealed class AreaGroupComponent : IComponent
{
    public int groupId;

    public override void Serialize(OutputStream stream) => StreamUtil.WriteShort(stream, groupId);

    public override void Deserialize(InputStream stream) => groupId = StreamUtil.ReadShort(stream);
}
