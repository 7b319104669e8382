using System.Numerics;
using Silk.NET.OpenGL;

namespace Desktop;

// A picture from its log: the card gets all triangles at once.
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

    GlShader? cover_;

    protected override void Draw(PictureLog log, Texture target)
    {
        Bind(target);
        log.CutSteps();
        int cover = log.AddCover(), coverCount = log.Indices.Length - cover;
        long changed = 0;
        foreach (var area in log.Areas)
            changed += area.Size;
        Load(log.Vertices, log.Indices);
        foreach (ref readonly var step in log.Steps)
        {
            if (step.Shader == null)
            {
                Clear(step);
            }
            else if (step.IndexCount > 0)
            {
                Draw(step, log.GetValues(step));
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
                ClearBound(isWhole && !log.UsesStencil ? ClearBuffers.Depth | ClearBuffers.Stencil : buffers, default);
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
            };
            var projection = Matrix4x4.CreateOrthographicOffCenter(0, target.Width, 0, target.Height, 0, 1);
            projection.M43 = 1; // the farthest
            Apply(target.Whole);
            Limit(step.Bounds);
            Draw(cover, coverCount, cover_, state, cover_.Values, (GlTexture)White, projection, Matrix4x4.Identity);
        }
    }
}
