namespace VeltaLibrary.Host;

/// <summary>A page that stands over the game.</summary>
public interface IWebView : IDisposable
{
    event Action<string>? Loaded;
    event Action<string>? Failed;

    /// <summary>What the page's scripts tell.</summary>
    event Action<string>? MessageReceived;

    /// <summary>The player has closed it.</summary>
    event Action? Closed;

    bool IsVisible { get; set; }
    void SetBounds(Rect bounds);
    void Load(string url);

    /// <summary>False when there is no page before this one.</summary>
    bool GoBack();
}
