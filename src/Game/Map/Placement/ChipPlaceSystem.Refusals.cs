namespace Town;

/// <summary>Tells why something cannot stand where the player wants it.</summary>
public partial class ChipPlaceSystem
{
    /// <summary>Names the first thing that is in the way.</summary>
    void Refuse(MapChipData chip)
    {
        foreach (var cell in GetRange())
            if (!CheckPlace(cell))
            {
                Tell(FindObstacle(cell.x, cell.y, chip));
                return;
            }
    }

    static string FindObstacle(int xi, int yi, MapChipData chip)
    {
        if (MapSystem.GetMapChipBuild(xi, yi) is not { hasMapChip: true, mapChip.data: var there } || there.type == MapChipData.TYPE_LAND && there.Check(MapChipData.FLAG_NO_BULING))
            return AppData.LT("まだ町の土地ではありません");
        if (IsBuildingSite(xi, yi))
            return AppData.LT("工事中です");
        return there.type == MapChipData.TYPE_LAND ? Language.LT("<0>は置けません", chip.name)! : Language.LT("ここには<0>があります", there.name)!;
    }

    void Tell(string reason)
    {
        if (apdat_.frmGame_ is { } form)
            MapEditSystem.Tell(form, map_, endLocation_, reason);
    }
}
