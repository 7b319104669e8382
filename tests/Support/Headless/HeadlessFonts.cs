/*
 * Measures and draws text by simple arithmetic, so that layouts come out the same on every
 * machine. HeadlessFonts hands out one shared font by name or as the default, and makes a new one
 * for each loaded file. Render takes its size from Measure and GetLineHeight, so picture and
 * layout agree; the style changes nothing.
 */
using System.Text;
using VeltaLibrary.Host;

namespace Support;

/// <summary>A font of plain blocks: wide characters are as wide as the font is high, all others half as wide.</summary>
public sealed class HeadlessFonts : IFontSource
{
    readonly HeadlessFont font_ = new();

    public IHostFont? Find(string family) => family == font_.Name ? font_ : null;
    public IHostFont GetDefault(string language) => font_;

    /// <summary>The file's bytes are the characters that the font lacks, as UTF-8.</summary>
    public IHostFont? Load(byte[] file, string language) => new HeadlessFont { Name = "Loaded", Lacks = Encoding.UTF8.GetString(file) };
}

public sealed class HeadlessFont : IHostFont
{
    public string Name { get; init; } = "Blocks";
    public string Lacks { get; init; } = "";

    /// <summary>
    /// Only this answer depends on Lacks; Measure and Render treat a lacking character like any
    /// other.
    /// </summary>
    public bool Has(char letter) => !Lacks.Contains(letter);

    public float Measure(ReadOnlySpan<char> text, float size, HostFontStyle style)
    {
        float width = 0;
        // A surrogate pair counts once, through its first half, at full width. Below U+1100 and in
        // the range of halfwidth katakana a character takes half the size: at size 20, "aあ" is 10
        // + 20 = 30 wide.
        foreach (char c in text)
            width += char.IsLowSurrogate(c) ? 0 : c < 0x1100 || c is >= '｡' and <= 'ﾟ' ? size / 2 : size;
        return width;
    }

    public float GetLineHeight(float size, HostFontStyle style) => size * 1.25f;
    public float GetAscent(float size, HostFontStyle style) => size;

    public DecodedImage? Render(ReadOnlySpan<char> text, float size, HostFontStyle style, int padding = 0)
    {
        // Empty text counts as white space too, so callers must be ready for null.
        if (text.IsWhiteSpace())
            return null;
        // Padding is added on both sides: "aあ" at size 20 with padding 2 gives 30 + 4 = 34 by 25 +
        // 4 = 29 pixels.
        int width = (int)MathF.Ceiling(Measure(text, size, style)) + 2 * padding;
        int height = (int)MathF.Ceiling(GetLineHeight(size, style)) + 2 * padding;
        var pixels = new Rgba32[width * height];
        // The border is white with alpha 0; the rows below then make the inner block opaque.
        Array.Fill(pixels, new Rgba32(255, 255, 255, 0));
        for (int y = padding; y < height - padding; y++)
            Array.Fill(pixels, new Rgba32(255, 255, 255, 255), y * width + padding, width - 2 * padding);
        return new(width, height, pixels);
    }
}
