/*
 * Draws indexed triangles and builds sectors and repeating pictures from them. The public entry
 * moves the corners by the pushed transform, and the private one fills the vertex, texture and
 * colour buffers and adds the triangles once for each render pass. A sector is cut from the
 * image's rectangle as a fan of triangles about its centre, a repeating part is two triangles. The
 * static buffers are reused from draw to draw, so a draw must be finished before the next one
 * fills them.
 */
namespace VeltaLibrary;

// Triangles with a picture or plain colours, and what is built on them.
public partial class Graphics
{
    /// <summary>A smaller sector shows nothing.</summary>
    const float SmallestArc = 0.1f;

    /// <summary>
    /// Only x and y are written by SetCorners and shifted by DrawPolygons, so z keeps the 0 it was
    /// created with.
    /// </summary>
    static readonly float[] DrawImageRepeat_Verticies = new float[12];
    static readonly float[] DrawImageRepeat_TexCoords = new float[8];
    static readonly int[] DrawImageRepeat_Indicies = [0, 1, 2, 0, 2, 3];
    static readonly ArcPoint[] DrawImageArc_Buffer = new ArcPoint[6];
    static readonly float[] DrawImageArc_Pivot = new float[2];
    static readonly ArrayUtil.CompareMethod<ArcPoint> compareArcPoints_ = CompareArcPoints;

    static Vector3[] DrawPolygon_VertexBuffer = [];
    static Vector2[] DrawPolygon_TexCoordBuffer = [];
    static Vector4[] DrawPolygon_ColorBuffer = [];
    static float[] DrawImageArc_Verticies = [];
    static float[] DrawImageArc_TexCoords = [];
    static int[] DrawImageArc_Indicies = [];

    /// <summary>Draws triangles.</summary>
    /// <param name="verticies">x, y and z of each corner. Under a pushed transform they are counted from the pivot afterwards.</param>
    /// <param name="texCoords">u and v of each corner in the image's pixels; null for plain colours.</param>
    /// <param name="colors">One for each corner; null for the image as it is, or for the current colour.</param>
    /// <param name="indicies">Three corners for each triangle.</param>
    /// <param name="pivot">The point that pushed transforms act about; null for the upper left corner.</param>
    public void DrawPolygons(Image? image, float[] verticies, float[]? texCoords, int[]? colors, int[] indicies, float[]? pivot)
    {
        // The number of corners comes from the array's length, so a caller with a reused buffer
        // must give it the exact size.
        int count = verticies.Length / 3;
        if (count == 0)
            return;
        using var sample = Profiler.BeginSample("DrawPolygons");
        var from = pivot != null ? new Vector2(pivot[0], pivot[1]) : FindPivot(verticies);
        float px = from.X, py = from.Y;
        // The image's own queue is added to the current one for this draw only; at 0 there is
        // nothing to push or to pop.
        int queue = image?.renderQueue_ ?? 0;
        BeginRenderMatrix(ref px, ref py);
        if (queue != 0)
            PushRenderQueue(renderQueue_ + queue);
        try
        {
            // BeginRenderMatrix changes the pivot it is given, and the same shift is applied to
            // each corner. It is written into the caller's array, so an array that is drawn again
            // has to be filled again, as DrawFan and DrawImageRepeat do.
            for (int i = 0; i < count; i++)
            {
                verticies[i * 3] += px - from.X;
                verticies[(i * 3) + 1] += py - from.Y;
            }
            DrawPolygons(image, count, verticies, texCoords, colors, indicies);
        }
        finally
        {
            if (queue != 0)
                PopRenderQueue();
            EndRenderMatrix();
        }
    }

    /// <summary>Draws the part of an image that lies in a sector about its centre, as for a round gauge.</summary>
    /// <param name="startAngle">Degrees, 0 to the right, counted against the clock.</param>
    public void DrawImageArc(Image? image, float x, float y, float startAngle, float arcAngle) =>
        DrawImageArc(image, x, y, 0, 0, image?.GetWidth() ?? 0, image?.GetHeight() ?? 0, startAngle, arcAngle);

