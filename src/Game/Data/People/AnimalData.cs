namespace Town;

/// <summary>A pet and what it does for its owner.</summary>
public class AnimalData : BaseData
{
    public const int EFFECT_TYPE_LAND_PRICE = 0;
    public const int EFFECT_TYPE_MOVE_UP = 1;
    public const int EFFECT_TYPE_GOOD_LIVE = 2;
    public const int EFFECT_TYPE_STAMINA_UP = 3;
    public const int EFFECT_TYPE_IQ_UP = 4;
    public const int EFFECT_TYPE_LEAN_UP = 5;
    public const int EFFECT_TYPE_CHARM_UP = 6;
    public const int EFFECT_TYPE_TALENT = 7;

    public string name { get; set; } = "";
    public string res { get; set; } = "";
    public int img { get; set; }
    public int effectType { get; set; }
    public int effectValue { get; set; }
    public int walkRate { get; set; }
    public string text { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        res = row.GetString();
        img = row.GetInt();
        effectType = row.GetInt();
        effectValue = row.GetInt();
        walkRate = row.GetInt();
        text = row.GetString();
    }

    public string GetText() => Language.LT(text, effectValue.ToString());
}
