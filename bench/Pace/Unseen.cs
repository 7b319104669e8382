using Town;

namespace Bench;

/// <summary>What a whole game has not shown. Much of it waits for a player who looks for it; what no town ever shows may be out of reach.</summary>
static class Unseen
{
    public static void Print()
    {
        Tell("Jobs", Data.jobData, static job => job.isFound, static job => job.name);
        Tell("Vehicles", Data.vehicleData, static vehicle => vehicle.isFound, static vehicle => vehicle.name);
        Tell("Animals", Data.animalData, static animal => animal.isFound, static animal => animal.name);
        Tell("Projects", Data.townEventData, static project => project.isFound, static project => project.name);
        Tell("Trophies", Data.trophyData, static trophy => trophy.IsComplete, static trophy => trophy.GetTrophyTitle());
        Tell("Residents", Data.charaData, static chara => HumanSystem.GetHumanList().Exists(person => person.human.dataId == chara.id), static chara => chara.GetDefaultName());
        Tell("Combinations", Data.combinationData, static combination => combination.isFound, static combination => combination.name);
    }

    static void Tell<T>(string what, IEnumerable<T?> table, Func<T, bool> isSeen, Func<T, string> name) where T : BaseData
    {
        string[] unseen = [.. table.OfType<T>().Where(row => !isSeen(row)).Select(row => $"{row.id} {name(row)}")];
        Console.WriteLine($"{what} not seen: {unseen.Length}; {string.Join(", ", unseen)}");
    }
}
