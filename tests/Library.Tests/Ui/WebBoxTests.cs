/*
 * Checks web pages opened in the browser and in a view over the game. Without flags a WebBox hands
 * the address to the machine, while with Zevo it works on the view that DeviceServices.NewWebView
 * supplies, here the View below. A test raises that view's events to play a page that loads,
 * fails, sends messages or closes. The factory is static, so Dispose resets it.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class WebBoxTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();
    readonly View view_ = new();

    public WebBoxTests()
    {
        IApplication.ResetForTests();
        DeviceServices.NewWebView = () => view_;
    }

    public void Dispose()
    {
        DeviceServices.Reset();
        settings_.Dispose();
        host_.Dispose();
    }

    [Theory]
    [InlineData("http://a.example/?back=http://b.example/", "https://a.example/?back=https://b.example/")]
    [InlineData("https://a.example/", "https://a.example/")]
    [InlineData("http://127.0.0.1:5410/", "http://127.0.0.1:5410/")]
    public void A_page_opens_in_the_browser(string url, string opened)
    {
        using var box = new WebBox(null, WebBoxFlags.None);
        Assert.True(box.LoadUrl(url));
        Assert.StartsWith(opened, Assert.Single(host_.Machine.OpenedUrls));
        // In the browser the page counts as loaded at once, without any event.
        Assert.Equal((WebBox.LoadingStates.Success, true), (box.LoadingState, box.Visible));
        box.Back();
        Assert.True(box.IsDispose);
    }

    [Fact]
    public void Only_web_pages_open() => Assert.False(new WebBox(null, WebBoxFlags.None).LoadUrl("file:///etc/passwd"));

    [Fact]
    public void A_page_over_the_game_tells_how_it_fares()
    {
        int closed = 0;
        var told = new List<string>();
        // The three callbacks share one list, so it shows what was told, in which order and what
        // was held back.
        var box = new WebBox(() => closed++, WebBoxFlags.Zevo) { OnLoadSuccess = told.Add, OnLoadFailure = told.Add, OnMessage = told.Add, InvisibleLoading = true };
        box.LoadUrl("https://a.example/");
        Assert.False(box.Visible);
        view_.Load(true, "a");
        // A failure after the success is not passed on, which is why "late" is missing below.
        view_.Load(false, "late");
        Assert.True(box.Visible);
        // JUMP with an address opens the browser and is kept from OnMessage; without one it is an
        // ordinary message.
        view_.Tell("JUMP@https://b.example/");
        view_.Tell("JUMP");
        Assert.Equal(["a", "JUMP"], told);
        Assert.StartsWith("https://b.example/", Assert.Single(host_.Machine.OpenedUrls));

        // With two pages GoBack counts down to 1 and returns true, so the box stays open.
        view_.Pages = 2;
        box.Back();
        Assert.False(box.IsDispose);
        view_.Close();
        box.Dispose();
        // Closing by the view and then disposing must still run the callback and the view's
        // disposal just once.
        Assert.Equal((1, 1, true), (closed, view_.Disposals, box.IsDispose));
    }

    sealed class View : IWebView
    {
        public int Pages = 1, Disposals;

        public event Action<string>? Loaded, Failed, MessageReceived;
        public event Action? Closed;
        public bool IsVisible { get; set; }
        public void SetBounds(Rect bounds) { }
        public void Load(string url) { }
        public bool GoBack() => --Pages > 0;
        public void Dispose() => Disposals++;
        public void Load(bool succeeds, string url) => (succeeds ? Loaded : Failed)?.Invoke(url);
        public void Tell(string message) => MessageReceived?.Invoke(message);
        public void Close() => Closed?.Invoke();
    }
}
