/*
 * Runs Astar over small maps drawn as text and compares the cells of the ways it finds. TextGraph
 * turns characters into open or closed nodes, Find gives a way back as plain coordinates, and
 * AssertClean looks for marks that a search has left on the nodes. Astar keeps lastPath,
 * historyList and visualize in static members, so a test reads them right after the search they
 * belong to.
 */
namespace Town.Tests;

public sealed class AstarTests
{
    /// <summary>A map drawn in text: '~' cannot be entered.</summary>
    sealed class TextGraph : NodeGraph
    {
        readonly char[][] rows_;

        /// <summary>
        /// The first row gives the width, so the rows must be of equal length. Init() stands after
        /// rows_ is filled, because CanConnectNode reads it.
        /// </summary>
        public TextGraph(params string[] rows) : base(0, rows[0].Length, rows.Length)
        {
            rows_ = Array.ConvertAll(rows, row => row.ToCharArray());
            Init();
        }

        protected override bool CanConnectNode(Node node, int dir) => rows_[node.yi_][node.xi_] != '~';

        public override void UpdateNodeCost(int xi, int yi, bool updateConnection)
        {
            if (updateConnection)
                UpdateNeighborsConnection(GetNode(xi, yi));
        }

        public void Set(int xi, int yi, char cell)
        {
            // The character changes first, since the links are worked out from it again.
            rows_[yi][xi] = cell;
            UpdateNodeCost(xi, yi, true);
        }
    }

    static readonly string[] Lake =
    [
        ".......",
        "..~~~..",
        ".~~~~~.",
        "..~~~..",
        ".......",
    ];

    static (int, int)[]? Find(NodeGraph graph, int x1, int y1, int x2, int y2) =>
        Astar.FindPath(graph, x1, y1, x2, y2, false)?.Select(node => (node.xi_, node.yi_)).ToArray();

    static void AssertClean(NodeGraph graph) => Assert.All(graph.GetNodes().SelectMany(row => row),
        node => Assert.True(node is { g_: 0, h_: 0, f_: 0, opened_: false, closed_: false, parent_: null }));

    [Fact]
    public void AWayLeadsRoundALake()
    {
        var graph = new TextGraph(Lake);
        var path = Find(graph, 0, 2, 6, 2)!;

        Assert.Equal((0, 2), path[0]);
        Assert.Equal((6, 2), path[^1]);
        Assert.All(path, cell => Assert.NotEqual('~', Lake[cell.Item2][cell.Item1]));
        for (int i = 1; i < path.Length; i++)
            Assert.Equal(1, Math.Abs(path[i].Item1 - path[i - 1].Item1) + Math.Abs(path[i].Item2 - path[i - 1].Item2));
        // Water bars columns 2 to 4 in the three middle rows, so the way goes two rows up or down,
        // six columns across and two rows back: ten moves, eleven cells with the start.
        Assert.Equal(11, path.Length);
        Assert.Equal(path, Find(graph, 0, 2, 6, 2));
        Assert.Equal(path, Astar.lastPath.Select(node => (node.xi_, node.yi_)));
        AssertClean(graph);
    }

    [Fact]
    public void AnIslandIsOutOfReach()
    {
        // The four cells in columns 3 and 4 of the upper two rows are shut in by water.
        var graph = new TextGraph("..~..", "..~..", "..~~~", ".....");
        Assert.NotNull(Find(graph, 0, 0, 1, 1));
        Assert.Null(Find(graph, 0, 0, 4, 0));
        // The search before had found a way; one that finds none leaves lastPath empty.
        Assert.Empty(Astar.lastPath);
        AssertClean(graph);
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(4, 4, 9)]
    public void AnOpenFieldIsCrossedStraight(int x, int y, int length) =>
        Assert.Equal(length, Find(new TextGraph(".....", ".....", ".....", ".....", "....."), 0, 0, x, y)!.Length);

    /// <summary>
    /// Start and goal are one cell, as in the (0, 0, 1) case above, but a start without links gives
    /// null instead of a way of one cell.
    /// </summary>
    [Fact]
    public void ACellWithoutNeighboursLeadsNowhereNotEvenToItself() => Assert.Null(Find(new TextGraph(".~", "~~"), 0, 0, 0, 0));

    [Fact]
    public void ANewWallIsWalkedRoundAndItsFallOpensTheWayAgain()
    {
        var graph = new TextGraph("...", "...");
        graph.Set(1, 0, '~');
        Assert.Equal([(0, 0), (0, 1), (1, 1), (2, 1), (2, 0)], Find(graph, 0, 0, 2, 0)!);
        graph.Set(1, 0, '.');
        Assert.Equal(3, Find(graph, 0, 0, 2, 0)!.Length);
        // What comes back stands last, so equal ways are tried in another order.
        Assert.Equal([(0, 1), (1, 0)], graph.GetNeighbors(0, 0).Select(node => (node.xi_, node.yi_)));
    }

    [Fact]
    public void AVisualizedSearchTellsWhereItLooked()
    {
        Astar.visualize = true;
        try
        {
            Find(new TextGraph("...."), 0, 0, 3, 0);
            Assert.Equal([0, 1, 2], Astar.historyList.Select(node => node.xi_));
        }
        finally
        {
            // The flag is static and would otherwise stay on for later searches.
            Astar.visualize = false;
        }
    }
}
