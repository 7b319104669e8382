/*
 * Answers the host's GUI events, told apart by kind. An event that passes the checks for
 * termination and resolution runs the queued UI methods and, for pointer kinds, feeds the canvas;
 * only Repaint goes on to draw the splash or the game. After drawing, the pass records the time,
 * writes the drawing logs and lets FillFrame use what is left of the frame. rendering_ is true
 * from the queued methods to the end of DrawFrame.
 */
using System.Text;

namespace VeltaLibrary;

public abstract partial class IApplication
{
    /// <summary>Stands before the game while it is there.</summary>
    SplashScreen? splash_;

    void IApplicationRoot.OnGUI(GuiEventKind kind)
    {
        if (bootError_ != null)
        {
            if (kind == GuiEventKind.Repaint)
                DrawBootError(bootError_);
            return;
        }
        try
        {
            DoGuiPass(kind);
        }
        catch (Exception e)
        {
            Log.Info(e);
            throw;
        }
        finally
        {
            // Needed for events that leave DoGuiPass early and for exceptions; a Repaint that
            // draws clears the flag itself before DrawGUI.
            rendering_ = false;
        }
    }

    void DoGuiPass(GuiEventKind kind)
    {
        if (TerminateCheck(false))
            return;
        UpdateResolution();
        // Counts GUI events, not frames: one that finds a wait is dropped whole, pointer events
        // too.
        if (resolutionChangedWait_ > 0)
        {
            resolutionChangedWait_--;
            return;
        }
        if (changeResolution_)
            return;

        rendering_ = true;
        ExecuteUIMethods();

        // An open text field has the fingers to itself.
        if (!IsGUIOpen)
        {
            var canvas = Canvas.GetInstance();
            if (canvas.touchCancel_ && GameHost.Current.Input.Touches.IsEmpty)
                canvas.touchCancel_ = false;
            if (kind is GuiEventKind.PointerDown or GuiEventKind.PointerUp or GuiEventKind.PointerDrag)
                canvas.OnInputUpdate();
        }
        if (kind != GuiEventKind.Repaint || termination_)
            return;

        DrawFrame();
        rendering_ = false;
        DrawGUI();
        renderTime_ = JSystem.CurrentTimeMillis() - renderBeginTime_;
        LogDrawing();
        FillFrame();
    }

    void DrawFrame()
    {
        Profiler.BeginSample("OnDraw");
        try
        {
            if (commonFramesUpdate_)
                Seb.ThisFrameRenderAnimation();
            Seb.ResetThisFrameRender();
            Graphics.InitGUIGroup();
            try
            {
                if (splash_ != null)
                    DrawSplash(splash_);
                else
                    OnDraw();
            }
            finally
            {
                Graphics.EndGUIGroup();
            }
        }
        catch (Exception e)
        {
            // During termination Error could quit the host outright. Removing the forms leaves the
            // empty stack that TerminateCheck waits for.
            if (!termination_)
                Error(e);
            GetFormManager()?.RemoveAllForms();
        }
        finally
        {
            Profiler.EndSample();
        }
    }

    void DrawSplash(SplashScreen splash)
    {
        // Stays true when Draw throws, so a failing splash is dropped and the game can begin.
        bool isOver = true;
        try
        {
            splash.Draw();
            isOver = splash.IsDisposed;
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
        if (isOver)
            splash_ = null;
    }

    void DrawBootError(Exception error)
    {
        using var painter = new PlainPainter();
        painter.Fill(0, 0, painter.Width, painter.Height, new(0, 0, 0, 255));
        // The scale is in percent and the cast cuts the fraction: 150 gives 13.5, drawn at 13.
        float size = (int)(GetScaleRatio(false) * 9 / 100);
        painter.Text(error is SignInException ? error.Message : error.ToString(), 5, 80, size, new(255, 255, 255, 255), painter.Width - 10);
    }

    static void LogDrawing()
    {
        if (Log.IsLoggingDrawCall)
        {
            var calls = Log.EndLogDrawCall();
            var text = new StringBuilder("========== DrawCallLog ==========\ncalls [").Append(calls.Values.Sum()).Append(']');
            foreach (var (name, count) in calls.OrderBy(c => c.Key, StringComparer.Ordinal))
                text.Append("\n[").Append(count.ToString().PadLeft(2)).Append("] ").Append(name);
            Log.Info(text.ToString());
        }
        if (Log.IsLoggingMesh)
        {
            var text = new StringBuilder("========== Mesh ==========");
            (string Name, float Z)? group = null;
            // The sort is stable, so meshes of equal Z keep their logged order. A header starts
            // whenever image or Z differs from the mesh before: A, B, A at one Z gives three.
            foreach (var mesh in Log.EndLogMesh().OrderByDescending(m => m.Z))
            {
                if (group != (mesh.Image, mesh.Z))
                    text.Append("\n[").Append(mesh.Z).Append("] ").Append(mesh.Image).Append(' ');
                group = (mesh.Image, mesh.Z);
                text.Append('(').Append(mesh.X).Append(',').Append(mesh.Y).Append(')');
            }
            Log.Info(text.ToString());
        }
    }

    /// <summary>Gives the rest of the frame's time to loaders that hand work to this thread.</summary>
    void FillFrame()
    {
        if (!Config.FAST_LOADER || termination_ || GetFormManager() is not { } forms)
            return;
        // At 30 fps the budget is 33 ms and the idle limit 16. Max keeps a rate of 0 from dividing
        // by zero.
        int budget = 1000 / Math.Max(forms.GetTargetFps(), 1), idleLimit = budget / 2;
        long lastTask = JSystem.CurrentTimeMillis(), now = lastTask;
        // The budget runs from the update's measureCPUTime_, so a slow frame skips the loop.
        // Finished work restarts the idle wait.
        while (now - measureCPUTime_ < budget && now - lastTask < idleLimit)
        {
            JThread.Sleep(1);
            int done = ExecuteUIMethods();
            now = JSystem.CurrentTimeMillis();
            if (done > 0)
                lastTask = now;
        }
    }
}
