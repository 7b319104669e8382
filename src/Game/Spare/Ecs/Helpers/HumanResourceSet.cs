namespace Town;

/// <summary>The resource folders of a person's front and back. The arrays are shared: only read them.</summary>
public static class HumanResourceSet
{
    public const int TYPE_NORMAL = 0;
    public const int TYPE_LIFT = 1;

    public static readonly int[][] FRONT_RES_IDS = [[10], [11]];
    public static readonly int[][] BACK_RES_IDS = [[11], [11]];
}
