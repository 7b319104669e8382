namespace Town;

/// <summary>The four directions on the map.</summary>
public static class Direction
{
    public const int UP = 0;
    public const int RIGHT = 1;
    public const int DOWN = 2;
    public const int LEFT = 3;
    public const int END = 4;

    public static readonly int[] DIRECTIONS = [UP, RIGHT, DOWN, LEFT];

    /// <summary>The way to the next cell in each direction. Shared: only read them.</summary>
    public static readonly Vector2D<int>[] OFFSETS = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)];

    public static int Invert(int dir) => (dir + 2) % END;

    /// <summary>The direction in which the second cell lies; on a diagonal up or down wins.</summary>
    public static int Look(int xi1, int yi1, int xi2, int yi2)
    {
        int dx = xi2 - xi1;
        int dy = yi2 - yi1;
        if (Math.Abs(dx) > Math.Abs(dy))
            return dx < 1 ? LEFT : RIGHT;
        return dy < 1 ? UP : DOWN;
    }
}
