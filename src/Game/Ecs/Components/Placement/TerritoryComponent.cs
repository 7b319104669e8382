namespace Town;

/// <summary>Kinds of tiles that belong together.</summary>
public sealed class TerritoryComponent : IComponent
{
    public List<int> mapChipDataIds = null!;

    public override void Serialize(OutputStream stream) => StreamUtil2.WriteIntList(stream, mapChipDataIds);

    public override void Deserialize(InputStream stream) => mapChipDataIds = StreamUtil2.ReadIntList(stream)!;
}
