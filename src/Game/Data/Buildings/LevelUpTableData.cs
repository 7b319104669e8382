namespace Town;

/// <summary>The scales of one level, equipment slot or visitor rank.</summary>
public class LevelUpTableData : BaseData
{
    public int buildingLevel { get; set; }
    public int itemSlotLevel { get; set; }
    public int tourismMoney { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        buildingLevel = row.GetInt();
        itemSlotLevel = row.GetInt();
        tourismMoney = row.GetInt();
    }
}
