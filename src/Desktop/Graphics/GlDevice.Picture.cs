using System.Numerics;
using Silk.NET.OpenGL;

namespace Desktop;

// What is drawn on the screen, and on a target from the clearing of its depths on, is only written down at first.
// When the picture is whole, the card draws the parts that have changed since the last one.
sealed unsafe partial class GlDevice
{
    /// <summary>So many times as much as drawing over the changed areas may be cleared at the same price.</summary>
    const int ClearingGain = 8;

    const string CoverVertices = """
        #version 330 core
        layout(location = 0) in vec3 position;
        uniform mat4 projection;
        uniform mat4 transform;
        void main() { gl_Position = projection * (transform * vec4(position, 1.0)); }
        """;

    const string CoverPixels = """
        #version 330 core
        uniform vec4 color;
        out vec4 result;
        void main() { result = color; }
        """;

    readonly PictureLog screenLog_ = new(), targetLog_ = new();
    GlShader? cover_;
    long contents_;

    /// <summary>Where drawing is written down just now; null while it is done at once.</summary>
    PictureLog? OpenLog => (target_ == screen_ ? screenLog_ : targetLog_) is { Target: not null } log ? log : null;

    /// <summary>The screen is drawn anew from here on.</summary>
    public void BeginPicture()
    {
        End(screenLog_);
        screenLog_.Begin(screen_);
    }

    /// <summary>Draws what is new.</summary>
    /// <returns>False when the screen shows it all already.</returns>
    public bool EndPicture()
    {
        End(targetLog_);
        return screenLog_.Target == null || End(screenLog_);
    }

    /// <summary>Draws a picture as far as it is written down; what follows is drawn at once.</summary>
    /// <returns>False when nothing has changed.</returns>
    bool End(PictureLog log)
    {
        if (log.Target is not { } target || !log.FindChanges())
            return false;
        target.Change();
        target.KeepTiles();
        Bind(target);
        Draw(log, target);
        Bind(target_);
        Apply(viewport_);
        return true;
    }

    void Draw(PictureLog log, GlTarget target)
    {
        int cover = log.AddCover(), coverCount = log.Indices.Length - cover;
        long changed = 0;
        foreach (var area in log.Areas)
            changed += area.Size;
        Load(log.Vertices, log.Indices);
        foreach (ref readonly var step in log.Steps)
        {
            if (step.Shader is not { } shader)
            {
                Clear(step);
            }
            else if (step.IndexCount > 0)
            {
                Apply(step.Viewport);
                Limit(shader.State.Clip ? step.Clip : null);
                DrawNow(step.FirstIndex, step.IndexCount, shader, shader.State, log.GetValues(step), step.Texture, step.Projection, step.Transform);
            }
        }

        void Clear(in PictureLog.Step step)
        {
            var buffers = log.UsesStencil ? step.Buffers : step.Buffers & ~ClearBuffers.Stencil;
            // Depths outside of the changed areas are of no use any more. A whole clearing is quick, above all together with the stencil.
            if ((buffers & ClearBuffers.Color) == 0 && (log.Areas.Count == 1 || changed * ClearingGain > step.Bounds.Size))
            {
                bool isWhole = step.Bounds == target.Whole;
                Limit(isWhole ? null : step.Bounds);
                ClearNow(isWhole && !log.UsesStencil ? ClearBuffers.Depth | ClearBuffers.Stencil : buffers, default, step.Depth, step.Stencil);
                return;
            }
            // The card's own clearing knows only one rectangle.
            cover_ ??= MakeShader("Cover", CoverVertices, CoverPixels, new());
            cover_.Set("color", step.Color);
            var state = new RenderState
            {
                DepthTest = CompareFunction.Always,
                DepthWrite = (buffers & ClearBuffers.Depth) != 0,
                ColorWrite = (buffers & ClearBuffers.Color) != 0,
                Stencil = (buffers & ClearBuffers.Stencil) != 0,
                StencilReplace = true,
                StencilReference = step.Stencil,
            };
            var projection = Matrix4x4.CreateOrthographicOffCenter(0, target.Width, 0, target.Height, 0, 1);
            projection.M43 = 2 * step.Depth - 1;
            Apply(target.Whole);
            Limit(step.Bounds);
            DrawNow(cover, coverCount, cover_, state, cover_.Values, white_.Handle, projection, Matrix4x4.Identity);
        }
    }

    /// <summary>Somebody wants to see the pixels.</summary>
    internal void Finish(GlTexture texture)
    {
        if (targetLog_.Target == texture)
            End(targetLog_);
    }

    /// <summary>Pixels are about to change. Pictures that show the old ones are drawn before.</summary>
    internal long BeginContent(GlTexture texture, in Area part)
    {
        if (targetLog_.Shows(texture, part))
            End(targetLog_);
        if (screenLog_.Shows(texture, part))
            End(screenLog_);
        return ++contents_;
    }
}
