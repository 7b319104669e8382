namespace Town;

public sealed partial class CellularAutomatonMapGenerator
{
    const int CoverChip = 159;
    const int FloorChip = 17;
    const int FirstResident = 3; // those before are the heroes

    /// <summary>Puts up the buildings of a new town, with its first residents, and hides the areas that are not open yet.</summary>
    public void GenerateBuild(bool loaded)
    {
        var hide = Array.Find(Data.mapChipData, data => data?.type == MapChipData.TYPE_HIDE);
        var residents = loaded ? [] : FirstResidents();
        foreach (var cell in chipset_.Values)
        {
            try
            {
                if (cell.group != -1 && !IsOpen(cell.group))
                    Hide(cell, hide!.id);
                else if (cell.build != -1 && !loaded)
                    Build(cell, residents);
            }
            catch (Exception error)
            {
                // One bad cell costs a building, not the town.
                Log.Println(error.Message);
                Log.Println($"_chip_{cell.chip}_group_{cell.group}_build_{cell.build}_X_{cell.x}_Y_{cell.y}_dir_{cell.dir}");
            }
        }
    }

    static List<CharaData> FirstResidents()
    {
        if (!AppData.GetInstance().debugMode)
            return [.. Data.charaData.Where(chara => chara != null && chara.Check(CharaData.FLAG_FIRST_LIVE))];
        return Lib.Shuffle(Data.charaData.Where(chara => chara != null && chara.id >= FirstResident).ToList());
    }

    static void Build(chipSet cell, List<CharaData> residents)
    {
        var data = Data.mapChipData[cell.build];
        var (xi, yi, range) = FindPlace(cell, data);
        if (!data.IsRoadWay)
            foreach (var floor in range)
                Place(floor.x, floor.y, Direction.UP, Data.mapChipData[FloorChip], [floor]);
        Place(xi, yi, cell.dir, data, range);
        if (data.type == MapChipData.TYPE_HOUSE && residents.Count > 0)
            MoveIn(xi, yi, residents);
    }

    /// <summary>Where a building of the map stands. The map names it at its last cell, a road at its first.</summary>
    internal static (int X, int Y, List<Vector2D<int>> Cells) FindPlace(chipSet cell, MapChipData data)
    {
        int x = cell.x, y = cell.y;
        if (!data.IsRoadWay)
        {
            bool lies = cell.dir is Direction.RIGHT or Direction.LEFT;
            x -= (lies ? data.sizeHeight : data.sizeWidth) - 1;
            y -= (lies ? data.sizeWidth : data.sizeHeight) - 1;
        }
        return (x, y, CellUtil.GetRange(x, y, data.sizeWidth, data.sizeHeight, cell.dir));
    }

    /// <summary>The last of the residents moves into every house that is left.</summary>
    static void MoveIn(int xi, int yi, List<CharaData> residents)
    {
        var resident = HumanSystem.CreateHuman(residents[0].id, xi, yi, true);
        if (residents.Count > 1)
            residents.RemoveAt(0);
        if (resident != null)
            BuildingSystem.ActiveStartHuman(resident);
    }

    static void Place(int xi, int yi, int dir, MapChipData data, List<Vector2D<int>> range) =>
        ChipPlaceSystem.PlaceChip(xi, yi, dir, data, range, false, true, true, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_INIT);

    /// <summary>Covers a cell: what stood on it is gone, and smoke lies over new ground.</summary>
    internal static void Hide(chipSet cell, int hideId)
    {
        var world = World.world;
        var map = world.map!;
        MapSystem.ChangeMapChip(map, cell.x, cell.y, CoverChip);
        var data = Data.mapChipData[ConstructionSystem.GetRandomChipId(hideId)];
        var smoke = world.CreateMapChip(cell.x - data.sizeWidth + 1, cell.y - data.sizeHeight + 1, data.height, data.GetResource(), data.seb, 0, 0,
            data.img, map.stepX, map.stepZ, false, data.id, 1);
        if (MapSystem.GetMapChip(map, cell.x, cell.y, false) is not { } ground)
            return;
        ground.AddInvisible();
        CellSystem.AddChild(ground, smoke);
    }
}
