namespace Desktop;

/// <summary>A rectangle of pixels, counted from the lower left; the right and upper edges lie outside.</summary>
readonly record struct Area(int Left, int Bottom, int Right, int Top)
{
    public static readonly Area None = new(int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);

    public bool IsEmpty => Right <= Left || Top <= Bottom;

    /// <summary>How many pixels it has.</summary>
    public long Size => IsEmpty ? 0 : (long)(Right - Left) * (Top - Bottom);

    public Area Cut(in Area other) =>
        new(Math.Max(Left, other.Left), Math.Max(Bottom, other.Bottom), Math.Min(Right, other.Right), Math.Min(Top, other.Top));

    public Area Join(in Area other) =>
        new(Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right), Math.Max(Top, other.Top));
}
