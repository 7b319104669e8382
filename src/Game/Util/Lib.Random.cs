namespace Town;

/// <summary>Helpers of the game layer: chances and lotteries, arrays, town time, numbers, saved arrays.</summary>
public static partial class Lib
{
    /// <summary>The one generator that all callers share: an extra draw changes every later result.</summary>
    static JRandom random_ = new(JSystem.CurrentTimeMillis());

    /// <summary>Starts the shared generator anew, so that a test or a recorded run can be repeated.</summary>
    internal static void SetSeed(long seed) => random_ = new JRandom(seed);

    public static int Random() => random_.NextInt();

    public static int Random(int n)
    {
        int draw = random_.NextInt();
        return n switch
        {
            0 => draw,
            -1 => 0,
            _ => Math.Abs(draw) % n,
        };
    }

    /// <summary>A number from min to max, both included. Equal bounds take no draw.</summary>
    public static int Random(int min, int max)
    {
        if (min == max)
            return max;
        int draw = random_.NextInt();
        int count = unchecked(max - min + 1);
        return unchecked(min + (count == 0 ? draw : count == -1 ? 0 : draw % count));
    }

    public static int Random(int[] range) => Random(range[0], range[1]);

    /// <summary>True with a chance of <paramref name="rate"/> percent.</summary>
    public static bool Hits(int rate) => Random(10000) < (long)rate * 100;

    public static bool Lottery(int per) => Lottery(100, per);

    /// <summary>True with a chance of <paramref name="per"/> in <paramref name="total"/>.</summary>
    public static bool Lottery(int total, int per)
    {
        if (per < 1)
            return false;
        int draw = random_.NextInt();
        int range = unchecked(total * 100);
        return (range is 0 or -1 ? range == 0 ? draw : 0 : Math.Abs(draw % range)) < (long)per * 100;
    }

    public static T Choose<T>(int rate, T hit, T miss) => Hits(rate) ? hit : miss;
    public static T Choose<T>(bool yes, T hit, T miss) => yes ? hit : miss;

    public static T RandomElement<T>(T[]? array)
    {
        if (array == null)
            throw new InvalidOperationException("array is null.");
        if (array.Length == 0)
            throw new InvalidOperationException("array length is 0.");
        return array[Random(array.Length)];
    }

    public static T? RandomElement<T>(Vector<T>? v) => v == null || v.Size() == 0 ? default : v.ElementAt(Random(v.Size()));

    /// <summary>Draws one row; each weighs what stands at <paramref name="rateKey"/>. Null when no row weighs anything.</summary>
    public static int[]? GetLottayArray(IReadOnlyList<int[]> source, int rateKey)
    {
        int sum = 0;
        for (int i = 0; i < source.Count; i++)
            sum = unchecked(sum + source[i][rateKey]);
        for (int i = 0; i < source.Count; i++)
        {
            int weight = source[i][rateKey];
            if (Lottery(sum, weight))
                return source[i];
            sum = unchecked(sum - weight);
        }
        return null;
    }

    public static List<T> Shuffle<T>(List<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            int j = Random(0, list.Count - 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
        return list;
    }

    /// <summary>Appends a copy of <paramref name="source"/> to <paramref name="v"/> and shuffles as many elements from its start.</summary>
    public static FastVector<T> Shuffle<T>(Vector<T> source, FastVector<T>? v)
    {
        int n = source.Size();
        v ??= new FastVector<T>();
        for (int i = 0; i < n; i++)
            v.Add(source.ElementAt(i));
        while (n > 1)
        {
            int j = Random(n);
            n--;
            T kept = v.ElementAt(n);
            v.SetElementAt(v.ElementAt(j), n);
            v.SetElementAt(kept, j);
        }
        return v;
    }

    public static void ArrayShuffle(int[] arr) => ArrayShuffle<int>(arr);
    public static void ArrayShuffle(string[] arr) => ArrayShuffle<string>(arr);
    public static void ArrayShuffle(float[] arr) => ArrayShuffle<float>(arr);

    /// <summary>Every element moves: none is swapped with itself.</summary>
    static void ArrayShuffle<T>(T[] arr)
    {
        for (int i = arr.Length - 1; i > 0; i--)
        {
            int j = Math.Abs(Random() % i);
            (arr[i], arr[j]) = (arr[j], arr[i]);
        }
    }
}
