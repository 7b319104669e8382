namespace VeltaLibrary;

/// <summary>An area of a surface that answers to touches.</summary>
public partial class TouchComponent
{
    public int x;
    public int y;
    public int width;
    public int height;

    /// <summary>How many hold it.</summary>
    public int hasCount;
}
