namespace Town;

/// <summary>Small drawing routines of all screens: placing by anchor, boxes, translucent fills, tiles, gauges.</summary>
public static partial class Lib
{
    public const int ANCHOR_WIDTH_CENTER = 256;
    public const int ANCHOR_HEIGHT_CENTER = 512;
    public const int BLACK = unchecked((int)0xFF000000);
    public const int WHITE = unchecked((int)0xFFFFFFFF);
    public const int GAUGE_FLAG_BORDER = 1;

    public static void SetOffsetPos(Graphics g, int x, int y) => throw new NotImplementedException();
    public static void AddOriginY(Graphics g, int offset) => throw new NotImplementedException();
    public static void SetCenterOrigin(Graphics g) => throw new NotImplementedException();
    public static int[] GetAnchorPos(int object_w, int object_h, int offSet_x, int offSet_y, int drawArea_w, int drawArea_h, int anchor) => throw new NotImplementedException();
    public static int[] GetAnchorPos(int object_w, int object_h) => throw new NotImplementedException();
    public static int[]? ClipArea(Graphics g, int x, int y, int w, int h) => throw new NotImplementedException();
    public static int[]? ClipArea(int clipX, int clipY, int clipW, int clipH, int x, int y, int w, int h) => throw new NotImplementedException();

    public static void DrawString2(Graphics g, string str, int x, int y, int anchor, int lineSpace) => throw new NotImplementedException();
    public static void DrawString2(Graphics g, string str, int x, int y, int w, int h, int anchor) => throw new NotImplementedException();
    public static void DrawString2(Graphics g, string str, int x, int y, int w, int h, int anchor, int lineSpace) => throw new NotImplementedException();
    public static void DrawStringBold(Graphics g, Font f, string text, int x, int y, int color) => throw new NotImplementedException();
    public static int StringWidth(Graphics g, string str) => throw new NotImplementedException();
    public static void SetFontSize(Graphics? g, Font? f, int size) => throw new NotImplementedException();

    public static int GetColorOfRGB(int r, int g, int b) => GetColorOfRGB(r, g, b, 255);

    public static int GetColorOfRGB(int r, int g, int b, int a) =>
        Math.Clamp(a, 0, 255) << 24 | Math.Clamp(r, 0, 255) << 16 | Math.Clamp(g, 0, 255) << 8 | Math.Clamp(b, 0, 255);

    public static int AddColor(int color, int addR, int addG, int addB) =>
        GetColorOfRGB((color >> 16 & 255) + addR, (color >> 8 & 255) + addG, (color & 255) + addB);

    public static void SetAlpha(Graphics g, int alpha) => throw new NotImplementedException();
    public static void SetHalfDarkAlpha(Graphics g) => throw new NotImplementedException();
    public static void ClearAlpha(Graphics g) => throw new NotImplementedException();
    public static void FillRectAlpha(Graphics g, int x, int y, int w, int h, int color, int alpha) => throw new NotImplementedException();
    public static void FillRectAlpha(Graphics g, int x, int y, int w, int h, int color) => throw new NotImplementedException();
    public static void FillRectAlpha(Graphics g, int x, int y, int w, int h) => throw new NotImplementedException();
    public static void FillAlpha(Graphics g, bool force, int color, int x, int y, int w, int h, int alpha) => throw new NotImplementedException();
    public static void FillAlpha(Graphics g, int color, int x, int y, int w, int h) => throw new NotImplementedException();
    public static void FillAlpha(Graphics g, int color, int x, int y, int w, int h, int alpha) => throw new NotImplementedException();
    public static void FillAlpha(Graphics g, bool force, int color, int x, int y, int w, int h) => throw new NotImplementedException();

    public static void FillBox(Graphics g, int x, int y, int w, int h, int[] colors) => throw new NotImplementedException();
    public static void FillBox(Graphics g, int x, int y, int w, int h, int bgColor) => throw new NotImplementedException();
    public static void FillBox2(Graphics g, int x, int y, int w, int h, int borderColor, int bgColor) => throw new NotImplementedException();
    public static void FillBox3(Graphics g, int x, int y, int w, int h, int borderColor1, int borderColor2, int bgColor) => throw new NotImplementedException();
    public static void DrawShadowRect2(Graphics g, int x, int y, int w, int h, int borderColor, int shadowColor) => throw new NotImplementedException();
    public static void FillGradationRectV(Graphics g, int x, int y, int w, int h, int startColor, int endColor, int step) => throw new NotImplementedException();
    public static void FillGradationRectH(Graphics g, int x, int y, int w, int h, int startColor, int endColor, int step) => throw new NotImplementedException();
    public static void FillGradationRect2(Graphics g, int x, int y, int w, int h, int color1, int startColor, int endColor) => throw new NotImplementedException();
    public static void FillGradationRect3(Graphics g, int x, int y, int w, int h, int color1, int color2, int startColor, int endColor) => throw new NotImplementedException();
    public static void DrawGradationBox(Graphics g, int x, int y, int w, int h, int borderColor1, int borderColor2, int startColor, int endColor, int step) => throw new NotImplementedException();

