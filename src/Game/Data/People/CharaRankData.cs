namespace Town;

/// <summary>How far the statuses of a character can grow at one rank.</summary>
public class CharaRankData : BaseData
{
    public int rank { get; set; }
    public int[] parameter { get; set; } = [];

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        rank = row.GetInt();
        parameter = row.GetIntArray() ?? [];
    }

    /// <summary>Row by rank; ranks outside the table take the first or last one.</summary>
    public static CharaRankData GetCharaRankData(int charaRank) =>
        Data.charaRankData[Math.Clamp(charaRank - 1, 0, Data.charaRankData.Length - 1)];

    public static int[] GetRankLimitData(int charaRank) => GetCharaRankData(charaRank).parameter;

    public static int GetMaxRank() => Math.Clamp(
        Define.RESIDENT_RANK_MAX_BASE + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_RESIDENT_RANK), 0, Data.charaRankData.Length);
}
