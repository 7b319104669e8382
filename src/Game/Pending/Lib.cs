namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
public static class Lib
{
    public static int Random(int n) => Town.Random.Rand(n);
    public static bool Hits(int rate) => throw new NotImplementedException();
    public static int GetRatio(long now, long max) => throw new NotImplementedException();
    public static int[]? GetLottayArray(List<int[]> source, int rateKey) => throw new NotImplementedException();
    public static string FormatDateString(long timeVal, string format) => throw new NotImplementedException();
}
