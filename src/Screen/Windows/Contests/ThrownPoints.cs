namespace Town;

/// <summary>Points on their way from a podium to its score board.</summary>
sealed class ThrownPoints(int x, int y, int speedX, int speedY, int value)
{
    enum Way { Flies, Rests, Rises }

    const int RightEdge = 240, Floor = 174, HeightPerSize = 6;
    const int StepFrames = 10, PointsPerSize = 150, Largest = 4;

    Way way_;
    int frame_, fromX_, fromY_;

    public int X => x;
    public int Y => y;
    public int Value => value;

    /// <summary>1 to 4.</summary>
    public int Size { get; } = Math.Clamp(value / PointsPerSize, 1, Largest);

    /// <returns>Whether the score board, which is at the given place, has them.</returns>
    public bool Step(int boardX, int boardY)
    {
        switch (way_)
        {
            case Way.Flies:
                Fly();
                return false;
            case Way.Rests:
                if (++frame_ > StepFrames)
                    (way_, frame_, fromX_, fromY_) = (Way.Rises, 0, x, y);
                return false;
            default:
                x = Graph.Easing(fromX_, boardX, StepFrames, frame_, -100);
                y = Graph.Easing(fromY_, boardY, StepFrames, frame_, 100);
                return ++frame_ >= StepFrames;
        }
    }

    void Fly()
    {
        speedY++;
        x += speedX;
        y += speedY;
        if (x is < 0 or > RightEdge)
        {
            x = Math.Clamp(x, 0, RightEdge);
            speedX = -speedX;
        }
        if (y <= Floor - HeightPerSize * Size)
            return;
        speedY = -(speedY / 3);
        if (speedY == 0)
            way_ = Way.Rests;
    }
}