    /// <inheritdoc cref="DrawImageArc(Image, float, float, float, float)"/>
    public void DrawImageArc(Image? image, float x, float y, float sx, float sy, float width, float height, float startAngle, float arcAngle)
    {
        if (!CheckImage(image))
            return;
        image.CheckUse();
        // More than a full turn counts as one. The negated test below also turns away an angle
        // that is not a number.
        float sweep = Math.Min(Math.Abs(arcAngle), 360);
        if (!(sweep >= SmallestArc))
            return;
        // A negative arc is turned round so that the sector always runs against the clock: start
        // 90 with arc -120 becomes start -30, then 330, with a sweep of 120.
        float start = arcAngle < 0 ? startAngle + arcAngle : startAngle;
        while (start < 0)
            start += 360;

        // The rectangle grows by half of imageExpand_ on each side while the texture area stays
        // the same, so the picture is stretched slightly about its centre.
        float left = x - (imageExpand_ / 2), top = y - (imageExpand_ / 2), w = width + imageExpand_, h = height + imageExpand_;
        var centre = new Vector2(left + (w / 2), top + (h / 2));
        // Slots 0 to 3 are the corners, 4 is where the sector's first edge meets the outline and 5
        // where its last edge does.
        var points = DrawImageArc_Buffer;
        points[0] = new(new(left, top), new(sx, sy));
        points[1] = new(new(left + w, top), new(sx + width, sy));
        points[2] = new(new(left + w, top + h), new(sx + width, sy + height));
        points[3] = new(new(left, top + h), new(sx, sy + height));
        // A full sweep of 360 becomes 0 here, so both edges fall on the same point and end below
        // is exactly 0, which keeps all four corners.
        if (!FindEdge(start, centre, w, h, new(sx, sy), width, height, out points[4])
            || !FindEdge(start + (sweep % 360), centre, w, h, new(sx, sy), width, height, out points[5]))
        {
            return;
        }

        // Directions are measured from the finished points, not taken from the given angles, so
        // that edges and corners are compared by the same measure.
        float startDirection = GetAngle(points[4], centre), end = GetAngle(points[5], centre) - startDirection;
        for (int i = 0; i < 5; i++)
        {
            float angle = GetAngle(points[i], centre) - startDirection;
            // A negative end means that the sector crosses direction 0. In a square with edges at
            // 300 and 60, end is -240: the corner at 45 gives -255 and stays, as 105 after the
            // turn is added, while the one at 135 gives -165 and is dropped.
            bool isOutside = i < 4 && (end > 0 ? angle < 0 || angle > end : angle < 0 && angle > end);
            points[i].Angle = isOutside ? float.NaN : angle < 0 ? angle + 360 : angle;
        }
        // The last edge in slot 5 stays out of the sort and is put behind the kept points
        // afterwards. The first edge has angle 0 and is never dropped, so at least one point is
        // kept. A sector from 0 to 90 keeps the right edge, the upper right corner and the top
        // edge, which makes two triangles.
        ArrayUtil.Sort(points, 0, 5, compareArcPoints_);
        int kept = 0;
        while (kept < 5 && !float.IsNaN(points[kept].Angle))
            kept++;
        points[kept] = points[5];
        // The pivot is the given x and y, without the expansion, so a pushed transform acts about
        // the picture's nominal corner.
        DrawFan(image, centre, new(sx + (width / 2), sy + (height / 2)), points.AsSpan(0, kept + 1), x, y);
    }

    /// <summary>Draws a part that may reach beyond the image, which repeats there.</summary>
    public void DrawImageRepeat(Image? image, float x, float y, float sx, float sy, float width, float height)
    {
        if (!CheckImage(image))
            return;
        image.CheckUse();
        // Texture coordinates beyond the image repeat only in this mode, so it is set before the
        // triangles are added.
        image.SetWrapMode(true);
        SetCorners(DrawImageRepeat_Verticies, 3, x, y, width, height);
        SetCorners(DrawImageRepeat_TexCoords, 2, sx, sy, width, height);
        DrawPolygons(image, DrawImageRepeat_Verticies, DrawImageRepeat_TexCoords, null, DrawImageRepeat_Indicies, null);
    }

