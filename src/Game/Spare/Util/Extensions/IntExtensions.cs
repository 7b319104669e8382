/*
 * Adds queries in the style of LINQ to the library's Vector. Select, Where and Concat build a new
 * vector and do not change the ones they read, while Shuffle writes to a destination that the
 * caller may supply. Select and Where run through ForEach, and Search through IndexOf, so elements
 * are visited in order from the front.
 */
namespace Town;

/// <summary>Questions about the library's lists.</summary>
public static partial class IntExtensions
{
    public static bool IsAny(int value, params ReadOnlySpan<int> values) => values.Contains(value);

    public static int Sum(this Vector<int> vector)
    {
        int sum = 0;
        for (int i = 0; i < vector.Size(); i++)
            sum += vector.ElementAt(i);
        return sum;
    }

    public static Vector<T> Concat<T>(this Vector<T> a, Vector<T> b)
    {
        var all = new Vector<T>(a.Size() + b.Size());
        all.AddRange(a);
        all.AddRange(b);
        return all;
    }

    public static int Count<T>(this Vector<T> vector, Func<T, bool> predicate)
    {
        int count = 0;
        for (int i = 0; i < vector.Size(); i++)
            if (predicate(vector.ElementAt(i)))
                count++;
        return count;
    }

    /// <summary>The same for an untyped list whose elements are known to be of one type.</summary>
    public static int Count<T>(this Vector vector, Func<T, bool> predicate) => vector.Count(element => predicate((T)element!));

    public static void ForEach<T>(this Vector<T> vector, Action<T> action)
    {
        // The size is read again in each round, so elements that the action appends are visited
        // too.
        for (int i = 0; i < vector.Size(); i++)
            action(vector.ElementAt(i));
    }

    public static int IndexOf<T>(this Vector<T> vector, Func<T, bool> predicate)
    {
        for (int i = 0; i < vector.Size(); i++)
            if (predicate(vector.ElementAt(i)))
                return i;
        return -1;
    }

    public static T? Random<T>(this Vector<T> vector) => vector.IsEmpty() ? default : vector.ElementAt(Lib.Random(vector.Size()));

    /// <summary>
    /// Stops at the first match. Without one the answer is the type's default, so among numbers a 0
    /// that was found looks the same as no match.
    /// </summary>
    public static T? Search<T>(this Vector<T> vector, Func<T, bool> predicate) =>
        vector.IndexOf(predicate) is >= 0 and var index ? vector.ElementAt(index) : default;

    public static Vector<U> Select<T, U>(this Vector<T> vector, Func<T, U> selector)
    {
        var result = new Vector<U>(vector.Size());
        vector.ForEach(element => result.Add(selector(element)));
        return result;
    }

    /// <summary>Appends the source to the destination and shuffles as many places from its front.</summary>
    public static Vector<T> Shuffle<T>(this Vector<T> source, Vector<T>? destination = null)
    {
        destination ??= new Vector<T>();
        // Read before the append, so that it is the source's own count even when both lists are
        // the same one.
        int n = source.Size();
        destination.AddRange(source);
        while (n > 1)
        {
            // k is one of the first n places, and n drops to the last of them: with 3, one of
            // places 0 to 2 swaps with place 2, then one of 0 and 1 with place 1.
            int k = Lib.Random(n--);
            T swapped = destination.ElementAt(k);
            destination.SetElementAt(destination.ElementAt(n), k);
            destination.SetElementAt(swapped, n);
        }
        return destination;
    }

    public static Vector<T> Where<T>(this Vector<T> vector, Func<T, bool> predicate)
    {
        var result = new Vector<T>();
        vector.ForEach(element =>
        {
            if (predicate(element))
                result.Add(element);
        });
        return result;
    }

    static void AddRange<T>(this Vector<T> vector, Vector<T> other)
    {
        // Fixed before the loop, so that a list appended to itself doubles instead of growing
        // without end.
        int count = other.Size();
        for (int i = 0; i < count; i++)
            vector.Add(other.ElementAt(i));
    }
}
