namespace Desktop;

/// <summary>How one direction of a texture goes on along one of the target.</summary>
/// <param name="Start">The place in the middle of the target's pixel 0.</param>
/// <param name="Size">Pixels of the texture in this direction.</param>
/// <param name="Stride">From one of them to the next in memory.</param>
readonly record struct TextureWay(double Start, double Step, int Size, int Stride, TextureWrap Wrap)
{
    /// <summary>Places so near below an edge count as on it: cut rectangles must fit together.</summary>
    const double Slack = 1 / 8192.0;

    public int Find(int i) => (int)Math.Floor(Start + i * Step + Slack);

    /// <summary>The pixel before a place between the middles of two, and the weight of the next one, as <see cref="Colors.Mix"/> takes it.</summary>
    public (int Place, uint Weight) FindBetween(int i)
    {
        double place = Start + i * Step - 0.5 + Slack, before = Math.Floor(place);
        uint weight = (uint)((place - before) * 256);
        return ((int)before, weight | weight << 16);
    }

    /// <summary>The pixels follow each other, one by one.</summary>
    public bool IsStraight(int from, int to) =>
        Math.Abs(Step - 1) * (to - from) < 1 && Find(to - 1) - Find(from) == to - 1 - from && Find(from) >= 0 && Find(to - 1) < Size;

    /// <summary>The distance of a pixel from the first one in memory.</summary>
    public int GetOffset(int place) => Stride * Fit(place, Size, Wrap);

    /// <summary>What is drawn for a pixel that may lie outside.</summary>
    public static int Fit(int place, int size, TextureWrap wrap) =>
        (uint)place < (uint)size ? place : wrap == TextureWrap.Clamp ? Math.Clamp(place, 0, size - 1) : (place % size + size) % size;
}
