namespace Town;

/// <summary>
/// Measures the frame rate. Where the machine is too slow for the town's usual pace, some frames get twice their steps.
/// </summary>
public sealed class FpsBoost
{
    const int Seconds = 5;
    const int WantedFps = 18;
    const int LowFps = 15;
    const int LowestFps = 13;
    const int FullFps = 20;

    readonly int[] fpsAve_ = new int[Seconds];
    int fpsAveFocus_;
    long nextTime_;
    int fpsCount_;

    /// <summary>How many times its steps each frame of a group gets.</summary>
    int[] frameSkipList_ = [1];
    int frameSkipCount_;

    public int aveFps_ { get; private set; }

    /// <summary>The measured rate is low.</summary>
    public bool frameSkip_ { get; private set; }

    internal ReadOnlySpan<int> FrameSkipList => frameSkipList_;

    public void InitFpsBoost()
    {
        Array.Clear(fpsAve_);
        (fpsAveFocus_, nextTime_, fpsCount_, aveFps_, frameSkip_) = (0, 0, 0, 0, false);
    }

    /// <summary>Counts a frame; once a second it chooses the steps anew.</summary>
    public bool CheckFpsBoost(long now)
    {
        if (now <= nextTime_)
        {
            fpsCount_++;
            return frameSkip_;
        }
        nextTime_ = now + 1000;
        fpsAve_[fpsAveFocus_] = fpsCount_;
        fpsAveFocus_ = (fpsAveFocus_ + 1) % Seconds;
        fpsCount_ = 1;
        ChooseSteps();
        return frameSkip_;
    }

    void ChooseSteps()
    {
        int sum = 1, count = 0;
        foreach (int frames in fpsAve_)
            if (frames > 0)
            {
                sum += frames;
                count++;
            }
        if (count == 0)
        {
            frameSkip_ = false;
            return;
        }
        aveFps_ = sum / count;
        frameSkip_ = aveFps_ < LowFps;
        frameSkipCount_ = 0;
        if (aveFps_ is >= WantedFps or < LowestFps)
        {
            int times = aveFps_ < LowestFps ? 2 : 1;
            if (frameSkipList_ is not [var only] || only != times)
                frameSkipList_ = [times];
            return;
        }
        frameSkipList_ = new int[aveFps_];
        Array.Fill(frameSkipList_, 1);
        Array.Fill(frameSkipList_, 2, 0, (FullFps - aveFps_) / 2);
        for (int i = 0; i < frameSkipList_.Length; i++)
        {
            int other = Lib.Random(frameSkipList_.Length);
            (frameSkipList_[i], frameSkipList_[other]) = (frameSkipList_[other], frameSkipList_[i]);
        }
    }

    /// <summary>How many times its steps this frame gets.</summary>
    public int GetFpsSkipNum() => frameSkipList_[frameSkipCount_ = (frameSkipCount_ + 1) % frameSkipList_.Length];
}
