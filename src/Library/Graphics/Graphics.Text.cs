/*
 * Holds the settings and measurements that drawing a text relies on. Outline, line spacing and the
 * default for automatic layout are static and so shared by all contexts, while each thread has its
 * own stack of layout overrides and its own scratch arrays for anchor corners. To squeeze texts
 * into a width, BeginReduceFont asks GetFontSize for a size, which tries fonts through PushFont
 * and Fit, and keeps the result pushed until EndReduceFont pops it.
 */
namespace VeltaLibrary;

// One-line texts: plain, outlined and shadowed; texts with mark-up go to the layout.
public partial class Graphics
{
    const int TopLeft = ANCHOR_LEFT | ANCHOR_TOP;
    const int LowerAnchors = ANCHOR_MIDDLE | ANCHOR_BOTTOM;

    public static float outlineWidth_ = 1;
    public static int outlineQuality_;
    public static int lineSpacing_;
    static bool autoTextLayout_;
    static bool enableFontOffsetNexa6_;

    /// <summary>
    /// Has no initialiser because one on a thread-static field runs for a single thread only; the
    /// first push creates the stack, and the readers accept null.
    /// </summary>
    [ThreadStatic]
    static Stack<bool>? autoTextLayoutStack_;

    [ThreadStatic]
    static int[]? getAnchorPosition_tmp;

    [ThreadStatic]
    static float[]? getAnchorPositionF_tmp;

    readonly RectangleF drawStringBox_ = new();
    readonly float[] drawStringPoint_ = new float[2];
    readonly Font drawTextFont_ = new();
    internal bool fontScaleOffsetEnable_ = true;
    /// <summary>
    /// True while a font pushed by BeginReduceFont waits to be popped. It is a flag and not a
    /// count, so reductions must not be nested.
    /// </summary>
    bool beginReduceFont_;

    public static void SetOutlineWidth(float width) => outlineWidth_ = width;
    public static float GetOutlineWidth() => outlineWidth_;

    /// <summary>How many more rings of copies an outline gets.</summary>
    public static void SetOutlineQuality(int quality) => outlineQuality_ = quality;
    public static int GetOutlineQuality() => outlineQuality_;
    public static void SetLineSpace(int lineSpace) => lineSpacing_ = lineSpace;
    public static int GetLineSpace() => lineSpacing_;

    /// <summary>Whether texts with tags are laid out by every draw.</summary>
    public static void SetAutoTextLayout(bool enable) => autoTextLayout_ = enable;
    public static bool IsAutoTextLayout() => autoTextLayout_;

    public static void PushAutoTextLayout(bool enable) => (autoTextLayoutStack_ ??= new()).Push(enable);
    /// <summary>
    /// Returns the value it removes, not the one in force afterwards; an empty stack yields the
    /// shared default.
    /// </summary>
    public static bool PopAutoTextLayout() => autoTextLayoutStack_ != null && autoTextLayoutStack_.TryPop(out bool enable) ? enable : autoTextLayout_;
    public static bool PeekAutoTextLayout() => autoTextLayoutStack_ is { Count: > 0 } stack ? stack.Peek() : autoTextLayout_;

    public static void SetEnableFontOffsetNexa6(bool enable)
    {
        // A request to enable counts as a request to disable when the version check fails.
        enable &= NexaUtil.CheckNexaVersion("6.0");
        if (enable == enableFontOffsetNexa6_)
            return;
        enableFontOffsetNexa6_ = enable;
        if (enable && Config.PRINT)
            Log.Info($"SetEnableFontOffsetNexa6({enable})");
        ResetDefaultGUIStyleAlignment();
    }

    public static void ResetDefaultGUIStyleAlignment()
    {
        // The style is null until the first ResetRender, which creates it and then calls this
        // method, so a flag set earlier still takes effect.
        if (defaultGuiStyle_ != null)
            defaultGuiStyle_.Alignment = enableFontOffsetNexa6_ ? GuiTextStyle.MIDDLE_LEFT : GuiTextStyle.UPPER_LEFT;
    }

