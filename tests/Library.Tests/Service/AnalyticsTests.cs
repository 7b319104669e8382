/*
 * Checks that analytics hits reach a collector in order and outlive failures. The constructor
 * points the configuration at a local server whose reply handler notes each request in hits_, and
 * the tests switch that server between success and failure. One test calls the sender directly;
 * the other goes through the tracker, which sends in the background, so it waits before it looks
 * at the stored queue. Dispose resets static state that the next test would otherwise inherit.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

/// <summary>Nothing is reported unless the build names a collector.</summary>
public sealed class AnalyticsTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();
    readonly TestServer collector_ = new();
    readonly Application app_ = new();
    readonly List<string> hits_ = [];

    public AnalyticsTests()
    {
        IApplication.Init(app_);
        Http.Reset();
        Config.HTTPS = false;
        Config.ANALYTICS_COLLECTOR = collector_.Url + "collect?";
        collector_.Reply = request =>
        {
            // The second word of the request line is the path with its query.
            hits_.Add(request.Split(' ')[1]);
            return "";
        };
    }

    public void Dispose()
    {
        AnalyticsTracker.ResetForTests();
        IApplication.ResetForTests();
        JThread.ResetForTests();
        Http.Reset();
        collector_.Dispose();
        settings_.Dispose();
        host_.Dispose();
    }

    [Fact]
    public void A_referrer_waits_until_it_has_arrived()
    {
        collector_.Status = "500 Broken";
        AnalyticsSender.Report("a/b");
        Assert.False(AnalyticsSender.RetrySendInstallReferrer());
        collector_.Status = "200 OK";
        Assert.True(AnalyticsSender.RetrySendInstallReferrer());
        Assert.True(AnalyticsSender.RetrySendInstallReferrer());
        // Three hits for four calls: the report and the first retry meet the 500, the second retry
        // arrives, and the last has nothing left to send.
        Assert.Equal(3, hits_.Count);
        Assert.StartsWith("/collect?&v=1&tid=&cid=", hits_[2]);
        Assert.Contains("&t=pageview&dl=&an=&dp=%2F%2Freferrer%2Fa%2Fb&z=", hits_[2]);
        // The text up to cid= takes 23 characters, so 60 include 37 characters of what follows it.
        Assert.NotEqual(hits_[1][..60], hits_[2][..60]); // everybody is a stranger each time

        Config.ANALYTICS_COLLECTOR = "";
        AnalyticsSender.OnReceiveReferrer("c");
        Assert.Equal("", AnalyticsSender.LoadInstallReferrer());
    }

    [Fact]
    public void Hits_of_earlier_runs_are_sent_in_their_order()
    {
        // After the leading 1, each line holds an address and two numbers parted by tabs. The
        // foreign address is dropped unsent, a leaves the queue once delivered, b fails and its
        // first number goes from 2 to 3, and c stays as it was because the failure ends the round.
        string stored = $"1{Config.ANALYTICS_COLLECTOR}a\t0\t5\nhttp://elsewhere.example/\t0\t5\n{Config.ANALYTICS_COLLECTOR}b\t2\t6\n{Config.ANALYTICS_COLLECTOR}c\t0\t7";
        PlayerPrefs.SetString(AnalyticsTracker.ANALYTICS_KEY, stored);
        collector_.Reply = request =>
        {
            hits_.Add(request.Split(' ')[1].Split('&')[0]);
            collector_.Status = hits_.Count == 2 ? "500 Broken" : "200 OK";
            return "";
        };
        AnalyticsTracker.Setup();
        WaitForSender();
        Assert.Equal(["/collect?a", "/collect?b"], hits_);
        Assert.Equal($"1{Config.ANALYTICS_COLLECTOR}b\t3\t6\n{Config.ANALYTICS_COLLECTOR}c\t0\t7", PlayerPrefs.GetString(AnalyticsTracker.ANALYTICS_KEY));

        AnalyticsTracker.DispatchPageView();
        WaitForSender();
        Assert.Equal("1", PlayerPrefs.GetString(AnalyticsTracker.ANALYTICS_KEY));
    }

    void WaitForSender() => Assert.True(app_.Wait(() => !AnalyticsTracker.IsSending, 1, 30_000));

    sealed class Application : IApplication
    {
        public Application() => ((IApplicationRoot)this).Awake();
        protected override void OnUpdate() { }
        protected override void OnDraw() { }
    }
}
