namespace Town;

/// <summary>What stands on what: the ground of a cell keeps a list of its children.</summary>
public partial class CellSystem
{
    public static bool AddChild(Entity? parent, Entity? child)
    {
        if (parent?.cell is not { } cell || child?.cell is not { } childCell || child == parent)
            return false;
        childCell.parent = parent;
        (cell.children ??= []).Add(child);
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
