/*
 * Tells whether an enum value is among the given ones, comparing them in turn; with none given the
 * answer is false.
 */
namespace Town;

public static class EnumExtension
{
    public static bool IsAny<T>(this T value, params ReadOnlySpan<T> values) where T : struct, Enum
    {
        foreach (var other in values)
            if (EqualityComparer<T>.Default.Equals(value, other))
                return true;
        return false;
    }
}
