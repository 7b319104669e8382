/*
 * Turns a line into a filled quad around its two ends and, inside a line graph, closes the wedge
 * at a bend. DrawLine works out the edges, has DrawPolygon fill them, then stores them so that the
 * next call's DrawJoint can look for where old and new edges cross. BeginLineGraph and
 * EndLineGraph both forget the stored line, so separate graphs are not joined.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    /// <summary>The last line: its ends, then those of its right edge and of its left edge.</summary>
    readonly Vector2[] lastLinePoints_ = new Vector2[6];

    bool hasLastLine_;
    bool beginLineGraph_;

    public void DrawLine(float x1, float y1, float x2, float y2, float lineWidth)
    {
        // Both ends are covered: (2, 5) to (6, 5) fills 5 by 1. Inside a line graph a straight
        // line takes the long way too, since only that stores the edges for the next joint.
        if (lineWidth == 1 && !beginLineGraph_ && (x1 == x2 || y1 == y2))
        {
            FillRect(x1, y1, x2 - x1 + 1, y2 - y1 + 1);
            return;
        }
        Vector2 from = new(x1, y1), to = new(x2, y2);
        BeginRenderMatrix(ref x1, ref y1);
        try
        {
            UpdateGLClip();
            // If BeginRenderMatrix moved the start into the matrix, x1 and y1 are now 0 and this
            // is -from, otherwise zero. The stored points leave it out, so they stay comparable
            // between calls.
            var fold = new Vector2(x1, y1) - from;
            var direction = to - from;
            float length = direction.Length();
            // A line of almost no length gets a zero normal instead of a division by zero, and its
            // quad collapses to nothing.
            var normal = length > 0.00001f ? new Vector2(direction.Y, -direction.X) / length : default;
            int half = Numeric.ToInt(lineWidth * 0.5f);
            // The left side takes whatever rounding left over, so both sides add up to lineWidth.
            Vector2 right = -normal * half, left = normal * (lineWidth - half);

            DrawPolygon("* DrawLine", [from + right, to + right, to + left, from + left], fold, quadIndices_);
            // Has to come before the stored points are overwritten below. The new start must equal
            // the old end exactly.
            if (beginLineGraph_ && hasLastLine_ && IsRenderGUIMode() && lastLinePoints_[1] == from)
                DrawJoint(from, to, right, left, fold);
            hasLastLine_ = true;
            (lastLinePoints_[0], lastLinePoints_[1]) = (from, to);
            (lastLinePoints_[2], lastLinePoints_[3]) = (from + right, to + right);
            (lastLinePoints_[4], lastLinePoints_[5]) = (from + left, to + left);
            CountShape();
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    public void DrawLine(float x1, float y1, float x2, float y2, float lineWidth, int color)
    {
        int saved = color_;
        SetColor(color);
        DrawLine(x1, y1, x2, y2, lineWidth);
        SetColor(saved);
    }

    /// <summary>Lines that go on where the last one ended are joined.</summary>
    public void BeginLineGraph()
    {
        hasLastLine_ = false;
        beginLineGraph_ = true;
    }

    public void EndLineGraph()
    {
        hasLastLine_ = false;
        beginLineGraph_ = false;
    }

    /// <summary>Fills the gap at the outer side of a bend.</summary>
    void DrawJoint(Vector2 from, Vector2 to, Vector2 right, Vector2 left, Vector2 fold)
    {
        // The edges that cross are on the inner side of the bend, so the triangle runs from there
        // to the two outer corners. Parallel lines have no crossing and get no joint.
        if (FindCrossing(from + right, to + right, lastLinePoints_[2], lastLinePoints_[3]) is { } inner)
            DrawPolygon("* DrawLine", [inner, from + left, lastLinePoints_[5]], fold, triangleIndices_);
        else if (FindCrossing(from + left, to + left, lastLinePoints_[4], lastLinePoints_[5]) is { } other)
            DrawPolygon("* DrawLine", [other, from + right, lastLinePoints_[3]], fold, triangleIndices_);
    }

    void DrawPolygon(string name, ReadOnlySpan<Vector2> points, Vector2 fold, ReadOnlySpan<int> triangles)
    {
        Span<Vector3> corners = stackalloc Vector3[points.Length];
        for (int i = 0; i < points.Length; i++)
            corners[i] = new(points[i] + fold, 0);
        GetTransPointGL(corners);
        DrawShape(name, corners, triangles, guiStyle_.TextColor);
    }

    static Vector2? FindCrossing(Vector2 a1, Vector2 a2, Vector2 b1, Vector2 b2)
    {
        Vector2 a = a2 - a1, b = b2 - b1, between = b1 - a1;
        float cross = (a.X * b.Y) - (a.Y * b.X);
        if (cross == 0)
            return null;
        // Shares of the way along each segment. For (0, 0)-(4, 0) and (2, -1)-(2, 3) cross is 16,
        // onA 0.5 and onB 0.25, which gives (2, 0).
        float onA = ((between.X * b.Y) - (between.Y * b.X)) / cross, onB = ((between.X * a.Y) - (between.Y * a.X)) / cross;
        return onA is >= 0 and <= 1 && onB is >= 0 and <= 1 ? a1 + (a * onA) : null;
    }
}
