namespace VeltaLibrary;

/// <summary>A part of the user interface that containers hold.</summary>
public abstract partial class UIComponent
{
    /// <summary>The containers that hold it; empty while it belongs to none.</summary>
    public List<UIComponent> ParentContainers { get; } = [];

    public virtual bool DynamicRender(Graphics g, Offscreen offscreen) => true;
    public virtual bool StaticRender(Graphics g, Offscreen offscreen) => true;
    public abstract void OffscreenLayout(out int width, out int height, out Image.Format format, out Image.Filter filterMode);
}
