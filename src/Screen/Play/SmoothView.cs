namespace Town;

/// <summary>
/// The town makes 20 steps a second, which is too few for a view that follows the pointer. While it moves, pictures between the steps show it
/// where it is by then. Machines that can't draw that often are left alone.
/// </summary>
static class SmoothView
{
    const int Pictures = 3;
    const int SlowFrame = 30;
    const int MostSlowFrames = 3;
    const int RestWhenSlow = 2000;

    static long lastStep_;
    static long lastFrame_;
    static long restUntil_;
    static int between_;
    static int slowFrames_;

    /// <summary>How often the touches of a drag are read for one step of the town.</summary>
    public static int FramesPerStep { get; private set; } = 1;

    /// <returns>True when this frame lies between two steps, and is done.</returns>
    public static bool TakeFrame(FormManager forms)
    {
        long now = JSystem.CurrentTimeMillis(), length = now - lastFrame_;
        lastFrame_ = now;
        bool slow = FramesPerStep > 1 && length > SlowFrame;
        slowFrames_ = slow ? slowFrames_ + 1 : 0;
        if (slowFrames_ == MostSlowFrames)
            restUntil_ = now + RestWhenSlow;
        if (forms.GetTopForm() is not GameForm { IsViewMoving: true } town)
        {
            FramesPerStep = 1;
            return false;
        }
        Canvas.GetInstance().FollowPointer();
        int step = 1000 / forms.tagFps_;
        if (FramesPerStep == 1 || between_ == Pictures - 1 || now - lastStep_ >= step - step / Pictures / 2)
        {
            (lastStep_, between_) = (now, 0);
            return false;
        }
        between_++;
        if (!forms.TryBeginUpdate())
            return true;
        try
        {
            forms.DoTouchEvents();
            if (forms.GetTopForm() == town)
                town.ShowBetweenSteps(1f / Pictures);
        }
        finally
        {
            forms.EndUpdate();
        }
        return true;
    }

    /// <summary>The pictures a second from now on.</summary>
    public static int ChooseRate(FormManager forms)
    {
        int rate = forms.GetTargetFps();
        bool moves = forms.GetTopForm() is GameForm { IsViewMoving: true } && JSystem.CurrentTimeMillis() >= restUntil_;
        FramesPerStep = moves ? Pictures : 1;
        return rate * FramesPerStep;
    }
}
