using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>A hurried town: an item starts it, the switch holds it, the next start goes on with it.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class HighSpeedTests(OffscreenHost offscreen)
{
    const int Frames = 10;

    static AppData Game => AppData.GetInstance();

    [ShippedPicturesFact]
    public void An_item_makes_time_run_three_times_as_fast_until_it_is_over() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "speed");
        screen.EnterTown();
        Assert.Equal(0, CountFast(screen));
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
        Assert.Equal(Frames, CountFast(screen));

        int left = Game.GetHiSpeedTime();
        Assert.False(Game.UseItem(clock.id, 1, null, clock.effectValue));
        Game.SetSysSaveI(AppData.SYSSAVEI_HI_SPEED_MODE_PLAYING, 1);
        Assert.Equal(0, CountFast(screen));
        Game.SyncSaveGame();
        screen.RestartTown();
        Assert.Equal((1, left), (clock.GetStock(), Game.GetHiSpeedTime()));

        Game.SetSysSaveI(AppData.SYSSAVEI_HI_SPEED_MODE_PLAYING, 0);
        Game.SetHiSpeedTime(Frames);
        Assert.Equal(Frames, CountFast(screen));
        Assert.Equal(0, CountFast(screen));
        screen.LeaveTown();
    });

    /// <summary>How many of some frames have three steps of the town. On a slow machine they have six, and usual ones two.</summary>
    static int CountFast(GameScreen screen)
    {
        int fast = 0;
        for (int i = 0; i < Frames; i++)
        {
            int before = Game.GetGameTime();
            screen.Step();
            int steps = (Game.GetGameTime() - before) / Game.GetAddTime();
            Assert.True(steps > 0);
            fast += steps % 3 == 0 ? 1 : 0;
        }
        return fast;
    }

    static void Click(GameScreen screen, int key)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(5);
    }
}
