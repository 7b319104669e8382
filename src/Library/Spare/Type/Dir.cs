namespace VeltaLibrary;

/// <summary>The four directions of the grid.</summary>
public static class Dir
{
    public const int UP = 0;
    public const int RIGHT = 1;
    public const int DOWN = 2;
    public const int LEFT = 3;

    /// <summary>The number of directions.</summary>
    public const int END = 4;

    /// <summary>One step on the grid, y growing downwards.</summary>
    public static readonly int[][] CELL_OFFSET = [[0, -1], [1, 0], [0, 1], [-1, 0]];

    public static readonly int[][] VECTOR = [[0, -1], [1, 0], [0, 1], [-1, 0]];

    /// <summary>The same step on the isometric screen.</summary>
    public static readonly int[][] ISOMETRIC_OFFSET = [[2, -1], [2, 1], [-2, 1], [-2, -1]];

    public static Point GetIsometricOffset(int direction)
    {
        int[] offset = ISOMETRIC_OFFSET[direction];
        return new Point(offset[0], offset[1], 0);
    }

    public static Location GetCellOffset(int direction)
    {
        int[] offset = CELL_OFFSET[direction];
        return new Location(offset[0], offset[1], 0);
    }

    /// <summary>The direction from the first cell to the second, or −1. Unless only neighbours count, a far cell in a straight line has one too.</summary>
    public static int GetDirect(int xi1, int yi1, int xi2, int yi2, bool adjacentOnly)
    {
        if (!adjacentOnly)
        {
            xi2 = JMath.Clamp(xi2, xi1 - 1, xi1 + 1);
            yi2 = JMath.Clamp(yi2, yi1 - 1, yi1 + 1);
        }

        for (int i = 0; i < END; i++)
        {
            int[] offset = CELL_OFFSET[i];
            if (xi1 + offset[0] == xi2 && yi1 + offset[1] == yi2)
                return i;
        }

        return -1;
    }

    public static int GetDirect(Location from, Location to, bool adjacentOnly) =>
        GetDirect(from.Xi, from.Yi, to.Xi, to.Yi, adjacentOnly);
}
