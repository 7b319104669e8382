namespace Town;

// For developers, in the mode of their own: keys do what would take years. 4, 6 and 9 let time fly, so they are not here.
public sealed partial class GameForm
{
    bool TakeDeveloperKeys()
    {
        if (!IsDeveloperBuild || !apdat_.debugMode || state_ != STATE_MAIN)
            return false;
        foreach (var (key, act) in developerKeys_)
            if (canvas_.CheckKeyPulse(key))
            {
                act(apdat_);
                return true;
            }
        return false;
    }

    static readonly (int Key, Action<AppData> Act)[] developerKeys_ =
    [
        (Canvas.KEY_0, static _ => debugResetWorldExe()),
        (Canvas.KEY_1, static _ => World.world.GetSystem<AreaGroupSystem>().debugAllOpen()),
        (Canvas.KEY_2, static game => game.debugEngagement = true),
        (Canvas.KEY_3, static game => game.debugEvolution = true),
        (Canvas.KEY_5, static game => game.debuginvitePresent = true),
        (Canvas.KEY_7, static game => game.debugHumanAlwayIcon ^= true),
        (Canvas.KEY_ASTERISK, static _ => ConstructionSystem.debugConstructionTime()),
        (Canvas.KEY_POUND, static game => game.debugHouseHpRecover = game.debugNolimitVisit = HumanSystem.isNoTermUpgrade_ ^= true),
        (Canvas.KEY_8, static game => game.debugTownPtConsole ^= true),
    ];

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
