using Support;
using VeltaLibrary;

namespace Library.Tests;

/// <summary>The service in front of a small server.</summary>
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

    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();

    public ServiceStage()
    {
        JThread.ResetForTests(); // a test before may have made this thread the UI's
        Http.Reset();
        Config.HTTPS = false;
        Config.DEBUG = false;
        Config.PID = 100;
        Config.QUERY_KEY = [1, 2, 3];
        Start();
    }

    public GameServer Server { get; } = new();
    public List<string> Requests => Server.Requests;
    public Dictionary<string, string?> Answers => Server.Answers;
    public Service Game { get; private set; } = null!;

    /// <summary>A new run of the program, with what the last one has saved.</summary>
    public void Start(byte[]? record = null)
    {
        Game = new();
        Service.Use(Game);
        Game.Init(231, Server.Url, Server.Url, record, VeltaBase.NETLEVEL_LOW);
    }

    public void Dispose()
    {
        Service.Use(null);
        VeltaBase.SetOfflineMode(false);
        settings_.Dispose();
        Server.Dispose();
        host_.Dispose();
    }
}
