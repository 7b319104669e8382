namespace Town;

public partial class BuildingSystem
{
    /// <summary>Shows the buttons of the building that the player has tapped.</summary>
    public static void SetInfometion(Entity ent) => throw new NotImplementedException();

    /// <summary>Marks every building of the kind that is being placed.</summary>
    public void DrawSameIcon(Graphics g, MapChipData? placeChip) => throw new NotImplementedException();

    /// <summary>Tells that a building has no road to its entrance.</summary>
    public static void DrawNoWayFukidashi(Graphics g, int xi, int yi, int dir, int frame, MapChipData data) => throw new NotImplementedException();
}
