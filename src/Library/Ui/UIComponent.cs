namespace VeltaLibrary;

/// <summary>
/// A widget that a form or another widget holds: it has a place, a size, its own keypad and picture, and children.
/// A new one is disabled; it is updated from its first drawing on.
/// </summary>
public abstract partial class UIComponent : IComponentContainer, IDisposable
{
    public enum DisplayModes
    {
        Form = 0,
        Float = 1, // above all forms
        Manual = 2, // its owner draws it
    }

    public enum KeyInputModes
    {
        Disable = 0,
        Modeless = 1,

        /// <summary>Takes the keys from what lies below.</summary>
        Modal = 2,
    }

    static readonly List<UIComponent> keepComponents_ = [];

    readonly Keypad keypad_;
    PointF position_;
    SizeF size_;
    bool visible_ = true;
    bool keep_;

    protected UIComponent(string name)
    {
        Name = name;
        keypad_ = new Keypad(this);
        Offscreen = new UIOffscreen(this);
    }

    /// <summary>The part of the user interface that is drawn or updated now.</summary>
    public static UIComponent? Current { get; set; }

    /// <summary>While set, nobody's picture is drawn anew.</summary>
    public static bool RefreshLock { get; set; }

    public string Name { get; }
    public FormBase? Form { get; set; }
    public UIComponent? Parent { get; private set; }
    public bool Enable { get; set; }
    public DisplayModes DisplayMode { get; set; }
    public DisplayModes DefaultDisplayMode { get; set; }

    /// <summary>The order in which a form draws its components, and who of them has the keys.</summary>
    public int Layer { get; set; }
    public int DefaultLayer { get; set; }
    public UIOffscreen Offscreen { get; }
    public int BackColor { get; set; }
    public int ForeColor { get; set; }
    public KeyInputModes KeyInputMode { get; set; }

    /// <summary>Free for the owner.</summary>
    public object? Tag { get; set; }

    /// <inheritdoc cref="Tag"/>
    public object? Option { get; set; }

    public bool IsDispose { get; private set; }

    /// <summary>Of the component and its children, up to 255.</summary>
    public int Alpha { get; set; } = 255;

    public bool RenderEnable { get; set; } = true;

    /// <summary>Off: the place counts from the corner of the screen.</summary>
    public bool Origin { get; set; } = true;

    public Action<UIComponent>? PreUpdate { get; set; }
    public Action<UIComponent, Graphics, SurfaceBase?>? PreDraw { get; set; }

    public Keypad? Keypad => KeyInputMode == KeyInputModes.Modal ? keypad_ : null;

    public bool Visible
    {
        get => visible_;
        set
        {
            visible_ = value;
            VisibleChanged();
        }
    }

    public PointF Position
    {
        get => position_;
        set
        {
            position_ = value;
            PositionChanged();
        }
    }

    public SizeF Size
    {
        get => size_;
        set
        {
            size_ = value;
            SizeChanged();
        }
    }

    /// <summary>Outlives its containers until <see cref="RemoveKeepComponents"/>.</summary>
    public bool Keep
    {
        get => keep_;
        set
        {
            keep_ = value;
            if (value && !keepComponents_.Contains(this))
                keepComponents_.Add(this);
        }
    }

    public void SetPosition(float x, float y, float width, float height)
    {
        Position = new PointF(x, y, 0);
        Size = new SizeF(width, height);
    }

    public virtual void PositionChanged() { }
    public virtual void SizeChanged() { }
    public virtual void VisibleChanged() { }
    public virtual void OnDispose() { }

    public virtual void Dispose()
    {
        Form?.Components.Remove(this);
        Form = null;
        Parent?.Components.Remove(this);
        Parent = null;
        if (keep_)
            return;
        for (int i = Components.Count - 1; i >= 0; i--)
            Components[i].Dispose();
        OnDispose();
        IsDispose = true;
        GC.SuppressFinalize(this);
    }

    public static void RemoveKeepComponents()
    {
        for (int i = keepComponents_.Count - 1; i >= 0; i--)
        {
            var component = keepComponents_[i];
            keepComponents_.RemoveAt(i);
            if (component.IsDispose)
                continue;
            component.Keep = false;
            component.Dispose();
        }
    }

    // Touch areas belong to the component that is being drawn when they are registered.
    public virtual bool OnTouchEvent(TouchEvent e) => true;
    public virtual TouchValue GetTouchValue(int type, int index) => TouchValue.Empty;
    public virtual bool SetTouchValue(int type, int value) => false;

    public bool DoTouchEvent(TouchEvent e) => !Enable || OnTouchEvent(e);

    /// <summary>No value when the form is to answer.</summary>
    public TouchValue DoGetTouchValue(int type, int index) => Enable || Current == this ? GetTouchValue(type, index) : TouchValue.Empty;

    /// <summary>False when the form is to take the value.</summary>
    public bool DoSetTouchValue(int type, int value) => (Enable || Current == this) && SetTouchValue(type, value);
}
