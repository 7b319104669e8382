namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
public static class Language
{
    public static bool Japanese => true;
    public static string LT(string text, string? arguments = null) => StringUtil.Replace(text, arguments);
    public static string LT(string text, long number) => StringUtil.Replace(text, number.ToString());
}

public static class StringUtil
{
    public static string Replace(string text, string search, string replacement) => text.Replace(search, replacement);

    public static string Replace(string text, string? arguments)
    {
        string[] pieces = arguments?.Split('\t') ?? [];
        for (int i = 0; i < pieces.Length; i++)
            text = text.Replace($"<{i}>", pieces[i]);
        return text;
    }

    public static string[] Split(string text, string separator) => Split(text, separator, true, false, false);

    public static string[] Split(string text, string separator, bool trim, bool excludeZeroLength, bool escape) =>
        text.Split(separator, (trim ? StringSplitOptions.TrimEntries : 0) | (excludeZeroLength ? StringSplitOptions.RemoveEmptyEntries : 0));

    public static string[]? LoadStringArray(JarInflater archive, string entry, bool zeroSkip) => throw new NotImplementedException();
}
