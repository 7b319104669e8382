/*
 * Takes screenshots of the game in one or more sizes and saves them as PNG files. Capture asks for
 * the storage permission, then Capture2 pauses the forms and starts a worker, which handles one
 * table entry after another in CaptureEntry. The worker alone waits for frames; whatever touches
 * the canvas, the view or an image goes through UiThread.Run. At the end pause_, capturing_ and
 * the full-screen state are put back on the UI thread.
 */
using System.Globalization;

namespace VeltaLibrary;

// Screenshots at given sizes. The forms stand still meanwhile, the drawing goes on.
public partial class FormManagerBase
{
    /// <summary>
    /// Called on the worker, while the game is still paused; an exception thrown in it is logged
    /// and shown like a failed capture.
    /// </summary>
    public delegate void OnCaptureCompleted(string[] paths);

    const int CaptureFrames = 10;
    const int CaptureTries = 3;
    const int CaptureTimeout = 10_000;
    const int SmallestCapture = 100;

    /// <summary>
    /// Numbers the temporary files, one for each entry; the tries of an entry share a name, as each
    /// deletes its file after reading it.
    /// </summary>
    int captureCount_;

    /// <param name="captureTables">"width:height,suffix" for each picture; null for the usual sizes.</param>
    /// <param name="method">Gets the files that were written.</param>
    public void Capture(SurfaceBase view, string[]? captureTables, OnCaptureCompleted? method, bool saveToTmpDirectory, bool fullscreen) =>
        IApplication.GetCurrentApp().RequestPermission(IApplication.Permissions.WRITE_EXTERNAL_STORAGE, null, false, permitted =>
        {
            // Without the permission nothing is captured and the method isn't called.
            if (permitted)
                Capture2(view, captureTables, method, saveToTmpDirectory, fullscreen);
            return true;
        });

    void Capture2(SurfaceBase view, string[]? captureTables, OnCaptureCompleted? method, bool saveToTmpDirectory, bool fullscreen)
    {
        var canvas = Canvas.GetInstance();
        // Read before anything is changed, so that the worker can put both back at the end.
        bool wasPaused = pause_, wasFullscreen = canvas.IsFullscreen();
        SetPause(true);
        if (fullscreen)
            canvas.Fullscreen(true);
        capturing_ = true;
        new JThread(() =>
        {
            try
            {
                // Full screen is another size.
                WaitFrames();
                captureTables ??= UiThread.Run(() => GetCaptureTables(VeltaPlugin.GetWidth(), VeltaPlugin.GetHeight()));
                // The entries run one by one. An exception in one ends the run: the method gets no
                // paths, though files of earlier entries stay written.
                string[] paths = [.. captureTables.Select(entry => CaptureEntry(view, entry, saveToTmpDirectory)).OfType<string>()];
                method?.Invoke(paths);
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info(e);
                VeltaPlugin.ShowToast(e.Message, 0);
            }
            finally
            {
                if (!JThread.abort_)
                    UiThread.Run(() =>
                    {
                        pause_ = wasPaused;
                        capturing_ = false;
                        canvas.SetAspectRatio();
                        if (canvas.IsFullscreen() != wasFullscreen)
                            canvas.Fullscreen(wasFullscreen);
                    });
            }
        }).Start();
    }

    /// <summary>
    /// The two exact sizes win over LANDSCAPE_GAME. For example, 1600 x 900 in an upright game
    /// gives only "1600:900", without a suffix, while 1080 x 1920 gives both upright sizes.
    /// </summary>
    internal static string[] GetCaptureTables(int width, int height) => (width, height) switch
    {
        (1280, 720) => ["1280:720,_1280_720_switch"],
        (1920, 1080) => ["1920:1080,_1920_1080_androidLand"],
        // A picture for an upright phone would be black but for its top.
        _ when width > height && !Config.LANDSCAPE_GAME => [$"{width}:{height}"],
        _ => Config.LANDSCAPE_GAME ? ["2796:1290,_i67", "2732:2048,_iPro"] : ["1290:2796,_i67", "2048:2732,_iPro"],
    };

