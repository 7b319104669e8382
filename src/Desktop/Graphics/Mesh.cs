namespace Desktop;

/// <summary>Triangles on their way into a picture.</summary>
sealed class Mesh : IMesh
{
    MeshVertex[] vertices_ = [];
    int[] indices_ = [];
    int vertexCount_, indexCount_;
    bool isDisposed_;

    public ReadOnlySpan<MeshVertex> Vertices => vertices_.AsSpan(0, vertexCount_);
    public ReadOnlySpan<int> Indices => indices_.AsSpan(0, indexCount_);

    /// <summary>The last picture whose log has taken over the vertices, and where they begin in it.</summary>
    public int LoggedIn { get; set; }
    public int LoggedAt { get; set; }

    /// <summary>Nothing was set since the card got it.</summary>
    public bool IsLoaded { get; set; }

    public void SetVertices(ReadOnlySpan<MeshVertex> vertices)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        Copy(vertices, ref vertices_);
        (vertexCount_, LoggedIn, IsLoaded) = (vertices.Length, 0, false);
    }

    public void SetIndices(ReadOnlySpan<int> indices)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        Copy(indices, ref indices_);
        (indexCount_, IsLoaded) = (indices.Length, false);
    }

    public void Dispose()
    {
        isDisposed_ = true;
        (vertices_, indices_, vertexCount_, indexCount_) = ([], [], 0, 0);
    }

    static void Copy<T>(ReadOnlySpan<T> from, ref T[] to)
    {
        if (to.Length < from.Length)
            to = new T[Math.Max(from.Length, to.Length * 2)];
        from.CopyTo(to);
    }
}
