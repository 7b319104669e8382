namespace Town;

/// <summary>Music, and effects of which one is heard a frame.</summary>
public sealed partial class AppData
{
    const int RepeatMillis = 150;

    /// <summary>Keys that make the sound of a touch.</summary>
    public static readonly int[] keyList = [0x100000, 0x2000000, 0x4000000, 0x8000000, 0x10000000, 0x20000000, 0x40000000];

    /// <summary>The order of each sound asked for in this frame; 0 for the others.</summary>
    readonly int[] playSeTable_ = new int[RESSOUND_END];

    readonly long[] playSeTime_ = new long[RESSOUND_END];
    readonly List<int> stackPlaySe_ = [];
    int playSeCount_;

    public int FPS
    {
        get => formMan_?.GetTargetFps() ?? 0;
        set { }
    }

    public bool PlayBgm(int bgm) => throw new NotImplementedException();
    public void StopBgm(int bgm) => throw new NotImplementedException();
    public void StopAllBGM() => throw new NotImplementedException();
    public void StopSe(int se) => throw new NotImplementedException();
    public void StopAllSe() => throw new NotImplementedException();
    public void PlayJingle(int jingle) => throw new NotImplementedException();

    /// <summary>Asks for an effect. The last one asked for in the frame is heard; a click only when nothing else was.</summary>
    public void PlaySe(int se)
    {
        playSeTable_[se] = se is RESSOUND_SND_SE_CLICK_HIGH or RESSOUND_SND_SE_CLICK_LOW ? 1 : playSeCount_ + 2;
        playSeCount_++;
    }

    /// <summary>Asks for an effect in the next frame.</summary>
    public void PlaySeStack(int se) => stackPlaySe_.Add(se);

    public void StackSeUpdate()
    {
        foreach (int se in stackPlaySe_)
            PlaySe(se);
        stackPlaySe_.Clear();
    }

    /// <summary>Plays the effect of the frame, after the forms have updated.</summary>
    public void PlaySeFinal()
    {
        if (ChooseSe(JSystem.CurrentTimeMillis()) is >= 0 and var se)
            PlaySound(se);
    }

    /// <summary>The effect to be heard now, or −1. One that has just begun is not begun again.</summary>
    internal int ChooseSe(long now)
    {
        int chosen = -1;
        for (int se = 0; se < playSeTable_.Length; se++)
        {
            if (playSeTable_[se] != 0 && now - playSeTime_[se] <= RepeatMillis)
                playSeTable_[se] = 0;
            if (playSeTable_[se] != 0 && (chosen < 0 || playSeTable_[se] >= playSeTable_[chosen]))
                chosen = se;
        }
        if (chosen < 0)
            return -1;
        playSeTime_[chosen] = now;
        playSeCount_ = 0;
        Array.Clear(playSeTable_);
        return chosen;
    }

    void PlaySound(int se) { }

    public void ChackTouchSound(Canvas canvas) => throw new NotImplementedException();
    public bool IsPushSoftLabel(int softlabel) => throw new NotImplementedException();
    public bool IsPushSoftLabel(int softlabel, int key) => throw new NotImplementedException();

    public static void ArrayChange(int[] list, int index1, int index2) => Lib.ArrayChange(list, index1, index2);
    public static void ArrayInit(int[] list, int value) => Lib.ArrayInit(list, value);
}
