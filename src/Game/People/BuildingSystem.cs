namespace Town;

public partial class BuildingSystem
{
    /// <summary>The industry buildings of the town at the last update.</summary>
    public static int buildingIndustryCount;

    /// <summary>The product price that a building earns above its table price.</summary>
    public static int CalcAddProductPrice(Entity building) => throw new NotImplementedException();
}
