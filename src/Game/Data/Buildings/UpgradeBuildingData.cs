namespace Town;

/// <summary>A house that its resident turns into a better one.</summary>
public class UpgradeBuildingData : BaseData
{
    public const int COND_PARAM_SAVING = 0;
    public const int COND_PARAM_GOOD_LIVE = 1;
    public const int COND_PARAM_LAND_PRICE = 2;

    public const int FLAG_MARRIAGE = 0x1;

    public int beforBuilding { get; set; }
    public int afterBuilding { get; set; }
    public int[] condParam { get; set; } = [];
    public int[][] termScr { get; set; } = [];
    public int termJob { get; set; }
    public int termAnimal { get; set; }
    public int termVehicle { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        beforBuilding = row.GetInt();
        afterBuilding = row.GetInt();
        condParam = row.GetIntArray() ?? [];
        termScr = row.GetIntDoubleArray() ?? [];
        termJob = row.GetInt();
        termAnimal = row.GetInt();
        termVehicle = row.GetInt();
        flag_ = row.GetInt();
    }
}
