namespace Town;

// Loading: the pictures once in each run, then the town on a worker.
public sealed partial class GameForm
{
    static int loadCnt_;

    internal volatile JThread? th_;
    internal volatile int threadState = THREAD_STATE_NONE;
    internal volatile int loadingResourcesCount_;
    internal volatile bool loaded_;

    /// <summary>From the start until the first frame after the first load.</summary>
    internal bool initFlag_;

    /// <summary>Nothing of the town is to be shown yet.</summary>
    bool IsLoading => th_ != null || loadingResourcesCount_ > 0 || threadState != THREAD_STATE_NONE;

    public static void SetLoadCount(int add, bool absolute) => loadCnt_ = absolute ? add : loadCnt_ + add;
    public static void ResetLoadCount() => loadCnt_ = 0;
    public static int GetLoadCount() => loadCnt_;

    public void Run() => throw new NotImplementedException();

    /// <summary>Raises the stored limits to those of the town rank.</summary>
    public static void CheckLimitPointOrder() => throw new NotImplementedException();

    /// <summary>True when the ranking week has changed and the player was told.</summary>
    public bool CheckWeekRanking() => throw new NotImplementedException();

    public void CreateLoginBonusBase() => throw new NotImplementedException();
    public void DeleteLoginBonusBase() => throw new NotImplementedException();

    public void SwitchToNetGame() => throw new NotImplementedException();
    public void SwitchToMainGame() => throw new NotImplementedException();
}
