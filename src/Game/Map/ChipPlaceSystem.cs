namespace Town;

public partial class ChipPlaceSystem
{
    public const int CONSUME_TYPE_NORMAL = 0;
    public const int CONSUME_TYPE_NONE = 1;
    public const int CONSUME_TYPE_DAIA = 2;
    public const int CONSUME_TYPE_INIT = 3;

    /// <summary>Puts a chip on the map.</summary>
    public static bool PlaceChip(int xi, int yi, int dir, MapChipData mapChipData, List<Vector2D<int>> range, bool constructStart, bool constructEnd,
        bool animation, int overrideUnitWidth, int overrideUnitHeight, bool gradeUp, int consumeCostType) => throw new NotImplementedException();
}
