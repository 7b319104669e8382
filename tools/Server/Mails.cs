using System.Text.RegularExpressions;

namespace TownServer;

/// <summary>Keeps letters until the game of their receiver has stored them.</summary>
sealed partial class Mails(Database db, Clock clock, People people)
{
    const int MostWaiting = 100;
    const int MostLines = 3;
    const int SecondsBetween = 60;
    const int NoItem = -1;

    /// <summary>Tickets for another choice of job.</summary>
    public const int Present = 9;

    /// <summary>The number in a letter that says: the text itself is enclosed, its subject first.</summary>
    const string OwnText = "0";

    public void Open(Endpoints at)
    {
        at.Own("message/get_new_message_count", request => db.Number("SELECT count(*) FROM mails WHERE receiver = $1 AND done = 0", request.Player));
        at.Own("message/get_both_message", List);
        at.Player("message/done_message", request => Done(request, Message.MESSAGE_TYPE_USER));
        at.Player("message/done_system_message", request => Done(request, Message.MESSAGE_TYPE_SYSTEM));
        at.Player("message/send_message", Send);
    }

    /// <summary>Welcomes a new player with a present.</summary>
    public void Greet(int receiver) =>
        db.Run("INSERT INTO mails (type, sender, receiver, comment, arguments, item, amount, text, date) VALUES ($1, 0, $2, $3, '', $4, 3, '', $5)",
            Message.MESSAGE_TYPE_SYSTEM, receiver, OwnText, Present, clock.Now);

    /// <summary>In the language of who fetches it: the player may have chosen another one since the first login.</summary>
    static string Welcome(Request request) => request.Say(
        "ようこそ!&となり町のみなさんと、<br>どうぞなかよく。<br>ささやかな贈り物です。",
        "Welcome!&May you and the towns next door become good friends.<br>Here is a little something.");

    Reply List(Request request)
    {
        var rows = db.Rows("""
            SELECT m.type, m.sequence, m.sender, m.comment, m.arguments, m.item, m.amount, m.text, m.date, r.s0 AS town, u.name
            FROM mails m LEFT JOIN users u ON u.friend_id = m.sender LEFT JOIN rows r ON r.friend_id = m.sender AND r.number = 0
            WHERE m.receiver = $1 AND m.done = 0 ORDER BY m.sequence
            """, request.Player);
        // The third field is the sender's user id, which opens an account: it stays here.
        return Reply.Records(rows.Select(m =>
            $"{m.Int("type")}|{m.Long("sequence")}|0|{m.Int("sender")}|{m.Text("comment")}|{m.Text("arguments")}|{m.Int("item")}|{m.Int("amount")}|"
                + $"{TextOf(m.Text("comment"), m.Text("text"))}|{m.Long("date")}|{WireText.Plain(m.Text("town"))}|{WireText.Plain(m.Text("name"))}"));

        string TextOf(string comment, string text) => comment == OwnText && text == "" ? Welcome(request) : text;
    }

    Reply Done(Request request, int type)
    {
        foreach (int sequence in request.Ints("is", MostWaiting))
            db.Run("UPDATE mails SET done = 1 WHERE sequence = $1 AND receiver = $2 AND type = $3", sequence, request.Player, type);
        return Reply.Done;
    }

    /// <summary>Up to three ready-made lines, by their numbers, for a friend.</summary>
    Reply Send(Request request)
    {
        int receiver = request.Int("tfr");
        string lines = request.Text("cmi"), arguments = request.Text("arv", "");
        if (people.Find(request.Player, receiver)?.State != Friend.STATE_FRIEND)
            throw new Refusal(ErrorCode.ERROR_FRIEND_CONNECTION, request.Say("フレンドにだけ送れます。", "Only friends can get your mails."));
        if (!Numbers().IsMatch(lines) || lines.Split('&').Length > MostLines || !Numbers().IsMatch(arguments) && arguments != "")
            throw Refusal.Wrong("cmi");

        var last = db.First("SELECT comment, arguments FROM mails WHERE sender = $1 AND receiver = $2 AND date > $3 ORDER BY sequence DESC", request.Player, receiver, clock.Now - SecondsBetween);
        if (last is { } sent)
            return sent.Text("comment") == lines && sent.Text("arguments") == arguments
                ? Reply.Done // the same again: its answer was lost
                : throw new Refusal(ErrorCode.ERROR_PARAM_NG, request.Say("すこし待ってから送ってください。", "Please wait a moment before you write again."));
        if (db.Number("SELECT count(*) FROM mails WHERE receiver = $1 AND done = 0", receiver) >= MostWaiting)
            throw new Refusal(ErrorCode.ERROR_PARAM_NG, request.Say("相手のメールボックスがいっぱいです。", "This mailbox is full."));
        db.Run("INSERT INTO mails (type, sender, receiver, comment, arguments, item, amount, text, date) VALUES ($1, $2, $3, $4, $5, $6, 0, '', $7)",
            Message.MESSAGE_TYPE_USER, request.Player, receiver, lines, arguments, NoItem, clock.Now);
        return Reply.Done;
    }

    [GeneratedRegex("^[0-9]{1,5}(&[0-9]{1,5})*$")]
    private static partial Regex Numbers();
}
