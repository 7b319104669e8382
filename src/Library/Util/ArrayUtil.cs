/*
 * Helps with arrays and lists: changing their length, filling, comparing, shuffling, and finding
 * extremes. Methods that change an array's length return a new array and leave the given one
 * alone, while Init, Shuffle and Change write into what they are given. The index methods build on
 * GetHigh and GetLow, and GetTrimArea asks a callback about cells from all four sides of a grid.
 * Change is also the exchange step of Shuffle and of QuickSort.
 */
namespace VeltaLibrary;

/// <summary>Copies, fills, compares and exchanges elements of arrays and lists.</summary>
public static partial class ArrayUtil
{
    /// <summary>True when the element matches the key.</summary>
    public delegate bool EqualsMethod<in TVal, in TKey>(TVal x, TKey y);

    /// <summary>True when the cell of the grid may be trimmed away.</summary>
    public delegate bool CheckTrimMethod(int xi, int yi);

    /// <summary>A shallow copy.</summary>
    [return: NotNullIfNotNull(nameof(ary))]
    public static T[]? Copy<T>(T[]? ary) => (T[]?)ary?.Clone();

    /// <summary>A copy of another length: cut off, or filled up with default values.</summary>
    public static T[] Expand<T>(T[] ary, int newLength)
    {
        int kept = Math.Min(ary.Length, newLength);
        var result = new T[newLength];
        Array.Copy(ary, result, kept);
        return result;
    }

    /// <summary>
    /// Adds up the lengths first so that the result is allocated once. Even a single piece is
    /// copied, so the result shares no memory with the pieces.
    /// </summary>
    public static T[] Join<T>(Memory<T>[] pieces)
    {
        int length = 0;
        foreach (var piece in pieces)
            length += piece.Length;
        var result = new T[length];
        int at = 0;
        foreach (var piece in pieces)
        {
            piece.CopyTo(result.AsMemory(at));
            at += piece.Length;
        }
        return result;
    }

    /// <summary>
    /// A null array stays null; it does not become an array with one element.
    /// </summary>
    [return: NotNullIfNotNull(nameof(ary))]
    public static T[]? Insert<T>(T[]? ary, int index, T item)
    {
        if (ary is null)
            return null;

        // As unsigned numbers, negative indices become huge, so one comparison catches both ends.
        // An index equal to the length is allowed and appends.
        if ((uint)index > (uint)ary.Length)
            throw new ArgumentOutOfRangeException(nameof(index), index, "No such place in the array.");

        var result = new T[ary.Length + 1];
        Array.Copy(ary, result, index);
        result[index] = item;
        Array.Copy(ary, index, result, index + 1, ary.Length - index);
        return result;
    }

    [return: NotNullIfNotNull(nameof(ary))]
    public static T[]? Add<T>(T[]? ary, T item) => ary is null ? null : Insert(ary, ary.Length, item);

    [return: NotNullIfNotNull(nameof(ary))]
    public static T[]? Remove<T>(T[]? ary, int index)
    {
        if (ary is null)
            return null;

        // Unlike in Insert, the length itself is refused, as no element stands there. An empty
        // array therefore always throws.
        if ((uint)index >= (uint)ary.Length)
            throw new ArgumentOutOfRangeException(nameof(index), index, "No such element in the array.");

        var result = new T[ary.Length - 1];
        Array.Copy(ary, result, index);
        // Closes the gap: with 5 elements and index 1, the 3 elements from place 2 move to place
        // 1.
        Array.Copy(ary, index + 1, result, index, result.Length - index);
        return result;
    }

    /// <inheritdoc cref="JTool.MakeArray{T}"/>
    public static T? MakeArray<T>(params int[] counts)
        where T : class => JTool.MakeArray<T>(counts);

    /// <summary>
    /// For a reference type, every place holds the same object afterwards.
    /// </summary>
    public static void Init<T>(T[] ary, T value)
    {
        for (int i = 0; i < ary.Length; i++)
            ary[i] = value;
    }

    public static void Init<T>(IList<T> ary, T value)
    {
        for (int i = 0; i < ary.Count; i++)
            ary[i] = value;
    }

    /// <summary>Equal length and equal elements.</summary>
    public static bool Equals<T>(T[]? a, T[]? b)
    {
        // Two nulls are equal, and an array equals itself without a look at its elements.
        if (ReferenceEquals(a, b))
            return true;

        if (a is null || b is null || a.Length != b.Length)
            return false;

        for (int i = 0; i < a.Length; i++)
        {
            // A null in the first array throws when it is reached, whereas a null only in the
            // second makes the arrays unequal.
            if (a[i] is null)
                throw new NullReferenceException($"Element {i} is missing.");

            if (!EqualityComparer<T>.Default.Equals(a[i], b[i]))
                return false;
        }

        return true;
    }

