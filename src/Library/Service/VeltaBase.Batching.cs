using System.Globalization;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>
/// Shortens the start: what the last start asked the game server is asked in one request, and each answer waits for its question. For the time
/// in which the thread that starts the game is the only one that sends.
/// </summary>
public abstract partial class VeltaBase
{
    const string BatchKey = "BATCH_CONNECTION";

    /// <summary>A request that is remembered although this start did not make it.</summary>
    const int KeepRequest = 1;

    const int MostLogged = 100;

    /// <summary>What is worth remembering: a regular expression, perhaps with a flag and a tab before it.</summary>
    static readonly string[] batchPatterns_ =
    [
        @"login\.php\?userid=[0-9]+", @"counter\.php\?values=boot\+1&", @"appli\.php\?mode=update", @"regist_friend\.php", @"friend_get\.php",
        @"arena_log\.php\?mode=list", @"gamedata\.php\?mode=get", "1\t" + @"lineup\.php\?mode=list", @"friend_random\.php",
    ];

    /// <summary>Null until the first connection: expressions take their time at the start.</summary>
    List<(int Flag, Regex Pattern)>? connectBatchingCgiList_;
    List<ConnectCommand> connectBatching_ = [];
    List<ConnectCommand> connectBatchingNew_ = [];
    volatile bool isStartConnectBatching_;

    /// <summary>For developers: every request of this start, and whether it is remembered.</summary>
    readonly List<string> connectBatchingCgi_ = [];

    /// <summary>A request as it was sent, and the answer that waits for the next one like it.</summary>
    sealed class ConnectCommand(string url, string decodeUrl, byte[]? send)
    {
        public readonly string url_ = url;
        public readonly string decodeUrl_ = decodeUrl;
        public readonly byte[]? send_ = send;
        public byte[]? result_;

        public bool Equals(string url, byte[]? send) =>
            url_ == url && (send == null ? send_ == null : send_ != null && send_.AsSpan().SequenceEqual(send));
    }

    /// <summary>From here on answers may be there already, and requests are remembered.</summary>
    /// <param name="extCgiList">Further requests worth remembering.</param>
    public void StartConnectBatching(string[]? extCgiList)
    {
        if (OfflineMode)
            return;
        connectBatchingCgiList_ = [.. batchPatterns_.Concat(extCgiList ?? []).Select(ReadPattern)];
        (connectBatching_, connectBatchingNew_) = (ReadBatch(), []);
        if (connectBatching_.Count > 0)
        {
            long start = Environment.TickCount64;
            byte[][] replies = CgiBatch(WriteBatch(connectBatching_, withPlainForms: false)) ?? [];
            for (int i = 0; i < replies.Length; i++)
                connectBatching_[i].result_ = replies[i];
            if (Config.PRINT)
                Log.Info($"通信バッチの実行結果({Environment.TickCount64 - start}ms){string.Concat(connectBatching_.Take(replies.Length).Select(Describe))}");
        }
        isStartConnectBatching_ = true;
    }

    /// <summary>Sends many requests as one; a part of the answer for each.</summary>
    public byte[][]? CgiBatch(byte[] post) => OfflineMode ? null : HttpConnect(MakeUrl("batch.php", post), post, true, true);

    /// <summary>Stores the requests of this start, so that the next one can ask them all at once.</summary>
    public void EndConnectBatching()
    {
        if (!isStartConnectBatching_)
            return;
        isStartConnectBatching_ = false;
        foreach (var (flag, pattern) in connectBatchingCgiList_ ?? [])
            if ((flag & KeepRequest) != 0 && !connectBatchingNew_.Exists(command => pattern.IsMatch(command.decodeUrl_)))
                connectBatchingNew_.AddRange(connectBatching_.FindAll(command => pattern.IsMatch(command.decodeUrl_)));
        if (connectBatchingCgi_.Count > 0)
            Log.Info($"バッチ記録\t接続先\n{string.Join('\n', connectBatchingCgi_)}");
        connectBatchingCgi_.Clear();
        string stored = Base64.Encode(WriteBatch(connectBatchingNew_, withPlainForms: true));
        UiThread.Run(() =>
        {
            PlayerPrefs.SetString(BatchKey, stored);
            PlayerPrefs.Save();
        });
    }

    /// <summary>The answer that waits for this request; null when it has to be sent. A refusal is no answer: the server is asked again.</summary>
    byte[][]? RegistConnectBatching(string url, byte[]? send, bool check, bool split)
    {
        if (OfflineMode || !isStartConnectBatching_ || !url.Contains(".php", StringComparison.Ordinal))
            return null;
        var known = connectBatching_.Find(command => command.result_ != null && command.Equals(url, send));
        byte[]? reply = known?.result_;
        if (known != null)
            known.result_ = null;
        if (!connectBatchingNew_.Exists(command => command.Equals(url, send)) && DecodeUrl(url) is var plain)
        {
            bool isRemembered = connectBatchingCgiList_?.Exists(entry => entry.Pattern.IsMatch(plain)) == true;
            if (isRemembered)
                connectBatchingNew_.Add(new(url, plain, send));
            if (Config.PRINT)
                connectBatchingCgi_.Add($"{(isRemembered ? '○' : '×')}\t{HttpObject.Mask(plain)}");
        }
        return reply == null || check && !HttpObject.IsGood(reply) ? null : HttpObject.ReadBlocks(reply, check, split);
    }

    /// <summary>An answer in the log. It may hold the ids of the player, so only a refusal is quoted.</summary>
    static string Describe(ConnectCommand command, int index)
    {
        byte[] reply = command.result_!;
        string text = HttpObject.IsGood(reply) ? "OK" : StringUtil.DecodeUtf8(reply).Replace("\n", "\\n", StringComparison.Ordinal);
        return string.Create(CultureInfo.InvariantCulture, $"\n#{index + 1} {HttpObject.Mask(command.decodeUrl_)}\n\t[{reply.Length,3} bytes] {(text.Length > MostLogged ? text[..MostLogged] + "..." : text)}");
    }

    static (int Flag, Regex Pattern) ReadPattern(string text)
    {
        int tab = text.IndexOf('\t');
        return (tab < 0 ? 0 : int.Parse(text.AsSpan(0, tab), CultureInfo.InvariantCulture), new Regex($@"\b{text[(tab + 1)..]}\b"));
    }

    static byte[] WriteBatch(List<ConnectCommand> commands, bool withPlainForms)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, commands.Count);
        foreach (var command in commands)
        {
            StreamUtil.WriteString(os, command.url_);
            if (withPlainForms)
                StreamUtil.WriteString(os, command.decodeUrl_);
            StreamUtil.Write(os, command.send_, true);
        }
        return os.ToByteArray();
    }

    /// <summary>A damaged list is an empty one.</summary>
    static List<ConnectCommand> ReadBatch()
    {
        try
        {
            string stored = UiThread.Run(static () => PlayerPrefs.GetString(BatchKey));
            if (stored.Length == 0)
                return [];
            using var stream = new ByteArrayInputStream(Base64.Decode(stored) ?? []);
            var commands = new List<ConnectCommand>();
            for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
                commands.Add(new(StreamUtil.ReadString(stream) ?? "", StreamUtil.ReadString(stream) ?? "", StreamUtil.Read(stream, true)));
            return commands;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the requests of the last start are lost: " + e.Message);
            return [];
        }
    }
}
