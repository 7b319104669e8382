namespace VeltaLibrary;

/// <summary>The off-screen target of a component of the user interface.</summary>
public sealed class UIOffscreen(UIComponent com)
{
    readonly UIComponent com_ = com;
    int order_;
    int density_ = 1;
    bool enable_;

    /// <summary>None while the component has no use for it.</summary>
    public Offscreen? Object { get; private set; }

    public Image? Image => Object?.Image;

    public bool Enable
    {
        get => enable_;
        set => Change(ref enable_, value);
    }

    public int Density
    {
        get => density_;
        set => Change(ref density_, value);
    }

    public int Order
    {
        get => order_;
        set => Change(ref order_, value);
    }

    public static implicit operator Offscreen?(UIOffscreen? offscreen) => offscreen?.Object;

    /// <summary>Makes the target anew, or gives it up when the component doesn't show.</summary>
    public void ResetOffscreen()
    {
        Object?.Dispose();
        Object = null;
        if (!enable_ || com_.ParentContainers.Count == 0)
            return;
        Object = Offscreen.CreateOffscreen(com_.DynamicRender, com_.StaticRender, com_.OffscreenLayout, order_, density_);
        Object.useLowDepthScaling_ = false;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        ResetOffscreen();
    }
}