    /// <summary>Exchanges each element with one drawn from the whole list.</summary>
    public static void Shuffle<T>(IList<T> ary)
    {
        // While the game runs, the seed comes from its clock, so the order depends on what that
        // clock supplies.
        var random = GameHost.IsRunning ? new Random(GameHost.Current.Clock.NextSeed()) : new Random();
        // Next is never negative, so the remainder is a valid place. An empty list does not enter
        // the loop, which avoids a division by zero.
        for (int i = 0; i < ary.Count; i++)
            Change(ary, i, random.Next() % ary.Count);
    }

    public static void Change<T>(Vector<T> list, int index1, int index2)
    {
        T first = list.ElementAt(index1);
        // The value comes first and the place second, the reverse of what an indexer suggests.
        list.SetElementAt(list.ElementAt(index2), index1);
        list.SetElementAt(first, index2);
    }

    /// <summary>
    /// Both elements are read before either is written, so no helper variable is needed.
    /// </summary>
    public static void Change<T>(FastVector<T> list, int index1, int index2) =>
        (list.elementData[index1], list.elementData[index2]) = (list.elementData[index2], list.elementData[index1]);

    public static void Change<T>(IList<T> list, int index1, int index2)
    {
        T first = list[index1];
        list[index1] = list[index2];
        list[index2] = first;
    }

    /// <summary>The largest number, or the smallest possible one for an empty array.</summary>
    public static int GetHigh(int[] ary)
    {
        int high = int.MinValue;
        foreach (int value in ary)
            high = Math.Max(high, value);

        return high;
    }

    /// <summary>The smallest number, or the largest possible one for an empty array.</summary>
    public static int GetLow(int[] ary)
    {
        int low = int.MaxValue;
        foreach (int value in ary)
            low = Math.Min(low, value);

        return low;
    }

    /// <summary>
    /// The first place wins a tie: 3, 7, 7 gives 1. An empty array gives −1.
    /// </summary>
    public static int GetHighIndex(int[] ary) => Array.IndexOf(ary, GetHigh(ary));

    public static int GetLowIndex(int[] ary) => Array.IndexOf(ary, GetLow(ary));

    /// <summary>
    /// Every place with the largest number, ascending: 3, 7, 7 gives 1 and 2. An empty array gives
    /// an empty result.
    /// </summary>
    public static int[] GetHighIndices(int[] ary) => IndicesOf(ary, GetHigh(ary));

    public static int[] GetLowIndices(int[] ary) => IndicesOf(ary, GetLow(ary));

    /// <summary>The smallest rectangle with every cell that must stay. Without such a cell: x and y −1, width and height 1.</summary>
    public static Rect GetTrimArea(int width, int height, CheckTrimMethod method)
    {
        // If only columns 1 and 2 of 4 hold cells to keep, left is 1, right is 2 and the width 2.
        // With nothing to keep, all four are −1, which makes width and height 1.
        int left = FirstKept(0, width, 1, height, method, false);
        int right = FirstKept(width - 1, -1, -1, height, method, false);
        int top = FirstKept(0, height, 1, width, method, true);
        int bottom = FirstKept(height - 1, -1, -1, width, method, true);
        return new Rect(left, top, right - left + 1, bottom - top + 1);
    }

    /// <summary>
    /// Walks lines from start up to but not including end, which is why backward scans pass −1.
    /// With rows set, a line is a y and the callback's arguments trade places.
    /// </summary>
    static int FirstKept(int start, int end, int step, int length, CheckTrimMethod method, bool rows)
    {
        // A grid without an area has no cell to ask about.
        if (length < 1)
            return -1;

        for (int line = start; step > 0 ? line < end : line > end; line += step)
        {
            for (int i = 0; i < length; i++)
            {
                if (!(rows ? method(i, line) : method(line, i)))
                    return line;
            }
        }

        return -1;
    }

    static int[] IndicesOf(int[] ary, int value)
    {
        int count = 0;
        foreach (int each in ary)
            count += each == value ? 1 : 0;

        var result = new int[count];
        // Ends once all counted matches are stored, so i cannot run past the array.
        for (int i = 0, next = 0; next < count; i++)
        {
            if (ary[i] == value)
                result[next++] = i;
        }

        return result;
    }
}
