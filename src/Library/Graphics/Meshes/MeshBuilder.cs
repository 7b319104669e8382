/*
 * Turns shapes into vertices and indices for one material, with a separate store for each depth
 * layer. A shape starts with ReadyAddition, which picks layer and group and fixes the number of
 * its first vertex; AddVertex and the index methods then write to that group. AddQuad does the
 * whole sequence in one call. The current depth, the depth range and the primitive counter belong
 * to the MeshManager and are shared with its other builders, so the order of calls across
 * materials decides what covers what.
 */
namespace VeltaLibrary;

/// <summary>Collects the triangles that are drawn with one material, apart for each depth layer.</summary>
public sealed partial class MeshBuilder : IDisposable
{
    const int QuadIndices = 6;

    /// <summary>Each primitive lies a step nearer than the one before, so that later drawing covers earlier drawing.</summary>
    public static bool DepthStepEnable = true;

    public readonly MeshManager meshMan;
    /// <summary>
    /// Keyed by depth layer number. Reset empties the layers but keeps them, so their groups serve
    /// later frames.
    /// </summary>
    public readonly Dictionary<int, Layer> layers = [];
    public bool vertexColor { get; private set; }
    public Material material { get; private set; }
    public readonly float DEPTH_SCALE;
    public readonly float DEPTH_STEP;

    /// <summary>
    /// The layer of the shape begun last. A change of CurrentDepthLayer on the manager takes effect
    /// here only when the next shape begins, so a shape is not torn between two layers.
    /// </summary>
    public Layer currentLayer;

    /// <summary>Frames in a row without a triangle.</summary>
    public int emptyFrames;

    public MeshBuilder(MeshManager meshMan, bool vertexColor, Material material)
    {
        this.meshMan = meshMan;
        this.vertexColor = vertexColor;
        this.material = material;
        // The test groups as (no offscreen or under 17 depth bits) ? 1024 : 1.5. The step is then
        // 107.52 or 0.1575. Near the starting depth of 1,498,976 floats lie 0.125 apart, so the
        // small step rounds to 0.125 there and still moves the depth.
        DEPTH_SCALE = meshMan.offscreen_ == null || meshMan.GetGraphics().GetDepthBits() < 17 ? 1024 : 1.5f;
        DEPTH_STEP = DEPTH_SCALE * 0.105f;
        layers.Add(0, currentLayer = new(this, 0));
    }

    public bool HasVertexColor => vertexColor;
    public bool IsDisposed { get; private set; }

    public void Reset()
    {
        foreach (var layer in layers.Values)
            layer.Reset();
    }

    /// <summary>Starts a shape: its vertices and triangles follow.</summary>
    public void ReadyAddition() => BeginPrimitive();

    /// <summary>
    /// Finds the manager's present layer, and creates it when it is missing. It leaves currentLayer
    /// alone; BeginPrimitive sets that.
    /// </summary>
    public Layer GetLayer()
    {
        int number = meshMan.CurrentDepthLayer;
        if (currentLayer.layer == number)
            return currentLayer;
        if (!layers.TryGetValue(number, out var layer))
            layers.Add(number, layer = new(this, number));
        return layer;
    }

    /// <summary>Goes on to the next group when the current one is full.</summary>
    public void CheckAndExpandGroup()
    {
        // Asks GetLayer, since currentLayer may still be the layer of the shape before. The check
        // comes between shapes, so one shape stays within one group.
        var layer = GetLayer();
        if (layer.Current.IsFull)
            layer.Advance();
        // EndAlterRender converts just the groups with this mark again.
        layer.Current.change = true;
    }

    public void CheckAndExpand(int add) => currentLayer.Current.ReserveVertices(add);

    /// <summary>
    /// Needs a begun shape. Without vertexColor the given colour is dropped for white.
    /// </summary>
    public void AddVertex(float x, float y, float z, float u, float v, Vector4 color) =>
        currentLayer.Current.AddVertex(x, y, ToDepth(z), u, v, vertexColor ? ToBytes(color) : White);

    public void AddVertex(float x, float y, float z, Vector4 color) => AddVertex(x, y, z, 0, 0, color);
    public void AddVertex(Vector3 vertex, Vector4 color) => AddVertex(vertex.X, vertex.Y, vertex.Z, 0, 0, color);
    public void AddVertex(float x, float y, float z, float u, float v) => AddVertex(x, y, z, u, v, Vector4.One);
    public void AddVertex(Vector3 vertex, float u, float v) => AddVertex(vertex.X, vertex.Y, vertex.Z, u, v, Vector4.One);
    public void AddVertex(Vector3 vertex, float u, float v, Vector4 color) => AddVertex(vertex.X, vertex.Y, vertex.Z, u, v, color);

    /// <summary>Vertex numbers count from the first vertex of the shape.</summary>
    public void AddIndex(int tris) => AddIndicies([tris]);

    /// <summary>
    /// Adds the shape's first vertex number to each index: in a group that held 8 vertices when the
    /// shape began, 0, 1, 2 become 8, 9, 10.
    /// </summary>
    public void AddIndicies(ReadOnlySpan<int> tris)
    {
        var group = currentLayer.Current;
        var indices = AddIndexRange(group, tris.Length);
        for (int i = 0; i < tris.Length; i++)
            indices[i] = group.head + tris[i];
    }

    public void AddIndicies(int[] tris, int count) => AddIndicies(tris.AsSpan(0, count));
    public void AddTriangleIndicies() => AddIndicies([0, 1, 2]);
    /// <summary>
    /// Two triangles that share the diagonal from 0 to 2. It starts no shape, so a second call
    /// without ReadyAddition points at the same four vertices.
    /// </summary>
    public void AddQuadIndicies() => AddIndicies([0, 1, 2, 0, 2, 3]);

