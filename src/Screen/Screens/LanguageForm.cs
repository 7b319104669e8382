using System.Globalization;

namespace Town;

/// <summary>
/// Lets the player choose a language: a button on the title, and what stands behind the library's list while it is open. Besides the languages of
/// the game, a translation that somebody has made can be fetched from its address.
/// </summary>
public sealed partial class LanguageForm : MyFormBase
{
    public const int FORMID_LANGUAGE = 908;

    /// <summary>Answers of a list that offers more than languages.</summary>
    const int Download = -1, MakeTemplate = -2, ShowInformation = -3;

    const int ButtonValue = 20160614;
    const int ModeNormal = 0, ModeFailed = 1, ModeNoTemplates = 2;

    static Action? callback_;

    readonly int mode_;

    /// <summary>Name and pack of each row.</summary>
    readonly List<string[]> languages_ = [];

    bool start_;

    public LanguageForm() : this(ModeNormal) { }

    LanguageForm(int mode) : base(FORMID_LANGUAGE) => mode_ = mode == ModeNormal && !Language.IsLanguageCreate() ? ModeNoTemplates : mode;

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
        if (!start_)
        {
            start_ = true;
            ListLanguages();
            VeltaPlugin.StartLanguagePanel([.. languages_.Select(static language => language[0]), LT("他の言語…")], GetCurrent(languages_), GetPackAddress(), mode_);
            return true;
        }
        if (!VeltaPlugin.IsLanguagePanelFinish())
            return true;
        string?[] answer = VeltaPlugin.GetLanguagePanelResult();
        Pop();
        if (int.TryParse(answer[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int choice))
            Act(choice, answer[1]);
        return true;
    }

    void ListLanguages()
    {
        languages_.AddRange(Language.GetSystemLanguagePackFiles());
        if (Language.GetCustomLanguagePackLocation() is not { Length: > 0 } location)
            return;
        try
        {
            if (Storage.Read(Storage.MEDIA_DATAFOLDER, false, Language.CUSTOM_LANG_FILE) is { } pack)
                languages_.Add([Language.GetLanguagePackInfo(pack).Title ?? location, location]);
        }
        catch (Exception e)
        {
            Log.Info("the fetched translation can't be read", e);
        }
    }

    void Act(int choice, string? argument)
    {
        switch (choice)
        {
            case Download when argument != null:
                FetchPack(argument);
                break;
            case MakeTemplate:
                SendTemplate(argument == "ja");
                break;
            case ShowInformation when Config.HOST_PORTAL.Length > 0:
                Canvas.OpenBrowser(Config.HOST_PORTAL + "langpack.php");
                break;
            case >= 0 when choice == languages_.Count:
                AskPackAddress();
                break;
            case >= 0 when choice != GetCurrent(languages_):
                Change(languages_[choice][1], null);
                break;
        }
    }

    static void Change(string pack, byte[]? data)
    {
        if (Choose(pack, data))
            callback_?.Invoke();
    }

    /// <summary>Puts a language into force.</summary>
    /// <returns>False when its pack can't be read: the former one stays.</returns>
    internal static bool Choose(string pack, byte[]? data)
    {
        if (!Language.SetLanguagePack(pack, data, true))
            return false;
        Language.MakeBuiltInMultiLangTable();
        TextLayout.ClearCache();
        NameWindow();
        return true;
    }

    /// <summary>The window bears the game's name as the player writes it.</summary>
    internal static void NameWindow() => GameHost.Current.Window.Title = AppData.LT(MyConfig.Title);

    /// <summary>The language in force, in the list; 0 when it isn't there.</summary>
    public static int GetCurrent(IReadOnlyList<string[]> languages)
    {
        int Find(string? pack)
        {
            int i = languages.Count - 1;
            while (i >= 0 && languages[i][1] != pack)
                i--;
            return i;
        }
        int current = Find(Language.GetLanguagePackFile());
        return Math.Max(current < 0 && Language.Japanese() ? Find(Language.VELTA_JAPANESE) : current, 0);
    }
}
