namespace Town;

/// <summary>A place in the ranking by land price; the last row stands for a town outside of it.</summary>
public class LandPriceRankingData : BaseData
{
    public int rank { get; set; }
    public int border { get; set; }
    public int rewardId { get; set; }
    public int rewardValue { get; set; }
    public int friendRewardId { get; set; }
    public int friendRewardValue { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        rank = row.GetInt();
        border = row.GetInt();
        rewardId = row.GetInt();
        rewardValue = row.GetInt();
        friendRewardId = row.GetInt();
        friendRewardValue = row.GetInt();
    }
}
