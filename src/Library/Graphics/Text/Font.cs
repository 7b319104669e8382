/*
 * Keeps a font's size, style and face, and turns the size into the pixels that text is measured
 * with. SetSize computes usedSize_, which GetHeight returns and StringWidth passes to the host's
 * default Japanese font. The percentage in requestFontScale_ is shared by the fonts: a new one
 * starts with it, an existing one takes it over when AdjustFontSize runs.
 */
namespace VeltaLibrary;

/// <summary>A face, a style and a size to write and measure with.</summary>
public partial class Font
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

    public static readonly int[] HEIGHT = [12, 24, 30];

    public static int requestFontScale_ = 100;
    public static float requestFontOffset_;

    public int size_;
    public int style_;
    public int face_;
    public int usedSize_;
    public bool usePreset_;
    public float scale_ = 1;
    public int fontScale_ = requestFontScale_;
    public bool useFontTexture_;

    public Font() => Init();

    public Font(Font font) => Set(font);

    public static void SetScale(int scale) => requestFontScale_ = scale;
    public static void SetOffset(float offset) => requestFontOffset_ = offset;

    public static void ClearLocalizeSettings() { }
    public static void UnlockLocalizeSetting() { }

    public void Init()
    {
        face_ = FACE_PROPORTIONAL;
        SetSize(SIZE_SMALL, true);
        SetStyle(STYLE_PLAIN);
    }

    /// <summary>
    /// Computes usedSize_ afresh with this font's own fontScale_, whereas Copy takes both values
    /// from the other font.
    /// </summary>
    public void Set(Font font)
    {
        useFontTexture_ = font.useFontTexture_;
        SetSize(font.size_, font.usePreset_);
        SetStyle(font.style_);
    }

    public void Copy(Font font)
    {
        (size_, style_, face_, usedSize_, usePreset_) = (font.size_, font.style_, font.face_, font.usedSize_, font.usePreset_);
        (scale_, fontScale_, useFontTexture_) = (font.scale_, font.fontScale_, font.useFontTexture_);
    }

    /// <param name="usePreset">Sizes 0 to 2 name a preset; otherwise the size is in pixels.</param>
    public void SetSize(int size, bool usePreset)
    {
        size_ = size;
        usePreset_ = usePreset;
        // The percentage applies to presets and pixel sizes alike, and the integer division drops
        // the fraction: preset 0 at 110 gives 12 * 110 / 100 = 13.
        usedSize_ = (usePreset && size < 3 ? HEIGHT[size] : size) * fontScale_ / 100;
    }

    public void SetStyle(int style) => style_ = style;

    public void AdjustFontSize(float scaleRatio)
    {
        if (fontScale_ != requestFontScale_)
        {
            fontScale_ = requestFontScale_;
            SetSize(size_, true);
        }
        scale_ = scaleRatio / 100;
    }

    public int GetHeight() => usedSize_;

    /// <summary>
    /// The cast works because STYLE_BOLD and STYLE_ITALIC have the same values as the flags of
    /// HostFontStyle.
    /// </summary>
    public int StringWidth(string? text) => text == null ? 0
        : Numeric.ToInt(GameHost.Current.Fonts.GetDefault("ja").Measure(text, usedSize_, (HostFontStyle)style_) + 0.01f);
}
