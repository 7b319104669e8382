using System.Collections.Concurrent;

namespace VeltaLibrary;

/// <summary>
/// Widths in window pixels. Whole lines and pairs of characters are kept, so a text that is drawn in every frame is measured once.
/// Any thread may ask.
/// </summary>
static class TextMeasure
{
    const int MaxTexts = 8192;
    const int MaxPairs = 65536;

    static readonly ConcurrentDictionary<(IHostFont, string, int, HostFontStyle), float> texts_ = new();
    static readonly ConcurrentDictionary<(IHostFont, int Pair, int, HostFontStyle), float> advances_ = new();

    public static float Width(IHostFont font, string text, int size, HostFontStyle style)
    {
        if (text.Length == 0 || size <= 0)
            return 0;
        var key = (font, text, size, style);
        if (texts_.TryGetValue(key, out var width))
            return width;
        if (texts_.Count >= MaxTexts)
            texts_.Clear();
        return texts_[key] = font.Measure(text, size, style);
    }

    /// <summary>What a character adds to a line that ends with <paramref name="previous"/> (0 for none).</summary>
    public static float Advance(IHostFont font, char previous, char letter, int size, HostFontStyle style)
    {
        if (size <= 0)
            return 0;
        var key = (font, previous << 16 | letter, size, style);
        if (advances_.TryGetValue(key, out var width))
            return width;
        if (advances_.Count >= MaxPairs)
            advances_.Clear();
        width = previous == 0
            ? font.Measure([letter], size, style)
            : font.Measure([previous, letter], size, style) - font.Measure([previous], size, style);
        return advances_[key] = width;
    }

    public static void Clear()
    {
        texts_.Clear();
        advances_.Clear();
    }
}
