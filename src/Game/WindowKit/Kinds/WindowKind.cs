namespace Town;

/// <summary>
/// What one kind of in-play window shows and does. A class with <see cref="WindowKindOfAttribute"/> joins by itself;
/// one object serves one window.
/// </summary>
public abstract class WindowKind
{
    /// <summary>The window; there from before <see cref="Init"/> on.</summary>
    protected SubForm Form { get; private set; } = null!;

    protected AppData Game => Form.apdat_;
    protected Canvas Keys => Form.canvas_;
    protected GameView View => Form.view_;

    /// <summary>The back key does nothing, not even ask whether to quit: the window is at a moment that nobody leaves.</summary>
    public virtual bool KeepsPlayer => false;

    /// <summary>There is nothing to go back to: the back key leads on, as a tap does.</summary>
    public virtual bool BackGoesOn => false;

    internal void Join(SubForm form) => Form = form;

    /// <summary>When the window starts, and anew when it comes back after it has left.</summary>
    public virtual void Init() { }

    /// <summary>In every frame while the window is open and on top.</summary>
    public virtual void Update() { }

    /// <summary>Touch areas are registered here too, in the same breath as what can be touched is drawn.</summary>
    public virtual void Draw(Graphics g) { }

    /// <summary>The window has left: what the kind loaded is given back.</summary>
    public virtual void Finish() { }
}
