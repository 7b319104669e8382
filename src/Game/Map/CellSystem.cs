namespace Town;

/// <summary>
/// Keeps the cell of everything that moves, and tells when it changes. And what stands on what: the ground of a cell keeps a list of its children.
/// </summary>
public sealed class CellSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    // Keys of cells left of the map or above it.
    const int NegativeKeys = 2_147_483_646;

    Subset subset_ = null!;
    MapComponent map_ = null!;

    public void Init(World world)
    {
        subset_ = world.GetSubSet(Filter.And(ComponentType.Cell, ComponentType.Position, ComponentType.Speed));
        map_ = world.map!;
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
        {
            var position = entity.position;
            var cell = entity.cell;
            int xi = (Numeric.ToInt(position.x) + map_.stepX / 2) / map_.stepX;
            int yi = (Numeric.ToInt(position.z) + map_.stepZ / 2) / map_.stepZ;
            if (xi == cell.xi && yi == cell.yi)
                continue;
            int oldKey = GetCellKey(map_, cell.xi, cell.yi);
            cell.xi = xi;
            cell.yi = yi;
            world.Send(EventType.CellChange, entity, oldKey);
        }
    }

    /// <summary>The number of a cell, also of one outside the map.</summary>
    public static int GetCellKey(MapComponent map, int xi, int yi)
    {
        int key = xi + 4 * yi * map.width;
        return key < 0 ? key + NegativeKeys : key;
    }

    public static bool AddChild(Entity? parent, Entity? child)
    {
        if (parent?.cell is not { } cell || child?.cell is not { } childCell || child == parent)
            return false;
        childCell.parent = parent;
        (cell.children ??= []).Add(child);
        if (child.IsChip)
            StandingChips.Forget();
        return true;
    }

    /// <summary>Parts a child from its parent. It lives on.</summary>
    public static bool RemoveChild(Entity? parent, Entity? child)
    {
        if (parent?.cell is not { } cell)
            return false;
        if (child.IsAlive())
        {
            if (child == parent || child.cell is not { } childCell)
                return false;
            childCell.parent = null;
        }
        cell.children?.Remove(child!);
        if (child is { IsChip: true })
            StandingChips.Forget();
        return true;
    }

    public static bool DestroyChild(Entity? parent, Entity? child)
    {
        if (parent == null || child == null)
            return false;
        bool removed = RemoveChild(parent, child);
        child.Destroy();
        return removed;
    }

    public static void DestroyChildren(Entity? parent)
    {
        if (parent?.cell?.children is not { } children)
            return;
        while (children.Count > 0)
        {
            var child = children[0];
            DestroyChild(parent, child);
            children.Remove(child);
        }
    }
}
