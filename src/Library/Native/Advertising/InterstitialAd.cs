namespace VeltaLibrary;

/// <summary>An advertisement over the whole screen, for worker threads: loading and showing wait until the vendor is done.</summary>
public sealed partial class InterstitialAd
{
    public const int COUNTDOWN_MILISECOND = 3000;

    const int PollMillis = 10;
    const int LongestLoad = 20_000;

    public enum State
    {
        None = -1,
        Load = 0,
        Loaded = 1,
        Show = 2,
        Close = 3,
        Error = 10,
    }

    // What the screen shows meanwhile. There is one advertisement at a time.
    static volatile bool showLoading_;
    static volatile bool showCountDown_;
    static long showCountBegin_;
    static volatile bool isEnabledCountDown_;

    string? adUnitId_;
    IFullScreenAd? object_;

    public InterstitialAd() => isEnabledCountDown_ = true;

    public static void DisableShowLoading() => showLoading_ = false;

    /// <param name="adUnitId">An id, or a list with one for each language.</param>
    public void SetAdUnitId(string adUnitId) => adUnitId_ = AdUnit.Choose(adUnitId);

    /// <summary>Three seconds of warning before each advertisement.</summary>
    public void SetEnabledCountDown(bool enabled) => isEnabledCountDown_ = enabled;

    public State GetState() => (State)AdMobPlugin.GetInterstitialAdState(object_);
    public bool IsLoaded() => GetState() is State.Loaded or State.Show;

    /// <returns>Whether there is anything, loaded or not.</returns>
    public bool Load()
    {
        if (adUnitId_ == null)
            throw new ArgumentException("広告IDが未設定");
        showLoading_ = true;
        object_ = AdMobPlugin.LoadInterstitialAd(adUnitId_);
        WaitForLoad();
        return object_ != null;
    }

    /// <summary>Comes back when the player has closed it.</summary>
    public void Show()
    {
        if (GetState() == State.Load)
        {
            showLoading_ = true;
            WaitForLoad();
        }
        showLoading_ = false;
        if (object_ == null)
            return;
        if (isEnabledCountDown_)
        {
            Volatile.Write(ref showCountBegin_, JSystem.CurrentTimeMillis());
            showCountDown_ = true;
            WaitWhile(static () => CountDownRest() > 0);
            showCountDown_ = false;
        }
        AdMobPlugin.ShowInterstitialAd(object_);
        WaitWhile(() => GetState() == State.Show);
        Dispose();
    }

    public void Dispose()
    {
        showLoading_ = showCountDown_ = false;
        DeviceServices.Tell(object_, static ad => ad.Dispose());
        object_ = null;
    }

    static long CountDownRest() => Volatile.Read(ref showCountBegin_) + COUNTDOWN_MILISECOND - JSystem.CurrentTimeMillis();

    void WaitForLoad()
    {
        long start = JSystem.CurrentTimeMillis();
        WaitWhile(() => GetState() == State.Load && JSystem.CurrentTimeMillis() - start <= LongestLoad);
        showLoading_ = false;
    }

    static void WaitWhile(Func<bool> busy)
    {
        while (busy())
            JThread.Sleep(PollMillis);
    }
}
