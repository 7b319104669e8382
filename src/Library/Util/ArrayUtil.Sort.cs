/*
 * Sorts and searches lists by a compare function, or by a default order if none is given. Sort
 * keeps equal elements in order and picks one of three ways: neighbour exchanges when a change
 * function is given, insertion for short ranges, merging through a rented buffer for longer ones.
 * QuickSort splits ranges around a pivot and keeps the pending ones in a list instead of
 * recursing. The public range methods first pass through HasRange, which turns a length of −1 into
 * a real one and ends the work for a null list or an empty range.
 */
using System.Buffers;

namespace VeltaLibrary;

public static partial class ArrayUtil
{
    // Short ranges are sorted in place: the usual case, and it allocates nothing.
    const int InPlaceLength = 24;

    // Pending ranges of QuickSort; taken away while in use, so that a compare function may sort too.
    [ThreadStatic] static List<(int Left, int Right)>? quickBuffer_;

    /// <summary>Negative when <paramref name="x"/> comes first, 0 when both are equal in the order, else positive.</summary>
    public delegate long CompareMethod<in T>(T x, T y);

    /// <summary>Exchanges the elements at two places of the list being sorted, and whatever belongs to them.</summary>
    public delegate void ChangeMethod(int x, int y);

    /// <summary>Sorts and keeps the order of equal elements.</summary>
    public static void Sort<T>(IList<T>? ary, CompareMethod<T>? compare = null, ChangeMethod? change = null)
    {
        if (ary != null)
            Sort(ary, 0, ary.Count, compare, change);
    }

    /// <summary>Sorts a range and keeps the order of equal elements. A length of −1 reaches to the end.</summary>
    public static void Sort<T>(IList<T>? ary, int index, int length, CompareMethod<T>? compare = null, ChangeMethod? change = null)
    {
        if (!HasRange(ary, index, ref length))
            return;

        // Chosen after the range check, so an empty range needs no order and cannot fail for lack
        // of one.
        compare ??= GetCompareMethod(ary);
        // With a change function the list is never written here: that function must exchange the
        // elements itself, or the sort has no effect.
        if (change != null)
            ExchangeSort(ary, index, index + length - 1, compare, change);
        else if (length <= InPlaceLength)
            InsertionSort(ary, index, index + length - 1, compare);
        else
            MergeSort(ary, index, length, compare);
    }

    /// <summary>Sorts quickly; equal elements may change their order.</summary>
    public static void QuickSort<T>(IList<T>? ary, CompareMethod<T>? compare = null, ChangeMethod? change = null)
    {
        if (ary != null)
            QuickSort(ary, 0, ary.Count, compare, change);
    }

    /// <inheritdoc cref="QuickSort{T}(IList{T}, CompareMethod{T}, ChangeMethod)"/>
    public static void QuickSort<T>(IList<T>? ary, int index, int length, CompareMethod<T>? compare = null, ChangeMethod? change = null)
    {
        if (!HasRange(ary, index, ref length))
            return;

        compare ??= GetCompareMethod(ary);
        List<(int Left, int Right)> pending = quickBuffer_ ?? [];
        // A sort started inside compare finds null and makes its own list. If compare throws, this
        // list is simply not put back and the next call creates another.
        quickBuffer_ = null;
        pending.Clear();
        pending.Add((index, index + length - 1));
        while (pending.Count > 0)
        {
            (int left, int right) = pending[^1];
            pending.RemoveAt(pending.Count - 1);
            // No pivot means one element, none, or only equal ones, so the range is already in
            // order.
            if (!FindPivot(ary, left, right, compare, out T? pivot))
                continue;

            int i = left;
            int j = right;
            do
            {
                // Smaller elements gather on the left, equal or larger ones on the right. With 3,
                // 1, 2 the pivot is 3: 3 and 2 are exchanged, giving 2, 1, 3, and i ends at 2. The
                // bounds keep both scans inside the range even if compare contradicts itself.
                while (i <= right && compare(ary[i], pivot) < 0)
                    i++;

                while (j >= left && compare(ary[j], pivot) >= 0)
                    j--;

                if (i > j)
                    break;

                if (change != null)
                    change(i, j);
                else
                    Change(ary, i, j);

                i++;
                j--;
            }
            while (i <= j);

            // i is now the first place of the right part. The left part is added last and so is
            // handled first.
            pending.Add((i, right));
            pending.Add((left, i - 1));
        }

        quickBuffer_ = pending;
    }

    /// <summary>The first element that compares equal to the key, or −1.</summary>
    public static int Search<T>(IList<T>? ary, T key, CompareMethod<T>? compare = null) =>
        ary is null ? -1 : Search(ary, key, 0, ary.Count, compare);

    /// <summary>
    /// Looks at one element after another, so the list need not be sorted. The result counts from
    /// the start of the list, not from index.
    /// </summary>
    public static int Search<T>(IList<T>? ary, T key, int index, int length, CompareMethod<T>? compare = null)
    {
        if (!HasRange(ary, index, ref length))
            return -1;

        compare ??= GetCompareMethod(ary);
        for (int i = index; i < index + length; i++)
        {
            if (compare(ary[i], key) == 0)
                return i;
        }

        return -1;
    }

    /// <summary>The first element that matches the key, or −1.</summary>
    public static int Search<TVal, TKey>(IList<TVal>? ary, TKey key, EqualsMethod<TVal, TKey> equals) =>
        ary is null ? -1 : Search(ary, key, 0, ary.Count, equals);

