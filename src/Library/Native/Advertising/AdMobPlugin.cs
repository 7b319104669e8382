namespace VeltaLibrary;

/// <summary>Advertisements of a vendor. Without one there is no banner, and whoever waits for a full-screen advertisement goes on at once.</summary>
public static class AdMobPlugin
{
    /// <summary>The size of the last banner that was asked for.</summary>
    public static int AdSize { get; private set; }

    /// <summary>How high the screen was then: a banner for another one stands in the wrong place.</summary>
    public static int ScreenHeight { get; private set; }

    public static IBannerAd? CreateAdMobView(int adSize, string adUnitId, int location)
    {
        (AdSize, ScreenHeight) = (adSize, GameHost.Current.Window.Height);
        return DeviceServices.Ask(DeviceServices.Advertising, vendor => vendor.CreateBanner(adSize, adUnitId, location), null);
    }

    public static void RemoveAdMobView(IBannerAd? banner) => DeviceServices.Tell(banner, static ad => ad.Dispose());
    public static void Start(IBannerAd? banner) => DeviceServices.Tell(banner, static ad => ad.Start());
    public static bool IsStart(IBannerAd? banner) => DeviceServices.Ask(banner, static ad => ad.IsStarted, false);
    public static bool IsLoad(IBannerAd? banner) => DeviceServices.Ask(banner, static ad => ad.IsLoaded, false);

    /// <summary>Null when there is nothing to show.</summary>
    public static IFullScreenAd? LoadInterstitialAd(string adUnitId)
    {
        try
        {
            return DeviceServices.Ask(DeviceServices.Advertising, vendor => vendor.LoadFullScreenAd(adUnitId), null);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no advertisement", e);
            return null;
        }
    }

    /// <summary>One of <see cref="InterstitialAd.State"/>.</summary>
    public static int GetInterstitialAdState(IFullScreenAd? ad) => DeviceServices.Ask(ad, static shown => shown.State, (int)InterstitialAd.State.None);

    public static void ShowInterstitialAd(IFullScreenAd? ad) => DeviceServices.Tell(ad, static shown => shown.Show());
}
