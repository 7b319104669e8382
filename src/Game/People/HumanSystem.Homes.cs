/*
 * Answers who lives in which building, whether a person's home still stands, and puts people back
 * into it. Residents and tourists share one live set; isTourism tells them apart, and a tourist's
 * home is a port or, in a net town, also certain event buildings. GetMyHome looks the building up
 * on the map at each call, so a home that has been torn down gives null. ForceReturn uses it
 * together with ClearScript and ClearQueue, which the battle code needs as well.
 */
namespace Town;

/// <summary>Who lives where, and the way back home at once.</summary>
public partial class HumanSystem
{
    /// <summary>Everyone on the map, visitors too.</summary>
    public static HashSet<Entity> GetHumanListAll() => subset_.Entities;

    public static int GetHumanCount() => subset_.Entities.Count;

    /// <summary>
    /// Evaluated while it is read, straight from the live set. Where people may come or go in the
    /// loop, use GetHumanList, which makes a copy.
    /// </summary>
    public static IEnumerable<Entity> EnumerateHumans() => subset_.Entities.Where(static person => !person.human.isTourism());

    public static int CountResidents()
    {
        int count = 0;
        foreach (var person in subset_.Entities)
            if (!person.human.isTourism())
                count++;
        return count;
    }

    /// <summary>The residents, without tourists.</summary>
    public static List<Entity> GetHumanList() => [.. EnumerateHumans()];

    public static Entity? GetMyHome(Entity ent)
    {
        var human = ent.human;
        if (human.myHouse is not { } house)
            return null;
        if (!human.isTourism())
            return MapSystem.GetMapChipTypeOf(house.x, house.y, MapChipData.TYPE_HOUSE);
        if (TownView.IsMainMode())
            return MapSystem.GetMapChipTypeOf(house.x, house.y, MapChipData.TYPE_TOURISM_PORTS);
        // Outside the main mode a tourist may also come from an event building, so the type is
        // tested here instead of by the lookup.
        if (MapSystem.GetMapChipBuild(house) is not { hasMapChip: true } chip)
            return null;
        var data = chip.mapChip.GetData();
        return data.type == MapChipData.TYPE_TOURISM_PORTS
            || data.getEventMapBuilData() is { effectCategory: EventMapBuildingData.EFFECT_CATEGORY_PORT or EventMapBuildingData.EFFECT_CATEGORY_VISIT } ? chip : null;
    }

    public static bool HaveMyHome(Entity ent) => GetMyHome(ent) != null;

    /// <summary>Whether a person rests at its own home.</summary>
    public static bool StayMyHome(Entity ent)
    {
        if (ent.human is not { state: STATE_HOME, myHouse: { } house } || !ent.hasCell)
            return false;
        var home = MapSystem.GetMapChipBuild(house);
        var here = MapSystem.GetMapChipBuild(ent.cell.xi, ent.cell.yi);
        // The same building settles it. Failing that, two living buildings also count if they are
        // of one kind or stand in the same column or row.
        return home != null && home == here || home.IsAlive() && here.IsAlive()
            && (home.mapChip.dataId == here.mapChip.dataId || here.cell.xi == home.cell.xi || here.cell.yi == home.cell.yi);
    }

    /// <summary>
    /// Gives the first match in the order of the set and, unlike GetHouseOwnerList, looks at
    /// tourists too.
    /// </summary>
    public static Entity? GetHouseOwner(int xi, int yi)
    {
        var building = MapSystem.GetMapChipBuild(xi, yi);
        foreach (var person in subset_.Entities)
            if (Owns(person, building, xi, yi))
                return person;
        return null;
    }

    public static List<Entity> GetHouseOwnerList(int xi, int yi)
    {
        var building = MapSystem.GetMapChipBuild(xi, yi);
        var owners = new List<Entity>();
        foreach (var person in subset_.Entities)
            if (!person.human.isTourism() && Owns(person, building, xi, yi))
                owners.Add(person);
        return owners;
    }

    static bool Owns(Entity person, Entity? building, int xi, int yi)
    {
        if (person.human.myHouse is not { } house)
            return false;
        // Without a building that has a rectangle only the exact cell counts.
        if (building is not { hasMapChipRect: true })
            return house.x == xi && house.y == yi;
        var rect = building.mapChipRect;
        // The far edges are outside: with xi = 4 and width 2, house.x may be 4 or 5 but not 6.
        return house.x >= rect.xi && house.x < rect.xi + rect.width && house.y >= rect.yi && house.y < rect.yi + rect.height;
    }

    /// <summary>Puts a person back into its home at once.</summary>
    public static void ForceReturn(Entity ent)
    {
        ClearScript(ent);
        ClearQueue(ent);
        var human = ent.human;
        human.state = STATE_HOME;
        // All flags fall here, so FLAG_INVISIBLE has to be set after this line.
        human.flag = 0;
        human.returnQueue = 1;
        ent.seb.layer = 0;
        // Who was carried has no seat any more.
        ent.position.parent = ent.speed.parent = null;
        ent.position.SetOffset(0, 0, 0);
        human.actionCount_ = 0;
        // If the home is gone the person stays visible at the present place, though its state is
        // already STATE_HOME.
        if (GetMyHome(ent) is { } home)
        {
            PutAtEntrance(ent, home);
            human.On(FLAG_INVISIBLE);
        }
        human.noneRoute = 0;
    }

    public static void ClearScript(Entity ent)
    {
        // over_ takes the commands before the list is emptied; the other way round it would get
        // nothing.
        over_.AddRange(ent.human.scripts);
        ent.human.scripts.Clear();
    }

    public static void ClearQueue(Entity ent)
    {
        // Done even without a queue, since a person may be walking on a plain move command and
        // would keep its last speed.
        StopWalking(ent);
        if (ent.hasQueue)
            ent.RemoveQueue();
    }

    static void StopWalking(Entity ent) => ent.speed.vx = ent.speed.vz = 0;

    /// <summary>A new month: everything may be visited again.</summary>
    public static void ClearGoneListAll()
    {
        // Tourists are included, and both records are emptied together.
        foreach (var person in subset_.Entities)
        {
            person.human.goneBuldingList.Clear();
            person.human.outAreaBuild_.Clear();
        }
    }
}
