namespace Town;

public partial class AreaGroupSystem
{
    static int[] destructObstacleCount_ = [];
    static int[] destructBigObstacleCount_ = [];

    /// <summary>How many ordinary obstacles the player has removed in an area.</summary>
    public static int GetDestructObstacleCount(int group) => Count(destructObstacleCount_, group);

    public static int GetDestructBigObstacleCount(int group) => Count(destructBigObstacleCount_, group);

    /// <summary>All obstacles removed so far, in every area.</summary>
    public static int GetDestructObstacleTotalCount() => destructObstacleCount_.Sum();

    public static int GetDestructBigObstacleTotalCount() => destructBigObstacleCount_.Sum();

    /// <summary>Refreshes the smoke that covers areas; without <paramref name="all"/> only areas already found are uncovered.</summary>
    public static void updateChips(bool all) { }

    /// <summary>Selects an area; a second touch opens what it takes to win it.</summary>
    public static void SelectGroupArea(int group, bool areaTouch) { }

    /// <summary>Reports what was earned at a cell to the challenge of its area. No area can be challenged yet.</summary>
    public static void CheckAndAddPoint(int xi, int yi, int type, int add) { }

    static int Count(int[] counts, int group) => (uint)group < (uint)counts.Length ? counts[group] : 0;
}
