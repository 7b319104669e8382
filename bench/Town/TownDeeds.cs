/*
 * Times what a player can do to a full town. Run picks up to twelve small shops of different kinds
 * and hands each deed to Measure, which does it twelve times, with twenty steps of the town after
 * each. The deeds share one town, so their order matters: a kind is closed before it is levelled
 * up, and the shops are pulled down only when no later deed needs them.
 */
using Town;

namespace Bench;

/// <summary>How long a full town stands still when the player changes it, saves it and loads it again.</summary>
static class TownDeeds
{
    const int Times = 12;
    const int Shown = 20;

    public static void Run(FullTown town)
    {
        // The deeds index this array up to 11, so a town with fewer than twelve such kinds ends in
        // an exception.
        var shops = BuildingSystem.GetBuildingList().Where(building => building.mapChip.data is { type: MapChipData.TYPE_BUILDING, sizeWidth: 1, sizeHeight: 1 })
            .DistinctBy(building => building.mapChip.dataId).Take(Times).ToArray();
        Measure(town, "a site begun", i => town.BuildShop(shops[i].mapChip.data));
        Measure(town, "a site begun and finished", i => town.BuildShop(shops[i].mapChip.data).construction.endValue = 0);
        Measure(town, "a kind closed for its next level", i => LevelingSystem.SetLevelingAll(shops[i]));
        Measure(town, "a kind levelled up", i =>
        {
            LevelingSystem.FinishLeveling(shops[i]);
            shops[i].mapChip.data.LevelUp();
            World.world.Send(EventType.ShopLevelUp, BuildingSystem.GetBuildingList().Where(building => building.mapChip.dataId == shops[i].mapChip.dataId).ToList());
        });
        Measure(town, "a building pulled down", i => town.PullDown(shops[i]));
        Measure(town, "saved", _ => town.Save());
        Measure(town, "loaded", _ => town.Load());
    }

    /// <summary>The deed, and the longest of the steps after it: some systems take notice later.</summary>
    static void Measure(FullTown town, string name, Action<int> deed)
    {
        double[] deeds = new double[Times];
        double longest = 0;
        for (int i = 0; i < Times; i++)
        {
            deeds[i] = TimeOf(() => deed(i));
            for (int step = 0; step < Shown; step++)
                longest = Math.Max(longest, TimeOf(town.Step));
        }
        // Of twelve sorted times, index 6 is the seventh smallest, the upper of the two middle
        // ones.
        Array.Sort(deeds);
        Console.WriteLine($"{name,-34} {deeds[Times / 2],6:0.0} ms, worst {deeds[^1]:0.0} ms; longest step after it {longest:0.0} ms");
    }

    static double TimeOf(Action action)
    {
        double start = ThreadClock.Milliseconds;
        action();
        return ThreadClock.Milliseconds - start;
    }
}
