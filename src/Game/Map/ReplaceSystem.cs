namespace Town;

/// <summary>Moves placed buildings: to free land, or into each other's places.</summary>
public partial class ReplaceSystem : BasePauseSystem, IInitSystem
{
    public const int STATE_FIRST_SELECT = 0;
    public const int STATE_SECOND_SELECT = 1;

    int state_;
    MapComponent map_ = null!;

    public int state => state_;

    public void Init(World world)
    {
        map_ = world.map!;
        state_ = STATE_FIRST_SELECT;
    }

    /// <summary>Prepares the mode; the play screen calls it when the player begins to move buildings.</summary>
    public void SetUp() => throw new NotImplementedException();

    /// <summary>Whether a cell can be chosen now.</summary>
    public bool CheckPlace(int xi, int yi) => throw new NotImplementedException();

    public Vector2D<int> GetEndLocation() => throw new NotImplementedException();
    public MapChipData? GetMapChipData() => throw new NotImplementedException();
    public int GetMapChipDir() => throw new NotImplementedException();
    public List<Vector2D<int>> GetRange() => throw new NotImplementedException();
}
