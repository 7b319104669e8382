using System.Text;

namespace Town;

/// <summary>Names that other players have chosen.</summary>
public static class PlayerText
{
    /// <summary>Ends a name that must not be translated. It is never drawn and never sent.</summary>
    public const char Marker = '\b';

    const int LongestName = 24;

    /// <summary>
    /// The name as it may stand in the game's own texts: signs that would format them become wide ones, those that nobody sees go, and what is
    /// too long for every window is cut.
    /// </summary>
    public static string Clean(string? text) => Clean(text, LongestName);

    public static string Clean(string? text, int longest)
    {
        var clean = new StringBuilder();
        int letters = 0;
        foreach (var letter in (text ?? "").EnumerateRunes())
        {
            if (letter.Value == Marker)
                clean.Append(Marker);
            else if (!Rune.IsControl(letter) && letters++ < longest)
                clean.Append(letter.Value switch { '<' => "＜", '>' => "＞", _ => letter.ToString() });
        }
        return clean.ToString();
    }

    /// <summary>The clean name with its marker.</summary>
    public static string Mark(string? text) => Clean(text) is var clean && clean.EndsWith(Marker) ? clean : clean + Marker;
}
