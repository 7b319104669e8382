namespace Town;

/// <summary>A title that the player earns with degree points.</summary>
public class DegreeData : BaseData
{
    public string title { get; set; } = "";
    public string sub { get; set; } = "";
    public int nextExp { get; set; }
    public int[][] clearCond { get; set; } = [];
    public int[][] clearReward { get; set; } = [];

    public static int MaxRank => Data.degreeData.Length - 1;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        title = row.GetString();
        sub = row.GetString();
        nextExp = row.GetInt();
        clearCond = row.GetIntDoubleArray() ?? [];
        clearReward = row.GetIntDoubleArray() ?? [];
    }

    public static int GetRank(int nowPoint)
    {
        for (int rank = 0; rank < Data.degreeData.Length; rank++)
            if (Data.degreeData[rank] is { } degree && nowPoint < degree.nextExp)
                return rank;
        return MaxRank;
    }

    public string GetName() => Language.LT(title, sub);

    /// <summary>Points missing for the next title.</summary>
    public static int GetRestExp(int nowPoint)
    {
        int rank = GetRank(nowPoint);
        return rank >= MaxRank ? 0 : Math.Max(0, Data.degreeData[rank].nextExp - nowPoint);
    }

    /// <summary>Degree points for a place in a ranking.</summary>
    public static int GetRankingRewardPoint(int rankig)
    {
        int index = Array.FindIndex(Define.DEGREE_GET_POINT_RANK, place => place >= rankig);
        return index < 0 ? Define.DEGREE_GET_POINT_VALUE[^1] : Define.DEGREE_GET_POINT_VALUE[index];
    }
}
