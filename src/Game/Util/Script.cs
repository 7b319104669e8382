namespace Town;

/// <summary>How conditions compare a value (left) with its target (right).</summary>
public static class Script
{
    public const int COMPARA_OVER_UP = 0; // above
    public const int COMPARA_OVER = 1; // at least
    public const int COMPARA_UNDER = 2; // at most
    public const int COMPARA_LESS = 3; // below
    public const int COMPARA_EQUAL = 4;
    public const int COMPARA_NOT_EQUAL = 5;
}
