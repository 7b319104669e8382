namespace Town;

public partial class HumanSystem
{
    /// <summary>A building as the goal of a way: its cell and its kind.</summary>
    public record struct BuildingInfo(int Xi, int Yi, int MapChipDataId);

    /// <summary>A status as it counts for the resident now: with job, pet and town project.</summary>
    public static int GetStatus(Entity entHum, int status, int calcAdd, bool calcTownEvent) => throw new NotImplementedException();

    /// <summary>The residents, without tourists.</summary>
    public static List<Entity> GetHumanList() => [];

    /// <summary>Lets a character move into the house at a cell. None when another hero already plays the part.</summary>
    public static Entity? CreateHuman(int charaId, int xi, int yi, bool init) => throw new NotImplementedException();

    public static Entity? GetMyHome(Entity resident) => throw new NotImplementedException();

    /// <summary>How many residents have each job.</summary>
    public static int[] GetTownJobCount() => throw new NotImplementedException();

    /// <summary>Raises a status of a resident; 7 is the pocket money.</summary>
    public static void UpdateStatus(Entity person, int status, int value) => throw new NotImplementedException();

    public static void RankUp(Entity resident, int amount) => throw new NotImplementedException();
}
