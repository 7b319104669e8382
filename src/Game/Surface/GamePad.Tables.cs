namespace Town;

// The pictures of the soft keys, and how far around them a finger counts.
public sealed partial class GamePad
{
    public const int TEX_BG_HIDE1 = 0;
    public const int TEX_BG_HIDE2_TOP = 1;
    public const int TEX_BG_HIDE2_BOTTOM = 2;
    public const int TEX_BUTTON = 3;
    public const int TEX_BUTTON_L = 4;
    public const int TEX_BUTTON_H = 5;
    public const int TEX_SBUTTON = 6;
    public const int TEX_SBUTTON_L = 7;
    public const int TEX_SBUTTON_H = 8;
    public const int TEX_VELTA1 = 9;
    public const int TEX_VELTA2 = 10;
    public const int TEX_COPYLIGHT = 11;
    public const int TEX_COPYLIGHT_EN = 12;
    public const int TEX_PAD_ON = 13;
    public const int TEX_PAD_OFF = 14;
    public const int TEX_SOFT1_FRAME = 15;
    public const int TEX_SOFT2_FRAME = 16;
    public const int TEX_SOFT3_FRAME = 17;
    public const int TEX_SOFT4_FRAME = 18;

    /// <summary>Sheet, offset and source, as in the view's table.</summary>
    public static readonly int[][] TEXTURES =
    [
        [1, 0, 0, 0, 0, 320, 65], // TEX_BG_HIDE1
        [1, 0, 0, 0, 67, 320, 50], // TEX_BG_HIDE2_TOP
        [1, 0, 0, 0, 118, 320, 90], // TEX_BG_HIDE2_BOTTOM
        [0, 0, 0, 80, 0, 80, 30], // TEX_BUTTON
        [0, 0, 0, 160, 0, 80, 30], // TEX_BUTTON_L
        [0, 0, 0, 0, 0, 80, 30], // TEX_BUTTON_H
        [0, 0, 0, 240, 26, 51, 15], // TEX_SBUTTON
        [0, 0, 0, 240, 26, 51, 15], // TEX_SBUTTON_L
        [0, 0, 0, 240, 41, 51, 15], // TEX_SBUTTON_H
        [0, 0, 0, 243, 1, 21, 19], // TEX_VELTA1
        [0, 0, 0, 268, 1, 20, 19], // TEX_VELTA2
        [0, 0, 0, 0, 32, 52, 12], // TEX_COPYLIGHT
        [0, 0, 0, 54, 32, 52, 12], // TEX_COPYLIGHT_EN
        [0, 0, 0, 108, 32, 22, 12], // TEX_PAD_ON
        [0, 0, 0, 132, 32, 22, 12], // TEX_PAD_OFF
        [0, 0, 0, 0, 0, 80, 30], // TEX_SOFT1_FRAME
        [0, 0, 0, 0, 0, 80, 30], // TEX_SOFT2_FRAME
        [0, 0, 0, 0, 0, 80, 30], // TEX_SOFT3_FRAME
        [0, 0, 0, 0, 0, 80, 30], // TEX_SOFT4_FRAME
    ];

    public const int ID_SOFT1 = 0;
    public const int ID_SOFT2 = 1;
    public const int ID_SOFT3 = 2;
    public const int ID_SOFT4 = 3;
    public const int ID_SOFTM = 4;
    public const int ID_WEB = 5;

    /// <summary>Margins left, right, top and bottom.</summary>
    static readonly int[][] COMPONENTS =
    [
        [10, -7, 8, 4], // ID_SOFT1
        [-6, 10, 8, 4], // ID_SOFT2
        [10, -7, 8, 4], // ID_SOFT3
        [-6, 10, 8, 4], // ID_SOFT4
        [10, 10, 8, 4], // ID_SOFTM
        [10, -7, 8, 4], // ID_WEB
    ];
}
