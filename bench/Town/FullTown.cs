using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>The town as large as it can grow, with every system: streets, 3,000 buildings of all kinds and 1,000 people.</summary>
sealed class FullTown : BenchTown
{
    const int Size = 128, Road = 6, StreetStep = 5, CrossingStep = 25;
    const int Buildings = 3000, People = 1000;
    const int MonthSteps = 4800;

    public FullTown(int seed = 0) : base(seed)
    {
        Begin();
        Game.SetSaveI(AppData.SAVEI_TOWN_RANK, TownRankData.GetMaxTownRak());
        Game.AddMoney(1_000_000, true);
        foreach (var person in HumanSystem.GetHumanList().ToArray())
            person.Destroy();
        Build();
        MoveIn();
        Step();
        // A town that is laid out whole tells nobody of its streets; one that is loaded does.
        Save();
        Load();
    }

    public int BuildingCount { get; private set; }

    /// <summary>All the land is won.</summary>
    protected override string BuildMap(string maps) =>
        string.Join('\n', Enumerable.Range(0, Size).Select(x => string.Join('\t', Enumerable.Range(0, Size).Select(y => $"0,-1,-1,{x},{y},0"))));

    /// <summary>Lives through a month. In the first days everybody moves, builds and reaches goals at once.</summary>
    public void Settle()
    {
        for (int i = 0; i < MonthSteps; i++)
            Step();
    }

    /// <summary>Nobody explains the first steps or asks for a name when the town is played, and the game's own map keeps none of the land closed.</summary>
    public void PrepareForPlay()
    {
        foreach (var area in Data.groupAreaData.Where(static area => area != null))
            area.openState_ = GroupAreaData.OPEN_STATE_GET_AREA;
        foreach (var record in Data.eventData.Where(static record => record != null))
            record.isExecuted_ = true;
        foreach (var hint in Data.tutorialData.Where(static hint => hint != null))
            hint.Done();
    }

    static void Place(MapChipData chip, int x, int y, int dir)
    {
        var (width, height) = dir is Direction.LEFT or Direction.RIGHT ? (chip.sizeHeight, chip.sizeWidth) : (chip.sizeWidth, chip.sizeHeight);
        ChipPlaceSystem.PlaceChip(x, y, dir, chip, CellUtil.GetRange(x, y, width, height, dir), false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_INIT);
    }

    /// <summary>Streets with buildings on both sides, their doors to the street, and trees where room is left behind them.</summary>
    void Build()
    {
        for (int y = 1; y < Size; y += StreetStep)
            for (int x = 0; x < Size; x++)
                Place(Data.mapChipData[Road], x, y, Direction.DOWN);
        for (int x = 2; x < Size; x += CrossingStep)
            for (int y = 0; y < Size; y++)
                if (y % StreetStep != 1)
                    Place(Data.mapChipData[Road], x, y, Direction.DOWN);

        var houses = Kinds(MapChipData.TYPE_HOUSE);
        var others = Kinds(MapChipData.TYPE_BUILDING).Concat(Kinds(MapChipData.TYPE_OFFICE)).Concat(Kinds(MapChipData.TYPE_TOURISM_PORTS)).ToArray();
        var trees = Kinds(MapChipData.TYPE_PLANT);
        for (int y = 1; y < Size - StreetStep; y += StreetStep)
        {
            Line(y + 1, Direction.UP);
            Line(y + StreetStep - 1, Direction.DOWN);
        }

        void Line(int y, int door)
        {
            for (int x = 0; x < Size && BuildingCount < Buildings;)
            {
                var kind = BuildingCount % 3 == 0 ? houses[BuildingCount / 3 % houses.Length] : others[BuildingCount % others.Length];
                int crossing = (x - 2 + CrossingStep) % CrossingStep;
                if (crossing == 0 || crossing + kind.sizeWidth > CrossingStep || x + kind.sizeWidth > Size)
                {
                    x++;
                    continue;
                }
                Place(kind, x, door == Direction.UP ? y : y - kind.sizeHeight + 1, door);
                if (kind.sizeHeight == 1)
                    Place(trees[x % trees.Length], x, door == Direction.UP ? y + 1 : y - 1, Direction.DOWN);
                BuildingCount++;
                x += kind.sizeWidth;
            }
        }
    }

    static MapChipData[] Kinds(int type) =>
        [.. Data.mapChipData.Where(chip => chip != null && chip.type == type && chip.getBuildingData() is { } row && (type != MapChipData.TYPE_BUILDING || row.buyPrice > 0)
            && (type == MapChipData.TYPE_PLANT ? chip is { sizeWidth: 1, sizeHeight: 1 } : chip is { sizeWidth: <= 2, sizeHeight: <= 2 }))];

    /// <summary>A shop of the player on the first free lot, as a site.</summary>
    public Entity BuildShop(MapChipData kind)
    {
        for (int y = StreetStep; y < Size; y += StreetStep)
            for (int x = 0; x < Size; x++)
                if (ChipPlaceSystem.CheckPlace(x, y, Direction.DOWN, kind, false, false) && MapSystem.GetMapChipBuild(x, y)!.mapChip.data.type == MapChipData.TYPE_LAND)
                {
                    ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, kind, CellUtil.GetRange(x, y, 1, 1, Direction.DOWN), true, false, true, -1, -1, false,
                        ChipPlaceSystem.CONSUME_TYPE_NORMAL);
                    return MapSystem.GetMapChip(x, y, false)!;
                }
        throw new InvalidOperationException("The town has no room for another shop.");
    }

    public void PullDown(Entity building)
    {
        var (kind, rect, dir) = (building.mapChip.data, building.mapChipRect, MapSystem.GetEntranceDir(building));
        DestructSystem.DestructChip(rect.xi, rect.yi, dir, kind, CellUtil.GetRange(rect.xi, rect.yi, kind.sizeWidth, kind.sizeHeight, dir), false, false, 0, false, true, true, false, false);
    }

    void MoveIn()
    {
        var homes = BuildingSystem.GetBuildingList().Where(building => building.mapChip.GetData().type == MapChipData.TYPE_HOUSE).ToArray();
        for (int i = 0; i < People; i++)
        {
            var home = homes[i % homes.Length];
            HumanSystem.CreateHuman(1 + i % (Data.charaData.Length - 1), home.cell.xi, home.cell.yi, true);
        }
    }
}
