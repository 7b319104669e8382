using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// What a picture is made of, in the order of the calls. It is drawn when it is whole, and only where it differs from the one before:
/// a tile over which the same shapes go in the same order shows the same pixels.
/// </summary>
sealed partial class PictureLog
{
    /// <summary>A clearing, or the drawing of some shapes.</summary>
    public struct Step
    {
        /// <summary>Null for a clearing.</summary>
        public Shader? Shader;
        public Texture? Texture;
        public int FirstShape, ShapeCount;
        public int FirstIndex, IndexCount;
        public int Values, ValueCount;
        public Matrix4x4 Transform, Projection;
        public Area Viewport, Clip;

        /// <summary>Outside of it nothing is drawn.</summary>
        public readonly Area Limit => Shader!.State.Clip ? Viewport.Cut(Clip) : Viewport;

        /// <summary>From the places of vertices to pixels.</summary>
        public Matrix3x2 ToPixels;

        public ClearBuffers Buffers;
        public Vector4 Color;

        /// <summary>The pixels that a clearing has to reach.</summary>
        public Area Bounds;

        /// <summary>Sets <see cref="ToPixels"/>.</summary>
        /// <returns>The whole way of a vertex.</returns>
        public Matrix4x4 FindPlaces()
        {
            // Depth moves nothing sideways, and all projections are flat.
            var matrix = Transform * Projection;
            var half = new Vector2(Viewport.Right - Viewport.Left, Viewport.Top - Viewport.Bottom) / 2;
            ToPixels = new(
                matrix.M11 * half.X, matrix.M12 * half.Y, matrix.M21 * half.X, matrix.M22 * half.Y,
                (matrix.M41 + 1) * half.X + Viewport.Left, (matrix.M42 + 1) * half.Y + Viewport.Bottom);
            return matrix;
        }
    }

    /// <summary>On so many tiles a shape has to be before it pays to look what it hides.</summary>
    const int LeastCover = 16;

    static int pictures_;

    Step[] steps_ = new Step[256];
    MeshVertex[] vertices_ = new MeshVertex[4096];
    int[] indices_ = new int[8192];
    Vector4[] values_ = new Vector4[16];
    int stepCount_, vertexCount_, indexCount_, valueCount_;

    ShapeList shapes_ = new();
    TileGrid grid_ = new(1, 1);

    /// <summary>So often have depths and stencils been cleared.</summary>
    int clearings_, stencilClearings_;

    /// <summary>The area in which depths have been drawn since then.</summary>
    Area depths_;

    /// <summary>Where the picture will be drawn; null while none is open.</summary>
    public Texture? Target { get; private set; }

    /// <summary>Tells the pictures of all logs apart.</summary>
    public int Number { get; private set; }

    /// <summary>Something asks the stencil, or writes it.</summary>
    public bool UsesStencil { get; private set; }

    public Span<Step> Steps => steps_.AsSpan(0, stepCount_);
    public ReadOnlySpan<MeshVertex> Vertices => vertices_.AsSpan(0, vertexCount_);
    public ReadOnlySpan<int> Indices => indices_.AsSpan(0, indexCount_);
    public ReadOnlySpan<Vector4> GetValues(in Step step) => values_.AsSpan(step.Values, step.ValueCount);

    public void Begin(Texture target)
    {
        Target = target;
        Number = ++pictures_;
        grid_ = target.Tiles;
        steps_.AsSpan(0, stepCount_).Clear();
        stepCount_ = vertexCount_ = indexCount_ = valueCount_ = 0;
        shapes_.Clear();
        UsesStencil = false;
        (clearings_, stencilClearings_, depths_) = (0, 0, Area.None);
    }

    public void AddClear(ClearBuffers buffers, Vector4 color)
    {
        var bounds = Target!.Whole;
        if ((buffers & ClearBuffers.Depth) != 0)
        {
            // Windows clear depths for each thing in a list: going over the whole screen each time would be most of their cost.
            if (buffers == ClearBuffers.Depth && clearings_ > 0)
                bounds = depths_;
            depths_ = Area.None;
            clearings_++;
        }
        if ((buffers & ClearBuffers.Stencil) != 0)
            stencilClearings_++;
        // Of cleared depths and stencils the shapes after them tell.
        if ((buffers & ClearBuffers.Color) != 0)
            shapes_.Add(new(Mix((ulong)buffers, color), 0, grid_.Whole, -1, 0, 0));
        if (!bounds.IsEmpty)
            Take(ref steps_, ref stepCount_, 1)[0] = new() { Buffers = buffers, Color = color, Bounds = bounds };
    }

