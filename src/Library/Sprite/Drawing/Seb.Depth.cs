/*
 * Splits a frame's layers into runs at marker cells and draws each run at a depth of its own, so
 * that other things in the scene can come between them. The Render overloads lead to RenderLayer,
 * which gets the runs from GetDepthInfo, calls SetDepth for each one and draws it with DrawGroup;
 * RenderAnchor does likewise through DrawAnchored. MakeDepthInfo builds a frame's runs on the
 * first request, and they are kept per instance. The default depth and DepthMethod are static and
 * so act on all instances.
 */
namespace VeltaLibrary;

// Frames whose layers are sorted into the scene at several depths.
public sealed partial class Seb
{
    /// <summary>Stands for the depth that <see cref="SetDefaultDepth"/> has set.</summary>
    const int UsualDepth = int.MaxValue;

    /// <summary>
    /// Read at each GetDepthInfo call that asks for the usual depth, so a change also reaches runs
    /// that are already built, at their next request.
    /// </summary>
    static int defaultDepth_;

    /// <summary>
    /// Indexed by frame without the mirror part and filled on first request. After that
    /// GetDepthInfo refreshes only depth and scale, not the division into runs.
    /// </summary>
    DepthInfo[]?[]? depthInfoList_;

    public delegate float DepthDelegate(float x, float y);

    /// <summary>Tells how near a place of the scene is. Null: the usual rule.</summary>
    public static DepthDelegate? DepthMethod { get; set; }

    public static void SetDefaultDepth(int depth) => defaultDepth_ = depth;

    /// <summary>
    /// Overloads without a depth pass NaN, which makes pos.Y the depth. Those that take x and y
    /// stand on the ground, with H 0.
    /// </summary>
    public void Render(Graphics g, float x, float y, int frame) => RenderLayer(g, new PointF(x, y, 0), float.NaN, frame, -1);
    public void Render(Graphics g, float x, float y, float depth, int frame) => RenderLayer(g, new PointF(x, y, 0), depth, frame, -1);
    public void Render(Graphics g, PointF pos, int frame) => RenderLayer(g, pos, float.NaN, frame, -1);
    public void Render(Graphics g, PointF pos, float depth, int frame) => RenderLayer(g, pos, depth, frame, -1);
    public void RenderLayer(Graphics g, float x, float y, int frame, int layer) => RenderLayer(g, new PointF(x, y, 0), float.NaN, frame, layer);
    public void RenderLayer(Graphics g, float x, float y, float depth, int frame, int layer) => RenderLayer(g, new PointF(x, y, 0), depth, frame, layer);
    public void RenderLayer(Graphics g, PointF pos, int frame, int layer) => RenderLayer(g, pos, float.NaN, frame, layer);

    /// <summary>Draws each run of layers at its own depth, or one layer at the given one.</summary>
    /// <param name="depth">Not a number: the place decides.</param>
    public void RenderLayer(Graphics g, PointF pos, float depth, int frame, int layer)
    {
        float ground = float.IsNaN(depth) ? pos.Y : depth;
        if (layer != -1)
        {
            // A single layer ignores both the markers and DepthMethod. H lifts the picture but not
            // the depth, so a raised sprite is still sorted by the place it stands on.
            g.SetDepth(ground);
            Draw(g, pos.X, pos.Y - pos.H, frame, layer);
            return;
        }
        // The wrapped number keeps its mirror part, which DrawGroup needs; GetDepthInfo strips it
        // for itself.
        frame = WrapFrame(frame);
        if (GetDepthInfo(frame, 1) is not { } groups)
            return;
        // Keeps the runs' distances from one another when the caller gives a depth. If that is 50
        // and DepthMethod gives 40 at pos, the shift is 10, and a run whose place gives 43 is
        // drawn at 53.
        float shift = DepthMethod != null && !float.IsNaN(depth) ? ground - DepthMethod(pos.X, pos.Y) : 0;
        foreach (var group in groups)
        {
            g.SetDepth(DepthMethod != null ? shift + DepthMethod(pos.X + group.x, pos.Y + group.y) : ground + group.depth);
            DrawGroup(g, pos, frame, group);
        }
    }

    /// <summary>Draws one run of layers.</summary>
    public void Render(Graphics g, PointF pos, float depth, int frame, DepthInfo di)
    {
        // The depth argument counts only while no DepthMethod is set; with one, the run's place
        // alone decides.
        g.SetDepth(DepthMethod != null ? DepthMethod(pos.X + di.x, pos.Y + di.y) : di.depth + depth);
        DrawGroup(g, pos, WrapFrame(frame), di);
    }

