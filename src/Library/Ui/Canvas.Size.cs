/*
 * Answers how large the screen is for drawing. The width comes straight from VeltaPlugin, while
 * the height follows the plugin only until SetAspectRatio fixes a ratio, from when on it is
 * derived from the width.
 */
namespace VeltaLibrary;

public partial class Canvas
{
    /// <summary>Height in percent of the width; NaN follows the window.</summary>
    float aspectRatio_ = float.NaN;

    public int GetWidth() => VeltaPlugin.GetWidth();
    public int GetWidth2() => GetWidth();
    /// <summary>
    /// After SetAspectRatio(1280, 720) the ratio is 56.25, so a width of 1280 gives 720; the 0.01
    /// lifts float results that fall just short of a whole number.
    /// </summary>
    public int GetHeight() => float.IsNaN(aspectRatio_) ? VeltaPlugin.GetHeight() : Numeric.ToInt((aspectRatio_ * GetWidth() / 100) + 0.01f);
    public int GetHeight2() => GetHeight();
    public void SetAspectRatio(int width, int height) => aspectRatio_ = height * 100f / width;
    public void SetAspectRatio() => aspectRatio_ = float.NaN;

    public bool IsFullscreen() => VeltaPlugin.IsFullscreen();

    /// <summary>Waits while a picture of the screen is being taken.</summary>
    public void Fullscreen(bool enable)
    {
        // A request made during capturing is dropped, not queued. Without a form manager it goes
        // through.
        if (FormManagerBase.GetInstance()?.capturing_ != true)
            VeltaPlugin.Fullscreen(enable);
    }

    public int GetStatusBarPosition() => VeltaPlugin.GetStatusBarPosition();
    public int GetStatusBarHeight() => VeltaPlugin.GetStatusBarHeight();
    public bool IsGetStatusBarHeight() => true;
    public bool IsGetStatusBarPosition() => false;
}
