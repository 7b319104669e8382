/*
 * Runs a best-first search over a grid of integers and returns the cells of the way. Init must
 * come before the first Search, and the Search overloads all lead to the one that takes a list of
 * goals. That one resets the PassNode pool, flags the goals, then keeps taking the node with the
 * lowest Hcost from PassQueue and lets Expand improve its neighbours until the queue is empty.
 * CollectRoute follows the From links back from the best goal. Node pool and queue belong to the
 * instance and are reused, so it can run only one search at a time.
 */
namespace VeltaLibrary;

/// <summary>Finds the cheapest way over a grid, step by step along its lines. Turns cost extra.</summary>
public class PassFinder
{
    public const int ONE_STEP_COST = 10;

    // Room for a grid that grows a little.
    const int SpareNodes = 10;

    readonly PassQueue queue_ = new();
    int[][]? graph_;
    PassNode[][]? route_;

    /// <summary>Takes the grid itself: the steps it costs to enter a cell, by row and column; a negative number blocks it.</summary>
    public void Init(int[][] graph) => graph_ = graph;

    public Location[]? Search(int xi1, int yi1, int xi2, int yi2, int priorityDir) =>
        Search(xi1, yi1, xi2, yi2, out _, priorityDir);

    public Location[]? Search(int xi1, int yi1, int xi2, int yi2, out int routeCost, int priorityDir) =>
        Search(new Location(xi1, yi1, 0), new Rect(xi2, yi2, 1, 1), out routeCost, priorityDir);

    public Location[]? Search(int xi, int yi, Rect goal, int priorityDir) => Search(xi, yi, goal, out _, priorityDir);

    public Location[]? Search(int xi, int yi, Rect goal, out int routeCost, int priorityDir) =>
        Search(new Location(xi, yi, 0), goal, out routeCost, priorityDir);

    public Location[]? Search(Location start, Location goal, int priorityDir) => Search(start, goal, out _, priorityDir);

    public Location[]? Search(Location start, Location goal, out int routeCost, int priorityDir) =>
        Search(start, new Rect(goal.Xi, goal.Yi, 1, 1), out routeCost, priorityDir);

    public Location[]? Search(Location start, Rect goal, int priorityDir) => Search(start, goal, out _, priorityDir);

    /// <summary>
    /// Makes each cell of the rectangle a goal of its own, so the way ends at whichever is cheapest
    /// to reach: 2 × 3 cells give six goals.
    /// </summary>
    public Location[]? Search(Location start, Rect goal, out int routeCost, int priorityDir)
    {
        var goals = new List<Location>();
        for (int row = 0; row < goal.Height; row++)
        {
            for (int column = 0; column < goal.Width; column++)
                goals.Add(new Location(goal.X + column, goal.Y + row, 0));
        }

        return Search(start, goals, out routeCost, priorityDir);
    }

    public Location[]? Search(Location start, IList<Location> goals, int priorityDir) => Search(start, goals, out _, priorityDir);

    /// <summary>
    /// The cells from the start to the goal that costs least to reach, both included, or null when there is no way.
    /// A first step in <paramref name="priorityDir"/> (−1: none) is preferred.
    /// </summary>
    public Location[]? Search(Location start, IList<Location> goals, out int routeCost, int priorityDir)
    {
        // Stays −1 when there is no way; otherwise CollectRoute sets it.
        routeCost = -1;
        int[][] graph = graph_ ?? throw new Exception("グラフが設定されていません");
        PassNode[][] route = PrepareNodes(graph);
        foreach (Location goal in goals)
        {
            // Goals are flagged after PrepareNodes because its reset clears the flags.
            PassNode node = route[goal.Yi][goal.Xi];
            node.Flag = (sbyte)BitUtil.On(node.Flag, PassNode.FLAG_GOAL);
        }

        // The start is not looked up in the grid: its own cost is not charged, and it may be a
        // blocked cell.
        PassNode first = route[start.Yi][start.Xi];
        first.Cost = 0;
        // Any way back to the start contains a turn and so costs at least 10. With 0 here Expand
        // rejects it, From stays null, and CollectRoute has an end to its chain.
        first.Hcost = 0;
        queue_.Clear();
        queue_.Put(first);
        PassNode? best = null;
        while (queue_.Count > 0)
        {
            PassNode node = queue_.Take();
            node.Flag = (sbyte)BitUtil.On(node.Flag, PassNode.FLAG_FIX);
            if (node.Cost == int.MaxValue)
                continue;

            // Of two goals with equal cost the one taken first stays.
            if (node.IsGoal && (best is null || node.Cost < best.Cost))
                best = node;

            // The estimate may be too high where cells cost nothing: go on until nothing better is left.
            if (best is null || node.Hcost < best.Hcost)
                Expand(node, graph, route, goals, priorityDir);
        }

        return best is null ? null : CollectRoute(best, out routeCost);
    }

