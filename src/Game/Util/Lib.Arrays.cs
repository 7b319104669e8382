/*
 * Creates, copies, fills, checks and searches arrays and vectors for the rest of the game. The
 * creating methods come down to two CreateArray overloads: one puts the same value into each slot,
 * the other calls a factory for each slot, which is how nested arrays get separate rows. The
 * methods keep no state and work on their arguments alone. Null is accepted where the parameter
 * type is marked nullable; elsewhere it throws.
 */
namespace Town;

public static partial class Lib
{
    public static int[] CreateIntArray(int length, int defaultValue) => CreateArray(length, defaultValue);

    public static int[][] CreateIntDoubleArray(int length1, int length2, int defaultValue) =>
        CreateDoubleArray(length1, length2, defaultValue);

    public static int[][][] CreateIntTripleArray(int length1, int length2, int length3, int defaultValue) =>
        CreateArray(length1, () => CreateDoubleArray(length2, length3, defaultValue));

    public static long[][][] CreateLongTripleArray(int length1, int length2, int length3, long defaultValue) =>
        CreateArray(length1, () => CreateDoubleArray(length2, length3, defaultValue));

    /// <summary>
    /// With a reference type all slots hold the same object, so a change through one shows in all.
    /// Use the factory overload for separate objects.
    /// </summary>
    public static T[] CreateArray<T>(int length, T defaultValue)
    {
        var array = new T[length];
        Array.Fill(array, defaultValue);
        return array;
    }

    /// <summary>
    /// The factory runs once per slot, in index order, so one that draws random numbers or counts
    /// gives a repeatable sequence.
    /// </summary>
    public static T[] CreateArray<T>(int length, Func<T> predicate)
    {
        var array = new T[length];
        for (int i = 0; i < length; i++)
            array[i] = predicate();
        return array;
    }

    /// <summary>
    /// The lambda builds a new inner array for each row, so writing to one row leaves the others
    /// alone.
    /// </summary>
    public static T[][] CreateDoubleArray<T>(int length1, int length2, T defaultValue) =>
        CreateArray(length1, () => CreateArray(length2, defaultValue));

    public static Vector<object>[] CreateVectorArray(int length) => CreateVectorArray<object>(length);

    public static Vector<T>[] CreateVectorArray<T>(int length) => CreateArray(length, () => new Vector<T>());

    /// <summary>
    /// A shallow copy: the rows of a nested array stay shared with the source.
    /// </summary>
    [return: NotNullIfNotNull(nameof(src))]
    public static T[]? CopyArray<T>(T[]? src) => (T[]?)src?.Clone();

    [return: NotNullIfNotNull(nameof(list))]
    public static int[]? ArrayCopy(int[]? list) => CopyArray(list);

    /// <summary>
    /// The new vector can grow or shrink on its own, but elements of a reference type are the same
    /// objects as in the source.
    /// </summary>
    public static Vector<T> CloneVector<T>(Vector<T> source)
    {
        var copy = new Vector<T>();
        for (int i = 0; i < source.Size(); i++)
            copy.Add(source.ElementAt(i));
        return copy;
    }

    public static void InitArray(int[] arr, int val) => Array.Fill(arr, val);
    public static void ArrayInit(int[] list, int value) => Array.Fill(list, value);
    public static void ArrayInit(bool[] list, bool value) => Array.Fill(list, value);

    /// <summary>
    /// Null is skipped here, but an int[] with an int value binds to the non-generic overload,
    /// which throws on null.
    /// </summary>
    public static void InitArray<T>(T[]? ary, T value)
    {
        if (ary != null)
            Array.Fill(ary, value);
    }

    /// <summary>
    /// Old contents are dropped first; a length of zero or less leaves the vector empty.
    /// </summary>
    public static void VectorInitSet(Vector<object?> vec, int length)
    {
        vec.Clear();
        for (int i = 0; i < length; i++)
            vec.Add(null);
    }

    public static void ArrayChange(int[] list, int index1, int index2) =>
        (list[index1], list[index2]) = (list[index2], list[index1]);

    /// <summary>
    /// The cast turns a negative index into a huge number, −1 into 4294967295, so one comparison
    /// covers both ends.
    /// </summary>
    public static bool CheckLength<T>(FastVector<T>? ary, int index) => ary != null && (uint)index < (uint)ary.elementCount;
    public static bool CheckLength<T>(Vector<T>? vector, int index) => vector != null && (uint)index < (uint)vector.Size();
    public static void CheckSizeAssert<T>(Vector<T>? v, int index) { }
    public static bool CheckSize<T>(Vector<T>? v, int index) => CheckLength(v, index);
    public static bool CheckLength<T>([NotNullWhen(true)] T[]? ary, int index) => ary != null && (uint)index < (uint)ary.Length;

    /// <summary>
    /// A null row fails the inner check, so the answer is false and not an exception.
    /// </summary>
    public static bool CheckLength<T>([NotNullWhen(true)] T[]?[]? ary, int index1, int index2) =>
        ary != null && (uint)index1 < (uint)ary.Length && CheckLength(ary[index1], index2);

    /// <summary>The index of the first element equal to <paramref name="value"/>, or −1.</summary>
    public static int Search<T>(T[]? ary, T value) => ary == null ? -1 : Array.IndexOf(ary, value);

    public static int Count<T>(T[]? ary, T value, int start, int end)
    {
        if (ary == null)
            return 0;
        // −1 stands for the whole rest of the array. The end is excluded: counting 3 in {3, 5, 3}
        // from 1 to −1 looks at two elements and gives 1.
        if (end == -1)
            end = ary.Length;
        int count = 0;
        for (int i = start; i < end; i++)
            if (EqualityComparer<T>.Default.Equals(ary[i], value))
                count++;
        return count;
    }

    /// <summary>
    /// Matches are appended row by row; dst is not cleared, so earlier contents stay in front.
    /// </summary>
    public static void Where<T>(T[][] src, Vector<T> dst, Func<T, bool> predicate)
    {
        foreach (T[] row in src)
            foreach (T element in row)
                if (predicate(element))
                    dst.Add(element);
    }

    public static int Sum(int[]? ary)
    {
        int sum = 0;
        foreach (int value in ary ?? [])
            sum = unchecked(sum + value);
        return sum;
    }

    /// <summary>
    /// Sum treats a null row as 0, and a total beyond the int range wraps around.
    /// </summary>
    public static int SumIntDoubleArray(int[][] ary)
    {
        int sum = 0;
        foreach (int[] row in ary)
            sum = unchecked(sum + Sum(row));
        return sum;
    }

    public static int Min(int a, int b) => Math.Min(a, b);
    public static int Max(int a, int b) => Math.Max(a, b);

    /// <summary>
    /// 0 also stands for null or empty, but a filled array may give less: {−5, −2} gives −2.
    /// </summary>
    public static int MaxValueIn(int[]? values) => values is { Length: > 0 } ? values.Max() : 0;

    /// <summary>
    /// Two nulls do not count as equal. Otherwise length, order and values must all match.
    /// </summary>
    public static bool CompareIntArrays(int[]? a, int[]? b) => a != null && b != null && a.AsSpan().SequenceEqual(b);
}
