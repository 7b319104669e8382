using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// What the window's picture is made of, in the order of the calls, with the vertices as they were. The picture is drawn when it is whole, and
/// comparing it with the one before tells which part of the screen has changed at all: often none.
/// </summary>
sealed class PictureLog
{
    /// <summary>A clearing, or the drawing of a range of triangles. Equal steps draw equal pixels.</summary>
    public struct Step
    {
        /// <summary>Null for a clearing.</summary>
        public GlMesh? Mesh;
        public GlShader? Shader;
        public uint Texture;
        public int FirstIndex, IndexCount;
        public int Vertices, Indices;
        public int Values, ValueCount;
        public Matrix4x4 Transform, Projection;
        public Area Viewport, Clip;
        public ClearBuffers Buffers;
        public Vector4 Color;
        public float Depth;
        public int Stencil;

        /// <summary>The pixels that it can reach.</summary>
        public Area Bounds;

        /// <summary>A sum over all that decides what is drawn.</summary>
        public ulong Sum;
    }

    readonly record struct Range(int Start, int Count);

    Step[] steps_ = new Step[256];
    (ulong Sum, Area Bounds)[] last_ = [];
    int lastCount_ = -1;

    MeshVertex[] vertices_ = new MeshVertex[4096];
    int[] indices_ = new int[8192];
    Vector4[] values_ = new Vector4[16];
    int vertexCount_, indexCount_, valueCount_;
    readonly List<Range> vertexRanges_ = [], indexRanges_ = [];

    public int Count { get; private set; }
    public ReadOnlySpan<Step> Steps => steps_.AsSpan(0, Count);

    public int AddVertices(ReadOnlySpan<MeshVertex> vertices)
    {
        vertexRanges_.Add(new(vertexCount_, vertices.Length));
        vertices.CopyTo(Take(ref vertices_, ref vertexCount_, vertices.Length));
        return vertexRanges_.Count - 1;
    }

    public int AddIndices(ReadOnlySpan<int> indices)
    {
        indexRanges_.Add(new(indexCount_, indices.Length));
        indices.CopyTo(Take(ref indices_, ref indexCount_, indices.Length));
        return indexRanges_.Count - 1;
    }

    public ReadOnlySpan<MeshVertex> GetVertices(int number) => vertices_.AsSpan(vertexRanges_[number].Start, vertexRanges_[number].Count);
    public ReadOnlySpan<int> GetIndices(int number) => indices_.AsSpan(indexRanges_[number].Start, indexRanges_[number].Count);
    public ReadOnlySpan<Vector4> GetValues(in Step step) => values_.AsSpan(step.Values, step.ValueCount);

    public void AddClear(ClearBuffers buffers, Vector4 color, float depth, int stencil, in Area screen)
    {
        ref var step = ref Take(ref steps_);
        (step.Buffers, step.Color, step.Depth, step.Stencil, step.Bounds) = (buffers, color, depth, stencil, screen);
        step.Sum = Mix(Mix(Mix((ulong)buffers + 1, color), BitConverter.SingleToUInt32Bits(depth)), (ulong)stencil);
    }

    /// <param name="step">All but its sum, its bounds and where its values lie.</param>
    /// <param name="content">Changes with the pixels of the texture.</param>
    public void AddDraw(in Step step, long content, ReadOnlySpan<Vector4> values)
    {
        ref var added = ref Take(ref steps_);
        added = step;
        (added.Values, added.ValueCount) = (valueCount_, values.Length);
        values.CopyTo(Take(ref values_, ref valueCount_, values.Length));

        ulong sum = Mix(Mix(step.Shader!.Handle, (ulong)content), MemoryMarshal.Cast<Vector4, ulong>(values));
        sum = Mix(Mix(sum, new ReadOnlySpan<Matrix4x4>(in step.Transform)), new ReadOnlySpan<Matrix4x4>(in step.Projection));
        sum = Mix(sum, new ReadOnlySpan<Area>(in step.Viewport));
        if (step.Shader.State.Clip)
            sum = Mix(sum, new ReadOnlySpan<Area>(in step.Clip));

        var vertices = GetVertices(step.Vertices);
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (int index in GetIndices(step.Indices).Slice(step.FirstIndex, step.IndexCount))
        {
            ref readonly var vertex = ref vertices[index];
            sum = Mix(sum, new ReadOnlySpan<MeshVertex>(in vertex));
            var place = new Vector2(vertex.Position.X, vertex.Position.Y);
            least = Vector2.Min(least, place);
            most = Vector2.Max(most, place);
        }
        added.Sum = sum;
        added.Bounds = FindBounds(least, most, step.Transform * step.Projection, step.Viewport).Cut(step.Viewport);
        if (step.Shader.State.Clip)
            added.Bounds = added.Bounds.Cut(step.Clip);
    }