    void DrawPolygons(Image? image, int count, float[] verticies, float[]? texCoords, int[]? colors, int[] indicies)
    {
        image?.CheckUse();
        // An image with a valid atlas region is drawn from the atlas picture, with its texture
        // coordinates moved by the region's place.
        var region = image?.atlasRegion_ is { Valid: true } valid ? valid : null;
        var texture = region?.Atlas?.imgAtlas_ ?? image;
        if (image != null)
        {
            if (texture!.GetImage() == null)
                return;
            // GetRenderPass asks the drawn texture whether to split the draw, so the atlas picture
            // has to carry the alpha type of this image.
            if (texture != image)
                texture.SetAlphaType(image.GetAlphaType());
        }

        // The passes take the length of the colours for their number.
        if (DrawPolygon_ColorBuffer.Length != count)
            DrawPolygon_ColorBuffer = new Vector4[count];
        if (DrawPolygon_VertexBuffer.Length < count)
            (DrawPolygon_VertexBuffer, DrawPolygon_TexCoordBuffer) = (new Vector3[count], new Vector2[count]);
        // The buffers only grow, so the spans are cut to this draw's corners.
        var places = DrawPolygon_VertexBuffer.AsSpan(0, count);
        for (int i = 0; i < count; i++)
        {
            places[i] = new(verticies[i * 3], verticies[(i * 3) + 1], verticies[(i * 3) + 2]);
            DrawPolygon_ColorBuffer[i] = colors != null ? ArgbToColor(colors[i]) : image != null ? Vector4.One : ArgbToColor(color_);
        }
        GetTransPointGL(places);
        var coords = Span<Vector2>.Empty;
        if (texture != null && texCoords != null)
        {
            float width = texture.GetImage()!.Width, height = texture.GetImage()!.Height;
            coords = DrawPolygon_TexCoordBuffer.AsSpan(0, count);
            // Pixels count down from the top and texture coordinates up from the bottom, so v is
            // turned over. In a 256 pixel texture with the region at (64, 64), the pixel (32, 32)
            // becomes 96 / 256 = 0.375 and (256 - 32 - 64) / 256 = 0.625.
            for (int i = 0; i < count; i++)
                coords[i] = new((texCoords[i * 2] + (region?.X ?? 0)) / width, (height - texCoords[(i * 2) + 1] - (region?.Y ?? 0)) / height);
        }

        UpdateGLClip();
        foreach (var pass in GetRenderPass(texture, DrawPolygon_ColorBuffer))
        {
            if (image != null)
                pass.Begin();
            else
                pass.BeginShape();
            try
            {
                var results = pass.resultColors_.AsSpan(0, count);
                // The average alpha of the corners stands for the whole draw: corners of 1, 1 and
                // 0 give about 0.67. Below 0.01 the pass is skipped, though the finally block
                // still ends it.
                float alpha = 0;
                foreach (var color in results)
                    alpha += color.W / count;
                if (alpha < 0.01f)
                    continue;
                // Adding up fractions can end just below 1, so a nearly opaque result is taken as
                // fully opaque.
                if (alpha >= 0.999f)
                    alpha = 1;
                // The pass's own GetMaterial knows only the first colour; corners can differ here,
                // so all the results and their average are handed over.
                var material = pass.Material != null
                    ? mateMan_.GetMaterial(pass.Material, texture)
                    : mateMan_.GetMaterial(this, texture, results, alpha, false, pass.opaqueTransOrder_, false, false, false);
                AddTriangles(material, places, coords, results, indicies);
                if (Log.IsLoggingDrawCall && IsRenderGUIMode())
                    Log.AddLogDrawCall(image == null ? "* DrawPolygons" : image.GetName(), 1);
            }
            finally
            {
                pass.End();
            }
        }
        if (Config.COUNT_ENABLE)
            CountPolygons(image, texCoords, indicies);
    }

    void DrawFan(Image image, Vector2 centre, Vector2 centreTexCoord, ReadOnlySpan<ArcPoint> points, float x, float y)
    {
        int triangles = points.Length - 1;
        // DrawPolygons counts corners by the array's length, so the arrays must fit exactly and
        // are made anew when the number of points changes. Only the second and third index of each
        // triangle are written; the first stays 0, the centre. Three points give 0, 1, 2 and 0, 2,
        // 3.
        if (DrawImageArc_Verticies.Length != (points.Length + 1) * 3)
        {
            DrawImageArc_Verticies = new float[(points.Length + 1) * 3];
            DrawImageArc_TexCoords = new float[(points.Length + 1) * 2];
            DrawImageArc_Indicies = new int[triangles * 3];
            for (int i = 0; i < triangles; i++)
                (DrawImageArc_Indicies[(i * 3) + 1], DrawImageArc_Indicies[(i * 3) + 2]) = (i + 1, i + 2);
        }
        for (int i = 0; i <= points.Length; i++)
        {
            var (place, texCoord) = i == 0 ? (centre, centreTexCoord) : (points[i - 1].Place, points[i - 1].TexCoord);
            place.CopyTo(DrawImageArc_Verticies, i * 3);
            DrawImageArc_Verticies[(i * 3) + 2] = 0;
            texCoord.CopyTo(DrawImageArc_TexCoords, i * 2);
        }
        (DrawImageArc_Pivot[0], DrawImageArc_Pivot[1]) = (x, y);
        DrawPolygons(image, DrawImageArc_Verticies, DrawImageArc_TexCoords, null, DrawImageArc_Indicies, DrawImageArc_Pivot);
    }

