namespace VeltaLibrary;

/// <summary>A part of the screen that is drawn and touched on its own.</summary>
public abstract partial class SurfaceBase
{
    /// <summary>Percent.</summary>
    public float scaleRatio = 100;

    /// <summary>Whether an area with the same id and value is there in this frame.</summary>
    public virtual bool ExistTouchComponent(TouchComponent component) => throw new NotImplementedException();

    /// <summary>Registers a ready area; null while the surface takes none.</summary>
    public virtual TouchComponent? AddTouchComponent(TouchComponent component) => throw new NotImplementedException();
}
