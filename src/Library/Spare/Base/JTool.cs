namespace VeltaLibrary;

public static class JTool
{
    /// <summary>Makes a nested array such as <c>int[][]</c> with these lengths, outermost first. Levels without a length stay empty; null for no lengths at all.</summary>
    public static T? MakeArray<T>(params int[] counts)
        where T : class
    {
        if (counts.Length == 0)
            return null;

        Type element = typeof(T).GetElementType() ?? throw new ArgumentException($"{typeof(T)} is no array type.");
        return (T)(object)MakeArrayRecursive(element, counts, 0);
    }

    /// <summary>One level: an array of elements of <paramref name="type"/>, each filled when it is an array itself.</summary>
    public static Array MakeArrayRecursive(Type type, int[] counts, int index)
    {
        if (counts[index] < 0)
            throw new ArgumentOutOfRangeException(nameof(counts), counts[index], "A length cannot be negative.");

        var array = Array.CreateInstance(type, counts[index]);
        if (index + 1 == counts.Length || type.GetElementType() is not Type inner)
            return array;

        for (int i = 0; i < array.Length; i++)
            array.SetValue(MakeArrayRecursive(inner, counts, index + 1), i);

        return array;
    }
}
