namespace VeltaLibrary;

// The animation that runs by itself: sprites drawn in a frame move on before the next one.
public sealed partial class Seb
{
    static readonly List<Seb> thisFrameRenderSebs_ = [];

    /// <summary>Moves the animations on that the last frame has drawn.</summary>
    public static void ThisFrameRenderAnimation()
    {
        foreach (var seb in thisFrameRenderSebs_)
            if (seb.maxFrame_ > 0)
                seb.currentFrame_ = (seb.currentFrame_ + 1) % seb.maxFrame_;
    }

    public static void ResetThisFrameRender() => thisFrameRenderSebs_.Clear();
}
