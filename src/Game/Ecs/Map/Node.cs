namespace Town;

/// <summary>A cell of a <see cref="NodeGraph"/> with what the running search knows of it. Between searches only the cell and the cost are set.</summary>
public sealed class Node
{
    public int xi_;
    public int yi_;

    /// <summary>What the chip costs to walk on. Shown to developers; the search counts steps.</summary>
    public int cost_;

    /// <summary>Steps from the start.</summary>
    public int g_;

    /// <summary>The estimate of the rest.</summary>
    public int h_;

    public int f_;
    public bool opened_;
    public bool closed_;
    public Node? parent_;

    public Node() { }

    public Node(int xi, int yi) => SetCellLocation(xi, yi);

    public void Init()
    {
        parent_ = null;
        g_ = h_ = f_ = 0;
        opened_ = closed_ = false;
    }

    public void SetCellLocation(int xi, int yi)
    {
        xi_ = xi;
        yi_ = yi;
    }

    public void CalculateCost(Node goal)
    {
        g_ = (parent_?.g_ ?? 0) + cost_;
        h_ = Astar.Estimate(this, goal);
    }

    public override string ToString() => f_.ToString();

    public sealed class EqualityComparer : IEqualityComparer<Node>
    {
        public static readonly EqualityComparer instance = new();

        public bool Equals(Node? a, Node? b) => ReferenceEquals(a, b);
        public int GetHashCode(Node node) => unchecked(31 * (node.xi_ + 1024 * node.yi_));
    }
}
