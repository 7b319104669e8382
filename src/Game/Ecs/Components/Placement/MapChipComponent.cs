namespace Town;

/// <summary>The kind of a tile or building.</summary>
public sealed class MapChipComponent : IComponent
{
    public int dataId;

    internal override bool IsReadLater => true;

    internal override void Recycle() => ComponentPool<MapChipComponent>.Put(this);

    public MapChipData data => Data.mapChipData[dataId];

    public override void Serialize(OutputStream stream) => StreamUtil.WriteShort(stream, dataId);

    public override void Deserialize(InputStream stream) => dataId = StreamUtil.ReadShort(stream);
}
