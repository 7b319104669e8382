using System.Globalization;

namespace Town;

/// <summary>Lets the player choose a language: a button on the title, and what stands behind the library's list while it is open.</summary>
public sealed class LanguageForm : MyFormBase
{
    public const int FORMID_LANGUAGE = 908;

    const int ButtonValue = 20160614;

    static Action? callback_;

    bool start_;

    public LanguageForm() : base(FORMID_LANGUAGE) { }

    /// <summary>Its middle stands at the point.</summary>
    /// <param name="callback">Runs after the language has changed.</param>
    public static void DrawButton(Graphics g, int x, int y, Action callback)
    {
        if (!Language.IsLanguageSwitch() || Veltalib.ButtonLanguage is not { } seb)
            return;
        callback_ = callback;
        g.PushOrigin(0, 0, false);
        bool held = GameView.GetInstance().CheckTouch(GameView.ID_DLGSEL, ButtonValue);
        if (held)
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 128);
        var (width, height) = Veltalib.DrawHalved(g, seb, x, y, held);
        if (held)
            g.PopBlendMode();
        Language.DrawNewLanguage(g, x - width / 2, y - height / 2, -1, 8);
        GameView.AddTouch(g, GameView.ID_DLGSEL, x - width / 2, y - height / 2, width, height, ButtonValue);
        g.PopOrigin();
    }

    /// <returns>False when the touch was for the button.</returns>
    public static bool OnTouchButton(TouchEvent e)
    {
        if (e.component is not { id: GameView.ID_DLGSEL, value: ButtonValue })
            return true;
        if (e.type == TouchEvent.TYPE_UP)
            FormManager.GetInstance().Push(new LanguageForm());
        return false;
    }

    public override bool CheckMainWindow() => false;

    public override bool Update()
    {
        base.Update();
        string[][] languages = Language.GetSystemLanguagePackFiles();
        if (!start_)
        {
            start_ = true;
            VeltaPlugin.StartLanguagePanel(Array.ConvertAll(languages, language => language[0]), GetCurrent(languages), null, 0);
            return true;
        }
        if (!VeltaPlugin.IsLanguagePanelFinish())
            return true;
        Pop();
        if (int.TryParse(VeltaPlugin.GetLanguagePanelResult()[0], NumberStyles.None, CultureInfo.InvariantCulture, out int choice)
            && choice < languages.Length && choice != GetCurrent(languages) && Language.SetLanguagePack(languages[choice][1], null, true))
        {
            Language.MakeBuiltInMultiLangTable();
            TextLayout.ClearCache();
            callback_?.Invoke();
        }
        return true;
    }

    /// <summary>The language in force, in the list; 0 when it isn't there.</summary>
    public static int GetCurrent(string[][] languages)
    {
        string? pack = Language.GetLanguagePackFile();
        int current = Array.FindLastIndex(languages, language => language[1] == pack);
        return Math.Max(current >= 0 ? current : Array.FindIndex(languages, language => language[1] == Language.VELTA_JAPANESE && Language.Japanese()), 0);
    }
}
