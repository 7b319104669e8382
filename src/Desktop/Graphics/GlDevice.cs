using System.Collections.Concurrent;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws with OpenGL 3.3. The window's picture is built in a target of its own: it can have fewer pixels than the window,
/// it outlives the frame for a question drawn over it, and screenshots read it.
/// </summary>
sealed unsafe partial class GlDevice : IGraphicsDevice, IDisposable
{
    /// <summary>The draws of a wide town are handed over in parts.</summary>
    const int MostWaitingDraws = 50;

    /// <summary>Nanoseconds: nothing depends on the driver's being done.</summary>
    const ulong LongestWait = 1_000_000_000;

    /// <summary>Turns what is drawn for the window upside down.</summary>
    static readonly Matrix4x4 turned_ = Matrix4x4.CreateScale(1, -1, 1);

    readonly ConcurrentQueue<Action> released_ = new();
    readonly Thread thread_ = Thread.CurrentThread;
    readonly GlTexture white_;

    /// <summary>By the sources of their two stages.</summary>
    readonly Dictionary<(string, string), GlProgram> programs_ = [];

    /// <summary>So many were made.</summary>
    uint shaders_;

    GlTarget screen_;
    GlTarget? behind_;
    GlTarget target_;

    /// <summary>The one that the card draws into; another than <see cref="target_"/> only while a log is drawn or the screen is read.</summary>
    GlTarget bound_;

    Matrix4x4 projection_ = Matrix4x4.Identity;
    Area viewport_, clip_;
    RenderState? state_;
    GlProgram? program_;
    uint boundTexture_;
    int draws_;
    nint handedOver_;

    /// <summary>The mesh whose triangles the card has; null for those of a picture.</summary>
    GlMesh? loaded_;

    public GlDevice(GL gl, int width, int height)
    {
        Gl = gl;
        MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Dither);
        Gl.BindVertexArray(gl.GenVertexArray());
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        uint size = (uint)sizeof(MeshVertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        for (uint i = 0; i < 3; i++)
            gl.EnableVertexAttribArray(i);
        white_ = new(this, 1, 1, HostPixelFormat.Argb32);
        white_.SetPixels(0, 0, 1, 1, [new(255, 255, 255, 255)]);
        screen_ = new(this, width, height, HostPixelFormat.Rgb24, isForWindow: true);
        target_ = bound_ = screen_;
        SetTarget(null);
        Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
    }

    public GL Gl { get; }
    public int MaxTextureSize { get; }
    public bool CanDraw => true;
    public int ScreenWidth => screen_.Width;
    public int ScreenHeight => screen_.Height;

    public ITexture CreateTexture(int width, int height, HostPixelFormat format) => new GlTexture(this, width, height, format);
    public IRenderTarget CreateTarget(int width, int height, HostPixelFormat format) => new GlTarget(this, width, height, format);
    public IMesh CreateMesh() => new GlMesh();

    public IShader CreateShader(string name, string vertexSource, string fragmentSource, in RenderState state) => MakeShader(name, vertexSource, fragmentSource, state);

    GlShader MakeShader(string name, string vertexSource, string fragmentSource, in RenderState state)
    {
        if (!programs_.TryGetValue((vertexSource, fragmentSource), out var program))
            programs_.Add((vertexSource, fragmentSource), program = new(Gl, name, vertexSource, fragmentSource));
        program.Users++;
        return new(this, program, ++shaders_, name, state);
    }

    /// <summary>A shader needs its program no longer.</summary>
    internal void Leave(GlProgram program)
    {
        if (--program.Users > 0)
            return;
        if (program_ == program)
            program_ = null;
        Gl.DeleteProgram(program.Handle);
        programs_.Remove(programs_.First(known => known.Value == program).Key);
    }

    public void SetTarget(IRenderTarget? target)
    {
        End(targetLog_);
        target_ = (GlTarget?)target ?? screen_;
        Bind(target_);
        SetViewport(0, 0, target_.Width, target_.Height);
    }

