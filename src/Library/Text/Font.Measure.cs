namespace VeltaLibrary;

public sealed partial class Font
{
    [ThreadStatic]
    static Stack<bool>? localizeSettings_;

    [ThreadStatic]
    static bool localizeSettingLock_;

    /// <summary>Width without mark-up in a format's font; texts with tags are laid out when automatic layout is on.</summary>
    public float StringWidthF(TextFormat? lf, string? text)
    {
        if (text == null || guiStyleId_ == -1)
            return 0;
        if (!LT_DISABLE_TEXTLAYOUT)
            text = Language.TranslateText(text, true);
        if (Graphics.PeekAutoTextLayout() && text.Contains('<'))
            return StringWidthF2(lf, text);

        var (size, preset) = (size_, usePreset_);
        var changed = UseFormatSize(lf) || UseLocalizedSize(lf);
        var width = MeasureLine(text);
        if (changed)
            SetSize(size, preset);
        return width;
    }

    public float StringWidthF(string? text) => StringWidthF(null, text);

    public int StringWidth(TextFormat? lf, string? text)
    {
        if (text == null || guiStyleId_ == -1)
            return 0;
        text = Language.TranslateText(text, true);
        return Graphics.PeekAutoTextLayout() && text.Contains('<') ? StringWidth2(lf, text) : (int)(StringWidthF(lf, text) + 0.01f);
    }

    public int StringWidth(string? text) => StringWidth(null, text);

    /// <summary>Width of a text as its mark-up lays it out.</summary>
    public float StringWidthF2(TextFormat? lf, string? text)
        => text == null || guiStyleId_ == -1 ? 0 : TextLayout.StringWidthF(lf, this, text);

    public float StringWidthF2(string? text) => StringWidthF(null, text);

    public int StringWidth2(TextFormat? lf, string? text) => (int)(StringWidthF2(lf, text) + 0.01f);

    public int StringWidth2(string? text) => StringWidth2(null, text);

    /// <summary>The width of the text as it stands, measured at the size that the screen shows.</summary>
    float MeasureLine(string text)
    {
        if (UpdateGUIFont() is not { } font)
            return 0;
        var ratio = ScreenRatio;
        text = Language.UnicodeToChanakya(text)!;
        var width = useFontTexture_
            ? VeltaPlugin.GetFontTextureSize(text, PixelSize(ratio) * GetFontTextureScale() / 100).Width
            : TextMeasure.Width(font, text, PixelSize(ratio), guiFontStyle_);
        return width * 100 / ratio;
    }

    /// <summary>What a character adds to a line that ends with <paramref name="previous"/>.</summary>
    internal float Advance(char previous, char letter)
    {
        if (UpdateGUIFont() is not { } font)
            return 0;
        var ratio = ScreenRatio;
        return TextMeasure.Advance(font, previous, letter, PixelSize(ratio), guiFontStyle_) * 100 / ratio;
    }

    /// <summary>Width of a part of a text that is final.</summary>
    internal float Width(string text, int start, int end) => start < end ? MeasureLine(text[start..end]) : 0;

    int PixelSize(float ratio) => (int)(ratio * guiFontSize_ / 100 + 0.001f);

    /// <summary>Applies the size that a text format asks for in other languages than Japanese.</summary>
    internal bool UseFormatSize(TextFormat? lf)
    {
        if (lf == null || Language.Japanese() || lf.GetFont() == -1 || lf.GetFont() == size_)
            return false;
        SetSize(lf.GetFont(), true);
        return true;
    }

    /// <summary>Applies the smaller size of languages with long words, unless a format has set one.</summary>
    internal bool UseLocalizedSize(TextFormat? lf)
    {
        if ((lf != null && lf.GetFont() != -1) || !IsNeedLocalizeScale())
            return false;
        SetSize(GetLocalizeScale(), true);
        return true;
    }

    public bool IsNeedLocalizeScale()
    {
        var wanted = localizeSettings_ is { Count: > 0 } stack ? stack.Peek() : Config.LOCALIZE_FONT_SCALE;
        return wanted && !localizeSettingLock_ && usedSize_ > 5 && !Language.Japanese();
    }

    public int GetLocalizeScale()
    {
        var size = (int)(LocalizeFactor() * usedSize_ + 0.1f);
        return usedSize_ < 10 ? Math.Max(size, usedSize_ - 1) : size;
    }

    static float LocalizeFactor()
    {
        if (!Config.ASIA_FONT_SCALE)
            return 0.83f;
        var code = Language.GetLanguageCode();
        return code.StartsWith("ko", StringComparison.OrdinalIgnoreCase) || code.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ? 0.98f : 0.83f;
    }

    public static void PushLocalizeSetting(bool scale) => (localizeSettings_ ??= new()).Push(scale);

    public static void PopLocalizeSetting() => localizeSettings_?.TryPop(out _);

    public static void ClearLocalizeSettings() => localizeSettings_?.Clear();

    public static void LockLocalizeSetting() => localizeSettingLock_ = true;

    public static void UnlockLocalizeSetting() => localizeSettingLock_ = false;
}
