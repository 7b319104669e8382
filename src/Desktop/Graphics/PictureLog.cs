using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// What a picture is made of, in the order of the calls. It is drawn when it is whole, and only where it differs from the one before:
/// a tile over which the same triangles go in the same order shows the same pixels.
/// </summary>
sealed partial class PictureLog
{
    /// <summary>A clearing, or the drawing of a range of triangles.</summary>
    public struct Step
    {
        /// <summary>Null for a clearing.</summary>
        public GlShader? Shader;
        public uint Texture;
        public int FirstIndex, IndexCount;
        public int Values, ValueCount;
        public Matrix4x4 Transform, Projection;
        public Area Viewport, Clip;

        /// <summary>From the places of vertices to pixels.</summary>
        public Matrix3x2 ToPixels;

        public ClearBuffers Buffers;
        public Vector4 Color;
        public float Depth;
        public int Stencil;

        /// <summary>The pixels that a clearing has to reach.</summary>
        public Area Bounds;
    }

    /// <summary>The tiles that a triangle reaches; the last ones are included.</summary>
    readonly record struct Reach(ushort Left, ushort Bottom, ushort Right, ushort Top);

    /// <summary>By so much of a pixel a card may round the edges of a triangle.</summary>
    const float Rounding = 1 / 16f;

    static int pictures_;

    Step[] steps_ = new Step[256];
    MeshVertex[] vertices_ = new MeshVertex[4096];
    int[] indices_ = new int[8192];
    Reach[] reaches_ = new Reach[2048];
    Vector4[] values_ = new Vector4[16];

    int stepCount_, vertexCount_, indexCount_, reachCount_, valueCount_;

    /// <summary>For each tile a number for all that was drawn on it; 0 for nothing.</summary>
    ulong[] sums_ = [];

    /// <summary>For each tile the last clearing before the last triangle.</summary>
    int[] clearings_ = [];
    int clearing_;
    ulong clearingSum_;
    TileGrid tiles_ = new(1, 1);

    /// <summary>Where depths have been drawn over the last clearing, and to what that has set them; no number before the first.</summary>
    Area depths_ = Area.None;
    float clearDepth_ = float.NaN;

    /// <summary>Where the picture will be drawn; null while none is open.</summary>
    public GlTarget? Target { get; private set; }

    /// <summary>Tells the pictures of all logs apart.</summary>
    public int Number { get; private set; }

    public Span<Step> Steps => steps_.AsSpan(0, stepCount_);
    public ReadOnlySpan<MeshVertex> Vertices => vertices_.AsSpan(0, vertexCount_);
    public ReadOnlySpan<Vector4> GetValues(in Step step) => values_.AsSpan(step.Values, step.ValueCount);

    public void Begin(GlTarget target)
    {
        Target = target;
        Number = ++pictures_;
        tiles_ = target.Tiles;
        if (sums_.Length < tiles_.Sums.Length)
            (sums_, clearings_) = (new ulong[tiles_.Sums.Length], new int[tiles_.Sums.Length]);
        Array.Clear(sums_, 0, tiles_.Sums.Length);
        steps_.AsSpan(0, stepCount_).Clear();
        stepCount_ = vertexCount_ = indexCount_ = reachCount_ = valueCount_ = 0;
        (depths_, clearDepth_) = (Area.None, float.NaN);
    }

    public void AddClear(ClearBuffers buffers, Vector4 color, float depth, int stencil)
    {
        var whole = Target!.Whole;
        // Windows clear depths for each thing in a list: going over the whole screen each time would be most of their cost.
        bool isKnown = buffers == ClearBuffers.Depth && depth == clearDepth_;
        if ((buffers & ClearBuffers.Depth) != 0)
            clearDepth_ = depth;
        var bounds = isKnown ? depths_ : whole;
        depths_ = (buffers & ClearBuffers.Depth) != 0 ? Area.None : depths_;
        if (bounds.IsEmpty)
            return;
        Take(ref steps_, ref stepCount_, 1)[0] = new() { Buffers = buffers, Color = color, Depth = depth, Stencil = stencil, Bounds = bounds };

        clearing_++;
        clearingSum_ = Mix(Mix((ulong)buffers + 1, color), BitConverter.SingleToUInt32Bits(depth) + ((ulong)stencil << 32));
        if ((buffers & ClearBuffers.Color) != 0)
            sums_.AsSpan(0, tiles_.Sums.Length).Fill(clearingSum_);
    }

