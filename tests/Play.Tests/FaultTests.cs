using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>Something in the running town breaks.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class FaultTests(OffscreenHost offscreen)
{
    const int Street = 5, X = 45, Y = 45, Tries = 600;

    static AppData Game => GameScreen.Game;

    /// <summary>What has been bought since the last save is lost together with what was paid for it.</summary>
    [ShippedPicturesFact]
    public void A_fault_in_play_leads_to_the_title_where_the_saved_town_goes_on() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "fault");
        screen.EnterTown();
        Build(X);
        Game.SyncSaveGame();
        long money = Game.GetMoney();
        Build(X + 1);
        Game.SubMoney(10, true);
        Game.SetAutoSave();

        int questions = 0;
        offscreen.Host.Window.QuestionFrames = frame =>
        {
            questions++;
            offscreen.Host.Window.Answers.Enqueue("ok");
            return frame();
        };
        World.world.systemManager.Add(new Broken());
        screen.Step(2);
        offscreen.Host.Window.QuestionFrames = null;
        Assert.Equal(1, questions);
        Assert.IsType<TitleForm>(GameScreen.Forms.GetTopForm());
        screen.TakePicture("fault_title");

        ContinueTown(screen);
        screen.TakePicture("fault_town");
        Assert.Equal((money, true, false), (Game.GetMoney(), IsBuilt(X), IsBuilt(X + 1)));
        screen.LeaveTown();
    });

    /// <summary>The purse is the home town's again as soon as that is played: what is bought there is lost together with what was paid for it.</summary>
    [ShippedPicturesFact]
    public void A_program_that_ended_in_a_net_town_parts_no_money_from_its_goods() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "purse");
        var town = screen.EnterTown();
        Game.SyncSaveGame();
        Game.SubMoney(5, false);
        Game.TakePurseAlong();
        Game.SaveSystem();
        long money = Game.GetMoney();

        foreach (int price in (int[])[10, 0])
        {
            town.GiveUpTown(null);
            town = ContinueTown(screen);
            Assert.Equal((money, false), (Game.GetMoney(), IsBuilt(X)));
            Build(X);
            Game.SubMoney(price, false);
            Game.SaveSystem(); // a setting has changed
        }
        screen.LeaveTown();
    });

    /// <summary>From the title, as after a start of the program.</summary>
    static GameForm ContinueTown(GameScreen screen)
    {
        screen.Step(2);
        GameForm? town;
        for (int i = 0; (town = GameScreen.Forms.GetForm(0) as GameForm) is not { IsPlayed: true }; i++)
        {
            Assert.True(i < Tries, "The town doesn't come back.");
            if (GameScreen.Forms.GetTopForm() is TitleForm)
                Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
            screen.Step(5);
        }
        screen.Step(20);
        GameScreen.CloseWindows();
        return town;
    }

    static void Build(int x) => Assert.True(ChipPlaceSystem.PlaceChip(x, Y, Direction.DOWN, Data.mapChipData[Street], [new(x, Y)],
        false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE));

    static bool IsBuilt(int x) => MapSystem.GetMapChipBuild(x, Y)?.mapChip.dataId == Street;

    sealed class Broken : BaseSystem, IUpdateSystem
    {
        public bool NeedsUpdate(int frameCount) => true;
        public void Update(int frameCount) => throw new InvalidOperationException("broken");
    }
}
