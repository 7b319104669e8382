namespace Town;

/// <summary>A click that wants to see the last letters of a text comes when they are there already: so soon it doesn't turn the page.</summary>
struct LateClick
{
    const int Frames = 8;

    int left_;

    /// <summary>Whether a click now still means the letters.</summary>
    public readonly bool IsLate => left_ > 0;

    /// <summary>Once a frame, after the text has written on.</summary>
    public void Update(bool isWritten) => left_ = isWritten ? Math.Max(0, left_ - 1) : Frames;

    /// <summary>The player has had the rest written.</summary>
    public void Forget() => left_ = 0;
}