    public static int Search<TVal, TKey>(IList<TVal>? ary, TKey key, int index, int length, EqualsMethod<TVal, TKey> equals)
    {
        if (!HasRange(ary, index, ref length))
            return -1;

        for (int i = index; i < index + length; i++)
        {
            if (equals(ary[i], key))
                return i;
        }

        return -1;
    }

    /// <summary>
    /// Strings compare by character code, without regard to culture. Other types are judged by the
    /// first element of the list, even if the range starts later; a null there counts as having no
    /// order and throws.
    /// </summary>
    internal static CompareMethod<T> GetCompareMethod<T>(IList<T> ary)
    {
        if (typeof(T) == typeof(string))
            return DefaultOrder<T>.Text;

        if (ary.Count > 0 && ary[0] is IComparable or IComparable<T>)
            return DefaultOrder<T>.Natural;

        throw new Exception("比較メソッドを指定してください。");
    }

    /// <summary>
    /// With 10 elements and index 4, −1 becomes 6. An index past the end then gives a negative
    /// length and so no range. A length that reaches too far is not cut here.
    /// </summary>
    static bool HasRange<T>([NotNullWhen(true)] IList<T>? ary, int index, ref int length)
    {
        if (ary is null)
            return false;

        if (length == -1)
            length = ary.Count - index;

        return length > 0;
    }

    // The change function may move companions along, so it gets neighbours only, as it always has.
    static void ExchangeSort<T>(IList<T> ary, int first, int last, CompareMethod<T> compare, ChangeMethod change)
    {
        // Each round carries the smallest remaining element down to place i. Only a strictly
        // larger left neighbour is exchanged, which keeps equal elements in order.
        for (int i = first; i < last; i++)
        {
            for (int j = last; j > i; j--)
            {
                if (compare(ary[j - 1], ary[j]) > 0)
                    change(j - 1, j);
            }
        }
    }

    static void InsertionSort<T>(IList<T> ary, int first, int last, CompareMethod<T> compare)
    {
        for (int i = first + 1; i <= last; i++)
        {
            T moving = ary[i];
            int place = i;
            // Larger elements move up one place until the gap fits. Stopping at an equal one keeps
            // the order stable.
            for (; place > first && compare(ary[place - 1], moving) > 0; place--)
                ary[place] = ary[place - 1];

            if (place != i)
                ary[place] = moving;
        }
    }

    static void MergeSort<T>(IList<T> ary, int index, int length, CompareMethod<T> compare)
    {
        // One rented array serves as both halves. The pool may give a longer one, so the spans are
        // cut to the exact length.
        T[] rented = ArrayPool<T>.Shared.Rent(length * 2);
        try
        {
            Span<T> source = rented.AsSpan(0, length);
            Span<T> target = rented.AsSpan(length, length);
            for (int i = 0; i < length; i++)
                source[i] = ary[index + i];

            // Sorted runs double in width each round. For 25 elements the last round has width 16
            // and merges 0 to 15 with 16 to 24; Math.Min cuts the shorter run.
            for (int width = 1; width < length; width *= 2)
            {
                for (int start = 0; start < length; start += width * 2)
                    Merge(source, target, start, Math.Min(start + width, length), Math.Min(start + (width * 2), length), compare);

                // The halves change roles, so the newest result is in source after every round,
                // and after the last.
                Span<T> merged = target;
                target = source;
                source = merged;
            }

            // The list is first written here, so a compare function that throws leaves it
            // unchanged.
            for (int i = 0; i < length; i++)
                ary[index + i] = source[i];
        }
        finally
        {
            // References are cleared so that the pool does not keep the objects alive.
            ArrayPool<T>.Shared.Return(rented, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        }
    }

    static void Merge<T>(Span<T> source, Span<T> target, int start, int middle, int end, CompareMethod<T> compare)
    {
        int left = start;
        int right = middle;
        for (int i = start; i < end; i++)
        {
            // Taking the left one on a tie keeps equal elements in order. A run without a partner
            // has middle equal to end and is just copied.
            bool takeLeft = left < middle && (right >= end || compare(source[left], source[right]) <= 0);
            target[i] = takeLeft ? source[left++] : source[right++];
        }
    }

    // The larger of the first two different elements, so that both parts of the split hold something.
    static bool FindPivot<T>(IList<T> ary, int left, int right, CompareMethod<T> compare, [MaybeNullWhen(false)] out T pivot)
    {
        // For 5, 5, 2 the pivot is 5, for 5, 5, 9 it is 9. Something smaller than the pivot
        // therefore exists, and the pivot itself falls to the right, so each split shrinks the
        // range.
        for (int k = left + 1; k <= right; k++)
        {
            long order = compare(ary[left], ary[k]);
            if (order != 0)
            {
                pivot = order < 0 ? ary[k] : ary[left];
                return true;
            }
        }

        pivot = default;
        return false;
    }

    static class DefaultOrder<T>
    {
        internal static readonly CompareMethod<T> Text = (x, y) => string.CompareOrdinal((string?)(object?)x, (string?)(object?)y);

        /// <summary>
        /// Only a missing left element throws; a missing right one sorts before any value.
        /// </summary>
        internal static readonly CompareMethod<T> Natural = (x, y) =>
            x is null ? throw new NullReferenceException("A missing element has no order.") : Comparer<T>.Default.Compare(x, y);
    }
}
