namespace VeltaLibrary;

// The animation that runs by itself: sprites drawn in a frame move on before the next one.
public sealed partial class Seb
{
    static readonly List<Seb> thisFrameRenderSebs_ = [];

    bool isThisFrameRedner_;
    int lastRenderFrame_;

    /// <summary>Moves every animation on that was drawn.</summary>
    public static bool AutoAnimation { get; set; }

    /// <summary>Moves the animations on that the last frame has drawn.</summary>
    public static void ThisFrameRenderAnimation()
    {
        if (!AutoAnimation)
            return;
        foreach (var seb in thisFrameRenderSebs_)
            seb.Advance();
    }

    public static void ResetThisFrameRender()
    {
        // What was noted before the automatic animation was switched off must not stay marked.
        foreach (var seb in thisFrameRenderSebs_)
            seb.isThisFrameRedner_ = false;
        thisFrameRenderSebs_.Clear();
    }

    /// <summary>Notes that an animation is drawn in this frame. One that was not drawn in the last frame starts anew.</summary>
    public static bool PushThisFrameRender(Seb seb)
    {
        if (!AutoAnimation || seb.isThisFrameRedner_)
            return false;
        int now = IApplication.TotalFrames;
        if (now - seb.lastRenderFrame_ > 1)
            seb.currentFrame_ = 0;
        thisFrameRenderSebs_.Add(seb);
        seb.isThisFrameRedner_ = true;
        seb.lastRenderFrame_ = now;
        return true;
    }

    /// <summary>Moves this animation on by hand, while nothing does it by itself.</summary>
    public void Frame()
    {
        if (!AutoAnimation && IApplication.commonFramesUpdate_)
            Advance();
    }

    void Advance()
    {
        if (maxFrame_ > 0)
            currentFrame_ = (currentFrame_ + 1) % maxFrame_;
    }
}
