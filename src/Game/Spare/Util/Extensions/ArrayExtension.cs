/*
 * Compares, fills, clears and picks from arrays; Alloc, Alloc1 and Init work on the array they get
 * and return that same one, so calls can be chained.
 */
namespace Town;

public static class ArrayExtension
{
    /// <summary>
    /// Two nulls are equal, a null and an array are not; otherwise length and order count.
    /// </summary>
    public static bool EqualElements(this int[]? a, int[]? b) => a == b || a != null && b != null && a.AsSpan().SequenceEqual(b);

    /// <summary>Puts a new object into every place of every row; the callback gets its row and column.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[][]? Alloc<T>(this T[][]? array, Action<int, int, T>? callback = null) where T : new()
    {
        // No array means no rounds, and null comes back. The rows themselves must exist, since
        // only their places are filled.
        for (int row = 0; row < (array?.Length ?? 0); row++)
            for (int column = 0; column < array![row].Length; column++)
            {
                array[row][column] = new T();
                callback?.Invoke(row, column, array[row][column]);
            }
        return array;
    }

    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? Alloc1<T>(this T[]? array, Action<int, T>? callback = null) where T : new()
    {
        for (int i = 0; i < (array?.Length ?? 0); i++)
        {
            array![i] = new T();
            callback?.Invoke(i, array[i]);
        }
        return array;
    }

    public static T[] Init<T>(this T[] array)
    {
        Array.Clear(array);
        return array;
    }

    public static T Random<T>(this T[] array) => Town.Random.Pick(array);
}
