namespace Town;

public static class IListExtension
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IList<T>? source) => source == null || source.Count == 0;

    public static bool HasAny<T>([NotNullWhen(true)] this IList<T>? source) => source is { Count: > 0 };

    public static bool IsEmpty<T>(this IList<T> source) => source.Count == 0;

    public static int IndexOf<T>(this IList<T> source, T element)
    {
        for (int i = 0; i < source.Count; i++)
            if (EqualityComparer<T>.Default.Equals(source[i], element))
                return i;
        return -1;
    }

    public static void AddIfNotContains<T>(this IList<T> source, T item)
    {
        if (!source.Contains(item))
            source.Add(item);
    }

    public static T Random<T>(this IList<T> source)
    {
        if (source == null)
            throw new NullReferenceException("source is null.");
        if (source.Count == 0)
            throw new InvalidOperationException("source length is 0.");
        return source[Town.Random.Rand(source.Count)];
    }

    public static T RandomOrDefault<T>(this IList<T>? source, T defaultValue) => source.HasAny() ? source.Random() : defaultValue;

    /// <summary>Puts the item at an index, taking it from where it was. An index outside the list changes nothing.</summary>
    public static void Move<T>(this IList<T> source, int index, T item)
    {
        if (index < 0 || index >= source.Count)
            return;
        source.Remove(item);
        source.Insert(index, item);
    }

    public static void MoveFirst<T>(this IList<T> source, T item) => source.Move(0, item);

    public static void MoveLast<T>(this IList<T> source, T item) => source.Move(source.Count - 1, item);

    public static void MoveForward<T>(this IList<T> source, T item) => source.Move(source.IndexOf(item) - 1, item);

    public static void MoveBackward<T>(this IList<T> source, T item) => source.Move(source.IndexOf(item) + 1, item);
}
