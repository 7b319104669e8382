using Town;
namespace Bench;
static class Diag
{
    static readonly SortedDictionary<string, int> states = [];
    static int samples;
    public static void Sample(PaceTown town)
    {
        if (town.Game.IsNight()) return;
        foreach (var p in HumanSystem.GetHumanList())
        {
            var h = p.human;
            string s = h.state == HumanSystem.STATE_HOME ? (p.parameter[Param.Energy].rate < 100 ? "resting" : $"ready cause {h.activeCause_} q{h.BuildingQueue.Count}") : h.state == HumanSystem.STATE_NORMAL ? (p.hasQueue ? $"queue{p.queue.queueType_} first={p.queue.queueIndex_ == 0}" : h.returnQueue == 1 ? "going home" : "walking") : "state " + h.state;
            states[s] = states.GetValueOrDefault(s) + 1; samples++;
        }
    }
    static int o0, c0, s0;
    public static void Month(PaceTown town)
    {
        int office = 0, chat = 0, shop = 0;
        foreach (var b in BuildingSystem.GetBuildingList())
        {
            int v = b.parameter?.paramSet.Get(Param.VisitTotal)?.value ?? 0;
            if (b.mapChip.GetData().type == MapChipData.TYPE_OFFICE) office += v;
            else if (b.mapChip.getBuildingData()?.actionType == 2) chat += v;
            else shop += v;
        }
        var people = HumanSystem.GetHumanList();
        double n = people.Count;
        Console.WriteLine($"== month {town.Months}: {n} people, {people.Count(p => Data.jobData[p.parameter[Param.Job].value].IsStudent)} students, shop {(shop - s0) / n:0.0} chat {(chat - c0) / n:0.0} office {(office - o0) / n:0.0}; last income {town.LastIncome}, per sale {town.LastIncome / Math.Max(1.0, shop - s0):0.0}; " + string.Join(", ", states.OrderByDescending(s => s.Value).Take(6).Select(s => $"{s.Key} {100 * s.Value / Math.Max(1, samples)}%")));
        (o0, c0, s0) = (office, chat, shop); samples = 0; states.Clear();
    }
}
