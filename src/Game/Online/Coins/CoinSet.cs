namespace Town;

/// <summary>Diamonds that came together: those earned in play, or those of one product of the shop.</summary>
public sealed class CoinSet : ISerializable
{
    public const int NoItem = -1;
    public const int NeverExpires = -1;

    /// <summary>The product; −1 for diamonds earned in play.</summary>
    public int ItemId = NoItem;

    public string? OrderId;
    public int Num;
    public long PurchaseTime;
    public long RemainDays = NeverExpires;
    public bool Expiration;

    public CoinSet() : this(NoItem, 0) { }

    public CoinSet(int itemId, int num)
    {
        ItemId = itemId;
        Num = num;
        PurchaseTime = ClockTime.GetTime();
    }

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, ItemId);
        StreamUtil.WriteInt(stream, Num);
        StreamUtil.WriteLong(stream, PurchaseTime);
        StreamUtil.WriteLong(stream, RemainDays);
        StreamUtil.WriteBoolean(stream, Expiration);
        StreamUtil.WriteString(stream, OrderId);
    }

    public void Deserialize(InputStream stream)
    {
        ItemId = StreamUtil.ReadInt(stream);
        Num = StreamUtil.ReadInt(stream);
        PurchaseTime = StreamUtil.ReadLong(stream);
        RemainDays = StreamUtil.ReadLong(stream);
        Expiration = StreamUtil.ReadBoolean(stream);
        OrderId = StreamUtil.ReadString(stream);
    }
}
