using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// What a picture is made of, in the order of the calls. It is drawn when it is whole, and only where it differs from the one before:
/// a tile over which the same triangles go in the same order shows the same pixels. What lies below something solid makes no difference.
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

    /// <summary>A triangle, or the two of a parallelogram.</summary>
    /// <param name="Reach">The tiles that it may touch.</param>
    /// <param name="FirstUse">Where it says for each of them whether there is something to draw.</param>
    readonly record struct Shape(int FirstIndex, int IndexCount, TileGrid.Range Reach, int FirstUse);

    /// <summary>What the shapes of a step have in common.</summary>
    /// <param name="Seed">A number for all of it.</param>
    /// <param name="PlainSeed">The same without the texture and all places.</param>
    readonly record struct Brush(RenderState State, Texture Texture, ulong Seed, ulong PlainSeed, Matrix4x4 Matrix);

    /// <summary>What the steps so far make of a tile.</summary>
    struct Tile
    {
        /// <summary>Numbers for the colours, 0 before there are any, and for depths and stencil.</summary>
        public ulong Colors, Depths;

        /// <summary>Nothing reaches further to the front.</summary>
        public float Nearest;

        /// <summary>The last clearing of depths that it took in.</summary>
        public int Clearing;

        /// <summary>Shapes before this one are covered.</summary>
        public int FirstSeen;
    }

    const float Farthest = 1;

    static int pictures_;

    Step[] steps_ = new Step[256];
    MeshVertex[] vertices_ = new MeshVertex[4096];
    int[] indices_ = new int[8192];
    Shape[] shapes_ = new Shape[2048];
    bool[] uses_ = new bool[16384];
    Vector4[] values_ = new Vector4[16];
    int stepCount_, vertexCount_, indexCount_, shapeCount_, useCount_, valueCount_;

    TileGrid grid_ = new(1, 1);
    int width_, height_;
    Tile[] tiles_ = [];

    // The last clearing of depths. Tiles take it in when something is drawn on them.
    int clearing_;
    ulong clearedDepths_;

    /// <summary>No number while the depths are those of the last picture.</summary>
    float clearDepth_;


    /// <summary>Where depths have been drawn since.</summary>
    Area depths_;

    /// <summary>Where the picture will be drawn; null while none is open.</summary>
    public Texture? Target { get; private set; }

    /// <summary>Tells the pictures of all logs apart.</summary>
    public int Number { get; private set; }

    /// <summary>Something asks the stencil, or writes it.</summary>
    public bool UsesStencil { get; private set; }

    public Span<Step> Steps => steps_.AsSpan(0, stepCount_);
    public ReadOnlySpan<MeshVertex> Vertices => vertices_.AsSpan(0, vertexCount_);
    public ReadOnlySpan<Vector4> GetValues(in Step step) => values_.AsSpan(step.Values, step.ValueCount);

    public void Begin(Texture target)
    {
        Target = target;
        Number = ++pictures_;
        grid_ = target.Tiles;
        (width_, height_) = (target.Width, target.Height);
        if (tiles_.Length < grid_.Sums.Length)
            tiles_ = new Tile[grid_.Sums.Length];
        steps_.AsSpan(0, stepCount_).Clear();
        stepCount_ = vertexCount_ = indexCount_ = shapeCount_ = useCount_ = valueCount_ = 0;
        UsesStencil = false;
        (clearing_, clearedDepths_, clearDepth_, depths_) = (0, 1, float.NaN, Area.None);
        var untouched = new Tile { Clearing = -1 };
        foreach (ref var tile in tiles_.AsSpan(0, grid_.Sums.Length))
            tile = untouched;
    }

    public void AddClear(ClearBuffers buffers, Vector4 color)
    {
        var bounds = Target!.Whole;
        ulong sum = Mix((ulong)buffers + 1, color);
        if ((buffers & ClearBuffers.Depth) != 0)
        {
            // Windows clear depths for each thing in a list: going over the whole screen each time would be most of their cost.
            if (buffers == ClearBuffers.Depth && clearDepth_ == Farthest)
                bounds = depths_;
            (clearDepth_, depths_) = (Farthest, Area.None);
            clearedDepths_ = UsesStencil && (buffers & ClearBuffers.Stencil) == 0 ? Mix(clearedDepths_, sum + (ulong)shapeCount_) : 1;
            clearing_++;
        }
        else if ((buffers & ClearBuffers.Stencil) != 0)
        {
            clearedDepths_ = Mix(clearedDepths_, sum + (ulong)shapeCount_);
            clearing_++;
        }
        if (bounds.IsEmpty)
            return;
        Take(ref steps_, ref stepCount_, 1)[0] = new() { Buffers = buffers, Color = color, Bounds = bounds };
        if ((buffers & ClearBuffers.Color) != 0)
            foreach (ref var tile in tiles_.AsSpan(0, grid_.Sums.Length))
                tile.Colors = sum;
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
        var values = shader.Values;
        ulong sum = Mix((ulong)shader.Number, MemoryMarshal.Cast<Vector4, ulong>(values));
        ulong seed = Mix(sum, texture.KnownTiles == null ? (ulong)texture.Content : ~(ulong)texture.Number);
        seed = Mix(Mix(seed, new ReadOnlySpan<Matrix3x2>(in step.ToPixels)), new ReadOnlySpan<Area>(in limit));
        var brush = new Brush(shader.State, texture, seed, sum, matrix);

        // The screen's depths are as the last picture has left them.
        if (clearing_ == 0 && (shader.State.DepthWrite || shader.State.DepthTest != CompareFunction.Always))
            AddClear(ClearBuffers.Depth | ClearBuffers.Stencil, default);

        int firstVertex = Place(mesh);
        (step.FirstShape, step.FirstIndex) = (shapeCount_, indexCount_);
        var vertices = vertices_.AsSpan(firstVertex);
        var triangles = mesh.Indices.Slice(firstIndex, indexCount);
        var drawn = Area.None;
        for (int i = 0; i + 2 < triangles.Length;)
        {
            int count = i + 5 < triangles.Length && IsQuad(vertices, triangles.Slice(i, 6)) ? 6 : 3;
            var corners = new Corners(vertices[triangles[i]], vertices[triangles[i + 1]], vertices[triangles[i + 2]], vertices[triangles[i + count - 1]], step.ToPixels);
            var area = corners.Around.Cut(limit);
            if (!area.IsEmpty)
            {
                drawn = drawn.Join(area);
                var shape = Take(ref shapes_, ref shapeCount_, 1)[0] = new(indexCount_, count, TileGrid.Find(area), useCount_);
                foreach (ref int index in Take(ref indices_, ref indexCount_, count))
                    index = triangles[i++] + firstVertex;
                AddShape(shape, corners, area, count == 6 ? corners.Inside.Cut(limit) : Area.None, brush);
            }
            else
            {
                i += count;
            }
        }
        if (shapeCount_ == step.FirstShape)
            return;
        UsesStencil |= shader.State.Stencil;
        if (shader.State.DepthWrite)
            depths_ = depths_.Join(drawn);
        step.ShapeCount = shapeCount_ - step.FirstShape;
        (step.Values, step.ValueCount) = (valueCount_, values.Length);
        values.CopyTo(Take(ref values_, ref valueCount_, values.Length));
        Take(ref steps_, ref stepCount_, 1)[0] = step;
    }

    void AddShape(in Shape shape, in Corners corners, in Area area, in Area inside, in Brush brush)
    {
        var state = brush.State;
        var (near, far) = corners.GetDepths(brush.Matrix);
        var tint = corners.Tint;
        ulong sum = corners.Mix(brush.Seed), depth = BitConverter.SingleToUInt32Bits(near) + ((ulong)BitConverter.SingleToUInt32Bits(far) << 32);
        ulong plain = Mix(brush.PlainSeed, tint is { } one ? Unsafe.BitCast<Rgba32, uint>(one) : 0);
        bool tests = state.DepthTest != CompareFunction.Always, mayCover = state is { Covers: true, ColorWrite: true, Stencil: false } && !UsesStencil && tint is { A: byte.MaxValue };
        var known = brush.Texture.KnownTiles;
        var colors = brush.Texture.Colors;
        var source = new Source(corners, brush.Texture);
        var uses = Take(ref uses_, ref useCount_, shape.Reach.Count);
        int use = 0;
        for (int row = shape.Reach.Bottom; row <= shape.Reach.Top; row++)
            for (int column = shape.Reach.Left; column <= shape.Reach.Right; column++, use++)
            {
                int x = column * TileGrid.Size, y = row * TileGrid.Size;
                var whole = new Area(x, y, Math.Min(x + TileGrid.Size, width_), Math.Min(y + TileGrid.Size, height_));
                var (low, high) = source.Find(whole.Cut(area));
                uint color = colors?.Find(low, high) ?? ColorGrid.Mixed;
                uses[use] = color != ColorGrid.Clear || !state.SparesClear;
                if (!uses[use])
                    continue;

                // One colour all over a tile is the same wherever it comes from.
                bool fills = whole.Cut(inside) == whole, isPlain = fills && tint != null && ColorGrid.IsColor(color);
                ulong shown = isPlain ? Mix(plain, color) : known != null ? sum ^ known.Sum(known.Find(low, high)) : sum;

                ref var tile = ref tiles_[row * grid_.Columns + column];
                if (tile.Clearing != clearing_)
                    (tile.Clearing, tile.Depths, tile.Nearest) = (clearing_, clearedDepths_, clearDepth_);

                // What lies before all others is seen whatever their depths are.
                bool passes = !state.Stencil && (!tests || far <= tile.Nearest), covers = fills && mayCover && passes && ColorGrid.IsSolid(color);
                if (state.ColorWrite)
                    tile.Colors = Mix(covers ? 1 : tile.Colors, passes ? shown : Mix(Mix(shown, depth), tile.Depths));
                if (covers && (state.DepthWrite || clearing_ == 0 || tile.Nearest == clearDepth_))
                    tile.FirstSeen = shapeCount_ - 1;
                if (!state.DepthWrite && !state.StencilReplace)
                    continue;
                tile.Depths = Mix(covers ? 1 : tile.Depths, Mix(covers ? 1 : shown, depth));
                tile.Nearest = Math.Min(tile.Nearest, near);
            }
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
            foreach (ref readonly var shape in shapes_.AsSpan(step.FirstShape, step.ShapeCount))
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
