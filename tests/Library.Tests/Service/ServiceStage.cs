using Support;
using VeltaLibrary;

namespace Library.Tests;

/// <summary>The service in front of a small server, which answers by the plain form of each request.</summary>
public sealed class ServiceStage : IDisposable
{
    public sealed class Service : VeltaBase
    {
        public int Saves;
        public int NewIdentities;

        public static void Use(VeltaBase? service) => instance_ = service;

        protected override void OnNewIdentity() => NewIdentities++;
        public override void Save() => Saves++;
        public override void SaveAll() => Saves++;
    }

    public const string Login = "OK\n231\n1700000000000\n77\n1234567\n5";

    readonly TestServer server_ = new();
    readonly ConfigScope settings_ = new();

    public ServiceStage()
    {
        Http.Reset();
        Config.HTTPS = false;
        Config.DEBUG = false;
        Config.PID = 100;
        Config.QUERY_KEY = [1, 2, 3];
        server_.Reply = request =>
        {
            string plain = Read(request);
            lock (Requests)
                Requests.Add(plain);
            return Answers.FirstOrDefault(answer => plain.StartsWith(answer.Key, StringComparison.Ordinal)) is { Key: not null } known
                ? known.Value
                : plain.StartsWith("login.php", StringComparison.Ordinal) ? Login : "OK\n1";
        };
        Start();
    }

    public TestHost Host { get; } = new();
    public Service Game { get; private set; } = null!;

    /// <summary>What came, such as "login.php?c=JP&amp;…".</summary>
    public List<string> Requests { get; } = [];

    /// <summary>Replies by the beginning of the request; null never comes.</summary>
    public Dictionary<string, string?> Answers { get; } = [];

    public string Names => string.Join(' ', Requests.Select(static request => request[..request.IndexOf('?')]));

    /// <summary>A new run of the program, with what the last one has saved.</summary>
    public void Start(byte[]? record = null)
    {
        Game = new();
        Service.Use(Game);
        Game.Init(231, server_.Url, server_.Url, record, VeltaBase.NETLEVEL_LOW);
    }

    public void Dispose()
    {
        Service.Use(null);
        VeltaBase.SetOfflineMode(false);
        ClockTime.Reset();
        Http.Reset();
        settings_.Dispose();
        server_.Dispose();
        Host.Dispose();
    }

    static string Read(string request)
    {
        string url = request.Split(' ')[1];
        return VeltaBase.DecodeUrl(url)[(url.LastIndexOf("/cgi/", StringComparison.Ordinal) + 5)..];
    }
}
