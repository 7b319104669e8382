using Silk.NET.OpenGL;

namespace Desktop;

// What is drawn on the screen is only written down at first. When the picture is whole, the card draws the part that has changed since the last one.
sealed unsafe partial class GlDevice
{
    readonly PictureLog log_ = new();
    readonly List<GlMesh> loggedMeshes_ = [];
    bool isLogging_;
    int picture_;
    long contents_;

    Area ScreenArea => new(0, 0, screen_.Width, screen_.Height);

    /// <summary>Where drawing is written down just now; null while it is done at once.</summary>
    internal PictureLog? OpenLog => isLogging_ && target_ == screen_ ? log_ : null;

    /// <summary>The screen is drawn anew from here on.</summary>
    public void BeginPicture()
    {
        DrawLog();
        picture_++;
        isLogging_ = true;
    }

    /// <summary>Draws what is new.</summary>
    /// <returns>False when the screen shows it all already.</returns>
    public bool EndPicture()
    {
        if (!isLogging_)
            return true;
        var changes = log_.FindChanges(ScreenArea);
        DrawLog(changes);
        return !changes.IsEmpty;
    }

    /// <summary>Something needs the screen, or the old pixels of a texture, before the picture is whole: what follows is drawn at once.</summary>
    void DrawLog()
    {
        if (!isLogging_)
            return;
        DrawLog([ScreenArea]);
        log_.Forget();
    }

    void DrawLog(ReadOnlySpan<Area> changes)
    {
        isLogging_ = false;
        if (!changes.IsEmpty)
        {
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, screen_.Framebuffer);
            foreach (ref readonly var step in log_.Steps)
                foreach (ref readonly var change in changes)
                    Draw(step, change);
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target_.Framebuffer);
            Apply(viewport_);
        }
        foreach (var mesh in loggedMeshes_)
            mesh.LeaveLog(log_);
        loggedMeshes_.Clear();
        log_.Next();
    }

    void Draw(in PictureLog.Step step, in Area change)
    {
        var reached = step.Bounds.Cut(change);
        if (reached.IsEmpty)
            return;
        if (step.Mesh == null)
        {
            Limit(reached);
            ClearNow(step.Buffers, step.Color, step.Depth, step.Stencil);
            return;
        }
        Apply(step.Viewport);
        Limit(step.Shader!.State.Clip ? step.Clip.Cut(change) : change);
        step.Mesh.Load(log_, step.Vertices, step.Indices);
        DrawNow(step.Mesh, step.FirstIndex, step.IndexCount, step.Shader, log_.GetValues(step), step.Texture, step.Projection, step.Transform);
    }

    /// <param name="isSeen">It changes colours.</param>
    void BeginDirectDrawing(bool isSeen)
    {
        if (target_ == screen_)
            log_.Forget();
        else if (isSeen)
            target_.Change();
    }

    /// <summary>The mesh has a content that only the log holds.</summary>
    internal void LoadLater(GlMesh mesh)
    {
        if (!loggedMeshes_.Contains(mesh))
            loggedMeshes_.Add(mesh);
    }

    /// <summary>Pixels are about to change. Steps of the log that show the old ones are drawn before.</summary>
    internal long BeginContent(GlTexture texture)
    {
        if (isLogging_ && texture.UsedIn == picture_)
            DrawLog();
        return ++contents_;
    }
}
