namespace Town;

// For developers, in the mode of their own: 0 clears the town, 1 opens all land.
public sealed partial class GameForm
{
    bool TakeDeveloperKeys()
    {
        if (!IsDeveloperBuild || !apdat_.debugMode || state_ != STATE_MAIN)
            return false;
        if (canvas_.CheckKeyPulse(Canvas.KEY_0))
            debugResetWorldExe();
        else if (canvas_.CheckKeyPulse(Canvas.KEY_1))
            World.world.GetSystem<AreaGroupSystem>().debugAllOpen();
        else
            return false;
        return true;
    }

    /// <summary>What stood in the town is in stock again, with the items from it. Only the ports and what nobody can remove stay.</summary>
    internal static void debugResetWorldExe()
    {
        foreach (var building in BuildingSystem.GetBuildingList().ToArray())
        {
            if (building is not { hasMapChip: true, hasMapChipRect: true } || building.mapChip.GetData() is not { } data
                || data.Check(MapChipData.FLAG_NOT_DESTRUCT) || data.type == MapChipData.TYPE_TOURISM_PORTS)
                continue;
            var place = building.mapChipRect;
            DestructSystem.DestructChip(place.xi, place.yi, Direction.DOWN, data, CellUtil.GetRange(place.xi, place.yi, place.width, place.height, Direction.DOWN),
                constructStart: true, constructEnd: false, baseChip: 0, init: false, playSe: false, smoke: true, gradeUp: false, isRangeMode: false);
        }
    }
}
