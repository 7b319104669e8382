using VeltaLibrary;

namespace Support;

/// <summary>A game server that knows the login, and for the rest says what the test has told it to.</summary>
public sealed class GameServer : IDisposable
{
    public const string Login = "OK\n231\n1700000000000\n77\n1234567\n5";

    readonly TestServer server_ = new();

    public GameServer()
    {
        VeltaBase.SetOfflineMode(false);
        server_.Reply = Answer;
    }

    public string Url => server_.Url;

    /// <summary>What came, such as "login.php?c=JP&amp;…".</summary>
    public List<string> Requests { get; } = [];

    /// <summary>Replies by the beginning of the request; null never comes.</summary>
    public Dictionary<string, string?> Answers { get; } = [];

    /// <summary>The scripts that were asked.</summary>
    public string Names => string.Join(' ', Requests.Select(static request => request[..request.IndexOf('?')]));

    /// <summary>The last request as it came, with its body.</summary>
    public string LastRequest => server_.LastRequest;

    /// <summary>Those who come next have no server, and a clock of their own.</summary>
    public void Dispose()
    {
        ClockTime.Reset();
        Http.Reset();
        server_.Dispose();
    }

    string? Answer(string request)
    {
        string plain = Read(request);
        lock (Requests)
            Requests.Add(plain);
        foreach (var (start, answer) in Answers)
            if (plain.StartsWith(start, StringComparison.Ordinal))
                return answer;
        return plain.StartsWith("login.php", StringComparison.Ordinal) ? Login : "OK\n1";
    }

    static string Read(string request)
    {
        string url = request.Split(' ')[1];
        return VeltaBase.DecodeUrl(url)[(url.LastIndexOf("/cgi/", StringComparison.Ordinal) + 5)..];
    }
}
