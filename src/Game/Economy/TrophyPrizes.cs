namespace Town;

/// <summary>Trophies that are collected bring side prizes.</summary>
public static class TrophyPrizes
{
    /// <param name="tell">Hears of each prize once the player has it.</param>
    public static void Collect(IReadOnlyCollection<TrophyData> trophies, Action<int[]> tell)
    {
        foreach (var trophy in trophies)
            trophy.ChangeComplete();
        foreach (int[] prize in Merge(trophies.SelectMany(static trophy => trophy.clearReward)))
        {
            AppData.GetInstance().ExecuteScript(prize, "", null, null, true);
            tell(prize);
        }
    }

    /// <summary>Amounts of the same thing become one; everything else stays by itself.</summary>
    internal static List<int[]> Merge(IEnumerable<int[]> prizes)
    {
        const int money = 8, diamonds = 9, studyPoints = 10, items = 36, tickets = 69, points = 75;
        List<int[]> merged = [];
        foreach (int[] prize in prizes)
        {
            var same = prize is [money or diamonds or studyPoints or items or tickets or points, ..]
                ? merged.Find(other => other.AsSpan()[..^1].SequenceEqual(prize.AsSpan()[..^1])) : null;
            if (same != null)
                same[^1] = (int)Math.Min((long)same[^1] + prize[^1], int.MaxValue);
            else
                merged.Add([.. prize]);
        }
        return merged;
    }
}
