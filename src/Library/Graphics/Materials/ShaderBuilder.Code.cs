/*
 * Derives the parts of a shader from its option bits: the GLSL text of both stages, the drawing
 * state and the queue. The bits are the only input, so equal bits give equal results. The text and
 * the pixel rule in the state ask the same helpers about vertex colour, blend colour and alpha
 * test, which keeps them in step; a change to what the fragment text computes has to be matched in
 * GetPixelRule. ToShader hands the texts and the state to the device, while MaterialManager
 * registers the queue.
 */
using System.Text;

namespace VeltaLibrary;

public partial class ShaderBuilder
{
    public string GetCode() => GetCode(GetNameId());

    /// <summary>Both stages of the shader as one text.</summary>
    public static string GetCode(int nameId) =>
        $"// {GetName(nameId)}: vertices\n{GetVertexCode(nameId)}\n// {GetName(nameId)}: pixels\n{GetFragmentCode(nameId)}";

    // The transform comes first: depths are large numbers, and the projection would eat their last digits.
    internal static string GetVertexCode(int bits) => $$"""
        #version 330 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 texCoord;
        {{(UsesVertexColor(bits) ? "layout(location = 2) in vec4 color;\nout vec4 tint;" : "")}}
        uniform mat4 projection;
        uniform mat4 transform;
        out vec2 uv;
        void main()
        {
            uv = texCoord;
            {{(UsesVertexColor(bits) ? "tint = color;" : "")}}
            gl_Position = projection * (transform * vec4(position, 1.0));
        }
        """;

    internal static string GetFragmentCode(int bits)
    {
        bool hasTexture = (bits & NAMEBIT_TEXTURE) != 0, hasBlend = UsesBlendColor(bits);
        var code = new StringBuilder("#version 330 core\nuniform sampler2D mainTexture;\nin vec2 uv;\nout vec4 result;\n");
        if (UsesVertexColor(bits))
            code.Append("in vec4 tint;\n");
        if (hasBlend)
            code.Append("uniform vec4 _BlendColor;\nuniform float _BlendAlpha;\n");
        code.Append("void main()\n{\n");
        // Without a texture the colour starts as white, so the vertex colour alone decides the
        // result.
        code.Append(hasTexture ? "    vec4 c = texture(mainTexture, uv);\n" : "    vec4 c = vec4(1.0);\n");
        // The mix changes only rgb; the picture's alpha stays, so its outline is kept.
        if (hasBlend)
            code.Append("    c = vec4(mix(c.rgb, _BlendColor.rgb, _BlendAlpha), c.a);\n");
        if (UsesVertexColor(bits))
            code.Append("    c *= tint;\n");
        // The test runs after the tint, so vertex alpha counts: texture alpha 1 with tint alpha
        // 0.5 gives 0.5, which KeepsSolid drops and DropsSolid keeps. These two split at the same
        // 0.99, so a pixel passes exactly one of them.
        code.Append(GetAlphaTest(bits) switch
        {
            AlphaTest.DropsClear => "    if (c.a < 0.01) discard;\n",
            AlphaTest.KeepsSolid => "    if (c.a <= 0.99) discard;\n",
            AlphaTest.DropsSolid => "    if (c.a > 0.99) discard;\n",
            _ => "",
        });
        return code.Append("    result = c;\n}\n").ToString();
    }

    internal static RenderState GetState(int bits) => GetFixedState(bits) with { Pixels = GetPixelRule(bits) };

    static RenderState GetFixedState(int bits)
    {
        // Clearing comes first, as in GetNameId, where a clear option leaves no others. Always
        // lets the draw through whatever depth is there, and each buffer is written only if its
        // bit is set.
        if ((bits & NAMEBIT_CLEAR) != 0)
        {
            return new()
            {
                DepthTest = CompareFunction.Always,
                DepthWrite = (bits & NAMEBIT_CLEAR_DEPTH) != 0,
                ColorWrite = (bits & NAMEBIT_CLEAR_COLOR) != 0,
                Stencil = (bits & NAMEBIT_CLEAR_STENCIL) != 0,
                StencilReplace = (bits & NAMEBIT_CLEAR_STENCIL) != 0,
            };
        }

        // Immediate drawing covers what came before; the order of the calls decides alone.
        var depthTest = (bits & NAMEBIT_GUI) != 0 ? CompareFunction.Always : CompareFunction.LessEqual;
        // A clip figure leaves no colour or depth. It only puts its reference into the stencil: 1
        // normally, 0 in mask mode.
        if ((bits & NAMEBIT_SETCLIP) != 0)
        {
            return new()
            {
                DepthTest = depthTest,
                DepthWrite = false,
                ColorWrite = false,
                Stencil = true,
                StencilReplace = true,
                StencilReference = (bits & NAMEBIT_MASKMODE) != 0 ? 0 : 1,
            };
        }
        // GetBlending decides how colours mix, and the rest is set over it. A rectangle clip uses
        // Clip and a figure clip uses the stencil test, never both, because USECLIP is set in
        // either case and FIGURECLIP tells them apart.
        return GetBlending(bits) with
        {
            DepthTest = depthTest,
            DepthWrite = (bits & (NAMEBIT_GUI | NAMEBIT_TRANSPARENT)) == 0,
            Clip = (bits & (NAMEBIT_USECLIP | NAMEBIT_FIGURECLIP)) == NAMEBIT_USECLIP,
            Stencil = (bits & NAMEBIT_FIGURECLIP) != 0,
            StencilTest = CompareFunction.NotEqual,
        };
    }

