namespace VeltaLibrary;

// The binding to the host's fonts. A font of a former language's default moves to the new default when it is used next.
public sealed partial class Font
{
    static readonly List<GuiTextStyle> guiStyleTable_ = [];
    static readonly HashSet<string> invalidFontNames_ = [];
    static readonly Lock hostLock_ = new();
    static IHostFont? defaultGUIFont_;
    static string? defaultGUIFontLanguage_;
    static bool isOldHindi_;

    /// <summary>Whether the current language came with a font that knows no Devanagari, only its glyphs: see <see cref="Language.UnicodeToChanakya"/>.</summary>
    internal static bool IsOldHindi => GetDefaultGUIFont() != null && isOldHindi_;

    /// <summary>The font for the current language: one that came with it, or the host's; none while no host runs.</summary>
    public static IHostFont? GetDefaultGUIFont()
    {
        if (!GameHost.IsRunning)
            return null;
        var language = Language.GetLanguageCode();
        if (defaultGUIFontLanguage_ == language)
            return isOldHindi_ && WritesAllScripts ? GameHost.Current.Fonts.GetDefault("en") : defaultGUIFont_;
        lock (hostLock_)
        {
            if (defaultGUIFontLanguage_ == language)
                return defaultGUIFont_;
            if (defaultGUIFontLanguage_ != null)
                invalidFontNames_.Add(GetFontKey(defaultGUIFont_));
            var own = LoadFont(language);
            isOldHindi_ = own != null && !own.Has('क');
            defaultGUIFont_ = own ?? GameHost.Current.Fonts.GetDefault(language);
            invalidFontNames_.Remove(GetFontKey(defaultGUIFont_));
            defaultGUIFontLanguage_ = language;
        }
        TextMeasure.Clear();
        TextLayout.ClearCache();
        return defaultGUIFont_;
    }

    /// <summary>While it is set, a font that writes nothing but Hindi leaves its place to one of the host.</summary>
    internal static bool WritesAllScripts { get; set; }

    /// <summary>A language can bring a font: the resource "Fonts/default-hi" for Hindi, "Fonts/default-zh-tw" for one country's Chinese.</summary>
    static IHostFont? LoadFont(string language)
    {
        var parts = language.ToLowerInvariant().Trim().Split('-');
        return (parts.Length > 1 ? Load($"-{parts[0]}-{parts[1]}") : null) ?? Load($"-{parts[0]}") ?? Load("");

        IHostFont? Load(string variant) =>
            AssetReader.GetData($"Fonts/default{variant}.ttf") is { } file ? GameHost.Current.Fonts.Load(file, language) : null;
    }

    /// <summary>Percent that the main surface enlarges its drawing by; 0 leaves it to the application. Texts are measured in the pixels in which they appear.</summary>
    public static float SurfaceRatio { get; set; }

    /// <summary>Percent that the screen enlarges the drawing by.</summary>
    internal static float ScreenRatio => SurfaceRatio > 0 ? SurfaceRatio : IApplication.GetCurrentApp()?.GetScaleRatio(false) ?? 100;

    public static string GetFontKey(IHostFont? font) => font?.Name ?? "*";

    public static int GetGUIStyleId(IHostFont? font)
    {
        lock (hostLock_)
        {
            for (var i = 0; i < guiStyleTable_.Count; i++)
                if (guiStyleTable_[i].Font == font)
                    return i;
            guiStyleTable_.Add(new GuiTextStyle { Font = font });
            return guiStyleTable_.Count - 1;
        }
    }

    public static GuiTextStyle? GetGUIStyle(int guiStyleId)
    {
        lock (hostLock_)
            return (uint)guiStyleId < (uint)guiStyleTable_.Count ? guiStyleTable_[guiStyleId] : null;
    }

    public static GuiTextStyle GetGUIStyle(IHostFont? font) => GetGUIStyle(GetGUIStyleId(font))!;

    public GuiTextStyle? GetGUIStyle() => GetGUIStyle(guiStyleId_);

    public IHostFont? GetFont() => UpdateGUIFont();

    public IHostFont? UpdateGUIFont()
    {
        if (FONT_CANCEL)
            return null;
        var current = GetDefaultGUIFont();
        var font = GetGUIStyle(guiStyleId_)?.Font;
        if (guiStyleId_ == -1 || font == current)
            return font;
        bool invalid;
        lock (hostLock_)
            invalid = font == null || invalidFontNames_.Contains(font.Name);
        if (!invalid)
            return font;
        guiStyleId_ = GetGUIStyleId(current);
        return current;
    }

    public static int GetFontTextureScale() => Config.NEXA_EDITOR ? 75 : 100;
}
