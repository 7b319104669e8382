/*
 * Keeps a surface's place and scale, the areas registered for the current frame and the pool their
 * objects come from. BeginTouchRegist frees pooled objects that nothing holds and opens
 * registration, AddTouchComponent fills components_, and EndTouchRegist closes registration.
 * OnDraw wraps Draw and lends graphics_ to the size calculation. ClearTouchComponent empties the
 * list but leaves the objects locked until a later BeginTouchRegist frees them.
 */
namespace VeltaLibrary;

/// <summary>
/// A part of the screen with its own scale, touch areas and touch state. Whoever draws registers the areas of the frame;
/// the next update turns the movements received since into events for them.
/// </summary>
public abstract partial class SurfaceBase
{
    /// <summary>A form's hook; true lets the event go on to the surface.</summary>
    public delegate bool OnTouchEventDelegate(TouchEvent e);

    const int UsualTouchOffset = -18;
    const int ReferenceDpi = 320;

    /// <summary>
    /// The pool. Objects become free again by losing isLock, while components_ lists those of the
    /// frame in the order of registration.
    /// </summary>
    readonly FastVector<TouchComponent> componentBuffer_ = new();
    internal readonly FastVector<TouchComponent> components_ = new();
    readonly List<TouchEventHook> touchEventHooks_ = [];
    readonly List<float> windowsScaleBackup_ = [];
    readonly List<Graphics> windowsScaleGraphics_ = [];

    int x_;
    int y_;
    int width_;
    int height_;
    float scaleRatio_ = 100;
    /// <summary>
    /// Set only while OnDraw runs; GetGameSize compares its scale with the surface's, as
    /// BeginWindow may have changed it.
    /// </summary>
    Graphics? graphics_;
    int[]? scrollBarComponents_;
    int scrollBgComponent_ = -1;
    bool registTouch_;

    /// <summary>How far above the finger a touch counts, at 320 dpi.</summary>
    protected int touchOffset_ = UsualTouchOffset;

    sealed record TouchEventHook(FormBase Form, OnTouchEventDelegate Method);

    public abstract void OnTouchEvent(TouchEvent e);
    public abstract void Draw(Graphics g);

    /// <summary>Whether the areas belong to the forms.</summary>
    public abstract bool IsGameSurface();

    public abstract void RotateClear();

    public virtual void OnKeyDown(int key) { }
    public virtual void OnKeyDown(int keyCode, object? keyEvent) { }
    public virtual void OnKeyUp(int keyCode, object? keyEvent) { }
    public virtual bool CanRegistComponent() => true;
    public virtual bool CanRegistTouch(FormBase? form) => true;

    /// <summary>Whether a form below the top one may register areas.</summary>
    public virtual bool CanForceRegistTouch(FormBase? form) => false;

    public bool CanForceRegistTouch() => CanForceRegistTouch(FormManagerBase.GetInstance()?.GetCurrentForm());
    public virtual bool CanRegistComponent(FormBase? form) => false;
    public virtual int GetMouseWheelMode() => 0;
    public virtual int GetMouseWheelOrientation() => 0;
    public void OnKeyUp(int key) { }

    /// <summary>Open while the screen is drawn, and while pictures that stay are.</summary>
    public bool registTouch
    {
        get => registTouch_ || (Graphics.GetCurrent() is { } g && !g.IsGUI());
        set => registTouch_ = value;
    }

    public virtual void SetTouchRegistEnable(bool enable) => registTouch_ = enable;

    /// <summary>Opens the registration of a frame. What a touch holds keeps its object.</summary>
    public virtual void BeginTouchRegist(Graphics? g)
    {
        // Everything without a counted holder is unlocked first, then what is listed or touched is
        // locked again. In the reverse order TakeComponent could reset an object that a touch
        // still refers to. SurfaceManagerBase unlocks the options before it calls this, so they
        // have to be locked again here too.
        for (int i = 0; i < componentBuffer_.elementCount; i++)
            if (componentBuffer_.elementData[i].hasCount < 1)
                componentBuffer_.elementData[i].isLock = false;
        for (int i = 0; i < components_.elementCount; i++)
            Hold(components_.elementData[i]);
        HoldAll(startTouchList_);
        HoldAll(lastTouchList_);
        registTouch_ = true;

        static void HoldAll(List<TouchPoint> points)
        {
            foreach (var point in points)
                Hold(point.component);
        }

        static void Hold(TouchComponent component)
        {
            component.isLock = true;
            if (component.option != null)
                component.option.Lock = true;
        }
    }

    public virtual void EndTouchRegist(Graphics? g) => registTouch_ = false;

