/*
 * Runs the update half of a frame for the form stack. Execute repeats RunPass until Pass reports
 * the frame complete: a pass that updated a form returns false, and a later one that finds nothing
 * left to update runs the closing steps. A form's mode carries it through the frame, from
 * MODE_PREUPDATE over MODE_UPDATE to MODE_DRAW, and OnDraw sets the top form back to
 * MODE_PREUPDATE. The save recorder's lock is kept from pass to pass, whereas updating_ is cleared
 * after each one.
 */
using System.Runtime.ExceptionServices;

namespace VeltaLibrary;

// One frame's update:
//
//   Execute ─┬─ pass ── enter ── start and close forms ── quit? ── service ── touches ── keys ── top form ──┐
//            │            │                                                                  not done: next pass
//            │            └ waits while a save holds the loop                                               │
//            ├─ pass ── … nothing left to update ── close: saves put off, hooks, other threads ─────────────┘ done
//            └─ end
//
//   save recorder's lock   ├──────── first pass ─────────── closing pass ────┤   always taken by this thread, never waited for with work queued
//   updating_              ├─ pass ─┤├─ pass ─┤                                  a save may take the loop between two passes
public partial class FormManagerBase
{
    const int LoadingFps = 120;
    const int HiddenSleep = 100;
    /// <summary>
    /// While slow_ is set, one pass in this many gets as far as updating forms.
    /// </summary>
    const int SlowFactor = 20;
    const int Second = 1000;
    const int VibrationStep = 50;
    const string TerminationTitle = "確認";
    const string TerminationText = "ゲームを終了します";

    /// <summary>
    /// Stays set until a living top form answers Resume with true, so a form that returns false is
    /// asked again in the next pass.
    /// </summary>
    bool resume_;
    /// <summary>
    /// False leaves out the soft label update of one frame; OnUpdated sets it back to true.
    /// </summary>
    bool softlabel_ = true;
    bool showTerminationDialog_;
    bool frameAdvance_;
    bool surfaceInitialized_;
    /// <summary>
    /// Outlives the single pass, so that the service isn't run again when a frame needs several.
    /// </summary>
    bool serviceUpdate_;
    bool warning_;
    bool frameSkipped_;
    bool slow_;
    int slowCount_;
    bool holdsSaveLock_;

    long updateStartTime_;
    long endUpdateTime_;
    /// <summary>
    /// The form on top when the last frame ended. Only this one makes up for lost time and keeps
    /// its carried milliseconds.
    /// </summary>
    FormBase? endUpdateForm_;
    int frameRateBuf_;
    long oldTime_;
    long fpsTime_;
    int fps_;
    int frameCount_;
    long profilerTime_;
    int vibeTime_;
    /// <summary>
    /// 1 asks for a vibration, 2 means vibeTime_ is running down, 0 is idle.
    /// </summary>
    int vibeFlag_;

    /// <summary>One frame's update: passes until nothing is left to do.</summary>
    public bool Execute()
    {
        try
        {
            while (!RunPass())
            {
            }
        }
        finally
        {
            // A pass that ended early or failed must not keep the saves waiting.
            ReleaseSaveLock();
        }
        endUpdateTime_ = JSystem.CurrentTimeMillis();
        // With the slow key held no form is remembered, so the next frame doesn't catch up on the
        // time it lost.
        endUpdateForm_ = GetTopForm() is { } top && top.IsAlive() && !IsSlowKeyHeld() ? top : null;
        return true;
    }

    static bool IsSlowKeyHeld() => Config.DEBUG_SLOW && Canvas.GetInstance().CheckKeyState(Canvas.KEY_ASTERISK);

    /// <returns>True when the frame is complete.</returns>
    bool RunPass()
    {
        try
        {
            return Pass();
        }
        catch (Exception)
        {
            VeltaBase.GetInstance().reserveSaveEnable = true;
            throw;
        }
        finally
        {
            // Cleared before SaveService, also after an early return or an exception, so that a
            // save can take the loop between two passes.
            updating_ = false;
            SaveService();
        }
    }

