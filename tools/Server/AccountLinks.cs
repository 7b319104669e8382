namespace TownServer;

/// <summary>
/// Accounts that join several devices. A device names itself by a key of its own; its player opens the login page and gets an account's code, or
/// types the one that another device has shown.
/// </summary>
sealed class AccountLinks(Database db, Clock clock)
{
    public void Open(Endpoints at)
    {
        at.Anybody("ncmb/getUsrObjId", request => Reply.Bare(AccountOf(request.Field("keyword1")) ?? ""));
        // The pages look up the device: nothing in their addresses has to be read again.
        at.Anybody("ncmb/getEncKeyOpenSSL", static _ => Reply.Bare(Saves.NewCode()));
        at.Anybody("ncmb/html/login.html", Login);
        at.Anybody("web/mypage", ShowAccount);
        at.Anybody("web/friend_find", static request => Say(request, "フレンドをさがす", "Finding friends",
            "フレンドはゲームの中でさがせます。", "Look for friends inside the game."));
        at.Player("web/external_veltagame/veltagame_migration", Move);
    }

    string? AccountOf(string device) => db.First("SELECT account FROM links WHERE device = $1", device)?.Text("account");

    Reply Login(Request request)
    {
        string device = request.Text("keyword2");
        if (request.Find("account") is not { } typed)
            return Ask(request, device, "");
        string account = typed.Trim().ToUpperInvariant();
        if (account.Length == 0)
            account = AccountOf(device) ?? Saves.NewCode();
        else if (!db.Exists("SELECT account FROM links WHERE account = $1", account))
            return Ask(request, device, request.Say("このコードのアカウントはありません。", "There is no account with this code."));
        db.Run("INSERT INTO links (device, account) VALUES ($1, $2) ON CONFLICT DO UPDATE SET account = excluded.account", device, account);
        return ShowAccount(request);
    }

    static Reply Ask(Request request, string device, string notice) => Say(request, "ログイン", "Log in",
        $"{notice} 他の端末のアカウントコードを入力してください。はじめての方は空のままでどうぞ。", $"{notice} Type the account code of your other device, or leave it empty for a new account.",
        $"""<form><input type="hidden" name="keyword2" value="{System.Net.WebUtility.HtmlEncode(device)}"><input type="hidden" name="_lh" value="{(request.IsJapanese ? "ja" : "en")}"><input name="account" maxlength="10" autofocus> <button>OK</button></form>""");

    Reply ShowAccount(Request request) => AccountOf(request.Text("keyword2")) is not { } account
        ? Say(request, "アカウント", "Account", "この端末はまだつながっていません。", "This device has no account yet.")
        : Say(request, "アカウント", "Account", $"アカウントコードは {account} です。他の端末ではこのコードを入力してください。ゲームにもどれます。",
            $"Your account code is {account}. Type it on your other devices. You can go back to the game now.");

    static Reply Say(Request request, string titleJa, string titleEn, string ja, string en, string form = "") =>
        Pages.Page(request.Say("ja", "en"), request.Say(titleJa, titleEn), request.Say(ja, en) + form);

    /// <summary>The code of saves on the move waits for the same player's other device.</summary>
    Reply Move(Request request)
    {
        string account = Encoding.UTF8.GetString(request.Body);
        if (!db.Exists("SELECT account FROM links WHERE account = $1", account))
            throw Refusal.Wrong("account");
        if (request.Text("mode") == "start")
        {
            db.Run("INSERT OR REPLACE INTO account_moves (account, user_id, code, time) VALUES ($1, $2, $3, $4)", account, request.Long("userid"), request.Text("pw"), clock.Now);
            return Reply.Done;
        }
        return db.First("SELECT user_id, code, time FROM account_moves WHERE account = $1", account) is { } move ? $"{move.Long("user_id")},{move.Text("code")},{move.Long("time")}" : -99;
    }
}
