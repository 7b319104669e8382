namespace Town;

/// <summary>A way over the map from point to point. It keeps the nodes that the search has found, so planning one costs nothing.</summary>
public readonly struct Way(Node[] nodes, (int x, int y) start, (int x, int y) goal, (int x, int y) step, (int x, int y) offset)
{
    /// <summary>The start and the goal are points too.</summary>
    public int Count => nodes.Length;

    public (int x, int y) this[int index] =>
        index == nodes.Length - 1 ? goal
        : index == 0 ? start
        : (nodes[index].xi_ * step.x + offset.x, nodes[index].yi_ * step.y + offset.y);
}
