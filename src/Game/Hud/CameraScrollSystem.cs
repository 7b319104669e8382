namespace Town;

/// <summary>Scrolls the camera for a script. The world stands still meanwhile.</summary>
public partial class CameraScrollSystem
{
    public static bool duringCamera_;

    /// <summary>Starts a scroll; a length of −1 follows from the distance.</summary>
    public static void SetScrollCamera(int x, int y, int length) { }
}
