namespace VeltaLibrary.Host;

[Flags]
public enum HostFontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
}

/// <summary>The machine's fonts.</summary>
public interface IFontSource
{
    /// <summary>The font of this family, or null when the machine has none of that name.</summary>
    IHostFont? Find(string family);

    /// <summary>The font to use for a language ("ja", "en", "zh-Hant" …); never null.</summary>
    IHostFont GetDefault(string language);

    /// <summary>A font for a language from the bytes of a TrueType file; null when they are none.</summary>
    IHostFont? Load(byte[] file, string language);
}

/// <summary>One family. Characters that it lacks come from other fonts of the machine.</summary>
public interface IHostFont
{
    string Name { get; }

    /// <summary>Whether the family itself has a glyph for this character.</summary>
    bool Has(char letter);

    /// <summary>Width in pixels of one line without mark-up.</summary>
    float Measure(ReadOnlySpan<char> text, float size, HostFontStyle style);

    /// <summary>Distance from one line to the next.</summary>
    float GetLineHeight(float size, HostFontStyle style);

    /// <summary>The line's height above the base line.</summary>
    float GetAscent(float size, HostFontStyle style);

    /// <summary>
    /// Draws one line as coverage in white, bottom row first, with <paramref name="padding"/> free pixels on every side.
    /// Null when there is nothing to see.
    /// </summary>
    DecodedImage? Render(ReadOnlySpan<char> text, float size, HostFontStyle style, int padding = 0);
}
