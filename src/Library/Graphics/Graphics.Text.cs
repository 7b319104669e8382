namespace VeltaLibrary;

// Texts are written by the members below; their bodies follow with the text layout.
public partial class Graphics
{
    public static float outlineWidth_ = 1;
    public static int outlineQuality_;
    public static int lineSpacing_;
    static bool autoTextLayout_;

    readonly StateStack<bool> useFontTextureStack_ = new();
    bool fontScaleOffsetEnable_ = true;

    public static bool DefaultUseFontTexture { get; set; }

    public static void SetOutlineWidth(float width) => outlineWidth_ = width;
    public static float GetOutlineWidth() => outlineWidth_;
    public static void SetOutlineQuality(int quality) => outlineQuality_ = quality;
    public static int GetOutlineQuality() => outlineQuality_;
    public static void SetLineSpace(int lineSpace) => lineSpacing_ = lineSpace;
    public static int GetLineSpace() => lineSpacing_;
    public static void SetAutoTextLayout(bool enable) => autoTextLayout_ = enable;
    public static bool IsAutoTextLayout() => autoTextLayout_;

    public void DrawString(string? str, float x, float y) => throw new NotImplementedException();
    public void DrawString(string? str, float x, float y, int anchor) => throw new NotImplementedException();
    public void DrawString(string? str, float x, float y, int anchor, int color) => throw new NotImplementedException();
    public void DrawString2(string? str, float x, float y) => throw new NotImplementedException();
    public void DrawString2(string? str, float x, float y, int anchor) => throw new NotImplementedException();
    public void DrawString2(string? str, float x, float y, int anchor, int color) => throw new NotImplementedException();
    public void DrawStringBold(string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringBold(string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public void DrawStringBold2(string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringBold2(string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public void DrawStringShadow(string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringShadow(string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public void DrawStringShadow2(string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringShadow2(string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public float DrawText(string? str, float x, float y, float width, int anchor) => throw new NotImplementedException();
    public float DrawTextBold(string? str, float x, float y, float width, int color, int anchor) => throw new NotImplementedException();
    public float DrawTextShadow(string? str, float x, float y, float width, int color, int anchor) => throw new NotImplementedException();
    public float TextWidth(string? str, float width) => throw new NotImplementedException();
    public int StringWidth(string? text) => throw new NotImplementedException();
    public float StringWidthF(string? text) => throw new NotImplementedException();
    public void DrawString(TextFormat? lf, string? str, float x, float y) => throw new NotImplementedException();
    public void DrawString(TextFormat? lf, string? str, float x, float y, int anchor) => throw new NotImplementedException();
    public void DrawString(TextFormat? lf, string? str, float x, float y, int anchor, int color) => throw new NotImplementedException();
    public void DrawString2(TextFormat? lf, string? str, float x, float y) => throw new NotImplementedException();
    public void DrawString2(TextFormat? lf, string? str, float x, float y, int anchor) => throw new NotImplementedException();
    public void DrawString2(TextFormat? lf, string? str, float x, float y, int anchor, int color) => throw new NotImplementedException();
    public void DrawStringBold(TextFormat? lf, string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringBold(TextFormat? lf, string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public void DrawStringBold2(TextFormat? lf, string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringBold2(TextFormat? lf, string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public void DrawStringShadow(TextFormat? lf, string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringShadow(TextFormat? lf, string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public void DrawStringShadow2(TextFormat? lf, string? str, float x, float y, int color) => throw new NotImplementedException();
    public void DrawStringShadow2(TextFormat? lf, string? str, float x, float y, int color, int anchor) => throw new NotImplementedException();
    public float DrawText(TextFormat? lf, string? str, float x, float y, float width, int anchor) => throw new NotImplementedException();
    public float DrawTextBold(TextFormat? lf, string? str, float x, float y, float width, int color, int anchor) => throw new NotImplementedException();
    public float DrawTextShadow(TextFormat? lf, string? str, float x, float y, float width, int color, int anchor) => throw new NotImplementedException();
    public float TextWidth(TextFormat? lf, string? str, float width) => throw new NotImplementedException();
    public int StringWidth(TextFormat? lf, string? text) => throw new NotImplementedException();
    public float StringWidthF(TextFormat? lf, string? text) => throw new NotImplementedException();
    public void DrawString(long v, float x, float y) => throw new NotImplementedException();
    public void DrawString(long v, float x, float y, int anchor) => throw new NotImplementedException();
    public void DrawString(TextFormat? lf, long v, float x, float y) => throw new NotImplementedException();
    public void DrawString(TextFormat? lf, long v, float x, float y, int anchor) => throw new NotImplementedException();
    public void DrawChars(char[] data, float x, float y, int off, int len) => throw new NotImplementedException();
    public static int[] GetAnchorPosition(int x, int y, int width, int height, int anchor) => throw new NotImplementedException();
    public static float[] GetAnchorPositionF(float x, float y, float width, float height, int anchor) => throw new NotImplementedException();
    public Image? GetFontTexture(string? text) => throw new NotImplementedException();
    public Image? GetFontTextureBold(string? text) => throw new NotImplementedException();
    public void PushFontTexture(bool use) => throw new NotImplementedException();
    public void PopFontTexture() => throw new NotImplementedException();
    public static void PushAutoTextLayout(bool enable) => throw new NotImplementedException();
    public static bool PopAutoTextLayout() => throw new NotImplementedException();
    public static bool PeekAutoTextLayout() => throw new NotImplementedException();
    public int GetFontSize(int widthMax, params string[] strings) => throw new NotImplementedException();
    public int BeginReduceFont(int widthMax, params string[] strings) => throw new NotImplementedException();
    public void EndReduceFont() => throw new NotImplementedException();
    public void MaskBalloon(float x, float y, float width, float height) => throw new NotImplementedException();

    public static void SetEnableFontOffsetNexa6(bool enable) { }
    public static void ResetDefaultGUIStyleAlignment() { }

    /// <summary>The part of <see cref="ResetRender"/> that concerns texts.</summary>
    void ResetTextState() => fontScaleOffsetEnable_ = true;

    /// <summary>Writes one queued text; the clip is set.</summary>
    void DrawLabel(GLText text) => throw new NotImplementedException();
}
