/*
 * Reduces the drawing state to option bits that identify a shader, and makes the name and the
 * shader from them. Init must run first; it sets every option field, so one builder can be used
 * again and again. GetNameId folds the fields into bits and leaves out those that make no
 * difference, so that more draws share a shader. GetName, ToShader, Equals and GetHashCode compute
 * the bits afresh from the fields, and the finished names are cached by bits for all builders.
 */
using System.Text;

namespace VeltaLibrary;

/// <summary>Turns the drawing state into a set of options, a name and a shader.</summary>
public partial class ShaderBuilder
{
    /// <summary>
    /// The options are joined with OR and the sum serves as a key, so each needs a bit of its own.
    /// </summary>
    public const int NAMEBIT_GUI = 1;
    public const int NAMEBIT_SETCLIP = 2;
    public const int NAMEBIT_USECLIP = 4;
    public const int NAMEBIT_MASKMODE = 8;
    public const int NAMEBIT_TEXTURE = 16;
    public const int NAMEBIT_BLEND = 32;
    public const int NAMEBIT_ADD = 64;
    public const int NAMEBIT_SUB = 128;
    public const int NAMEBIT_OPAQUE = 256;
    public const int NAMEBIT_TRANSPARENT = 512;
    public const int NAMEBIT_ALPHATEST = 1024;
    public const int NAMEBIT_OPATRANS1 = 2048;
    public const int NAMEBIT_OPATRANS2 = 4096;
    public const int NAMEBIT_INDEX0 = 8192;
    public const int NAMEBIT_INDEX1 = 16384;
    public const int NAMEBIT_INDEX2 = 32768;
    public const int NAMEBIT_UNTICOLOR = 65536;
    public const int NAMEBIT_CLEAR_COLOR = 131072;
    public const int NAMEBIT_CLEAR_DEPTH = 262144;
    public const int NAMEBIT_CLEAR_STENCIL = 524288;

    /// <summary>With <see cref="NAMEBIT_USECLIP"/>: the clip is a figure in the stencil, not a rectangle.</summary>
    public const int NAMEBIT_FIGURECLIP = 1 << 20;

    /// <summary>
    /// A mask for testing whether any buffer is to be cleared.
    /// </summary>
    public const int NAMEBIT_CLEAR = NAMEBIT_CLEAR_COLOR | NAMEBIT_CLEAR_DEPTH | NAMEBIT_CLEAR_STENCIL;

    /// <summary>The queues of the three classes: what leaves a depth comes first.</summary>
    public const int QUEUE_GEOMETRY = 2000;
    public const int QUEUE_ALPHATEST = 2450;
    public const int QUEUE_TRANSPARENT = 3000;

    /// <summary>
    /// Keyed by the option bits, so a repeated GetName builds no text.
    /// </summary>
    static readonly Dictionary<int, string> nameCache_ = [];

    public bool setClip;
    public bool useClip;
    public bool useFigureClip;
    public bool maskMode;
    public bool useTexture;
    public bool useBlendColor;
    public int renderOperator;
    public int renderSrcAlpha;
    public int renderDstAlpha;
    public bool isGUI;
    public int alphaType;
    public int opaTransOrder;
    public bool untiColor;
    public bool clearDepth;
    public bool clearColor;
    public bool clearStencil;

    public void Init(Graphics g, Image? img, float alpha, bool clipRegion, int opaTransOrder, bool clearDepth, bool clearColor, bool clearStencil) =>
        Init(g, img, default, alpha, clipRegion, opaTransOrder, clearDepth, clearColor, clearStencil);

