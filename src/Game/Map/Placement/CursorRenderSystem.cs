/*
 * Compares the saved cursor position with the last one seen at each update and sends
 * CursorCellChange, with the old and the new cell, when the two lie in different cells.
 */
namespace Town;

/// <summary>Tells the world when the map cursor moves into another cell.</summary>
public sealed class CursorRenderSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem
{
    readonly Vector2D<int> lastCursorPos_ = new();

    public void Init(World world)
    {
        // Starting from the saved position keeps the first update from reporting a move that did
        // not happen.
        lastCursorPos_.x = apdat_.GetSaveI(AppData.SAVEI_CURSOR_X);
        lastCursorPos_.y = apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y);
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        int x = apdat_.GetSaveI(AppData.SAVEI_CURSOR_X);
        int y = apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y);
        if (x == lastCursorPos_.x && y == lastCursorPos_.y)
            return;

        var map = world.map!;
        var cell = Coordinate.IsometricToCellLocation(lastCursorPos_.x, lastCursorPos_.y, map.stepX, map.stepZ);
        int oldXi = cell.x;
        int oldYi = cell.y;
        cell = Coordinate.IsometricToCellLocation(x, y, map.stepX, map.stepZ);
        // Moves of a few pixels within one cell are not reported, but the position is still
        // remembered below.
        if (cell.x != oldXi || cell.y != oldYi)
            world.Send(EventType.CursorCellChange, new Vector2D<int>(oldXi, oldYi), new Vector2D<int>(cell));
        lastCursorPos_.x = x;
        lastCursorPos_.y = y;
    }

    public bool NeedsDrawDynamic() => false;

    public void DrawDynamic(Graphics g) { }
}
