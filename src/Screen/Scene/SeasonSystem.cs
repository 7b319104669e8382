namespace Town;

/// <summary>
/// Gives the ground, the plants and the buildings the pictures of the season. New pictures are loaded whole before the old ones go, and change
/// places with them between two frames.
/// </summary>
public sealed partial class SeasonSystem : SeasonCalendar, IInitSystem, IUpdateSystem, IDrawSystem, IPausable
{
    public static readonly string[] SEASON_STRS = ["春", "夏", "秋", "冬"];

    const int LoadByWorker = AppData.SEASON_IMG_MULTI_LOAD;

    int changeWaitFrame_;
    int loopCount_;

    public void Init(World world) { }

    public static int GetCurrentSeasonResource() => currentSeasonResouce_;

    /// <summary>Changes the pictures while the town is played.</summary>
    /// <param name="mode">How, as the player has set it: <see cref="AppData.SEASON_IMG_MULTI_LOAD"/> goes on playing meanwhile.</param>
    public void ChangeResourceManager(int season, int mode)
    {
        bool isThere = season == shownSeason_ && !IsLoading();
        currentSeasonResouce_ = season;
        if (isThere)
            return;
        if (mode == LoadByWorker)
            StartWorker(season);
        else
            changeWaitFrame_ = 2;
    }

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public bool NeedsUpdate(int frameCount) => enabled && frameCount == 0;

    public void Update(int frameCount)
    {
        loopCount_ = (loopCount_ + 1) % int.MaxValue;
        if (th_ is null)
            threadState = THREAD_STATE_NONE;
        if (changeWaitFrame_ == 0 || --changeWaitFrame_ > 0)
            return;
        // Who chose to stop for the pictures need not stop for long, either.
        if (IApplication.GetCurrentApp() != null)
            StartWorker(currentSeasonResouce_);
        else
            ChangeNow(currentSeasonResouce_);
    }

    internal static string DescribeLoading(World world) =>
        world.HasSystem(typeof(SeasonSystem)) && world.GetSystem<SeasonSystem>().IsLoading() ? "on" : "off";
}
