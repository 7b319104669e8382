using Silk.NET.OpenGL;

namespace Desktop;

sealed unsafe class GlMesh : IMesh
{
    readonly GlDevice device_;
    readonly uint array_;
    readonly uint vertices_;
    readonly uint indices_;
    bool isDisposed_;

    // The content that was set last, and the one that the card has, by their numbers in the log of the picture; −1 for one that no log holds.
    int loadedVertices_ = -1, loadedIndices_ = -1;

    public GlMesh(GlDevice device)
    {
        device_ = device;
        var gl = device.Gl;
        array_ = gl.GenVertexArray();
        vertices_ = gl.GenBuffer();
        indices_ = gl.GenBuffer();
        gl.BindVertexArray(array_);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices_);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices_);
        uint size = (uint)sizeof(MeshVertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        for (uint i = 0; i < 3; i++)
            gl.EnableVertexAttribArray(i);
    }

    public int Vertices { get; private set; } = -1;
    public int Indices { get; private set; } = -1;

    public void Bind() => device_.Gl.BindVertexArray(array_);

    // New storage at each call: the card may still be drawing from the old one, and waiting for it would cost more.
    public void SetVertices(ReadOnlySpan<MeshVertex> vertices)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        if (device_.OpenLog is { } log)
        {
            Vertices = log.AddVertices(vertices);
            device_.LoadLater(this);
            return;
        }
        Vertices = loadedVertices_ = -1;
        LoadVertices(vertices);
    }

    public void SetIndices(ReadOnlySpan<int> indices)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        if (device_.OpenLog is { } log)
        {
            Indices = log.AddIndices(indices);
            device_.LoadLater(this);
            return;
        }
        Indices = loadedIndices_ = -1;
        LoadIndices(indices);
    }

    /// <summary>Gives the card a content that the log holds, unless it has it.</summary>
    public void Load(PictureLog log, int vertices, int indices)
    {
        if (vertices != loadedVertices_ && vertices >= 0)
            LoadVertices(log.GetVertices(loadedVertices_ = vertices));
        if (indices != loadedIndices_ && indices >= 0)
            LoadIndices(log.GetIndices(loadedIndices_ = indices));
    }

    /// <summary>The log ends: the card keeps what was set last.</summary>
    public void LeaveLog(PictureLog log)
    {
        Load(log, Vertices, Indices);
        Vertices = Indices = loadedVertices_ = loadedIndices_ = -1;
    }

    void LoadVertices(ReadOnlySpan<MeshVertex> vertices)
    {
        device_.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices_);
        device_.Gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
    }

    void LoadIndices(ReadOnlySpan<int> indices)
    {
        Bind();
        device_.Gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StreamDraw);
    }

    public void Dispose()
    {
        if (isDisposed_)
            return;
        isDisposed_ = true;
        device_.Release(() =>
        {
            device_.Gl.DeleteVertexArray(array_);
            device_.Gl.DeleteBuffer(vertices_);
            device_.Gl.DeleteBuffer(indices_);
        });
    }
}
