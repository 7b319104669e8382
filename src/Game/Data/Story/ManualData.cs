namespace Town;

/// <summary>A page of the manual.</summary>
public class ManualData : BaseData
{
    public string texts { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        texts = row.GetString();
    }
}