    // Runs for every batch of every frame: no allocation.
    /// <param name="step">All but its triangles and values.</param>
    public void AddDraw(in Step step, GlMesh mesh, int firstIndex, int indexCount, GlTexture image)
    {
        var shader = step.Shader!;
        var viewport = step.Viewport;
        var limit = viewport.Cut(Target!.Whole);
        if (shader.State.Clip)
            limit = limit.Cut(step.Clip);
        if (limit.IsEmpty)
            return;

        var picture = image.KnownTiles;
        var values = shader.Values;
        ulong seed = Mix(Mix(shader.Handle, picture == null ? (ulong)image.Content : ~(ulong)image.Handle), MemoryMarshal.Cast<Vector4, ulong>(values));
        seed = Mix(Mix(seed, new ReadOnlySpan<Matrix4x4>(in step.Transform)), new ReadOnlySpan<Matrix4x4>(in step.Projection));
        seed = Mix(seed, new ReadOnlySpan<Area>(in limit));

        // Depth moves nothing sideways, and all projections are flat.
        var matrix = step.Transform * step.Projection;
        var half = new Vector2(viewport.Right - viewport.Left, viewport.Top - viewport.Bottom) / 2;
        var toPixels = new Matrix3x2(
            matrix.M11 * half.X, matrix.M12 * half.Y, matrix.M21 * half.X, matrix.M22 * half.Y,
            (matrix.M41 + 1) * half.X + viewport.Left, (matrix.M42 + 1) * half.Y + viewport.Bottom);

        int firstVertex = Place(mesh), first = indexCount_;
        var vertices = vertices_.AsSpan(firstVertex);
        var triangles = mesh.Indices.Slice(firstIndex, indexCount);
        var drawn = Area.None;
        for (int i = 0; i + 2 < triangles.Length; i += 3)
        {
            ref readonly var a = ref vertices[triangles[i]];
            ref readonly var b = ref vertices[triangles[i + 1]];
            ref readonly var c = ref vertices[triangles[i + 2]];
            var corners = new Corners(a, b, c, toPixels);
            var area = corners.Area.Cut(limit);
            if (area.IsEmpty)
                continue;
            drawn = drawn.Join(area);
            var indices = Take(ref indices_, ref indexCount_, 3);
            (indices[0], indices[1], indices[2]) = (triangles[i] + firstVertex, triangles[i + 1] + firstVertex, triangles[i + 2] + firstVertex);
            var reach = Take(ref reaches_, ref reachCount_, 1)[0] = FindReach(area);

            ulong sum = Mix(Mix(Mix(seed, a), b), c);
            for (int row = reach.Bottom; row <= reach.Top; row++)
                for (int column = reach.Left; column <= reach.Right; column++)
                {
                    int number = row * tiles_.Columns + column;
                    ref ulong tile = ref sums_[number];
                    // Other depths matter to what is drawn after them, if there was something before.
                    if (clearings_[number] != clearing_ && tile != 0)
                        tile = Mix(tile, clearingSum_);
                    clearings_[number] = clearing_;
                    tile = Mix(tile, picture == null ? sum : sum ^ corners.SumSource(picture, image, FindArea(column, row, column + 1, row + 1).Cut(area)));
                }
        }
        if (indexCount_ == first)
            return;
        if (shader.State.DepthWrite)
            depths_ = depths_.Join(drawn);
        ref var added = ref Take(ref steps_, ref stepCount_, 1)[0];
        added = step;
        added.ToPixels = toPixels;
        (added.FirstIndex, added.IndexCount) = (first, indexCount_ - first);
        (added.Values, added.ValueCount) = (valueCount_, values.Length);
        values.CopyTo(Take(ref values_, ref valueCount_, values.Length));
    }

