namespace Town;

// The part of the map that is seen, its zoom, and the cursor.
public sealed partial class GameForm
{
    /// <summary>The map's place on the screen.</summary>
    public static int VIEW_X;
    public static int VIEW_Y;
    public static int VIEW_W = 240;
    public static int VIEW_H = 240;

    /// <summary>The upper left corner of what is seen, in map pixels at full size.</summary>
    public int camX_;
    public int camY_;

    /// <summary>The zoom in percent.</summary>
    public int scale_ = 100;

    public int scaleMin_ = 70;
    public int zoomOutScale_;
    public int pinchScaleValue_ = 100;

    /// <summary>The current touch drags the cursor.</summary>
    public bool touchBuildDrag_;

    /// <summary>The cursor must go back to the centre of the view before it moves.</summary>
    public bool touchCursorRevision_;

    public int GetGameWidth() => throw new NotImplementedException();
    public int GetGameHeight() => throw new NotImplementedException();
    public int GetViewOffsetX() => VIEW_X - camX_;
    public int GetViewOffsetY() => VIEW_Y - camY_;

    public void SetCameraPosition(int x, int y) => throw new NotImplementedException();

    /// <summary>Puts the cursor somewhere, and the camera over it.</summary>
    public void SetCursor(int x, int y) => throw new NotImplementedException();

    public void SetScale(int scale) => throw new NotImplementedException();
    public int GetScaleMin() => scaleMin_ - zoomOutScale_;
    public int GetScaleMax() => throw new NotImplementedException();
    public void SetScaleMin(int value) => scaleMin_ = value;
    public void SetZoomOutScale(int value) => zoomOutScale_ = value;

    /// <summary>One step of the cursor and the camera.</summary>
    /// <param name="keys">The direction keys count.</param>
    /// <returns>True when the cursor has moved.</returns>
    public bool MoveCursor(bool keys) => throw new NotImplementedException();

    /// <summary>The camera follows somebody.</summary>
    public void SetCatchHuman(Entity? human) => throw new NotImplementedException();
    public Entity? GetCatchHuman() => throw new NotImplementedException();

    /// <summary>The camera glides to something.</summary>
    public void SetCatchMapChip(Entity? chip) => throw new NotImplementedException();
    public bool IsCatchingMapChip() => throw new NotImplementedException();
}
