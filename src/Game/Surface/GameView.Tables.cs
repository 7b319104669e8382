namespace Town;

// What can be touched: the kinds of areas, their margins, and the pictures of their widgets.
public sealed partial class GameView
{
    public const int ID_TITLEMENU = 0;
    public const int ID_DLGPAGE = 1;
    public const int ID_DLGCMD = 2;
    public const int ID_DLGSEL = 3;
    public const int ID_DLGSEL2 = 4;
    public const int ID_KEYCLICK = 5;
    public const int ID_KEYPRESS = 6;
    public const int ID_KEYDOWN = 7;
    public const int ID_KEYUP = 8;
    public const int ID_MAINMENU = 9;
    public const int ID_SUBMENU = 10;
    public const int ID_LIST = 11;
    public const int ID_SLIST = 12;
    public const int ID_VSCROLLBAR = 13;
    public const int ID_VSCROLLBTN = 14;
    public const int ID_VSCROLLBAR2 = 15;
    public const int ID_VSCROLLBAR3 = 16;
    public const int ID_VSCROLLBAR4 = 17;
    public const int ID_UNMARKER = 18;
    public const int ID_CAMERA = 19;
    public const int ID_ARROW = 20;
    public const int ID_TRACKBAR = 21;
    public const int ID_PLUS = 22;
    public const int ID_MINUS = 23;
    public const int ID_OVER = 24;
    public const int ID_ARROWPRESS = 25;
    public const int ID_ARROWPRESS_L = 26;
    public const int ID_ARROWPRESS_R = 27;
    public const int ID_NOTES = 28;
    public const int ID_CARD = 29;
    public const int ID_TARGET = 30;
    public const int ID_TAB = 31;
    public const int ID_PLUS2 = 32;
    public const int ID_MINUS2 = 33;
    public const int ID_ENTER = 34;
    public const int ID_EXT_BUTTON = 35;
    public const int ID_DRUG_CLICK = 36;
    public const int ID_ARROW_UD = 37;
    public const int ID_ARROW_UD_PRESS = 38;
    public const int ID_BUTTON = 39;
    public const int ID_SCROLL_TOP = 40;
    public const int ID_SCROLL_BOTTOM = 41;
    public const int ID_BUTTON_PRESS = 42;

    public const int TPARAM_LEFT = 0;
    public const int TPARAM_RIGHT = 1;
    public const int TPARAM_TOP = 2;
    public const int TPARAM_BOTTOM = 3;
    public const int TPARAM_COLLISION = 4;
    public const int TPARAM_SCREEN = 5;

