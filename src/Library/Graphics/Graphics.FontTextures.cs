namespace VeltaLibrary;

// Texts as pictures of their own, for contexts that ask for it: made once, then drawn like any image.
public partial class Graphics
{
    const int FontTextureCount = 100;
    const int FontTextureRest = 5;
    const int FontTextureFrames = 40;

    sealed class FontTexture(string text, Image image, Vector4 color, int size, bool bold)
    {
        public readonly Image Image = image;
        public int LastFrame = IApplication.TotalFrames;

        public bool Is(string otherText, Vector4 otherColor, int otherSize, bool otherBold) =>
            size == otherSize && bold == otherBold && color == otherColor && text == otherText;
    }

    /// <summary>The one used last stands first.</summary>
    static readonly List<FontTexture> fontTextureList_ = [];

    readonly StateStack<bool> useFontTextureStack_ = new();

    /// <summary>The next texts are drawn with their outline.</summary>
    bool FontTextureBold_;

    /// <summary>Whether new contexts draw texts as pictures.</summary>
    public static bool DefaultUseFontTexture { get; set; }

    public void PushFontTexture(bool use)
    {
        useFontTextureStack_.Push(font_.useFontTexture_);
        font_.useFontTexture_ = use;
    }

    public void PopFontTexture()
    {
        if (useFontTextureStack_.TryPop(out bool use))
            font_.useFontTexture_ = use;
    }

    /// <summary>A text in the current size and colour; null when there is nothing to see.</summary>
    public Image? GetFontTexture(string? text) => GetFontTexture(text ?? "null", false);
    public Image? GetFontTextureBold(string? text) => GetFontTexture(text ?? "null", true);

    Image? GetFontTexture(string text, bool bold)
    {
        int size = guiStyle_.FontSize * Font.GetFontTextureScale() / 100;
        // How solid it is, the drawing decides.
        var color = guiStyle_.TextColor with { W = 1 };
        int place = fontTextureList_.FindIndex(known => known.Is(text, color, size, bold));
        if (place >= 0)
        {
            var known = fontTextureList_[place];
            fontTextureList_.RemoveAt(place);
            fontTextureList_.Insert(0, known);
            known.LastFrame = IApplication.TotalFrames;
            return known.Image;
        }
        if (fontTextureList_.Count > FontTextureCount)
            RemoveFontTexture(fontTextureList_.Count - 1, FontTextureRest);
        var image = bold
            ? VeltaPlugin.MakeFontTextureBold(text, ColorToArgb(color), size, (int)(outlineWidth_ * scale_ / 100), outlineQuality_)
            : VeltaPlugin.MakeFontTexture(text, ColorToArgb(color), size);
        if (image != null)
            fontTextureList_.Insert(0, new(text, image, color, size, bold));
        IApplication.GetCurrentApp()?.AddUpdatedEvent(RemoveExpiredFontTextures);
        return image;
    }

    public static void RemoveExpiredFontTextures(object? sender, EventArgs e)
    {
        for (int i = fontTextureList_.Count - 1; i >= 0; i--)
            RemoveFontTexture(i, FontTextureFrames);
    }

    static void RemoveFontTexture(int place, int frames)
    {
        if (IApplication.TotalFrames - fontTextureList_[place].LastFrame <= frames)
            return;
        fontTextureList_[place].Image.Dispose();
        fontTextureList_.RemoveAt(place);
    }

    /// <param name="ratio">Pixels of the window in a unit of the drawing.</param>
    void DrawFontTexture(string text, float x, float y, float ratio)
    {
        if (GetFontTexture(text, FontTextureBold_) is not { } image)
            return;
        int alpha = (int)(guiStyle_.TextColor.W * 255);
        if (alpha < 255)
            PushRenderMode(OP_ADD, alpha, 255 - alpha);
        float outline = FontTextureBold_ ? outlineWidth_ : 0;
        int width = image.GetWidth(), height = image.GetHeight();
        DrawScaledImage(image, x - outline, y - outline, width / ratio, height / ratio, 0, 0, width, height);
        if (alpha < 255)
            PopRenderMode();
    }
}
