using System.Runtime.InteropServices;

namespace Town;

/// <summary>
/// Counts of what stands and lives in the town, taken when a condition first asks and kept for the frame: a hundred events ask the same
/// questions in one frame.
/// </summary>
sealed class TownCensus
{
    readonly Dictionary<int, int> chips_ = [];
    readonly Dictionary<int, int> plants_ = [];
    readonly Dictionary<int, int> types_ = [];
    readonly HashSet<int> characters_ = [];
    readonly HashSet<int> jobs_ = [];
    bool countedBuildings_, countedPlants_, countedResidents_;
    int buildings_, plantsStanding_;
    long frame_ = -1;

    /// <summary>Forgets the counts: the town has changed.</summary>
    public void Clear() => countedBuildings_ = countedPlants_ = countedResidents_ = false;

    /// <summary>Forgets the counts of an earlier frame.</summary>
    public void Begin(long frame)
    {
        if (frame_ == frame)
            return;
        frame_ = frame;
        Clear();
    }

    public int CountChips(int chip)
    {
        CountBuildings();
        return chips_.GetValueOrDefault(chip);
    }

    public int CountTypes(params ReadOnlySpan<int> types)
    {
        CountBuildings();
        int count = 0;
        foreach (int type in types)
            count += types_.GetValueOrDefault(type);
        return count;
    }

    public int CountPlants(int chip)
    {
        var nature = BuildingSystem.GetNatureList();
        if (!countedPlants_ || plantsStanding_ != nature.Count)
        {
            plants_.Clear();
            foreach (var entity in nature)
                Add(plants_, entity.mapChip.dataId);
            plantsStanding_ = nature.Count;
            countedPlants_ = true;
        }
        return plants_.GetValueOrDefault(chip);
    }

    public bool HasCharacter(int id)
    {
        CountResidents();
        return characters_.Contains(id);
    }

    public bool HasJob(int id)
    {
        CountResidents();
        return jobs_.Contains(id);
    }

    void CountBuildings()
    {
        var list = BuildingSystem.GetBuildingList();
        if (countedBuildings_ && buildings_ == list.Count)
            return;
        chips_.Clear();
        types_.Clear();
        foreach (var entity in list)
        {
            Add(chips_, entity.mapChip.dataId);
            Add(types_, entity.mapChip.data.type);
        }
        buildings_ = list.Count;
        countedBuildings_ = true;
    }

    void CountResidents()
    {
        if (countedResidents_)
            return;
        characters_.Clear();
        jobs_.Clear();
        foreach (var human in HumanSystem.GetHumanList())
        {
            characters_.Add(human.human.dataId);
            if (human.hasParameter)
                jobs_.Add(human.parameter[Param.Job].value);
        }
        countedResidents_ = true;
    }

    static void Add(Dictionary<int, int> counts, int key) => CollectionsMarshal.GetValueRefOrAddDefault(counts, key, out _)++;
}