    /// <summary>A triangle on its way from the texture to the target.</summary>
    readonly ref struct Corners
    {
        readonly Vector2 a_, b_, c_, textureA_, textureB_, textureC_;

        public Corners(in MeshVertex a, in MeshVertex b, in MeshVertex c, in Matrix3x2 toPixels)
        {
            a_ = Vector2.Transform(new(a.Position.X, a.Position.Y), toPixels);
            b_ = Vector2.Transform(new(b.Position.X, b.Position.Y), toPixels);
            c_ = Vector2.Transform(new(c.Position.X, c.Position.Y), toPixels);
            (textureA_, textureB_, textureC_) = (a.TexCoord, b.TexCoord, c.TexCoord);
        }

        public Area Area
        {
            get
            {
                // A pixel is drawn when its middle is covered. Far outside, numbers would not fit.
                var low = Vector2.Clamp(Vector2.Min(Vector2.Min(a_, b_), c_) - new Vector2(0.5f + Rounding), new(-1), new(ushort.MaxValue));
                var high = Vector2.Clamp(Vector2.Max(Vector2.Max(a_, b_), c_) + new Vector2(0.5f + Rounding), new(-1), new(ushort.MaxValue));
                return new((int)MathF.Ceiling(low.X), (int)MathF.Ceiling(low.Y), (int)MathF.Floor(high.X), (int)MathF.Floor(high.Y));
            }
        }

        /// <summary>A number for what the triangle takes from a texture for a part of the target.</summary>
        public ulong SumSource(TileGrid tiles, GlTexture texture, in Area part)
        {
            var size = new Vector2(texture.Width, texture.Height);
            Vector2 u = b_ - a_, v = c_ - a_, textureU = (textureB_ - textureA_) * size, textureV = (textureC_ - textureA_) * size;
            float area = u.X * v.Y - u.Y * v.X;
            if (texture.Wrap != TextureWrap.Clamp || texture.Filter == TextureFilter.Trilinear || MathF.Abs(area) < 1)
                return tiles.Sum(Vector2.Zero, size);
            Vector2 perX = (textureU * v.Y - textureV * u.Y) / area, perY = (textureV * u.X - textureU * v.X) / area;
            var half = new Vector2(part.Right - part.Left, part.Top - part.Bottom) / 2;
            var way = new Vector2(part.Left, part.Bottom) + half - a_;
            // From the middle of the first pixel to that of the last; filters mix the texels around it.
            var middle = textureA_ * size + perX * way.X + perY * way.Y;
            var reach = Vector2.Abs(perX) * (half.X - 0.5f) + Vector2.Abs(perY) * (half.Y - 0.5f) + new Vector2(texture.Filter == TextureFilter.Point ? 0.01f : 0.49f);
            return tiles.Sum(middle - reach, middle + reach);
        }
    }

    /// <summary>Whether the open picture draws with these pixels of a texture.</summary>
    public bool Shows(GlTexture texture, in Area part)
    {
        if (Target == null)
            return false;
        var size = new Vector2(texture.Width, texture.Height);
        // Filters mix neighbours.
        Vector2 least = new Vector2(part.Left - 1, part.Bottom - 1) / size, most = new Vector2(part.Right + 1, part.Top + 1) / size;
        foreach (ref readonly var step in steps_.AsSpan(0, stepCount_))
        {
            if (step.Shader == null || step.Texture != texture.Handle)
                continue;
            if (part == texture.Whole)
                return true;
            for (int i = step.FirstIndex; i < step.FirstIndex + step.IndexCount; i += 3)
            {
                Vector2 a = vertices_[indices_[i]].TexCoord, b = vertices_[indices_[i + 1]].TexCoord, c = vertices_[indices_[i + 2]].TexCoord;
                Vector2 low = Vector2.Min(Vector2.Min(a, b), c), high = Vector2.Max(Vector2.Max(a, b), c);
                if (low.X < most.X && low.Y < most.Y && high.X > least.X && high.Y > least.Y)
                    return true;
            }
        }
        return false;
    }

    /// <returns>Where the mesh's vertices begin, as they are now.</returns>
    int Place(GlMesh mesh)
    {
        if (mesh.LoggedIn != Number)
        {
            (mesh.LoggedIn, mesh.LoggedAt) = (Number, vertexCount_);
            mesh.Vertices.CopyTo(Take(ref vertices_, ref vertexCount_, mesh.Vertices.Length));
        }
        return mesh.LoggedAt;
    }

    static Area FindArea(int left, int bottom, int right, int top) => new(left * TileGrid.Size, bottom * TileGrid.Size, right * TileGrid.Size, top * TileGrid.Size);

    static Reach FindReach(in Area area) => new(
        (ushort)(area.Left / TileGrid.Size), (ushort)(area.Bottom / TileGrid.Size), (ushort)((area.Right - 1) / TileGrid.Size), (ushort)((area.Top - 1) / TileGrid.Size));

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

    static ulong Mix(ulong sum, in MeshVertex value) => Mix(sum, new ReadOnlySpan<MeshVertex>(in value));

    static ulong Mix<T>(ulong sum, ReadOnlySpan<T> values) where T : unmanaged
    {
        foreach (ulong value in MemoryMarshal.Cast<T, ulong>(values))
            sum = Mix(sum, value);
        return sum;
    }
}
