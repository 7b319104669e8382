/*
 * Tests the work an application does alongside its frames: posting a form step by step, sending
 * kept requests on a thread of their own, and running posted work on the UI thread. App supplies
 * the required empty overrides and Service records what the sending code calls. The test thread is
 * bound as UI thread where needed, and WaitUntil then waits for a result. IApplication, VeltaBase
 * and JThread keep static state, which must be undone even when a test fails.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class ServerRequestTests : IDisposable
{
    sealed class App : IApplication
    {
        protected override void OnUpdate() { }
        protected override void OnDraw() { }
    }

    /// <summary>
    /// Reports one waiting request, counts each attempt to send and then fails it, so a test can
    /// see whether saving still follows a failure.
    /// </summary>
    sealed class Service : VeltaBase
    {
        public readonly ManualResetEventSlim Saved = new();
        public int Sent;

        /// <summary>
        /// instance_ is static, so whoever calls this must put the earlier instance back.
        /// </summary>
        public static void Use(VeltaBase service) => instance_ = service;

        public override int GetAsyncConnectNum() => 1;

        public override void ExecuteAsyncConnects()
        {
            Sent++;
            throw new IOException("the server is gone");
        }

        public override void SaveAll() { }
        public override void Save() => Saved.Set();
    }

    readonly TestHost host_ = new();
    readonly TestServer server_ = new();
    /// <summary>
    /// Created before the constructor body changes Config.HTTPS, because field initializers run
    /// first.
    /// </summary>
    readonly ConfigScope settings_ = new();
    readonly App app_ = new();

    public ServerRequestTests()
    {
        Config.HTTPS = false;
        IApplication.Init(app_);
    }

    public void Dispose()
    {
        IApplication.ResetForTests();
        settings_.Dispose();
        server_.Dispose();
        host_.Dispose();
    }

    /// <summary>
    /// DoProcOnSrv hands back an enumerator that does its work as it is advanced. It must be run to
    /// its end before the result is fetched.
    /// </summary>
    string? Post(params string[] values)
    {
        for (var steps = app_.DoProcOnSrv(server_.Url, values, 0.5f); steps.MoveNext();)
            Thread.Sleep(1);
        return IApplication.GetRetOfSrvProc();
    }

    [Fact]
    public void A_form_is_posted_and_its_reply_kept()
    {
        server_.Reply = _ => "done";
        // Values are sent as keyword1, keyword2 and so on in form encoding, so the space becomes
        // "+".
        Assert.Equal("done", Post("a b", "c"));
        Assert.EndsWith("keyword1=a+b&keyword2=c", server_.LastRequest);
        server_.Status = "500 Broken";
        Assert.Equal("", Post());
        // The status is put back so that the last case fails through silence alone. Both failures
        // give an empty string, and the log tells the timeout.
        server_.Status = "200 OK";
        server_.Reply = _ => null;
        Assert.Equal("", Post("x"));
        Assert.Contains("TimeOut", host_.Machine.LogLines);
    }

    [Fact]
    public void Kept_requests_are_sent_once_logged_in_and_the_rest_is_saved()
    {
        var service = new Service();
        var before = VeltaBase.GetInstance();
        Service.Use(service);
        // Nothing else in this test calls ExecuteUIMethods, so work meant for the UI thread
        // depends on this binding.
        JThread.BindUIThread(() => app_.ExecuteUIMethods());
        try
        {
            app_.StartAsyncConnectThread();
            // Without a login the call must send nothing. After it one attempt is made, and its
            // exception must not keep Save from being reached.
            Assert.Equal(0, service.Sent);
            service.login_ = true;
            app_.StartAsyncConnectThread();
            Assert.True(JThread.WaitUntil(() => service.Saved.IsSet, 30000));
            Assert.Equal(1, service.Sent);
        }
        finally
        {
            JThread.UnbindUIThread();
            Service.Use(before);
        }
    }

    [Fact]
    public void Posted_work_runs_on_the_UI_thread_when_its_time_has_come()
    {
        var ran = new List<int>();
        var handler = new Handler();
        JThread.BindUIThread(() => app_.ExecuteUIMethods());
        try
        {
            // Posted first but due last, so the expected order 1, 2, 3 shows that time decides,
            // and that work due at the same time keeps the order of posting.
            handler.PostAtTime(() => ran.Add(3), JSystem.CurrentTimeMillis() + 5000);
            handler.PostDelayed(() => ran.Add(1), 0);
            handler.PostDelayed(() => ran.Add(2), 0);
            Assert.True(JThread.WaitUntil(() => ran.Count == 2, 30000));
            // Moving the test clock makes the third task due without a real wait of five seconds;
            // 30000 is just the limit for giving up.
            host_.Clock.UtcMilliseconds += 5000;
            Assert.True(JThread.WaitUntil(() => ran.Count == 3, 30000));
            Assert.Equal([1, 2, 3], ran);
        }
        finally
        {
            JThread.UnbindUIThread();
        }
    }
}
