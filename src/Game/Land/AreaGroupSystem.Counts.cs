namespace Town;

// The obstacles that the player has removed: each makes the next one in its area dearer.
public sealed partial class AreaGroupSystem
{
    static int[] destructObstacleCount_ = [];
    static int[] destructBigObstacleCount_ = [];

    /// <summary>How many ordinary obstacles the player has removed in an area.</summary>
    public static int GetDestructObstacleCount(int group) => Count(destructObstacleCount_, group);

    public static int GetDestructBigObstacleCount(int group) => Count(destructBigObstacleCount_, group);

    /// <summary>All obstacles removed so far, in every area.</summary>
    public static int GetDestructObstacleTotalCount() => destructObstacleCount_.Sum();

    public static int GetDestructBigObstacleTotalCount() => destructBigObstacleCount_.Sum();

    public static void AddDestructObstacleCount(int group, int add) => Add(destructObstacleCount_, group, add);
    public static void AddDestructBigObstacleCount(int group, int add) => Add(destructBigObstacleCount_, group, add);

    static void ResetCounts() => (destructObstacleCount_, destructBigObstacleCount_) = (new int[Data.groupAreaData.Length], new int[Data.groupAreaData.Length]);

    static int Count(int[] counts, int group) => (uint)group < (uint)counts.Length ? counts[group] : 0;

    static void Add(int[] counts, int group, int add)
    {
        if ((uint)group < (uint)counts.Length)
            counts[group] += add;
    }

    /// <summary>Saves may know fewer areas than the tables of today.</summary>
    static int[] ReadCounts(InputStream stream)
    {
        int[] counts = StreamUtil2.ReadIntArray(stream, 4) ?? [];
        if (counts.Length < Data.groupAreaData.Length)
            Array.Resize(ref counts, Data.groupAreaData.Length);
        return counts;
    }
}
