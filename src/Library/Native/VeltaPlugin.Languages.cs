namespace VeltaLibrary;

// The language chooser: a screen of the library's own.
public static partial class VeltaPlugin
{
    static LanguageSelectForm? languageDialog_;

    public static void StartLanguagePanel(string[] languages, int index, string? customPackLocation, int mode)
    {
        var app = IApplication.GetCurrentApp();
        app.RunOnUiThread(() =>
        {
            app.Deactivate();
            languageDialog_ = new LanguageSelectForm(languages, index, customPackLocation);
            app.GetFormManager()?.Push(languageDialog_);
        }, true);
        Language.SaveNewLanguage();
    }

    /// <summary>True: whoever asks is updated again only after the chooser has gone.</summary>
    public static bool IsLanguagePanelFinish() => true;

    /// <summary>The chosen row as text, or two nulls. The answer is given once.</summary>
    public static string?[] GetLanguagePanelResult()
    {
        var results = languageDialog_?.GetResults() ?? new string?[2];
        languageDialog_ = null;
        return results;
    }

    public static bool CheckNgWord(string text) => false;
}