    internal static int GetRenderQueue(int bits)
    {
        if ((bits & NAMEBIT_CLEAR) != 0)
            return QUEUE_GEOMETRY;
        if ((bits & NAMEBIT_SETCLIP) != 0)
            return QUEUE_TRANSPARENT;
        if ((bits & NAMEBIT_GUI) != 0)
            return QUEUE_GEOMETRY;
        int queue = (bits & NAMEBIT_TRANSPARENT) != 0 ? QUEUE_TRANSPARENT
            : (bits & NAMEBIT_ALPHATEST) != 0 ? QUEUE_ALPHATEST : QUEUE_GEOMETRY;
        // Init makes each add or subtract transparent, so INDEX2 gives 3000 - 1 = 2999.
        // Material.DrawQueue looks for exactly that number, so the two must change together.
        return (bits & NAMEBIT_INDEX2) != 0 ? queue - 1 : queue;
    }

    static bool UsesVertexColor(int bits) => (bits & NAMEBIT_UNTICOLOR) == 0;

    /// <summary>
    /// The blend option has no effect on a shape without a texture.
    /// </summary>
    static bool UsesBlendColor(int bits) => (bits & (NAMEBIT_TEXTURE | NAMEBIT_BLEND)) == (NAMEBIT_TEXTURE | NAMEBIT_BLEND);

    /// <summary>The same as <see cref="GetFragmentCode"/>.</summary>
    static PixelRule GetPixelRule(int bits) => new((bits & NAMEBIT_TEXTURE) != 0, UsesBlendColor(bits), UsesVertexColor(bits), GetAlphaTest(bits));

    static AlphaTest GetAlphaTest(int bits)
    {
        // Checked before the GUI bit, which may be set along with it: clear pixels of the figure
        // must not reach the stencil, even in GUI mode.
        if ((bits & NAMEBIT_SETCLIP) != 0)
            return AlphaTest.DropsClear;
        if ((bits & (NAMEBIT_GUI | NAMEBIT_CLEAR)) != 0)
            return AlphaTest.None;
        // The two OPATRANS passes go first, because an alpha type bit can be set beside them and
        // must not win.
        return (bits & NAMEBIT_OPATRANS1) != 0 ? AlphaTest.KeepsSolid
            : (bits & NAMEBIT_OPATRANS2) != 0 ? AlphaTest.DropsSolid
            : (bits & NAMEBIT_ALPHATEST) != 0 ? AlphaTest.DropsClear : AlphaTest.None;
    }

    static RenderState GetBlending(int bits)
    {
        var normal = new RenderState
        {
            Blend = true,
            SourceColor = BlendFactor.SourceAlpha,
            DestinationColor = BlendFactor.OneMinusSourceAlpha,
            DestinationAlpha = BlendFactor.OneMinusSourceAlpha,
        };
        if ((bits & (NAMEBIT_ADD | NAMEBIT_SUB)) == 0)
            return (bits & NAMEBIT_OPAQUE) != 0 ? new() : normal;
        // The darkening pass, the same for add and subtract: the source colour counts zero, and
        // the target is scaled by one minus alpha. Alpha 0.25 leaves 0.75 of what was there.
        if ((bits & NAMEBIT_INDEX2) != 0)
            return normal with { SourceColor = BlendFactor.Zero };

        var operation = (bits & NAMEBIT_SUB) != 0 ? BlendOperation.ReverseSubtract : BlendOperation.Add;
        // The target stays whole and the source is weighted by its alpha. Source 0.8 with alpha
        // 0.5 on a target of 0.6 gives 1.0 when added and 0.2 when subtracted.
        if ((bits & NAMEBIT_INDEX1) != 0)
        {
            return normal with
            {
                BlendOperation = operation,
                DestinationColor = BlendFactor.One,
                SourceAlpha = BlendFactor.SourceAlpha,
                DestinationAlpha = BlendFactor.One,
            };
        }
        // INDEX0 remains: add is ordinary alpha blending, while subtract takes the weighted source
        // from the whole target.
        return operation == BlendOperation.Add ? normal : normal with { BlendOperation = operation, DestinationColor = BlendFactor.One };
    }
}
