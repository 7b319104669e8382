namespace Town;

/// <summary>Hearts that rise from people in love, one after the other.</summary>
/// <param name="rate">One frame in so many begins a heart.</param>
/// <param name="top">Where a heart is gone.</param>
sealed class Hearts(int count, int rate, int top, int left, int width, int bottom, int height)
{
    readonly Heart[] hearts_ = [.. Enumerable.Range(0, count).Select(static _ => new Heart())];

    sealed class Heart
    {
        public bool IsAlive;
        public float X, Y;
        public int Phase;
    }

    public void Step()
    {
        foreach (var heart in hearts_)
        {
            if (heart.IsAlive)
            {
                heart.X += 2 * MathF.Sin(++heart.Phase * 0.125f);
                heart.IsAlive = --heart.Y >= top;
            }
            else if (Lib.Random(rate) == 0)
            {
                heart.IsAlive = true;
                (heart.X, heart.Y, heart.Phase) = (left + Lib.Random(width), bottom + Lib.Random(height), Lib.Random(360));
                return;
            }
        }
    }

    /// <param name="isMoving">Whether the picture is one that moves.</param>
    public void Draw(Graphics g, int res, int seb, bool isMoving)
    {
        foreach (var heart in hearts_)
            if (heart.IsAlive)
                AppData.GetInstance().DrawSeb(g, (int)heart.X, (int)heart.Y, res, seb, isMoving ? heart.Phase : 0, -1, -1);
    }
}
