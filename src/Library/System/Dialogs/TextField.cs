using System.Text;

namespace VeltaLibrary;

/// <summary>A line of text that the player edits: typed, composed by an input method or pasted.</summary>
sealed class TextField
{
    const long FirstRepeat = 400;
    const long NextRepeat = 40;

    /// <summary>Whether a text is short enough.</summary>
    Predicate<string>? fits_;

    HostKey repeatKey_;
    long repeatTime_;

    public string Text { get; private set; } = "";

    /// <summary>Characters in front of the place where new text goes.</summary>
    public int Caret { get; private set; }

    /// <summary>All of the text is marked: what comes next takes its place.</summary>
    public bool IsMarked { get; private set; }

    /// <summary>What the input method is still working on; it stands at the caret.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>The input method has ended its work in this frame.</summary>
    public bool HasJustComposed { get; private set; }

    public void Start(string text, Predicate<string>? fits)
    {
        fits_ = fits;
        Composition = "";
        HasJustComposed = false;
        repeatKey_ = HostKey.None;
        Replace(text);
        IsMarked = Text.Length > 0;
    }

    public void Replace(string text)
    {
        Clear();
        Insert(text);
    }

    /// <summary>Takes over what this frame brought.</summary>
    public void Update(bool isFocused)
    {
        var input = GameHost.Current.Input;
        bool wasComposing = Composition.Length > 0;
        Composition = input.Composition;
        HasJustComposed = wasComposing && Composition.Length == 0;
        if (!isFocused)
            return;
        if (Composition.Length > 0)
            ClearMarked();
        Insert(input.TypedText);
        if (wasComposing || Composition.Length > 0)
            return;
        bool isControl = input.GetKey(HostKey.LeftControl) || input.GetKey(HostKey.RightControl);
        if (isControl && input.GetKeyDown(HostKey.V))
            Insert(input.Clipboard);
        if (isControl && input.GetKeyDown(HostKey.C))
            input.Clipboard = Text;
        if (isControl && input.GetKeyDown(HostKey.A))
            IsMarked = Text.Length > 0;
        if (IsPressed(input, HostKey.Backspace) && !ClearMarked())
            Remove(Back(Caret), Caret);
        if (IsPressed(input, HostKey.Delete) && !ClearMarked())
            Remove(Caret, Forth(Caret));
        if (IsPressed(input, HostKey.LeftArrow))
            MoveTo(Back(Caret));
        if (IsPressed(input, HostKey.RightArrow))
            MoveTo(Forth(Caret));
        if (input.GetKeyDown(HostKey.Home))
            MoveTo(0);
        if (input.GetKeyDown(HostKey.End))
            MoveTo(Text.Length);
    }

    /// <summary>The marks go, the text stays.</summary>
    public void Unmark() => IsMarked = false;

    void MoveTo(int place) => (Caret, IsMarked) = (place, false);

    void Clear() => (Text, Caret, IsMarked) = ("", 0, false);

    /// <returns>Whether there was something marked.</returns>
    bool ClearMarked()
    {
        if (!IsMarked)
            return false;
        Clear();
        return true;
    }

    /// <summary>Inserts at the caret what there is room for. One line takes no line breaks.</summary>
    void Insert(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (Rune.IsControl(rune))
                continue;
            ClearMarked();
            string longer = Text.Insert(Caret, rune.ToString());
            if (fits_?.Invoke(longer) == false)
                return;
            Text = longer;
            Caret += rune.Utf16SequenceLength;
        }
    }

    void Remove(int start, int end)
    {
        Text = Text.Remove(start, end - start);
        Caret = start;
    }

    int Back(int at) => at - (at > 1 && char.IsSurrogatePair(Text, at - 2) ? 2 : Math.Min(at, 1));
    int Forth(int at) => at + (at + 1 < Text.Length && char.IsSurrogatePair(Text, at) ? 2 : Math.Min(Text.Length - at, 1));

    /// <summary>In the frame of the press, and again and again while the key is held.</summary>
    bool IsPressed(IInputDevice input, HostKey key)
    {
        long now = JSystem.CurrentTimeMillis();
        if (input.GetKeyDown(key))
        {
            (repeatKey_, repeatTime_) = (key, now + FirstRepeat);
            return true;
        }
        if (repeatKey_ != key || !input.GetKey(key) || now < repeatTime_)
            return false;
        repeatTime_ = now + NextRepeat;
        return true;
    }
}
