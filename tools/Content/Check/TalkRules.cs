using System.Text.RegularExpressions;

namespace ContentBuilder.Check;

/// <summary>
/// A page of a Japanese talk fits its window, and keeps its marks: a comma or full stop that no longer fits into its line is left out.
/// Fine screens have room for sixteen letters in a line, coarse ones for fifteen.
/// </summary>
public sealed partial class TalkRules(TableRows tables, Mistakes mistakes)
{
    const int Lines = 4;
    const string Marks = "、。";

    static readonly float[] widths_ = [15, 15.5f, 16];

    public void Check()
    {
        foreach (var row in tables["Talk"])
            foreach (string page in row.Texts("text"))
            {
                // Nobody knows how long a name will be.
                if (page.Contains("<0>", StringComparison.Ordinal))
                    continue;
                string text = Markup().Replace(page.Replace("<br>", "\n", StringComparison.Ordinal), "");
                if (Array.Exists(widths_, width => !Fits(text, width)))
                    mistakes.Add(row, $"\"{page}\" loses a mark or a line; break it with <br>");
            }
    }

    static bool Fits(string text, float width)
    {
        int lines = 1;
        float x = 0;
        foreach (char letter in text)
        {
            float advance = letter is < '\u0080' or (>= '\uFF61' and <= '\uFF9F') ? 0.5f : 1;
            if (letter == '\n' || x + advance > width)
            {
                if (Marks.Contains(letter))
                    return false;
                lines++;
                x = 0;
            }
            if (letter != '\n')
                x += advance;
        }
        return lines <= Lines;
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();
}
