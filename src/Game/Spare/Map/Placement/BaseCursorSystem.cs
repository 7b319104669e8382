namespace Town;

/// <summary>A mode in which the player selects cells with the map cursor: a touch on the selection drags it, not the camera.</summary>
public abstract class BaseCursorSystem : BasePauseSystem, IInitSystem
{
    /// <summary>The cell under the cursor.</summary>
    public Vector2D<int> cursorLocation { get; set; } = new();

    public virtual void Init(World world) => FindCursor(world);

    public override void OnEnabled()
    {
        base.OnEnabled();
        world.AddEventHandler<Vector2D<int>, Vector2D<int>>(EventType.CursorCellChange, OnCursorCellChange);
        world.AddEventHandler<Vector2D<int>>(EventType.CameraTouchDown, OnCameraTouch);
        FindCursor(world);
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        world.RemoveEventHandler<Vector2D<int>, Vector2D<int>>(EventType.CursorCellChange, OnCursorCellChange);
        world.RemoveEventHandler<Vector2D<int>>(EventType.CameraTouchDown, OnCameraTouch);
    }

    void FindCursor(World world)
    {
        if (world.map is { } map && apdat_.save_ != null)
            cursorLocation = new(Coordinate.IsometricToCellLocation(apdat_.GetSaveI(AppData.SAVEI_CURSOR_X), apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y), map.stepX, map.stepZ));
    }

    public virtual void OnCursorCellChange(Vector2D<int> oldCell, Vector2D<int> newCell)
    {
        cursorLocation.x = newCell.x;
        cursorLocation.y = newCell.y;
    }

    /// <summary>The cells that are selected now, or null.</summary>
    public abstract Rect? GetDragRect();

    void OnCameraTouch(Vector2D<int> point)
    {
        if (GetDragRect() is not { } rect || world.map is not { } map || apdat_.frmGame_ is not { } form)
            return;
        var cell = Coordinate.IsometricToCellLocation(point.x, point.y, map.stepX, map.stepZ);
        if (rect.Contains(cell.x, cell.y))
            form.DragCursor();
    }
}
