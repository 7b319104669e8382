namespace Town;

/// <summary>
/// The place of one entrant in the hall, with the points that the performance brings. They are thrown from the podium, bounce on the floor, rest,
/// and fly up to the score board, where they count.
/// </summary>
sealed class Podium
{
    readonly Queue<int> waiting_;
    readonly List<ThrownPoints> points_ = [];
    readonly List<(int X, int Y, int Frame)> sparkles_ = [];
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
    public bool IsStill => !HasMore && points_.Count == 0 && sparkles_.Count == 0;

    /// <summary>More than a third has reached the board: the rest is kept for the announcement.</summary>
    public bool IsSecret => waiting_.Count + points_.Count < marks_ / 2;

    public IReadOnlyList<ThrownPoints> Points => points_;

    /// <summary>Place and frame of each sparkle at the board.</summary>
    public IReadOnlyList<(int X, int Y, int Frame)> Sparkles => sparkles_;

    public void Throw() => points_.Add(new(X + 2 + Lib.Random(5), Y + 6 + Lib.Random(5), Lib.Random(10) - 5, -Lib.Random(10) - 5, waiting_.Dequeue()));

    /// <summary>One step of all that moves.</summary>
    /// <returns>Whether points have reached the board.</returns>
    public bool Step(int sparkleFrames)
    {
        bool counts = false;
        for (int i = 0; i < points_.Count; i++)
        {
            var points = points_[i];
            if (!points.Step(X + 4, Y - 20))
                continue;
            sparkles_.Add((points.X, points.Y, 0));
            collected_ += points.Value;
            marks_++;
            points_.RemoveAt(i--);
            counts = true;
        }
        if (Shown < collected_)
            Shown += (collected_ - Shown) / 5 + 1;
        for (int i = 0; i < sparkles_.Count; i++)
        {
            sparkles_[i] = sparkles_[i] with { Frame = sparkles_[i].Frame + 1 };
            if (sparkles_[i].Frame >= sparkleFrames)
                sparkles_.RemoveAt(i--);
        }
        return counts;
    }

    public void ShowAll() => Shown = collected_;
}
