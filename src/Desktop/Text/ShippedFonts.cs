using SkiaSharp;

namespace Desktop;

/// <summary>Fonts that a player's folder brings along. They come before the machine's: texts look the same everywhere, also where there are no Japanese fonts.</summary>
sealed class ShippedFonts
{
    readonly SKTypeface[] faces_;

    public ShippedFonts(string folder) =>
        faces_ = Directory.Exists(folder) ? [.. Directory.GetFiles(folder).Order(StringComparer.Ordinal).Select(file => SKTypeface.FromFile(file)).OfType<SKTypeface>()] : [];

    /// <summary>Null when the folder lacks the family.</summary>
    public SKTypeface? Find(string family) => Array.Find(faces_, face => string.Equals(face.FamilyName, family, StringComparison.OrdinalIgnoreCase));

    /// <summary>Null when none of the fonts can write the character.</summary>
    public SKTypeface? Find(int character) => Array.Find(faces_, face => face.ContainsGlyph(character));
}
