namespace VeltaLibrary;

public partial class Graphics
{
    readonly Font font_ = new();
    readonly Font fontBuf_ = new();
    readonly List<Font> fontStack_ = [];
    int fontCount_;

    /// <summary>The text style holds the font already.</summary>
    bool fontKeep_;

    readonly StateStack<float> imageExpandStack_ = new();

    public void SetFont(Font f)
    {
        bool useFontTexture = font_.useFontTexture_;
        if (f != font_)
            font_.Set(f);
        font_.useFontTexture_ = useFontTexture;
        font_.AdjustFontSize(scale_);
        fontKeep_ = false;
    }

    /// <summary>Copies the current font into the given one, or into a new one.</summary>
    public Font GetFont(Font? copy = null)
    {
        copy ??= new();
        copy.Copy(font_);
        return copy;
    }

    public void PushFont()
    {
        if (fontCount_ == fontStack_.Count)
            fontStack_.Add(new());
        fontStack_[fontCount_++].Copy(font_);
    }

    public void PushFont(Font f)
    {
        PushFont();
        SetFont(f);
    }

    public void PushFont(int fontSize)
    {
        fontBuf_.Copy(font_);
        fontBuf_.SetSize(fontSize, true);
        PushFont(fontBuf_);
    }

    public void PopFont()
    {
        if (fontCount_ > 0)
            SetFont(fontStack_[--fontCount_]);
    }

    public static void SetImageExpand(float expand) => imageExpand_ = expand == DefaultImageExpand ? NormalImageExpand : expand;
    public static float GetImageExpand() => imageExpand_;

    public void PushImageExpand() => imageExpandStack_.Push(imageExpand_);

    public void PushImageExpand(float expand)
    {
        PushImageExpand();
        imageExpand_ = expand;
    }

    public void PopImageExpand()
    {
        if (imageExpandStack_.TryPop(out float expand))
            imageExpand_ = expand;
    }

    static float NormalImageExpand => Config.NEXA_EDITOR ? 0.2f : DefaultImageExpand;

    static void ResetImageExpand() => imageExpand_ = NormalImageExpand;
}
