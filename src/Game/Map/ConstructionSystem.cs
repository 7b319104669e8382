namespace Town;

/// <summary>Runs the building sites of the town until the buildings stand.</summary>
public partial class ConstructionSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem, IPausable
{
    /// <summary>The ground under buildings.</summary>
    public const int BUILD_BASE_GROUND_ID = 17;

    // A kind names its group of variants in the thousands and its weight in the rest.
    const int GroupUnit = 1000;

    static readonly Dictionary<int, List<int[]>> variants_ = [];
    static MapChipData[]? variantsTable_;

    /// <summary>Draws one of the looks of a kind of ground.</summary>
    public static int GetRandomChipId(int id)
    {
        int randomChip = Data.mapChipData[id].randomChip;
        return randomChip < 1 ? id : Lib.GetLottayArray(Variants(randomChip / GroupUnit), 1)?[0] ?? id;
    }

    /// <summary>The first look of a kind of ground.</summary>
    public static int GetRandomChipFixId(int id)
    {
        int randomChip = Data.mapChipData[id].randomChip;
        return randomChip < 1 ? id : Variants(randomChip / GroupUnit)[0][0];
    }

    static List<int[]> Variants(int group)
    {
        if (variantsTable_ != Data.mapChipData)
        {
            variants_.Clear();
            variantsTable_ = Data.mapChipData;
        }
        if (variants_.TryGetValue(group, out var variants))
            return variants;

        variants = [];
        foreach (var data in Data.mapChipData)
            if (data != null && data.randomChip > -GroupUnit && data.randomChip / GroupUnit == group)
                variants.Add([data.id, data.randomChip % GroupUnit]);
        return variants_[group] = variants;
    }
}
