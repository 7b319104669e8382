using System.Buffers.Binary;
using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Screen.Tests;

/// <summary>The player's own pictures of the town.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class CaptureTests(OffscreenHost offscreen)
{
    const int Frames = 600;

    [ShippedPicturesFact]
    public void A_picture_is_kept_or_the_player_hears_that_it_is_not() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "capture");
        var town = screen.EnterTown();
        GameScreen.CloseWindows();
        string folder = Path.Combine(GameHost.Current.Machine.DataFolder, "sd");

        Take();
        byte[] picture = File.ReadAllBytes(Assert.Single(Directory.GetFiles(folder, "*.png")));
        // All of the window and nothing else: in another shape, a part of it would be black.
        Assert.Equal((offscreen.Host.Window.Width, offscreen.Host.Window.Height),
            (BinaryPrimitives.ReadInt32BigEndian(picture.AsSpan(16)), BinaryPrimitives.ReadInt32BigEndian(picture.AsSpan(20))));
        Assert.Same(town, GameScreen.Forms.GetTopForm());

        Directory.Delete(folder, true);
        File.WriteAllText(folder, "in the way");
        Take();
        Assert.Equal(SubForm.TYPE_DIALOG, Assert.IsType<SubForm>(GameScreen.Forms.GetTopForm()).type_);
        File.Delete(folder);
        screen.LeaveTown();

        void Take()
        {
            town.CaptureMode(false, false, false);
            screen.Step(20); // the menus leave
            Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
            for (int i = 0; town.IsCaptureState(); i++)
            {
                Assert.True(i < Frames, "The picture is never taken.");
                screen.Step();
                Thread.Sleep(1); // the worker has its turn
            }
            screen.Step(2);
        }
    });
}
