/*
 * Paints one frame with windows, number strings, balloons, people and two scrolled lists, then
 * counts in fixed rectangles how many pixels differ from the ground colour. The test loads four
 * resource folders, hands the drawing to Paint, which clears the window, runs the callback and
 * reads the pixels back, and unloads the folders in its finally block. The rectangles follow the
 * coordinates in the Draw methods, so whoever moves something there has to move its rectangle too.
 */
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

/// <summary>Draws windows, numbers, balloons, people and a list with the game's own pictures. With TOWN_GALLERY set to a folder, the picture is kept there.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class DrawingKitTests(OffscreenHost offscreen)
{
    const int Width = 1000, Height = 560;

    /// <summary>
    /// Paint clears with this colour too, so a pixel nothing was drawn on compares equal to it.
    /// </summary>
    static readonly Rgba32 ground_ = new(102, 128, 153, 255);

    [ShippedPicturesFact]
    public void TheKitDrawsWithTheShippedPictures() => offscreen.Run(() =>
    {
        using var config = new Support.ConfigScope();
        Config.NEXA_EDITOR = false;
        // Key, security switch and resource file names are global settings, put in place before
        // the folders are loaded.
        Encrypter.SetEncryptionKey(MyConfig.GetSaveKey());
        AssetReader.SetSecurity(null, true);
        RecordStore.SetResourceFiles(AppData.RSFILENAMESS[AppData.RS_RESOURCE]);
        var game = AppData.GetInstance();
        int[] folders = [AppData.RSRES_COM, AppData.RSRES_GAME, AppData.RSRES_CHARA, AppData.RSRES_CHARA2];
        try
        {
            Array.ForEach(folders, game.LoadResource);
            var pixels = Paint(g =>
            {
                DrawWindows(g, game);
                DrawLabels(g, game);
                DrawPeople(g, game);
                DrawLists(g);
            });

            // A window of each kind, digits, both balloons, four moods, both lists.
            (int X, int Y, int Width, int Height)[] places =
            [
                (5, 30, 200, 100), (250, 30, 200, 100), (495, 30, 200, 90), (740, 30, 200, 100), (10, 232, 30, 6), (20, 330, 80, 20), (150, 330, 60, 30),
                (15, 470, 40, 40), (105, 470, 40, 40), (195, 470, 40, 40), (285, 470, 40, 40), (610, 260, 90, 90), (760, 260, 90, 90),
            ];
            Assert.All(places, place =>
            {
                int painted = 0;
                // The pixels begin with the bottom row, so y from the top is row 559 - y: the
                // first window's place, at y = 30, starts in row 529.
                for (int y = place.Y; y < place.Y + place.Height; y++)
                    for (int x = place.X; x < place.X + place.Width; x++)
                        painted += pixels[(Height - 1 - y) * Width + x].Equals(ground_) ? 0 : 1;
                // A quarter of the place must be painted: 5000 of 20000 pixels for the first
                // window, 45 of 180 for the digits.
                Assert.InRange(painted, place.Width * place.Height / 4, int.MaxValue);
            });
        }
        finally
        {
            foreach (int folder in folders)
            {
                // A folder may have no manager if loading stopped early, hence the null check.
                game.GetResourceManager(folder)?.Dispose();
                game.SetRecourceManager(folder, null);
            }
            RecordStore.SetResourceFiles(null);
            AssetReader.SetSecurity(null, false);
        }
    });

    static void DrawWindows(Graphics g, AppData game)
    {
        // Windows place themselves in the middle of the view.
        int x = -(GameView.GetInstance().GetGameWidth() - 240) / 2;
        foreach (int type in new[] { AppData.WINDOW_BASE, AppData.WINDOW_DIALOG, AppData.WINDOW_TALK, AppData.WINDOW_BASE_EX })
        {
            g.PushMatrix(Matrix.TranslateTemporary(x, 0));
            game.DrawWindow(g, type, "ひだまり商店", 0, 255, AppData.WINDOW_FLAG_CANCEL_BUTTON, 100, 0, 0);
            g.PopMatrix();
            x += 245;
        }
        g.SetOrigin(0, 0);
    }

    static void DrawLabels(Graphics g, AppData game)
    {
        int y = 230;
        foreach (int font in new[] { AppData.RESCOM_SEB_NUM_BLUE, AppData.RESCOM_SEB_NUM_S_01, AppData.RESCOM_SEB_NUM_S_02 })
        {
            game.DrawNumImage(g, "1,234,567", font, 10, y, 0, true, 100);
            game.DrawNumImage(g, "-98", font, 120, y, 0, true, 100);
            game.DrawNumImage(g, "12:34/5%+6×1.5", font, 180, y, 0, true, 100);
            game.DrawNumImage(g, "789", font, 330, y, 0, true, 200);
            y += 26;
        }
        game.DrawFukidashi(g, "こんにちは！", AppData.DEF_COLOR_BLACK, 10, 320, 120, 40, 30, 34, false, 0, 0);
        game.DrawFukidashi(g, 140, 320, 90, 60, 60, true);
        game.DrawHouseFukidashi(g, "家のなか", 300, 350, AppData.DEF_COLOR_BLACK, -1);
        game.DrawRemindFukidashi(g, "!", 400, 370, AppData.DEF_COLOR_BLACK, -1);
        game.DrawNumberCircle(g, 430, 330, 7);
        game.DrawDegreeRank(g, 470, 330, 25);
        for (int icon = 0; icon < 12; icon++)
            game.DrawItemIcon(g, icon, 240 + icon * 28, 400, 0, 100);
    }

    static void DrawPeople(Graphics g, AppData game)
    {
        // The figures appear left of the x they are given: those for 150, 240, 330 and 420 are
        // looked for at 15, 105, 195 and 285.
        for (int emotion = 0; emotion < 4; emotion++)
            game.DrawHuman(g, 150 + emotion * 90, 540, 1, 0, new CharaData(), emotion, 400, -1, -1, -1, true);
    }

    /// <summary>The same list pulled beyond both of its ends.</summary>
    static void DrawLists(Graphics g)
    {
        var list = new ScrollList(1, 7, 20, 20, 16, 1);
        int left = 600;
        // One list object serves both rounds, so the second drag starts from where the first left
        // it.
        foreach (int pull in new[] { 500, -5000 })
        {
            list.OnTouchCamera(TouchEvent.TYPE_DOWN, 0, new(TouchEvent.TYPE_DOWN, null));
            list.OnTouchCamera(TouchEvent.TYPE_GRID_DRAG, 0, new(TouchEvent.TYPE_GRID_DRAG, null) { dy = pull });
            list.Update(false);
            g.FillRect(left, 250, 120, list.GetAreaHeight(), AppData.DEF_COLOR_LIGHT_BEIGE);
            list.DrawScrollBar(g, left + 123, 250);
            // All twenty lines are drawn below, and the clip cuts off those outside the list's
            // area.
            list.ClipRect(g, left, 250, 120);
            g.SetColor(AppData.DEF_COLOR_BLACK);
            for (int line = 0; line < 20; line++)
                g.DrawString($"{line + 1}", left + 4, 250 + list.GetScroll() + list.GetElementHeight() * line);
            list.PopClip(g);
            left += 150;
        }
    }

    Rgba32[] Paint(Action<Graphics> draw)
    {
        var device = offscreen.Host.Window.Device;
        offscreen.Host.Window.Resize(Width, Height);
        device.SetTarget(null);
        // The device takes colours as fractions, so 102 becomes 0.4.
        device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(ground_.R / 255f, ground_.G / 255f, ground_.B / 255f, 1));
        var canvas = Canvas.GetInstance();
        try
        {
            draw(canvas.BeginPaint()!);
        }
        finally
        {
            // Runs even when drawing throws, so the shared canvas is not left in the middle of a
            // frame.
            canvas.EndPaint();
        }
        var pixels = new Rgba32[Width * Height];
        device.ReadPixels(0, 0, Width, Height, pixels);
        if (Environment.GetEnvironmentVariable("TOWN_GALLERY") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, "kit.png"), GameHost.Current.Images.EncodePng(Width, Height, pixels));
        return pixels;
    }
}
