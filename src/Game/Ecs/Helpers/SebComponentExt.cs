namespace Town;

public static class SebComponentExt
{
    /// <summary>The length of the animation: the component's own, or that of its sprite.</summary>
    public static int GetMaxFrame(this SebComponent seb)
    {
        if (seb.maxFrame != -1)
            return seb.maxFrame;
        // A person without a sprite stands still.
        if (seb.id == -1 && seb.res == AppData.RSRES_CHARA)
            seb.id = 0;
        return AppData.GetInstance().GetResourceManager(seb.res)!.seb[seb.id]!.GetMaxFrame();
    }

    public static void ResetFrame(this SebComponent seb)
    {
        seb.frame = 0;
        seb.totalFrame = 0;
    }
}
