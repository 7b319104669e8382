namespace Town;

/// <summary>A building that fights in a town battle.</summary>
public sealed partial class Building
{
    const int RivalTown = 1;
    const int SavedSize = 24;
    const int MostBuildings = 5, HighestLevel = 99, LargestFigure = 999_999;

    public int MapChipDataId;
    public int Level;
    public int LandPrice;
    public int BuyPrice;
    public int Popularity;
    public int TotalVisitors;
    public int YearlyProfit;
    public int TownType;
    public long EntityId = -1;

    /// <summary>What is told of a fighter, in the order of the labels: level, price, land value, popularity, the year's profit, visitors.</summary>
    public int GetFigure(int index) => index switch
    {
        0 => Level,
        1 => BuyPrice,
        2 => LandPrice,
        3 => Popularity,
        4 => YearlyProfit,
        _ => TotalVisitors,
    };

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

    static readonly int[] BATTLABLE_FACILITY_TYPES =
    [
        MapChipData.FACILITY_TYPE_RESTAURANT, MapChipData.FACILITY_TYPE_RECREATION, MapChipData.FACILITY_TYPE_VEHICLE, MapChipData.FACILITY_TYPE_SHOP,
        MapChipData.FACILITY_TYPE_TOURISM,
    ];

    /// <summary>People spend money there.</summary>
    public static bool IsBattlable(MapChipData chip) =>
        chip.getBuildingData() is { actionType: not 0 } && BATTLABLE_FACILITY_TYPES.Contains(chip.facilityType);

    /// <summary>What another player's game has sent, as far as it can fight here.</summary>
    public static Building[] Admit(Building[]? received)
    {
        var admitted = (received ?? []).Where(static building => Lib.CheckLength(Data.mapChipData, building.MapChipDataId)
            && Data.mapChipData[building.MapChipDataId] is { } chip && IsBattlable(chip)).Take(MostBuildings).ToArray();
        foreach (var building in admitted)
        {
            building.Level = Math.Clamp(building.Level, 1, HighestLevel);
            building.LandPrice = Math.Clamp(building.LandPrice, 0, LargestFigure);
            building.BuyPrice = Math.Clamp(building.BuyPrice, 0, LargestFigure);
            building.Popularity = Math.Clamp(building.Popularity, 0, LargestFigure);
            building.TotalVisitors = Math.Clamp(building.TotalVisitors, 0, LargestFigure);
            building.YearlyProfit = Math.Clamp(building.YearlyProfit, -LargestFigure, LargestFigure);
        }
        return admitted;
    }
}
