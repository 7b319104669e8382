namespace Town.Tests;

public sealed class PathRegionsTests
{
    [Fact]
    public void WhatNoWayJoinsLiesInDifferentRegions()
    {
        using var ground = new TownGround("...~..", "..~~..", "...~..");
        var graph = ground.Graph(MapChipNodeGraph.TYPE_HUMAN);
        var regions = new PathRegions(graph);
        for (int from = 0; from < 18; from++)
            for (int to = 0; to < 18; to++)
            {
                var (x1, y1, x2, y2) = (from % 6, from / 6, to % 6, to / 6);
                if (Astar.FindPath(graph, x1, y1, x2, y2, false) is { Length: > 0 })
                    Assert.True(regions.MayJoin(x1, y1, x2, y2));
            }
        Assert.True(regions.MayJoin(0, 0, 0, 2));
        Assert.False(regions.MayJoin(0, 0, 5, 0));
    }
}
