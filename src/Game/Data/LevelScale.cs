namespace Town;

/// <summary>Values that grow with a level. The step is cut to an integer before it is multiplied, so the top level may fall short of the maximum.</summary>
static class LevelScale
{
    public static int Building(int first, int max, int level) => first + (max - first) / 98 * (level - 1);

    public static int Job(int first, int max, int level) => first + (max - first) / 9 * (level - 1);

    /// <summary>Diamonds that replace a cost: an amount for each started step of it.</summary>
    public static int Substitute(int[] rate, long value) => (int)(rate[1] * (value / rate[0] + 1));
}
