using VeltaLibrary;

namespace Library.Tests.Math;

public class PassFinderTests
{
    [Fact]
    public void The_cost_adds_up_what_each_cell_took_to_reach()
    {
        PassFinder finder = On(Grid(5, 1));
        Location[]? route = finder.Search(0, 0, 4, 0, out int cost, -1);
        Assert.Equal(5, route!.Length);
        Assert.Equal(10, cost);
        Assert.Single(finder.Search(2, 0, 2, 0, out cost, -1)!);
        Assert.Equal(0, cost);
    }

    [Theory]
    [InlineData(-1, 0, 4)]
    [InlineData(Dir.RIGHT, 4, 0)]
    public void Turns_cost_and_the_preferred_direction_goes_first(int priority, int cornerX, int cornerY)
    {
        Location[]? route = On(Grid(5, 5)).Search(0, 0, 4, 4, out int cost, priority);
        Assert.Equal(9, route!.Length);
        Assert.Equal(new Location(cornerX, cornerY, 0), route[4]);
        Assert.Equal(40, cost);
    }

    [Fact]
    public void A_first_step_against_the_preferred_direction_costs_two_more()
    {
        Location[]? route = On(Grid(5, 5)).Search(2, 2, 2, 0, out int cost, Dir.DOWN);
        Assert.Equal([new(2, 2, 0), new(2, 1, 0), new(2, 0, 0)], route!);
        Assert.Equal(7, cost);
    }

    [Fact]
    public void Blocked_goals_are_never_reached_and_changes_of_the_grid_count()
    {
        int[][] grid = Grid(3, 1);
        PassFinder finder = On(grid);
        grid[0][1] = -1;
        Assert.Null(finder.Search(0, 0, 2, 0, out int cost, -1));
        Assert.Equal(-1, cost);
        grid[0][1] = 1;
        Assert.NotNull(finder.Search(0, 0, 2, 0, -1));
        Assert.Equal("グラフが設定されていません", Assert.Throws<Exception>(() => new PassFinder().Search(0, 0, 1, 0, -1)).Message);
    }

    [Fact]
    public void A_large_grid_with_many_open_cells_still_has_a_way()
    {
        var random = new Random(5);
        int[][] grid = Grid(128, 128);
        for (int i = 0; i < 5000; i++)
            grid[random.Next(1, 127)][random.Next(1, 127)] = -1;

        Location[]? route = On(grid).Search(0, 0, 127, 127, -1);
        Assert.NotNull(route);
        for (int i = 1; i < route.Length; i++)
            Assert.NotEqual(-1, Dir.GetDirect(route[i - 1], route[i], true));
    }

    static int[][] Grid(int width, int height) =>
        [.. Enumerable.Range(0, height).Select(_ => Enumerable.Repeat(1, width).ToArray())];

    static PassFinder On(int[][] grid)
    {
        var finder = new PassFinder();
        finder.Init(grid);
        return finder;
    }
}
