namespace TownServer;

/// <summary>Texts that players have written, as other players get them.</summary>
static class PlayerText
{
    const int Longest = 24;

    /// <summary>Without control characters, and not too long to be shown.</summary>
    public static string Clean(string text)
    {
        text = string.Concat(text.Where(static c => !char.IsControl(c))).Trim();
        if (text.Length <= Longest)
            return text;
        return text[..(char.IsHighSurrogate(text[Longest - 1]) ? Longest - 1 : Longest)];
    }

    /// <summary>For fields that are read as they stand: the signs between records, fields and sections in their full-width forms.</summary>
    public static string Plain(string text) => text.Replace('&', '＆').Replace(',', '，').Replace('|', '｜');

    public static string Escape(string text) => URLEncoder.Encode(text);
}
