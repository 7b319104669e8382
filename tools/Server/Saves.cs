using System.Security.Cryptography;

namespace TownServer;

/// <summary>Saves on their way to another device. A code, which is typed there, opens them once.</summary>
sealed class Saves(Database db, Clock clock)
{
    const int CodeLife = 7 * Clock.Day;
    const int None = -1, Waiting = 0, Complete = 1;

    public void Open(Endpoints at)
    {
        at.Player("migration", Move, Endpoints.SaveBody);
    }

    /// <summary>Of letters and digits that nobody mistakes for one another.</summary>
    public static string NewCode() => RandomNumberGenerator.GetString("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 10);

    Reply Move(Request request)
    {
        db.Run("DELETE FROM moves WHERE until < $1", clock.Now);
        if (request.Text("mode") == "start")
            return Begin(request);

        string code = request.Text("pw").Trim().ToUpperInvariant();
        var found = db.First("SELECT state, until, user_id, saves FROM moves WHERE code = $1", code);
        if (request.Text("mode") == "read")
            return found?.Int("state") == Waiting ? Reply.Payload(found.Value.Bytes("saves")!)
                : throw new Refusal(ErrorCode.ERROR_PARAM_NG, request.Say("このコードは使えません。", "There are no saves for this code."));
        if (found is not { } move)
            return None;
        switch (request.Text("mode"))
        {
            case "complete":
                db.Run("UPDATE moves SET state = $2, saves = x'' WHERE code = $1", code, Complete);
                return Complete;
            case "cancel":
                // Only while nobody has taken the saves over: else the town would live twice.
                return db.Run("DELETE FROM moves WHERE code = $1 AND state = $2 AND user_id = $3", code, Waiting, request.Long("userid")) == 1 ? None : move.Int("state");
            case "state":
                return move.Int("state");
            case "check":
                return move.Int("state") == Waiting && move.Long("user_id") == request.Long("back_userid") ? move.Long("until") - CodeLife : None;
            default:
                throw Refusal.Wrong("mode");
        }
    }

    Reply Begin(Request request)
    {
        using var body = request.OpenBody();
        for (int i = 0; i < 2; i++)
            if (StreamUtil.Read(body, true) == null && i == 0)
                throw Refusal.Wrong("saves");
        string code = NewCode();
        db.Run("INSERT INTO moves (code, user_id, saves, state, until) VALUES ($1, $2, $3, $4, $5)", code, request.Long("userid"), request.Body, Waiting, clock.Now + CodeLife);
        return code;
    }
}
