namespace VeltaLibrary;

/// <summary>The picture with which the desktop store's build begins: three seconds from its first frame, before the application draws anything.</summary>
public sealed class SplashScreen
{
    const int FrameRate = 60;
    const int FullWidth = 1920, FullHeight = 1080;

    // When the logo comes and goes, in milliseconds.
    const int FadeMillis = 500, FadeIn = 300, FadeOut = 2000, End = 3000;

    readonly int bkTargetFrameRate_;
    long beginTime_;

    SplashScreen()
    {
        bkTargetFrameRate_ = GameHost.Current.Window.TargetFrameRate;
        GameHost.Current.Window.TargetFrameRate = FrameRate;
    }

    /// <summary>Called when it has ended.</summary>
    public static Action? OnFinishedMethod { get; set; }

    public bool IsDisposed { get; private set; }

    internal static bool IsWanted => Config.SPLASH is -1 or 1 && Config.APPLI_TYPE == Config.APPLITYPE_STEAM;

    public static SplashScreen Start() => new();

    public void Draw()
    {
        long now = JSystem.CurrentTimeMillis();
        // Also when the clock went back.
        if (beginTime_ < 1 || now < beginTime_)
            beginTime_ = now;
        int time = (int)(now - beginTime_);
        var canvas = Canvas.GetInstance();
        if (canvas.BeginPaint() is { } g)
        {
            if (Veltalib.Splash is { } seb && seb.Get(0, 0) is { IsEmpty: false } sprite && seb.GetImage(sprite.TexId) is { } image)
                DrawPicture(g, canvas, image, new(sprite.U, sprite.V, sprite.W, sprite.H), time);
            canvas.EndPaint();
        }
        if (time >= End)
            Finish();
    }

    /// <summary>Gives the host its own pace back, whatever was asked of it meanwhile.</summary>
    void Finish()
    {
        IsDisposed = true;
        GameHost.Current.Window.TargetFrameRate = bkTargetFrameRate_;
        OnFinishedMethod?.Invoke();
    }

    static void DrawPicture(Graphics g, Canvas canvas, Image image, Rect source, int time)
    {
        var window = GameHost.Current.Window;
        int width = canvas.GetWidth(), height = canvas.GetHeight();
        int centreX = (window.Width - width) / 2 + width / 2, centreY = (window.Height - height) / 2 + height / 2;
        if (source.Width == FullWidth && source.Height == FullHeight)
            DrawScreen(g, image, source, centreX, centreY, Math.Min((float)width / FullWidth, (float)height / FullHeight));
        else
            DrawLogo(g, image, source, centreX, centreY, width / 2, time);
    }

    /// <summary>A picture for the whole screen. Its edges reach to those of the screen.</summary>
    static void DrawScreen(Graphics g, Image image, Rect source, int centreX, int centreY, float scale)
    {
        int screenWidth = GameHost.Current.Window.Width, screenHeight = GameHost.Current.Window.Height;
        int w = (int)(FullWidth * scale), h = (int)(FullHeight * scale), x = centreX - w / 2, y = centreY - h / 2;
        int u = source.X, v = source.Y;
        if (y >= 1)
            g.DrawScaledImage(image, x, 0, w, y + 1, u, v, source.Width, 1);
        if (y + h < screenHeight)
            g.DrawScaledImage(image, x, y + h - 1, w, screenHeight - (y + h - 1), u, v + source.Height - 1, source.Width, 1);
        if (x >= 1)
            g.DrawScaledImage(image, 0, y, x, h, u, v, 1, source.Height);
        if (x + w < screenWidth)
            g.DrawScaledImage(image, x + w - 1, y, screenWidth - (x + w - 1), h, u + source.Width - 1, v, 1, source.Height);
        g.DrawScaledImage(image, x, y, w, h, u, v, source.Width, source.Height);
    }

    /// <summary>A smaller one fades in and out on its own colour.</summary>
    static void DrawLogo(Graphics g, Image image, Rect source, int centreX, int centreY, int width, int time)
    {
        int ground = image.GetARGBPixels(source.X, source.Y, 1, 1) is [var corner, ..] ? corner : Graphics.BLACK;
        g.FillRect(0, 0, GameHost.Current.Window.Width, GameHost.Current.Window.Height, ground);
        int alpha = time < FadeOut ? Graph.Easing(0, 255, FadeMillis, time - FadeIn, 0) : Graph.Easing(255, 0, FadeMillis, time - FadeOut, 0);
        int height = source.Height * width / source.Width;
        g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.DrawScaledImage(image, centreX - width / 2, centreY - height / 2, width, height, source.X, source.Y, source.Width, source.Height);
        g.PopRenderMode();
    }
}
