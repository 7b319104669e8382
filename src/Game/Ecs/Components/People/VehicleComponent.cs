namespace Town;

/// <summary>A vehicle with its rider.</summary>
public sealed class VehicleComponent : IComponent
{
    public const int STATE_VEHICLE_ON = 0;
    public const int STATE_VEHICLE_OFF = 1;
    public const int STATE_VEHICLE_MOVE = 2;
    public const int STATE_VEHICLE_UP = 3;
    public const int STATE_VEHICLE_DOWN = 4;

    public int dataId;
    public List<int[]> scrMoveList = null!;
    public HumanComponent? getOnHuman;
    public PositionComponent? getOnPosition;
    public Entity? rider;
    public int state;
    public int frame;

    public VehicleData data => Data.vehicleData[dataId];

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, dataId);
        StreamUtil2.WriteList(stream, scrMoveList!);
        EntityUtil.SerializeEntityRef(stream, rider);
        StreamUtil.WriteByte(stream, state);
        StreamUtil.WriteShort(stream, frame);
    }

    public override void Deserialize(InputStream stream)
    {
        dataId = StreamUtil.ReadShort(stream);
        scrMoveList = StreamUtil2.ReadIntArrayList(stream)!;
        rider = EntityUtil.DeserializeEntityRef(stream);
        state = StreamUtil.ReadByte(stream);
        frame = StreamUtil.ReadShort(stream);
    }

    public override void OnDeserialized()
    {
        getOnHuman = rider.IsAlive() ? rider.human : null;
        getOnPosition = rider.IsAlive() ? rider.position : null;
    }
}
