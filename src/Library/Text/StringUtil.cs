/*
 * Fills placeholders, splits and joins lists, pads text and reads tables of lines. The short Split
 * overloads and SplitIntegers lead to the Split with five parameters, which leans on
 * EndsInOddBackslashes, Escape and Trim; the archive's LoadStringArray opens a stream and hands it
 * to the one that reads lines. The methods work on their arguments alone, except that filling a
 * template also reads SanSanRemove and asks Language for translations.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>Text helpers that the translation and the whole program share. Lengths count UTF-16 units.</summary>
public static partial class StringUtil
{
    /// <summary>On: filling a placeholder before "さん" with a name that ends in "さん" shows the honorific once.</summary>
    public static bool SanSanRemove;

    const char Backslash = '\\';

    /// <summary>
    /// Compares ordinally, so culture plays no part. If one argument is null the text comes back as
    /// it was; an empty search string makes string.Replace throw.
    /// </summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Replace(string? text, string? search, string? replacement)
    {
        if (text == null || search == null || replacement == null)
            return text;
        return text.Replace(search, replacement, StringComparison.Ordinal);
    }

    /// <summary>Fills "&lt;0&gt;", "&lt;1&gt;" … with the tab-separated arguments, each translated first.</summary>
    [return: NotNullIfNotNull(nameof(template))]
    public static string? Replace(string? template, string? arguments)
    {
        if (template == null || string.IsNullOrEmpty(arguments))
            return template;

        // Empty pieces are kept so that the numbers stay in step: "A", tab, tab, "B" fills <0>
        // with A, <1> with nothing and <2> with B.
        var pieces = Split(arguments, "\t", false, false, false);
        for (var n = 0; n < pieces.Length; n++)
        {
            var piece = Language.TranslateText(pieces[n], false) ?? "";
            // Tested before the fill, so that only a doubling made by this piece is removed.
            // "<0>さん" with "店員さん" becomes "店員さんさん" and then "店員さん"; a doubling already in the
            // template or the piece switches the removal off for this round.
            var doubled = SanSanRemove && !DoubledHonorific().IsMatch(template) && !DoubledHonorific().IsMatch(piece);
            template = Replace(template, $"<{n}>", piece);
            if (doubled)
                template = DoubledHonorific().Replace(template, "$1");
        }
        return template;
    }

    /// <summary>
    /// Group 1 keeps the first honorific with a closing colour tag behind it, so "さん&lt;/co&gt;さん"
    /// becomes "さん&lt;/co&gt;" and the tag stays closed.
    /// </summary>
    [GeneratedRegex("(さん(</co>)?)さん")]
    private static partial Regex DoubledHonorific();

    public static string[] Split(string? text, string separator) => Split(text, separator, true, false, false);

    public static string[] Split(string? text, string separator, bool zeroSkip) => Split(text, separator, true, zeroSkip, false);

    /// <summary>
    /// Null or empty text gives no pieces at all, while "a," gives "a" and "". The separator needs
    /// at least one character, because the scan moves on by its length.
    /// </summary>
    public static string[] Split(string? text, string separator, bool trim, bool excludeZeroLength, bool escape)
    {
        if (string.IsNullOrEmpty(text))
            return [];
        // Folding the line ends first keeps a stray "\r" off the pieces when they are not trimmed.
        if (separator == "\n")
            text = text.Replace("\r\n", "\n", StringComparison.Ordinal);

        var pieces = new List<string>();
        var carried = new StringBuilder();
        var start = 0;
        var search = 0;
        while (true)
        {
            var cut = text.IndexOf(separator, search, StringComparison.Ordinal);
            // An odd run of backslashes escapes the separator: the last one is dropped and the
            // separator joins the piece, so "a\,b,c" gives "a,b" and "c". An even run is made of
            // escaped backslashes, and the separator cuts as usual.
            if (cut >= 0 && escape && EndsInOddBackslashes(text, start, cut))
            {
                carried.Append(text, start, cut - 1 - start).Append(separator);
                start = search = cut + separator.Length;
                continue;
            }

            var end = cut < 0 ? text.Length : cut;
            var piece = escape
                ? Escape(carried + text[start..end])
                : text[start..end];
            carried.Clear();
            // Trimming follows the decoding, so a tab or line break written as an escape at the
            // end of a piece goes as well. The length test comes after it, and a piece of blanks
            // counts as empty.
            if (trim)
                piece = Trim(piece);
            if (piece.Length > 0 || !excludeZeroLength)
                pieces.Add(piece);
            if (cut < 0)
                return [.. pieces];
            start = search = cut + separator.Length;
        }
    }

    /// <summary>
    /// Looks back no further than start, since backslashes before it belong to text that is already
    /// dealt with.
    /// </summary>
    static bool EndsInOddBackslashes(string text, int start, int end)
    {
        var count = 0;
        while (end - 1 - count >= start && text[end - 1 - count] == Backslash)
            count++;
        return count % 2 == 1;
    }

    /// <summary>Removes blanks and control characters at both ends; a full-width blank stays.</summary>
    static string Trim(string text)
    {
        var start = 0;
        var end = text.Length;
        while (start < end && text[start] <= ' ')
            start++;
        while (end > start && text[end - 1] <= ' ')
            end--;
        return text[start..end];
    }

    /// <summary>Decodes "\t", "\n" and "\\"; any other escaped character is dropped.</summary>
    public static string Escape(string text)
    {
        if (!text.Contains(Backslash))
            return text;
        var result = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] != Backslash)
            {
                result.Append(text[i]);
                continue;
            }
            // A lone backslash at the end of the text is dropped.
            if (++i >= text.Length)
                break;
            switch (text[i])
            {
                case 't': result.Append('\t'); break;
                case 'n': result.Append('\n'); break;
                case Backslash: result.Append(Backslash); break;
            }
        }
        return result.ToString();
    }

    public static string Join(string separator, params object?[] values) => Join(new StringBuilder(), separator, values).ToString();

    /// <summary>Appends the values; the separator stands before each one that finds the builder not empty.</summary>
    public static StringBuilder Join(StringBuilder builder, string separator, params object?[] values)
    {
        foreach (var value in values)
            Append(builder, separator, value);
        return builder;
    }

    /// <summary>
    /// Arrays are flattened at any depth. A null adds no text but still gets its separator once the
    /// builder has content: "a", null, "b" with "," gives "a,,b".
    /// </summary>
    static void Append(StringBuilder builder, string separator, object? value)
    {
        if (value is Array nested)
        {
            foreach (var element in nested)
                Append(builder, separator, element);
            return;
        }
        if (builder.Length > 0)
            builder.Append(separator);
        builder.Append(Convert.ToString(value, CultureInfo.InvariantCulture));
    }

    /// <summary>Pads to a width counted in UTF-8 bytes; <paramref name="left"/> puts the text first.</summary>
    public static string FormatString(string text, int width, char padding = ' ', bool left = false)
    {
        var missing = width - Encoding.UTF8.GetByteCount(text);
        if (missing <= 0)
            return text;
        // Rounds up to whole padding characters, so a wide one can overshoot: 2 missing bytes with
        // a padding of 3 bytes give one character and a result 1 byte over the width.
        var size = Encoding.UTF8.GetByteCount([padding]);
        var pad = new string(padding, (missing + size - 1) / size);
        return left ? text + pad : pad + text;
    }

    public static string FormatString(long number, int width, char padding = ' ', bool left = false)
        => FormatString(number.ToString(CultureInfo.InvariantCulture), width, padding, left);

    public static string Format(long number, int width, char padding = ' ', bool left = false) => FormatString(number, width, padding, left);

    /// <summary>The lines of an archive's entry, or null when it has none of that name.</summary>
    public static string[]? LoadStringArray(JarInflater archive, string entry, bool zeroSkip = false)
    {
        var stream = archive.GetInputStream(entry);
        if (stream == null)
            return null;
        try
        {
            return LoadStringArray(stream, zeroSkip);
        }
        finally
        {
            stream.Close();
        }
    }

    /// <summary>
    /// Leaves the stream open; closing it is up to the caller. The lines are decoded into strings
    /// before the return, so the result does not hold on to the stream's memory.
    /// </summary>
    public static string[] LoadStringArray(InputStream stream, bool zeroSkip = false)
    {
        // Tables are large: no copy of their bytes is made, and no text but those of the lines.
        var bytes = stream.Memory != null ? StreamUtil.ReadInPlace(stream, stream.Available()).Span : StreamUtil.Read(stream);
        if (bytes.StartsWith(Encoding.UTF8.Preamble))
            bytes = bytes[Encoding.UTF8.Preamble.Length..];
        var lines = new List<string>();
        while (!bytes.IsEmpty)
        {
            int end = bytes.IndexOf((byte)'\n');
            var line = end < 0 ? bytes : bytes[..end];
            // Only a "\r" right before the line break is cut. The test for end > 0 also guards
            // line[^1] against an empty line.
            if (end > 0 && line[^1] == '\r')
                line = line[..^1];
            if (line.Length > 0 || !zeroSkip)
                lines.Add(Encoding.UTF8.GetString(line));
            // A break as the very last byte opens one more, empty line, as in Split: "a\n" gives
            // "a" and "". An empty stream gives no lines.
            if (end == bytes.Length - 1 && !zeroSkip)
                lines.Add("");
            bytes = end < 0 ? default : bytes[(end + 1)..];
        }
        return [.. lines];
    }

    /// <summary>The text without the mark that some editors put before it.</summary>
    public static string DecodeUtf8(ReadOnlySpan<byte> bytes)
    {
        if (bytes.StartsWith(Encoding.UTF8.Preamble))
            bytes = bytes[Encoding.UTF8.Preamble.Length..];
        return Encoding.UTF8.GetString(bytes);
    }

    /// <summary>
    /// Moves '!' to '~' into the full-width block, 'A' (0x41) to 0xFF21 for example. The blank lies
    /// outside that range and stays narrow, and the length does not change.
    /// </summary>
    public static string ToWideString(string text)
        => string.Create(text.Length, text, static (wide, source) =>
        {
            for (var i = 0; i < wide.Length; i++)
                wide[i] = source[i] is >= '!' and <= '~' ? (char)(source[i] + 0xFEE0) : source[i];
        });

    /// <summary>
    /// Empty pieces are skipped and blanks trimmed, which the parse itself would reject: "1, -2,,3"
    /// gives 1, -2, 3. Anything else that is not an integer throws.
    /// </summary>
    public static int[] SplitIntegers(string? text, string separator)
        => Array.ConvertAll(Split(text, separator, true), piece => int.Parse(piece, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));
}