    public void RenderAnchor(Graphics g, float x, float y, float depth, int anchor) => RenderAnchor(g, new PointF(x, y, 0), depth, anchor);

    public void RenderAnchor(Graphics g, PointF pos, float depth, int anchor)
    {
        // Comes before currentFrame_ is read, as in Draw. The overloads that take a frame don't
        // make this call.
        PushThisFrameRender(this);
        RenderAnchor(g, pos, depth, currentFrame_, -1, anchor);
    }

    public void RenderAnchor(Graphics g, float x, float y, float depth, int frame, int anchor) =>
        RenderAnchor(g, new PointF(x, y, 0), depth, frame, -1, anchor);

    /// <summary>
    /// Of two trailing numbers the first is the frame, not the layer; -1 then stands for all
    /// layers.
    /// </summary>
    public void RenderAnchor(Graphics g, PointF pos, float depth, int frame, int anchor) => RenderAnchor(g, pos, depth, frame, -1, anchor);

    public void RenderAnchor(Graphics g, float x, float y, float depth, int frame, int layer, int anchor) =>
        RenderAnchor(g, new PointF(x, y, 0), depth, frame, layer, anchor);

    /// <summary>
    /// NaN isn't replaced by pos.Y here as it is in RenderLayer, so the caller has to pass a real
    /// depth.
    /// </summary>
    public void RenderAnchor(Graphics g, PointF pos, float depth, int frame, int layer, int anchor)
    {
        frame = WrapFrame(frame);
        float x = pos.X, y = pos.Y - pos.H;
        if (layer != -1)
        {
            g.SetDepth(depth);
            DrawAnchored(g, x, y, frame, layer, anchor);
            return;
        }
        if (GetDepthInfo(frame, 1) is not { } groups)
            return;
        float shift = DepthMethod != null ? depth - DepthMethod(pos.X, pos.Y) : 0;
        foreach (var group in groups)
        {
            g.SetDepth(DepthMethod != null ? shift + DepthMethod(pos.X + group.x, pos.Y + group.y) : group.depth + depth);
            for (int i = group.start; i < group.start + group.length; i++)
                DrawAnchored(g, x, y, frame, i, anchor);
        }
    }

    public DepthInfo[]? GetDepthInfo(int frame, int scale) => GetDepthInfo(frame, scale, UsualDepth, int.MaxValue);

    public DepthInfo[]? GetDepthInfo(int frame, int scale, int defaultDepth) => GetDepthInfo(frame, scale, defaultDepth, int.MaxValue);

    /// <summary>The runs of a frame's layers that lie at one depth each; null beyond the last frame. Shared, and scaled anew by each call.</summary>
    /// <param name="ignoreDepth">Marks that ask for this depth get the default one.</param>
    public DepthInfo[]? GetDepthInfo(int frame, int scale, int defaultDepth, int ignoreDepth)
    {
        // Mirrored frames share the runs of the plain ones. A negative number stays negative under
        // % and ends in null, which the drawing methods take as nothing to draw.
        frame %= MirrorFrame;
        if (frame < 0 || frame >= maxFrame_)
            return null;
        // Has to come before the default is multiplied by scale, since int.MaxValue would overflow
        // there.
        if (defaultDepth == UsualDepth)
            defaultDepth = defaultDepth_;
        depthInfoList_ ??= new DepthInfo[maxFrame_][];
        // ignoreDepth has its effect only here, when the runs are built; later calls reuse them
        // whatever they pass.
        if (depthInfoList_[frame] is not { } groups)
            return depthInfoList_[frame] = MakeDepthInfo(GetSprites(frame), scale, defaultDepth * scale, ignoreDepth);
        foreach (var group in groups)
        {
            // Default runs take the depth of this call. The others go back to scale 1 first: 12 at
            // scale 2 becomes 6, and then 18 at scale 3.
            if (group.isDefaultDepth)
                group.depth = defaultDepth * scale;
            else if (group.scale != scale)
                group.depth = Numeric.Div(group.depth, group.scale) * scale;
            group.scale = scale;
        }
        return groups;
    }