    public void Init(
        Graphics g, Image? img, ReadOnlySpan<Vector4> colors, float alpha, bool clipRegion, int opaTransOrder,
        bool clearDepth, bool clearColor, bool clearStencil)
    {
        useTexture = img != null;
        renderOperator = g.GetRenderModeOperator();
        renderSrcAlpha = g.GetRenderModeSrcRatio();
        renderDstAlpha = g.GetRenderModeDstRatio();
        isGUI = g.IsRenderGUIMode();
        // Adding a full source to nothing of the target is plain replacing, and treating it so
        // allows the opaque path.
        if (renderOperator == Graphics.OP_ADD && renderSrcAlpha >= 255 && renderDstAlpha == 0)
            renderOperator = Graphics.OP_REPL;

        int blendMode = g.GetBlendMode();
        setClip = clipRegion || g.IsSettingFigureClip;
        useBlendColor = !setClip && blendMode == Graphics.BLEND_COLOR;
        useClip = g.IsClipping;
        useFigureClip = useClip && g.IsFigureClipping;
        maskMode = setClip && g.IsSettingFigureMask;
        // Vertex colours may be left out only where they would change nothing: a textured, fully
        // visible, plain replacing draw without a blend colour and without a tint.
        untiColor = !setClip && img != null && alpha >= 0.99f && renderOperator == Graphics.OP_REPL && renderSrcAlpha > 254
            && blendMode == Graphics.BLEND_NONE && !HasTint(colors);

        this.clearDepth = clearDepth;
        this.clearColor = clearColor;
        this.clearStencil = clearStencil;
        this.opaTransOrder = opaTransOrder;
        alphaType = opaTransOrder is 1 or 2 ? opaTransOrder : img?.GetAlphaType() ?? -1;
        // Adding and subtracting need what lies behind, so they are always transparent. When
        // replacing, the alpha decides: an opaque image becomes ALPHATEST at alpha 0, so that its
        // clear pixels are discarded, TRANSPARENT at 0.5, and stays opaque at 1.
        if (renderOperator != Graphics.OP_REPL)
            alphaType = Image.ALPHATYPE_TRANSPARENT;
        else if (alpha < 0.01f)
            alphaType = alphaType == Image.ALPHATYPE_OPAQUE ? Image.ALPHATYPE_ALPHATEST : alphaType;
        else if (alpha <= 0.99f)
            alphaType = Image.ALPHATYPE_TRANSPARENT;
    }

    public int GetNameId()
    {
        int clear = (clearDepth ? NAMEBIT_CLEAR_DEPTH : 0) | (clearColor ? NAMEBIT_CLEAR_COLOR : 0) | (clearStencil ? NAMEBIT_CLEAR_STENCIL : 0);
        // Clearing ignores the rest of the drawing state, so the same buffers always share one
        // shader.
        if (clear != 0)
            return clear;

        int bits = (isGUI ? NAMEBIT_GUI : 0) | (useTexture ? NAMEBIT_TEXTURE : 0);
        // A clip figure writes only the stencil; clipping, blending and alpha type would only
        // multiply equal shaders.
        if (setClip)
            return bits | NAMEBIT_SETCLIP | (maskMode ? NAMEBIT_MASKMODE : 0);

        bits |= (useClip ? NAMEBIT_USECLIP : 0) | (useFigureClip ? NAMEBIT_FIGURECLIP : 0) | (useBlendColor ? NAMEBIT_BLEND : 0) | (untiColor ? NAMEBIT_UNTICOLOR : 0);
        bits |= GetOperatorBits();
        // Immediate drawing writes no depth and has a fixed queue, so the bits for alpha type and
        // pass are left off.
        if (isGUI)
            return bits;
        return bits
            | (alphaType == Image.ALPHATYPE_TRANSPARENT ? NAMEBIT_TRANSPARENT : 0)
            | (alphaType == Image.ALPHATYPE_ALPHATEST ? NAMEBIT_ALPHATEST : 0)
            | (opaTransOrder == 1 ? NAMEBIT_OPATRANS1 : 0)
            | (opaTransOrder == 2 ? NAMEBIT_OPATRANS2 : 0);
    }

    public string GetName() => GetName(GetNameId());

    public static string GetName(int nameBits)
    {
        if (!nameCache_.TryGetValue(nameBits, out string? name))
            nameCache_.Add(nameBits, name = MakeName(nameBits));
        return name;
    }

    /// <summary>
    /// Needs a running host. The shader is not registered here; the caller does that, together with
    /// its queue.
    /// </summary>
    public IShader ToShader()
    {
        int bits = GetNameId();
        if (Config.PRINT)
            Log.Info("ｼｪｰﾀﾞｰのﾗﾝﾀｲﾑ生成:" + GetName(bits));
        return GameHost.Current.Graphics.CreateShader(GetName(bits), GetVertexCode(bits), GetFragmentCode(bits), GetState(bits));
    }

