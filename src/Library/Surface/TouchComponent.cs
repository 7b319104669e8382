namespace VeltaLibrary;

/// <summary>An area of a surface that answers to touches.</summary>
public partial class TouchComponent
{
    public int x;
    public int y;
    public int width;
    public int height;
    public TouchOption? option;

    /// <summary>How many hold it.</summary>
    public int hasCount;

    public TouchComponent() { }

    public TouchComponent(TouchComponent from) =>
        (x, y, width, height, option, hasCount) = (from.x, from.y, from.width, from.height, from.option, from.hasCount);
}