    DepthInfo[] MakeDepthInfo(int[]?[] cells, int scale, int defaultDepth, int ignoreDepth)
    {
        var groups = new List<DepthInfo>();
        var group = new DepthInfo(this) { scale = scale, depth = defaultDepth, isDefaultDepth = true };
        // Runs one step past the end so that the last run is closed by the same code as the
        // others. A marker sets the depth of the layers after it: for empty, A, B, marker, C the
        // runs are layers 1 to 2 at the default depth and layer 4 at the marker's.
        for (int i = 0; i <= cells.Length; i++)
        {
            var cell = i < cells.Length ? cells[i] : null;
            int kind = cell?[SP_TEX_ID] ?? TEXID_NONE;
            if (i < cells.Length && kind is not (TEXID_HIDELINE or TEXID_HIDERECT))
            {
                // Layers that show nothing don't open a run.
                if (i == group.start && !IsVisible(kind))
                    group.start++;
                continue;
            }
            // Two markers in a row, or one at the very end, leave nothing between them and give no
            // run.
            if (i > group.start)
            {
                group.length = i - group.start;
                SetBound(group, cells.AsSpan(group.start, group.length));
                // Runs opened by a line marker take the leftmost end of their lines as depth.
                if (group.depthLines is { } lines)
                    group.depth = GetLeftEnd(lines);
                groups.Add(group);
            }
            if (cell == null)
                break;
            group = MakeGroup(cell, scale, defaultDepth, ignoreDepth);
            group.start = i + 1;
        }
        return [.. groups];
    }

    DepthInfo MakeGroup(int[] mark, int scale, int defaultDepth, int ignoreDepth)
    {
        var group = new DepthInfo(this) { scale = scale, depth = defaultDepth, isDefaultDepth = true };
        if (mark[SP_TEX_ID] == TEXID_HIDELINE)
        {
            // Line markers leave x and y unset here; only rectangles work them out below.
            group.CreateDepthLines(mark, scale);
            return group;
        }
        // A marker one pixel high gives its Y as depth, a taller one its height: height 1 at Y -12
        // means -12, height 20 means 20.
        int depth = mark[SP_H] == 1 ? mark[SP_TRANS_Y] : mark[SP_H];
        if (depth != ignoreDepth)
            (group.depth, group.isDefaultDepth) = (depth * scale, false);
        // The middle of the marker's bottom row, which is the place DepthMethod is asked about. X
        // -8 and W 16 give 0; Y -20 and H 20 give -1. Unlike the depth, it isn't scaled.
        group.x = mark[SP_TRANS_X] + (mark[SP_W] / 2);
        group.y = mark[SP_TRANS_Y] + mark[SP_H] - 1;
        return group;
    }

    static void SetBound(DepthInfo group, ReadOnlySpan<int[]?> cells)
    {
        var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
        foreach (var cell in cells)
        {
            if (cell == null || !IsVisible(cell[SP_TEX_ID]))
                continue;
            left = Math.Min(left, cell[SP_TRANS_X]);
            top = Math.Min(top, cell[SP_TRANS_Y]);
            right = Math.Max(right, cell[SP_TRANS_X] + cell[SP_W]);
            bottom = Math.Max(bottom, cell[SP_TRANS_Y] + cell[SP_H]);
        }
        // Unchanged start values mean that no visible cell was met, and then the run gets no
        // bound.
        if (left != int.MaxValue)
            group.SetBoundingRect(left, top, right - left + 1, bottom - top + 1);
    }

    /// <summary>
    /// The array is flat, with DLINE_SIZE numbers for each line. Either end may be the left one, so
    /// both are compared: 30 and 12 give 12.
    /// </summary>
    static int GetLeftEnd(int[] lines)
    {
        int left = int.MaxValue;
        for (int i = 0; i < lines.Length; i += DepthInfo.DLINE_SIZE)
            left = Math.Min(left, Math.Min(lines[i + DepthInfo.DLINE_X1], lines[i + DepthInfo.DLINE_X2]));
        return left;
    }

    /// <summary>
    /// Has to accept the same kinds as the test at the start of Draw, or runs would begin at layers
    /// that draw nothing or skip ones that do.
    /// </summary>
    static bool IsVisible(int kind) => kind is >= 0 or TEXID_FRECT or TEXID_RECT or TEXID_LINE;

    /// <summary>
    /// The frame must be wrapped by the caller, because _draw takes the number as it is. Empty
    /// layers inside a run do no harm, since Draw passes over them.
    /// </summary>
    void DrawGroup(Graphics g, PointF pos, int frame, DepthInfo group)
    {
        for (int i = group.start; i < group.start + group.length; i++)
            _draw(g, pos.X, pos.Y - pos.H, img, OwnCustomImages, frame, i);
    }
}
