namespace Town;

/// <summary>A name that the game offers for a town.</summary>
public class DefaultNameData : BaseData
{
    public string name { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
    }

    public static string GetRandomDefaultName() =>
        Data.defaultNameData is { } names ? names[AppData.Random(names.Length)]?.name.Replace("\r", "") ?? "" : "";
}
