namespace TownServer;

/// <summary>What the server answers, by path.</summary>
sealed class Endpoints
{
    public const int SmallBody = 64 * 1024;
    public const int SaveBody = 16 * 1024 * 1024;

    public enum Access { Anybody, Player, Own }

    /// <param name="MostBytes">A longer body is not even read.</param>
    public sealed record Endpoint(Func<Request, Reply> Answer, Access Access, int MostBytes);

    readonly Dictionary<string, Endpoint> all_ = [];

    public Endpoint? Find(string path) => all_.GetValueOrDefault(path);

    public void Anybody(string path, Func<Request, Reply> answer, int mostBytes = SmallBody) => all_.Add(path, new(answer, Access.Anybody, mostBytes));

    /// <summary>For a player who has logged in.</summary>
    public void Player(string path, Func<Request, Reply> answer, int mostBytes = SmallBody) => all_.Add(path, new(answer, Access.Player, mostBytes));

    /// <summary>For a player who names their own friend id.</summary>
    public void Own(string path, Func<Request, Reply> answer, int mostBytes = SmallBody) => all_.Add(path, new(answer, Access.Own, mostBytes));
}
