namespace Town;

public abstract class BaseMapGenerator
{
    // Kinds of terrain for land that is made up instead of read from a map file.
    public const int TYPE_WATER = 0;
    public const int TYPE_GROUND = 1;
    public const int TYPE_GRASS = 2;
    public const int TYPE_ROAD = 3;
    public const int TYPE_SAND = 4;
    public const int TYPE_ROCK = 5;
    public const int TYPE_VOLCANO = 6;
    public const int TYPE_SNOW = 7;
    public const int TYPE_SWAMP = 8;
    public const int TYPE_SNOW_SOIL = 9;
    public const int TYPE_DESERT_SOIL = 10;
    public const int TYPE_VOLCANO_SOIL = 11;
    public const int TYPE_ROCKY_SOIL = 12;
    public const int TYPE_SWAMP_SOIL = 13;
    public const int TYPE_GRASSLAND_SOIL = 14;

    /// <summary>The looks of each terrain, as a <see cref="Map"/> describes its cells. Water goes from the shore to the deep sea.</summary>
    protected internal static readonly int[][][] TEXTURES =
    [
        [[0, 31, 1, 0, 34], [0, 32, 1, 0, 35], [0, 33, 1, 0, 36], [0, 34, 1, 0, 37]],
        [[1, 28, 0, 1, 1], [1, 29, 0, 1, 1], [1, 30, 0, 1, 2], [1, 51, 0, 1, 2], [1, 52, 0, 1, 2]],
        [[2, 14, 0, 1, 54], [2, 16, 0, 1, 54], [2, 15, 0, 1, 54], [2, 17, 0, 1, 54], [2, 17, 0, 1, 54]],
        [[3, 0, 0, 1], [3, 1, 0, 1]],
        [[4, 38, 0, 1, 55], [4, 41, 0, 1, 55], [4, 53, 0, 1, 55], [4, 54, 0, 1, 55], [4, 55, 0, 1, 55]],
        [[5, 39, 0, 1, 56], [5, 59, 0, 1, 56], [5, 60, 0, 1, 56], [5, 61, 0, 1, 56], [5, 62, 0, 1, 56]],
        [[6, 42, 0, 1, 38], [6, 47, 0, 1, 38], [6, 48, 0, 1, 38], [6, 49, 0, 1, 38], [6, 50, 0, 1, 38]],
        [[7, 46, 0, 1, 57], [7, 56, 0, 1, 57], [7, 57, 0, 1, 57], [7, 58, 0, 1, 57], [7, 58, 0, 1, 57]],
        [[8, 63, 0, 1, 58], [8, 64, 0, 1, 58], [8, 65, 0, 1, 58], [8, 66, 0, 1, 58], [8, 67, 0, 1, 58]],
        [[9, 70, 0, 1, 60]],
        [[10, 69, 0, 1, 61]],
        [[11, 71, 0, 1, 62]],
        [[12, 72, 0, 1, 63]],
        [[13, 73, 0, 1, 64]],
        [[14, 74, 0, 1, 65]],
    ];

    /// <summary>The steps to the eight cells around: up, right, down and left, then the corners.</summary>
    protected static readonly (int X, int Y)[] DIRECT = [(0, -1), (1, 0), (0, 1), (-1, 0), (1, -1), (1, 1), (-1, 1), (-1, -1)];

    /// <param name="skipSavedData">Leaves cells empty that hold a chip from a save.</param>
    public abstract Map Generate(int width, int height, bool skipSavedData);
}
