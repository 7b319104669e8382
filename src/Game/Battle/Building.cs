namespace Town;

/// <summary>A building that fights in a town battle.</summary>
public sealed partial class Building
{
    const int RivalTown = 1;
    const int SavedSize = 24;

    public int MapChipDataId;
    public int Level;
    public int LandPrice;
    public int BuyPrice;
    public int Popularity;
    public int TotalVisitors;
    public int YearlyProfit;
    public int TownType;
    public long EntityId = -1;

    public static byte[] SerializeBuildingData(Building[]? buildings)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteByte(os, buildings?.Length ?? 0);
        foreach (var building in buildings ?? [])
        {
            StreamUtil.WriteShort(os, building.MapChipDataId);
            StreamUtil.WriteShort(os, building.Level);
            StreamUtil.WriteInt(os, building.LandPrice);
            StreamUtil.WriteInt(os, building.BuyPrice);
            StreamUtil.WriteInt(os, building.Popularity);
            StreamUtil.WriteInt(os, building.TotalVisitors);
            StreamUtil.WriteInt(os, building.YearlyProfit);
        }
        return os.ToByteArray();
    }

    /// <summary>The buildings of another player; none when there are no bytes.</summary>
    public static Building[]? DeserializeBuildingData(byte[]? data)
    {
        if (data is not { Length: > 0 })
            return null;
        using var stream = new ByteArrayInputStream(data);
        return SaveCount.ReadArray(stream, StreamUtil.ReadByte(stream), SavedSize, static s => new Building
        {
            MapChipDataId = StreamUtil.ReadShort(s),
            Level = StreamUtil.ReadShort(s),
            LandPrice = StreamUtil.ReadInt(s),
            BuyPrice = StreamUtil.ReadInt(s),
            Popularity = StreamUtil.ReadInt(s),
            TotalVisitors = StreamUtil.ReadInt(s),
            YearlyProfit = StreamUtil.ReadInt(s),
            TownType = RivalTown,
        });
    }
}