    /// <summary>Margins around what is drawn, whether neighbours share an overlap, and whether the area ends with the view.</summary>
    public static readonly int[][] TOUCHPARAMS =
    [
        [10, 10, 10, 10, 1, 1], // ID_TITLEMENU
        [120, 120, 120, 20, 1, 1], // ID_DLGPAGE
        [31, 31, 18, 18, 1, 1], // ID_DLGCMD
        [16, 16, 8, 8, 1, 1], // ID_DLGSEL
        [16, 16, 8, 8, 0, 1], // ID_DLGSEL2
        [0, 0, 0, 0, 0, 1], // ID_KEYCLICK
        [0, 0, 0, 0, 1, 1], // ID_KEYPRESS
        [0, 0, 0, 0, 1, 1], // ID_KEYDOWN
        [0, 0, 0, 0, 1, 1], // ID_KEYUP
        [40, 40, 10, 10, 1, 1], // ID_MAINMENU
        [40, 40, 10, 10, 1, 1], // ID_SUBMENU
        [240, 240, 10, 10, 1, 1], // ID_LIST
        [80, -10, 3, 3, 1, 1], // ID_SLIST
        [20, 40, 0, 0, 0, 1], // ID_VSCROLLBAR
        [0, 0, 0, 0, 0, 0], // ID_VSCROLLBTN
        [20, 40, 0, 0, 0, 1], // ID_VSCROLLBAR2
        [20, 40, 0, 0, 0, 1], // ID_VSCROLLBAR3
        [20, 3, 0, 0, 0, 1], // ID_VSCROLLBAR4
        [0, 0, 0, 0, 0, 1], // ID_UNMARKER
        [0, 0, 0, 0, 0, 1], // ID_CAMERA
        [0, 0, 0, 0, 1, 1], // ID_ARROW
        [0, 0, 0, 0, 0, 0], // ID_TRACKBAR
        [0, 0, 0, 0, 1, 1], // ID_PLUS
        [0, 0, 0, 0, 1, 1], // ID_MINUS
        [0, 0, 0, 0, 1, 1], // ID_OVER
        [0, 0, 0, 0, 1, 1], // ID_ARROWPRESS
        [0, 0, 0, 0, 1, 1], // ID_ARROWPRESS_L
        [0, 0, 0, 0, 1, 1], // ID_ARROWPRESS_R
        [0, 0, 0, 0, 1, 1], // ID_NOTES
        [0, 0, 0, 0, 1, 1], // ID_CARD
        [0, 0, 0, 0, 1, 1], // ID_TARGET
        [16, 16, 8, 8, 1, 1], // ID_TAB
        [0, 0, 0, 0, 1, 1], // ID_PLUS2
        [0, 0, 0, 0, 1, 1], // ID_MINUS2
        [10, 10, 10, 10, 1, 0], // ID_ENTER
        [5, 5, 5, 5, 1, 0], // ID_EXT_BUTTON
        [0, 0, 0, 0, 1, 1], // ID_DRUG_CLICK
        [0, 0, 0, 0, 1, 1], // ID_ARROW_UD
        [0, 0, 0, 0, 1, 1], // ID_ARROW_UD_PRESS
        [0, 0, 0, 0, 0, 1], // ID_BUTTON
        [10, 10, 10, 10, 1, 1], // ID_SCROLL_TOP
        [10, 10, 10, 10, 1, 1], // ID_SCROLL_BOTTOM
        [10, 10, 10, 10, 1, 1], // ID_BUTTON_PRESS
    ];

    public const int TEX_LEFT_ARW = 0;
    public const int TEX_RIGHT_ARW = 1;
    public const int TEX_LEFT_ARW_L = 2;
    public const int TEX_RIGHT_ARW_L = 3;
    public const int TEX_MINUS = 4;
    public const int TEX_PLUS = 5;
    public const int TEX_MINUS_L = 6;
    public const int TEX_PLUS_L = 7;
    public const int TEX_MARKER_LEFT = 8;
    public const int TEX_MARKER_CENTER = 9;
    public const int TEX_MARKER_RIGHT = 10;
    public const int TEX_TRACK_BAR = 11;
    public const int TEX_NOTES = 12;
    public const int TEX_TOUCH = 13;

    public const int T_IMG = 0;
    public const int T_X = 1;
    public const int T_Y = 2;
    public const int T_U = 3;
    public const int T_V = 4;
    public const int T_W = 5;
    public const int T_H = 6;

    public static readonly int[][] TEXTURES =
    [
        [0, -5, -8, 0, 57, 15, 20], // TEX_LEFT_ARW
        [0, -4, -8, 15, 57, 15, 20], // TEX_RIGHT_ARW
        [0, -9, -12, 31, 57, 20, 26], // TEX_LEFT_ARW_L
        [0, -6, -12, 52, 57, 20, 26], // TEX_RIGHT_ARW_L
        [0, -11, -11, 1, 85, 22, 21], // TEX_MINUS
        [0, -11, -11, 24, 85, 22, 21], // TEX_PLUS
        [0, -14, -14, 47, 85, 28, 28], // TEX_MINUS_L
        [0, -14, -14, 76, 85, 28, 28], // TEX_PLUS_L
        [0, 0, 0, 70, 1, 7, 26], // TEX_MARKER_LEFT
        [0, 0, 0, 78, 1, 8, 26], // TEX_MARKER_CENTER
        [0, 0, 0, 87, 1, 7, 26], // TEX_MARKER_RIGHT
        [0, -2, -13, 73, 57, 9, 23], // TEX_TRACK_BAR
        [1, 0, 0, 0, 0, 63, 22], // TEX_NOTES
        [2, 0, 0, 0, 0, 80, 80], // TEX_TOUCH
    ];
}