    // Runs for every batch of every frame: no allocation.
    /// <param name="step">All but its triangles and values.</param>
    public void AddDraw(Step step, Mesh mesh, int firstIndex, int indexCount)
    {
        var (shader, texture) = (step.Shader!, step.Texture!);
        var limit = step.Limit.Cut(Target!.Whole);
        if (limit.IsEmpty)
            return;

        var matrix = step.FindPlaces();
        var state = shader.State;
        var values = shader.Values;
        bool hasDepth = state.DepthWrite || state.DepthTest != CompareFunction.Always;
        // The screen's depths are as the last picture has left them.
        if (clearings_ == 0 && hasDepth)
            AddClear(ClearBuffers.Depth | ClearBuffers.Stencil, default);

        ulong seed = Mix(Mix((ulong)shader.Number, MemoryMarshal.Cast<Vector4, ulong>(values)), (ulong)(texture.KnownTiles == null ? texture.Content : ~texture.Number));
        seed = Mix(Mix(seed, new ReadOnlySpan<Matrix3x2>(in step.ToPixels)), new ReadOnlySpan<Area>(in limit));
        if (state.Stencil)
            seed = Mix(seed, (ulong)stencilClearings_);
        int firstVertex = Place(mesh);
        (step.FirstShape, step.FirstIndex) = (shapes_.Count, indexCount_);
        var vertices = vertices_.AsSpan(firstVertex);
        var triangles = mesh.Indices.Slice(firstIndex, indexCount);
        bool mayCover = Covers(state) && !UsesStencil;
        for (int i = 0, count; i + 2 < triangles.Length; i += count)
        {
            count = i + 5 < triangles.Length && IsQuad(vertices, triangles.Slice(i, 6)) ? 6 : 3;
            var corners = new Corners(vertices[triangles[i]], vertices[triangles[i + 1]], vertices[triangles[i + 2]], vertices[triangles[i + count - 1]], step.ToPixels);
            var area = corners.Around.Cut(limit);
            if (area.IsEmpty)
                continue;
            ulong sum = corners.Mix(seed), depth = 0;
            if (hasDepth)
            {
                var (near, far) = corners.GetDepths(matrix);
                depth = shapes_.MakeDepth(clearings_, far);
                // Where it leans, others can go through it.
                if (near != far)
                    sum = Mix(sum, BitConverter.SingleToUInt32Bits(near) + ((ulong)BitConverter.SingleToUInt32Bits(far) << 32));
            }
            var reach = TileGrid.Find(area);
            int firstContent = texture.KnownTiles is { } known ? AddContents(known, texture, corners, area, reach, ref sum) : -1;
            // With no depths around, it is seen whatever lies below, and what follows doesn't depend on that either.
            bool isCover = mayCover && count == 6 && reach.Count >= LeastCover && vertices[triangles[i]].Color.A == byte.MaxValue && depths_.Cut(area).IsEmpty;
            shapes_.Add(new(sum, depth, reach, firstContent, indexCount_, count, isCover ? stepCount_ : -1));
            if (state.DepthWrite)
                depths_ = depths_.Join(area);
            var indices = Take(ref indices_, ref indexCount_, count);
            for (int n = 0; n < indices.Length; n++)
                indices[n] = triangles[i + n] + firstVertex;
        }
        if (shapes_.Count == step.FirstShape)
            return;
        UsesStencil |= state.Stencil;
        (step.ShapeCount, step.IndexCount) = (shapes_.Count - step.FirstShape, indexCount_ - step.FirstIndex);
        (step.Values, step.ValueCount) = (valueCount_, values.Length);
        values.CopyTo(Take(ref values_, ref valueCount_, values.Length));
        Take(ref steps_, ref stepCount_, 1)[0] = step;
    }

    /// <summary>Whether solid pixels leave nothing of what is below them.</summary>
    static bool Covers(in RenderState state) =>
        state is { ColorWrite: true, Stencil: false, Pixels: { Spreads: false, Test: not AlphaTest.DropsSolid } }
        && (!state.Blend || state is { BlendOperation: BlendOperation.Add, SourceColor: BlendFactor.SourceAlpha, DestinationColor: BlendFactor.OneMinusSourceAlpha }
            && state is { SourceAlpha: BlendFactor.One, DestinationAlpha: BlendFactor.OneMinusSourceAlpha or BlendFactor.Zero });