    /// <summary>Where a ray from the centre leaves the rectangle, and the texture at that place.</summary>
    static bool FindEdge(
        float angle, Vector2 centre, float width, float height, Vector2 source, float sourceWidth, float sourceHeight, out ArcPoint point)
    {
        // The sine is negated because y grows downwards on the screen.
        var direction = new Vector2(FastMath.Cos(angle), -FastMath.Sin(angle));

        // The nearer of the two edges that the ray runs towards.
        float reach = Math.Min(
            direction.X == 0 ? float.PositiveInfinity : width / 2 / Math.Abs(direction.X),
            direction.Y == 0 ? float.PositiveInfinity : height / 2 / Math.Abs(direction.Y));
        var offset = direction * reach;
        // The offset as a share of the drawn size gives the same share of the texture area. At 45
        // degrees in 100 by 60 the offset is (30, -30), so the point lies at 0.8 of the width and
        // at 0 of the height, on the top edge.
        point = new(centre + offset, source + new Vector2(
            sourceWidth * (0.5f + (offset.X / width)), sourceHeight * (0.5f + (offset.Y / height))));
        // False for an empty or negative size and for a reach that is not finite; the point is
        // then not to be used, and DrawImageArc draws nothing.
        return float.IsFinite(reach) && width > 0 && height > 0;
    }

    static float GetAngle(in ArcPoint point, Vector2 centre)
    {
        // Against the clock from the right, with the negative half of Atan2 moved up by a full
        // turn.
        float angle = (float)JMath.ToDegrees(Math.Atan2(centre.Y - point.Place.Y, point.Place.X - centre.X));
        return angle < 0 ? angle + 360 : angle;
    }

    static long CompareArcPoints(ArcPoint a, ArcPoint b)
    {
        // CompareTo would put a value that is not a number first, but the dropped corners have to
        // come last so that the kept points stand together at the front.
        if (float.IsNaN(a.Angle) || float.IsNaN(b.Angle))
            return float.IsNaN(a.Angle).CompareTo(float.IsNaN(b.Angle));
        return a.Angle.CompareTo(b.Angle);
    }

    static Vector2 FindPivot(float[] verticies)
    {
        float x = float.MaxValue, y = float.MaxValue;
        for (int i = 0; i + 2 < verticies.Length; i += 3)
            (x, y) = (Math.Min(x, verticies[i]), Math.Min(y, verticies[i + 1]));
        // The corners are taken as already expanded, so half the expansion is added to get back to
        // the nominal upper left corner.
        return new(x + (imageExpand_ / 2), y + (imageExpand_ / 2));
    }

    static void SetCorners(float[] target, int stride, float x, float y, float width, float height)
    {
        // Goes round from the upper left: right, down, left, the order that the repeat indices
        // count on.
        for (int i = 0; i < 4; i++)
        {
            target[i * stride] = i is 1 or 2 ? x + width : x;
            target[(i * stride) + 1] = i >= 2 ? y + height : y;
        }
    }

    static bool CheckImage([NotNullWhen(true)] Image? image)
    {
        if (image == null && Config.PRINT)
            Log.Info("[drawImage] image=null");
        return image != null;
    }

    static void CountPolygons(Image? image, float[]? texCoords, int[] indicies)
    {
        if (image == null)
        {
            Config.drawShapeCount_++;
            return;
        }
        Config.drawImageCount_++;
        for (int i = 0; texCoords != null && i + 2 < indicies.Length; i += 3)
        {
            // Areas are measured in the image's pixels, from the texture coordinates, so scaling
            // on the screen doesn't change them.
            int a = indicies[i] * 2, b = indicies[i + 1] * 2, c = indicies[i + 2] * 2;
            Config.drawImageArea_ += Numeric.ToInt(VeltaMath.GetTriangleArea(
                texCoords[a], texCoords[a + 1], texCoords[b], texCoords[b + 1], texCoords[c], texCoords[c + 1]));
        }
        // The image remembers the last checkCount_ it was counted under, so its full area is added
        // once for each value of that counter, however often it is drawn.
        if (image.checkCount_ != Config.checkCount_)
            Config.drawSourceImageArea_ += image.GetWidth() * image.GetHeight();
        image.checkCount_ = Config.checkCount_;
    }

    /// <summary>
    /// A point on the rectangle's outline with its texture place. Angle is counted from the
    /// sector's first edge, and not-a-number marks a corner outside the sector.
    /// </summary>
    struct ArcPoint(Vector2 place, Vector2 texCoord)
    {
        public Vector2 Place = place;
        public Vector2 TexCoord = texCoord;
        public float Angle;
    }
}