    /// <summary>
    /// A step straight on is free and any other costs 1. The start has no From, so there
    /// priorityDir decides: with 0, direction 0 is free, direction 1 costs 1 and direction 2, of
    /// the same parity, costs 2.
    /// </summary>
    static int GetTurnCost(PassNode node, int direction, int dx, int dy, int priorityDir)
    {
        if (node.From is PassNode from)
            return dx == node.Xi - from.Xi && dy == node.Yi - from.Yi ? 0 : 1;

        if (priorityDir == -1 || direction == priorityDir)
            return 0;

        return direction % 2 == priorityDir % 2 ? 2 : 1;
    }

    /// <summary>
    /// Columns plus rows to the nearest goal: from (1, 1) with goals (4, 1) and (2, 2) the
    /// distances are 3 and 2, so 2.
    /// </summary>
    static int GetStraightWay(int x, int y, IList<Location> goals)
    {
        int nearest = int.MaxValue;
        for (int i = 0; i < goals.Count; i++)
        {
            Location goal = goals[i];
            nearest = Math.Min(nearest, JMath.Abs(x - goal.Xi) + JMath.Abs(y - goal.Yi));
        }

        return nearest;
    }

    /// <summary>
    /// The sum takes in the running cost of each cell, not just that of the goal: straight on over
    /// three cells of cost 1 it is 0 + 1 + 2 + 3 = 6.
    /// </summary>
    static Location[] CollectRoute(PassNode goal, out int routeCost)
    {
        routeCost = 0;
        var cells = new List<Location>();
        for (PassNode? node = goal; node != null; node = node.From)
        {
            cells.Add(new Location(node.Xi, node.Yi, 0));
            routeCost += node.Cost / ONE_STEP_COST;
        }

        cells.Reverse();
        return [.. cells];
    }

    void Expand(PassNode node, int[][] graph, PassNode[][] route, IList<Location> goals, int priorityDir)
    {
        for (int direction = 0; direction < Dir.END; direction++)
        {
            int[] step = Dir.CELL_OFFSET[direction];
            int x = node.Xi + step[0];
            int y = node.Yi + step[1];
            // The first row's length counts for all rows. The limits come from the grid because
            // route may be larger.
            if (x < 0 || y < 0 || x >= graph[0].Length || y >= graph.Length || graph[y][x] < 0)
                continue;

            int steps = graph[y][x] + GetTurnCost(node, direction, step[0], step[1], priorityDir);
            int cost = node.Cost + (steps * ONE_STEP_COST);
            int prospect = cost + (GetStraightWay(x, y, goals) * ONE_STEP_COST);
            PassNode next = route[y][x];
            // The estimate for a cell is the same throughout a search, so this compares costs. An
            // equal cost passes and replaces From, and a cell already taken from the queue can
            // enter it again.
            if (prospect > next.Hcost)
                continue;

            next.From = node;
            next.Cost = cost;
            next.Hcost = prospect;
            next.Dist = (short)(node.Dist + 1);
            // Put sorts by Hcost, so the new values must be set first. A cell that already waits
            // is only moved forward, which holds because its Hcost has not risen.
            queue_.Put(next);
        }
    }

    PassNode[][] PrepareNodes(int[][] graph)
    {
        int height = graph.Length;
        int width = graph[0].Length;
        // A grid of 20 × 15 gets 30 × 25 nodes, and new ones are made only when a later grid
        // exceeds either size.
        if (route_ is null || route_.Length < height || route_[0].Length < width)
        {
            route_ = new PassNode[height + SpareNodes][];
            for (int y = 0; y < route_.Length; y++)
            {
                route_[y] = new PassNode[width + SpareNodes];
                for (int x = 0; x < route_[y].Length; x++)
                    route_[y][x] = new PassNode((short)x, (short)y);
            }
        }

        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
                route_[y][x].Reset();
        }

        return route_;
    }
}
