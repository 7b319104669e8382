using Library.Tests.Sprite;
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class SplashTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();

    public void Dispose()
    {
        settings_.Dispose();
        host_.Dispose();
    }

    [Theory]
    [InlineData(Config.APPLITYPE_STEAM, -1, true)]
    [InlineData(Config.APPLITYPE_STEAM, 0, false)]
    [InlineData(Config.APPLITYPE_ANDROID, 1, false)]
    public void The_game_begins_when_the_splash_has_gone(int build, int setting, bool isShown)
    {
        (Config.APPLI_TYPE, Config.SPLASH) = (build, setting);
        host_.Window.TargetFrameRate = 30;
        int draws = 0;
        using var app = new DrawingApplication { DrawAction = () => draws++ };
        app.Run();
        Assert.Equal((isShown ? 0 : 1, isShown ? 60 : 30), (draws, host_.Window.TargetFrameRate));
        host_.Window.TargetFrameRate = 20;
        host_.Clock.UtcMilliseconds -= 5000; // a clock that was set back begins anew
        app.Run();
        host_.Clock.UtcMilliseconds += 2999;
        app.Run();
        Assert.Equal(isShown ? 0 : 3, draws);
        host_.Clock.UtcMilliseconds++;
        app.Run();
        app.Run();
        Assert.Equal((isShown ? 1 : 5, isShown ? 30 : 20), (draws, host_.Window.TargetFrameRate));
    }
}
