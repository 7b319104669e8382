namespace Town;

/// <summary>A grid of nodes and the single steps that lead from one to the next. What may be entered from where is the subclass's to say.</summary>
public abstract class NodeGraph
{
    static readonly (int dx, int dy, int dir)[] CONNECT_DIRECTIONS =
    [
        (0, -1, Direction.UP),
        (-1, 0, Direction.LEFT),
        (1, 0, Direction.RIGHT),
        (0, 1, Direction.DOWN),
    ];

    public readonly int id;
    public readonly int width;
    public readonly int height;

    readonly Node[][] nodes_;
    readonly List<Node>[][] neighbors_;

    /// <summary>Serves every cell that leads nowhere, as most do. Nothing is added to it.</summary>
    readonly List<Node> nowhere_ = [];

    /// <summary>The subclass calls <see cref="Init"/> when its own fields are set.</summary>
    protected NodeGraph(int id, int width, int height)
    {
        this.id = id;
        this.width = width;
        this.height = height;
        nodes_ = new Node[height][];
        neighbors_ = new List<Node>[height][];
        for (int yi = 0; yi < height; yi++)
        {
            nodes_[yi] = new Node[width];
            neighbors_[yi] = new List<Node>[width];
            for (int xi = 0; xi < width; xi++)
            {
                nodes_[yi][xi] = new Node(xi, yi);
                neighbors_[yi][xi] = nowhere_;
            }
        }
    }

    /// <summary>Whether the cell is a node at all (−1), or may be entered by a step in a direction.</summary>
    protected abstract bool CanConnectNode(Node node, int dir);

    /// <summary>Takes over what now stands on a cell, and with <paramref name="updateConnection"/> the ways to and from it.</summary>
    public abstract void UpdateNodeCost(int xi, int yi, bool updateConnection);

    protected void Init()
    {
        ConnectAllNodes();
        UpdateAllNodesCost();
    }

    public Node GetNode(int xi, int yi) => nodes_[yi][xi];

    public Node[][] GetNodes() => nodes_;

    /// <summary>The nodes that one step leads to. The list is the graph's own.</summary>
    public List<Node> GetNeighbors(Node node) => neighbors_[node.yi_][node.xi_];

    public List<Node> GetNeighbors(int xi, int yi) => Contains(xi, yi) ? neighbors_[yi][xi] : nowhere_;

    protected void ConnectNeighbors(Node node)
    {
        if (!CanConnectNode(node, -1))
            return;
        var neighbors = GetNeighbors(node);
        foreach (var (dx, dy, dir) in CONNECT_DIRECTIONS)
        {
            int x = node.xi_ + dx;
            int y = node.yi_ + dy;
            if (!Contains(x, y))
                continue;
            var neighbor = nodes_[y][x];
            if (!CanConnectNode(neighbor, dir))
                neighbors.Remove(neighbor);
            else if (!neighbors.Contains(neighbor))
            {
                if (neighbors == nowhere_)
                    neighbors_[node.yi_][node.xi_] = neighbors = [];
                neighbors.Add(neighbor);
            }
        }
    }

    protected void UpdateNeighborsConnection(Node node) => UpdateNeighborsConnection(node.xi_ - 1, node.yi_ - 1, 3, 3);

    protected bool Contains(int xi, int yi) => (uint)xi < (uint)width && (uint)yi < (uint)height;

    void UpdateNeighborsConnection(int xi, int yi, int w, int h)
    {
        for (int y = Math.Max(yi, 0); y < Math.Min(yi + h, height); y++)
            for (int x = Math.Max(xi, 0); x < Math.Min(xi + w, width); x++)
                ConnectNeighbors(nodes_[y][x]);
    }

    void ConnectAllNodes() => UpdateNeighborsConnection(0, 0, width, height);

    void UpdateAllNodesCost()
    {
        for (int yi = 0; yi < height; yi++)
            for (int xi = 0; xi < width; xi++)
                UpdateNodeCost(xi, yi, false);
    }
}