    public static void DrawTextBox(Graphics g, string text, int color, int x, int y, int w, int h, int[] colors) => throw new NotImplementedException();
    public static void DrawTextBox2(Graphics g, string text, int color, int x, int y, int w, int h, int[] colors) => throw new NotImplementedException();
    public static void DrawBoldTextBox(Graphics g, string text, int color, int boldColor, int x, int y, int w, int h, int[] colors) => throw new NotImplementedException();
    public static void DrawTextLayoutBox(Graphics g, string text, int color, int x, int y, int w, int h, int[] colors) => throw new NotImplementedException();
    public static void DrawButtonBox(Graphics g, string str, int x, int y, int w, int h, int fontColor, int buttonId, int[] colors) => throw new NotImplementedException();

    public static void DrawLRArrow(Graphics g, int x, int y, int space) { }
    public static void DrawLRArrow(Graphics g, int x, int y, int space, int bottomMargin) { }
    public static void DrawLRArrow(Graphics g, int x, int y, int space, bool addTouch) { }
    public static void DrawLRArrow(Graphics g, int x, int y, int space, bool addTouch, int bottomMargin) { }

    public static void DrawSebLine(Graphics g, ResourceManager res, int x, int y, int seb, int lineNo) => throw new NotImplementedException();
    public static void DrawSebLine(Graphics g, ResourceManager res, int x, int y, int seb, int frame, int lineNo) => throw new NotImplementedException();
    public static void DrawRepeatImageW(Graphics g, Image img, int x, int y, int width) => throw new NotImplementedException();
    public static void DrawRepeatImageW(Graphics g, Image img, int x, int y, int width, int sy) => throw new NotImplementedException();
    public static void DrawRepeatImageW(Graphics g, Image img, int x, int y, int width, int sy, int maxHeight) => throw new NotImplementedException();
    public static void DrawRepeatImage(Graphics g, Image img, int x, int y, int width, int height) => throw new NotImplementedException();
    public static void DrawRepeatSebW(Graphics g, Seb seb, int x, int y, int width) => throw new NotImplementedException();
    public static void DrawRepeatSebW(Graphics g, Seb seb, int x, int y, int width, int sy) => throw new NotImplementedException();
    public static void DrawRepeatSeb(Graphics g, Seb seb, int x, int y, int width, int height) => throw new NotImplementedException();
    public static void DrawWide(Graphics g, ResourceManager res, int seb, int x, int y, int width, int anchor) => throw new NotImplementedException();
    public static void DrawWide(Graphics g, ResourceManager res, int seb, int x, int y, int width) => DrawWide(g, res, seb, x, y, width, 0);

    public static void DrawGauge(Graphics g, int x, int y, int width, int height, int ratio, int barColor1, int barColor2, int flag) => throw new NotImplementedException();
    public static void DrawGauge(Graphics g, int x, int y, int width, int height, int ratio, int barColor1, int barColor2) => throw new NotImplementedException();
    public static void DrawGauge(Graphics g, int x, int y, int width, int height, int ratio, int color) => throw new NotImplementedException();
    public static int SinCurve(int max, int length, int frame) => throw new NotImplementedException();
    public static int Easing2(int v0, int v1, int length, int frame, int edging) => throw new NotImplementedException();
    public static float Easing2(float v0, float v1, float length, float frame, float edging) => throw new NotImplementedException();

    // Widths of numbers in sprite digits.
    public static int GetNumImageWidth(char c, int sebId) => throw new NotImplementedException();
    public static int MeasureNumImageWidth(string value, int sebId) => throw new NotImplementedException();
    public static int MeasureNumImageWidth(long value, int sebId) => throw new NotImplementedException();
    public static int GetNumImageWidth(string value, int seb, int padding) => throw new NotImplementedException();
    public static int GetNumImageWidth(string value, int seb) => throw new NotImplementedException();
}
