using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>A hurried town: an item starts it, the switch holds it, the next start goes on with it.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class HighSpeedTests(OffscreenHost offscreen)
{
    const int Steps = 10;

    static AppData Game => AppData.GetInstance();

    [ShippedPicturesFact]
    public void An_item_makes_time_run_three_times_as_fast_until_it_is_over() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "speed");
        screen.EnterTown();
        int usual = MeasureTime(screen);
        var clock = Data.itemData.First(item => item.effectType == ItemData.EFFECT_TYPE_HI_SPEED);
        clock.AddStock(2);

        Game.Push(SubForm.MakeItemList(0, null));
        screen.Step(10);
        Click(screen, Canvas.KEY_DOWN);
        Click(screen, Canvas.KEY_SELECT);
        Assert.Equal((1, clock.effectValue * 20), (clock.GetStock(), Game.GetHiSpeedTime()));
        GameScreen.CloseWindows();
        screen.Step();
        screen.TakePicture("speed_runs");
        Assert.Equal(3 * usual, MeasureTime(screen));

        int left = Game.GetHiSpeedTime();
        Assert.False(Game.UseItem(clock.id, 1, null, clock.effectValue));
        Game.SetSysSaveI(AppData.SYSSAVEI_HI_SPEED_MODE_PLAYING, 1);
        Assert.Equal(usual, MeasureTime(screen));
        Game.SyncSaveGame();
        screen.RestartTown();
        Assert.Equal((1, left), (clock.GetStock(), Game.GetHiSpeedTime()));

        Game.SetSysSaveI(AppData.SYSSAVEI_HI_SPEED_MODE_PLAYING, 0);
        Game.SetHiSpeedTime(Steps);
        Assert.Equal(3 * usual, MeasureTime(screen));
        Assert.Equal(usual, MeasureTime(screen));
        screen.LeaveTown();
    });

    /// <summary>How far the clock of the town goes in some frames.</summary>
    static int MeasureTime(GameScreen screen)
    {
        int before = Game.GetGameTime();
        screen.Step(Steps);
        return Game.GetGameTime() - before;
    }

    static void Click(GameScreen screen, int key)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(5);
    }
}
