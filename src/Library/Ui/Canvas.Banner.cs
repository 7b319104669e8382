namespace VeltaLibrary;

// The vendor's banner at the edge of the screen comes and goes with the setting for advertising.
public partial class Canvas
{
    AdMobView? admobView_;

    /// <summary>A banner is being made or taken away.</summary>
    bool updateAdMobViewRun_;

    public AdMobView? GetAdMobView() => admobView_;

    /// <returns>True when something is to change.</returns>
    public bool UpdateAdMobView()
    {
        if (updateAdMobViewRun_ || !IApplication.GetReadyAd() || Config.NEXA_EDITOR)
            return false;
        if (Config.ADMOB_ENABLE && admobView_ != null && AdMobPlugin.ScreenHeight != GameHost.Current.Window.Height)
            RemoveAdMobView();
        bool isWanted = Config.ADMOB_ENABLE && DeviceServices.Advertising != null;
        if (isWanted == (admobView_ != null))
            return false;
        updateAdMobViewRun_ = true;
        IApplication.GetCurrentApp().RunOnUiThread(isWanted ? CreateAdMobView : RemoveAdMobView, false);
        return true;
    }

    /// <summary>The next update makes a new one.</summary>
    public void RemoveAdMobView()
    {
        admobView_?.Dispose();
        admobView_ = null;
        updateAdMobViewRun_ = false;
    }

    void CreateAdMobView()
    {
        if (AdMobPlugin.CreateAdMobView(Config.AD_SIZE, AdUnit.Choose(Config.AD_UNIT_ID ?? ""), Config.AD_LOCATION) is { } banner)
            admobView_ = new(banner);
        updateAdMobViewRun_ = false;
    }
}
