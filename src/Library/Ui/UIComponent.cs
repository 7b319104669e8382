namespace VeltaLibrary;

/// <summary>A part of the user interface that forms hold.</summary>
public abstract partial class UIComponent
{
    public enum DisplayModes
    {
        Form = 0,
        Float = 1, // above all forms
        Manual = 2, // its owner draws it
    }

    public string Name { get; init; } = "";
    public FormBase? Form { get; set; }
    public DisplayModes DisplayMode { get; set; }
    public DisplayModes DefaultDisplayMode { get; set; }
    public int Layer { get; set; }
    public int DefaultLayer { get; set; }

    /// <summary>The containers that hold it; empty while it belongs to none.</summary>
    public List<IComponentContainer> ParentContainers { get; } = [];

    public virtual void Update() { }
    public virtual void Draw(Graphics g) { }
    protected virtual void OnAddComponent(IComponentContainer parent) { }
    protected virtual void OnRemoveComponent(IComponentContainer parent) { }

    public void InvokeAddComponent(IComponentContainer parent)
    {
        ParentContainers.Add(parent);
        OnAddComponent(parent);
    }

    /// <summary>Leaves the container, and its form with the last one.</summary>
    public void InvokeRemoveComponent(IComponentContainer parent)
    {
        ParentContainers.Remove(parent);
        OnRemoveComponent(parent);
        if (ParentContainers.Count > 0)
            return;
        Form?.Components.Remove(this);
        Form = null;
    }

    public virtual bool DynamicRender(Graphics g, Offscreen offscreen) => true;
    public virtual bool StaticRender(Graphics g, Offscreen offscreen) => true;
    public abstract void OffscreenLayout(out int width, out int height, out Image.Format format, out Image.Filter filterMode);
}