    /// <summary>The upper left corner of a box that an anchor holds; the next call on this thread overwrites it.</summary>
    public static int[] GetAnchorPosition(int x, int y, int width, int height, int anchor)
    {
        var corner = getAnchorPosition_tmp ??= new int[2];
        // Centre is tested before right, and left is what remains. At x 100 a width of 50 gives 75
        // for centre and 50 for right.
        corner[0] = (anchor & ANCHOR_CENTER) != 0 ? x - (width / 2) : (anchor & ANCHOR_RIGHT) != 0 ? x - width : x;
        corner[1] = (anchor & ANCHOR_MIDDLE) != 0 ? y - (height / 2) : (anchor & ANCHOR_BOTTOM) != 0 ? y - height : y;
        return corner;
    }

    public static float[] GetAnchorPositionF(float x, float y, float width, float height, int anchor)
    {
        var corner = getAnchorPositionF_tmp ??= new float[2];
        // Half the width is cut to a whole number, so x keeps its fraction: x 10.5 with width 5
        // gives 8.5.
        corner[0] = (anchor & ANCHOR_CENTER) != 0 ? x - (int)(width / 2) : (anchor & ANCHOR_RIGHT) != 0 ? x - width : x;
        corner[1] = (anchor & ANCHOR_MIDDLE) != 0 ? y - (int)(height / 2) : (anchor & ANCHOR_BOTTOM) != 0 ? y - height : y;
        return corner;
    }

    public int StringWidth(string? text) => font_.StringWidth(text);
    public int StringWidth(TextFormat? lf, string? text) => font_.StringWidth(lf, text);
    public float StringWidthF(string? text) => font_.StringWidthF(text);
    public float StringWidthF(TextFormat? lf, string? text) => font_.StringWidthF(lf, text);

    /// <summary>The size at which every text fits, from the current one down; -1 when they fit as they are.</summary>
    public int GetFontSize(int widthMax, params string[] strings)
    {
        if (Fit(widthMax, strings))
            return -1;
        // The current height has just failed, so from 20 the search tries 19, 18 and so on.
        int size = font_.GetHeight() - 1;
        for (; size >= 6; size--)
        {
            PushFont(size);
            try
            {
                if (Fit(widthMax, strings))
                    return size;
            }
            finally
            {
                PopFont();
            }
        }
        // Nothing fitted down to 6. From a height of 6 or more this gives 5, a size that was not
        // measured.
        return size;
    }

    bool Fit(int widthMax, string[] strings)
    {
        // A text exactly widthMax wide fits, and so does an empty list. The result of Language.LT
        // is measured, not the argument itself.
        foreach (string text in strings)
            if (StringWidth(Language.LT(text)) > widthMax)
                return false;
        return true;
    }

    /// <summary>Keeps the font small enough for all texts until <see cref="EndReduceFont"/>. Returns by how much it shrank.</summary>
    public int BeginReduceFont(int widthMax, params string[] strings)
    {
        if (Language.IsShortWords())
            return 0;
        int size = GetFontSize(widthMax, strings);
        if (size == -1)
            return 0;
        int usual = font_.GetHeight();
        PushFont(size);
        beginReduceFont_ = true;
        return usual - size;
    }

    public void EndReduceFont()
    {
        // BeginReduceFont pushes nothing when it returns 0, and an unchecked pop would then take
        // away a caller's font. Fonts pushed inside the bracket must be popped first.
        if (beginReduceFont_)
            PopFont();
        beginReduceFont_ = false;
    }

    public void MaskBalloon(float x, float y, float width, float height)
    {
        // The rectangle below goes to each balloon as given, without the context's transforms.
        if (render_ == null)
            return;
        foreach (var task in render_.balloonRenderTasks_)
            task.Balloon?.AddMask(x, y, width, height);
    }

    /// <summary>The part of <see cref="ResetRender"/> that concerns texts.</summary>
    void ResetTextState() => fontScaleOffsetEnable_ = true;
}
