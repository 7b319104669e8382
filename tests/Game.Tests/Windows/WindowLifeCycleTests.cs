namespace Town.Tests;

public sealed class WindowLifeCycleTests : IDisposable
{
    readonly WindowFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    [Theory]
    [InlineData(SubForm.TYPE_DIALOG, 0, 6)]
    [InlineData(SubForm.TYPE_DIALOG, 3, 8)]
    [InlineData(SubForm.TYPE_BUILD, 0, 1)]
    [InlineData(SubForm.TYPE_WAIT, 0, 1)]
    [InlineData(SubForm.TYPE_WAIT, 3, 3)]
    public void A_kind_runs_when_its_window_has_opened(int type, int wait, int firstUpdate)
    {
        var kind = fixture_.Open(type, wait);
        int updates = 0;
        while (kind.Updates == 0 && updates < 20)
        {
            kind.Window.Update();
            updates++;
        }
        Assert.Equal((1, firstUpdate), (kind.Inits, updates));
    }

    [Fact]
    public void A_window_closes_for_four_updates_and_then_tells_its_answer_once()
    {
        var answers = new List<int>();
        var kind = fixture_.Open(SubForm.TYPE_BUILD);
        var window = kind.Window;
        window.OnPop = answers.Add;
        window.Update();
        window.result_ = 1;
        window.Pop();
        for (int i = 0; i < 3; i++)
            window.Update();
        Assert.False(WindowFixture.HasLeft(window));
        Assert.Empty(answers);
        window.Update();
        Assert.True(WindowFixture.HasLeft(window));
        Assert.Equal([1], answers);
        Assert.Equal(1, kind.Updates);
    }

    [Fact]
    public void The_back_key_leads_a_talk_on_but_not_one_below_another_window()
    {
        var keys = Canvas.GetInstance();
        fixture_.Open(SubForm.MakeSimpleTalk("", null, null, null)).SetProcessMode(FormManagerBase.MODE_UPDATE);
        fixture_.Forms.ProcessBackKey();
        keys.DecideKeyState();
        Assert.False(fixture_.Forms.CheckShowTerminationDialog());
        Assert.True(keys.CheckKeyPulse(Canvas.KEY_SELECT));

        fixture_.Open(SubForm.TYPE_WAIT).Window.SetProcessMode(FormManagerBase.MODE_UPDATE);
        keys.DecideKeyState();
        fixture_.Forms.ProcessBackKey();
        keys.DecideKeyState();
        Assert.True(fixture_.Forms.CheckShowTerminationDialog());
        Assert.False(keys.CheckKeyPulse(Canvas.KEY_SELECT));
    }

    [Fact]
    public void The_town_is_blurred_once_for_all_windows_over_it()
    {
        fixture_.Game.frmGame_ = new GameForm(GameForm.MODE_NORMAL, false);
        fixture_.Game.save_ = AppData.NewGameSave();
        fixture_.Game.SetSaveI(AppData.SAVEI_QUALITY, AppData.PRIORITY_DRAW);
        // A full one hides it.
        var full = fixture_.Open(SubForm.TYPE_BUILD).Window;
        full.Update();
        Assert.False(fixture_.Game.CheckMainBlurDraw());
        full.PopAtOnce();

        var list = fixture_.Open(SubForm.TYPE_DIALOG).Window;
        list.SetProcessMode(FormManagerBase.MODE_UPDATE);
        list.IsDrawn_ = true;
        list.Update();
        Assert.True(fixture_.Game.CheckMainBlurDraw());
        list.Update();
        var dialog = fixture_.Open(SubForm.TYPE_DIALOG).Window;
        dialog.Update();
        dialog.Pop();
        list.Update();
        Assert.False(fixture_.Game.CheckMainBlurDraw());

        list.Pop();
        fixture_.Open(SubForm.TYPE_DIALOG).Window.Update();
        Assert.True(fixture_.Game.CheckMainBlurDraw());

        // A battle stands before a picture of the town that nobody draws anew.
        fixture_.Game.FinishMainBlur();
        var battle = new Battle();
        FormManager.GetInstance().Push(battle);
        battle.SetProcessMode(FormManagerBase.MODE_UPDATE);
        fixture_.Open(SubForm.TYPE_DIALOG).Window.Update();
        Assert.False(fixture_.Game.CheckMainBlurDraw());
    }

    [Fact]
    public void A_wait_ends_with_its_last_frame()
    {
        var window = fixture_.Open(new SubForm(SubForm.TYPE_WAIT) { value1_ = 30 });
        int updates = 0;
        while (!WindowFixture.HasLeft(window) && updates < 100)
        {
            window.Update();
            updates++;
        }
        Assert.Equal(34, updates);
    }

    [Fact]
    public void A_window_that_comes_back_opens_anew()
    {
        var kind = fixture_.Open(SubForm.TYPE_DIALOG);
        var window = kind.Window;
        window.Update();
        window.Pop();
        for (int i = 0; i < 4; i++)
            window.Update();
        window.Finish();

        fixture_.Forms.Push(window);
        window.Init();
        for (int i = 0; i < 6; i++)
            window.Update();
        Assert.Equal((2, 1), (kind.Inits, kind.Updates));
        Assert.False(window.finishFrame_ >= 0);
    }

