namespace Town;

// Mails of friends and of the system.
public partial class GameNetwork
{
    const int NoItem = -1;

    public int GetNewMessageCount() => Try(0, () => Ask("message/get_new_message_count.php" + Own) is { Length: > 0 } count ? Number(count) : 0);

    /// <summary>All mails that wait. They wait on until they are reported as done.</summary>
    public List<Message> GetBothMessage() => Try([], () => Records(Ask("message/get_both_message.php" + Own)).Select(static record => new Message(record)).ToList());

    /// <summary>Tells that friends' mails are stored here.</summary>
    public bool DoneMessageData(IReadOnlyCollection<int> id_list) => TellDone("message/done_message.php", id_list);

    /// <inheritdoc cref="DoneMessageData"/>
    public bool DoneSystemMessageData(IReadOnlyCollection<int> id_list) => TellDone("message/done_system_message.php", id_list);

    /// <param name="comment_id">Rows of the mails' words, joined by "&amp;".</param>
    /// <param name="arg_value">What fills the gaps in them.</param>
    public bool SendMessageData(string to_friendid, string comment_id, string arg_value) => Try(false, () => Ask("message/send_message.php"
        + VeltaBase.MakeQuery("tfr", to_friendid) + VeltaBase.MakeQuery("cmi", comment_id) + VeltaBase.MakeQuery("arv", arg_value)
        + Query("it", NoItem) + Query("itv", 0)).Length > 0);

    bool TellDone(string cgi, IReadOnlyCollection<int> ids) =>
        ids.Count > 0 && Try(false, () => Ask(cgi + VeltaBase.MakeQuery("is", string.Join(',', ids))).Length > 0);
}
