namespace VeltaLibrary;

// One frame's painting. The forms are drawn within the game's surface, from the bottom of the stack up.
public partial class FormManagerBase
{
    /// <summary>A loading display of the game's own, with the milliseconds since it began.</summary>
    public delegate void AsyncMethod(Graphics g, long elapsed);

    const int LoadingFontSize = 8;
    const float LoadingScale = 0.13f;
    const string LoadingText = "Loading";

    readonly Font fontBuf_ = new();
    AsyncMethod? asyncMethod_;
    FormBase? printForm_;
    bool drawskip_;
    bool surfaceChanged_;
    string? drawError_;

    public void DrawAllForms() => drawall_ = true;
    public void DrawAllForms(bool flush) => drawall_ = true;

    /// <summary>The next frame isn't painted.</summary>
    public void DrawSkip() => drawskip_ = true;

    public void SurfaceChanged() => surfaceChanged_ = true;
    public void SetAsyncMethod(AsyncMethod? method) => asyncMethod_ = method;

    /// <summary>A form that is drawn over all others without being on the stack.</summary>
    public void SetPrintForm(FormBase? form)
    {
        if (printForm_ != null)
            DoMethod(printForm_, CallMethodType.Finish);
        printForm_ = form;
        if (form != null)
            DoMethod(form, CallMethodType.Init);
    }

    /// <summary>Paints one frame: the surfaces, and with them the forms.</summary>
    public virtual void OnDraw()
    {
        if (Count == 0)
            return;
        if (asyncThread_ is not null)
            ClearSoftLabels();
        PreDraw();
        if (Config.COUNT_ENABLE)
        {
            Config.drawImageCount_ = Config.drawStringCount_ = Config.drawShapeCount_ = 0;
            Config.drawImageArea_ = Config.drawSourceImageArea_ = 0;
        }
        Config.checkCount_ = (Config.checkCount_ + 1) % int.MaxValue;

        var surfaces = Canvas.GetInstance().GetSurfaceManager();
        surfaces?.ClearTouchComponent();
        try
        {
            if (!drawskip_)
                Paint(surfaces);
        }
        finally
        {
            // Also when painting fails: a form that isn't updated again would be stuck for good.
            if (GetTopForm() is { } top && top.IsAlive())
                top.formProcMode_ = MODE_PREUPDATE;
        }
        drawskip_ = false;
        Drawn();
        ResourceManager.CloseJarCache();
        EndWithApplication(IApplication.GetCurrentApp());
    }

    void Paint(SurfaceManagerBase? surfaces)
    {
        var canvas = Canvas.GetInstance();
        surfaces?.DoAdjustSurfaceLayout();
        if (canvas.BeginPaint() is not { } g)
            return;
        try
        {
            canvas.ResetJoystickButtonDraw();
            Joystick.UpdateOnceButtons();
            drawall_ |= surfaceChanged_;
            surfaceChanged_ = false;
            surfaces?.BeginTouchRegist(g);
            surfaces?.Draw(g);
            DrawPrintForm(g);
            surfaces?.EndTouchRegist(g);
            surfaces?.DrawComponents(g);
            InterstitialAd.DrawLoading(g);
            canvas.DrawJoystickButtons(g);
            canvas.DrawScreenCursor(g);
            canvas.DrawTouchEffect(g);
            if (Profiler.Visible && surfaces?.GetSurfaceList() is [var view, ..])
                Profiler.Draw(g, view.GetX(), view.GetY(), view.GetWidth(), view.GetHeight());
        }
        finally
        {
            canvas.EndPaint();
        }
        Image.UnuseExpirationImages();
    }

    public void DrawPrintForm(Graphics g)
    {
        if (printForm_ == null)
            return;
        g.SetOrigin(0, 0);
        g.ClearClip();
        try
        {
            DoMethod(printForm_, CallMethodType.Draw, g);
        }
        catch (Exception e)
        {
            LogDrawError(e);
        }
    }

    /// <summary>Draws the forms; the game's surface calls it. A form that fails ends the drawing of this frame, not the game.</summary>
    public void Draw(Graphics g)
    {
        try
        {
            if (asyncThread_ is not null)
                DrawLoading(g);
            else
                DrawForms(g, SurfaceManagerBase.CurrentSurface);
        }
        catch (Exception e)
        {
            LogDrawError(e);
        }
        finally
        {
            drawall_ = false;
        }
    }

