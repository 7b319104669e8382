namespace VeltaLibrary;

/// <summary>
/// Widths in window pixels. Whole lines and pairs of characters are kept, so a text that is drawn in every frame is measured once.
/// Any thread may ask.
/// </summary>
static class TextMeasure
{
    const int MaxTexts = 8192;
    const int MaxPairs = 65536;

    /// <summary>What is known of a font in one size and style.</summary>
    sealed class Look(IHostFont font, int size, HostFontStyle style)
    {
        public readonly Dictionary<string, float> Texts = [];
        public readonly Dictionary<int, float> Advances = [];

        public bool Is(IHostFont otherFont, int otherSize, HostFontStyle otherStyle) => size == otherSize && style == otherStyle && font == otherFont;
    }

    // Nothing is measured under it: fonts have locks of their own.
    static readonly Lock lock_ = new();
    static readonly List<Look> looks_ = [];

    public static float Width(IHostFont font, string text, int size, HostFontStyle style)
    {
        if (text.Length == 0 || size <= 0)
            return 0;
        Look look;
        lock (lock_)
        {
            look = GetLook(font, size, style);
            if (look.Texts.TryGetValue(text, out float known))
                return known;
        }
        return Keep(look.Texts, MaxTexts, text, font.Measure(text, size, style));
    }

    /// <summary>What a character adds to a line that ends with <paramref name="previous"/> (0 for none).</summary>
    public static float Advance(IHostFont font, char previous, char letter, int size, HostFontStyle style)
    {
        if (size <= 0)
            return 0;
        Look look;
        int pair = previous << 16 | letter;
        lock (lock_)
        {
            look = GetLook(font, size, style);
            if (look.Advances.TryGetValue(pair, out float known))
                return known;
        }
        return Keep(look.Advances, MaxPairs, pair, previous == 0
            ? font.Measure([letter], size, style)
            : font.Measure([previous, letter], size, style) - font.Measure([previous], size, style));
    }

    public static void Clear()
    {
        lock (lock_)
            looks_.Clear();
    }

    // A screen has a handful of them.
    static Look GetLook(IHostFont font, int size, HostFontStyle style)
    {
        foreach (var known in looks_)
            if (known.Is(font, size, style))
                return known;
        var look = new Look(font, size, style);
        looks_.Add(look);
        return look;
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
}
