/*
 * Walks through C# source letter by letter and collects its Japanese string literals with their
 * line numbers. Read runs Step at each position; Step hops over line comments and character
 * literals and hands a quote to ReadText, which decodes the literal through ReadLetter. A hole in
 * an interpolated text goes to SkipHole, which calls ReadText again for literals inside it. They
 * share the cursor at_ and leave it on the last letter consumed, because the loop in Read adds
 * one.
 */
using System.Text;

namespace ContentBuilder.Check;

/// <summary>The Japanese texts in a source file that a player may read: all but comments and what goes into a log or an error.</summary>
public sealed class SourceTexts
{
    /// <summary>
    /// Looked for between the last ; { or } and the opening quote, so a text in "throw new X(" is
    /// dropped.
    /// </summary>
    static readonly string[] unseen_ = ["Log.", "throw ", "Exception(", "ShowToast(", "GeneratedRegex("];

    readonly string source_;
    readonly List<(int Line, string Text)> texts_ = [];
    int at_;
    int statement_;

    SourceTexts(string source) => source_ = source;

    /// <summary>
    /// One kana or ideograph is enough; marks such as 、 or ー alone do not count.
    /// </summary>
    public static bool IsJapanese(string text)
    {
        foreach (char letter in text)
            if (letter is (>= 'ぁ' and <= 'ヺ') or (>= '一' and <= '鿿') or (>= 'ｦ' and <= 'ﾟ'))
                return true;
        return false;
    }

    public static List<(int Line, string Text)> Read(string source)
    {
        var reader = new SourceTexts(source);
        for (; reader.at_ < source.Length; reader.at_++)
            reader.Step();
        return reader.texts_;
    }

    bool Begins(string text) => string.CompareOrdinal(source_, at_, text, 0, text.Length) == 0;

    /// <summary>
    /// Without an end the result is the length of the source, which lets the loop in Read finish.
    /// </summary>
    int Find(string end, int from) => source_.IndexOf(end, from, StringComparison.Ordinal) is >= 0 and var found ? found : source_.Length;

    void Step()
    {
        switch (source_[at_])
        {
            case ';' or '{' or '}':
                statement_ = at_;
                break;
            case '/' when Begins("//"):
                at_ = Find("\n", at_);
                break;
            case '\'':
                // Skipped so that '"' opens no text. After a backslash the search starts one
                // letter later, or '\'' would end on its escaped quote.
                at_ = Find("'", at_ + (source_[at_ + 1] == '\\' ? 3 : 2));
                break;
            case '"':
                ReadText();
                break;
        }
    }

    /// <summary>Ends on the closing quote. What an interpolated text fills in is "{}" in it; the texts inside count for themselves.</summary>
    void ReadText()
    {
        int start = at_;
        var text = new StringBuilder();
        if (Begins("\"\"\""))
        {
            int last = Find("\"\"\"", at_ + 3);
            text.Append(source_, at_ + 3, last - at_ - 3);
            at_ = last + 2;
        }
        else
        {
            string marks = source_[Math.Max(0, at_ - 2)..at_];
            bool filled = marks.Contains('$'), plain = marks.Contains('@');
            // In a verbatim text a doubled quote is a letter, not the end; ReadLetter steps over
            // its second half.
            for (at_++; source_[at_] != '"' || (plain && Begins("\"\"")); at_++)
                ReadLetter(text, filled, plain);
        }
        string found = text.ToString();
        // Texts inside holes are added before the one around them, and the line is that of the
        // opening quote.
        if (IsJapanese(found) && !Array.Exists(unseen_, word => source_.AsSpan(statement_, start - statement_).Contains(word, StringComparison.Ordinal)))
            texts_.Add((source_.AsSpan(0, start).Count('\n') + 1, found));
    }

    void ReadLetter(StringBuilder text, bool filled, bool plain)
    {
        char letter = source_[at_];
        if (letter == '\\' && !plain)
        {
            text.Append(source_[++at_] switch { 'n' => '\n', 't' => '\t', 'r' => '\r', 'b' => '\b', var other => other });
        }
        else if ((filled && (Begins("{{") || Begins("}}"))) || (plain && letter == '"'))
        {
            text.Append(letter);
            at_++;
        }
        else if (filled && letter == '{')
        {
            text.Append("{}");
            SkipHole();
        }
        else
        {
            text.Append(letter);
        }
    }

    void SkipHole()
    {
        // Ends on the brace that closes the hole. ReadText consumes nested literals whole, so
        // braces in them do not change the depth.
        for (int depth = 1; depth > 0;)
        {
            char letter = source_[++at_];
            depth += letter switch { '{' => 1, '}' => -1, _ => 0 };
            if (letter == '"')
                ReadText();
        }
    }
}
