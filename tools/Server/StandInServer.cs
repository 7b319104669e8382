using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Data.Sqlite;

namespace TownServer;

/// <summary>
/// Listens on this machine and answers what the game asks of its servers: all of them at one address.
/// A request is read, waits for its turn, and then works alone in a transaction of its own.
/// </summary>
public sealed class StandInServer : IAsyncDisposable
{
    static readonly string gameFolder_ = $"/android/gm{MyConfig.PID}/cgi/";

    readonly WebApplication app_;
    readonly Database db_;
    readonly Endpoints endpoints_ = new();
    readonly Neighbours neighbours_;
    readonly Lock turn_ = new();

    public StandInServer(ServerOptions options)
    {
        Clock = new Clock(options.StartTime);
        db_ = new Database(options.DataFolder);
        db_.Run("INSERT OR IGNORE INTO settings (name, value) VALUES ('began', $1)", Clock.Now);
        Clock.Began = db_.Number("SELECT value FROM settings WHERE name = 'began'");
        var people = new People(db_);
        var mails = new Mails(db_, Clock, people);
        neighbours_ = db_.Alone(() => new Neighbours(db_, Clock, options.Alone));
        new Accounts(db_, Clock, mails).Open(endpoints_);
        new Friends(db_, Clock, people).Open(endpoints_);
        mails.Open(endpoints_);
        new Rankings(db_, Clock, people, neighbours_).Open(endpoints_);
        new Battles(db_, Clock, people, neighbours_).Open(endpoints_);
        new Events(db_, Clock, people, neighbours_).Open(endpoints_);
        new Rows(db_, neighbours_).Open(endpoints_);
        new Saves(db_, Clock).Open(endpoints_);
        new Support(db_).Open(endpoints_);
        new AccountLinks(db_, Clock).Open(endpoints_);
        new News(() => Address).Open(endpoints_);
        Pages.Open(endpoints_);

        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(System.Net.IPAddress.Loopback, options.Port);
            kestrel.AddServerHeader = false;
        });
        app_ = builder.Build();
        app_.Run(AnswerAsync);
    }

    public Clock Clock { get; }

    /// <summary>Where it listens, once it has started.</summary>
    public string Address => app_.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();

    public Task StartAsync() => app_.StartAsync();
    public Task WaitAsync() => app_.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await app_.DisposeAsync();
        db_.Dispose();
    }

    async Task AnswerAsync(HttpContext http)
    {
        // A web page in the player's browser could call this server, too. Browsers then send another host or an Origin: both are refused.
        if (http.Request.Host.Host is not ("127.0.0.1" or "localhost") || http.Request.Headers.ContainsKey("Origin"))
        {
            http.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        string path = http.Request.Path.Value ?? "";
        path = (path.StartsWith(gameFolder_, StringComparison.Ordinal) ? path[gameFolder_.Length..] : path.TrimStart('/')).Replace(".php", "", StringComparison.Ordinal);
        if (endpoints_.Find(path) is not { } endpoint)
        {
            http.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        byte[]? body = HttpMethods.IsPost(http.Request.Method) ? await ReadBodyAsync(http, endpoint.MostBytes) : null;
        var reply = body?.Length > endpoint.MostBytes ? Reply.Refused(ErrorCode.ERROR_PARAM_NG, "too long") : Answer(path, endpoint, http.Request.QueryString.Value ?? "", body);
        http.Response.ContentType = reply.Type;
        http.Response.ContentLength = reply.Bytes.Length;
        await http.Response.Body.WriteAsync(reply.Bytes, http.RequestAborted);
    }

    /// <summary>The body, or a little more than <paramref name="most"/> bytes of one that is too long.</summary>
    static async Task<byte[]> ReadBodyAsync(HttpContext http, int most)
    {
        using var body = new MemoryStream();
        byte[] piece = new byte[16 * 1024];
        for (int count; body.Length <= most && (count = await http.Request.Body.ReadAsync(piece, http.RequestAborted)) > 0;)
            body.Write(piece, 0, count);
        return body.ToArray();
    }

    Reply Answer(string path, Endpoints.Endpoint endpoint, string query, byte[]? body)
    {
        try
        {
            var request = new Request(query.TrimStart('?'), body);
            lock (turn_)
                return db_.Alone(() =>
                {
                    neighbours_.Live();
                    if (endpoint.Access != Endpoints.Access.Anybody)
                        CheckPlayer(request, endpoint.Access);
                    return endpoint.Answer(request);
                });
        }
        catch (Refusal e)
        {
            return Reply.Refused(e.Code, e.Message);
        }
        catch (Exception e) when (e is EOFException or InvalidDataException or OverflowException or FormatException)
        {
            return Reply.Refused(ErrorCode.ERROR_PARAM_NG, "damaged");
        }
        catch (Exception e)
        {
            // The path only: query and body hold what belongs to a player.
            Console.Error.WriteLine($"{path}: {e}");
            return Reply.Refused(e is SqliteException ? ErrorCode.ERROR_DB_QUERY : ErrorCode.ERROR_NG, "error");
        }
    }

    void CheckPlayer(Request request, Endpoints.Access access)
    {
        if (!request.IsScrambled)
            throw Refusal.Missing("_1");
        request.Player = (int)db_.Number("SELECT friend_id FROM users WHERE user_id = $1", request.Long("userid", least: 1));
        if (request.Player == 0)
            throw Refusal.Wrong("userid");
        if (access == Endpoints.Access.Own && request.Int("friendid") != request.Player)
            throw Refusal.Wrong("friendid");
    }
}
