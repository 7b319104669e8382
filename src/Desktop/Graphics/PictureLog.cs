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

    /// <summary>Each of them has all steps looked through once more.</summary>
    const int MostChanges = 6;

    Step[] steps_ = new Step[256];
    (ulong Sum, Area Bounds)[] last_ = [];
    int lastCount_ = -1;

    /// <summary>Where depths have been drawn over the last clearing, and to what that has set them; no number before the first.</summary>
    Area depths_ = Area.None;
    float clearDepth_ = float.NaN;

    readonly Area[] changes_ = new Area[MostChanges];
    int changeCount_;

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
        // Windows clear depths for each thing in a list: going over the whole screen each time would be most of their cost.
        bool isKnown = buffers == ClearBuffers.Depth && depth == clearDepth_;
        (step.Buffers, step.Color, step.Depth, step.Stencil, step.Bounds) = (buffers, color, depth, stencil, isKnown ? depths_ : screen);
        if ((buffers & ClearBuffers.Depth) != 0)
            (depths_, clearDepth_) = (Area.None, depth);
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
        if (step.Shader.State.DepthWrite && !added.Bounds.IsEmpty)
            depths_ = depths_.Join(added.Bounds);
    }

    /// <summary>The parts of the screen that differ from the last picture. They don't overlap: blending twice would show.</summary>
    public ReadOnlySpan<Area> FindChanges(in Area screen)
    {
        changeCount_ = 0;
        if (lastCount_ < 0)
            AddChange(screen);
        else
            CompareSteps(screen);
        return changes_.AsSpan(0, changeCount_);
    }

    void CompareSteps(in Area screen)
    {
        int least = Math.Min(Count, lastCount_), head = 0, tail = 0;
        while (head < least && steps_[head].Sum == last_[head].Sum)
            head++;
        while (tail < least - head && steps_[Count - 1 - tail].Sum == last_[lastCount_ - 1 - tail].Sum)
            tail++;
        for (int i = head; i < Math.Max(Count, lastCount_) - tail; i++)
        {
            // Where as many steps lie between, those that stayed are told apart.
            if (Count == lastCount_ && steps_[i].Sum == last_[i].Sum)
                continue;
            if (i < Count - tail)
                AddChange(steps_[i].Bounds.Cut(screen));
            if (i < lastCount_ - tail)
                AddChange(last_[i].Bounds.Cut(screen));
        }
    }

    /// <summary>Takes in the parts that it touches; when there are too many, also the one that grows least.</summary>
    void AddChange(Area change)
    {
        if (change.IsEmpty)
            return;
        for (int i = 0; i < changeCount_; i++)
        {
            if (changes_[i].Cut(change).IsEmpty)
                continue;
            change = change.Join(changes_[i]);
            changes_[i] = changes_[--changeCount_];
            i = -1;
        }
        if (changeCount_ < MostChanges)
        {
            changes_[changeCount_++] = change;
            return;
        }
        int nearest = 0;
        for (int i = 1; i < changeCount_; i++)
            if (Growth(i) < Growth(nearest))
                nearest = i;
        change = change.Join(changes_[nearest]);
        changes_[nearest] = changes_[--changeCount_];
        AddChange(change);

        long Growth(int i) => change.Join(changes_[i]).Size - changes_[i].Size;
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
        clearDepth_ = float.NaN;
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