    bool Pass()
    {
        thread_ = Thread.CurrentThread;
        var app = IApplication.GetCurrentApp();
        var surfaces = Canvas.GetInstance().GetSurfaceManager();
        // An empty stack ends the frame at once, unless a GUI dialog is open and still needs the
        // passes.
        if (Count == 0 && !(Config.GUI_DIALOG && Dialog.Current != null) || EndWithApplication(app))
            return true;
        if (app != null && !app.Visibe())
        {
            endUpdateForm_ = null;
            SoundPlayer.GetInstance().Suspend();
            // Nothing moves while the player looks elsewhere: a good moment for a save.
            waitLateUpdate_ = false;
            // Keeps the loop from spinning while there is nothing to show.
            IApplication.Sleep(HiddenSleep);
            return true;
        }
        SoundPlayer.GetInstance().Resume();
        if (surfaces != null && !surfaceInitialized_)
        {
            surfaces.DoAdjustSurfaceLayout();
            surfaceInitialized_ = true;
        }
        NotifyManager.GetInstance()?.UpdateValues();

        EnterUpdate();
        // Rises with each pass even if the clock stands still or goes back: 5000 twice in a row
        // gives 5000, then 5001.
        updateStartTime_ = Math.Max(JSystem.CurrentTimeMillis(), updateStartTime_ + 1);
        TakeSaveLock();
        ResumeTopForm();
        ExecuteInitAndFinish();
        // The lock is still held on this way out; Execute gives it back.
        if (EndWithApplication(app) || AskForTermination())
            return true;
        ExecuteInitAndFinish();

        // The count goes up only while slow_ is set. The other passes latch keys and pass on
        // touches without the PreUpdate hook, then close the frame.
        if (slow_ && ++slowCount_ % SlowFactor != 0)
        {
            Canvas.GetInstance().DecideKeyState();
            DispatchTouches(surfaces);
        }
        else if (pause_ || asyncThread_ != null)
        {
            PreUpdate();
            DispatchTouches(surfaces);
        }
        else
        {
            // When the service has changed the top form, a new pass starts that form before
            // anything is updated.
            if (!UpdateService())
                return false;
            for (int i = Count - 2; i >= 0; i--)
                formStack_[i].continuousUpdate_ = 0;
            if (!IsHeldUp() && !UpdateTopForms(surfaces))
                return false;
            // Reached only when no form is left to update, so a single step covers one whole frame
            // before the pause returns.
            if (frameAdvance_)
            {
                SetPause(true);
                frameAdvance_ = false;
            }
        }

        // The lock goes first, so that the hooks in OnUpdated and the threads let in by Park don't
        // run under it.
        ReleaseSaveLock();
        updating_ = false;
        waitLateUpdate_ = false;
        OnUpdated();
        serviceUpdate_ = false;
        Park();
        EndWithApplication(app);
        return true;
    }

    bool EndWithApplication(IApplication? app)
    {
        if (app?.IsTermination() != true)
            return false;
        // The worker is stopped before the stack is emptied. The forms are dropped here without a
        // call to their Finish.
        StopAsyncThread();
        RemoveAll();
        return true;
    }

    void TakeSaveLock()
    {
        if (holdsSaveLock_ || SaveRecorderBase.GetInstance() is not { } recorder)
            return;
        recorder.Lock();
        holdsSaveLock_ = true;
    }

    /// <summary>Writes the saves that were put off, too.</summary>
    void ReleaseSaveLock()
    {
        if (!holdsSaveLock_)
            return;
        // Cleared before the unlock, so that Execute's finally block can't unlock a second time if
        // writing the saves fails.
        holdsSaveLock_ = false;
        SaveRecorderBase.GetInstance()?.Unlock(true);
    }

    void ResumeTopForm()
    {
        if (!resume_ || GetTopForm() is not { } top || !top.IsAlive())
            return;
        if (Call(top, CallMethodType.Resume))
            resume_ = false;
    }

    /// <summary>Calls the form as the current one. The first answer of false in a run is told to the developer.</summary>
    bool Call(FormBase form, CallMethodType kind)
    {
        currentForm_ = form;
        try
        {
            bool result = DoMethod(form, kind);
            // False from Update is an ordinary answer meaning "not done yet", so it brings no
            // warning.
            if (!result && kind != CallMethodType.Update && !warning_)
            {
                warning_ = true;
                VeltaPlugin.ShowToast($"{form} の {kind}() で false が返されました。", 0);
            }
            return result;
        }
        finally
        {
            currentForm_ = null;
        }
    }

