namespace Town;

/// <summary>
/// The place of one entrant in the hall, with the points that the performance brings. They are thrown from the podium, bounce on the floor, rest,
/// and fly up to the score board, where they count.
/// </summary>
sealed class Podium
{
    readonly Queue<int> waiting_;
    int collected_, marks_;

    public Podium(int x, int y, int score)
    {
        (X, Y) = (x, y);
        waiting_ = ContestMatch.Cut(score);
        marks_ = waiting_.Count;
    }

    public int X { get; }
    public int Y { get; }

    /// <summary>What the score board has counted up to.</summary>
    public int Shown { get; private set; }

    public bool HasMore => waiting_.Count > 0;
    public bool IsStill => !HasMore && Points.Count == 0 && Sparkles.Count == 0;

    /// <summary>More than a third has reached the board: the rest is kept for the announcement.</summary>
    public bool IsSecret => waiting_.Count + Points.Count < marks_ / 2;

    /// <summary>On their way to the board.</summary>
    public List<ThrownPoints> Points { get; } = [];

    /// <summary>Place and frame of each sparkle at the board.</summary>
    public List<(int X, int Y, int Frame)> Sparkles { get; } = [];

    public void Throw() => Points.Add(new(X + 2 + Lib.Random(5), Y + 6 + Lib.Random(5), Lib.Random(10) - 5, -Lib.Random(10) - 5, waiting_.Dequeue()));

    /// <summary>One step of all that moves.</summary>
    /// <returns>Whether points have reached the board.</returns>
    public bool Step(int sparkleFrames)
    {
        bool counts = false;
        for (int i = 0; i < Points.Count; i++)
        {
            var points = Points[i];
            if (!points.Step(X + 4, Y - 20))
                continue;
            Sparkles.Add((points.X, points.Y, 0));
            collected_ += points.Value;
            marks_++;
            Points.RemoveAt(i--);
            counts = true;
        }
        if (Shown < collected_)
            Shown += (collected_ - Shown) / 5 + 1;
        for (int i = 0; i < Sparkles.Count; i++)
        {
            Sparkles[i] = Sparkles[i] with { Frame = Sparkles[i].Frame + 1 };
            if (Sparkles[i].Frame >= sparkleFrames)
                Sparkles.RemoveAt(i--);
        }
        return counts;
    }

    public void ShowAll() => Shown = collected_;
}
