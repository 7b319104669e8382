namespace TownServer;

/// <summary>Texts that players have written, on their way to others.</summary>
static class WireText
{
    /// <summary>As the game itself would clean it, without the mark that only the game needs.</summary>
    public static string Clean(string text) => PlayerText.Clean(text).Replace("\b", "", StringComparison.Ordinal).Trim();

    /// <summary>For fields that are read as they stand: the signs between records, fields and sections in their full-width forms.</summary>
    public static string Plain(string text) => text.Replace('&', '＆').Replace(',', '，').Replace('|', '｜');

    public static string Escape(string text) => URLEncoder.Encode(text);
}
