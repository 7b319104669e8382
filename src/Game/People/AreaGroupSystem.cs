namespace Town;

public partial class AreaGroupSystem
{
    static int[] destructObstacleCount_ = [];
    static int[] destructBigObstacleCount_ = [];

    /// <summary>How many ordinary obstacles the player has removed in an area.</summary>
    public static int GetDestructObstacleCount(int group) => Count(destructObstacleCount_, group);

    public static int GetDestructBigObstacleCount(int group) => Count(destructBigObstacleCount_, group);

    static int Count(int[] counts, int group) => (uint)group < (uint)counts.Length ? counts[group] : 0;
}
