/*
 * Draws one bar for each value, upward from a base line for zero and more, downward for less, with
 * a strip behind the highlighted one. Update counts frame_ on and Draw only reads it, so the bars
 * grow only while the owner keeps calling Update. For each bar, Draw takes the full height from
 * ConvertValueToBarHeight and the percentage of it from CalculateHeightRatioOf. ResetFrame starts
 * the growth again.
 */
namespace Town;

/// <summary>A small panel of bars that grow in one after another, the highlighted one last.</summary>
public class BarGraph(int[] values, int x, int y)
{
    public const int WIDTH = 184;
    public const int HEIGHT = 47;
    public const int ASCENT = 30; // from the top to the foot of the upward bars
    public const int BAR_WIDTH = 12;
    public const int BAR_SPACE = 3;
    public const int BAR_STEP = BAR_WIDTH + BAR_SPACE;
    public const int MAX_UPWARD_BAR_HEIGHT = 27;
    public const int MAX_DOWNWARD_BAR_HEIGHT = 13;

    public static readonly int BG_COLOR = Lib.GetColorOfRGB(164, 199, 187, 192);
    public static readonly int BG_FRAME_COLOR = Lib.GetColorOfRGB(117, 117, 117, 192);
    public static readonly int BASE_LINE_COLOR = Lib.GetColorOfRGB(150, 150, 150, 192);
    public static readonly int UPWARD_BAR_COLOR = Lib.GetColorOfRGB(62, 197, 104, 192);
    public static readonly int DOWNWARD_BAR_COLOR = Lib.GetColorOfRGB(164, 80, 56, 192);
    public static readonly int HIGHLIGHT_BG_COLOR = Lib.GetColorOfRGB(209, 237, 239, 192);
    public static readonly int HIGHLIGHT_UPWARD_BAR_COLOR = Lib.GetColorOfRGB(89, 237, 156, 192);
    public static readonly int HIGHLIGHT_DOWNWARD_BAR_COLOR = Lib.GetColorOfRGB(231, 6, 6, 192);

    const int LowestMaximum = 10;
    const int GrowFrames = 10;
    const int HighlightGrowFrames = 20;

    /// <summary>
    /// Must stand below the two colours: static fields get their values in the order of the text,
    /// and above them both would still be 0 here.
    /// </summary>
    static readonly int[] panelColors_ = [BG_FRAME_COLOR, BG_COLOR];

    /// <summary>
    /// The caller's array itself, not a copy. maxValue_ is worked out only when an array is handed
    /// over, so changing an element in place does not rescale the bars.
    /// </summary>
    int[] values_ = values;
    int maxValue_ = Maximum(values);
    int highlightValueIndex_;
    int frame_;

    public BarGraph() : this([]) { }
    public BarGraph(int[] values) : this(values, 0, 0) { }

    /// <summary>
    /// At least 10, so that the division by it is never by zero and small values do not fill the
    /// panel.
    /// </summary>
    static int Maximum(int[] values) => Math.Max(Lib.MaxValueIn(values), LowestMaximum);

    /// <summary>Goes on with the growth where it is.</summary>
    public void ChangeValues(int[] values)
    {
        values_ = values;
        maxValue_ = Maximum(values);
    }

    public void SetHighlightValueIndex(int index) => highlightValueIndex_ = index;
    public void ResetFrame() => frame_ = 0;

    /// <summary>Shows the full bars at once.</summary>
    public void Flush() => frame_ = 2 * HighlightGrowFrames + BAR_SPACE * values_.Length * (values_.Length + 1) / 2;

    public void Update() => frame_ = (frame_ + 1) % int.MaxValue;

    public int ConvertValueToBarHeight(int value)
    {
        if (value == 0)
            return 0;
        int limit = value < 0 ? MAX_DOWNWARD_BAR_HEIGHT : MAX_UPWARD_BAR_HEIGHT;
        // With a maximum of 50, a value of 20 is 40 percent, and 40 * 27 / 100 gives 10 pixels.
        // The clamp leaves any value but 0 at least 1 pixel; long keeps the product from
        // overflowing.
        return (int)Math.Clamp(Math.Abs((long)value) * 100 / maxValue_ * limit / 100, 1, limit);
    }

    /// <summary>How many percent of a bar have grown.</summary>
    public int CalculateHeightRatioOf(int index) => index == highlightValueIndex_
        ? Graph.Easing(0, 100, HighlightGrowFrames, frame_ - HighlightGrowFrames - index * BAR_SPACE, 80)
        : Graph.Easing(0, 100, GrowFrames, frame_ - index * BAR_SPACE, 10);

    public int GetBarAscentOf(int value) => value < 0 ? ASCENT + 1 : ASCENT;

    public int GetBarColorOf(int value, bool isHighlight) => value < 0
        ? isHighlight ? HIGHLIGHT_DOWNWARD_BAR_COLOR : DOWNWARD_BAR_COLOR
        : isHighlight ? HIGHLIGHT_UPWARD_BAR_COLOR : UPWARD_BAR_COLOR;

    public int GetAnchorOf(int value) => value < 0 ? Graphics.ANCHOR_TOP : Graphics.ANCHOR_BOTTOM;

    public void DrawBar(Graphics g, int x, int y, int height, int color, int anchor) =>
        Lib.FillBox(g, x, (anchor & Graphics.ANCHOR_BOTTOM) != 0 ? y - height : y, BAR_WIDTH, height, color);

    public void Draw(Graphics g) => Draw(g, x, y);

    public void Draw(Graphics g, int x, int y)
    {
        Lib.FillBox(g, x, y, WIDTH, HEIGHT, panelColors_);
        // The strip is 2 pixels wider than the bar on both sides: for index 3 it runs from 47 to
        // 63, the bar from 49 to 61.
        Lib.FillBox(g, x + 2 + BAR_STEP * highlightValueIndex_, y + 1, BAR_WIDTH + 4, HEIGHT - 2, HIGHLIGHT_BG_COLOR);
        g.SetColor(BASE_LINE_COLOR);
        g.DrawLine(x + 1, y + ASCENT + 1, x + WIDTH - 1, y + ASCENT + 1, 1);
        for (int i = 0; i < values_.Length; i++)
        {
            int value = values_[i], height = CalculateHeightRatioOf(i) * ConvertValueToBarHeight(value) / 100;
            DrawBar(g, x + 4 + BAR_STEP * i, y + GetBarAscentOf(value), height, GetBarColorOf(value, i == highlightValueIndex_), GetAnchorOf(value));
        }
    }
}
