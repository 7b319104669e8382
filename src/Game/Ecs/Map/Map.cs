namespace Town;

/// <summary>What a generator lays out: for each row and cell the ground chip, and how high it lies.</summary>
public sealed class Map(int[][][] chips, int[][] heights)
{
    /// <summary>Type, image, sprite, 1 for a still picture, and id of each chip; a shorter entry is an empty cell.</summary>
    public int[][][] chips { get; } = chips;

    public int[][] heights { get; } = heights;
}
