/*
 * Runs registration, events, keys and drawing over a list of surfaces. DoEvents merges their
 * registered areas into one array, sorted by priority, and offers the touches until one area takes
 * them. Draw goes from the lowest surface up, so later ones lie on top, with currentSurface_ set
 * to the one at work. The array components_ is scratch space shared by DoEvents and
 * CheckTouchRightComponent, while the render and safe area settings are static and so common to
 * all managers.
 */
namespace VeltaLibrary;

/// <summary>Holds the surfaces, lowest first, and leads touches to them.</summary>
public abstract class SurfaceManagerBase
{
    static bool autoGLRender_;
    static bool autoGLRenderClipEnable_;
    static SurfaceBase? currentSurface_;
    static int[]? safeArea_;

    protected readonly List<SurfaceBase> surfaceList_ = [];
    readonly int[] getBoundingRect_tmp = new int[4];
    readonly DoubleClick doubleClick_ = new();
    /// <summary>
    /// Grows but is not trimmed, so entries beyond the count that Gather returns may be left over
    /// from an earlier call.
    /// </summary>
    TouchComponent[] components_ = [];

    /// <summary>The surface that is drawing now.</summary>
    public static SurfaceBase? CurrentSurface => currentSurface_;

    public List<SurfaceBase> GetSurfaceList() => surfaceList_;

    /// <summary>Places and sizes the surfaces.</summary>
    public abstract void AdjustSurfaceLayout();

    public void DoAdjustSurfaceLayout() => AdjustSurfaceLayout();

