using System.Runtime.InteropServices;

namespace Town;

/// <summary>
/// Counts of what stands and lives in the town, taken when a condition first asks. Kept while many events are tested in a row, which ask the same
/// questions; cleared before any other test.
/// </summary>
sealed class TownCensus
{
    readonly Dictionary<int, int> chips_ = [];
    readonly Dictionary<int, int> plants_ = [];
    readonly Dictionary<int, int> types_ = [];
    readonly HashSet<int> characters_ = [];
    readonly HashSet<int> jobs_ = [];
    bool countedPlants_, countedResidents_;

    /// <summary>The buildings that were counted. No building turns into another kind, so their counts outlast a test.</summary>
    long countedBuildings_;

    public void Clear() => countedPlants_ = countedResidents_ = false;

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
        if (!countedPlants_)
        {
            plants_.Clear();
            foreach (var entity in BuildingSystem.GetOwnNature())
                Add(plants_, entity.mapChip.dataId);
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
        if (countedBuildings_ == BuildingSystem.BuildingsStamp)
            return;
        chips_.Clear();
        types_.Clear();
        foreach (var entity in BuildingSystem.GetBuildingList())
        {
            Add(chips_, entity.mapChip.dataId);
            Add(types_, entity.mapChip.data.type);
        }
        countedBuildings_ = BuildingSystem.BuildingsStamp;
    }

    void CountResidents()
    {
        if (countedResidents_)
            return;
        characters_.Clear();
        jobs_.Clear();
        foreach (var human in HumanSystem.EnumerateHumans())
        {
            characters_.Add(human.human.dataId);
            if (human.hasParameter)
                jobs_.Add(human.parameter[Param.Job].value);
        }
        countedResidents_ = true;
    }

    static void Add(Dictionary<int, int> counts, int key) => CollectionsMarshal.GetValueRefOrAddDefault(counts, key, out _)++;
}
