namespace Town;

/// <summary>One side of a battle: a name, a leader and at most five buildings.</summary>
public sealed class BattleTown
{
    public const int TYPE_PLAYER = 0;
    public const int TYPE_RIVAL = 1;
    public const int MAX_BUILDINGS = 5;

    public BattleTown(int type, string name, int leaderImage, Building[] buildings)
    {
        Type = type;
        Name = name;
        Buildings = buildings;
        CharaDataId = Math.Max(0, Array.FindIndex(Data.charaData, chara => chara != null && chara.baseImg == leaderImage));
    }

    public int Type { get; }
    public string Name { get; }

    /// <summary>The leader.</summary>
    public int CharaDataId { get; }

    public Building[] Buildings { get; }

    /// <summary>The leader's pose, added to the direction.</summary>
    public int CharaSebId { get; set; }

    public bool IsDefeated => Array.TrueForAll(Buildings, static building => building.IsDead);
}
