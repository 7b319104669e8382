/*
 * Checks which addresses Canvas.OpenBrowser and JumpReview hand to the machine, and in what form.
 * Config is static, so a ConfigScope surrounds the tests' changes to it.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class BrowserTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();

    public BrowserTests()
    {
        IApplication.ResetForTests();
        // This number returns in the expected addresses, as gm100 and as gid=100.
        Config.PID = 100;
    }

    public void Dispose()
    {
        settings_.Dispose();
        host_.Dispose();
    }

    /// <summary>
    /// The language goes before the fragment and joins an existing query with "&amp;". A market
    /// address is rebuilt on the configured store page with its referrer replaced, and an id with a
    /// space is refused.
    /// </summary>
    [Theory]
    [InlineData("https://a.example/p#top", "https://a.example/p?_lh=ja-JP#top")]
    [InlineData("https://a.example/p?q=1", "https://a.example/p?q=1&_lh=ja-JP")]
    [InlineData("market://details?id=com.maker_1.town&referrer=x", "https://store.example/details?id=com.maker_1.town&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_campaign%3Dgm100")]
    [InlineData("market://details?id=a b", null)]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("mailto:a@b.example", null)]
    [InlineData("", null)]
    public void Only_web_pages_open_and_they_hear_the_language(string url, string? page)
    {
        Config.PAGE_STORE_DETAILS = "https://store.example/details";
        Assert.Equal(page != null, Canvas.OpenBrowser(url));
        // A refused address must also leave the machine's list empty.
        Assert.Equal(page == null ? [] : [page], host_.Machine.OpenedUrls);
    }

    [Fact]
    public void A_review_needs_a_page_for_it()
    {
        // Without a portal host there is no page to open.
        Assert.False(Canvas.JumpReview());
        Config.HOST_APP_PORTAL = "https://apps.example/";
        Assert.True(Canvas.JumpReview());
        Assert.StartsWith("https://apps.example/?gid=100&lh=ja&action=write-review", Assert.Single(host_.Machine.OpenedUrls));
    }
}
