using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>The vendor's name for a place that shows advertisements.</summary>
static partial class AdUnit
{
    /// <summary>Takes the one for the player's language from a list such as "@ja A1 @en B2"; a text without tags is the id itself.</summary>
    public static string Choose(string ids) =>
        !ids.Contains('@') ? ids : (Language.Japanese() ? Japanese() : Others()).Match(ids).Groups[1].Value;

    [GeneratedRegex(@"@ja\s+([^\s@]+)")]
    private static partial Regex Japanese();

    [GeneratedRegex(@"@en\s+([^\s@]+)")]
    private static partial Regex Others();
}
