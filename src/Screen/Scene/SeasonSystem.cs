namespace Town;

/// <summary>
/// Gives the ground, the plants and the buildings the pictures of the season. New pictures are loaded whole before the old ones go, and change
/// places with them between two frames.
/// </summary>
public sealed partial class SeasonSystem : BaseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IPausable
{
    public const int SEASON_SPRING = 0;
    public const int SEASON_SUMMER = 1;
    public const int SEASON_AUTUMN = 2;
    public const int SEASON_WINTER = 3;
    public const int SEASON_END = 4;

    public static readonly string[] SEASON_STRS = ["春", "夏", "秋", "冬"];

    const int LoadByWorker = AppData.SEASON_IMG_MULTI_LOAD;

    /// <summary>The season whose pictures are on screen or on their way there.</summary>
    static int currentSeasonResouce_;

    int changeWaitFrame_;
    int loopCount_;

    public void Init(World world) { }

    /// <summary>The season of a month, counted from 0. A town is founded in spring, whatever the month; it stays spring in a net town.</summary>
    public static int GetSeasonNum(int year, int month)
    {
        if (GameForm.IsNetMode())
            return SEASON_SPRING;
        return month switch
        {
            >= 5 and <= 7 => SEASON_SUMMER,
            >= 8 and <= 10 => SEASON_AUTUMN,
            >= 11 => SEASON_WINTER,
            _ => year != 0 && month < 2 ? SEASON_WINTER : SEASON_SPRING,
        };
    }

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

    internal static void ResetForTests() => currentSeasonResouce_ = shownSeason_ = SEASON_SPRING;

    internal static string DescribeLoading(World world) =>
        world.HasSystem(typeof(SeasonSystem)) && world.GetSystem<SeasonSystem>().IsLoading() ? "on" : "off";
}
