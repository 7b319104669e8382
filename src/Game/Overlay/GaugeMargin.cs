namespace Town;

/// <summary>The clear pixels at the left of a gauge's fill. A picture is read once: every gauge on screen asks in every frame.</summary>
static class GaugeMargin
{
    public const int DrawnLimit = 10;
    public const int MapLimit = 30;

    static readonly ConditionalWeakTable<Image, Row> rows_ = [];

    sealed class Row
    {
        public int Y = -1;
        public int Clear;
    }

    /// <summary>How many of the first <paramref name="limit"/> pixels of a row are clear.</summary>
    public static int Of(Image image, int y, int limit)
    {
        int width = image.GetWidth();
        if (width < limit)
            limit = Math.Max(width - 1, 0);
        var row = rows_.GetOrCreateValue(image);
        if (row.Y != y)
            (row.Y, row.Clear) = (y, CountClear(image, y, Math.Min(MapLimit, width)));
        return Math.Min(row.Clear, limit);
    }

    static int CountClear(Image image, int y, int length)
    {
        // It may never have been drawn, or have rested for a while.
        image.CheckUse();
        if (length < 1 || image.GetARGBPixels(0, y, length, 1) is not { } pixels)
            return 0;
        int clear = 0;
        while (clear < length && pixels[clear] >>> 24 == 0)
            clear++;
        return clear;
    }
}
