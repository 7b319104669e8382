namespace Town;

public partial class DestructSystem : BasePauseSystem, IInitSystem
{
    MapComponent map_ = null!;

    public bool isRangeMode => throw new NotImplementedException();

    public void Init(World world) => map_ = world.map!;

    /// <summary>Prepares the mode; the play screen calls it when the player begins to demolish.</summary>
    public void SetUp() => throw new NotImplementedException();

    /// <summary>Whether the chip on a cell can be demolished.</summary>
    public bool CheckPlace(int xi, int yi) => throw new NotImplementedException();

    public void SetMapChipData(MapChipData? data) => throw new NotImplementedException();
    public MapChipData? GetMapChipData() => throw new NotImplementedException();
    public List<Vector2D<int>> GetRange() => throw new NotImplementedException();

    public static int GetDestructCost(MapChipData? chipData) => throw new NotImplementedException();
    public static int CalcRestCost(int price) => throw new NotImplementedException();
}
