/*
 * Runs the part of a frame that comes before the GUI pass. The host enters through Update,
 * LateUpdate and OnPreRender, and a boot error cuts their work short. Update leads to UpdateFrame,
 * which watches the screen, handles input and a pending quit, and only then counts a step and lets
 * DoFrameWork run the game. Its early returns leave totalFrames_ as it is, so frame numbers count
 * steps that got that far, not host frames. Times noted here let the GUI pass measure drawing and
 * share out the rest of the frame.
 */
namespace VeltaLibrary;

public abstract partial class IApplication
{
    const int BootErrorTime = 3001;
    const int MetricsInterval = 1001;
    const int BalloonFrame = 5;

    /// <summary>Not the first: its picture shall not wait.</summary>
    const int DepthProbeFrame = 2, LibraryFrame = 2;

    const int TouchOffsetFrames = 19;

    int totalFrames_;
    /// <summary>
    /// 0 while no delayed quit is pending. TerminateCheck sets 3; the next two updates bring it to
    /// 1 and the third quits the host.
    /// </summary>
    int delayQuitFrames_;
    long bootErrorBeginTime_;
    long renderBeginTime_;
    long renderTime_;
    long updateTime_;
    long lastUpdateDisplayMetrics_;
    long measureCPUTime_;
    bool rendering_;
    bool update_;
    string advertisingId_ = "";
    bool updateAdvertisingId_;
    bool updatePortraitSize_ = true;
    Size portraitSize_ = Size.Null;
    int lastScreenHeight_;

    /// <summary>Fired at the end of each update step. Handlers may come and go on any thread.</summary>
    public event EventHandler? Updated;

    /// <summary>Adds the handler unless the same method of the same object is there already.</summary>
    public void AddUpdatedEvent(EventHandler handler)
    {
        if (Updated?.GetInvocationList().Contains(handler) != true)
            Updated += handler;
    }

    public void RemoveUpdatedEvent(EventHandler handler) => Updated -= handler;

    void IApplicationRoot.Update()
    {
        long now = JSystem.CurrentTimeMillis();
        if (bootError_ != null)
        {
            // 0 means the clock has not started, so the error stays up for 3001 ms from the first
            // update that sees it before the end is forced.
            if (bootErrorBeginTime_ == 0)
                bootErrorBeginTime_ = now;
            if (now - bootErrorBeginTime_ >= BootErrorTime)
                TerminateCheck(true);
            return;
        }
        Profiler.FrameUpdate();
        Profiler.BeginSample("Update");
        try
        {
            UpdateFrame();
        }
        catch (Exception e)
        {
            Log.Info(e);
            throw;
        }
        finally
        {
            Profiler.EndSample();
        }
    }

    void UpdateFrame()
    {
        WatchScreenHeight();
        Canvas.GetInstance().Update();
        KInput.Update();
        Trophy.Update();
        if (CheckPadShortcuts())
            return;

        // FillFrame counts its budget from here, so the work of this update uses up part of it.
        measureCPUTime_ = JSystem.CurrentTimeMillis();
        WatchEarlyHeight();
        if (updateAdvertisingId_ && VeltaPlugin.CheckAdvertisingId() is 0 or 1)
        {
            advertisingId_ = VeltaPlugin.GetAdvertisingId();
            updateAdvertisingId_ = false;
        }
        if (delayQuitFrames_ >= 1)
        {
            if (delayQuitFrames_ == 1)
                QuitHost();
            else
                delayQuitFrames_--;
            return;
        }
        if (TerminateCheck(false))
            return;
        if (Config.DEBUG && Config.Platform == Platforms.Android && GameHost.Current.Input.GetKeyDown(HostKey.Q))
            Language.TranslateEnable = !Language.TranslateEnable;
        if (Config.NEXA_EDITOR && isPause_)
            return;

        Image.asyncImageTime_ = 0;
        UpdateResolution();
        totalFrames_++;
        commonFramesUpdate_ = true;
        update_ = true;
        long start = JSystem.CurrentTimeMillis();
        if (start - lastUpdateDisplayMetrics_ >= MetricsInterval)
        {
            DisplayMetrics.Update();
            lastUpdateDisplayMetrics_ = start;
        }
        // An exception from the game goes to Error rather than straight to the host, so update_ is
        // cleared and the time taken after a failed step too.
        try
        {
            DoFrameWork();
        }
        catch (Exception e)
        {
            Error(e);
        }
        if (GameHost.Current.Clock.IsStepped)
            JThread.Settle();
        update_ = false;
        updateTime_ = JSystem.CurrentTimeMillis() - start;
    }

    void DoFrameWork()
    {
        // The game begins when the splash has gone.
        if (splash_ != null)
            return;
        if (totalFrames_ == LibraryFrame && Veltalib.resource == null)
            LoadLibraryResources();
        // Tested with >= so that a later step still makes the template when the splash was up at
        // step 5.
        if (totalFrames_ >= BalloonFrame && !Balloon.HasTemplate())
            Balloon.MakeTemplate();
        if (totalFrames_ == DepthProbeFrame)
            Canvas.ProbeDepth();
        SoundPlayer.GetInstance().UpdateJingle();
        ExecuteUIMethods();
        ExecuteUpdateMethods();
        OnUpdate();
        Updated?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Notices a status bar that has vanished without full-screen mode.</summary>
    void WatchScreenHeight()
    {
        int width = GameHost.Current.Window.Width, height = GameHost.Current.Window.Height;
        bool isPortrait = width < height;
        if (isPortrait && updatePortraitSize_)
        {
            if (!Canvas.GetInstance().IsFullscreen())
                portraitSize_ = new(width, height);
            return;
        }
        if (!isPortrait)
        {
            updatePortraitSize_ = false;
            return;
        }
        // Reached in portrait only after a landscape spell has frozen portraitSize_. For example,
        // with 1080x1860 remembered, a return to 1080x1920 outside full-screen mode sets the flag.
        if (portraitSize_ != Size.Null && portraitSize_.Height < height && !Canvas.GetInstance().IsFullscreen())
            IsIllegalHiddenStatusBar = true;
    }

    void WatchEarlyHeight()
    {
        int height = GameHost.Current.Window.Height;
        if (lastScreenHeight_ == 0)
            lastScreenHeight_ = height;
        // A height that changes while the count is at most 19 turns TouchOffset on: going from
        // 1860 to 1920 at count 10 does so, at count 20 it does not.
        if (lastScreenHeight_ == height || totalFrames_ > TouchOffsetFrames)
            return;
        TouchOffset = true;
        lastScreenHeight_ = height;
    }

    void IApplicationRoot.LateUpdate()
    {
        if (bootError_ != null)
            return;
        try
        {
            if (TerminateCheck(false))
                return;
            UpdateResolution();
            ExecuteUIMethods();
            // The queued methods may have closed the last form, so the check is made again.
            if (TerminateCheck(false))
                return;
            if (Config.NEXA_EDITOR && GetFormManager() is { pause_: true } forms && GameHost.Current.Input.GetKeyDown(HostKey.KeypadPlus))
                forms.FrameAdvance();
            Offscreen.UpdateAll();
        }
        catch (Exception e)
        {
            Log.Info(e);
            throw;
        }
    }

    void IApplicationRoot.OnPreRender()
    {
        // Taken even when nothing is rendered offscreen; renderTime_ runs from here to the end of
        // DrawGUI.
        renderBeginTime_ = JSystem.CurrentTimeMillis();
        if (bootError_ == null && !termination_)
            Offscreen.RenderAll();
    }
}
