/*
 * Reads one bingo page from a table row, strictly in column order, so a new column needs its read
 * at the same place; a negative count of line bonuses yields an empty array, not null.
 */
namespace Town;

/// <summary>A page of the job bingo card and its rewards.</summary>
public class JobBingoData : BaseData
{
    public const int REAWRD_TYPE_BUILDING = 0;
    public const int REAWRD_TYPE_CHARA = 1;

    public int page { get; set; }
    public int compRewardType { get; set; }
    public int completeReward { get; set; }
    public int[] lineBonus { get; set; } = [];

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        page = row.GetInt();
        compRewardType = row.GetInt();
        completeReward = row.GetInt();
        lineBonus = row.GetIntArray() ?? [];
    }
}
