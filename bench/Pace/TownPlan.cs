using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>Streets from left to right, one road across them, and doors that open down onto a street.</summary>
static class TownPlan
{
    const int Across = 50, Street = 51, StreetStep = 3;
    const int Footpath = 5, BrickLane = 6;
    const int MapSize = 128, Reach = 30, GardenReach = 2;

    static MapChipData Pavement => Data.mapChipData[Data.mapChipData[BrickLane].isFound ? BrickLane : Footpath];

    static bool IsStreet(int x, int y) => x == Across || (y - Street) % StreetStep == 0;

    /// <summary>The free lot next to the middle of the town, as its first cell.</summary>
    public static (int X, int Y)? FindLot(MapChipData kind)
    {
        if (kind.type == MapChipData.TYPE_PLANT)
            return FindGarden(kind);
        (int, int)? best = null;
        int nearest = int.MaxValue;
        int challenged = kind.getBuildingData() is { buyPrice: > 0 } ? AreaGroupSystem.GetChallengeArea()?.groupId ?? -1 : -1;
        for (int y = Street - Reach; y <= Street + Reach; y++)
            for (int x = Across - Reach; x <= Across + Reach; x++)
            {
                int distance = Math.Abs(x - Across) + Math.Abs(y - Street);
                // What a challenge asks for is earned by shops on its land.
                if (challenged != -1 && GroupAreaData.GetGroupNumber(x, y) == challenged)
                    distance -= MapSize;
                if (distance >= nearest || (y + kind.sizeHeight - Street) % StreetStep != 0 || !IsFree(kind, x, y))
                    continue;
                (best, nearest) = ((x, y), distance);
            }
        return best;
    }

    /// <summary>A cell beside the home or plot that is the least pleasant of all that have room for greens.</summary>
    static (int X, int Y)? FindGarden(MapChipData kind)
    {
        (int, int)? best = null;
        int poorest = int.MaxValue;
        foreach (var home in BuildingSystem.GetBuildingList())
        {
            if (home.mapChip.GetData().type is not (MapChipData.TYPE_HOUSE or MapChipData.TYPE_INVITE) || home.parameter[Param.GoodLive].value >= poorest)
                continue;
            for (int y = home.cell.yi - GardenReach; y <= home.cell.yi + GardenReach; y++)
                for (int x = home.cell.xi - GardenReach; x <= home.cell.xi + GardenReach; x++)
                    if (Math.Abs(x - home.cell.xi) + Math.Abs(y - home.cell.yi) <= GardenReach && IsFree(kind, x, y))
                        (best, poorest) = ((x, y), home.parameter[Param.GoodLive].value);
        }
        return best;
    }

    static bool IsFree(MapChipData kind, int left, int top)
    {
        bool plant = kind.type == MapChipData.TYPE_PLANT;
        for (int y = top; y < top + kind.sizeHeight; y++)
            for (int x = left; x < left + kind.sizeWidth; x++)
            {
                // A building with three rows stands over the next street, where that is not paved yet. Every second street stays free: one of them leads round the brook to the land behind it.
                if (x == Across || (IsStreet(x, y) && (kind.sizeHeight < StreetStep || (y - Street) / StreetStep % 2 != 0)) || !ChipPlaceSystem.CheckPlace(x, y, Direction.DOWN, kind, false, false)
                    || MapSystem.GetMapChipBuild(x, y) is not { } chip || chip.mapChip.GetData().type != MapChipData.TYPE_LAND)
                    return false;
                // The row behind the doors is for greens.
                if (plant && (y + 1 - Street) % StreetStep == 0)
                    return false;
            }
        return plant || (top + kind.sizeHeight - Street) % StreetStep == 0 && Way(left, top + kind.sizeHeight).All(IsPassable);
    }

    static bool IsPassable((int X, int Y) cell) => MapSystem.GetMapChipBuild(cell.X, cell.Y) is { hasMapChip: true } chip
        && (chip.mapChip.GetData().IsRoad || ChipPlaceSystem.CheckPlace(cell.X, cell.Y, Direction.DOWN, Pavement, false, false));

    /// <summary>From a door to the middle of the town.</summary>
    static IEnumerable<(int X, int Y)> Way(int x, int y)
    {
        for (; x != Across; x += Math.Sign(Across - x))
            yield return (x, y);
        for (; y != Street; y += Math.Sign(Street - y))
            yield return (x, y);
    }

    /// <summary>Builds on a lot, with the road that it lacks.</summary>
    public static bool Build(MapChipData kind, int x, int y)
    {
        if (kind.type != MapChipData.TYPE_PLANT)
            foreach (var (roadX, roadY) in Way(x, y + kind.sizeHeight))
                if (!MapSystem.GetMapChipBuild(roadX, roadY)!.mapChip.GetData().IsRoad)
                    Place(Pavement, roadX, roadY);
        return Place(kind, x, y);
    }

    static bool Place(MapChipData kind, int x, int y) =>
        ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, kind, CellUtil.GetRange(x, y, kind.sizeWidth, kind.sizeHeight, Direction.DOWN), true, false, true, -1, -1, false,
            ChipPlaceSystem.CONSUME_TYPE_NORMAL);

    /// <summary>Takes a plant or an obstacle away.</summary>
    public static void Clear(Entity thing)
    {
        var (x, y) = ObstacleWindow.CellOf(thing);
        var kind = thing.mapChip.GetData();
        DestructSystem.DestructChip(x, y, Direction.DOWN, kind, CellUtil.GetRange(x, y, kind.sizeWidth, kind.sizeHeight, Direction.DOWN), true, false, 0, false, false, true, false, false);
    }

    /// <summary>Lifts the fog from a land; it is the town's once its challenge is won.</summary>
    public static void Open(GroupAreaData land)
    {
        land.Find(true);
        AreaGroupSystem.SelectGroupArea(land.groupId, true);
        World.world.GetSystem<AreaGroupSystem>().OpenProduction();
    }
}
