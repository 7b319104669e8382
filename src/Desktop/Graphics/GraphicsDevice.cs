using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// What all devices have in common. The window's picture is built in a target of its own: it can have fewer pixels than the window,
/// it outlives the frame for a question drawn over it, and screenshots read it.
/// </summary>
abstract partial class GraphicsDevice : IGraphicsDevice, IDisposable
{
    readonly ConcurrentQueue<Action> released_ = new();
    readonly Thread thread_ = Thread.CurrentThread;
    Texture? behind_;
    Matrix4x4 projection_ = Matrix4x4.Identity;
    Area viewport_, clip_;
    int shaders_;

    public abstract int MaxTextureSize { get; }
    public bool CanDraw => true;
    public int ScreenWidth => Screen.Width;
    public int ScreenHeight => Screen.Height;

    protected Texture Screen { get; private set; } = null!;

    /// <summary>The target of the next draws, which may be carried out later.</summary>
    protected Texture Target { get; private set; } = null!;

    /// <summary>For what has no texture.</summary>
    protected Texture White { get; private set; } = null!;

    /// <summary>Called as soon as the device can make textures.</summary>
    protected void Start(int width, int height)
    {
        White = (Texture)CreateTexture(1, 1, HostPixelFormat.Argb32);
        White.SetPixels(0, 0, 1, 1, [new(255, 255, 255, 255)]);
        Screen = CreateScreen(width, height);
        SetTarget(Screen);
        Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
    }

    public abstract ITexture CreateTexture(int width, int height, HostPixelFormat format);
    public abstract IRenderTarget CreateTarget(int width, int height, HostPixelFormat format);
    public abstract IShader CreateShader(string name, string vertexSource, string fragmentSource, in RenderState state);
    public IMesh CreateMesh() => new Mesh();

    /// <summary>Makes a target for the window's picture. Its alpha stays 1.</summary>
    protected abstract Texture CreateScreen(int width, int height);

    protected int CountShader() => ++shaders_;

    public void SetTarget(IRenderTarget? target) => SetTarget((Texture?)target ?? Screen);

    void SetTarget(Texture target)
    {
        End(targetLog_);
        Target = target;
        SetViewport(0, 0, target.Width, target.Height);
    }

    public void SetViewport(int x, int y, int width, int height) => viewport_ = new(x, y, x + Math.Max(width, 0), y + Math.Max(height, 0));

    public void SetProjection(in Matrix4x4 projection) => projection_ = projection;

    public void SetClip(int x, int y, int width, int height) => clip_ = new(x, y, x + Math.Max(width, 0), y + Math.Max(height, 0));

    public void Clear(ClearBuffers buffers, Vector4 color)
    {
        // Whoever clears them begins a new picture.
        if (Target != Screen && targetLog_.Target == null && buffers == (ClearBuffers.Depth | ClearBuffers.Stencil))
            targetLog_.Begin(Target);
        if (OpenLog is { } log)
        {
            log.AddClear(buffers, color);
            return;
        }
        if ((buffers & ClearBuffers.Color) != 0)
            Change(Target);
        ClearNow(Target, buffers, color);
    }

    // Runs for every batch of every frame: no allocation.
    public void Draw(IMesh mesh, int firstIndex, int indexCount, IShader shader, ITexture? texture, in Matrix4x4 transform)
    {
        if (indexCount <= 0)
            return;
        var step = new PictureLog.Step
        {
            Shader = (Shader)shader,
            Texture = texture is Texture { IsDisposed: false } given ? given : White,
            Transform = transform,
            Projection = projection_,
            Viewport = viewport_,
            Clip = clip_,
        };
        if (OpenLog is { } log)
        {
            if (!step.Shader.IsSpecial)
            {
                log.AddDraw(step, (Mesh)mesh, firstIndex, indexCount);
                return;
            }
            End(log);
        }
        Change(Target);
        (step.FirstIndex, step.IndexCount) = (firstIndex, indexCount);
        DrawNow(Target, (Mesh)mesh, step);
    }

