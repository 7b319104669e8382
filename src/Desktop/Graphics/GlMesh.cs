using Silk.NET.OpenGL;

namespace Desktop;

sealed unsafe class GlMesh : IMesh
{
    readonly GlDevice device_;
    readonly uint array_;
    readonly uint vertices_;
    readonly uint indices_;
    bool isDisposed_;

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

    public void Bind() => device_.Gl.BindVertexArray(array_);

    // New storage at each call: the card may still be drawing from the old one, and waiting for it would cost more.
    public void SetVertices(ReadOnlySpan<MeshVertex> vertices)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        device_.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices_);
        device_.Gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
    }

    public void SetIndices(ReadOnlySpan<int> indices)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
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