    /// <returns>True when this ends the frame.</returns>
    bool AskForTermination()
    {
        if (!showTerminationDialog_)
            return false;
        // Cleared before asking, so one request brings one question.
        showTerminationDialog_ = false;
        if (Config.GUI_DIALOG)
        {
            var dialog = new Dialog(Dialog.DIALOG_YESNO, TerminationTitle);
            dialog.SetText(TerminationText);
            // This dialog doesn't block: the frame ends now, and the answer starts the termination
            // in a later one. DoTerminationDialog, which a game can override, is used only in the
            // other case.
            dialog.Show(result =>
            {
                if (result == Dialog.BUTTON_YES)
                    BeginTermination();
            });
            return true;
        }
        if (!DoTerminationDialog())
            return false;
        BeginTermination();
        return true;
    }

    void BeginTermination()
    {
        // ProcessEvent passes over forms that aren't alive, so the exit is told before they are
        // marked as finishing. From termination_ on, Push and ChangeCurrentForm take no more
        // forms.
        ProcessEvent(AppEventType.Exit);
        termination_ = true;
        RemoveAllForms();
    }

    void DispatchTouches(SurfaceManagerBase? surfaces)
    {
        surfaces?.DoEvents();
        // A touch handler may have opened or closed forms; they start or finish in this pass
        // already.
        if (CheckInitOrFinish())
            ExecuteInitAndFinish();
    }

    /// <summary>Touches and waiting forms, without an update.</summary>
    public void DoTouchEvents()
    {
        if (Canvas.GetInstance().GetSurfaceManager() is not { } surfaces)
            return;
        // Touches go out only before the top form's update, not between its update and the
        // painting.
        if (GetTopForm() is null or { formProcMode_: MODE_PREUPDATE })
            surfaces.DoEvents();
        if (CheckInitOrFinish())
            ExecuteInitAndFinish();
    }

    /// <summary>The online service works once a frame.</summary>
    /// <returns>False when it has put another form on top.</returns>
    bool UpdateService()
    {
        if (serviceUpdate_)
            return true;
        serviceUpdate_ = true;
        var top = GetTopForm();
        VeltaBase.GetInstance().Update();
        return top == GetTopForm();
    }

    /// <summary>A text panel or a wait keeps the forms from updating.</summary>
    bool IsHeldUp()
    {
        if (FepPanel.Current is { } panel)
        {
            if (panel.Update())
                ExecuteInitAndFinish();
            // Without a GUI panel the pass goes on to UpdateForm, which counts the form as done
            // without calling it while the panel is open.
            if (!Config.GUI_INPUTPANEL)
                return false;
            PreUpdate();
            return true;
        }
        if (Count == 0 || wait_ < 1)
            return false;
        ProcWait();
        // After SetWait(3) two frames stand still; in the third the count reaches 0 and the top
        // form updates again, unless OnWaitFinished has set a new wait.
        return wait_ > 0;
    }

    /// <returns>False when a form was updated: the next pass closes the frame.</returns>
    bool UpdateTopForms(SurfaceManagerBase? surfaces)
    {
        // Goes round again when the top form changes or closes, so the form beneath a closing one
        // can still update in this frame.
        while (GetTopForm() is { } form)
        {
            if (form.formProcMode_ == MODE_PREUPDATE)
            {
                surfaces?.DoEvents();
                if (CheckInitOrFinish())
                {
                    ExecuteInitAndFinish();
                    if (wait_ > 0)
                        return true;
                }
                // The touches brought another form to the top; it begins with its own touches and
                // keys.
                if (GetTopForm() != form)
                    continue;
                // Keys are latched only on the step to MODE_UPDATE. A form that comes back
                // unfinished in the next pass sees the same keys.
                PreUpdate();
                form.formProcMode_ = MODE_UPDATE;
            }
            // Usually MODE_DRAW: the form has had its update and waits to be painted, so the frame
            // can close.
            if (form.formProcMode_ != MODE_UPDATE)
                return true;
            if (!UpdateForm(form))
            {
                form.continuousUpdate_++;
                return false;
            }
            ExecuteInitAndFinish();
            if (wait_ > 0)
                return true;
        }
        return true;
    }