    public void ClearTouchComponent()
    {
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].ClearTouchComponent();
    }

    /// <summary>Deals with the touches since the last frame.</summary>
    public void DoEvents()
    {
        foreach (var surface in surfaceList_)
            surface.DoBegin();
        int count = Gather(true);
        // A stray touch keeps the areas from getting DoEvent, but controller buttons are still
        // tried. The test looks at the lowest surface, hence the check for an empty list.
        bool isStray = surfaceList_.Count > 0 && doubleClick_.IsStray(surfaceList_[0].First, surfaceList_[0].Last);
        // Runs from the end, so the areas that SortByPriority puts last are asked first. The first
        // one to answer true ends the round; DoEnd below still runs for each surface.
        for (int i = count - 1; i >= 0; i--)
        {
            var component = components_[i];
            if (!isStray && component.surface_!.DoEvent(component) || PressButton(component))
                break;
        }
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].DoEnd();
    }

    int Gather(bool pressQueued)
    {
        int count = 0;
        foreach (var surface in surfaceList_)
            count += surface.components_.elementCount;
        if (components_.Length < count)
            components_ = new TouchComponent[count];
        int at = 0;
        foreach (var surface in surfaceList_)
        {
            for (int i = 0; i < surface.components_.elementCount; i++)
                components_[at++] = surface.components_.elementData[i];
            // CheckTouchRightComponent passes false, so that asking about a point does not process
            // touch downs.
            if (pressQueued)
                surface.ProcessTouchDown();
        }
        SurfaceBase.SortByPriority(components_, count);
        return count;
    }

    /// <summary>A controller's button stands for a click on the area that shows its glyph.</summary>
    static bool PressButton(TouchComponent component)
    {
        // Needs a first entry in button other than -1; a missing option, a null array or an empty
        // one does not match.
        if (component.option is not { button: [not -1 and var button, ..] } option || !Canvas.GetInstance().IsClicked(button))
            return false;
        var click = new TouchEvent(TouchEvent.TYPE_CLICK, component);
        if (option.onTouchEvent is { } method)
        {
            // Cleared before the call, so the method cannot be reached a second time through this
            // option while it runs.
            option.onTouchEvent = null;
            method(click);
        }
        else
            component.surface_!.OnTouchEvent(click);
        return true;
    }

    public void BeginTouchRegist(Graphics? g)
    {
        // The option pool is shared by the surfaces, so it is unlocked once, before them: each
        // surface then locks the options its areas and touches still hold. Doing it per surface
        // would undo the locks set by the ones before.
        for (int i = 0; i < TouchOption.buffer.elementCount; i++)
            if (TouchOption.buffer.elementData[i].hasCount < 1)
                TouchOption.buffer.elementData[i].Lock = false;
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].BeginTouchRegist(g);
    }

    public void EndTouchRegist(Graphics? g)
    {
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].EndTouchRegist(g);
    }

    public virtual void Draw(Graphics g)
    {
        // Read once, so that BeginGLRender and EndGLRender stay paired even if a surface changes
        // the setting while it draws.
        bool batched = autoGLRender_;
        foreach (var surface in surfaceList_)
        {
            using var sample = Profiler.BeginSample(surface.GetType().Name);
            g.ResetRender();
            if (batched)
                g.BeginGLRender(autoGLRenderClipEnable_);
            currentSurface_ = surface;
            try
            {
                surface.OnDraw(g);
            }
            finally
            {
                currentSurface_ = null;
                if (batched)
                    g.EndGLRender(false);
            }
        }
        DrawSafeArea(g);
    }

    static void DrawSafeArea(Graphics g)
    {
        int height = IsDrawAutoSafeArea() ? GetAutoSafeArea(3) : 0;
        if (height <= 0 || Veltalib.resource?.GetImage(8) is not { } band)
            return;
        var canvas = Canvas.GetInstance();
        g.DrawScaledImage(band, 0, canvas.GetHeight() - height, canvas.GetWidth(), height, 0, 0, band.GetWidth(), band.GetHeight());
    }

    /// <summary>Shows every touch area, to check them by eye.</summary>
    public virtual void DrawComponents(Graphics g)
    {
        foreach (var surface in surfaceList_)
        {
            double ratio = surface.GetScaleRatio() / 100;
            for (int i = surface.GetComponentLength() - 1; i >= 0; i--)
            {
                var component = surface.GetComponent(i);
                // Goes from surface units to pixels: at 150 percent, an x of 10 on a surface at 20
                // is drawn at 35.
                int x = surface.GetX() + (int)(ratio * component.x), y = surface.GetY() + (int)(ratio * component.y);
                int width = (int)(ratio * component.width), height = (int)(ratio * component.height);
                g.SetRenderMode(Graphics.OP_ADD, 32, 223);
                g.SetColor(0, 255, 255);
                g.FillRect(x, y, width, height);
                g.SetRenderMode();
                g.SetColor(255, 0, 0);
                g.DrawRect(x, y, width - 1, height - 1);
            }
        }
    }

    public void OnKeyDown(int key)
    {
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].OnKeyDown(key);
    }

    public void OnKeyDown(int keyCode, object? keyEvent)
    {
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].OnKeyDown(keyCode, keyEvent);
    }

    public void OnKeyUp(int keyCode, object? keyEvent)
    {
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].OnKeyUp(keyCode, keyEvent);
    }

    public void OnKeyUp(int key)
    {
        for (int i = surfaceList_.Count - 1; i >= 0; i--)
            surfaceList_[i].OnKeyUp(key);
    }

    /// <summary>Whether an area under this point of the screen takes right clicks.</summary>
    public bool CheckTouchRightComponent(int x, int y)
    {
        for (int i = Gather(false) - 1; i >= 0; i--)
            if (components_[i].Check(TouchOption.FLAG_RIGHT_CLICK) && components_[i].surface_!.CheckTouchComponent(components_[i], x, y))
                return true;
        return false;
    }

    /// <summary>x, y, width and height that all surfaces cover; the next call overwrites the answer.</summary>
    public int[] GetBoundingRect()
    {
        Array.Clear(getBoundingRect_tmp);
        if (surfaceList_.Count == 0)
            return getBoundingRect_tmp;
        // The first surface replaces these limits. Surfaces from 0 to 100 and from 80 to 250 give
        // a left of 0 and a width of 250.
        int left = int.MaxValue, top = int.MaxValue, right = int.MinValue, bottom = int.MinValue;
        foreach (var surface in surfaceList_)
        {
            left = Math.Min(left, surface.GetX());
            top = Math.Min(top, surface.GetY());
            right = Math.Max(right, surface.GetX() + surface.GetWidth());
            bottom = Math.Max(bottom, surface.GetY() + surface.GetHeight());
        }
        (getBoundingRect_tmp[0], getBoundingRect_tmp[1], getBoundingRect_tmp[2], getBoundingRect_tmp[3]) = (left, top, right - left, bottom - top);
        return getBoundingRect_tmp;
    }

    public static void SetAutoGLRender(bool use, bool clipEnable) => (autoGLRender_, autoGLRenderClipEnable_) = (use, clipEnable);
    public static bool IsAutoGLRender() => autoGLRender_;

    public static bool IsDrawAutoSafeArea()
    {
        // A square screen counts as portrait.
        bool isPortrait = VeltaPlugin.GetHeight() >= VeltaPlugin.GetWidth();
        // 0 turns the band off, 1 and 2 keep it to portrait or landscape, and any other number
        // turns it on for both.
        return Config.SAFEAREA_TYPE_BOTTOM switch { 0 => false, 1 => isPortrait, 2 => !isPortrait, _ => true };
    }

    /// <summary>
    /// The insets are a snapshot: after a rotation or a changed setting, GetAutoSafeArea goes on
    /// answering from the old one until this runs again.
    /// </summary>
    public static void UpdateAutoSafeArea() => safeArea_ = IsDrawAutoSafeArea() ? VeltaPlugin.GetSafeArea() : null;
    /// <summary>
    /// The index wraps, so 5 reads entry 1, but it must not be negative. An inset of 20 gives 60;
    /// without a snapshot the answer is 0.
    /// </summary>
    public static int GetAutoSafeArea(int safeIndex) => safeArea_ == null ? 0 : safeArea_[safeIndex % 4] * 3;

    // The window turns by itself.
    public void CheckScreenRotation() { }
    public void CheckScreenRotation(bool skip) { }
    public void DisposeRotatingBuffer() { }
    public bool CheckRotatingBuffer() => false;
    public bool CheckNativeRotation() => true;
    public bool IsRotating() => false;
}
