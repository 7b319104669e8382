/*
 * Opens the main menu, a sub menu, the settings and the exit question on a window fixture and
 * checks what they offer or change. Keys go through the shared canvas: Press clicks and decides
 * the key, and the window acts on it only in its next update. Two tests switch the global offline
 * mode and must put it back themselves.
 */
namespace Town.Tests;

public sealed class MenuWindowTests : IDisposable
{
    readonly WindowFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    AppData Game => fixture_.Game;

    static void Press(int key)
    {
        Canvas.GetInstance().KeyClick(key);
        Canvas.GetInstance().DecideKeyState();
    }

    /// <summary>
    /// Opens a window of this kind and gives it six updates before a test looks at it or presses a
    /// key.
    /// </summary>
    SubForm Open(int type)
    {
        var window = fixture_.Open(new SubForm(type));
        for (int i = 0; i < 6; i++)
            window.Update();
        return window;
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 2)] // friends and letters have a screen of their own
    public void The_menu_offers_only_what_opens_a_window(bool offline, int screens)
    {
        bool before = VeltaBase.OfflineMode;
        VeltaBase.SetOfflineMode(offline);
        Game.save_ = AppData.NewGameSave();
        var menu = Open(SubForm.TYPE_MENU);
        // Counted while the mode is still set, because which kinds exist depends on it. Online,
        // two more rows than these are expected.
        int existing = SubForm.NEW_MENU_STATES.Count(state => (int)state[1] > 0 && WindowKinds.Exists((int)state[1]));
        // Put back before the checks, so that a failed one doesn't leave the mode to later tests.
        VeltaBase.SetOfflineMode(before);
        Assert.Equal(existing + screens, menu.scrollList_!.elementsNum);
        Assert.Null(SubForm.MakeSubMenu(0, 0));
        Assert.Null(SubForm.MakeSubMenu(99, 0));
    }

    [Fact]
    public void What_was_won_online_stays_in_the_menu_without_a_server()
    {
        int[] windows = [SubForm.TYPE_EVENT_DEGREE, SubForm.TYPE_SPECIAL_STATUE, SubForm.TYPE_FRIEND_LAND_PRICE_SCORE];
        bool before = VeltaBase.OfflineMode;
        VeltaBase.SetOfflineMode(true);
        Game.save_ = AppData.NewGameSave();
        // Offline and with a new save, none of the three windows exists. Each of the values set
        // below stands for one of them, and then all three must.
        Assert.DoesNotContain(true, windows.Select(WindowKinds.Exists));
        Game.SetSysSaveI(AppData.SYSSAVEI_DEGREE_POINT, 5);
        Game.SetSaveI(AppData.SAVEI_SPECIAL_STATUE_COUNT, 1);
        Game.SetSaveI(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_ORDER, 12);
        Assert.DoesNotContain(false, windows.Select(WindowKinds.Exists));
        Game.SetSysSaveI(AppData.SYSSAVEI_DEGREE_POINT, 0);
        VeltaBase.SetOfflineMode(before);
    }

    [Fact]
    public void A_sub_menu_gives_its_place_to_what_it_opens()
    {
        Game.save_ = AppData.NewGameSave();
        // One key and one update are enough: the sub menu has left as soon as its row is chosen.
        var menu = fixture_.Open(SubForm.MakeSubMenu(7, 1)!);
        Press(Canvas.KEY_SELECT);
        menu.Update();
        Assert.True(WindowFixture.HasLeft(menu));
    }

    [Theory]
    [InlineData(SubForm.CONFIG_BGM, AppData.SYSSAVEI_BGM_LEVEL, 5, 0)]
    [InlineData(SubForm.CONFIG_SEASON_IMG, AppData.SYSSAVEI_SEASON_IMG, 2, 0)]
    [InlineData(SubForm.CONFIG_AUTO_SAVE, AppData.SYSSAVEI_AUTO_SAVE, 0, 1)]
    public void A_setting_goes_round_and_counts_at_once(int row, int slot, int before, int after)
    {
        Game.save_ = AppData.NewGameSave();
        var settings = Open(SubForm.TYPE_CONFIG);
        // Set after the window has opened, so the setting must be read when the key comes. One
        // step to the right takes 5 to 0 for the music, 2 to 0 for the season and 0 to 1 for
        // saving.
        Game.SetSysSaveI(slot, before);
        settings.select_ = row;
        Press(Canvas.KEY_RIGHT);
        settings.Update();
        Assert.Equal(after, Game.GetSysSaveI(slot));
    }

    [Fact]
    public void A_town_that_cannot_be_saved_is_not_left_without_asking()
    {
        var exit = fixture_.Open(new SubForm(SubForm.TYPE_GAME_EXIT));
        var question = exit.dialog_!;
        // The load has to fail after the question is open and before it is answered, since the yes
        // must be judged by the state at that moment.
        Assert.ThrowsAny<Exception>(() => Game.LoadGame([1, 2, 3])); // what is left of that town must not be saved
        question.result_ = SubForm.ButtonResultYes;
        for (int i = 0; i < 6; i++)
            exit.Update();
        // The yes doesn't close the window; another dialog takes the place of the first and asks
        // about leaving without a save.
        Assert.NotSame(question, exit.dialog_);
        Assert.Contains(Language.LT("セーブせずに終了しますか"), exit.dialog_!.text_);
        Assert.False(WindowFixture.HasLeft(exit));
    }
}