    string? CaptureEntry(SurfaceBase view, string entry, bool saveToTmpDirectory)
    {
        string[] items = [.. entry.Split(',').Select(item => item.Trim())];
        // "1290:2796,_i67" gives 1290, 2796 and the suffix "_i67". An empty size becomes 0, 0,
        // which means the view's own area; any other needs two numbers.
        int[] size = items[0].Length == 0 ? [0, 0] : [.. items[0].Split(':').Select(number => int.Parse(number, CultureInfo.InvariantCulture))];
        string suffix = items.Length > 1 ? items[1] : "";
        string file = Path.Combine(IApplication.GetCurrentApp().GetDataPath(), $"temporary_screenshot{captureCount_++}.png");
        for (int i = 0; i < CaptureTries; i++)
        {
            WaitFrames();
            if (size[0] != 0)
                UiThread.Run(() => Canvas.GetInstance().SetAspectRatio(size[0], size[1]));
            // The second wait lets frames be drawn in the new aspect ratio before the shot.
            WaitFrames();
            UiThread.Run(() => NexaUtil.CaptureScreenshot(file));
            byte[] data = File.ReadAllBytes(file);
            File.Delete(file);
            // Null means the screenshot was too small, and only this leads to another try.
            if (UiThread.Run(() => FitCapture(view, data, size[0], size[1])) is not { } picture)
                continue;
            // The doubled braces leave a literal {date} in the name: with PID 7 and "_i67" it is
            // "{date}_gm007_i67.png".
            string name = $"{{date}}_gm{Config.PID:000}{suffix}.png";
            bool isSaved = saveToTmpDirectory
                ? VeltaPlugin.SaveToTmpCaptureDirectory(name, picture, out string? path)
                : VeltaPlugin.SaveToSd(name, picture, out path);
            return isSaved ? path : throw new IOException("The picture could not be written.");
        }
        throw new InvalidOperationException("The screen is too small for a picture.");
    }

    static void WaitFrames()
    {
        int start = IApplication.TotalFrames;
        if (!JThread.WaitUntil(() => IApplication.TotalFrames - start >= CaptureFrames, CaptureTimeout))
            throw new TimeoutException("No frame was drawn.");
    }

    /// <summary>The screenshot at the wanted size, as a PNG file; null when it is too small to be one.</summary>
    static byte[]? FitCapture(SurfaceBase view, byte[] data, int width, int height)
    {
        var image = Image.Load(data, Image.Format.ARGB32, Image.Filter.Trilinear);
        try
        {
            int imageWidth = image.GetWidth(), imageHeight = image.GetHeight();
            // Both sides must be below the limit: 90 x 200 still counts as a picture.
            if (imageWidth < SmallestCapture && imageHeight < SmallestCapture)
                return null;
            if (width == 0)
            {
                float scale = IApplication.GetCurrentApp().GetScaleRatio(false);
                // The scale is a percentage: at 200 a view of 960 x 1280 becomes 480 x 639. The
                // 0.1 makes up for float results just short of a whole number.
                int toWidth = Numeric.ToInt(view.GetWidth() * 100 / scale + 0.1f), toHeight = Numeric.ToInt(view.GetHeight() * 100 / scale - 1 + 0.1f);
                image.Resize(toWidth, toHeight, view.GetX(), view.GetY(), view.GetWidth(), view.GetHeight() - 1);
                return NexaUtil.EncodeToPNG(image.GetImage()!);
            }
            // The height that the wanted shape needs at the screenshot's full width. For 1290 x
            // 2796 and a width of 1080 it is 2340: a height of 1920 gets 420 black rows added, one
            // of 2400 loses its last 60.
            int sourceHeight = (int)((float)imageWidth * height / width + 0.1f);
            if (imageHeight < sourceHeight)
            {
                var framed = Image.CreateImage(imageWidth, sourceHeight, Image.Format.ARGB32, Image.Filter.Trilinear);
                int[] pixels = new int[imageWidth * sourceHeight];
                Array.Fill(pixels, Graphics.BLACK);
                // Both pictures have the same width, so the rows fill the start of the array and
                // the rest stays black.
                image.GetARGBPixels(0, 0, imageWidth, imageHeight, pixels);
                framed.SetARGBPixels(0, 0, imageWidth, sourceHeight, pixels, 0);
                image.Dispose();
                // From here the finally block disposes the framed picture, so the first one had to
                // be disposed by hand.
                image = framed;
            }
            image.Resize(width, height, 0, 0, imageWidth, sourceHeight);
            return NexaUtil.EncodeToPNG(image.GetImage()!);
        }
        finally
        {
            image.Dispose();
        }
    }
}
