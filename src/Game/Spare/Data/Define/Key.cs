namespace Town;

/// <summary>A user key beyond those of the library.</summary>
public static class Key
{
    public const int KEYID_USER7 = 31;

    /// <summary>The key's bit in a mask: the sign.</summary>
    public const int KEY_USER7 = 1 << KEYID_USER7;
}