    /// <summary>A fault in the drawing comes back in every frame: the log has it once.</summary>
    void LogDrawError(Exception e)
    {
        string text = e.ToString();
        if (text == drawError_)
            return;
        drawError_ = text;
        Log.Info(e);
    }

    void DrawForms(Graphics g, SurfaceBase? surface)
    {
        g.GetFont(fontBuf_);
        var stack = formStack_;
        for (int i = 0; i < stack.Length; i++)
        {
            var form = stack[i];
            if (form.IsAlive() && (drawall_ || form.CheckMainWindow() || IsSeen(stack, i)))
                DrawForm(g, form, surface, IsMute(stack, i, surface));
        }

        bool regists = surface?.registTouch == true;
        if (surface != null && wait_ > 0)
            surface.registTouch = false;
        foreach (var form in stack)
            form.DrawFloatingComponents(g);
        if (surface != null)
            surface.registTouch = regists;
    }

    /// <summary>The top form, and what the forms above leave to be seen.</summary>
    static bool IsSeen(FormBase[] stack, int index)
    {
        for (int i = index + 1; i < stack.Length; i++)
            if (!stack[i].IsShowLowerForm)
                return false;
        return true;
    }

    /// <summary>Whether the form's touch areas don't count: only the top form has some, unless the surface makes an exception.</summary>
    bool IsMute(FormBase[] stack, int index, SurfaceBase? surface) =>
        wait_ > 0 || index < stack.Length - 1 && surface?.CanForceRegistTouch(stack[index]) != true;

    void DrawForm(Graphics g, FormBase form, SurfaceBase? surface, bool isMute)
    {
        bool regists = surface?.registTouch == true;
        if (isMute && surface != null)
            surface.registTouch = false;
        currentForm_ = form;
        bool isBatched = SurfaceManagerBase.IsAutoGLRender();
        try
        {
            if (isBatched)
                g.BeginGLRender(true);
            g.SetFont(fontBuf_);
            DoMethod(form, CallMethodType.Draw, g);
        }
        finally
        {
            if (isBatched)
                g.EndGLRender(false);
            currentForm_ = null;
            if (surface != null)
                surface.registTouch = regists;
        }
    }

    void DrawLoading(Graphics g)
    {
        if (asyncBeginTime_ == 0)
            asyncBeginTime_ = JSystem.CurrentTimeMillis();
        DrawLoading(g, 255, Graphics.BLACK, LoadingText);
    }

    /// <summary>A turning mark and a text in the lower right corner, over a screen of this colour and opacity.</summary>
    public void DrawLoading(Graphics g, int screenAlpha, int screenColor, string text)
    {
        long elapsed = JSystem.CurrentTimeMillis() - asyncBeginTime_;
        if (asyncMethod_ != null)
        {
            asyncMethod_(g, elapsed);
            return;
        }
        if (SurfaceManagerBase.CurrentSurface is not { } surface)
            return;
        int width = surface.GetGameWidth(), height = surface.GetGameHeight();
        g.PushOrigin(0, 0, false);
        g.SetColor(screenColor);
        if (screenAlpha == 255)
        {
            g.FillRect(0, 0, width, height);
        }
        else if (screenAlpha > 0)
        {
            g.PushRenderMode(Graphics.OP_ADD, screenAlpha, 255 - screenAlpha);
            g.FillRect(0, 0, width, height);
            g.PopRenderMode();
        }
        g.PushFont(LoadingFontSize);
        int textWidth = g.StringWidth(text);
        g.PushMatrix(Matrix.ScaleTemporary(LoadingScale, LoadingScale, 0, 0));
        g.PushMatrix(Matrix.RotateTemporary(elapsed / 100 * 30 % 360, 0, 0));
        Veltalib.ConnectingAnim?.Draw(g, width - textWidth / 2 - 4, height - 20, 0, -1);
        g.PopMatrix();
        g.PopMatrix();
        g.SetColor(Graphics.WHITE);
        g.DrawString(text, width - textWidth - 4, height - 4, Graphics.ANCHOR_BOTTOM);
        g.PopFont();
        g.PopOrigin();
    }
}
