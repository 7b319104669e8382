namespace VeltaLibrary.Host;

/// <summary>Everything the game asks of the machine it runs on. One implementation opens a window, another draws nothing.</summary>
public interface IGameHost
{
    IGraphicsDevice Graphics { get; }
    IImageCodec Images { get; }
    IFontSource Fonts { get; }
    IAudioDevice Audio { get; }
    IInputDevice Input { get; }
    IWindow Window { get; }
    IHostClock Clock { get; }
    ISettingsStore Settings { get; }
    IMachine Machine { get; }
}

/// <summary>The host in use. Set once by the program's entry point, or by a test.</summary>
public static class GameHost
{
    static IGameHost? current_;

    public static IGameHost Current
    {
        get => current_ ?? throw new InvalidOperationException("No host: set GameHost.Current before the application is created.");
        set => current_ = value;
    }

    public static bool IsRunning => current_ != null;
}
