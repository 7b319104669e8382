/*
 * Checks which direction Dir finds between two cells, and that its isometric offsets match its
 * cell offsets.
 */
using VeltaLibrary;

namespace Library.Tests.Type;

public class DirTests
{
    /// <summary>
    /// The heights 1 and 7 differ yet play no part; a diagonal or the same cell gives -1.
    /// </summary>
    [Theory]
    [InlineData(5, 0, false, Dir.UP)]
    [InlineData(5, 0, true, -1)]
    [InlineData(6, 5, true, Dir.RIGHT)]
    [InlineData(5, 99, false, Dir.DOWN)]
    [InlineData(4, 5, true, Dir.LEFT)]
    [InlineData(6, 6, false, -1)]
    [InlineData(5, 5, false, -1)]
    public void The_direction_from_5_5(int x, int y, bool adjacentOnly, int expected) =>
        Assert.Equal(expected, Dir.GetDirect(new Location(5, 5, 1), new Location(x, y, 7), adjacentOnly));

    [Fact]
    public void A_grid_step_is_drawn_two_to_one()
    {
        for (int i = 0; i < Dir.END; i++)
        {
            Location step = Dir.GetCellOffset(i);
            // A step of (1, 0) becomes (2, 1), and (0, 1) becomes (-2, 1).
            Assert.Equal(new Point((2 * step.Xi) - (2 * step.Yi), step.Xi + step.Yi, 0), Dir.GetIsometricOffset(i));
        }
    }
}
