namespace Town;

/// <summary>A button's label taken apart: its icons go to the left, its words to the right.</summary>
sealed class ButtonLabel
{
    const int Remembered = 256;

    static readonly Dictionary<string, ButtonLabel> known_ = [];

    /// <summary>All tags in their order; empty when there are none.</summary>
    public readonly string Tags;

    public readonly string Words;

    ButtonLabel(string label)
    {
        var (tags, words) = ("", "");
        int at = 0;
        for (int open = label.IndexOf('<'); open >= 0; open = label.IndexOf('<', at))
        {
            int close = label.IndexOf('>', open);
            if (close < 0)
                break;
            words += label[at..open];
            at = close + 1;
            tags += label[open..at];
        }
        (Tags, Words) = (tags, words + label[at..]);
    }

    /// <summary>Labels are drawn in each frame, and only taken apart in their first.</summary>
    public static ButtonLabel Of(string label)
    {
        if (known_.TryGetValue(label, out var known))
            return known;
        if (known_.Count == Remembered)
            known_.Clear();
        return known_[label] = new(label);
    }
}
