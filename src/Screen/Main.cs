namespace Town;

/// <summary>The game's application object: sets the game up, runs and draws the form stack once a frame, and deals with what goes wrong in it.</summary>
public sealed partial class Main : IApplication
{
    const int TextRecord = 0;
    const int LogicalWidth = 240;
    const int LogicalHeight = 320;
    const int UsualFps = 20;
    const int UnlimitedFps = 120;
    const int FastFps = 400;
    const int SlowFps = 2;

    public Main() => Init(this);

    public static Main? GetInstance() => GetCurrentApp() as Main;

    public override FormManagerBase GetFormManager() => FormManager.GetInstance();

    protected override IEnumerable<object> GetSaveLocks() => [AppData.GetInstance().SaveLock];

    protected override Type FindSettings() => typeof(MyConfig);

    protected override FormBase? MakeSupportForm() => SpForm.IsOffered ? new SpForm() : null;

    protected override void OnCreate()
    {
        SetViewport(LogicalWidth, LogicalHeight);
        var forms = FormManager.GetInstance();
        ScreenFactory.Current = new GameScreenFactory();
        var data = AppData.GetInstance();
        Canvas.GetInstance().SetBackground(Graphics.BLACK);
        MakeForms(data);
        forms.ChangeCurrentForm(data.frmBoot_!, false);
        LoadTexts();
    }

    /// <summary>The screens that stay for the whole run.</summary>
    internal static void MakeForms(AppData data)
    {
        data.frmBoot_ = new BootForm();
        data.frmTitle_ = new TitleForm();
    }

    /// <summary>The texts of the soft keys and screens in the languages that the game comes with. Without them it goes on in its own.</summary>
    static void LoadTexts()
    {
        try
        {
            if (RecordStore.ReadRecord(AppData.RS_RESOURCE, TextRecord) is not { } data)
                return;
            using var archive = new JarInflater(data);
            if (StringUtil.LoadStringArray(archive, "softkey.txt") is { } softKeys)
                Language.SetSoftLabelTable(Array.ConvertAll(softKeys, line => StringUtil.Split(line, "\t", false, false, false)));
            if (StringUtil.LoadStringArray(archive, "text.txt") is { } texts)
                Language.SetTextTable(Array.ConvertAll(texts, line => StringUtil.Split(line.Replace("\\n", "\n"), "\t", false, false, false)));
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
    }

    protected override void OnUpdate()
    {
        var forms = FormManager.GetInstance();
        try
        {
            DeveloperOverlays.TakeKeys();
            if (SmoothView.TakeFrame(forms))
                return;
            forms.tagFps_ = UsualFps;
            forms.Execute();
            AppData.UpdateJingle();
            ChooseRate(forms);
            GameHost.Current.Window.TargetFrameRate = SmoothView.ChooseRate(forms);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            HandleError(forms, e);
        }
    }

    static void ChooseRate(FormManager forms)
    {
        var canvas = Canvas.GetInstance();
        if (Config.FPS_UNLIMITED)
            forms.tagFps_ = UnlimitedFps;
        if (Config.DEBUG_FAST && canvas.CheckKeyState(Canvas.KEY_4))
            forms.tagFps_ = FastFps;
        if (Config.DEBUG_SLOW && canvas.CheckKeyState(Canvas.KEY_ASTERISK))
            forms.tagFps_ = SlowFps;
    }

    protected override void OnDraw()
    {
        try
        {
            FormManager.GetInstance().OnDraw();
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
    }
}
