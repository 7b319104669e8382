/*
 * Parses a placement string and applies it to a caller's position and anchor. Init stores the
 * font, a rule for x and y, and the anchor; the getters answer the caller's own value where a
 * piece was left out. Create refills one shared instance, so read its result before calling it
 * again.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>
/// Where a text stands in other languages than Japanese: "font,x,y,anchor", each piece optional.
/// "+5" moves by five, "*1.5" scales, a plain number is the place itself.
/// </summary>
public sealed class TextFormat
{
    /// <summary>
    /// The index plus 1 is the operation that GetXY switches on, so the order here and the cases
    /// there belong together.
    /// </summary>
    const string Operators = "+-*/";

    static readonly TextFormat textFormat_ = new();

    int font_ = -1;
    int[]? x_;
    int[]? y_;
    int anchor_ = -1;

    public TextFormat(string? format = null) => Init(format);

    /// <summary>The one shared instance; the next call overwrites it.</summary>
    public static TextFormat Create(string? format)
    {
        textFormat_.Init(format);
        return textFormat_;
    }

    public void Init(string? format)
    {
        // Everything is reset first, since Create reuses the instance and an omitted piece must
        // not keep its former value.
        font_ = anchor_ = -1;
        x_ = y_ = null;
        var pieces = StringUtil.Split(format, ",");
        if (Piece(0) is { } font)
            font_ = int.Parse(font, CultureInfo.InvariantCulture);
        if (Piece(1) is { } x)
            x_ = ReadRule(x);
        if (Piece(2) is { } y)
            y_ = ReadRule(y);
        if (Piece(3) is { } anchor)
            anchor_ = int.Parse(anchor, CultureInfo.InvariantCulture);

        string? Piece(int index) => index < pieces.Length && pieces[index].Length > 0 ? pieces[index] : null;
    }

    /// <summary>
    /// Gives the operation and ten times the value, cut after one decimal: "+5" is [1, 50], "*1.5"
    /// is [3, 15] and "12.34" is [0, 123]. A leading minus means subtraction, not a negative place.
    /// </summary>
    static int[] ReadRule(string piece)
    {
        var operation = Operators.IndexOf(piece[0]) + 1;
        var value = decimal.Parse(operation > 0 ? piece[1..] : piece, NumberStyles.Float, CultureInfo.InvariantCulture);
        return [operation, (int)(value * 10)];
    }

    public int GetFont() => font_;

    public float GetX(float x) => GetXY(x, x_);

    public float GetY(float y) => GetXY(y, y_);

    public float GetXY(float basis, int[]? rule)
    {
        if (rule == null)
            return basis;
        var value = rule[1] / 10f;
        return rule[0] switch
        {
            1 => basis + value,
            2 => basis - value,
            3 => basis * value,
            4 => basis / value,
            _ => value,
        };
    }

    /// <summary>
    /// Replaces the anchor axis by axis: a format that names only a horizontal anchor leaves the
    /// caller's vertical one in force.
    /// </summary>
    public int GetAnchor(int anchor)
    {
        if (anchor_ == -1)
            return anchor;
        if ((anchor_ & Graphics.ANCHOR_HORIZONTAL) != 0)
            anchor &= ~Graphics.ANCHOR_HORIZONTAL;
        if ((anchor_ & Graphics.ANCHOR_VERTICAL) != 0)
            anchor &= ~Graphics.ANCHOR_VERTICAL;
        return anchor | anchor_;
    }
}
