/*
 * Fills in what a caller leaves out and hands the text to the fullest overload of the same name: a
 * missing format becomes null, a missing anchor TopLeft, and a number or a range of characters a
 * string. The colour forms of DrawString and DrawString2 change the context's current colour
 * around the draw, while the bold and shadow forms pass the colour along as an argument. The first
 * group takes anchor before colour, the second colour before anchor, and since both are ints the
 * compiler accepts a mix-up.
 */
using System.Globalization;

namespace VeltaLibrary;

// The shorter forms of the text calls: no format, the upper left corner as anchor, a colour for this text alone.
public partial class Graphics
{
    public void DrawString(string? str, float x, float y) => DrawString(null, str, x, y, TopLeft);
    /// <summary>
    /// A lone int after the position is an anchor here; the bold and shadow forms read one in that
    /// place as a colour.
    /// </summary>
    public void DrawString(string? str, float x, float y, int anchor) => DrawString(null, str, x, y, anchor);
    public void DrawString(string? str, float x, float y, int anchor, int color) => DrawString(null, str, x, y, anchor, color);
    public void DrawString(TextFormat? lf, string? str, float x, float y) => DrawString(lf, str, x, y, TopLeft);

    public void DrawString(TextFormat? lf, string? str, float x, float y, int anchor, int color)
    {
        // Kept in a local, so nested calls each restore the colour they found: with red current
        // and blue passed, the text is drawn in blue and red is set again.
        int usual = color_;
        SetColor(color);
        try
        {
            DrawString(lf, str, x, y, anchor);
        }
        finally
        {
            // In the finally block, so the old colour also returns when the draw throws.
            SetColor(usual);
        }
    }

    public void DrawString2(string? str, float x, float y) => DrawString2(null, str, x, y, TopLeft);
    public void DrawString2(string? str, float x, float y, int anchor) => DrawString2(null, str, x, y, anchor);
    public void DrawString2(string? str, float x, float y, int anchor, int color) => DrawString2(null, str, x, y, anchor, color);
    public void DrawString2(TextFormat? lf, string? str, float x, float y) => DrawString2(lf, str, x, y, TopLeft);

    public void DrawString2(TextFormat? lf, string? str, float x, float y, int anchor, int color)
    {
        int usual = color_;
        SetColor(color);
        try
        {
            DrawString2(lf, str, x, y, anchor);
        }
        finally
        {
            // Without this, later drawing through this context would go on in the text's colour.
            SetColor(usual);
        }
    }

    public void DrawString(long v, float x, float y) => DrawString(null, v, x, y, TopLeft);
    public void DrawString(long v, float x, float y, int anchor) => DrawString(null, v, x, y, anchor);
    public void DrawString(TextFormat? lf, long v, float x, float y) => DrawString(lf, v, x, y, TopLeft);
    /// <summary>
    /// The other number forms end here. The invariant culture keeps the minus sign independent of
    /// the machine's settings.
    /// </summary>
    public void DrawString(TextFormat? lf, long v, float x, float y, int anchor) => DrawString(lf, v.ToString(CultureInfo.InvariantCulture), x, y, anchor);
    /// <summary>
    /// Copies the range into a new string at each call. With the letters of "score", off 1 and len
    /// 3 draw "cor"; a range outside the array throws.
    /// </summary>
    public void DrawChars(char[] data, float x, float y, int off, int len) => DrawString(new string(data, off, len), x, y);

    public void DrawStringBold(string? str, float x, float y, int color) => DrawStringBold(null, str, x, y, color, TopLeft);
    public void DrawStringBold(string? str, float x, float y, int color, int anchor) => DrawStringBold(null, str, x, y, color, anchor);
    public void DrawStringBold(TextFormat? lf, string? str, float x, float y, int color) => DrawStringBold(lf, str, x, y, color, TopLeft);

    public void DrawStringBold2(string? str, float x, float y, int color) => DrawStringBold2(null, str, x, y, color, TopLeft);
    public void DrawStringBold2(string? str, float x, float y, int color, int anchor) => DrawStringBold2(null, str, x, y, color, anchor);
    public void DrawStringBold2(TextFormat? lf, string? str, float x, float y, int color) => DrawStringBold2(lf, str, x, y, color, TopLeft);

    public void DrawStringShadow(string? str, float x, float y, int color) => DrawStringShadow(null, str, x, y, color, TopLeft);
    public void DrawStringShadow(string? str, float x, float y, int color, int anchor) => DrawStringShadow(null, str, x, y, color, anchor);
    public void DrawStringShadow(TextFormat? lf, string? str, float x, float y, int color) => DrawStringShadow(lf, str, x, y, color, TopLeft);

    public void DrawStringShadow2(string? str, float x, float y, int color) => DrawStringShadow2(null, str, x, y, color, TopLeft);
    public void DrawStringShadow2(string? str, float x, float y, int color, int anchor) => DrawStringShadow2(null, str, x, y, color, anchor);
    public void DrawStringShadow2(TextFormat? lf, string? str, float x, float y, int color) => DrawStringShadow2(lf, str, x, y, color, TopLeft);

    /// <summary>
    /// No form supplies a default anchor here, and the float is the full form's own result, passed
    /// on unchanged.
    /// </summary>
    public float DrawText(string? str, float x, float y, float width, int anchor) => DrawText(null, str, x, y, width, anchor);
    public float DrawTextBold(string? str, float x, float y, float width, int color, int anchor) => DrawTextBold(null, str, x, y, width, color, anchor);
    public float DrawTextShadow(string? str, float x, float y, float width, int color, int anchor) => DrawTextShadow(null, str, x, y, width, color, anchor);
    public float TextWidth(string? str, float width) => TextWidth(null, str, width);
}
