/*
 * Turns a source text into the one the player sees. LT asks the cache, lets TranslateText find the
 * translation and fills the placeholders. TranslateText hands the search to CallTranslateText,
 * which normalises the text and tries several spellings through _translateText and
 * _translateText2. These lookups signal a miss by returning their input unchanged, so callers
 * compare result and source to decide whether to go on. Tables, pack and cache are static state
 * shared with the code that loads a language.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

// The way of a source text through the tables. The order of the steps is part of the behaviour: tables and packs are written for it.
public static partial class Language
{
    const string NeverShown = "電源キーを押さないでください。";
    const string AlignTag = "<po=";

    static bool translateEnable_ = true;
    static bool forceTranslateEnable_;

    /// <summary>Off: texts are shown as they stand in the code.</summary>
    public static bool TranslateEnable
    {
        get => translateEnable_;
        set
        {
            if (translateEnable_ == value)
                return;
            // Cached results were made under the old setting, so the caches go before the switch
            // turns.
            TextLayout.ClearCache();
            ClearTranslateCache();
            translateEnable_ = value;
        }
    }

    /// <summary>The text in the player's language, its placeholders filled with the tab-separated arguments.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? LT(string? text, string? arguments = null)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        // The arguments are part of the key, since the cached result already has them filled in.
        if (GetTranslateCache(text, arguments) is { } known)
            return known;
        var result = StringUtil.Replace(TranslateText(text, true), arguments);
        SetTranslateCache(text, arguments, result);
        return result;
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static string? LT(string? text, long number) => LT(text, number.ToString(CultureInfo.InvariantCulture));

    [return: NotNullIfNotNull(nameof(text))]
    public static string? LT(string? text, Exception error) => LT(text, error.ToString());

    /// <summary>The translation with its placeholders left open.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? TranslateText(string? text, bool tabCheck = true)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        if (GetTranslateCache(text, null) is { } known)
            return known;

        var result = CallTranslateText(text, tabCheck);
        // A pack outranks everything but the texts that it does not define itself.
        if ((result == text || (langPackRecords_ != null && !langPackDefines_.Contains(text)))
            && TranslateBuiltInMultiLangText(text, out var builtIn))
        {
            // The built-in text has not passed through Worded, so the controller wording is
            // applied here. On a miss the call hands builtIn back unchanged.
            TranslateConsoleText(builtIn, out result);
        }
        SetTranslateCache(text, null, result);
        return result;
    }

    static string CallTranslateText(string text, bool tabCheck)
    {
        if (text == NeverShown)
            return "";
        var source = text.Replace('\\', '¥');
        if (source.Contains('\b'))
        {
            // A backspace character marks a text that is not to be translated: the marks are
            // removed and the rest is returned. In forced mode the marks at the ends are trimmed
            // and the search goes on.
            if (!forceTranslateEnable_)
                return source.Replace("\b", "", StringComparison.Ordinal);
            source = source.Trim('\b');
        }
        if (!translateEnable_)
        {
            TranslateConsoleText(source, out source);
            return source;
        }
        if (source.Contains('<'))
            source = UpperColor().Replace(source, static match => match.Value.ToLowerInvariant());
        if (source.Contains('\t'))
            return TranslateTabbed(source, tabCheck);

        var result = _translateText(source);
        if (result != source)
            return result;
        // Second try with line breaks as tags. WithBreakTags returns the same instance when there
        // is no line feed, so the reference test saves a repeated search. If both tries miss, the
        // source keeps its real line breaks.
        var broken = WithBreakTags(source);
        if (ReferenceEquals(broken, source))
            return source;
        result = _translateText(broken);
        return result != broken ? result : source;
    }

    /// <summary>
    /// Looks the text up whole before its cells, so a row for the whole outranks its parts:
    /// "HP\tMP" is sought as "HP¥tMP", then as "HP" and "MP". With tabCheck off the cells are not
    /// tried.
    /// </summary>
    static string TranslateTabbed(string source, bool tabCheck)
    {
        var whole = source.Replace("\t", "¥t", StringComparison.Ordinal);
        var result = _translateText(whole);
        if (result != whole)
            return result.Replace("¥t", "\t", StringComparison.Ordinal);
        var broken = whole.Replace("\n", "<br>", StringComparison.Ordinal);
        result = _translateText(broken);
        if (result != broken)
            return result.Replace("¥t", "\t", StringComparison.Ordinal);
        if (!tabCheck)
            return source;
        return string.Join('\t', Array.ConvertAll(StringUtil.Split(source, "\t", true, false, false), _translateText));
    }

    static string WithBreakTags(string text)
        => text.Contains('\n') ? text.Replace("\r\n", "<br>", StringComparison.Ordinal).Replace("\n", "<br>", StringComparison.Ordinal) : text;

    /// <summary>Looks the text up, then without its last closing tag, then without the last two …; the tags are put back.</summary>
    static string _translateText(string text)
    {
        var result = _translateText2(text);
        if (result != text)
            return result;

        var shorter = text;
        // "Go</b></co>" is tried as "Go</b>" and then as "Go". The tail is cut from the original
        // text by length, so after two cuts both tags return in their order.
        while (shorter.EndsWith('>') && ClosingTag().Match(shorter) is { Success: true } tag)
        {
            shorter = shorter[..tag.Index];
            result = _translateText2(shorter);
            if (result != shorter)
                return string.Concat(result, text.AsSpan(shorter.Length));
        }
        return text;
    }

    /// <summary>
    /// The leading alignment is set aside for the search and put back in front. One in the game's
    /// row is dropped, so the source's tag decides. The priority is game table, built-in table
    /// unless the language is Japanese, then soft labels; the force patterns apply to that last
    /// case alone.
    /// </summary>
    static string _translateText2(string text)
    {
        var align = CutAlignment(ref text);

        if (FindRow(textTable_, text) is { Length: > 1 } row)
            return align + Worded(WithoutAlignment(row[1]));

        if (Get() != JAPANESE && FindRow(GetBuiltInTextTable(), text) is { } builtIn)
            return align + Worded(builtIn[BuiltInColumn(builtIn)]);

        var label = Worded(TranslateSoftLabel(text));
        if (forceTranslateEnable_ && forceTranslateTable_ != null)
            label = ForceTranslate(label, forceTranslateTable_);
        return align + label;
    }

    static string ForceTranslate(string text, (Regex Pattern, string Replacement)[] table)
    {
        foreach (var (pattern, replacement) in table)
        {
            if (!pattern.IsMatch(text))
                continue;
            // The replacement is itself translated. With the flag off, _translateText2 does not
            // enter this method again and recurse; finally turns it back on even if the lookup
            // throws.
            forceTranslateEnable_ = false;
            try
            {
                text = pattern.Replace(text, _translateText2(replacement));
            }
            finally
            {
                forceTranslateEnable_ = true;
            }
        }
        return text;
    }

    /// <summary>
    /// The table is indexed by text length: a text of five characters is compared with the rows in
    /// table[5] alone. A length beyond the table or without rows is a miss.
    /// </summary>
    static string[]? FindRow(string[][]?[]? table, string text)
    {
        if (table == null || text.Length >= table.Length || table[text.Length] is not { } bucket)
            return null;
        foreach (var row in bucket)
            if (row[0] == text)
                return row;
        return null;
    }

    /// <summary>
    /// A loaded pack's translation stands in the third column. Otherwise the language number is the
    /// column, or 1 if the row is too short: language 3 in a row of two columns gives 1.
    /// </summary>
    static int BuiltInColumn(string[] row)
    {
        if (langPackRecords_ != null && row.Length >= 3)
            return 2;
        var language = Get();
        return row.Length > language ? language : 1;
    }

    static string Worded(string text)
    {
        TranslateConsoleText(text, out text);
        return text;
    }

    /// <summary>
    /// Without a closing '&gt;' IndexOf gives -1, end becomes 0 and the text stays whole.
    /// </summary>
    static string CutAlignment(ref string text)
    {
        if (!text.StartsWith(AlignTag, StringComparison.Ordinal))
            return "";
        var end = text.IndexOf('>') + 1;
        var align = text[..end];
        text = text[end..];
        return align;
    }

    static string WithoutAlignment(string text)
    {
        CutAlignment(ref text);
        return text;
    }

    /// <summary>The shown form of a soft key's or button's label.</summary>
    [return: NotNullIfNotNull(nameof(label))]
    public static string? TranslateSoftLabel(string? label)
    {
        if (string.IsNullOrEmpty(label) || !translateEnable_)
            return label;
        if (FindLabel(softlabelTable_, label) is { Length: > 1 } own)
            return own[1];
        // Japanese stops here: the table above applies to it, the multi-language and built-in
        // tables below do not.
        if (Get() == JAPANESE)
            return label;
        if (langPackRecords_ != null && TranslateBuiltInMultiLangText(label, out var builtIn))
            return Worded(builtIn);
        return FindLabel(BUILTIN_SOFTLABEL_TABLE, label) is { } row ? row[BuiltInColumn(row)] : label;
    }

    static string[]? FindLabel(string[][]? table, string label)
    {
        if (table != null)
            foreach (var row in table)
                if (row.Length > 0 && row[0] == label)
                    return row;
        return null;
    }

    public static bool TranslateBuiltInMultiLangText(string text, out string to)
    {
        // The table serves one language code and is rebuilt when the current code differs.
        if (builtInMultiLangCode_ != null && builtInMultiLangCode_ != GetLanguageCode())
            MakeBuiltInMultiLangTable();
        if (builtInMultiLangTable_ is { Count: > 0 } table
            && (table.TryGetValue(text, out var found) || table.TryGetValue(WithBreakTags(text), out found)))
        {
            to = found;
            return true;
        }
        to = text;
        return false;
    }

    /// <summary>Other words for the same text while the buttons of a controller are shown.</summary>
    public static bool TranslateConsoleText(string text, out string to)
    {
        // Set first, so that a miss hands the text back; callers that ignore the returned flag
        // rely on this. text is passed by value, so one variable may serve as both arguments.
        to = text;
        if (consoleTextTable_ is not { Count: > 0 } table || !Joystick.IsShown)
            return false;

        var align = "";
        var key = text;
        if (text.StartsWith(AlignTag, StringComparison.Ordinal) && text.Contains('>'))
        {
            // The first tag is kept for the result, while the key loses its alignment tags
            // throughout, closing ones included.
            align = text[..(text.IndexOf('>') + 1)];
            key = AlignTags().Replace(text, "");
        }
        var broken = WithBreakTags(key);
        if (!table.TryGetValue(key, out var found) && !table.TryGetValue(key.TrimEnd('\r'), out found)
            && !table.TryGetValue(broken, out found) && !table.TryGetValue(broken.TrimEnd('\r'), out found))
        {
            return false;
        }
        to = align + found;
        return true;
    }

    [GeneratedRegex("<co=[0-9A-Z]+>")]
    private static partial Regex UpperColor();

    [GeneratedRegex("</[a-z]+>$")]
    private static partial Regex ClosingTag();

    [GeneratedRegex("(<po=[a-z]+>|</po>)")]
    private static partial Regex AlignTags();
}
