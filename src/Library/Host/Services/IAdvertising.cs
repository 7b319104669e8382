namespace VeltaLibrary.Host;

/// <summary>A vendor of advertisements.</summary>
public interface IAdvertising
{
    IBannerAd? CreateBanner(int size, string unitId, int location);
    IFullScreenAd? LoadFullScreenAd(string unitId);
}

/// <summary>A strip at the edge of the screen. Disposed, it leaves.</summary>
public interface IBannerAd : IDisposable
{
    bool IsStarted { get; }
    bool IsLoaded { get; }

    /// <summary>In pixels of the device.</summary>
    int Height { get; }

    void Start();
}

/// <summary>An advertisement over the whole screen.</summary>
public interface IFullScreenAd : IDisposable
{
    /// <summary>0 while it loads, 1 loaded, 2 on screen, 3 closed, 10 failed. It leaves 0 sooner or later.</summary>
    int State { get; }

    void Show();
}
