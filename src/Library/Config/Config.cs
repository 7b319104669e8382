using System.Reflection;
using System.Reflection.Metadata;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>
/// The settings of the build. The game derives its settings class from this one and declares the fields that it sets;
/// <see cref="Create"/> copies them in by name.
/// </summary>
public partial class Config
{
    const string EditorPlatformSetting = "BUILD_EMULATION";

    static readonly bool[] checkVRAM_result = [false];
    internal static int editorPlatform_ = -1;
    static string? platform_;

    /// <summary>Copies the static fields that the settings class itself declares into the fields of the same name.</summary>
    public static void Create(Type? config)
    {
        if (config == null)
            return;
        USE_FORMEDITOR = Assembly.GetEntryAssembly() is { } program && IsFormEditor(program);

        object? appliType = null;
        const BindingFlags declared = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var field in config.GetFields(declared))
        {
            var target = typeof(Config).GetField(field.Name, BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly);
            if (target == null || target.IsLiteral || target.IsInitOnly)
                continue;
            if (field.Name == nameof(APPLI_TYPE))
                appliType = field.GetValue(null);
            else
                target.SetValue(null, field.GetValue(null));
        }

        if (NEXA_EDITOR)
        {
            LANGUAGE = PlayerPrefs.GetString(EditorPlatformSetting, "") switch
            {
                "mu" => -1,
                "ja" => 0,
                "en" => 1,
                _ => LANGUAGE,
            };
            if (string.IsNullOrEmpty(BUILD_TIMESTAMP))
                BUILD_TIMESTAMP = DateTime.Now.ToString("yy'/'M'/'d HH:mm", System.Globalization.CultureInfo.InvariantCulture);
            if (appliType != null)
                APPLI_TYPE = (int)appliType;
        }

        if (DEBUG)
            LANG_EN_ENABLE = LANG_CN_ENABLE = LANG_TW_ENABLE = LANG_KR_ENABLE = LANG_TH_ENABLE = LANG_FR_ENABLE = LANG_DE_ENABLE
                = LANG_IT_ENABLE = LANG_ES_ENABLE = LANG_PT_ENABLE = LANG_RU_ENABLE = LANG_AR_ENABLE = LANG_HI_ENABLE = LANG_TR_ENABLE
                = LANG_ID_ENABLE = LANG_HK_ENABLE = true;
    }

    // Looking up a type by its name takes a while at the start; most programs don't even have its folder.
    static unsafe bool IsFormEditor(Assembly program) =>
        program.TryGetRawMetadata(out byte* metadata, out int length)
        && new ReadOnlySpan<byte>(metadata, length).IndexOf("MyFormEditor"u8) >= 0
        && program.GetType("MyFormEditor.Random") != null;

    public static Platforms Platform => NEXA_EDITOR && editorPlatform_ >= 0 ? (Platforms)editorPlatform_ : Platforms.Android;

    public static bool IsConsole() => Platform is Platforms.NSwitch or Platforms.PS4 or Platforms.x86;
    public static bool IsPS4() => Platform == Platforms.PS4;
    public static bool IsXbox() => false;
    public static bool IsXboxConsole() => false;
    public static bool IsXboxDesktop() => false;
    public static bool IsMacEditor() => NEXA_EDITOR && Environment.OSVersion.ToString().Contains("unix", StringComparison.OrdinalIgnoreCase);
    public static bool CheckVRAM() => checkVRAM_result[0];

    /// <summary>One value of the engine's own settings file, or null.</summary>
    public static string? GetConfigValue(string key)
    {
        string path = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Nexa", "config.inf");
        if (!File.Exists(path))
            return null;
        var line = new Regex($@"^\s*{Regex.Escape(key)}\s*=\s*([A-Za-z0-9]+)\s*$");
        return File.ReadLines(path).Select(l => line.Match(l)).FirstOrDefault(m => m.Success)?.Groups[1].Value;
    }

    public static string GetPlatform() => platform_ ??= IApplication.GetProperty("microedition.platform") ?? "";

    /// <summary>The name under which a picture or sound of the phone formats is stored here.</summary>
    [return: NotNullIfNotNull(nameof(file))]
    public static string? ConvertExtension(string? file) => APPLI_TYPE is APPLITYPE_ANDROID or APPLITYPE_IPHONE or APPLITYPE_STEAM
        ? file?.Replace(".gif", ".png", StringComparison.Ordinal).Replace(".mld", ".ogg", StringComparison.Ordinal)
        : file;
}
