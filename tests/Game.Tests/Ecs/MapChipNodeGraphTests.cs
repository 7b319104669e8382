/*
 * Places buildings and roads on small towns and checks which cells the graphs for people and
 * vehicles link. Links have a direction, so a test may look at the exits of a cell and at its
 * entries separately. Exits lists the cells that can be reached from one, and Draw paints the map
 * with a way on it, so that a whole route can be compared as a picture.
 */
namespace Town.Tests;

public sealed class MapChipNodeGraphTests
{
    static (int, int)[] Exits(MapChipNodeGraph graph, int x, int y) => [.. graph.GetNeighbors(x, y).Select(node => (node.xi_, node.yi_))];

    static string Draw(TownGround town, Node[]? path)
    {
        var rows = Enumerable.Range(0, town.Map.height).Select(y => new char[town.Map.width]).ToArray();
        for (int y = 0; y < rows.Length; y++)
            for (int x = 0; x < rows[y].Length; x++)
                rows[y][x] = MapSystem.GetMapChipBuild(x, y)!.mapChip.dataId switch
                {
                    TownGround.Water => '~',
                    TownGround.Shop => 'S',
                    TownGround.Road => '=',
                    _ => '.',
                };
        // The way is painted last and covers what it crosses, such as the doors of the shops.
        foreach (var node in path ?? [])
            rows[node.yi_][node.xi_] = 'o';
        return string.Join('\n', rows.Select(row => new string(row)));
    }

    [Fact]
    public void APersonLeavesAndEntersThroughTheEntrances()
    {
        using var town = new TownGround(
            ".........",
            ".........",
            "....~....",
            "....~....",
            "....~....",
            ".........");
        town.Place(TownGround.Shop, 1, 1, 2, 2, Direction.DOWN);
        town.Place(TownGround.Shop, 6, 3, 2, 2, Direction.UP);

        // The first shop opens downwards and the second upwards, so the way leaves (1, 2) to the
        // row below and enters (7, 3) from the row above.
        var path = Astar.FindPath(town.Graph(MapChipNodeGraph.TYPE_HUMAN), 1, 2, 7, 3, false);

        Assert.Equal(
            """
            .........
            .SS......
            .oS.~ooo.
            .ooo~oSo.
            ...o~oSS.
            ...ooo...
            """.ReplaceLineEndings("\n"), Draw(town, path));
    }

    [Theory]
    [InlineData(Direction.UP, new[] { 1, 2 }, 1, 0, -1)]
    [InlineData(Direction.DOWN, new[] { 1, 2 }, 2, 0, 1)]
    public void ABuildingHasDoorsOnOneSideOnly(int dir, int[] doorColumns, int doorRow, int dx, int dy)
    {
        using var town = new TownGround("....", "....", "....", "....");
        town.Place(TownGround.Shop, 1, 1, 2, 2, dir);
        var graph = town.Graph(MapChipNodeGraph.TYPE_HUMAN);

        for (int y = 1; y <= 2; y++)
            for (int x = 1; x <= 2; x++)
            {
                bool isDoor = y == doorRow && doorColumns.Contains(x);
                // A door leads only straight out, not to the door beside it; the other cells of
                // the building have no exit at all.
                Assert.Equal(isDoor ? [(x + dx, y + dy)] : [], Exits(graph, x, y));
                // The opposite direction has to be searched for over the whole map, because a node
                // lists only where it leads to.
                var entries = graph.GetNodes().SelectMany(row => row).Where(node => graph.GetNeighbors(node).Contains(graph.GetNode(x, y)));
                Assert.Equal(isDoor ? [(x + dx, y + dy)] : [], entries.Select(node => (node.xi_, node.yi_)));
            }
    }

    [Fact]
    public void WalkersCrossAStraightRoadBothWaysWhileVehiclesKeepToTheirLane()
    {
        using var town = new TownGround("....", "....", "....", "....", "....", "....");
        // Three pieces of 2 by 2 make a road over columns 1 and 2 through all six rows.
        for (int y = 0; y < 6; y += 2)
            town.Place(TownGround.Road, 1, y, 2, 2);

        var walkers = town.Graph(MapChipNodeGraph.TYPE_HUMAN);
        var vehicles = town.Graph(MapChipNodeGraph.TYPE_VEHICLE);
        Assert.Equal([(1, 1), (0, 2), (1, 3)], Exits(walkers, 1, 2));
        // The left lane leads vehicles up and the right lane down; each may also turn off to its
        // own side. People may walk both up and down the left lane. The order of the cells is
        // compared too.
        Assert.Equal([(1, 1), (0, 2)], Exits(vehicles, 1, 2));
        Assert.Equal([(3, 2), (2, 3)], Exits(vehicles, 2, 2));
        // A vehicle can still get onto the lane from the ground beside it.
        Assert.Contains((1, 2), Exits(vehicles, 0, 2));
    }

    [Fact]
    public void WhatIsBuiltOnAWayClosesItForBothGraphs()
    {
        using var town = new TownGround("...", "...", "...");
        foreach (int type in (int[])[MapChipNodeGraph.TYPE_HUMAN, MapChipNodeGraph.TYPE_VEHICLE])
        {
            var graph = town.Graph(type);
            Assert.Contains((1, 1), Exits(graph, 1, 0));
            Assert.Equal(5, graph.GetNode(1, 1).cost_);
            var shop = town.Place(TownGround.Shop, 1, 1, 1, 1, Direction.DOWN);
            // The node is worked out again after each change of the map, before its cost and links
            // are compared.
            graph.UpdateNodeCost(1, 1, true);
            Assert.Equal(9, graph.GetNode(1, 1).cost_);
            Assert.DoesNotContain((1, 1), Exits(graph, 1, 0));
            // The shop opens downwards, so it can be entered from below but not from above.
            Assert.Contains((1, 1), Exits(graph, 1, 2));

            // The shop goes first, so that the water alone decides whether the cell is open.
            CellSystem.DestroyChild(town.Map.mapChips[1][1], shop);
            MapSystem.ChangeMapChip(town.Map, 1, 1, TownGround.Water);
            graph.UpdateNodeCost(1, 1, true);
            Assert.DoesNotContain((1, 1), Exits(graph, 1, 2));
            // Both rounds share the town, and the second expects grass at the start.
            MapSystem.ChangeMapChip(town.Map, 1, 1, TownGround.Grass);
        }
    }
}
