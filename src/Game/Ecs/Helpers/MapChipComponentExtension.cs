/*
 * Finds a chip's entry in Data.mapChipData by dataId, and its building data, possibly null.
 */
namespace Town;

public static class MapChipComponentExtension
{
    public static MapChipData GetData(this MapChipComponent mapChip) => Data.mapChipData[mapChip.dataId];

    public static BuildingData? getBuildingData(this MapChipComponent mapChip) => mapChip.GetData().getBuildingData();
}
