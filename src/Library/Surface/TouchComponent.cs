namespace VeltaLibrary;

/// <summary>An area of a surface that answers to touches.</summary>
public partial class TouchComponent
{
    public SurfaceBase? surface_;
    public int id = -1;
    public int x;
    public int y;
    public int width;
    public int height;
    public int value;
    public TouchOption? option;

    /// <summary>How many hold it.</summary>
    public int hasCount;

    public TouchComponent() { }

    public TouchComponent(TouchComponent from)
    {
        (surface_, id, value, option, hasCount) = (from.surface_, from.id, from.value, from.option, from.hasCount);
        (x, y, width, height) = (from.x, from.y, from.width, from.height);
    }
}
