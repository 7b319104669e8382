namespace Town;

/// <summary>Counts read from saves and from other players: tested against the bytes left before memory is taken for them.</summary>
static class SaveCount
{
    /// <summary>Fails with the end-of-data error when <paramref name="count"/> elements of at least <paramref name="width"/> bytes cannot follow.</summary>
    public static void Check(InputStream stream, long count, int width)
    {
        long left = stream.Available();
        if (count * width > left)
            throw new EOFException($"request[{count * width}] read[{left}]");
    }

    /// <summary>Reads that many elements. A negative count is damaged data.</summary>
    public static T[] ReadArray<T>(InputStream stream, long count, int width, Func<InputStream, T> read)
    {
        if (count < 0)
            throw new InvalidDataException($"an array of {count} elements");
        Check(stream, count, width);
        var array = new T[count];
        for (long i = 0; i < count; i++)
            array[i] = read(stream);
        return array;
    }

    /// <summary>As <see cref="ReadArray"/>; −1 stands for no array.</summary>
    public static T[]? ReadArrayOrNull<T>(InputStream stream, long count, int width, Func<InputStream, T> read) =>
        count == -1 ? null : ReadArray(stream, count, width, read);
}
