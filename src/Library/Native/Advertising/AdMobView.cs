using System.Globalization;

namespace VeltaLibrary;

/// <summary>The banner at the edge of the screen. There is one at a time.</summary>
public sealed class AdMobView
{
    /// <summary>The size of a banner that fits itself to the screen.</summary>
    const int SMART_BANNER = 4;

    const string PositionKey = "ADMOB_POSITION";
    const int UsualHeight = 50;

    static IBannerAd? admob_;
    static int adHeight_ = -1;

    public AdMobView(IBannerAd banner) => admob_ = banner;

    public void Start() => AdMobPlugin.Start(admob_);
    public bool IsStart() => AdMobPlugin.IsStart(admob_);
    public bool IsLoad() => AdMobPlugin.IsLoad(admob_);

    public void Dispose()
    {
        AdMobPlugin.RemoveAdMobView(admob_);
        admob_ = null;
    }

    /// <summary>The banner's height in drawn pixels.</summary>
    public static int GetAdHeight()
    {
        if (Config.AD_SIZE == SMART_BANNER)
            adHeight_ = DeviceServices.Ask(admob_, static banner => banner.Height, 0);
        else if (adHeight_ == -1)
            adHeight_ = (int)(DisplayMetrics.Density * UsualHeight);
        return (int)(IApplication.GetCurrentApp().GetResolutionScaleRatio() * adHeight_ / 100 + 0.01f);
    }

    /// <summary>The next banner stands there.</summary>
    public static void SetAdmobPosition(int position)
    {
        VeltaPlugin.PutPreference(PositionKey, System.Text.Encoding.UTF8.GetBytes(position.ToString(CultureInfo.InvariantCulture)));
        Canvas.GetInstance().RemoveAdMobView();
    }

    internal static void ResetForTests() => (admob_, adHeight_) = (null, -1);
}