    public void ReadPixels(int x, int y, int width, int height, Span<Rgba32> pixels)
    {
        if (pixels.Length < width * height)
            throw new ArgumentException($"{width} x {height} pixels don't fit into {pixels.Length}.", nameof(pixels));
        if (OpenLog is { } log)
            End(log);
        Read(Target, new(x, y, x + width, y + height), pixels);
    }

    /// <summary>Clears the whole target.</summary>
    protected abstract void ClearNow(Texture target, ClearBuffers buffers, Vector4 color);

    /// <param name="step">Says which of the mesh's indices count.</param>
    protected abstract void DrawNow(Texture target, Mesh mesh, in PictureLog.Step step);

    /// <summary>Draws what a closed log says. The target shows the rest of it already.</summary>
    protected abstract void Draw(PictureLog log, Texture target);

    protected abstract void Read(Texture target, in Area area, Span<Rgba32> pixels);

    /// <summary>Copies all colours, smoothly where the sizes differ.</summary>
    protected abstract void Copy(Texture from, Texture to);

    /// <summary>Copies the finished picture, or what is new in it, into the window's own buffer.</summary>
    /// <param name="isLost">The window has lost what it showed.</param>
    public void Present(int windowWidth, int windowHeight, bool isLost = false)
    {
        if (isLost)
            AddNews();
        Present(windowWidth, windowHeight, CollectionsMarshal.AsSpan(news_));
        news_.Clear();
    }

    /// <param name="news">What the window does not show yet. Nobody needs it afterwards.</param>
    protected abstract void Present(int windowWidth, int windowHeight, Span<Area> news);

    /// <summary>Gives the window's picture another size; what it showed is stretched until the next frame is drawn.</summary>
    public void ResizeScreen(int width, int height)
    {
        if (width == ScreenWidth && height == ScreenHeight)
            return;
        End(screenLog_);
        var old = Screen;
        bool active = Target == old;
        Screen = CreateScreen(width, height);
        Replace(old, Screen);
        old.Dispose();
        SetTarget(active ? Screen : Target);
    }

    public DecodedImage ReadScreen()
    {
        EndPicture();
        var pixels = new Rgba32[ScreenWidth * ScreenHeight];
        Read(Screen, Screen.Whole, pixels);
        return new(ScreenWidth, ScreenHeight, pixels);
    }

    /// <summary>Keeps the window's picture so that frames of a question can be drawn over it.</summary>
    public void KeepScreen()
    {
        End(screenLog_);
        behind_?.Dispose();
        behind_ = CreateScreen(ScreenWidth, ScreenHeight);
        Replace(Screen, behind_);
    }

    public void RestoreScreen()
    {
        if (behind_ != null)
            Replace(behind_, Screen);
    }

    public void DropKeptScreen()
    {
        behind_?.Dispose();
        behind_ = null;
    }

    void Replace(Texture from, Texture to)
    {
        Change(to);
        Copy(from, to);
    }

    /// <summary>Keeps what an interrupted drawing needs, while the frames of a question change it.</summary>
    public (Texture Target, Matrix4x4 Projection) SaveDrawing() => (Target, projection_);

    public void RestoreDrawing((Texture Target, Matrix4x4 Projection) saved)
    {
        SetTarget(saved.Target.IsDisposed ? Screen : saved.Target);
        projection_ = saved.Projection;
    }

    /// <summary>Frees what other threads have disposed since the last frame.</summary>
    public void FreeReleased()
    {
        // A question can come in the middle of a picture.
        if (!released_.IsEmpty)
            EndPicture();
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

    /// <summary>Nobody can draw into it any more.</summary>
    internal void DropTarget(Texture target)
    {
        if (Target == target && target != Screen)
            SetTarget(Screen);
    }

    public virtual void Dispose()
    {
        FreeReleased();
        behind_?.Dispose();
        White.Dispose();
        Screen.Dispose();
    }
}
