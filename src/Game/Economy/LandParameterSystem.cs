namespace Town;

/// <summary>Values of the land, and the combinations that stand in the town.</summary>
public partial class LandParameterSystem
{
    static int[] exsitCombinationIds_ = [];

    /// <summary>The combinations that stand in the town, each once.</summary>
    public static int[] GetExsitCombinationIds() => exsitCombinationIds_;

    public static bool GetExsitCombination(int id) => exsitCombinationIds_.Contains(id);
}
