namespace Desktop;

/// <summary>How one direction of a texture goes on along one of the target. Places are counted in parts of a pixel, for the sake of speed.</summary>
readonly struct TextureWay
{
    const int PartBits = 32, WeightBits = 8;
    const long Whole = 1L << PartBits;

    /// <summary>Places so near below an edge count as on it: cut rectangles must fit together.</summary>
    const double Slack = 1 / 8192.0;

    /// <summary>Nothing reaches beyond, in pixels: sums can't run over.</summary>
    const double Farthest = 1 << 28, Fastest = 1 << 14;

    readonly long start_, step_;
    readonly int size_;
    readonly TextureWrap wrap_;

    /// <param name="start">The place in the middle of the target's pixel 0.</param>
    /// <param name="step">From there to the next.</param>
    /// <param name="size">Pixels of the texture in this direction.</param>
    /// <param name="stride">From one of them to the next in memory.</param>
    public TextureWay(double start, double step, int size, int stride, TextureWrap wrap)
    {
        start_ = (long)(Math.Clamp(start + Slack, -Farthest, Farthest) * Whole);
        step_ = (long)(Math.Clamp(step, -Fastest, Fastest) * Whole);
        (size_, Stride, wrap_) = (size, stride, wrap);
    }

    public int Stride { get; }

    /// <summary>The place in the middle of a pixel of the target, and the way to the next one, in parts.</summary>
    public (long Place, long Step) GetParts(int i) => (start_ + i * step_, step_);

    public static int ToPixel(long place) => (int)(place >> PartBits);

    public int Find(int i) => ToPixel(start_ + i * step_);

    /// <summary>The pixel before a place between the middles of two, and the weight of the next one, as <see cref="Colors.Mix"/> takes it.</summary>
    public (int Place, uint Weight) FindBetween(int i)
    {
        long place = start_ + i * step_ - Whole / 2;
        uint weight = (uint)(place >> PartBits - WeightBits) & byte.MaxValue;
        return (ToPixel(place), weight | weight << 16);
    }

    /// <summary>All pixels of a range exist.</summary>
    public bool IsInside(int from, int to) => (uint)Find(from) < (uint)size_ && (uint)Find(to - 1) < (uint)size_;

    /// <summary>They follow each other, one by one.</summary>
    public bool IsStraight(int from, int to) =>
        Math.Abs(step_ - Whole) * (to - from) < Whole && Find(to - 1) - Find(from) == to - 1 - from && IsInside(from, to);

    /// <summary>The distance of a pixel from the first one in memory.</summary>
    public int GetOffset(int place) => Stride * Fit(place, size_, wrap_);

    /// <summary>What is drawn for a pixel that may lie outside.</summary>
    public static int Fit(int place, int size, TextureWrap wrap) =>
        (uint)place < (uint)size ? place : wrap == TextureWrap.Clamp ? Math.Clamp(place, 0, size - 1) : (place % size + size) % size;
}