    /// <summary>The part of the screen that differs from the last picture; empty when none does.</summary>
    public Area FindChange(in Area screen)
    {
        if (lastCount_ < 0)
            return screen;
        int least = Math.Min(Count, lastCount_), head = 0, tail = 0;
        while (head < least && steps_[head].Sum == last_[head].Sum)
            head++;
        while (tail < least - head && steps_[Count - 1 - tail].Sum == last_[lastCount_ - 1 - tail].Sum)
            tail++;
        var change = Area.None;
        for (int i = head; i < Math.Max(Count, lastCount_) - tail; i++)
        {
            // Where as many steps lie between, those that stayed are told apart.
            if (Count == lastCount_ && steps_[i].Sum == last_[i].Sum)
                continue;
            if (i < Count - tail)
                change = change.Join(steps_[i].Bounds);
            if (i < lastCount_ - tail)
                change = change.Join(last_[i].Bounds);
        }
        return change.Cut(screen);
    }

    /// <summary>Something else was drawn on the screen: the next picture is drawn whole.</summary>
    public void Forget() => lastCount_ = -1;

    /// <summary>The screen shows what this log says; the next picture begins.</summary>
    public void Next()
    {
        if (last_.Length < Count)
            last_ = new (ulong, Area)[steps_.Length];
        for (int i = 0; i < Count; i++)
            last_[i] = (steps_[i].Sum, steps_[i].Bounds);
        lastCount_ = Count;
        steps_.AsSpan(0, Count).Clear();
        Count = vertexCount_ = indexCount_ = valueCount_ = 0;
        vertexRanges_.Clear();
        indexRanges_.Clear();
    }

    ref Step Take(ref Step[] steps)
    {
        if (Count == steps.Length)
            Array.Resize(ref steps, Count * 2);
        return ref steps[Count++];
    }

    static Span<T> Take<T>(ref T[] room, ref int used, int count)
    {
        if (room.Length < used + count)
            Array.Resize(ref room, Math.Max(room.Length * 2, used + count));
        used += count;
        return room.AsSpan(used - count, count);
    }

    static Area FindBounds(Vector2 least, Vector2 most, in Matrix4x4 matrix, in Area viewport)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in (ReadOnlySpan<Vector2>)[least, most, new(least.X, most.Y), new(most.X, least.Y)])
        {
            var place = Vector2.Transform(corner, matrix);
            low = Vector2.Min(low, place);
            high = Vector2.Max(high, place);
        }
        // Depth moves nothing sideways, and all projections are flat: the matrix says it all.
        var size = new Vector2(viewport.Right - viewport.Left, viewport.Top - viewport.Bottom) / 2;
        var start = new Vector2(viewport.Left, viewport.Bottom);
        low = Vector2.Clamp((low + Vector2.One) * size, new(-9), size * 2 + new Vector2(9)) + start;
        high = Vector2.Clamp((high + Vector2.One) * size, new(-9), size * 2 + new Vector2(9)) + start;
        return new((int)MathF.Floor(low.X) - 1, (int)MathF.Floor(low.Y) - 1, (int)MathF.Ceiling(high.X) + 1, (int)MathF.Ceiling(high.Y) + 1);
    }

    static ulong Mix(ulong sum, ulong value)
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