    /// <returns>True when the form is closing.</returns>
    bool UpdateForm(FormBase form)
    {
        if (form != endUpdateForm_)
            frameRateBuf_ = 0;
        int count = GetUpdateCount(form);
        bool isFinished = false;
        try
        {
            // Stops early when an update puts another form on top.
            for (int i = 0; i < count && form == GetTopForm(); i++)
            {
                frameSkipped_ = i > 0;
                // The round before may have set MODE_DRAW, and the check below moves on only from
                // MODE_UPDATE.
                if (form.formProcMode_ == MODE_DRAW)
                    form.formProcMode_ = MODE_UPDATE;
                bool isDone = FepPanel.Current != null || Call(form, CallMethodType.Update);
                // An update may itself have changed the mode, to MODE_FINISH for instance, and
                // that must not be overwritten.
                if (isDone && form.formProcMode_ == MODE_UPDATE)
                    form.formProcMode_ = MODE_DRAW;
                isFinished |= form.formProcMode_ == MODE_FINISH;
            }
        }
        finally
        {
            frameSkipped_ = false;
        }
        return isFinished;
    }

    /// <summary>How often the form is updated now: its own rate against the frames', and what a slow frame has missed.</summary>
    int GetUpdateCount(FormBase form)
    {
        int rate = form.updateFrameRate_, target = GetTargetFps(), count = 1;
        if (rate != -1)
        {
            int period = Numeric.Div(Second, rate);
            // Milliseconds carried over, plus one frame, less one period of the form; whole
            // periods in the result change the count and the remainder is kept. At a rate of 50
            // and a target of 50 it is 0 + 20 - 20, which leaves one update.
            int rest = frameRateBuf_ + Numeric.Div(Second, target) - period;
            int extra = Numeric.Div(rest, period);
            frameRateBuf_ = rest - extra * period;
            count = Math.Max(Numeric.Div(rate, target), 1) + extra;
        }
        if (form != endUpdateForm_ || !form.frameSkip_)
            return count;
        long elapsed = JSystem.CurrentTimeMillis() - endUpdateTime_;
        // After a stop of a second or more nothing is made up.
        if (elapsed >= Second)
            return count;
        // At most two frames are made up. With a target of 50 and a rate of -1, 60 ms are cut to
        // 40, and steps of 20 ms give two updates.
        elapsed = Math.Min(elapsed, Numeric.Div(2 * Second, target));
        int step = Numeric.Div(Second, rate == -1 ? target : rate);
        return step == 0 ? count : Math.Max(count, (int)((float)elapsed / step + 0.1f));
    }

    public void ProcWait()
    {
        if (wait_ < 1 || --wait_ > 0)
            return;
        OnWaitFinished();
        ExecuteInitAndFinish();
    }

    void OnUpdated()
    {
        if (softlabel_)
            Canvas.GetInstance().UpdateSoftLabel();
        softlabel_ = true;
        long now = JSystem.CurrentTimeMillis();
        if (now - profilerTime_ >= Second)
        {
            Profiler.SecondUpdate();
            profilerTime_ = now;
        }
        // CountFrame divides by tagFps_, so it needs a positive one; the vibration runs down only
        // there, too.
        if (tagFps_ > 0)
            CountFrame(now);
        Updated();
    }

    void CountFrame(long now)
    {
        // When the clock has gone back, one regular frame is assumed, such as 16 ms at 60.
        long elapsed = now < oldTime_ ? Second / tagFps_ : now - oldTime_;
        oldTime_ = now;
        if (now - fpsTime_ >= Second)
        {
            fps_ = Math.Max(frameCount_, 1);
            frameCount_ = 0;
            fpsTime_ = now;
        }
        else
        {
            frameCount_++;
        }

        if (vibeFlag_ == 1)
        {
            Canvas.Vibrator(VibrationStep);
            vibeFlag_ = 2;
        }
        else if (vibeFlag_ == 2)
        {
            // The countdown starts in the frame after the vibrator was triggered: 100 ms at 16 ms
            // a frame end in the seventh.
            vibeTime_ = (int)Math.Max(vibeTime_ - elapsed, 0);
            if (vibeTime_ == 0)
                vibeFlag_ = 0;
        }
    }

    /// <summary>
    /// Keeps the stack trace of the place where the error first arose, which a plain throw of the
    /// object would replace.
    /// </summary>
    static void Rethrow(Exception error) => ExceptionDispatchInfo.Throw(error);
}
