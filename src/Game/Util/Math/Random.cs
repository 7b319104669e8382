namespace Town;

/// <summary>The random numbers of the map. Chances are whole percentages.</summary>
public static class Random
{
    static readonly JRandom random_ = new(JSystem.CurrentTimeMillis());

    public static int Rand() => random_.NextInt();

    /// <summary>A number from 0 to n - 1.</summary>
    public static int Rand(int n) => Math.Abs(Rand()) % n;

    /// <summary>A number between the two, both included.</summary>
    public static int Rand(int min, int max) => min + Rand() % (max - min + 1);

    public static bool Hits(int rate) => Rand(100) < rate;

    public static int Choose(int rate, int hit, int miss) => Hits(rate) ? hit : miss;

    public static T Pick<T>(T[] array)
    {
        if (array == null)
            throw new NullReferenceException("array is null.");
        if (array.Length == 0)
            throw new InvalidOperationException("array length is 0.");
        return array[Rand(array.Length)];
    }
}
