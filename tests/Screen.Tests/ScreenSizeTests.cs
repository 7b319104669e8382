using System.Numerics;
using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Screen.Tests;

/// <summary>Large screens and spared resolutions show all that usual ones do.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class ScreenSizeTests(OffscreenHost offscreen)
{
    const int Road = 5, X = 45, Y = 45;

    [ShippedPicturesFact]
    public void A_long_line_of_talk_is_read_on_a_large_screen() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "large");
        offscreen.Host.Window.Resize(2560, 1440);
        screen.Step(5);
        var line = screen.Show("large_talk", SubForm.MakeTalkForm(0, "町には森と川と橋と店と家と花", null, null, 0), 60);
        var dot = screen.Show("large_dot", SubForm.MakeTalkForm(0, "。", null, null, 0), 60);
        int ink = line.Zip(dot).Count(static pair => pair.First != pair.Second);
        Assert.True(ink > 10_000, $"Only {ink} pixels of the line are to be seen.");
    });

    [ShippedPicturesFact]
    public void The_lowest_resolution_shows_the_way_back() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "low");
        var application = IApplication.GetCurrentApp();
        application.SetResolutionScaleRatio(50);
        try
        {
            screen.Step(20);
            var window = offscreen.Host.Window;
            Assert.Equal((640, 400), (window.Width, window.Height));
            var picture = screen.Show("low_menu", new SubForm(SubForm.TYPE_MENU));
            // The first row of pixels is the lowest: there, on the right, is the key that leads back.
            var corner = new HashSet<Rgba32>();
            for (int y = 0; y < window.Height / 10; y++)
                corner.UnionWith(picture[(((y + 1) * window.Width) - (window.Width / 12))..((y + 1) * window.Width)]);
            Assert.True(corner.Count > 20, "The lower right corner is empty.");
        }
        finally
        {
            application.SetResolutionScaleRatio(100);
            screen.Step(20);
        }
    });

    /// <summary>From the menu's button to what lies on the map.</summary>
    [ShippedPicturesFact]
    public void The_mouse_hits_what_is_seen() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "mouse");
        var application = IApplication.GetCurrentApp();
        foreach (var (width, height, percent) in new[] { (2560, 1440, 100), (1280, 800, 50) })
        {
            offscreen.Host.Window.Resize(width, height);
            application.SetResolutionScaleRatio(percent);
            screen.Step(20);
            var town = screen.EnterTown();
            GameScreen.CloseWindows();
            screen.Step(5);
            var view = GameView.GetInstance();
            var button = view.GetComponent(GameView.ID_BUTTON, GameView.VALUE_MENU_BUTTON | MenuSystem.MENU_BUILD)!;
            Click(screen, button.x + button.width / 2, button.y + button.height / 2);
            Assert.Equal(SubForm.TYPE_BUILD, (GameScreen.Forms.GetTopForm() as SubForm)?.type_);

            GameScreen.CloseWindows();
            World.world.GetSystem<ChipPlaceSystem>().SetMapChipData(Data.mapChipData[Road]);
            town.ChangeState(GameForm.STATE_BUILD);
            CameraScrollSystem.SetScrollCamera(X, Y, -1);
            screen.Step(5);
            // A road begins with the first click and ends with the second.
            for (int time = 0; time < 2; time++)
                Click(screen, view.GetGameWidth() / 2, view.GetGameHeight() / 2);
            screen.TakePicture("mouse_" + width);
            Assert.Single(CellUtil.GetRange(X - 1, Y - 1, 3, 3, Direction.DOWN), cell => MapSystem.GetMapChipBuild(cell)?.mapChip.dataId == Road);
            screen.LeaveTown();
        }
        application.SetResolutionScaleRatio(100);
        screen.Step(20);
    });

    /// <summary>At a point of the game's own pixels.</summary>
    void Click(GameScreen screen, int x, int y)
    {
        int[] place = GameView.GetInstance().LocalTouchToScreen(x, y);
        var window = offscreen.Host.Window;
        Assert.True(place[0] < window.Width && place[1] < window.Height, $"{place[0]}, {place[1]} is off the screen.");
        var pixel = new Vector2(place[0], window.Height - place[1]);
        foreach (var kind in new[] { InputKind.MouseMove, InputKind.MouseDown, InputKind.MouseUp })
        {
            offscreen.Host.Input.Add(new(kind, 0, pixel));
            screen.Step(2);
        }
        screen.Step(20);
    }
}
