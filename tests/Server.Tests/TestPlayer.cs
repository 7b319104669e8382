/*
 * Sends requests to a running server as a single player would and hands back the raw reply as
 * bytes or text. LogIn comes first: it fills UserId, which Url puts into every later address, and
 * FriendId, which AskOwn and Publish add to what they send. All requests go through Send or
 * SendSplit and so through a single HttpObject, whose error code Refused reads after a failed
 * call. Rows and Ints build the binary bodies that such requests carry.
 */
using System.Text;

namespace Server.Tests;

/// <summary>A player as the server sees one: raw requests, made and read by the library's own code.</summary>
public sealed class TestPlayer(string host)
{
    /// <summary>
    /// Shared by all requests of this player, so that Refused can ask it about the call that has
    /// just failed.
    /// </summary>
    readonly HttpObject http_ = new(retryEnable: false);

    public string UserId { get; private set; } = "";
    public string FriendId { get; private set; } = "";

    public void LogIn()
    {
        string[] lines = Ask("login.php", ("c", "JP"), ("r", 0)).Split('\n');
        (UserId, FriendId) = (lines[2], lines[3]);
    }

    public string Ask(string path, params (string Key, object Value)[] query) => Encoding.UTF8.GetString(Send(path, null, query));

    /// <summary>As <see cref="Ask"/>, for requests that name who asks.</summary>
    public string AskOwn(string path, params (string Key, object Value)[] query) => Ask(path, [("friendid", FriendId), .. query]);

    /// <summary>
    /// The body goes into the address as well as into the request, so both have to get the same
    /// array.
    /// </summary>
    public byte[] Send(string path, byte[]? body, params (string Key, object Value)[] query) => http_.Connect(Url(path, body, query), body, check: true);

    public byte[][] SendSplit(string path, byte[]? body, params (string Key, object Value)[] query) => http_.Connect(Url(path, body, query), body, check: true, split: true);

    /// <summary>The code with which the server refuses.</summary>
    public int Refused(string path, byte[]? body, params (string Key, object Value)[] query)
    {
        // Assert.Throws wants exactly this exception type and fails if the server accepts the
        // request. The code must be read before this player sends anything else.
        Assert.Throws<VeltaException>(() => Send(path, body, query));
        return http_.GetErrorCode();
    }

    public string Url(string path, byte[]? body, params (string Key, object Value)[] query) =>
        VeltaBase.MakeUrl(null, MyConfig.APPLI_VERSION, UserId, host, path + string.Concat(query.Select(static part => VeltaBase.MakeQuery(part.Key, $"{part.Value}"))), body);

    /// <summary>Writes into the own public row.</summary>
    public void Publish(string cells) => SendSplit("gamedata.php", Rows((int.Parse(FriendId), cells)), ("mode", "set"));

    /// <summary>One section of a request for rows: each with its cells, as in "s0='Miru';v0=3".</summary>
    public static byte[] Rows(params (int FriendId, string Cells)[] rows)
    {
        // Layout: the number of rows, then for each row -1, the friend id, 0, the number of cells,
        // and each cell as a name and its value bytes.
        var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, rows.Length);
        foreach (var (friendId, cells) in rows)
        {
            string[] list = cells.Split(';');
            StreamUtil.WriteInt(os, -1);
            StreamUtil.WriteInt(os, friendId);
            StreamUtil.WriteInt(os, 0);
            StreamUtil.WriteInt(os, list.Length);
            foreach (string cell in list)
            {
                // Only the first '=' divides, so a value may hold more of them, but never a ';'.
                // In "s0='Miru';v0=3" the first value keeps its quotes. A cell without '=' sends
                // its name with null as the value.
                string[] pair = cell.Split('=', 2);
                StreamUtil.WriteString(os, pair[0]);
                StreamUtil.Write(os, pair.Length > 1 ? Encoding.UTF8.GetBytes(pair[1]) : null, true);
            }
        }
        return os.ToByteArray();
    }

    public static byte[] Ints(params int[] values)
    {
        // The numbers follow each other with no count before them, so a caller whose request needs
        // a count passes it as the first value.
        var os = new ByteArrayOutputStream();
        foreach (int value in values)
            StreamUtil.WriteInt(os, value);
        return os.ToByteArray();
    }
}
