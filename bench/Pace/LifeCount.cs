using Town;

namespace Bench;

/// <summary>Counts what the people of a town do in a year. A life that has come to a stop shows here first.</summary>
sealed class LifeCount(PaceTown town)
{
    readonly HashSet<long> visitors_ = [], trains_ = [], rides_ = [];
    readonly Dictionary<string, long> before_ = [];

    /// <summary>To be called at every step: visitors, trains and rides come and go.</summary>
    public void Look()
    {
        foreach (var person in HumanSystem.GetHumanListAll())
        {
            if (person.human.isTourism())
                visitors_.Add(person.id);
            if (person.human.vehicle is { } vehicle && vehicle.IsAlive())
                rides_.Add(vehicle.id);
        }
        foreach (var car in World.world.GetSubSet(Filter.And(ComponentType.Train)).entities)
            trains_.Add(car.id);
    }

    public void PrintYear()
    {
        var people = HumanSystem.GetHumanList();
        var buildings = BuildingSystem.GetBuildingList();
        Console.WriteLine("      " + string.Join(", ",
            Grown("visits", Visits(MapChipData.TYPE_BUILDING)), Grown("shifts", Visits(MapChipData.TYPE_OFFICE)),
            Grown("weddings", town.Game.GetSaveI(AppData.SAVEI_MARRIAGE_COUNT)), Grown("new jobs", Data.jobData.Sum(job => (long)(job?.jobChengeCount_ ?? 0))),
            Grown("grown up", town.Game.GetSaveI(AppData.SAVEI_EVOLUTION_COUNT)), Grown("dreams", people.Sum(person => (long)person.human.DreamClearCount())),
            Grown("treasures", people.Sum(person => (long)person.human.getTreasureList.Count)), Grown("vehicles", people.Sum(person => (long)person.human.haveVehicle.Count)),
            Grown("pets", people.Count(person => person.human.animalPet.IsAlive())), $"{rides_.Count} rides", $"{visitors_.Count} visitors", $"{trains_.Count} train cars",
            $"{people.Sum(person => (long)person.parameter[Param.PocketMoney].value)} money at home"));
        visitors_.Clear();
        trains_.Clear();
        rides_.Clear();

        long Visits(int type) => buildings.Where(building => building.mapChip.data.type == type).Sum(building => (long)building.parameter[Param.VisitTotal].value);
    }

    string Grown(string name, long now)
    {
        long change = now - before_.GetValueOrDefault(name);
        before_[name] = now;
        return $"{change} {name}";
    }
}
