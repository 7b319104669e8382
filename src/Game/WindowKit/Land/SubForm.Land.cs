namespace Town;

/// <summary>Windows about land to win and obstacles to remove. Whoever makes one shows it.</summary>
public partial class SubForm
{
    /// <summary>What it takes to win an area. The answer is 1 when its price is paid.</summary>
    public static SubForm MakeOpenGroupArea(int areaId) => new(TYPE_OPEN_GROUP_AREA) { value1_ = areaId, result_ = -1 };

    /// <summary>The challenge that is running in an area.</summary>
    public static SubForm MakeGroupAreaInfo(int areaId) => new(TYPE_GROUP_AREA_INFO) { value1_ = areaId };

    /// <summary>A resident takes on an obstacle.</summary>
    public static SubForm MakeRemoval(Entity obstacle, Entity chara) => new(TYPE_REMOVAL) { entity_ = obstacle, entity2_ = chara };
}
