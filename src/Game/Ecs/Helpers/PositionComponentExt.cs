/*
 * Reads and writes the drawing offset, parent and place of a position component.
 */
namespace Town;

public static class PositionComponentExt
{
    public static void SetOffset(this PositionComponent pos, float x, float y, float z)
    {
        pos.drawOffsetX = x;
        pos.drawOffsetY = y;
        pos.drawOffsetZ = z;
    }

    /// <summary>
    /// Makes a new array on each call, so writing into it does not move anything; use SetOffset for
    /// that.
    /// </summary>
    public static float[] GetOffset(this PositionComponent pos) => [pos.drawOffsetX, pos.drawOffsetY, pos.drawOffsetZ];

    public static void SetParent(this PositionComponent pos, Entity? parent) => pos.parent = parent;

    /// <summary>Takes over a place; the parent stays.</summary>
    public static void CopyPosition(this PositionComponent pos, PositionComponent component)
    {
        // The drawing offset comes along with the coordinates.
        pos.x = component.x;
        pos.y = component.y;
        pos.z = component.z;
        pos.SetOffset(component.drawOffsetX, component.drawOffsetY, component.drawOffsetZ);
    }
}
