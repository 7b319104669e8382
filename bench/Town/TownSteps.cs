using System.Diagnostics;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>How long the steps of a full town take in the course of a month: mean, worst, what they allocate, and which systems it is.</summary>
static class TownSteps
{
    const int MonthSteps = 4800, CountSteps = 50;

    sealed class Cost(string name)
    {
        public string Name => name;
        public double Sum, Worst;
        public int WorstHour;
        public long Bytes;
    }

    public static void Run(int months)
    {
        var watch = Stopwatch.StartNew();
        var town = new FullTown();
        Console.WriteLine($"{town.BuildingCount} buildings and {HumanSystem.GetHumanList().Count} people laid out in {watch.ElapsedMilliseconds} ms");
        double[] times = new double[MonthSteps];
        var systems = World.world.systemManager.UpdateSystems;
        var costs = systems.Select(system => new Cost(system.GetType().Name)).ToArray();
        for (int month = 0; month < months; month++)
        {
            foreach (var cost in costs)
                (cost.Sum, cost.Worst, cost.Bytes) = (0, 0, 0);
            long outside = 0, visits = CountVisits();
            for (int i = 0; i < times.Length; i++)
            {
                times[i] = Step(town, systems, costs);
                if (i % CountSteps == 0)
                    outside += HumanSystem.GetHumanListAll().Count(person => person.human.state != HumanSystem.STATE_HOME);
            }
            double sum = times.Sum();
            Array.Sort(times);
            Console.WriteLine($"month {month}: {sum / 1000:0.0} s, mean {sum / MonthSteps:0.000} ms, 99 % below {times[MonthSteps * 99 / 100]:0.00} ms, worst {times[^1]:0.0} ms, {costs.Sum(cost => cost.Bytes) / MonthSteps} bytes a step; {outside * CountSteps / MonthSteps} people out, {CountVisits() - visits} visits");
            foreach (var cost in costs.OrderByDescending(cost => cost.Sum).Take(12))
                Console.WriteLine($"    {cost.Name,-24} {cost.Sum / MonthSteps:0.0000} ms, worst {cost.Worst:0.0} ms at {cost.WorstHour} o'clock, {cost.Bytes / MonthSteps} bytes");
            // As the game does at the end of a month.
            town.Save();
            JSystem.Gc();
        }
        TownDeeds.Run(town);
    }

    static long CountVisits() => BuildingSystem.GetBuildingList().Sum(building => (long)building.parameter[Param.VisitTotal].value);

    static double Step(FullTown town, IReadOnlyList<IUpdateSystem> systems, Cost[] costs)
    {
        town.AdvanceClock();
        World.world.entityManager.ReleaseGone();
        double sum = 0;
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
            sum += time;
        }
        town.Answer();
        return sum;
    }
}
