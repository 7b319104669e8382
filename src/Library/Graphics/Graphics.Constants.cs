namespace VeltaLibrary;

public partial class Graphics
{
    public const int AQUA = unchecked((int)0xFF00FFFF);
    public const int BLACK = unchecked((int)0xFF000000);
    public const int BLUE = unchecked((int)0xFF0000FF);
    public const int FUCHSIA = unchecked((int)0xFFFF00FF);
    public const int GRAY = unchecked((int)0xFF808080);
    public const int GREEN = unchecked((int)0xFF008000);
    public const int LIME = unchecked((int)0xFF00FF00);
    public const int MAROON = unchecked((int)0xFF800000);
    public const int NAVY = unchecked((int)0xFF000080);
    public const int OLIVE = unchecked((int)0xFF808000);
    public const int PURPLE = unchecked((int)0xFF800080);
    public const int RED = unchecked((int)0xFFFF0000);
    public const int SILVER = unchecked((int)0xFFC0C0C0);
    public const int TEAL = unchecked((int)0xFF008080);
    public const int WHITE = unchecked((int)0xFFFFFFFF);
    public const int YELLOW = unchecked((int)0xFFFFFF00);

    public const int FLIP_NONE = 0;
    public const int FLIP_HORIZONTAL = 1;
    public const int FLIP_VERTICAL = 2;
    public const int FLIP_ROTATE = 3;
    public const int FLIP_ROTATE_LEFT = 4;
    public const int FLIP_ROTATE_RIGHT = 5;

    public const int ANCHOR_LEFT = 1;
    public const int ANCHOR_CENTER = 2;
    public const int ANCHOR_RIGHT = 4;
    public const int ANCHOR_TOP = 16;
    public const int ANCHOR_MIDDLE = 32;
    public const int ANCHOR_BOTTOM = 64;
    internal const int ANCHOR_HORIZONTAL = ANCHOR_LEFT | ANCHOR_CENTER | ANCHOR_RIGHT;
    internal const int ANCHOR_VERTICAL = ANCHOR_TOP | ANCHOR_MIDDLE | ANCHOR_BOTTOM;

    public const int OP_REPL = 0;
    public const int OP_ADD = 1;
    public const int OP_SUB = 2;

    public const int BLEND_NONE = 0;
    public const int BLEND_COLOR = 1;
    public const int BLEND_LIGHT = 2;
    public const int BLEND_GRAYSCALE = 3;

    /// <summary>Pixels by which a picture grows, half on each side, so that neighbours leave no seam.</summary>
    public const float DefaultImageExpand = 0.24f;
}
