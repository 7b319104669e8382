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
}
