using System.Runtime.InteropServices;

namespace Town;

/// <summary>
/// Finds ways through a <see cref="NodeGraph"/>. It hurries towards the goal, so a way need not be the shortest. One search runs at a time: they
/// share their lists and leave all nodes clean.
/// </summary>
public static class Astar
{
    public static readonly int HeuristicCoefficient = 4;

    static readonly OpenNodes openList_ = new();
    static readonly List<Node> modifyList_ = [];

    /// <summary>Ways of former searches by their length.</summary>
    static readonly Dictionary<int, Stack<Node[]>> spare_ = [];

    static long oldTimeMillis_;

    /// <summary>Notes the nodes looked at and slows the search down, for a developer's overlay.</summary>
    public static bool visualize;

    /// <summary>The time between two steps of a visualized search.</summary>
    public static long waitMillis;

    /// <summary>The nodes that the last visualized search looked at. Lock it to read it.</summary>
    public static List<Node> historyList { get; } = [];

    /// <summary>The way that the last search found; empty when it found none.</summary>
    public static Node[] lastPath { get; private set; } = [];

    public static Node[]? FindPath(NodeGraph graph, int startXi, int startYi, int goalXi, int goalYi, bool through) =>
        FindPath(graph, graph.GetNode(startXi, startYi), graph.GetNode(goalXi, goalYi), through);

    /// <summary>The nodes from the start to the goal, both included, or null when there is no way.</summary>
    /// <param name="through">Looks at the start only, and finds it when it is the goal.</param>
    public static Node[]? FindPath(NodeGraph graph, Node start, Node goal, bool through)
    {
        start = graph.GetNode(start.xi_, start.yi_);
        goal = graph.GetNode(goal.xi_, goal.yi_);
        // A search that an error broke off has left its marks.
        ResetAllModifiedNodes();
        openList_.Begin(graph);
        ClearHistory();
        lastPath = [];
        if (graph.GetNeighbors(start).Count == 0 || graph.GetNeighbors(goal).Count == 0)
            return null;

        Open(start);
        while (openList_.Count > 0)
        {
            if (visualize)
                Pace();
            var current = openList_.Dequeue();
            current.closed_ = true;
            if (current == goal)
            {
                lastPath = MakePath(goal);
                ResetAllModifiedNodes();
                return lastPath;
            }
            if (visualize)
                Note(current);
            if (!through)
                Expand(graph, current, goal);
        }
        ResetAllModifiedNodes();
        return null;
    }

    /// <summary>The number of nodes on the way to a node, itself included.</summary>
    public static int CountRouteNodes(Node? node)
    {
        int count = 0;
        for (; node != null; node = node.parent_)
            count++;
        return count;
    }

    internal static int Estimate(Node node, Node goal) => HeuristicCoefficient * (Math.Abs(goal.xi_ - node.xi_) + Math.Abs(goal.yi_ - node.yi_));

    static void Expand(NodeGraph graph, Node current, Node goal)
    {
        int g = current.g_ + 1;
        foreach (var node in CollectionsMarshal.AsSpan(graph.GetNeighbors(current)))
        {
            if (node.closed_ || node.opened_ && g >= node.g_)
                continue;
            node.g_ = g;
            if (node.h_ == 0)
                node.h_ = Estimate(node, goal);
            node.f_ = node.g_ + node.h_;
            node.parent_ = current;
            if (node.opened_)
                openList_.Update(node);
            else
                Open(node);
        }
    }

    static void Open(Node node)
    {
        modifyList_.Add(node);
        node.opened_ = true;
        openList_.Enqueue(node);
    }

    /// <summary>Takes back ways that nobody holds any more.</summary>
    internal static void GiveBack(Node[] path)
    {
        if (!spare_.TryGetValue(path.Length, out var spare))
            spare_[path.Length] = spare = [];
        spare.Push(path);
    }

    static Node[] MakePath(Node goal)
    {
        int length = CountRouteNodes(goal);
        if (!spare_.TryGetValue(length, out var spare) || !spare.TryPop(out var path))
            path = new Node[length];
        int i = path.Length;
        for (Node? node = goal; node != null; node = node.parent_)
            path[--i] = node;
        return path;
    }

    static void ResetAllModifiedNodes()
    {
        foreach (var node in modifyList_)
            node.Init();
        modifyList_.Clear();
    }

    static void Pace()
    {
        if (waitMillis <= 0)
            return;
        while (JSystem.CurrentTimeMillis() - oldTimeMillis_ < waitMillis)
            JThread.Sleep(1);
        oldTimeMillis_ = JSystem.CurrentTimeMillis();
    }

    static void Note(Node node)
    {
        lock (historyList)
            historyList.Add(node);
    }

    static void ClearHistory()
    {
        if (historyList.Count == 0)
            return;
        lock (historyList)
            historyList.Clear();
    }

    /// <summary>The smallest estimate comes first.</summary>
    public sealed class NodeComparer : IComparer<Node>
    {
        public int Compare(Node? x, Node? y) => y!.f_ - x!.f_;
    }
}