    [Fact]
    public void Going_back_closes_the_windows_above_at_once()
    {
        AppData.GetInstance().save_ = AppData.NewGameSave();
        var menu = fixture_.Open(new SubForm(SubForm.TYPE_MENU));
        var list = fixture_.Open(new SubForm(SubForm.TYPE_NEWS_LIST));
        var question = fixture_.Open(new SubForm(SubForm.TYPE_DIALOG));
        SubForm.BackTo(SubForm.TYPE_MENU);
        Assert.Equal((false, true, true), (WindowFixture.HasLeft(menu), WindowFixture.HasLeft(list), WindowFixture.HasLeft(question)));
    }

    [Theory]
    [InlineData(SubForm.TYPE_BUILD, 240, 320, 0, 40)]
    [InlineData(SubForm.TYPE_CONFIG, 240, 250, 0, 6)]
    [InlineData(SubForm.TYPE_DIALOG, 480, 300, 120, 43)]
    [InlineData(SubForm.TYPE_MAIN_MENU, 480, 300, 0, 3)]
    public void A_window_stands_in_the_middle_of_any_screen(int type, int width, int height, int x, int y) =>
        OnScreen(width, height, () => Assert.Equal((x, y), fixture_.Open(new SubForm(type)).GetPlace()));

    [Theory]
    [InlineData(480, 300, 240, 216, false)]
    [InlineData(512, 384, 240, 286, false)]
    [InlineData(640, 400, 446, 300, true)]
    public void A_window_grows_with_its_list_and_describes_the_marked_element_where_there_is_room(int width, int height, int windowWidth, int windowHeight, bool describes) =>
        OnScreen(width, height, () =>
        {
            var window = fixture_.Open(new SubForm(SubForm.TYPE_INDUSTRY_INFO_LIST) { Kind = new WindowFixture.Probe() });
            window.scrollList_ = new ScrollList(1, 10, 40, 40, 14, 0, GameView.VALUE_SELECT).SetElementSize(208, 14);
            window.GrowForList(1, 10, 40, details: true);
            Assert.Equal((windowWidth, windowHeight, describes, 0), (window.winW_, window.winH_, window.HasDetails, window.GrownWidth));
        });

    static void OnScreen(int width, int height, Action test)
    {
        var view = GameView.GetInstance();
        var (oldWidth, oldHeight, oldScale) = (view.GetWidth(), view.GetHeight(), view.GetScaleRatio());
        view.SetScaleRatio(100);
        view.SetSize(width, height + view.GetBottomBarHeight());
        try
        {
            test();
        }
        finally
        {
            view.SetSize(oldWidth, oldHeight);
            view.SetScaleRatio(oldScale);
        }
    }

    [Fact]
    public void A_touch_is_handled_by_the_window_first()
    {
        var window = fixture_.Open(new SubForm(SubForm.TYPE_MISSION));
        Assert.False(window.OnTouchEvent(new TouchEvent(TouchEvent.TYPE_CLICK, null)));
        Assert.True(window.OnTouchEvent(Touch(TouchEvent.TYPE_CLICK, GameView.ID_LIST, 0)));
        Assert.False(window.OnTouchEvent(Touch(TouchEvent.TYPE_CLICK, GameView.ID_CAMERA, 0)));
        Assert.True(window.OnTouchEvent(Touch(TouchEvent.TYPE_CLICK, GameView.ID_BUTTON, GameView.VALUE_BUTTON | 7)));
        Assert.Equal(7, window.buttonValue_);
    }

    [Fact]
    public void Touching_a_tab_shows_its_part_of_the_list()
    {
        var window = fixture_.Open(new SubForm(SubForm.TYPE_BUILD));
        window.scrollList_ = new ScrollList(3, 4, 2, 2, 30, 0);
        window.aryList_ = [[1, 2], [], [3, 4, 5], []];
        window.select2_ = 1;
        Assert.False(window.OnTouchEvent(Touch(TouchEvent.TYPE_UP, GameView.ID_DLGSEL, GameView.VALUE_SELECT | 2)));
        Assert.Equal((2, 0, 3), (window.select_, window.select2_, window.scrollList_.elementsNum));
    }

    static TouchEvent Touch(int type, int id, int value) => new(type, new TouchComponent { id = id, value = value });

    [Fact]
    public void Every_kind_has_its_row()
    {
        var kinds = typeof(SubForm).GetFields().Where(static field => field.IsLiteral && field.Name.StartsWith("TYPE_", StringComparison.Ordinal)).Select(static field => (int)field.GetRawConstantValue()!);
        Assert.Equal(kinds.Max() + 1, SubForm.configData.Length);
        Assert.All(SubForm.configData, row => Assert.Equal(5, row.Length));
    }

    sealed class Battle() : MyFormBase(AppData.FORMID_TOWN_BATTLE);
}
