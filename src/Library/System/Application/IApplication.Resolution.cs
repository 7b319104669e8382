namespace VeltaLibrary;

public abstract partial class IApplication
{
    const int WaitAfterChange = 10;
    const int LogicalSize = 240;

    /// <summary>How long a screen may take to change its size; a window manager may never do it.</summary>
    const int ChangeTimeLimit = 1000;

    float resolutionScaleRatio_ = 100;
    float resolutionScaleMax_ = float.NaN;
    bool changeResolution_;
    int changeResolutionWidth_;
    int changeResolutionHeight_;
    float changeResolutionScaleRatio_;
    long changeResolutionTime_;
    int resolutionChangedWait_;

    public float GetResolutionScaleRatio() => resolutionScaleRatio_;

    /// <summary>The percentage at which the shorter side is a whole multiple of the logical size.</summary>
    public float GetHalfResolutionScaleRatio()
    {
        int shorter = Math.Min(GetWidth2(), GetHeight2());
        int percent = shorter * 100 / (2 * LogicalSize);
        int times = percent % 100 == 0 ? percent / 100 : percent / 100 + 1;
        return Math.Min(100f, Numeric.Div(times * LogicalSize * 100, shorter));
    }

    /// <summary>Asks for a render resolution in percent of the screen.</summary>
    public void SetResolutionScaleRatio(float percent)
    {
        float target = percent > resolutionScaleMax_ ? resolutionScaleMax_ : percent;
        if (target == (changeResolution_ ? changeResolutionScaleRatio_ : resolutionScaleRatio_))
            return;
        RunOnUiThread(() =>
        {
            var window = GameHost.Current.Window;
            int width = Scale(window.Width, target), height = Scale(window.Height, target);
            // A host that keeps its size says so: the game goes on with it.
            if (!window.SetRenderSize(width, height))
                return;
            changeResolution_ = true;
            changeResolutionWidth_ = width;
            changeResolutionHeight_ = height;
            changeResolutionScaleRatio_ = target;
            changeResolutionTime_ = GameHost.Current.Clock.MonotonicTicks;
            UpdateResolution();
        }, true);
    }

    int Scale(int size, float target) => Numeric.ToInt(size * 100f / resolutionScaleRatio_ * target / 100 + 0.01f);

    /// <summary>Takes over the asked resolution once the screen has it.</summary>
    public void UpdateResolution()
    {
        VeltaPlugin.UpdateAppSize();
        if (!changeResolution_)
            return;
        var window = GameHost.Current.Window;
        if (IsNear(window.Width, changeResolutionWidth_) && IsNear(window.Height, changeResolutionHeight_))
        {
            resolutionScaleRatio_ = changeResolutionScaleRatio_;
            resolutionChangedWait_ = WaitAfterChange;
        }
        else if (!HasWaitedForChange())
            return;
        changeResolution_ = false;
        DisplayMetrics.Update();
        VeltaPlugin.ResetResolution();
    }

    /// <summary>A host rounds to what its window really has.</summary>
    static bool IsNear(int size, int asked) => Math.Abs(size - asked) * 100 <= asked;

    bool HasWaitedForChange()
    {
        var clock = GameHost.Current.Clock;
        return (clock.MonotonicTicks - changeResolutionTime_) * 1000 / clock.MonotonicFrequency > ChangeTimeLimit;
    }
}
