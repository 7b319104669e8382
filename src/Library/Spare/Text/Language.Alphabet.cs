using System.Text.RegularExpressions;

namespace VeltaLibrary;

// For hosts whose lines are higher where Hindi stands: they move the Latin letters in between. The lines of this host's fonts are all equally high.
public static partial class Language
{
    /// <summary>The Latin letters, digits and signs of a text; null when it has none.</summary>
    public static string? ExtractAlphabet(string? text) => text != null && REMOVE_HANKAKU_PATTERN2().Replace(text, "") is { Length: > 0 } letters ? letters : null;

    public static bool IsAlphabetOnly(string text) => MATCH_HANKAKU_PATTERN().IsMatch(text);

    public static bool IsAlphabetInHindi(string text) => CheckHindi() && ExtractAlphabet(text) != null;

    [GeneratedRegex("[^!-~]")]
    private static partial Regex REMOVE_HANKAKU_PATTERN2();

    [GeneratedRegex(@"^[ -~]*\z")]
    private static partial Regex MATCH_HANKAKU_PATTERN();
}
