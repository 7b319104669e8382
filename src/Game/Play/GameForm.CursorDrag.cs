namespace Town;

// What the modes that place, demolish and move things ask of touches and the mouse.
public sealed partial class GameForm
{
    /// <summary>The current touch drags the camera.</summary>
    public bool touchDragCamera_;

    /// <summary>The current touch drags the cursor, not the camera.</summary>
    public void DragCursor() => (touchDragCamera_, touchBuildDrag_) = (false, true);

    /// <summary>The map pixel that a point of the view shows.</summary>
    public (int X, int Y) ToMapPoint(int x, int y) => (camX_ + x * 100 / scale_, camY_ + (y - VIEW_Y) * 100 / scale_);
}