    public void AddQuad(ReadOnlySpan<Vector3> vertices, float tu, float tv, float tw, float th) =>
        AddQuad(vertices, tu, tv, tw, th, Vector4.One);

    // Runs for every picture of every frame: no allocation.
    /// <summary>Adds a picture by its corners: upper left, upper right, lower right, lower left. Texture heights count upwards.</summary>
    public void AddQuad(ReadOnlySpan<Vector3> vertices, float tu, float tv, float tw, float th, Vector4 color)
    {
        var group = BeginPrimitive();
        var bytes = vertexColor ? ToBytes(color) : White;
        group.ReserveVertices(4);
        // The upper corners take tv + th, because texture heights count upwards.
        group.AddVertex(vertices[0].X, vertices[0].Y, ToDepth(vertices[0].Z), tu, tv + th, bytes);
        group.AddVertex(vertices[1].X, vertices[1].Y, ToDepth(vertices[1].Z), tu + tw, tv + th, bytes);
        group.AddVertex(vertices[2].X, vertices[2].Y, ToDepth(vertices[2].Z), tu + tw, tv, bytes);
        group.AddVertex(vertices[3].X, vertices[3].Y, ToDepth(vertices[3].Z), tu, tv, bytes);

        // Gives the same order as AddQuadIndicies: with head 8 the range reads 8, 9, 10, 8, 10,
        // 11.
        var indices = AddIndexRange(group, QuadIndices);
        int head = group.head;
        indices[5] = head + 3;
        indices[4] = indices[2] = head + 2;
        indices[1] = head + 1;
        indices[3] = indices[0] = head;
    }

    public void AddQuad(RectangleF dst, float tu, float tv, float tw, float th) => AddQuad(dst, tu, tv, tw, th, Vector4.One);

    /// <summary>
    /// With z at 0 the corners lie exactly at the manager's current depth.
    /// </summary>
    public void AddQuad(RectangleF dst, float tu, float tv, float tw, float th, Vector4 color) => AddQuad(
        [new(dst.left, dst.top, 0), new(dst.right, dst.top, 0), new(dst.right, dst.bottom, 0), new(dst.left, dst.bottom, 0)],
        tu, tv, tw, th, color);

    /// <summary>Writes the group into its host mesh.</summary>
    [return: NotNullIfNotNull(nameof(group))]
    public IMesh? ConvertMesh(Group? group) => group?.Convert();

    /// <summary>
    /// Converts just the group that takes new triangles; a layer with several groups needs a call
    /// for each.
    /// </summary>
    public IMesh? ConvertMesh(Layer layer) => layer.Current.Convert();
    public IMesh? ConvertMesh(int layer) => layers.TryGetValue(layer, out var found) ? ConvertMesh(found) : null;
    /// <summary>
    /// Hands out the mesh as it stands, without converting; an unknown layer gives null and is not
    /// created.
    /// </summary>
    public IMesh? GetMesh(int layer) => layers.TryGetValue(layer, out var found) ? found.Current.mesh : null;

    public int GetTriangleCount()
    {
        int count = 0;
        foreach (var layer in layers.Values)
            count += layer.GetIndexCount();
        return count / 3;
    }

    public int GetVertexCount()
    {
        int count = 0;
        foreach (var layer in layers.Values)
            foreach (var group in layer.groups)
                count += group.vertexCount;
        return count;
    }

    /// <summary>Starts anew with another material.</summary>
    internal void Reuse(Material next)
    {
        (material, vertexColor, emptyFrames, IsDisposed) = (next, !next.UntiColor, 0, false);
        // The layers and groups of the former material stay and are only emptied. The manager
        // disposes a builder before it reuses it, so a group must be able to take triangles again
        // after its Dispose.
        Reset();
    }

    public void Dispose()
    {
        IsDisposed = true;
        // GetMeshBuilder trusts this pair without a lookup, so it must not lead to a disposed
        // builder. If another manager has used the material since, the pair is that manager's and
        // stays.
        if (material.lastBuilder_ == this)
            (material.lastManager_, material.lastBuilder_) = (null, null);
        foreach (var layer in layers.Values)
            foreach (var group in layer.groups)
                group.Dispose();
    }

    static Rgba32 White => new(255, 255, 255, 255);

    Group BeginPrimitive()
    {
        // Must come before head is read, as it may move on to another group.
        CheckAndExpandGroup();
        if (DepthStepEnable)
            meshMan.CurrentDepth -= DEPTH_STEP;
        currentLayer = GetLayer();
        var group = currentLayer.Current;
        group.head = group.vertexCount;
        // The painter sorts blended shapes by this depth, which leaves out the vertices' own z,
        // and then by the manager's counter, which keeps call order across materials.
        if (material.IsBlended)
            group.AddPrimitive(meshMan.CurrentDepth, meshMan.primitiveCount_++);
        return group;
    }

    Span<int> AddIndexRange(Group group, int count)
    {
        // The record needs the index count from before AddIndices raises it, as the start of the
        // range.
        meshMan.meshRecord_?.Add(group, group.indexCount, count);
        return group.AddIndices(count);
    }

    float ToDepth(float z)
    {
        // With scale 1.5, z 2 and a current depth of 1000 the result is 1003, which is farther
        // away. Include widens the range from which the painter makes its projection; a depth not
        // reported there could be cut off.
        float depth = (DEPTH_SCALE * z) + meshMan.CurrentDepth;
        meshMan.Include(depth);
        return depth;
    }

    internal static Rgba32 ToBytes(Vector4 color)
    {
        // Clamping keeps the result within a byte, and the added half makes the cast round: 0.5
        // gives 128, and 1 gives 255.5, cut to 255.
        color = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return new((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)color.W);
    }
}
