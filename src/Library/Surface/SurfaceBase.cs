namespace VeltaLibrary;

/// <summary>A part of the screen that is drawn and touched on its own.</summary>
public abstract partial class SurfaceBase
{
    readonly List<TouchComponent> components_ = [];
    int componentsNum_;
    int componentsFrame_ = -1;

    /// <summary>Percent.</summary>
    public float scaleRatio = 100;

    /// <summary>The areas that this frame's drawing has registered.</summary>
    public int GetComponentLength() => componentsNum_;

    public TouchComponent GetComponent(int index) => components_[index];

    /// <summary>Areas hold for one frame: the first of the next takes their places.</summary>
    protected TouchComponent AddComponent(int id, int x, int y, int w, int h, int value, TouchOption? option)
    {
        if (componentsFrame_ != IApplication.TotalFrames)
        {
            componentsFrame_ = IApplication.TotalFrames;
            componentsNum_ = 0;
        }
        if (componentsNum_ == components_.Count)
            components_.Add(new());
        var component = components_[componentsNum_++];
        component.surface_ = this;
        (component.id, component.value, component.option) = (id, value, option);
        (component.x, component.y, component.width, component.height) = (x, y, w, h);
        return component;
    }

    /// <summary>Whether an area with the same id and value is there in this frame.</summary>
    public virtual bool ExistTouchComponent(TouchComponent component)
    {
        for (int i = 0; i < componentsNum_ && componentsFrame_ == IApplication.TotalFrames; i++)
            if (components_[i].id == component.id && components_[i].value == component.value)
                return true;
        return false;
    }

    /// <summary>Registers a ready area; null while the surface takes none.</summary>
    public virtual TouchComponent? AddTouchComponent(TouchComponent component) =>
        AddComponent(component.id, component.x, component.y, component.width, component.height, component.value, component.option);

    /// <summary>Whether the area is under the touch.</summary>
    public virtual bool CheckTouch(int id, int value) => false;

    /// <summary>Whether the touch went down on such an area and is still held.</summary>
    public virtual bool CheckFirstTouch(int id) => false;
}
