namespace Town;

// The covers: strips, bands and growing squares.
public sealed partial class TransitionForm
{
    const int StripWidth = 10, BandSize = 5;
    const int LargeCell = 30, MiddleCell = 20, SmallCell = 5;

    int Half => maxFrame_ / 2;

    public override void Draw(Graphics g)
    {
        // Before its first step, maybe held up by a talk above it, nothing is covered: a wide screen's edge would be dark already.
        if (frame_ == 0)
            return;
        g.PushOrigin();
        g.BeginGLRender(true);
        g.SetOrigin(0, 0);
        int width = view_.GetGameWidth(), height = view_.GetGameHeight();
        switch (type)
        {
            case TransitionSystem.TRANSITION_CURTAIN:
                DrawStrips(g, width, height, StripWidth);
                break;
            case TransitionSystem.TRANSITION_FALL when uncovering_:
                DrawStrips(g, width, height, BandSize);
                break;
            case TransitionSystem.TRANSITION_FALL:
                for (int y = 0; y < height; y += BandSize)
                    Fill(g, 0, y, width, BandSize, Graph.Easing(0, 255, Half, height - y + 30 - 10 * Half + 10 * frame_, 0));
                break;
            case TransitionSystem.TRANSITION_DIAGONAL:
                DrawSquares(g, width, height, LargeCell, uncovering_);
                break;
            case TransitionSystem.TRANSITION_DIAGONAL_R:
                DrawSquares(g, width, height, MiddleCell, !uncovering_);
                break;
            case TransitionSystem.TRANSITION_CIRCLE when uncovering_:
                Fill(g, 0, 0, width + 1, height + 1, Graph.Easing(255, 0, Half, frame_ - Half, -100));
                break;
            case TransitionSystem.TRANSITION_CIRCLE:
                CloseFromEdges(g, width, height);
                break;
        }
        g.PopOrigin();
        g.EndGLRender(false);
    }

    void Fill(Graphics g, int x, int y, int width, int height, int opacity)
    {
        if (opacity <= 0)
            return;
        if (opacity < 255)
            g.SetRenderMode(Graphics.OP_ADD, opacity, 255 - opacity);
        g.FillRect(x, y, width, height, baseColor);
        g.SetRenderMode();
    }

    /// <summary>The outer strips come first and go last.</summary>
    void DrawStrips(Graphics g, int width, int height, int strip)
    {
        int centre = (width + 1) / 2;
        int way = 10 * (uncovering_ ? frame_ - Half : Half - frame_) - 90;
        int x = uncovering_ ? -((strip - width % strip) % strip) : 0;
        for (; x < width; x += strip)
            Fill(g, x, 0, strip, height, Graph.Easing(0, 255, Half, Math.Abs(centre - x) - way, 0));
    }

    /// <summary>Squares grow from a lower corner to the opposite one; then they shrink, beginning at the upper corner.</summary>
    /// <param name="fromRight">The columns are counted from the right edge.</param>
    void DrawSquares(Graphics g, int width, int height, int cell, bool fromRight)
    {
        int columns = width / cell + 2, rows = height / cell + 2;
        for (int i = 0; i < columns; i++)
            for (int j = 0; j < rows; j++)
            {
                int age = 3 * (frame_ - (uncovering_ ? Half : 0) - 2 - i - j);
                int side = Math.Clamp(uncovering_ ? cell - age : age, 0, cell);
                if (side > 0)
                    Fill(g, fromRight ? width - cell * i : cell * i, uncovering_ ? cell * j : height - cell * j, side, side, side * 100 / cell * 255 / 100);
            }
    }

    void CloseFromEdges(Graphics g, int width, int height)
    {
        int columns = width / SmallCell, rows = height / SmallCell;
        for (int c = 1; SmallCell * (c - 1) < width; c++)
            for (int r = 1; SmallCell * (r - 1) < height; r++)
            {
                int fromSide = c > (columns + 1) / 2 ? columns + 1 - c : c, fromTop = r > (rows + 1) / 2 ? rows + 1 - r : r;
                int side = Math.Clamp(frame_ > fromTop ? frame_ - fromTop : frame_ - fromSide, 0, SmallCell);
                if (side > 0)
                    Fill(g, SmallCell * (c - 1), SmallCell * (r - 1), side, side, side * 100 / SmallCell * 255 / 100);
            }
    }
}
