/*
 * Gathers vertices and indices in two arrays that grow but are reused for the next batch. Clear
 * starts a batch, AddVertices and AddIndices reserve spans for the caller to fill, and Upload sets
 * only the counted front of each array on the mesh.
 */
namespace VeltaLibrary;

/// <summary>Triangles gathered for one transfer to the card. Its room is kept.</summary>
sealed class TriangleStream
{
    MeshVertex[] vertices_ = new MeshVertex[1024];
    int[] indices_ = new int[1536];
    IMesh? mesh_;
    IGraphicsDevice? device_;

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    public void Clear() => VertexCount = IndexCount = 0;

    /// <summary>
    /// The span may still hold values of an earlier batch, so each place has to be written. Use it
    /// before the next call, which may move the data to a larger array: with 1024 places full, 3
    /// more make it 2048.
    /// </summary>
    public Span<MeshVertex> AddVertices(int count)
    {
        if (vertices_.Length < VertexCount + count)
            Array.Resize(ref vertices_, Math.Max(vertices_.Length * 2, VertexCount + count));
        VertexCount += count;
        return vertices_.AsSpan(VertexCount - count, count);
    }

    public Span<int> AddIndices(int count)
    {
        if (indices_.Length < IndexCount + count)
            Array.Resize(ref indices_, Math.Max(indices_.Length * 2, IndexCount + count));
        IndexCount += count;
        return indices_.AsSpan(IndexCount - count, count);
    }

    public IMesh Upload(IGraphicsDevice device)
    {
        if (mesh_ == null || device_ != device)
            (mesh_, device_) = (device.CreateMesh(), device);
        mesh_.SetVertices(vertices_.AsSpan(0, VertexCount));
        mesh_.SetIndices(indices_.AsSpan(0, IndexCount));
        return mesh_;
    }
}