    /// <summary>
    /// Compares by name with a shader or a text, but two builders are equal only if they are the
    /// same object.
    /// </summary>
    public override bool Equals(object? obj) => obj switch
    {
        IShader shader => shader.Name == GetName(),
        string name => name == GetName(),
        _ => ReferenceEquals(this, obj),
    };

    /// <summary>
    /// Matches the hash of the name, in line with Equals for a text; it changes whenever Init leads
    /// to another name.
    /// </summary>
    public override int GetHashCode() => GetName().GetHashCode();

    int GetOperatorBits()
    {
        // The ratios themselves do not enter the bits, only one of three classes. For add, 128 and
        // 127 sum to 255 and give INDEX0, 255 and 255 give INDEX1, and 100 and 100 give INDEX2.
        // For subtract the sum is tested first too, so 0 and 255 give INDEX0, while 0 and 128 give
        // INDEX2.
        int sum = renderSrcAlpha + renderDstAlpha;
        return renderOperator switch
        {
            Graphics.OP_ADD => NAMEBIT_ADD | (sum == 255 ? NAMEBIT_INDEX0 : renderDstAlpha == 255 ? NAMEBIT_INDEX1 : NAMEBIT_INDEX2),
            Graphics.OP_SUB => NAMEBIT_SUB | (sum == 255 ? NAMEBIT_INDEX0 : renderSrcAlpha < 1 ? NAMEBIT_INDEX2 : NAMEBIT_INDEX1),
            _ => alphaType == Image.ALPHATYPE_OPAQUE ? NAMEBIT_OPAQUE : 0,
        };
    }

    /// <summary>
    /// Looks only at red, green and blue, since the alpha is judged apart. No colours at all means
    /// no tint.
    /// </summary>
    static bool HasTint(ReadOnlySpan<Vector4> colors)
    {
        foreach (var color in colors)
            if (color.X < 1 || color.Y < 1 || color.Z < 1)
                return true;
        return false;
    }

    /// <summary>
    /// Shaders are found by name, so two option sets that draw differently must never get the same
    /// one; a new option needs a part here. TEXTURE, ADD, INDEX1 and TRANSPARENT together give
    /// "Velta/Texture-Add1-Trans".
    /// </summary>
    static string MakeName(int bits)
    {
        var name = new StringBuilder("Velta/");
        void Add(int bit, string part)
        {
            if ((bits & bit) != 0)
                name.Append(part);
        }

        // Returns early, so a name for clearing holds only buffers, such as
        // "Velta/Clear/ColorDepth".
        if ((bits & NAMEBIT_CLEAR) != 0)
        {
            name.Append("Clear/");
            Add(NAMEBIT_CLEAR_COLOR, "Color");
            Add(NAMEBIT_CLEAR_DEPTH, "Depth");
            Add(NAMEBIT_CLEAR_STENCIL, "Stencil");
            return name.ToString();
        }
        Add(NAMEBIT_GUI, "GUI/");
        Add(NAMEBIT_SETCLIP, (bits & NAMEBIT_MASKMODE) != 0 ? "Mask/" : "Clip/");
        Add(NAMEBIT_UNTICOLOR, "Unc/");
        Add(NAMEBIT_USECLIP, "Clipped");
        Add(NAMEBIT_FIGURECLIP, "Figure");
        name.Append((bits & NAMEBIT_TEXTURE) != 0 ? "Texture" : "Shape");
        Add(NAMEBIT_BLEND, "Blend");
        Add(NAMEBIT_ADD, "-Add");
        Add(NAMEBIT_SUB, "-Sub");
        Add(NAMEBIT_INDEX0, "0");
        Add(NAMEBIT_INDEX1, "1");
        Add(NAMEBIT_INDEX2, "2");
        Add(NAMEBIT_OPAQUE, "-Opaque");
        Add(NAMEBIT_TRANSPARENT, "-Trans");
        Add(NAMEBIT_ALPHATEST, "-Alpha");
        Add(NAMEBIT_OPATRANS1, "OT1");
        Add(NAMEBIT_OPATRANS2, "OT2");
        return name.ToString();
    }
}
