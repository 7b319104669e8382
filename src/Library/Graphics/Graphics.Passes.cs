/*
 * Turns the current render mode into a short list of passes, which together put one draw on the
 * target with the wanted ratios. A draw asks for the list, then begins each pass, adds its
 * triangles with the colours and material the pass gives, and ends it, which takes back the modes
 * it pushed. The passes, the arrays that hold them and the array of finished colours are shared
 * and refilled, so nothing read from them may be kept beyond the next request or the next begin.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    /// <summary>
    /// Entry n holds n ready passes. A draw needs at most two, doubled to four for a split image,
    /// so no call has to allocate.
    /// </summary>
    static readonly RenderPass[][] GetRenderPass_Buffer = MakePasses();
    /// <summary>
    /// Passes keep a reference to this array, so its element must stay white.
    /// </summary>
    static readonly Vector4[] GetRenderPass_tmp = [Vector4.One];
    static readonly Vector4[] GetRenderPass_color = new Vector4[1];

    public RenderPass[] GetRenderPass() => GetRenderPass(null, GetRenderPass_tmp);
    public RenderPass[] GetRenderPass(Image? image) => GetRenderPass(image, GetRenderPass_tmp);
    public RenderPass[] GetRenderPass(Vector4[] colors) => GetRenderPass(null, colors);
    public RenderPass[] GetRenderPass(Vector4 color) => GetRenderPass(null, color);

    public RenderPass[] GetRenderPass(Image? image, Vector4 color)
    {
        GetRenderPass_color[0] = color;
        return GetRenderPass(image, GetRenderPass_color);
    }

    /// <summary>
    /// The passes that one draw needs under the current render mode. An image with both opaque and partly clear pixels is drawn in two parts.
    /// A shared array, valid until the next call.
    /// </summary>
    public RenderPass[] GetRenderPass(Image? image, Vector4[] colors)
    {
        // A pass with a material pushes no modes and keeps its order at -1, so even an image of
        // both kinds gets a single pass here.
        if (renderForceMaterial_ != null)
        {
            var forced = GetRenderPass_Buffer[1];
            forced[0].Init(this, colors, OP_REPL, 255, 0, 255, 255, renderForceMaterial_);
            return forced;
        }

        bool isSplit = image != null && !IsRenderGUIMode() && image.GetAlphaType() == Image.ALPHATYPE_OPATRANS;
        int op = renderOperator_, src = renderSrcRatio_, dst = renderDstRatio_;
        bool isPlain = renderIsReplace_ || setFigureClip_ || (op != OP_ADD && op != OP_SUB), isFade = src + dst == 255;
        // Ratios that add up to 255, such as 100 and 155, fit one pass. Otherwise one pass weakens
        // the target and another applies the source, and a pass that would change nothing is left
        // out: source 255 with target 128 takes both, source 128 with target 255 only the second.
        int count = isPlain || isFade ? 1 : (src > 0 ? 1 : 0) + (dst < 255 ? 1 : 0);
        var passes = GetRenderPass_Buffer[isSplit ? count * 2 : count];
        if (isPlain)
        {
            // Operator -1 leaves the render mode as it is; the source ratio then only darkens the
            // colours, and alpha stays whole.
            passes[0].Init(this, colors, -1, 255, 255, src, 255, null);
        }
        else if (isFade)
        {
            passes[0].Init(this, colors, op, src, dst, 255, src, null);
        }
        else
        {
            // The target is weakened first, or the source just drawn would be weakened with it.
            // For a target ratio of 128 this pass has source 0 and alpha 255 - 128 = 127.
            if (dst < 255)
                passes[0].Init(this, colors, op, 0, dst, 255, 255 - dst, null);
            if (src > 0)
                passes[count - 1].Init(this, colors, op, src, 255, 255, src, null);
        }
        if (isSplit)
        {
            // With two passes the order becomes 1, 1, 2, 2: the opaque pixels are finished before
            // the partly clear ones. Copy also takes over the mark, so the copy's mark is changed
            // after it.
            for (int i = 0; i < count; i++)
            {
                passes[i].opaqueTransOrder_ = 1;
                passes[count + i].Copy(passes[i]);
                passes[count + i].opaqueTransOrder_ = 2;
            }
        }
        return passes;
    }

    static RenderPass[][] MakePasses()
    {
        var buffer = new RenderPass[5][];
        for (int length = 0; length < buffer.Length; length++)
        {
            buffer[length] = new RenderPass[length];
            for (int i = 0; i < length; i++)
                buffer[length][i] = new();
        }
        return buffer;
    }

    /// <summary>One pass of one draw. The caller begins it, draws with <see cref="resultColors_"/>, and always ends it.</summary>
    public sealed class RenderPass
    {
        // Shared by all passes: read before the next one begins.
        static Vector4[] ResultColors = new Vector4[4];

        Graphics g_ = null!;
        bool pushBlendColor_;
        int colorRatio_;
        int alphaRatio_;

        public Vector4[] Colors = [];
        public int RenderOperator;
        public int RenderSrcRatio;
        public int RenderDstRatio;
        public Material? Material;

        /// <summary>1 for the opaque pixels of an image with both kinds, 2 for its partly clear ones, else -1.</summary>
        public int opaqueTransOrder_;

        /// <summary>
        /// Can be longer than Colors, since the shared array only grows; entries past Colors.Length
        /// are left from other draws.
        /// </summary>
        public Vector4[] resultColors_ = ResultColors;

        internal void Init(
            Graphics g, Vector4[] colors, int op, int srcRatio, int dstRatio, int colorRatio, int alphaRatio, Material? material)
        {
            g_ = g;
            Colors = colors;
            RenderOperator = op;
            RenderSrcRatio = srcRatio;
            RenderDstRatio = dstRatio;
            colorRatio_ = colorRatio;
            alphaRatio_ = alphaRatio;
            Material = material;
            // Passes are reused, so the mark of an earlier split draw is cleared here and must be
            // set after Init.
            opaqueTransOrder_ = -1;
            pushBlendColor_ = false;
        }

        public void Copy(RenderPass from)
        {
            Init(from.g_, from.Colors, from.RenderOperator, from.RenderSrcRatio, from.RenderDstRatio, from.colorRatio_, from.alphaRatio_, from.Material);
            opaqueTransOrder_ = from.opaqueTransOrder_;
        }

        /// <summary>For textured drawing.</summary>
        public void Begin()
        {
            SetUp();
            MakeColors(false);
        }

        /// <summary>For drawing without texture, whose colours take the blend colour on themselves.</summary>
        public void BeginShape()
        {
            SetUp();
            // Read after SetUp, so that a pass for which SetUp pushed BLEND_NONE is not tinted.
            MakeColors(g_.blendMode_ == BLEND_COLOR);
        }

        public void End()
        {
            if (Material != null)
                return;
            if (RenderOperator != -1)
                g_.PopRenderMode();
            if (pushBlendColor_)
                g_.PopBlendMode();
            pushBlendColor_ = false;
        }

        /// <summary>The material for this pass; between begin and end.</summary>
        public Material GetMaterial(Image? image) => Material != null
            ? mateMan_.GetMaterial(Material, image)
            : mateMan_.GetMaterial(g_, image, resultColors_[0].W, false, opaqueTransOrder_, false, false, false);

        void SetUp()
        {
            pushBlendColor_ = false;
            if (Material != null)
                return;
            if (RenderOperator != -1)
                g_.PushRenderMode(RenderOperator, RenderSrcRatio, RenderDstRatio);
            // A pass with source ratio 0 only weakens the target, so the blend colour is switched
            // off for it until End.
            if (RenderOperator != -1 && RenderSrcRatio == 0 && RenderDstRatio <= 254 && g_.blendMode_ == BLEND_COLOR)
            {
                g_.PushBlendMode(BLEND_NONE, 0);
                pushBlendColor_ = true;
            }
        }

        void MakeColors(bool isTinted)
        {
            if (ResultColors.Length < Colors.Length)
                ResultColors = new Vector4[Colors.Length];
            // The array may have been replaced by a longer one since this pass last ran, so the
            // reference is taken anew.
            resultColors_ = ResultColors;
            var ratio = new Vector4(colorRatio_ / 255f, colorRatio_ / 255f, colorRatio_ / 255f, alphaRatio_ / 255f);
            var blend = g_.blendColor_;
            // Light multiplies the colour by the blend colour times its alpha: (1, 0.5, 0, 0.5)
            // gives factors 0.5, 0.25 and 0. Alpha is left alone.
            if (g_.blendMode_ == BLEND_LIGHT)
                ratio *= new Vector4(blend.X * blend.W, blend.Y * blend.W, blend.Z * blend.W, 1);
            for (int i = 0; i < Colors.Length; i++)
            {
                var color = Colors[i];
                if (isTinted)
                    color = Tint(color, blend);
                resultColors_[i] = color * ratio;
            }
        }

        // Apart from its caller: a method that mixes vectors can't be precompiled.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static Vector4 Tint(Vector4 color, Vector4 blend) => Vector4.Lerp(color, blend, blend.W) with { W = color.W };
    }
}
