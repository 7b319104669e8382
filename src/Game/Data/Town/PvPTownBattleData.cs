namespace Town;

/// <summary>A rank in battles against other players' towns.</summary>
public class PvPTownBattleData : BaseData
{
    public int levelUpBorder { get; set; }
    public int plusPointBase { get; set; }
    public int minusPointBase { get; set; }
    public int[][] bonusItem { get; set; } = [];

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        levelUpBorder = row.GetInt();
        plusPointBase = row.GetInt();
        minusPointBase = row.GetInt();
        bonusItem = row.GetIntDoubleArray() ?? [];
    }

    public static PvPTownBattleData GetData(int rank) => Data.pvPTownBattleData[rank];

    public static bool IsMax(int rank) => rank >= Data.pvPTownBattleData.Length - 1;

    /// <summary>The way to the next rank in percent.</summary>
    public static int GetRate(int rank, int points)
    {
        int border = GetData(rank).levelUpBorder;
        return border == 0 ? 0 : (int)((long)points * 100 / border);
    }

    public static int GetRest(int rank, int points) => GetData(rank).levelUpBorder - points;
}