    /// <summary>Registers an area for this frame; null while the surface takes none.</summary>
    public TouchComponent? AddTouchComponent(int id, int x, int y, int width, int height, int value, TouchOption? option)
    {
        if (id == scrollBgComponent_ && id != -1)
        {
            option ??= new();
            // args becomes two numbers: the caller's first argument, or 1 if there is none, and
            // then 1 for a background wider than high, else 0. Further arguments are dropped.
            option.args = [option.args is { Length: > 0 } args ? args[0] : 1, width > height ? 1 : 0];
            // While touch_ is set the caller gets an object that is neither pooled nor listed in
            // components_.
            if (touch_)
                return new() { id = id, x = x, y = y, width = width, height = height, value = value, option = option, isLock = true, component = UIComponent.Current };
            // A scroll bar already in components_ narrows the background to its own strip: an
            // upright background takes the bar's x and width and keeps its own y and height.
            if (GetScrollBarComponent() is { } bar)
            {
                if (width < height)
                    (x, width) = (bar.x, bar.width);
                else
                    (y, height) = (bar.y, bar.height);
            }
        }
        if (!registTouch)
            return null;
        var component = TakeComponent();
        if (Graphics.GetStretchArea() is { } stretch)
        {
            // Scales around stretch.x, which stays where it is: with a scale of 2 and a stretch.x
            // of 100, an x of 110 becomes 220 + 100 - 200 = 120. y and height are not stretched.
            x = (int)((stretch.scale * x) + (stretch.x - (stretch.scale * stretch.x)));
            width = (int)(stretch.scale * width);
        }
        component.surface_ = this;
        (component.id, component.value, component.option) = (id, value, option);
        (component.x, component.y, component.width, component.height) = (x, y, width, height);
        // Without the lock the next TakeComponent would hand out the same object again in this
        // frame.
        component.isLock = true;
        component.component = UIComponent.Current;
        AddTouchComponent(component);
        return component;
    }

    /// <summary>Registers a ready area.</summary>
    public virtual TouchComponent? AddTouchComponent(TouchComponent component)
    {
        if (!registTouch)
            return null;
        if (CanRegistComponent())
            components_.Add(component);
        return component;
    }

    /// <summary>
    /// Reuses the first unlocked object after clearing it, and grows the pool only when all are
    /// locked. The caller has to lock what it gets.
    /// </summary>
    TouchComponent TakeComponent()
    {
        for (int i = 0; i < componentBuffer_.elementCount; i++)
        {
            if (componentBuffer_.elementData[i].isLock)
                continue;
            componentBuffer_.elementData[i].Init();
            return componentBuffer_.elementData[i];
        }
        var added = new TouchComponent();
        componentBuffer_.Add(added);
        return added;
    }

    /// <summary>Whether an area with the same id and value is there in this frame.</summary>
    public virtual bool ExistTouchComponent(TouchComponent component) => Find(component.GetKey()) != null;

    TouchComponent? Find(long key)
    {
        for (int i = 0; i < components_.elementCount; i++)
            if (components_.elementData[i].GetKey() == key)
                return components_.elementData[i];
        return null;
    }

    public void ClearTouchComponent() => components_.RemoveAllElementsKeep();

    /// <param name="barIds">In ascending order.</param>
    public void SetScrollComponent(int bgId, int[]? barIds) => (scrollBgComponent_, scrollBarComponents_) = (bgId, barIds);

    public TouchComponent? GetScrollBgComponent() => GetComponentId(scrollBgComponent_);

    public TouchComponent? GetScrollBarComponent()
    {
        if (scrollBarComponents_ == null)
            return null;
        for (int i = 0; i < components_.elementCount; i++)
            if (Array.BinarySearch(scrollBarComponents_, components_.elementData[i].id) >= 0)
                return components_.elementData[i];
        return null;
    }

    public void RegistTouchEventHook(FormBase form, OnTouchEventDelegate method) => touchEventHooks_.Add(new(form, method));
    public void UnregistTouchEventHook(FormBase form) => touchEventHooks_.RemoveAll(hook => hook.Form == form);

    public void OnDraw(Graphics g)
    {
        graphics_ = g;
        ClearWindows();
        // The finally block runs even if Draw throws, so no old Graphics and no window left open
        // reaches the next frame.
        try
        {
            Draw(g);
        }
        finally
        {
            graphics_ = null;
            ClearWindows();
        }
    }

    void ClearWindows()
    {
        windowsScaleBackup_.Clear();
        windowsScaleGraphics_.Clear();
    }

    public virtual int GetGameWidth() => GetGameSize(width_);
    public virtual int GetGameHeight() => GetGameSize(height_);

    /// <summary>A unit that the window shows only in part counts: nothing at the edge stays bare.</summary>
    int GetGameSize(int pixels)
    {
        // Rounds up, less a hundredth so that a float error does not add a unit: at a scale of
        // 200, 1000 pixels give 500 and 1001 give 501.
        int size = (int)MathF.Ceiling((pixels * 100 / scaleRatio_) - 0.01f);
        // Inside a shrunken window more units fit. A size of 500 on a surface at 200, drawn at
        // 100, becomes 500 * 100 / 50 = 1000.
        return graphics_ == null || graphics_.GetScale() == scaleRatio_ ? size : (int)(size * 100 / (graphics_.GetScale() * 100 / scaleRatio_));
    }

    public void SetX(int x) => x_ = x;
    public int GetX() => x_;
    public void SetY(int y) => y_ = y;
    public int GetY() => y_;
    public void SetWidth(int width) => width_ = width;
    public int GetWidth() => width_;
    public void SetHeight(int height) => height_ = height;
    public int GetHeight() => height_;
    public void SetLocation(int x, int y) => (x_, y_) = (x, y);
    public void SetSize(int width, int height) => (width_, height_) = (width, height);

    /// <summary>Percent.</summary>
    public void SetScaleRatio(float scaleRatio) => scaleRatio_ = scaleRatio;
    public float GetScaleRatio() => scaleRatio_;
    public float scaleRatio => scaleRatio_;
    public bool IsTouch() => touch_;
    public bool IsMultiTouchEnable() => multiTouchEnable_;
}
