namespace Town;

/// <summary>A payment that the service asked to keep: held and written back as it came.</summary>
public sealed class CoinPayment : ISerializable
{
    public byte[]? Data;

    public void Serialize(OutputStream stream) => StreamUtil.Write(stream, Data, true);
    public void Deserialize(InputStream stream) => Data = StreamUtil.Read(stream, true);
}
