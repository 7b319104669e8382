namespace VeltaLibrary;

/// <summary>
/// Widths in window pixels. Whole lines and pairs of characters are kept, so a text that is drawn in every frame is measured once.
/// Any thread may ask.
/// </summary>
static class TextMeasure
{
    const int MaxTexts = 8192;
    const int MaxPairs = 65536;

    // Nothing is measured under it: fonts have locks of their own.
    static readonly Lock lock_ = new();
    static readonly Dictionary<(IHostFont, string, int, HostFontStyle), float> texts_ = new(new TextComparer());
    static readonly Dictionary<(IHostFont, int Pair, int, HostFontStyle), float> advances_ = new(new PairComparer());

    public static float Width(IHostFont font, string text, int size, HostFontStyle style)
    {
        if (text.Length == 0 || size <= 0)
            return 0;
        var key = (font, text, size, style);
        lock (lock_)
            if (texts_.TryGetValue(key, out float known))
                return known;
        return Keep(texts_, MaxTexts, key, font.Measure(text, size, style));
    }

    /// <summary>What a character adds to a line that ends with <paramref name="previous"/> (0 for none).</summary>
    public static float Advance(IHostFont font, char previous, char letter, int size, HostFontStyle style)
    {
        if (size <= 0)
            return 0;
        var key = (font, previous << 16 | letter, size, style);
        lock (lock_)
            if (advances_.TryGetValue(key, out float known))
                return known;
        return Keep(advances_, MaxPairs, key, previous == 0
            ? font.Measure([letter], size, style)
            : font.Measure([previous, letter], size, style) - font.Measure([previous], size, style));
    }

    static float Keep<T>(Dictionary<T, float> widths, int most, T key, float width) where T : notnull
    {
        lock (lock_)
        {
            if (widths.Count >= most)
                widths.Clear();
            widths[key] = width;
        }
        return width;
    }

    public static void Clear()
    {
        lock (lock_)
        {
            texts_.Clear();
            advances_.Clear();
        }
    }

    // In so many words: the usual comparison of such keys isn't precompiled.
    sealed class TextComparer : IEqualityComparer<(IHostFont Font, string Text, int Size, HostFontStyle Style)>
    {
        public bool Equals((IHostFont Font, string Text, int Size, HostFontStyle Style) a, (IHostFont Font, string Text, int Size, HostFontStyle Style) b) =>
            a.Size == b.Size && a.Style == b.Style && a.Font == b.Font && a.Text == b.Text;

        public int GetHashCode((IHostFont Font, string Text, int Size, HostFontStyle Style) key) => (key.Text.GetHashCode() * 31 + key.Size) * 31 + (int)key.Style;
    }

    sealed class PairComparer : IEqualityComparer<(IHostFont Font, int Pair, int Size, HostFontStyle Style)>
    {
        public bool Equals((IHostFont Font, int Pair, int Size, HostFontStyle Style) a, (IHostFont Font, int Pair, int Size, HostFontStyle Style) b) =>
            a.Pair == b.Pair && a.Size == b.Size && a.Style == b.Style && a.Font == b.Font;

        public int GetHashCode((IHostFont Font, int Pair, int Size, HostFontStyle Style) key) => (key.Pair * 31 + key.Size) * 31 + (int)key.Style;
    }
}
