/*
 * Holds the shared palette as packed ints, with alpha in the top byte and red, green and blue
 * below it. Rgb computes each value once, when the class is initialised, and the drawing methods
 * hand them straight to Graphics. Several fields carry the same value under different names, so
 * changing one leaves its twins as they are.
 */
namespace Town;

/// <summary>The colours that the screens share.</summary>
public sealed partial class AppData
{
    /// <summary>
    /// DrawLabel fills this behind a lit label, and COLOR_COMMAND_TEXT is the default text colour
    /// on it, so the two must stay legible together.
    /// </summary>
    public static readonly int COLOR_COMMAND_BG = Rgb(241, 255, 119);
    public static readonly int COLOR_COMMAND_TEXT = Rgb(0, 0, 0);
    public static readonly int DEF_COLOR_WHITE = Rgb(255, 255, 255);
    public static readonly int DEF_WINDOW_TITLE_BOLD_COLOR = Rgb(81, 45, 27);
    /// <summary>
    /// A soft black of 30 per channel, packed as 0xFF1E1E1E. ColorBlack and COLOR_SELECT_TEXT have
    /// the same value, while COLOR_COMMAND_TEXT is full black.
    /// </summary>
    public static readonly int DEF_COLOR_BLACK = Rgb(30, 30, 30);
    public static readonly int DEF_COLOR_BROWN = Rgb(80, 39, 39);
    public static readonly int DEF_COLOR_BROWN2 = Rgb(72, 64, 0);
    public static readonly int DEF_COLOR_LIGHT_BROWN = Rgb(125, 100, 22);
    public static readonly int DEF_COLOR_DARK_AQUA = Rgb(75, 124, 127);
    /// <summary>
    /// The only colour here with its own alpha: 234 of 255 is about 92 percent opaque, and the
    /// packed value is 0xEA309EFD.
    /// </summary>
    public static readonly int DEF_COLOR_AQUA = Rgb(48, 158, 253, 234);
    public static readonly int DEF_COLOR_LIGHT_AQUA = Rgb(152, 212, 255);
    public static readonly int DEF_COLOR_DEEP_BLUE = Rgb(18, 107, 169);
    /// <summary>
    /// The digits do not sort the grays by brightness: they lighten from 152 to 203 at GRAY3, then
    /// drop to 102 at GRAY4 and on to 54 at GRAY6.
    /// </summary>
    public static readonly int DEF_COLOR_GRAY = Rgb(152, 152, 152);
    public static readonly int DEF_COLOR_GRAY2 = Rgb(176, 174, 176);
    public static readonly int DEF_COLOR_GRAY3 = Rgb(203, 203, 203);
    public static readonly int DEF_COLOR_GRAY4 = Rgb(102, 102, 102);
    public static readonly int DEF_COLOR_GRAY5 = Rgb(68, 68, 68);
    public static readonly int DEF_COLOR_GRAY6 = Rgb(54, 54, 54);
    public static readonly int DEF_COLOR_LIGHT_GRAY = Rgb(214, 212, 210);
    public static readonly int DEF_COLOR_DARK_GRAY = Rgb(84, 86, 86);
    public static readonly int DEF_COLOR_DARK_BLUE = Rgb(31, 123, 220);
    public static readonly int DEF_COLOR_ORANGE = Rgb(255, 160, 87);
    public static readonly int DEF_COLOR_LIGHT_BEIGE = Rgb(255, 244, 214);
    public static readonly int DEF_COLOR_GREEN = Rgb(121, 215, 0);
    public static readonly int DEF_COLOR_YELLOW_GREEN = Rgb(228, 255, 17);
    public static readonly int DEF_COLOR_BLUE = Rgb(0, 82, 247);
    public static readonly int DEF_COLOR_BLUE2 = Rgb(23, 98, 255);
    public static readonly int DEF_COLOR_BLUE3 = Rgb(17, 156, 255);
    public static readonly int DEF_COLOR_BLUE4 = Rgb(81, 173, 245);
    public static readonly int DEF_COLOR_PALE_BLUE = Rgb(193, 227, 245);
    public static readonly int DEF_COLOR_PALE_BLUE2 = Rgb(194, 240, 255);
    public static readonly int DEF_COLOR_PALE_BLUE3 = Rgb(150, 204, 255);
    public static readonly int DEF_COLOR_INDIGO = Rgb(50, 94, 153);
    public static readonly int DEF_COLOR_INDIGO2 = Rgb(36, 95, 145);
    public static readonly int DEF_DEEP_GREEN = Rgb(16, 133, 75);
    public static readonly int DEF_COLOR_RED = Rgb(255, 0, 0);
    public static readonly int DEF_COLOR_RED2 = Rgb(227, 0, 0);
    public static readonly int DEF_COLOR_DARK_RED = Rgb(128, 0, 0);
    public static readonly int DEF_COLOR_YELLOW = Rgb(255, 254, 142);
    public static readonly int DEF_COLOR_YELLOW2 = Rgb(230, 222, 42);
    public static readonly int DEF_COLOR_YELLOW3 = Rgb(246, 243, 0);
    public static readonly int DEF_COLOR_DARK_YELLOW = Rgb(123, 121, 0);
    public static readonly int DEF_CURSOR_COLOR = Rgb(163, 255, 63);
    public static readonly int DEF_CHARA_SHADOW_COLOR = Rgb(28, 58, 91);
    /// <summary>
    /// Has the same value as DEF_COLOR_GRAY2.
    /// </summary>
    public static readonly int DEF_CHARA_LIGHT_SHADOW_COLOR = Rgb(176, 174, 176);
    public static readonly int DEF_SCROLL_BAR_BORDER_COLOR = Rgb(225, 225, 225);
    public static readonly int DEF_SCROLL_BAR_BG_COLOR = Rgb(0, 0, 0);
    public static readonly int DEF_SCROLL_BAR_KNOB_BORDER_COLOR = Rgb(0, 159, 33);
    public static readonly int DEF_SCROLL_BAR_KNOB_BG_COLOR = Rgb(0, 235, 48);
    /// <summary>
    /// This second set is not interchangeable with the DEF_ names: ColorRed is 255, 15, 15 where
    /// DEF_COLOR_RED is 255, 0, 0, and ColorGray is darker than DEF_COLOR_GRAY.
    /// </summary>
    public static readonly int ColorBlack = Rgb(30, 30, 30);
    public static readonly int ColorDarkGray = Rgb(96, 96, 96);
    /// <summary>
    /// Equals disabledText_, so a label drawn in this colour counts as disabled in DrawLabel and
    /// keeps its gray when lit.
    /// </summary>
    public static readonly int ColorGray = Rgb(128, 128, 128);
    public static readonly int ColorLightGray = Rgb(154, 154, 154);
    public static readonly int ColorWhite = Rgb(255, 255, 255);
    public static readonly int ColorRed = Rgb(255, 15, 15);
    public static readonly int ColorBlue = Rgb(58, 101, 206);
    public static readonly int ColorBrown = Rgb(84, 40, 18);
    public static readonly int ColorYellow = Rgb(255, 255, 0);
    public static readonly int ColorOrange = Rgb(240, 165, 16);
    public static readonly int COLOR_SELECT_BG = Rgb(255, 153, 0);
    public static readonly int COLOR_SELECT_TEXT = Rgb(30, 30, 30);

    /// <summary>
    /// Shifts bind tighter than the bars, so each channel fills its own byte: 81, 45, 27 becomes
    /// 0xFF512D1B. Channels must lie between 0 and 255, since nothing masks them and a blue of 256
    /// would spill into green. Opaque colours are negative as ints, because alpha holds the sign
    /// bit.
    /// </summary>
    static int Rgb(int r, int g, int b, int a = 255) => a << 24 | r << 16 | g << 8 | b;
}
