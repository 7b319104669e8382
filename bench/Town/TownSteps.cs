/*
 * Plays a full town month by month and prints what its steps cost. Run sends every seventh step to
 * StepApart, which times each system on its own, and the others to Step, which times the whole
 * world update, so totals and shares come from different steps. After the last month TownDeeds
 * goes on with the same town.
 */
using System.Diagnostics;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>How long the steps of a full town take in the course of a month: mean, worst, what they allocate, and which systems it is.</summary>
static class TownSteps
{
    const int MonthSteps = 4800, CountSteps = 50;

    /// <summary>Only some steps are taken apart, as reading the clock for every system costs a fifth of a step. A prime number meets all that happens every so many steps.</summary>
    const int ApartSteps = 7;

    sealed class Cost(string name)
    {
        public string Name => name;
        public double Sum, Worst;
        /// <summary>
        /// Written together with Worst, so it means something only while that is above zero.
        /// </summary>
        public int WorstHour;
        public long Bytes;
    }

    public static void Run(int months)
    {
        var watch = Stopwatch.StartNew();
        // The town is not settled first, so month 0 includes the rush of the first days.
        var town = new FullTown();
        Console.WriteLine($"{town.BuildingCount} buildings and {HumanSystem.GetHumanList().Count} people laid out in {watch.ElapsedMilliseconds} ms");
        var times = new List<double>(MonthSteps);
        var systems = World.world.systemManager.UpdateSystems;
        // The cost at an index belongs to the system at the same index, and StepApart relies on
        // that.
        var costs = systems.Select(system => new Cost(system.GetType().Name)).ToArray();
        for (int month = 0; month < months; month++)
        {
            foreach (var cost in costs)
                (cost.Sum, cost.Worst, cost.Bytes) = (0, 0, 0);
            long outside = 0, visits = CountVisits();
            times.Clear();
            long bytes = 0;
            for (int i = 0; i < MonthSteps; i++)
            {
                // Steps 0, 7, 14 and so on up to 4795 go this way, 686 of 4,800, which leaves
                // 4,114 in times and bytes.
                if (i % ApartSteps == 0)
                    StepApart(town, systems, costs);
                else
                    times.Add(Step(town, ref bytes));
                if (i % CountSteps == 0)
                    outside += HumanSystem.GetHumanListAll().Count(person => person.human.state != HumanSystem.STATE_HOME);
            }
            double sum = times.Sum();
            // The median, the 99 % mark and the worst are read by position, so the times must be
            // in order.
            times.Sort();
            Console.WriteLine($"month {month}: mean {sum / times.Count:0.000} ms, median {times[times.Count / 2]:0.000}, 99 % below {times[times.Count * 99 / 100]:0.00} ms, worst {times[^1]:0.0} ms, {bytes / times.Count} bytes a step; {outside * CountSteps / MonthSteps} people out, {CountVisits() - visits} visits");
            // 686 samples times seven make 4,802, so this gives about the mean over all steps,
            // including those in which a system had nothing to do.
            foreach (var cost in costs.OrderByDescending(cost => cost.Sum).Take(12))
                Console.WriteLine($"    {cost.Name,-24} {cost.Sum * ApartSteps / MonthSteps:0.0000} ms, worst {cost.Worst:0.0} ms at {cost.WorstHour} o'clock, {cost.Bytes * ApartSteps / MonthSteps} bytes");
            // As the game does at the end of a month.
            town.Save();
            JSystem.Gc();
        }
        TownDeeds.Run(town);
    }

    /// <summary>
    /// Only buildings that stand now are summed, so one pulled down takes its visits along.
    /// </summary>
    static long CountVisits() => BuildingSystem.GetBuildingList().Sum(building => (long)building.parameter[Param.VisitTotal].value);

    static double Step(FullTown town, ref long bytes)
    {
        town.AdvanceClock();
        long before = GC.GetAllocatedBytesForCurrentThread();
        double start = ThreadClock.Milliseconds;
        World.world.Update(0);
        double time = ThreadClock.Milliseconds - start;
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        town.Answer();
        return time;
    }

    /// <summary>
    /// Goes through the systems by hand where Step calls the world's update, with the clock and the
    /// answers again left out of the time.
    /// </summary>
    static void StepApart(FullTown town, IReadOnlyList<IUpdateSystem> systems, Cost[] costs)
    {
        town.AdvanceClock();
        World.world.entityManager.ReleaseGone();
        for (int i = 0; i < systems.Count; i++)
        {
            if (!systems[i].NeedsUpdate(0))
                continue;
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            double start = ThreadClock.Milliseconds;
            systems[i].Update(0);
            double time = ThreadClock.Milliseconds - start;
            costs[i].Sum += time;
            if (time > costs[i].Worst)
                (costs[i].Worst, costs[i].WorstHour) = (time, town.Game.GetHour());
            costs[i].Bytes += GC.GetAllocatedBytesForCurrentThread() - bytes;
        }
        town.Answer();
    }
}
