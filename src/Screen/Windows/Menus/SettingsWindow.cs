namespace Town;

/// <summary>The settings, on two pages. Each change works at once; leaving the window keeps them.</summary>
[WindowKindOf(SubForm.TYPE_CONFIG)]
public sealed partial class SettingsWindow : WindowKind
{
    const int Pages = 2;
    const int RowsOfPage = 8;
    const int FollowsDevice = -1;
    const int NotTouched = -1;

    /// <summary>A window on a desktop doesn't turn: the row of the rotation chooses the language instead.</summary>
    static bool ChoosesLanguage => !AndroidSide.IsPresent;

    string[][] languages_ = [];
    int frame_;

    public override void Init()
    {
        frame_ = 0;
        Form.page_ = 0;
        Form.focus_ = NotTouched;
        languages_ = Language.GetSystemLanguagePackFiles();
        // The window's own key switches it, too.
        if (GameHost.IsRunning)
            Game.SetSysSaveI(AppData.SYSSAVEI_SCREEN, GameHost.Current.Window.IsFullscreen ? 0 : 1);
    }

    static bool IsLanguage(int row) => row == SubForm.CONFIG_ORIENTATION && ChoosesLanguage;
    int CountValues(int row) => IsLanguage(row) ? languages_.Length : SubForm.CONFIG_VALUE_MAX[row];

    /// <summary>The number of the value that is in force.</summary>
    int GetValue(int row)
    {
        if (IsLanguage(row))
            return GetLanguage();
        int value = Form.GetTouchValue(SubForm.CONFIG_VALUES[row], 0);
        return row != SubForm.CONFIG_ORIENTATION ? value : value == FollowsDevice ? 0 : 1;
    }

    void SetValue(int row, int value)
    {
        if (IsLanguage(row))
            ChangeLanguage(value);
        else
            Form.SetTouchValue(SubForm.CONFIG_VALUES[row], ToStored(row, value));
    }

    int ToStored(int row, int value) => row != SubForm.CONFIG_ORIENTATION ? value : value == 0 ? FollowsDevice : Form.app_?.GetOrientation() ?? 0;

    int GetLanguage() => LanguageForm.GetCurrent(languages_);

    void ChangeLanguage(int index)
    {
        if ((uint)index < (uint)languages_.Length && index != GetLanguage() && LanguageForm.Choose(languages_[index][1], null))
            Form.formMan_.DrawAllForms();
    }

    public override void Update()
    {
        frame_ = (frame_ + 1) % 40;
        if (Keys.CheckKeyRepeat(Canvas.KEY_UP))
            Form.select_ = (Form.select_ + SubForm.CONFIG_END - 1) % SubForm.CONFIG_END;
        if (Keys.CheckKeyRepeat(Canvas.KEY_DOWN))
            Form.select_ = (Form.select_ + 1) % SubForm.CONFIG_END;
        StepValue(Form.select_);

        if (Form.focus_ != NotTouched)
            ChangeLanguage(Form.focus_);
        Form.focus_ = NotTouched;
        if (Keys.CheckKeyRepeat(Canvas.KEY_USER1) || Keys.CheckKeyRepeat(Canvas.KEY_USER2))
            Form.page_ = (Form.page_ + 1) % Pages;
        if (!Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            return;
        Keep();
        Form.Pop();
    }

    void StepValue(int row)
    {
        int count = CountValues(row), now = GetValue(row), next = now;
        if (count == 0)
            return;
        if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            next = (now + count - 1) % count;
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            next = (next + 1) % count;
        if (next != now)
            SetValue(row, next);
    }

    /// <summary>Some of the settings belong to the town and are saved with it. The window closes in any case.</summary>
    void Keep()
    {
        Game.SetAutoSave();
        SavedGame.KeepSystem(Game);
    }
}
