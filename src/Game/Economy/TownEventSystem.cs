namespace Town;

public partial class TownEventSystem
{
    /// <summary>The strengths of the running projects, summed by effect.</summary>
    static int[] townProject_ = new int[TownEventData.TOWN_EV_EFF_END];

    /// <summary>What the running projects of the home town give; nothing in a net town.</summary>
    public static int GetTownEventEffect(int effect) => GameForm.IsNetMode() ? 0 : townProject_[effect];

    /// <summary>Starts a town project.</summary>
    public static void HappenTownProject(int dataId) => throw new NotImplementedException();
}
