namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
public static class Graph
{
    public static int Easing(int v0, int v1, int length, int frame, int edging) => throw new NotImplementedException();
}

public class JRandom(long seed)
{
    readonly System.Random random_ = new((int)seed);

    public int NextInt() => random_.Next();
}
