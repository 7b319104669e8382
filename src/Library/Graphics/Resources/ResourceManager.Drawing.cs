/*
 * Draws animations by their number, at a point or anchored, with or without a depth. The overloads
 * look the animation up with GetSeb, bring a given frame into range with Wrap and end in Seb.Draw
 * or Seb.DrawFrame; the anchored ones pass through DrawAnchored, which shifts the animation for
 * one draw. The Render methods set the depth on the Graphics first and, when no layer is given, do
 * so once for each depth group. Where GetSeb finds nothing, nothing is drawn. Anchor positions
 * share one static array, so a result has to be read before the next one is worked out.
 */
namespace VeltaLibrary;

// Drawing by number. A frame beyond the last counts on from the first; unlike when an animation draws itself,
// the mark of a mirrored frame is lost in that.
public sealed partial class ResourceManager
{
    static readonly float[] anchorPosition_ = new float[2];

    /// <summary>Draws the current frame and lets the animation run.</summary>
    public void DrawSeb(Graphics g, float x, float y, int seb) => GetSeb(seb)?.Draw(g, x, y, img, CustomImages, -1);

    public void DrawSeb(Graphics g, float x, float y, int seb, int frame) => DrawSeb(g, x, y, seb, frame, -1);

    /// <param name="layer">-1 for all.</param>
    public void DrawSeb(Graphics g, float x, float y, int seb, int frame, int layer)
    {
        if (GetSeb(seb) is { } found)
            found.DrawFrame(g, x, y, img, CustomImages, Wrap(found, frame), layer);
    }

    public void DrawSebAnchor(Graphics g, float x, float y, int seb, int anchor)
    {
        if (GetSeb(seb) is not { } found)
            return;
        Seb.PushThisFrameRender(found);
        DrawAnchored(g, x, y, found, found.GetCurFrame(), -1, anchor);
    }

    public void DrawSebAnchor(Graphics g, float x, float y, int seb, int frame, int anchor) => DrawSebAnchor(g, x, y, seb, frame, -1, anchor);

    public void DrawSebAnchor(Graphics g, float x, float y, int seb, int frame, int layer, int anchor)
    {
        if (GetSeb(seb) is { } found)
            DrawAnchored(g, x, y, found, Wrap(found, frame), layer, anchor);
    }

    /// <summary>Where to draw a frame so that the chosen point of its rectangle lies at x, y. A shared array.</summary>
    public float[] GetSebAnchorPosition(float x, float y, int seb, int frame, int anchor)
    {
        // A missing animation counts as an empty rectangle at 0, 0, so x and y come back unchanged
        // whatever the anchor.
        var rect = GetSeb(seb)?.GetBRect(frame) ?? default;
        return GetAnchorPosition(x, y, rect, anchor);
    }

    /// <inheritdoc cref="GetSebAnchorPosition"/>
    public float[] GetSebAnchorPositionF(float x, float y, int seb, int frame, int anchor) => GetSebAnchorPosition(x, y, seb, frame, anchor);

    /// <summary>Draws each part of the current frame at its depth.</summary>
    public void RenderSeb(Graphics g, float x, float y, float depth, int seb)
    {
        if (GetSeb(seb) is not { } found)
            return;
        Seb.PushThisFrameRender(found);
        RenderSeb(g, x, y, depth, seb, found.GetCurFrame());
    }

    public void RenderSeb(Graphics g, float x, float y, float depth, int seb, int frame)
    {
        // Layers are drawn group by group because each group has a depth of its own, added to the
        // caller's. The last layer of a group is included.
        foreach (var group in GetGroups(seb, frame))
        {
            g.SetDepth(group.depth + depth);
            for (int layer = group.start; layer <= group.GetLast(); layer++)
                DrawSeb(g, x, y, seb, frame, layer);
        }
    }

    public void RenderSeb(Graphics g, float x, float y, float depth, int seb, int frame, int layer)
    {
        // The depth is used just as given: this overload doesn't look up the groups, so no group
        // depth is added.
        g.SetDepth(depth);
        DrawSeb(g, x, y, seb, frame, layer);
    }

    public void RenderSebAnchor(Graphics g, float x, float y, float depth, int seb, int anchor)
    {
        if (GetSeb(seb) is not { } found)
            return;
        Seb.PushThisFrameRender(found);
        RenderSebAnchor(g, x, y, depth, seb, found.GetCurFrame(), anchor);
    }

    public void RenderSebAnchor(Graphics g, float x, float y, float depth, int seb, int frame, int anchor)
    {
        foreach (var group in GetGroups(seb, frame))
        {
            g.SetDepth(group.depth + depth);
            for (int layer = group.start; layer <= group.GetLast(); layer++)
                DrawSebAnchor(g, x, y, seb, frame, layer, anchor);
        }
    }

    public void RenderSebAnchor(Graphics g, float x, float y, float depth, int seb, int frame, int layer, int anchor)
    {
        g.SetDepth(depth);
        DrawSebAnchor(g, x, y, seb, frame, layer, anchor);
    }

    Seb? GetSeb(int number) => Find(seb, RES_SEB, number);

    /// <summary>
    /// Frame 7 of 5 becomes 2. The test for more than 0 frames avoids a division by zero.
    /// </summary>
    static int Wrap(Seb seb, int frame) => seb.GetMaxFrame() > 0 ? frame % seb.GetMaxFrame() : frame;

    DepthInfo[] GetGroups(int seb, int frame) => GetSeb(seb) is { } found ? found.GetDepthInfo(Wrap(found, frame), 1, 0) ?? [] : [];

    void DrawAnchored(Graphics g, float x, float y, Seb seb, int frame, int layer, int anchor)
    {
        // Worked out from 0, 0, the position is only the shift that the anchor needs; x and y are
        // still passed to DrawFrame. The finally block clears the shift even when drawing throws,
        // or later draws of the same animation would be displaced.
        float[] position = GetAnchorPosition(0, 0, seb.GetBRect(frame), anchor);
        seb.SetOffset(position[0], position[1]);
        try
        {
            seb.DrawFrame(g, x, y, img, CustomImages, frame, layer);
        }
        finally
        {
            seb.ClearOffset();
        }
    }

    static float[] GetAnchorPosition(float x, float y, Rect rect, int anchor)
    {
        // For a rectangle with X -10 and Width 40, an x of 100 gives 90 with ANCHOR_CENTER, 70
        // with ANCHOR_RIGHT and 110 with neither. When both flags are set, the centre wins;
        // ANCHOR_MIDDLE wins over ANCHOR_BOTTOM in the same way.
        x -= rect.X + ((anchor & Graphics.ANCHOR_CENTER) != 0 ? rect.Width / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? rect.Width : 0);
        y -= rect.Y + ((anchor & Graphics.ANCHOR_MIDDLE) != 0 ? rect.Height / 2 : (anchor & Graphics.ANCHOR_BOTTOM) != 0 ? rect.Height : 0);
        (anchorPosition_[0], anchorPosition_[1]) = (x, y);
        return anchorPosition_;
    }
}
