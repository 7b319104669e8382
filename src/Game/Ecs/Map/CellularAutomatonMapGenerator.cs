namespace Town;

/// <summary>Lays out a town from its map file: the ground, the areas, and for a new town its first buildings and residents.</summary>
public sealed partial class CellularAutomatonMapGenerator : BaseMapGenerator
{
    static readonly int[] EmptyCell = [0, 0];

    static OrderedDictionary<(int x, int y), chipSet> chipset_ = [];

    /// <summary>What the map file says of a cell. None is −1.</summary>
    /// <param name="build">The kind of building whose last cell this is; a road begins here.</param>
    public readonly record struct chipSet(int chip, int group, int build, int x, int y, int dir);

    /// <summary>What the last map read says of a cell, or all zeros.</summary>
    public static chipSet GetChipSetData(int x, int y) => chipset_.TryGetValue((x, y), out var cell) ? cell : default;

    /// <summary>Reads the map file of the town and returns its width and height.</summary>
    public int[] SetChipSetData(int width, int height)
    {
        var file = new MapFile(FileName(), chipset_ = []);
        file.Read();
        return [file.Width, file.Height];
    }

    public override Map Generate(int width, int height, bool skipSavedData)
    {
        int[] size = SetChipSetData(width, height);
        var component = World.world.map!;
        if (component.width != size[0] || component.height != size[1])
            component.ChangeMapSize(size[0], size[1]);

        var map = new Map(Lib.CreateDoubleArray(size[1], size[0], EmptyCell), Lib.CreateIntDoubleArray(size[1], size[0], 0));
        foreach (var cell in chipset_.Values)
        {
            if (cell.chip == -1)
                Log.Println($"[CellularAutomatonMapGenerator.Generate] tmpData.chip = -1, ({cell.x}, {cell.y})");
            else if (!skipSavedData || !IsSaved(component, cell))
                map.chips[cell.y][cell.x] = getMapChipData(ConstructionSystem.GetRandomChipId(cell.chip));
        }
        return map;
    }

    /// <summary>Marks the ground of every area.</summary>
    public void GenerateGroup()
    {
        var map = World.world.map!;
        foreach (var cell in chipset_.Values)
            if (cell.group != -1)
                MapSystem.GetMapChip(map, cell.x, cell.y, false)?.AddAreaGroup(cell.group);
    }

    public static int[] getMapChipData(int dataId)
    {
        var data = Data.mapChipData[dataId];
        return [data.type, data.img, data.seb, data.Check(MapChipData.FLAG_SYNC_ANIMATION) ? 0 : 1, data.id];
    }

    static string FileName()
    {
        if (TownView.IsNetMode())
            return NetTownSystem.nowEvent is { } now ? now.mapData + ".map" : "friend_map_90_00.map";
        return AppData.GetInstance().debugMode ? "dev.map" : "map_100_00.map";
    }

    /// <summary>Areas that are not open are laid out anew each time: saves leave them out.</summary>
    static bool IsSaved(MapComponent map, chipSet cell) =>
        MapSystem.GetMapChip(map, cell.x, cell.y, false) is { } ground && (ground.areaGroup is not { } area || IsOpen(area.groupId));

    static bool IsOpen(int group) => GroupAreaData.GetDataForGroupId(group) is { isOpen: true };
}
