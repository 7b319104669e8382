namespace Desktop;

/// <summary>Few fonts have the narrow katakana that short labels are written in: their wide forms say the same.</summary>
static class HalfWidthKana
{
    const char First = '\uFF61', Last = '\uFF9F', Voiced = '\uFF9E', HalfVoiced = '\uFF9F';
    const string Wide = "。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン゛゜";
    const string TakesVoiced = "カキクケコサシスセソタチツテトハヒフヘホ";

    public static bool IsIn(ReadOnlySpan<char> text) => text.ContainsAnyInRange(First, Last);

    public static string Widen(ReadOnlySpan<char> text)
    {
        var wide = new char[text.Length];
        int length = 0;
        foreach (char c in text)
        {
            char before = length > 0 ? wide[length - 1] : '\0';
            if (c == Voiced && before == 'ウ')
                wide[length - 1] = 'ヴ';
            else if (c == Voiced && TakesVoiced.Contains(before))
                wide[length - 1]++;
            else if (c == HalfVoiced && before is >= 'ハ' and <= 'ホ' && TakesVoiced.Contains(before))
                wide[length - 1] += (char)2;
            else
                wide[length++] = c is >= First and <= Last ? Wide[c - First] : c;
        }
        return new(wide, 0, length);
    }
}
