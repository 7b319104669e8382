/*
 * Hands out an empty image at once and fills it later from a thread of its own. The thread waits
 * until the time total of such images is low enough, then runs the creating method on the UI
 * thread, one image at a time under a shared lock. The finished image's state and texture then
 * move into the one the caller already holds, so references to it stay good.
 */
namespace VeltaLibrary;

public sealed partial class Image
{
    public delegate Image? CreateAsyncMethod();

    const int AsyncTimeInFrame = 9;

    static readonly Lock asyncImageLock_ = new();

    /// <summary>Milliseconds of this frame that went into images made on the side.</summary>
    public static long asyncImageTime_;

    /// <summary>An empty image that is filled later, with little work in each frame.</summary>
    public static Image CreateAsyncImage(CreateAsyncMethod method)
    {
        var waiting = new Image();
        new JThread(() =>
        {
            JThread.Sleep(50);
            while (Volatile.Read(ref asyncImageTime_) > AsyncTimeInFrame)
                JThread.Sleep(10);
            // Makes the images one after another, and keeps the read and write of the total below
            // from losing another thread's share.
            lock (asyncImageLock_)
            {
                long start = JSystem.CurrentTimeMillis();
                try
                {
                    UiThread.Run(() =>
                    {
                        // On null or an exception the waiting image just stays empty.
                        if (method() is { } made)
                            waiting.TakeOver(made);
                    });
                }
                catch (Exception e)
                {
                    Log.Info("createAsyncImage", e);
                }
                long time = JSystem.CurrentTimeMillis() - start;
                // With a total of 6, an image that took 5 ms makes it 11; that is above 9, so
                // threads still in the loop above keep sleeping in steps of 10 ms.
                if (time > 0)
                    Volatile.Write(ref asyncImageTime_, Volatile.Read(ref asyncImageTime_) + time);
            }
        }).Start();
        return waiting;
    }

    /// <summary>Becomes what the other is. The other is forgotten, as two owners would free the texture twice.</summary>
    void TakeOver(Image from)
    {
        if (isDisposed_)
        {
            // The caller gave the image up while it was being made, so nobody else would free the
            // new texture.
            from.Dispose();
            return;
        }
        (name_, Resource, width_, height_) = (from.name_, from.Resource, from.width_, from.height_);
        (requestFormat_, requestFilter_, src_, part_, optSrc_) = (from.requestFormat_, from.requestFilter_, from.src_, from.part_, from.optSrc_);
        (file_, paletteFile_, rsId_, rcId_, useBin_) = (from.file_, from.paletteFile_, from.rsId_, from.rcId_, from.useBin_);
        (lockExpiration_, standardWidth_, standardHeight_) = (from.lockExpiration_, from.standardWidth_, from.standardHeight_);
        (optimize_, optimizeEx_, optimizeAccess_, optimizeAccessL_) = (from.optimize_, from.optimizeEx_, from.optimizeAccess_, from.optimizeAccessL_);
        (optimizeWidthNum_, optimizeHeightNum_, optimizePass_) = (from.optimizeWidthNum_, from.optimizeHeightNum_, from.optimizePass_);
        (optimizeSeb_, optimizeSebEx_, images_) = (from.optimizeSeb_, from.optimizeSebEx_, from.images_);
        (optimizeBlockWidth_, optimizeBlockHeight_) = (from.optimizeBlockWidth_, from.optimizeBlockHeight_);
        (checkCount_, transparentColor_, alpha_, alphaType_) = (from.checkCount_, from.transparentColor_, from.alpha_, from.alphaType_);
        (isCreateImage_, isForceExpiration_, isFailed_, looks_) = (from.isCreateImage_, from.isForceExpiration_, from.isFailed_, from.looks_);
        (renderQueue_, imageAtlasId_) = (from.renderQueue_, from.imageAtlasId_);
        image_ = from.image_;

        // Swapping in place keeps the order that eviction goes by, and the pixel total stays right
        // because the size moved along.
        int place = sourceImageList_.IndexOf(from);
        if (place >= 0)
            sourceImageList_[place] = this;
        from.image_ = null;
        // A later Dispose of the other now returns at once and leaves the moved state alone.
        from.isDisposed_ = true;
        lock (allLock_)
            all_.Remove(from);
    }
}