    /// <summary>Adds what a shape shows of a texture that changes in parts.</summary>
    /// <returns>Where the numbers for its tiles begin; -1 for a small shape, which is the same as a whole or not at all.</returns>
    int AddContents(TileGrid known, Texture texture, in Corners corners, in Area area, in TileGrid.Range reach, ref ulong sum)
    {
        const int MostSmallTiles = 16;

        var source = new Source(corners, texture);
        if (reach.Count <= MostSmallTiles)
        {
            var (low, high) = source.Find(area);
            sum = Mix(sum, known.Sum(known.Find(low, high)));
            return -1;
        }
        var contents = shapes_.AddContents(reach.Count, out int first);
        int n = 0;
        for (int row = reach.Bottom; row <= reach.Top; row++)
            for (int column = reach.Left; column <= reach.Right; column++)
            {
                var (low, high) = source.Find(TileGrid.FindTile(column, row).Cut(area));
                contents[n++] = known.Sum(known.Find(low, high));
            }
        return first;
    }

    /// <summary>Two triangles are one parallelogram of one colour: they need no seam.</summary>
    static bool IsQuad(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<int> corners)
    {
        const float Slack = 1e-3f;
        if (corners[3] != corners[0] || corners[4] != corners[2])
            return false;
        ref readonly var a = ref vertices[corners[0]];
        ref readonly var b = ref vertices[corners[1]];
        ref readonly var c = ref vertices[corners[2]];
        ref readonly var d = ref vertices[corners[5]];
        return a.Color == b.Color && b.Color == c.Color && c.Color == d.Color
            && Vector3.DistanceSquared(a.Position + c.Position, b.Position + d.Position) < Slack
            && Vector2.DistanceSquared(a.TexCoord + c.TexCoord, b.TexCoord + d.TexCoord) < Slack * Slack * Slack;
    }

    /// <summary>Whether the open picture draws with these pixels of a texture.</summary>
    public bool Shows(Texture texture, in Area part)
    {
        if (Target == null)
            return false;
        var size = new Vector2(texture.Width, texture.Height);
        // Filters mix neighbours.
        Vector2 least = new Vector2(part.Left - 1, part.Bottom - 1) / size, most = new Vector2(part.Right + 1, part.Top + 1) / size;
        foreach (ref readonly var step in Steps)
        {
            if (step.Shader == null || step.Texture != texture)
                continue;
            if (part == texture.Whole)
                return true;
            foreach (ref readonly var shape in shapes_.Shapes.Slice(step.FirstShape, step.ShapeCount))
            {
                Vector2 low = new(float.MaxValue), high = new(float.MinValue);
                foreach (int index in indices_.AsSpan(shape.FirstIndex, shape.IndexCount))
                    (low, high) = (Vector2.Min(low, vertices_[index].TexCoord), Vector2.Max(high, vertices_[index].TexCoord));
                if (low.X < most.X && low.Y < most.Y && high.X > least.X && high.Y > least.Y)
                    return true;
            }
        }
        return false;
    }

    /// <returns>Where the mesh's vertices begin, as they are now.</returns>
    int Place(Mesh mesh)
    {
        if (mesh.LoggedIn != Number)
        {
            (mesh.LoggedIn, mesh.LoggedAt) = (Number, vertexCount_);
            mesh.Vertices.CopyTo(Take(ref vertices_, ref vertexCount_, mesh.Vertices.Length));
        }
        return mesh.LoggedAt;
    }

    static Span<T> Take<T>(ref T[] room, ref int used, int count)
    {
        if (room.Length < used + count)
            Array.Resize(ref room, Math.Max(room.Length * 2, used + count));
        used += count;
        return room.AsSpan(used - count, count);
    }

    internal static ulong Mix(ulong sum, ulong value)
    {
        sum = (sum ^ value) * 0x9E37_79B9_7F4A_7C15;
        return sum ^ sum >> 29;
    }

    static ulong Mix(ulong sum, Vector4 value) => Mix(sum, new ReadOnlySpan<Vector4>(in value));

    static ulong Mix<T>(ulong sum, ReadOnlySpan<T> values) where T : unmanaged
    {
        foreach (ulong value in MemoryMarshal.Cast<T, ulong>(values))
            sum = Mix(sum, value);
        return sum;
    }
}
