/*
 * Keeps the size and style that callers ask for apart from the pixel values derived from them.
 * SetSize turns a preset or a plain number into usedSize_, on which GetHeight, GetWidth and
 * GetOffset build, and into guiFontSize_. The percentage in that sum is the font's own fontScale_:
 * SetScale changes only the static request, and an existing font takes it over when
 * UpdateFontScale or AdjustFontSize runs. Draw lends the font to a Graphics for the length of one
 * string.
 */
namespace VeltaLibrary;

/// <summary>Face, style and size of drawn text. Sizes and widths are in units of the logical screen.</summary>
public sealed partial class Font : IDisposable
{
    public const int SIZE_SMALL = 0;
    public const int SIZE_MEDIUM = 1;
    public const int SIZE_LARGE = 2;
    public const int STYLE_PLAIN = 0;
    public const int STYLE_BOLD = 1;
    public const int STYLE_ITALIC = 2;
    public const int FACE_SYSTEM = 0;
    public const int FACE_MONOSPACE = 1;
    public const int FACE_PROPORTIONAL = 2;

    /// <summary>
    /// Indexed by the SIZE_ constants, and STYLE below by the STYLE_ constants, so order and length
    /// must match them.
    /// </summary>
    public static readonly int[] HEIGHT = [12, 24, 30];
    public static readonly int[] WIDTH = [6, 12, 15];
    public static readonly HostFontStyle[] STYLE = [HostFontStyle.Normal, HostFontStyle.Bold, HostFontStyle.Italic];

    /// <summary>Size and offset of all fonts, in percent, as a language pack asks for them.</summary>
    public static int requestFontScale_ = 100;
    public static float requestFontOffset_;

    /// <summary>Set while a layout measures text that is final: nothing is translated or laid out again.</summary>
    [ThreadStatic]
    public static bool LT_DISABLE_TEXTLAYOUT;

    public static bool FONT_CANCEL;

    public int size_;
    public int style_;
    int face_;
    int usedSize_;
    bool usePreset_;
    int guiStyleId_ = -1;
    HostFontStyle guiFontStyle_;
    int guiFontSize_;
    float scale_ = 1;
    int fontScale_ = requestFontScale_;
    public bool useFontTexture_;

    public Font() => Init();

    public Font(Font font) => Set(font);

    public void Init()
    {
        guiStyleId_ = GetGUIStyleId(GetDefaultGUIFont());
        face_ = FACE_PROPORTIONAL;
        SetSize(SIZE_SMALL, true);
        SetStyle(STYLE_PLAIN);
    }

    /// <summary>Takes the other font's host font, size and style.</summary>
    public void Set(Font font)
    {
        useFontTexture_ = font.useFontTexture_;
        guiStyleId_ = GetGUIStyleId(font.UpdateGUIFont());
        // Works the size out again with this font's own fontScale_, where Copy takes the other
        // font's finished numbers.
        SetSize(font.size_, font.usePreset_);
        SetStyle(font.style_);
    }

    public void Copy(Font font)
    {
        size_ = font.size_;
        style_ = font.style_;
        face_ = font.face_;
        usedSize_ = font.usedSize_;
        scale_ = font.scale_;
        fontScale_ = font.fontScale_;
        useFontTexture_ = font.useFontTexture_;
        usePreset_ = font.usePreset_;
        guiFontSize_ = font.guiFontSize_;
        guiStyleId_ = font.guiStyleId_;
        guiFontStyle_ = font.guiFontStyle_;
    }

    public bool Equals(Font font) => face_ == font.face_ && size_ == font.size_ && style_ == font.style_;

    public void Dispose() => guiStyleId_ = -1;

    public void SetSize(int size, bool usePreset)
    {
        size_ = size;
        usePreset_ = usePreset;
        // A preset index beyond the table counts as a plain size. At 150 percent SIZE_MEDIUM gives
        // 24 * 150 / 100 = 36; at 130 percent SIZE_SMALL gives 15, since the division drops the
        // rest.
        var pixels = usePreset && size < HEIGHT.Length ? HEIGHT[size] : size;
        usedSize_ = guiFontSize_ = pixels * fontScale_ / 100;
    }

    public void SetStyle(int style)
    {
        // The lookup comes first: a style outside 0 to 2 throws before style_ changes.
        guiFontStyle_ = STYLE[style];
        style_ = style;
    }

    public int GetSize() => size_;

    public bool IsPreset => usePreset_;

    public int GetStyle() => style_;

    public int GetFace() => face_;

    public void SetFace(int face) => face_ = face;

    public HostFontStyle GetFontStyle() => STYLE[style_];

    public int GetHeight() => usedSize_;

    /// <summary>Width of a half-width character.</summary>
    public float GetWidth() => usedSize_ * 0.5f;

    /// <summary>The global scale in force when the size was set.</summary>
    public int FontScale => fontScale_;

    public void AdjustFontSize(float scaleRatio)
    {
        // May change usedSize_, so it has to run before the host size is taken from it.
        UpdateFontScale();
        scale_ = scaleRatio / 100;
        guiFontSize_ = scale_ == 0 ? 0 : (int)(scale_ * usedSize_ / scale_ + 0.01f);
    }

    public void UpdateFontScale()
    {
        if (fontScale_ == requestFontScale_)
            return;
        fontScale_ = requestFontScale_;
        SetSize(size_, true);
    }

    public static void SetScale(int scale) => requestFontScale_ = scale;

    public static void SetOffset(float offset) => requestFontOffset_ = offset;

    /// <summary>
    /// The requested offset is meant for a height of 12 and grows with the font: 1.5 becomes 3 at a
    /// height of 24.
    /// </summary>
    public float GetOffset() => requestFontOffset_ * usedSize_ / 12;

    public void Draw(Graphics g, string text, float x, float y)
    {
        g.PushFont(this);
        try
        {
            g.DrawString(text, x, y);
        }
        finally
        {
            // Pops even when drawing throws, so that pushes and pops stay paired.
            g.PopFont();
        }
    }
}
