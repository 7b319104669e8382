/*
 * Recognises the mark-up tags of a text and turns their arguments into values, without touching
 * the state of a layout. FindTag maps one complete tag to a Tag and hands out the raw text behind
 * the equals sign. ReadNumber and ReadColor convert such text and answer bad input with a fallback
 * value, not an exception. GetParticle picks one of two forms of a Korean particle by the
 * character before it.
 */
using System.Globalization;

namespace VeltaLibrary;

public sealed partial class TextLayout
{
    const int LongestTag = 32;

    enum Tag
    {
        None,
        Color,
        EndColor,
        Size,
        EndSize,
        Style,
        EndStyle,
        Blink,
        EndBlink,
        Position,
        Picture,
        Outline,
        EndOutline,
        Button,
        PageBreak,
        Particle,
        Emphasis,
        EndEmphasis,
        Ruby,
        EndRuby,
    }

    /// <summary>
    /// Expects the tag with both brackets, since the last character is cut off the argument unseen.
    /// Names match in lower case only; an unknown one gives None and an empty argument.
    /// </summary>
    static Tag FindTag(ReadOnlySpan<char> tag, out string argument)
    {
        argument = "";
        var equals = tag.IndexOf('=');
        if (equals < 0)
        {
            return tag switch
            {
                "</co>" => Tag.EndColor,
                "</si>" => Tag.EndSize,
                "</st>" => Tag.EndStyle,
                "</bl>" => Tag.EndBlink,
                "</bo>" => Tag.EndOutline,
                "<ff>" => Tag.PageBreak,
                "<em>" => Tag.Emphasis,
                "</em>" => Tag.EndEmphasis,
                "</ruby>" => Tag.EndRuby,
                _ => Tag.None,
            };
        }
        var found = tag[..equals] switch
        {
            "<co" => Tag.Color,
            "<si" => Tag.Size,
            "<st" => Tag.Style,
            "<bl" => Tag.Blink,
            "<po" => Tag.Position,
            "<pic" => Tag.Picture,
            "<bo" => Tag.Outline,
            "<btn" => Tag.Button,
            "<kr" => Tag.Particle,
            "<ruby" => Tag.Ruby,
            _ => Tag.None,
        };
        if (found != Tag.None)
            argument = tag[(equals + 1)..^1].ToString();
        return found;
    }

    /// <summary>
    /// Text that is no number, or one too large for an int, gives 0.
    /// </summary>
    static int ReadNumber(string argument) => int.TryParse(argument, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Reads "rrggbb" or "r,g,b". What is neither keeps the colour: texts of other players pass here.</summary>
    static int ReadColor(string argument, int current)
    {
        if (int.TryParse(argument, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var hex) && (hex != 0 || !argument.Contains(',')))
            return hex | Black;
        // Without a comma, an empty argument keeps the current colour, and other text that is not
        // hex, such as "red", gives black.
        if (!argument.Contains(','))
            return argument.Length == 0 ? current : Black;
        var color = 0;
        var shift = 16;
        // "255,128,0" fills the bytes from red down to 0xFF8000. A fourth part must be a number
        // too but is then ignored, as the shift is negative by then.
        foreach (var part in argument.Split(',', 4))
        {
            if (!int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value))
                return current;
            if (shift >= 0)
                color |= value << shift;
            shift -= 8;
        }
        return color | Black;
    }

    /// <summary>The Korean particle that fits the syllable before it.</summary>
    static string GetParticle(char before, int kind)
    {
        // Hangul syllables come in groups of 28 that start with the one without a final consonant:
        // U+AC00 leaves 0 (no final), U+AC01 leaves 1 (final).
        var final = before switch
        {
            >= '\uAC00' and <= '\uD7A3' => (before - 0xAC00) % 28 != 0,
            '2' or '4' or '5' or '9' => false,
            _ => true,
        };
        return kind switch
        {
            0 => final ? "은" : "는",
            1 => final ? "이" : "가",
            2 => final ? "을" : "를",
            3 => final ? "으로" : "로",
            4 => final ? "과" : "와",
            _ => "",
        };
    }
}
