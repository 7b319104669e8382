namespace Town;

// Grids of living and empty cells, from which natural shapes grow. State 0 is empty.
public sealed partial class CellularAutomatonMapGenerator
{
    /// <summary>The chance in percent to be alive, by how many of the eight cells around are empty.</summary>
    static readonly int[] RATES = [100, 90, 80, 80, 70, 10, 10, 10, 0];

    /// <summary>An empty grid; inside the margin each cell is asked for.</summary>
    internal static int[][] CreateInitialStates(int width, int height, int margin, Func<int> func)
    {
        int[][] states = Lib.CreateIntDoubleArray(height, width, 0);
        for (int yi = margin; yi < height - margin; yi++)
            for (int xi = margin; xi < width - margin; xi++)
                states[yi][xi] = func();
        return states;
    }

    /// <summary>The same from what stands in a window of another grid.</summary>
    internal static int[][] CreateInitialStates(int[][] source, int sxi, int syi, int width, int height, int margin, Func<int, int> func)
    {
        int[][] states = Lib.CreateIntDoubleArray(height, width, 0);
        for (int yi = margin; yi < height - margin; yi++)
            for (int xi = margin; xi < width - margin; xi++)
                states[yi][xi] = func(source[syi + yi][sxi + xi]);
        return states;
    }

    internal static void CopyStates(int[][] source, int[][] dest, int sxi, int syi, int width, int height)
    {
        for (int yi = 0; yi < height; yi++)
            Array.Copy(source[syi + yi], sxi, dest[yi], 0, width);
    }

    /// <summary>Lets a window of the grid live on for some steps. Its outermost cells stay as they are.</summary>
    internal static int[][] Simulate(int[][] initialStates, int sxi, int syi, int width, int height, int alive, int immutable, int itelation)
    {
        int[][] states = Lib.CreateIntDoubleArray(height, width, 0);
        CopyStates(initialStates, states, sxi, syi, width, height);
        for (int i = 0; i < itelation; i++)
            for (int yi = 1; yi <= height - 2; yi++)
                for (int xi = 1; xi <= width - 2; xi++)
                    states[yi][xi] = GetState(states, xi, yi, alive, immutable);
        return states;
    }

    internal static int GetState(int[][] states, int xi, int yi, int alive, int immutable)
    {
        if (states[yi][xi] == immutable)
            return immutable;
        int empty = 0;
        foreach (var (dx, dy) in DIRECT)
            if (states[yi + dy][xi + dx] == 0)
                empty++;
        return Random.Choose(RATES[empty], alive, 0);
    }

    /// <summary>A cell that differs from all its neighbours becomes like them.</summary>
    internal static void AdjustState(int[][] states, int xi, int yi, int alive, int dead)
    {
        if (states[yi][xi] == dead && CheckNeighborAll(states, xi, yi, state => state == alive))
            states[yi][xi] = alive;
        else if (states[yi][xi] == alive && CheckNeighborAll(states, xi, yi, state => state == dead))
            states[yi][xi] = dead;
    }

    internal static bool CheckNeighborAll(int[][] states, int xi, int yi, Predicate<int> predicate) => !CheckNeighborAny(states, xi, yi, state => !predicate(state));

    internal static bool CheckNeighborAny(int[][] states, int xi, int yi, Predicate<int> predicate)
    {
        foreach (var step in Direction.OFFSETS)
            if ((uint)(yi + step.y) < (uint)states.Length && (uint)(xi + step.x) < (uint)states[yi + step.y].Length && predicate(states[yi + step.y][xi + step.x]))
                return true;
        return false;
    }
}
