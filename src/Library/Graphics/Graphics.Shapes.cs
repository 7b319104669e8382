/*
 * Draws filled and outlined shapes in one colour, and writes areas into the clip. A usual shape
 * begins the render matrix, updates the clip, turns its corners into target coordinates and hands
 * them to DrawShape, which adds them once for each render pass; the matrix is ended in a finally
 * block. The overloads with a colour go through the current colour and set it back afterwards. The
 * vertex buffers are static and shared between shapes.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    static readonly Vector3[] FillRect_Vertices = new Vector3[4];
    /// <summary>
    /// Corners 0 to 3 are the outer rectangle and 4 to 7 the inner one, so each outer corner n
    /// faces n + 4.
    /// </summary>
    static readonly Vector3[] DrawRect_Vertices = new Vector3[8];
    /// <summary>
    /// Two triangles for each side, between an outer edge and the inner edge that faces it; the
    /// middle stays open.
    /// </summary>
    static readonly int[] frameIndices_ = [0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7];
    static readonly int[] triangleIndices_ = [0, 1, 2];

    public bool beginFill_;
    int beginFillCount_;

    public void FillRect(float x, float y, float width, float height)
    {
        BeginRenderMatrix(ref x, ref y);
        try
        {
            UpdateGLClip();
            // The colour is read from guiStyle_.TextColor and not from color_, so the current
            // colour has to be set before the call.
            DrawShape("* FillRect", GetTransRectGL(x, y, width, height, FillRect_Vertices, true, null), quadIndices_, guiStyle_.TextColor);
            CountShape();
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    public void FillRect(float x, float y, float width, float height, int color)
    {
        int saved = color_;
        SetColor(color);
        FillRect(x, y, width, height);
        SetColor(saved);
    }

    public void FillRectPoint(float left, float top, float right, float bottom) => FillRect(left, top, right - left, bottom - top);
    public void FillRectPoint(float left, float top, float right, float bottom, int color) => FillRect(left, top, right - left, bottom - top, color);
    public void ClearRect(float x, float y, float width, float height) => FillRect(x, y, width, height, canvas_.background_);

    /// <summary>Writes an area of the target's pixels into the clip.</summary>
    public void FillClipRect(float x, float y, float width, float height) =>
        DrawShape("* FillClipRect", GetTransRectGL(x, y, width, height, FillRect_Vertices, false, null), quadIndices_, Vector4.One);

    /// <summary>An outline around width + 1 by height + 1 pixels.</summary>
    public void DrawRect(float x, float y, float width, float height)
    {
        BeginRenderMatrix(ref x, ref y);
        try
        {
            UpdateGLClip();
            // Both rectangles are worked out in the same buffer, so the outer one must be copied
            // before the inner one overwrites it. A width of 10 gives 11 outside and 9 inside,
            // starting one further in: a line one pixel wide on either side.
            GetTransRectGL(x, y, width + 1, height + 1, FillRect_Vertices, true, null).CopyTo(DrawRect_Vertices, 0);
            GetTransRectGL(x + 1, y + 1, width - 1, height - 1, FillRect_Vertices, true, null).CopyTo(DrawRect_Vertices, 4);
            DrawShape("* DrawRect", DrawRect_Vertices, frameIndices_, guiStyle_.TextColor);
            CountShape();
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    public void DrawRect(float x, float y, float width, float height, int color)
    {
        int saved = color_;
        SetColor(color);
        DrawRect(x, y, width, height);
        SetColor(saved);
    }

    /// <summary>An outline around width by height pixels.</summary>
    public void DrawRect2(float x, float y, float width, float height) => DrawRect(x, y, width - 1, height - 1);
    public void DrawRect2(float x, float y, float width, float height, int color) => DrawRect(x, y, width - 1, height - 1, color);
    /// <summary>
    /// The right and bottom are not part of the outline: from 5 to 15 the width becomes 9, DrawRect
    /// adds one, and the ten columns 5 to 14 are covered.
    /// </summary>
    public void DrawRectPoint(float left, float top, float right, float bottom) => DrawRect(left, top, right - left - 1, bottom - top - 1);

    public void DrawRectPoint(float left, float top, float right, float bottom, int color) =>
        DrawRect(left, top, right - left - 1, bottom - top - 1, color);

    public void FillRoundRect(float x, float y, float width, float height, float r)
    {
        // Four quarter circles fill the corners and three rectangles the rest. For 100 by 60 with
        // r 10 these are 10 by 40, 80 by 60 and 10 by 40. No parts overlap, so a partly clear
        // colour is not laid on twice. This holds only while r * 2 fits into both width and
        // height.
        float d = r * 2;
        FillArc(x, y, d, d, 90, 90);
        FillArc(x + width - d, y, d, d, 0, 90);
        FillArc(x + width - d, y + height - d, d, d, 270, 90);
        FillArc(x, y + height - d, d, d, 180, 90);
        FillRect(x, y + r, r, height - d);
        FillRect(x + r, y, width - d, height);
        FillRect(x + width - r, y + r, r, height - d);
    }

    public void FillRoundRect(float x, float y, float width, float height, float r, int color)
    {
        int saved = color_;
        SetColor(color);
        FillRoundRect(x, y, width, height, r);
        SetColor(saved);
    }

    /// <summary>
    /// The cast of the first argument selects the overload for floats; without it this method would
    /// call itself without end.
    /// </summary>
    public void FillTriangle(int x1, int y1, int x2, int y2, int x3, int y3) => FillTriangle((float)x1, y1, x2, y2, x3, y3);
    public void FillTriangle(int x1, int y1, int x2, int y2, int x3, int y3, int color) => FillTriangle((float)x1, y1, x2, y2, x3, y3, color);

    public void FillTriangle(float x1, float y1, float x2, float y2, float x3, float y3)
    {
        float fromX = x1, fromY = y1;
        BeginRenderMatrix(ref x1, ref y1);
        try
        {
            UpdateGLClip();
            // Only the first corner passes through BeginRenderMatrix, which makes it the pivot,
            // and the others follow by the same shift. If (10, 10) becomes (0, 0), a corner at
            // (30, 10) becomes (20, 0).
            float dx = x1 - fromX, dy = y1 - fromY;
            Span<Vector3> corners = [new(x1, y1, 0), new(x2 + dx, y2 + dy, 0), new(x3 + dx, y3 + dy, 0)];
            GetTransPointGL(corners);
            DrawShape("* FillTriangle", corners, triangleIndices_, guiStyle_.TextColor);
            CountShape();
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    public void FillTriangle(float x1, float y1, float x2, float y2, float x3, float y3, int color)
    {
        int saved = color_;
        SetColor(color);
        FillTriangle(x1, y1, x2, y2, x3, y3);
        SetColor(saved);
    }

    /// <summary>Pictures drawn until <see cref="EndFill"/> share their corners, so that no seam opens between them.</summary>
    public void BeginFill()
    {
        // Calls may be nested and only the outermost one starts the shared drawing. A count below
        // zero, left by an EndFill too many, is set right here.
        if (beginFillCount_ < 1)
        {
            beginFillCount_ = 0;
            beginFill_ = true;
            ClearGravityPoints();
            BeginGLRender(true);
        }
        beginFillCount_++;
    }

    public void EndFill()
    {
        // Only the call that brings the count to exactly 0 closes the drawing; a surplus call goes
        // below zero and does nothing.
        if (--beginFillCount_ != 0)
            return;
        beginFill_ = false;
        EndGLRender(false);
    }

    public void CopyArea(int x, int y, int width, int height, int dx, int dy) { }

    // Runs for every shape: no allocation.
    void DrawShape(string name, ReadOnlySpan<Vector3> corners, ReadOnlySpan<int> triangles, Vector4 color)
    {
        // The passes and their colours are shared, so each is begun, used and ended before the
        // next one starts. The finally block also ends a pass that is skipped for being clear.
        foreach (var pass in GetRenderPass(color))
        {
            pass.BeginShape();
            try
            {
                // A clear shape shows nothing, but its depth would hide what lies behind it.
                var result = pass.resultColors_[0];
                if (result.W < 0.01f)
                    continue;
                // One colour serves all corners, and the empty texture coordinates go with a
                // material without image.
                AddTriangles(pass.GetMaterial(null), corners, default, [result], triangles);
                if (Log.IsLoggingDrawCall && IsRenderGUIMode())
                    Log.AddLogDrawCall(name, 1);
            }
            finally
            {
                pass.End();
            }
        }
    }

    /// <summary>Writes an area into the clip at once.</summary>
    void DrawClipArea(Rectangle area)
    {
        // The area counts down from the top but the corners up from the bottom: with height_ 480,
        // an area from 100 to 200 lies between 380 and 280. The corners come ready for the target,
        // with no transform and no passes.
        float top = height_ - area.top, bottom = height_ - area.bottom;
        var material = mateMan_.GetMaterial(this, null, 1, true, -1, false, false, false);
        AddTriangles(
            material, [new(area.left, top, 0), new(area.right, top, 0), new(area.right, bottom, 0), new(area.left, bottom, 0)],
            default, [Vector4.One], quadIndices_);
    }

    /// <summary>
    /// Called once for a shape, outside the loop over the passes, so the count doesn't grow with
    /// their number.
    /// </summary>
    static void CountShape()
    {
        if (Config.COUNT_ENABLE)
            Config.drawShapeCount_++;
    }
}
