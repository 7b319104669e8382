/*
 * Draws filled sectors and outlines of ellipses as triangles. GetArc first brings the angles into
 * rising order; then points and triangles are gathered in shared arrays, and DrawArcPoints
 * transforms and draws them. A sector is a fan around its centre, an outline a band between two
 * radii. BeginRenderMatrix and EndRenderMatrix bracket the work, with the latter in a finally
 * block so that an exception can't leave the bracket open.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    /// <summary>
    /// Shared by all arcs and kept at their largest size. Just the first entries, as counted by the
    /// method at work, are valid, so one arc has to be drawn before the next is gathered.
    /// </summary>
    static Vector3[] arcPoints_ = new Vector3[64];
    static int[] arcIndices_ = new int[192];

    /// <summary>A sector of an ellipse. 0 degrees point right; angles grow against the clock.</summary>
    public void FillArc(float x, float y, float width, float height, float startAngle, float arcAngle)
    {
        const int step = 8;
        BeginRenderMatrix(ref x, ref y);
        try
        {
            UpdateGLClip();
            var (angle, end) = GetArc(startAngle, arcAngle);
            float rx = width / 2, ry = height / 2, cx = x + rx, cy = y + ry;
            int points = 0, indices = 0;
            // Point 0 is the centre, which each triangle of the fan refers to.
            AddArcPoint(ref points, cx, cy, 0, 0, 0);
            AddArcPoint(ref points, cx, cy, rx, ry, angle);
            // Inner stops are multiples of 8 degrees; the sector's own start and end are added
            // exactly, by the point above and by Math.Min below.
            float next = (step * Numeric.ToInt((angle + step) / step)) + step;
            if (next < angle)
                next += step;
            for (; angle < end; next += step)
            {
                angle = Math.Min(next, end);
                AddArcPoint(ref points, cx, cy, rx, ry, angle);
                AddArcTriangle(ref indices, 0, points - 2, points - 1);
            }
            DrawArcPoints("* FillArc", points, indices);
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    public void FillArc(float x, float y, float width, float height, float startAngle, float arcAngle, int color)
    {
        int saved = color_;
        SetColor(color);
        FillArc(x, y, width, height, startAngle, arcAngle);
        SetColor(saved);
    }

    /// <summary>The outline of a part of an ellipse, which grows inwards with the line's width.</summary>
    public void DrawArc(float x, float y, float width, float height, float startAngle, float arcAngle, float lineWidth)
    {
        BeginRenderMatrix(ref x, ref y);
        try
        {
            UpdateGLClip();
            var (angle, end) = GetArc(startAngle, arcAngle);
            float rx = width / 2, ry = height / 2, cx = x + rx, cy = y + ry, inner = lineWidth, outer = 0;
            if (lineWidth == 0 && IsRenderGUIMode())
                (inner, outer) = (0.5f, 0.5f);   // the thinnest line that shows
            // Larger ellipses get finer steps: at 100 by 100 the divisor is (400 / 50 + 1) * 8 + 8
            // = 80, which makes 4.5 degrees.
            float step = 360f / Numeric.ToInt((((width + height) * 2 / 50 + 1) * 8) + 8);
            int points = 0, indices = 0;
            AddArcPoint(ref points, cx, cy, rx - inner, ry - inner, angle);
            AddArcPoint(ref points, cx, cy, rx + outer, ry + outer, angle);
            float next = step * (Numeric.ToInt((angle + step) / step) + 1);
            if (next < angle)
                next += step;
            for (; angle < end; next += step)
            {
                angle = Math.Min(next, end);
                AddArcPoint(ref points, cx, cy, rx - inner, ry - inner, angle);
                AddArcPoint(ref points, cx, cy, rx + outer, ry + outer, angle);
                // The last four points are old inner, old outer, new inner and new outer; these
                // two triangles fill the piece between them.
                AddArcTriangle(ref indices, points - 4, points - 3, points - 1);
                AddArcTriangle(ref indices, points - 4, points - 1, points - 2);
            }
            DrawArcPoints("* DrawArc", points, indices);
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    public void DrawArc2(float x, float y, float width, float height, float startAngle, float arcAngle) =>
        DrawArc(x, y, width - 1, height - 1, startAngle, arcAngle, 1);

    static (float Start, float End) GetArc(float startAngle, float arcAngle)
    {
        // Turns a backward sweep into a forward one over the same part: 90 with -120 gives -30 to
        // 90. The start may thus be negative, but the end doesn't lie before it. More than a full
        // turn is cut to 360 degrees.
        float sweep = Math.Clamp(arcAngle, -360, 360), start = startAngle % 360;
        if (start < 0)
            start += 360;
        if (sweep < 0)
            start += sweep;
        return (start, start + Math.Abs(sweep));
    }

    static void AddArcPoint(ref int count, float cx, float cy, float rx, float ry, float angle)
    {
        if (count == arcPoints_.Length)
            Array.Resize(ref arcPoints_, count * 2);
        // The sine is subtracted because y grows downwards, which makes angles run against the
        // clock.
        arcPoints_[count++] = new(cx + (rx * FastMath.Cos(angle)), cy - (ry * FastMath.Sin(angle)), 0);
    }

    static void AddArcTriangle(ref int count, int a, int b, int c)
    {
        if (count + 3 > arcIndices_.Length)
            Array.Resize(ref arcIndices_, arcIndices_.Length * 2);
        arcIndices_[count++] = a;
        arcIndices_[count++] = b;
        arcIndices_[count++] = c;
    }

    void DrawArcPoints(string name, int points, int indices)
    {
        // Transforms the shared points in place, so it must run once per arc. A sweep of 0 leaves
        // no triangles and draws nothing, yet is still counted.
        GetTransPointGL(arcPoints_.AsSpan(0, points));
        if (indices > 0)
            DrawShape(name, arcPoints_.AsSpan(0, points), arcIndices_.AsSpan(0, indices), guiStyle_.TextColor);
        CountShape();
    }
}