    void Bind(GlTarget target)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        if (bound_.IsForWindow != target.IsForWindow)
            state_ = null; // their alpha is written differently
        bound_ = target;
    }

    public void SetViewport(int x, int y, int width, int height) => Apply(viewport_ = new(x, y, x + Math.Max(width, 0), y + Math.Max(height, 0)));

    void Apply(in Area viewport) =>
        Gl.Viewport(viewport.Left, bound_.FindRow(viewport), (uint)(viewport.Right - viewport.Left), (uint)(viewport.Top - viewport.Bottom));

    public void SetProjection(in Matrix4x4 projection) => projection_ = projection;

    public void SetClip(int x, int y, int width, int height) => clip_ = new(x, y, x + Math.Max(width, 0), y + Math.Max(height, 0));

    public void Clear(ClearBuffers buffers, Vector4 color, float depth = 1, int stencil = 0)
    {
        // Whoever clears them begins a new picture.
        if (target_ != screen_ && targetLog_.Target == null && buffers == (ClearBuffers.Depth | ClearBuffers.Stencil))
            targetLog_.Begin(target_);
        if (OpenLog is { } log)
        {
            log.AddClear(buffers, color, depth, stencil);
            return;
        }
        if ((buffers & ClearBuffers.Color) != 0)
            target_.Change();
        Limit(null);
        ClearNow(buffers, color, depth, stencil);
    }

    void ClearNow(ClearBuffers buffers, Vector4 color, float depth, int stencil)
    {
        // Masks hold for clearing too, so the state that shaders left is set aside.
        state_ = null;
        Gl.ColorMask(true, true, true, true);
        Gl.DepthMask(true);
        Gl.StencilMask(0xFF);
        Gl.ClearColor(color.X, color.Y, color.Z, bound_.IsForWindow ? 1 : color.W);
        Gl.ClearDepth((double)depth);
        Gl.ClearStencil(stencil);
        var mask = (buffers & ClearBuffers.Color) != 0 ? ClearBufferMask.ColorBufferBit : 0;
        mask |= (buffers & ClearBuffers.Depth) != 0 ? ClearBufferMask.DepthBufferBit : 0;
        mask |= (buffers & ClearBuffers.Stencil) != 0 ? ClearBufferMask.StencilBufferBit : 0;
        Gl.Clear(mask);
    }

    // Runs for every batch of every frame: no allocation.
    public void Draw(IMesh mesh, int firstIndex, int indexCount, IShader shader, ITexture? texture, in Matrix4x4 transform)
    {
        if (indexCount <= 0)
            return;
        var program = (GlShader)shader;
        var triangles = (GlMesh)mesh;
        var image = (GlTexture?)texture is { IsDisposed: false } given ? given : white_;
        if (OpenLog is { } log)
        {
            if (!program.IsSpecial)
            {
                log.AddDraw(
                    new() { Shader = program, Texture = image.Handle, Transform = transform, Projection = projection_, Viewport = viewport_, Clip = clip_ },
                    triangles, firstIndex, indexCount, image);
                return;
            }
            End(log);
        }
        target_.Change();
        if (loaded_ != triangles || !triangles.IsLoaded)
        {
            Load(triangles.Vertices, triangles.Indices);
            loaded_ = triangles;
            triangles.IsLoaded = true;
        }
        Limit(program.State.Clip ? clip_ : null);
        DrawNow(firstIndex, indexCount, program, program.State, program.Values, image.Handle, projection_, transform);
    }

    // New storage at each call: the card may still be drawing from the old one, and waiting for it would cost more.
    void Load(ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<int> indices)
    {
        loaded_ = null;
        Gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
        Gl.BufferData(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StreamDraw);
    }

    void DrawNow(
        int firstIndex, int indexCount, GlShader shader, in RenderState state, ReadOnlySpan<Vector4> values, uint texture, in Matrix4x4 projection, in Matrix4x4 transform)
    {
        Use(shader.Program);
        shader.Program.SetMatrices(bound_.IsForWindow ? projection * turned_ : projection, transform);
        shader.Send(values);
        ApplyState(state);
        BindTexture(texture);
        shader.BindTextures();
        Gl.DrawElements(PrimitiveType.Triangles, (uint)indexCount, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(int)));
        if (++draws_ == MostWaitingDraws)
            HandOver();
    }

    /// <summary>Lets the driver go to work, and waits until it has done the part before: one that draws in software keeps 50 KB for each draw until then.</summary>
    void HandOver()
    {
        draws_ = 0;
        nint before = handedOver_;
        handedOver_ = Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        Gl.Flush();
        if (before == 0)
            return;
        Gl.ClientWaitSync(before, SyncObjectMask.Bit, LongestWait);
        Gl.DeleteSync(before);
    }

    /// <summary>The pixels that can be drawn; null for all.</summary>
    void Limit(in Area? area)
    {
        if (area is { } limit)
        {
            Gl.Enable(EnableCap.ScissorTest);
            Gl.Scissor(limit.Left, bound_.FindRow(limit), (uint)Math.Max(limit.Right - limit.Left, 0), (uint)Math.Max(limit.Top - limit.Bottom, 0));
        }
        else
        {
            Gl.Disable(EnableCap.ScissorTest);
        }
    }

    public void ReadPixels(int x, int y, int width, int height, Span<Rgba32> pixels)
    {
        if (pixels.Length < width * height)
            throw new ArgumentException($"{width} x {height} pixels don't fit into {pixels.Length}.", nameof(pixels));
        if (OpenLog is { } log)
            End(log);
        fixed (Rgba32* p = pixels)
            Gl.ReadPixels(x, bound_.FindRow(new(x, y, x + width, y + height)), (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        if (!bound_.IsForWindow)
            return;
        for (int low = 0, high = (height - 1) * width; low < high; low += width, high -= width)
            for (int i = 0; i < width; i++)
                (pixels[low + i], pixels[high + i]) = (pixels[high + i], pixels[low + i]);
    }

    /// <summary>Gives the window's picture another size; what it showed is stretched until the next frame is drawn.</summary>
    public void ResizeScreen(int width, int height)
    {
        if (width == screen_.Width && height == screen_.Height)
            return;
        End(screenLog_);
        var old = screen_;
        bool active = target_ == old;
        screen_ = new(this, width, height, HostPixelFormat.Rgb24, isForWindow: true);
        Copy(old, screen_);
        old.Dispose();
        SetTarget(active ? null : target_);
    }

    /// <summary>Copies the finished picture into the window's own buffer.</summary>
    public void Present(int windowWidth, int windowHeight)
    {
        Limit(null); // it holds for copies too
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, screen_.Framebuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        bool scaled = windowWidth != screen_.Width || windowHeight != screen_.Height;
        // The screen's top row lies first.
        Gl.BlitFramebuffer(0, screen_.Height, screen_.Width, 0, 0, 0, windowWidth, windowHeight,
            ClearBufferMask.ColorBufferBit, scaled ? BlitFramebufferFilter.Linear : BlitFramebufferFilter.Nearest);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target_.Framebuffer);
    }

    public DecodedImage ReadScreen()
    {
        EndPicture();
        var pixels = new Rgba32[screen_.Width * screen_.Height];
        Bind(screen_);
        ReadPixels(0, 0, screen_.Width, screen_.Height, pixels);
        Bind(target_);
        return new(screen_.Width, screen_.Height, pixels);
    }

    /// <summary>Keeps the window's picture so that frames of a question can be drawn over it.</summary>
    public void KeepScreen()
    {
        End(screenLog_);
        behind_?.Dispose();
        behind_ = new(this, screen_.Width, screen_.Height, HostPixelFormat.Rgb24, isForWindow: true);
        Copy(screen_, behind_);
    }

    public void RestoreScreen()
    {
        if (behind_ != null)
            Copy(behind_, screen_);
    }

    public void DropKeptScreen()
    {
        behind_?.Dispose();
        behind_ = null;
    }

    /// <summary>What a frame of a question may change and the interrupted drawing relies on.</summary>
    public (GlTarget Target, Matrix4x4 Projection) SaveDrawing() => (target_, projection_);

    public void RestoreDrawing((GlTarget Target, Matrix4x4 Projection) saved)
    {
        SetTarget(saved.Target.IsDisposed ? null : saved.Target);
        projection_ = saved.Projection;
    }

    /// <summary>Frees what other threads have disposed since the last frame.</summary>
    public void FreeReleased()
    {
        while (released_.TryDequeue(out var free))
            free();
    }

    /// <summary>Runs the deletion now on the UI thread, else before the next frame.</summary>
    internal void Release(Action free)
    {
        // What the log names must live until it is drawn.
        if (Thread.CurrentThread == thread_ && screenLog_.Target == null && targetLog_.Target == null)
            free();
        else
            released_.Enqueue(free);
    }

    internal void BindTexture(int unit, GlTexture texture)
    {
        if (texture.IsDisposed)
            texture = white_;
        if (unit == 0)
        {
            BindTexture(texture.Handle);
            return;
        }
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture.Handle);
        Gl.ActiveTexture(TextureUnit.Texture0);
    }

    void BindTexture(uint handle)
    {
        if (boundTexture_ == handle)
            return;
        Gl.BindTexture(TextureTarget.Texture2D, handle);
        boundTexture_ = handle;
    }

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

    internal void DropTarget(GlTarget target)
    {
        if (target_ == target && target != screen_)
            SetTarget(null);
    }

    void Copy(GlTarget from, GlTarget to)
    {
        to.Change();
        Limit(null);
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Framebuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.Framebuffer);
        Gl.BlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, to.Width, to.Height, ClearBufferMask.ColorBufferBit,
            from.Width == to.Width && from.Height == to.Height ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target_.Framebuffer);
    }

    void ApplyState(in RenderState state)
    {
        if (state_ == state)
            return;
        state_ = state;
        Gl.ColorMask(state.ColorWrite, state.ColorWrite, state.ColorWrite, state.ColorWrite && !bound_.IsForWindow);

        // Depth is written only while the test is on: 'always' must stay a test.
        Switch(EnableCap.DepthTest, state.DepthWrite || state.DepthTest != CompareFunction.Always);
        Gl.DepthMask(state.DepthWrite);
        Gl.DepthFunc((DepthFunction)ToGl(state.DepthTest));

        Switch(EnableCap.Blend, state.Blend);
        if (state.Blend)
        {
            Gl.BlendEquation(state.BlendOperation == BlendOperation.Add ? BlendEquationModeEXT.FuncAdd : BlendEquationModeEXT.FuncReverseSubtract);
            Gl.BlendFuncSeparate(ToGl(state.SourceColor), ToGl(state.DestinationColor), ToGl(state.SourceAlpha), ToGl(state.DestinationAlpha));
        }

        Switch(EnableCap.StencilTest, state.Stencil);
        if (state.Stencil)
        {
            Gl.StencilMask(0xFF);
            Gl.StencilFunc((StencilFunction)ToGl(state.StencilTest), state.StencilReference, 0xFF);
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

    static GLEnum ToGl(CompareFunction function) => function switch
    {
        CompareFunction.LessEqual => GLEnum.Lequal,
        CompareFunction.NotEqual => GLEnum.Notequal,
        CompareFunction.Equal => GLEnum.Equal,
        _ => GLEnum.Always,
    };

    static BlendingFactor ToGl(BlendFactor factor) => factor switch
    {
        BlendFactor.One => BlendingFactor.One,
        BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
        BlendFactor.OneMinusSourceAlpha => BlendingFactor.OneMinusSrcAlpha,
        _ => BlendingFactor.Zero,
    };

    public void Dispose()
    {
        FreeReleased();
        behind_?.Dispose();
        white_.Dispose();
        screen_.Dispose();
        Gl.Dispose();
    }
}
