/*
 * Carries out drawing, clearing, reading and copying with OpenGL calls on behalf of the base
 * class, which reaches it through the protected overrides. A draw binds its target, uploads the
 * mesh if the card holds another one, sets viewport and scissor, then program, uniforms, state and
 * textures, and at last issues the triangles. Fields remember what the context has bound, and
 * calls that would repeat it are skipped. Code that changes a binding directly must therefore
 * update or reset its field, or a later draw runs with the wrong one.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws with OpenGL 3.3.</summary>
sealed unsafe partial class GlDevice : GraphicsDevice
{
    /// <summary>The draws of a wide town are handed over in parts.</summary>
    const int MostWaitingDraws = 50;

    /// <summary>A second, in nanoseconds. The game goes on when the driver takes longer.</summary>
    const ulong LongestWait = 1_000_000_000;

    /// <summary>Turns what is drawn for the window upside down.</summary>
    static readonly Matrix4x4 turned_ = Matrix4x4.CreateScale(1, -1, 1);

    /// <summary>By the sources of their two stages.</summary>
    readonly Dictionary<(string, string), GlProgram> programs_ = [];

    /// <summary>The one that the card draws into.</summary>
    GlTarget? bound_;

    /// <summary>
    /// Null means unknown, so that the next ApplyState sends everything.
    /// </summary>
    RenderState? state_;
    GlProgram? program_;
    /// <summary>
    /// Speaks of texture unit 0 alone; 0 stands for no texture.
    /// </summary>
    uint boundTexture_;
    /// <summary>
    /// Counts the draws since the last fence.
    /// </summary>
    int draws_;
    /// <summary>
    /// The fence of the latest hand-over, 0 before the first.
    /// </summary>
    nint handedOver_;

    /// <summary>The mesh whose triangles the card has; null for those of a picture.</summary>
    Mesh? loaded_;

    /// <summary>
    /// One vertex array and one pair of buffers are bound here and stay bound, which is why Load
    /// and Draw name no buffer.
    /// </summary>
    public GlDevice(GL gl, int width, int height)
    {
        Gl = gl;
        MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        // Turning the window's picture reverses the winding of its triangles; with culling off,
        // both windings are drawn.
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Dither);
        Gl.BindVertexArray(gl.GenVertexArray());
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        uint size = (uint)sizeof(MeshVertex);
        // The offsets follow the layout of MeshVertex: three floats end at byte 12, two more at
        // byte 20, then come four color bytes, normalized so that 255 reaches the shader as 1.0.
        // The locations 0 to 2 are those that GlProgram binds to its attribute names.
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        for (uint i = 0; i < 3; i++)
            gl.EnableVertexAttribArray(i);
        Start(width, height);
    }

    public GL Gl { get; }
    public override int MaxTextureSize { get; }

    public override ITexture CreateTexture(int width, int height, HostPixelFormat format) => new GlTexture(this, width, height, format);
    public override IRenderTarget CreateTarget(int width, int height, HostPixelFormat format) => new GlTarget(this, width, height, format);
    protected override Texture CreateScreen(int width, int height) => new GlTarget(this, width, height, HostPixelFormat.Rgb24, isForWindow: true);

    public override IShader CreateShader(string name, string vertexSource, string fragmentSource, in RenderState state) => MakeShader(name, vertexSource, fragmentSource, state);

    GlShader MakeShader(string name, string vertexSource, string fragmentSource, in RenderState state)
    {
        // Both sources together are the key. If compiling throws, nothing has been added yet, and
        // the next attempt compiles again.
        if (!programs_.TryGetValue((vertexSource, fragmentSource), out var program))
            programs_.Add((vertexSource, fragmentSource), program = new(Gl, name, vertexSource, fragmentSource));
        program.Users++;
        return new(this, program, CountShader(), name, state);
    }

    /// <summary>A shader needs its program no longer.</summary>
    internal void Leave(GlProgram program)
    {
        // With two shaders on one program, the first call lowers Users to 1 and returns; the
        // second reaches 0 and deletes it.
        if (--program.Users > 0)
            return;
        if (program_ == program)
            program_ = null;
        Gl.DeleteProgram(program.Handle);
        // A program doesn't know its own key, so the entry is sought by its value.
        programs_.Remove(programs_.First(known => known.Value == program).Key);
    }

    /// <summary>
    /// After a copy or a presentation bound_ is null, which differs from either kind of target, so
    /// the state is forgotten then too.
    /// </summary>
    GlTarget Bind(Texture target)
    {
        if (bound_ == target)
            return bound_;
        if (bound_?.IsForWindow != ((GlTarget)target).IsForWindow)
            state_ = null; // their alpha is written differently
        bound_ = (GlTarget)target;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, bound_.Framebuffer);
        return bound_;
    }

    protected override void ClearNow(Texture target, ClearBuffers buffers, Vector4 color)
    {
        Bind(target);
        // The scissor would restrict the clearing as well.
        Limit(null);
        ClearBound(buffers, color);
    }

    void ClearBound(ClearBuffers buffers, Vector4 color)
    {
        // Masks hold for clearing too, so the state that shaders left is set aside.
        state_ = null;
        Gl.ColorMask(true, true, true, true);
        Gl.DepthMask(true);
        Gl.StencilMask(0xFF);
        // Drawing never writes the alpha of a window target, so the 1 it is cleared to stays.
        Gl.ClearColor(color.X, color.Y, color.Z, bound_!.IsForWindow ? 1 : color.W);
        var mask = (buffers & ClearBuffers.Color) != 0 ? ClearBufferMask.ColorBufferBit : 0;
        mask |= (buffers & ClearBuffers.Depth) != 0 ? ClearBufferMask.DepthBufferBit : 0;
        mask |= (buffers & ClearBuffers.Stencil) != 0 ? ClearBufferMask.StencilBufferBit : 0;
        Gl.Clear(mask);
    }

    protected override void DrawNow(Texture target, Mesh mesh, in PictureLog.Step step)
    {
        Bind(target);
        // A mesh is sent again when another took its place in the buffers or when its IsLoaded has
        // gone back to false.
        if (loaded_ != mesh || !mesh.IsLoaded)
        {
            Load(mesh.Vertices, mesh.Indices);
            // Must follow Load, which resets this field.
            loaded_ = mesh;
            mesh.IsLoaded = true;
        }
        Draw(step, step.Shader!.Values);
    }

    // New storage at each call: the card may still be drawing from the old one, and waiting for it would cost more.
    void Load(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<int> indices)
    {
        loaded_ = null;
        Gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
        Gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StreamDraw);
    }

    /// <summary>
    /// Expects the target to be bound and the buffers to hold the triangles that FirstIndex counts
    /// in.
    /// </summary>
    void Draw(in PictureLog.Step step, ReadOnlySpan<Vector4> values)
    {
        var shader = (GlShader)step.Shader!;
        Apply(step.Viewport);
        Limit(shader.State.Clip ? step.Clip : null);
        Draw(step.FirstIndex, step.IndexCount, shader, shader.State, values, (GlTexture)step.Texture!, step.Projection, step.Transform);
    }

    void Draw(
        int firstIndex, int indexCount, GlShader shader, in RenderState state, ReadOnlySpan<Vector4> values, GlTexture texture, in Matrix4x4 projection, in Matrix4x4 transform)
    {
        // Uniforms go to the program in use, so this precedes the matrices and values.
        Use(shader.Program);
        // The turning is applied after the projection: a point at height 0.5 lands at -0.5, which
        // suits a target whose top row lies first.
        shader.Program.SetMatrices(bound_!.IsForWindow ? projection * turned_ : projection, transform);
        shader.Send(values);
        ApplyState(state);
        BindTexture(texture.Handle);
        shader.BindTextures();
        // The last argument is an offset in bytes into the bound index buffer: index 6 begins at
        // byte 24.
        Gl.DrawElements(PrimitiveType.Triangles, (uint)indexCount, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(int)));
        if (++draws_ == MostWaitingDraws)
            HandOver();
    }

    /// <summary>Lets the driver go to work, and waits until it has done the part before: one that draws in software keeps 50 KB for each draw until then.</summary>
    void HandOver()
    {
        // Draw 50 sets a first fence and waits for nothing; draw 100 sets a second and waits for
        // the first. So the driver can work on one part while the next is prepared.
        draws_ = 0;
        nint before = handedOver_;
        handedOver_ = Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        Gl.Flush();
        if (before == 0)
            return;
        Gl.ClientWaitSync(before, SyncObjectMask.Bit, LongestWait);
        Gl.DeleteSync(before);
    }

    /// <summary>
    /// In a window target 600 rows high, an area from 0 to 100 begins at row 500; in other targets
    /// it begins at row 0.
    /// </summary>
    void Apply(in Area viewport) =>
        Gl.Viewport(viewport.Left, bound_!.FindRow(viewport), (uint)(viewport.Right - viewport.Left), (uint)(viewport.Top - viewport.Bottom));

    /// <summary>The pixels that can be drawn; null for all.</summary>
    void Limit(in Area? area)
    {
        if (area is { } limit)
        {
            Gl.Enable(EnableCap.ScissorTest);
            // An area without extent becomes 0 wide or high and lets no pixel through. Without
            // Max, a negative size would turn into a huge unsigned one.
            Gl.Scissor(limit.Left, bound_!.FindRow(limit), (uint)Math.Max(limit.Right - limit.Left, 0), (uint)Math.Max(limit.Top - limit.Bottom, 0));
        }
        else
        {
            Gl.Disable(EnableCap.ScissorTest);
        }
    }

    /// <summary>
    /// Gives the rows from the bottom up for either kind of target. The span must have room for
    /// width times height pixels, since the driver writes through a bare pointer.
    /// </summary>
    protected override void Read(Texture target, in Area area, Span<Rgba32> pixels)
    {
        var source = Bind(target);
        int width = area.Right - area.Left, height = area.Top - area.Bottom;
        fixed (Rgba32* p = pixels)
            Gl.ReadPixels(area.Left, source.FindRow(area), (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        if (source.IsForWindow)
            SkiaImages.FlipRows(pixels[..(width * height)], width);
    }

    protected override void Present(int windowWidth, int windowHeight, Span<Area> news)
    {
        Limit(null); // it holds for copies too
        // At equal size each pixel is copied exactly; otherwise neighbors are blended.
        bool scaled = windowWidth != ScreenWidth || windowHeight != ScreenHeight;
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, ((GlTarget)Screen).Framebuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        // The screen's top row lies first.
        Gl.BlitFramebuffer(0, ScreenHeight, ScreenWidth, 0, 0, 0, windowWidth, windowHeight,
            ClearBufferMask.ColorBufferBit, scaled ? BlitFramebufferFilter.Linear : BlitFramebufferFilter.Nearest);
        // Reading and drawing now have different framebuffers, so the next Bind must not skip its
        // call.
        bound_ = null;
    }

    internal void BindTexture(int unit, GlTexture texture)
    {
        // A shader may still hold a texture that was disposed after it was set.
        if (texture.IsDisposed)
            texture = (GlTexture)White;
        if (unit == 0)
        {
            BindTexture(texture.Handle);
            return;
        }
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture.Handle);
        // Uploads and sampling settings act on the active unit, and the rest of the code counts on
        // that being 0.
        Gl.ActiveTexture(TextureUnit.Texture0);
    }

    void BindTexture(uint handle)
    {
        if (boundTexture_ == handle)
            return;
        Gl.BindTexture(TextureTarget.Texture2D, handle);
        boundTexture_ = handle;
    }

    /// <summary>
    /// OpenGL may give a deleted handle to a new texture. If it were still remembered, BindTexture
    /// would skip binding the new one.
    /// </summary>
    internal void ForgetTexture(uint handle)
    {
        if (boundTexture_ == handle)
            boundTexture_ = 0;
    }

    internal void Use(GlProgram program)
    {
        if (program_ == program)
            return;
        Gl.UseProgram(program.Handle);
        program_ = program;
    }

    /// <summary>
    /// Copies color only, with the rows in the order they are stored; the picture stays upright
    /// only if both targets are kept the same way up.
    /// </summary>
    protected override void Copy(Texture from, Texture to)
    {
        Limit(null);
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, ((GlTarget)from).Framebuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, ((GlTarget)to).Framebuffer);
        Gl.BlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, to.Width, to.Height, ClearBufferMask.ColorBufferBit,
            from.Width == to.Width && from.Height == to.Height ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        bound_ = null;
    }

    void ApplyState(in RenderState state)
    {
        if (state_ == state)
            return;
        state_ = state;
        // The alpha mask depends on the target too, not on the state alone, which is why Bind
        // resets state_ when the kind of target changes.
        Gl.ColorMask(state.ColorWrite, state.ColorWrite, state.ColorWrite, state.ColorWrite && !bound_!.IsForWindow);

        // Depth is written only while the test is on: 'always' must stay a test.
        Switch(EnableCap.DepthTest, state.DepthWrite || state.DepthTest != CompareFunction.Always);
        Gl.DepthMask(state.DepthWrite);
        Gl.DepthFunc((DepthFunction)ToGl(state.DepthTest));

        Switch(EnableCap.Blend, state.Blend);
        if (state.Blend)
        {
            // Reverse subtraction takes the source from what is there: with both factors One, 0.8
            // under a source of 0.3 becomes 0.5.
            Gl.BlendEquation(state.BlendOperation == BlendOperation.Add ? BlendEquationModeEXT.FuncAdd : BlendEquationModeEXT.FuncReverseSubtract);
            Gl.BlendFuncSeparate(ToGl(state.SourceColor), ToGl(state.DestinationColor), ToGl(state.SourceAlpha), ToGl(state.DestinationAlpha));
        }

        Switch(EnableCap.StencilTest, state.Stencil);
        if (state.Stencil)
        {
            Gl.StencilMask(0xFF);
            Gl.StencilFunc((StencilFunction)ToGl(state.StencilTest), state.StencilReference, 0xFF);
            // The reference is written only where both the stencil and the depth test pass.
            Gl.StencilOp(StencilOp.Keep, StencilOp.Keep, state.StencilReplace ? StencilOp.Replace : StencilOp.Keep);
        }
    }

    void Switch(EnableCap what, bool on)
    {
        if (on)
            Gl.Enable(what);
        else
            Gl.Disable(what);
    }

    /// <summary>
    /// Values without an arm of their own become Always, so a new comparison needs one here.
    /// </summary>
    static GLEnum ToGl(CompareFunction function) => function switch
    {
        CompareFunction.LessEqual => GLEnum.Lequal,
        CompareFunction.NotEqual => GLEnum.Notequal,
        CompareFunction.Equal => GLEnum.Equal,
        _ => GLEnum.Always,
    };

    /// <summary>
    /// Values not listed count as Zero.
    /// </summary>
    static BlendingFactor ToGl(BlendFactor factor) => factor switch
    {
        BlendFactor.One => BlendingFactor.One,
        BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
        BlendFactor.OneMinusSourceAlpha => BlendingFactor.OneMinusSrcAlpha,
        _ => BlendingFactor.Zero,
    };

    public override void Dispose()
    {
        // Comes first, so that what the base class frees can still call OpenGL.
        base.Dispose();
        Gl.Dispose();
    }
}
