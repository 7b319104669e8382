namespace Town;

public partial class HumanSystem
{
    /// <summary>A status as it counts for the resident now: with job, pet and town project.</summary>
    public static int GetStatus(Entity entHum, int status, int calcAdd, bool calcTownEvent) => throw new NotImplementedException();
}
