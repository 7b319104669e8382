namespace Town;

public static class IEnumerableExtension
{
    /// <summary>No sequence gives an empty list.</summary>
    public static Vector<T> ToVector<T>(this IEnumerable<T>? source)
    {
        var vector = new Vector<T>();
        foreach (var element in source ?? [])
            vector.Add(element);
        return vector;
    }

    /// <summary>No sequence gives no queue.</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static Queue<T>? ToQueue<T>(this IEnumerable<T>? source) => source == null ? null : new Queue<T>(source);
}
