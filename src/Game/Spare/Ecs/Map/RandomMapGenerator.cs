namespace Town;

/// <summary>Makes up an island with a beach, a hill and water that grows deeper. On a small map its edges are cut off.</summary>
public sealed class RandomMapGenerator : BaseMapGenerator
{
    /// <summary>From the middle to the edge of the land.</summary>
    const int Half = 100;

    /// <summary>How far the shore reaches beyond the land.</summary>
    const int Shore = 3;

    /// <summary>The hill fills this much of a corner.</summary>
    const int HillSize = 66;

    static readonly int[] Sand = TEXTURES[TYPE_SAND][0], Rock = TEXTURES[TYPE_ROCK][0];
    static readonly int[] ShoreWater = TEXTURES[TYPE_WATER][0], ShallowWater = TEXTURES[TYPE_WATER][1], Water = TEXTURES[TYPE_WATER][2], DeepWater = TEXTURES[TYPE_WATER][3];

    int[][][] chips_ = [];
    int[][] heights_ = [];
    int cx_, cy_;

    public override Map Generate(int width, int height, bool skipSavedData)
    {
        chips_ = Lib.CreateDoubleArray(height, width, DeepWater);
        heights_ = Lib.CreateIntDoubleArray(height, width, 0);
        (cx_, cy_) = (width / 2, height / 2);

        ForEach(-Half, Half - 1, (xi, yi) => Set(xi, yi, Random.Hits(90) ? Ground() : Rock));
        for (int r = 60; r <= Half; r++)
            Scatter(r, Graph.Easing(0, 98, 100, r, -100), Sand);
        for (int r = 0; r <= Half; r++)
            Scatter(r, Graph.Easing(0, 50, 50, r - 50, -100), DeepWater);
        Smooth();
        RaiseHill();
        GradeWater();
        return new Map(chips_, heights_);
    }

    static int[] Ground() => Random.Pick(TEXTURES[TYPE_GROUND]);

    /// <summary>The cell's description, or none outside of the map.</summary>
    int[]? Get(int xi, int yi) => (uint)yi < (uint)chips_.Length && (uint)xi < (uint)chips_[yi].Length ? chips_[yi][xi] : null;

    void Set(int xi, int yi, int[] chip)
    {
        if (Get(xi, yi) != null)
            chips_[yi][xi] = chip;
    }

    /// <summary>Visits a square around the middle, row by row.</summary>
    void ForEach(int first, int last, Action<int, int> visit)
    {
        for (int yi = cy_ + first; yi <= cy_ + last; yi++)
            for (int xi = cx_ + first; xi <= cx_ + last; xi++)
                visit(xi, yi);
    }

    /// <summary>Strews one kind of terrain over the edge of a square around the middle.</summary>
    void Scatter(int r, int rate, int[] chip)
    {
        var (xi, yi) = (cx_ - r, cy_ - r);
        foreach (int side in (ReadOnlySpan<int>)[Direction.RIGHT, Direction.DOWN, Direction.LEFT, Direction.UP])
        {
            for (int i = 0; i < 2 * r; i++)
            {
                if (Random.Hits(rate))
                    Set(xi, yi, chip);
                xi += DIRECT[side].X;
                yi += DIRECT[side].Y;
            }
        }
    }

    int CountNeighbors(int xi, int yi, Predicate<int[]> predicate)
    {
        int count = 0;
        foreach (var step in Direction.OFFSETS)
            if (Get(xi + step.x, yi + step.y) is { } chip && predicate(chip))
                count++;
        return count;
    }

    void Smooth()
    {
        foreach (int needed in (int[])[3, 4])
        {
            ForEach(-Half, Half - 1, (xi, yi) =>
            {
                if (CountNeighbors(xi, yi, chip => chip[0] == TYPE_GROUND) >= needed)
                    Set(xi, yi, Ground());
            });
        }
        ForEach(-Half, Half - 1, (xi, yi) =>
        {
            if (Get(xi, yi) is [TYPE_GROUND, ..] && CountNeighbors(xi, yi, chip => chip[0] == TYPE_WATER) == 4)
                Set(xi, yi, DeepWater);
        });
    }

    void RaiseHill()
    {
        for (int j = 0; j < HillSize; j++)
        {
            for (int k = 0; k < HillSize; k++)
            {
                var (xi, yi) = (cx_ - Half + k, cy_ - Half + j);
                if (Get(xi, yi) == null)
                    continue;
                int steep = (int)(Slope(k) * Slope(j) * 32);
                heights_[yi][xi] = steep switch { < 4 => steep, < 16 => 4, < 18 => steep - 11, _ => 7 };
                chips_[yi][xi] = Ground();
            }
        }

        // A quarter of a wave, from its crest at the corner to the plain.
        static double Slope(int step) => Math.Sin((step * 100 / HillSize * 90 / 100 + 270) * Math.PI / 180);
    }

    void GradeWater()
    {
        Grade(chip => chip[0] == TYPE_WATER, chip => chip[0] is TYPE_SAND or TYPE_GROUND, ShoreWater);
        Grade(IsDeep, chip => chip[0] == TYPE_WATER && chip[1] == ShoreWater[1], ShallowWater);
        Grade(IsDeep, chip => chip[0] == TYPE_WATER && chip[1] == ShallowWater[1], Water);

        static bool IsDeep(int[] chip) => chip[0] == TYPE_WATER && chip[1] == DeepWater[1];

        void Grade(Predicate<int[]> which, Predicate<int[]> beside, int[] chip) => ForEach(-Half - Shore, Half + Shore + 2, (xi, yi) =>
        {
            if (Get(xi, yi) is { } own && which(own) && CountNeighbors(xi, yi, beside) > 0)
                Set(xi, yi, chip);
        });
    }
}
