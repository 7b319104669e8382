/*
 * Shrinks a picture to a quarter of its width and height, smears it between two small targets and
 * stretches the result back over the source. Apply drives this through Draw, which covers a whole
 * target with one square and changes only how far the shader's samples reach. The small targets
 * stay between calls and are replaced when the size changes. Apply does not look at Enabled;
 * Offscreen checks it before calling.
 */
namespace VeltaLibrary;

/// <summary>Softens a target's picture: small, spread in some passes, and large again.</summary>
public sealed class Blur : IDisposable
{
    const string Vertex = """
        #version 330 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 texCoord;
        uniform mat4 projection;
        uniform mat4 transform;
        out vec2 uv;
        void main()
        {
            uv = texCoord;
            gl_Position = projection * (transform * vec4(position, 1.0));
        }
        """;

    /// <summary>
    /// Averages four samples lying diagonally around the point. At reach zero all four coincide and
    /// the shader merely copies, which is how Apply writes its result back.
    /// </summary>
    const string Fragment = """
        #version 330 core
        uniform sampler2D mainTexture;
        uniform vec4 reach;
        in vec2 uv;
        out vec4 result;
        void main()
        {
            result = (texture(mainTexture, uv + reach.xy) + texture(mainTexture, uv - reach.xy)
                + texture(mainTexture, uv + reach.xy * vec2(1.0, -1.0)) + texture(mainTexture, uv + reach.xy * vec2(-1.0, 1.0))) * 0.25;
        }
        """;

    /// <summary>
    /// Corners in clip space: with identity matrices they cover a target of any size.
    /// </summary>
    static readonly MeshVertex[] corners_ =
    [
        new() { Position = new(-1, -1, 0), TexCoord = new(0, 0) }, new() { Position = new(1, -1, 0), TexCoord = new(1, 0) },
        new() { Position = new(1, 1, 0), TexCoord = new(1, 1) }, new() { Position = new(-1, 1, 0), TexCoord = new(0, 1) },
    ];

    readonly IGraphicsDevice device_;
    readonly IMesh mesh_;
    readonly IShader shader_;
    IRenderTarget? front_;
    IRenderTarget? back_;

    /// <summary>
    /// Later passes reach wider: 0.1, 0.7 and 1.3 texels with these defaults. A single pass
    /// multiplies blurSpread by zero, so it reaches 0.1 at any spread.
    /// </summary>
    public int iterations = 3;
    public float blurSpread = 0.6f;

    public Blur(IGraphicsDevice device)
    {
        device_ = device;
        mesh_ = device_.CreateMesh();
        mesh_.SetVertices(corners_);
        mesh_.SetIndices([0, 1, 2, 0, 2, 3]);
        shader_ = device_.CreateShader("Velta/Blur", Vertex, Fragment, new()
        {
            DepthWrite = false,
            DepthTest = CompareFunction.Always,
            Pixels = new(Texture: true, Tint: false, Spreads: true),
        });
    }

    public bool Enabled { get; set; }

    /// <summary>The target must be the active one, and is so afterwards.</summary>
    public void Apply(IRenderTarget target)
    {
        int width = Math.Max(target.Width / 4, 1), height = Math.Max(target.Height / 4, 1);
        // Before the first call front_?.Width is null, which differs from any width, so the
        // targets are made here too.
        if (front_?.Width != width || front_.Height != height)
        {
            DisposeTargets();
            front_ = MakeTarget(width, height);
            back_ = MakeTarget(width, height);
        }
        device_.SetProjection(Matrix4x4.Identity);
        var filter = target.Filter;
        target.Filter = TextureFilter.Bilinear;
        Draw(target, front_, 1);
        target.Filter = filter;
        for (int pass = 0; pass < iterations; pass++)
        {
            // The swap leaves the newest picture in front_, so even zero iterations give the last
            // step something to draw.
            Draw(front_, back_!, (blurSpread * pass) + 0.1f);
            (front_, back_) = (back_!, front_);
        }
        Draw(front_, target, 0);
    }

    public void Dispose()
    {
        DisposeTargets();
        mesh_.Dispose();
        shader_.Dispose();
    }

    void Draw(IRenderTarget from, IRenderTarget to, float reach)
    {
        device_.SetTarget(to);
        // Turns texels of the source into texture coordinates: reach 1 at width 256 becomes 1/256.
        shader_.Set("reach", new Vector4(reach / from.Width, reach / from.Height, 0, 0));
        device_.Draw(mesh_, 0, 6, shader_, from, Matrix4x4.Identity);
    }

    IRenderTarget MakeTarget(int width, int height)
    {
        var target = device_.CreateTarget(width, height, HostPixelFormat.Argb32);
        target.Filter = TextureFilter.Bilinear;
        return target;
    }

    void DisposeTargets()
    {
        front_?.Dispose();
        back_?.Dispose();
        front_ = back_ = null;
    }
}
