using System.Net.Http;
using System.Text;

namespace VeltaLibrary;

/// <summary>One connection to the servers: sends a request on the calling thread, reads the reply, and keeps what went wrong.</summary>
public class HttpObject(bool retryEnable)
{
    const int RetryPause = 500;

    /// <summary>"OK" or "NG" and a line feed.</summary>
    const int HeadLength = 3;

    WebTransfer? http_;
    string? errorUrl_;
    int errorCode_;
    string? errorText_;
    string? errorTextOrg_;
    bool askRetry_, isRepeated_;
    volatile bool interrupted_;

    /// <summary>Whether the player is asked to try again after a failed transfer.</summary>
    public bool IsRetryEnable { get; set; } = retryEnable;

    /// <summary>Whether the servers' marker follows the body.</summary>
    public bool PostMark { get; set; } = Config.POST_MARK;

    /// <summary>Whether a request fails at once while its server rests after it gave no answer.</summary>
    internal bool SparesSilentServers { get; init; }

    /// <summary>How long an answer may take. A player who is asked to try again isn't to wait a minute for the question.</summary>
    public int TimeoutMillis { get; set; } = retryEnable ? 15000 : 60000;

    /// <summary>
    /// A GET, or with <paramref name="send"/> a POST. <paramref name="check"/>: the reply must begin with "OK".
    /// <paramref name="split"/>: the reply is a row of blocks with their lengths.
    /// </summary>
    public byte[][] Connect(string url, byte[]? send, bool check, bool split)
    {
        for (int attempt = 0; ; attempt++)
        {
            try
            {
                isRepeated_ = attempt > 0;
                return _connect(url, send, check, split);
            }
            catch (Exception) when (askRetry_)
            {
                if (!AskRetry(attempt))
                    throw;
            }
        }
    }

    public byte[] Connect(string url, byte[]? send, bool check) => Connect(url, send, check, false)[0];

    public bool IsConnect() => http_ != null;
    public int GetErrorCode() => errorCode_;
    public string? GetErrorText2() => errorTextOrg_;

    /// <summary>The address of the last failed request; the values of its query are hidden.</summary>
    public string? GetErrorUrl() => errorUrl_;

    public string GetErrorText() => errorText_ ?? (Language.Japanese()
        ? Language.TranslateText("通信を許可し電波状況<br>を確認して下さい", false)!
        : "Make sure to allow connection to network and<br>check your signal quality.");

    public int PopErrorCode()
    {
        int code = errorCode_;
        errorCode_ = Http.HTTP_OK;
        return code;
    }

    public string PopErrorText()
    {
        string text = GetErrorText();
        errorText_ = null;
        return text;
    }

    public string? PopErrorUrl()
    {
        string? url = errorUrl_;
        errorUrl_ = null;
        return url;
    }

    /// <summary>Ends a running request from another thread.</summary>
    public void Interrupt()
    {
        interrupted_ = true;
        http_?.Cancel();
        http_ = null;
        errorUrl_ = null;
        errorCode_ = Http.HTTP_NG;
    }

    /// <summary>The address without the values of its query: those hold ids and codes of the player.</summary>
    internal static string Mask(string url)
    {
        int query = url.IndexOf('?');
        return query < 0 ? url : url[..(query + 1)] + string.Join('&', url[(query + 1)..].Split('&').Select(MaskPair));

        static string MaskPair(string pair) => pair.IndexOf('=') is var at and >= 0 ? pair[..(at + 1)] + "*" : "*";
    }

    internal static string GetTimeStampParam()
    {
        var now = JCalendar.GetInstance();
        now.SetTimeInMillis(ClockTime.GetTime());
        return $"_ts={now.Get(JCalendar.YEAR)}{now.Get(JCalendar.MONTH) + 1:D2}{now.Get(JCalendar.DATE):D2}"
            + $"{now.Get(JCalendar.HOUR_OF_DAY):D2}{now.Get(JCalendar.MINUTE):D2}{now.Get(JCalendar.SECOND):D2}";
    }

    byte[][] _connect(string url, byte[]? send, bool check, bool split)
    {
        Trace(1);
        askRetry_ = false;
        if (url.Contains("get_score.php", StringComparison.Ordinal))
            return ["OK\n0,0"u8.ToArray()];

        errorText_ = errorTextOrg_ = errorUrl_ = null;
        errorCode_ = Http.HTTP_OK;
        interrupted_ = false;
        url += (url.Contains('?') ? "&" : "?") + GetTimeStampParam();
        if (Config.TRACE_URL && Config.PRINT)
            Log.Info("[URL] " + Mask(url));
        Trace(2);
        try
        {
            if (!Config.INTERNET)
                throw new InvalidOperationException("インターネット通信は無効です！。Config.INTERNETを確認してください。");
            byte[] reply = Transfer(Http.GetHttpsUrl(url), send == null ? null : AddMark(send));
            Trace(5);
            return ReadReply(reply, check, split);
        }
        catch
        {
            errorUrl_ = Mask(url);
            if (errorCode_ == Http.HTTP_OK)
                errorCode_ = Http.HTTP_NG;
            throw;
        }
        finally
        {
            http_ = null;
            Trace(6);
        }
    }

    byte[] Transfer(string url, byte[]? body)
    {
        // A player who says "try again" expects a real attempt.
        if (SparesSilentServers && !isRepeated_ && ServerRest.IsResting(url))
        {
            askRetry_ = IsRetryEnable;
            throw new IOException("no answer a moment ago");
        }
        using var transfer = new WebTransfer(url, body == null ? null : new ByteArrayContent(body));
        http_ = transfer;
        Trace(3);
        // An interruption just before the line above has not seen the transfer.
        if (!interrupted_)
            transfer.Run(TimeoutMillis);
        Trace(4);
        if (interrupted_)
            throw new ThreadInterruptedException("interrupted");
        ServerRest.Note(url, transfer.IsAnswered);
        if (transfer.Error == null)
            return transfer.Data;
        askRetry_ = IsRetryEnable;
        throw new IOException(transfer.TimedOut ? "timeout" : transfer.Error);
    }

    byte[] AddMark(byte[] send)
    {
        if (!PostMark)
            return send;
        var body = new ByteArrayOutputStream(send.Length + 4);
        StreamUtil.Write(body, send);
        StreamUtil.WriteInt(body, Config.POST_MARK_VALUE);
        return body.ToByteArray();
    }

    byte[][] ReadReply(byte[] reply, bool check, bool split)
    {
        if (check && reply.Length < 2)
            throw new IOException($"response {reply.Length} bytes");
        if (check && !IsGood(reply))
            throw ReadServerError(reply, Math.Min(reply.Length, HeadLength));
        return ReadBlocks(reply, check, split);
    }

    internal static bool IsGood(byte[] reply) => reply.AsSpan().StartsWith("OK"u8);

    /// <param name="check">The reply begins with "OK" and a line feed.</param>
    internal static byte[][] ReadBlocks(byte[] reply, bool check, bool split)
    {
        int start = check ? Math.Min(reply.Length, HeadLength) : 0;
        using var stream = new ByteArrayInputStream(reply, start, reply.Length - start);
        if (!split)
            return [StreamUtil.Read(stream)];

        var blocks = new List<byte[]>();
        while (stream.Available() > 0)
        {
            int length = StreamUtil.ReadInt(stream);
            if (length < 0)
                throw new InvalidDataException($"a block of {length} bytes");
            blocks.Add(StreamUtil.Read(stream, length)!);
        }
        return [.. blocks];
    }

    VeltaException ReadServerError(byte[] reply, int start)
    {
        errorTextOrg_ = Encoding.UTF8.GetString(reply);
        string rest = Encoding.UTF8.GetString(reply.AsSpan(start));
        string[] parts = StringUtil.Split(rest, "\n");
        if (parts.Length > 0)
        {
            if (int.TryParse(parts[0], System.Globalization.NumberStyles.AllowLeadingSign, System.Globalization.CultureInfo.InvariantCulture, out int code))
            {
                errorCode_ = code;
                if (parts.Length > 1)
                    errorText_ = parts[1].Replace('|', '\n');
            }
            else
            {
                errorCode_ = Http.HTTP_NG;
                errorText_ = rest.Replace('<', '(').Replace('>', ')').Replace('\n', ' ');
            }
        }
        if (Config.PRINT)
            Log.Info($"Http\t\t[error]{errorCode_}:{errorText_}");
        return new VeltaException("http error", errorText_, null);
    }

    static bool AskRetry(int attempt)
    {
        bool japanese = Language.Japanese();
        if (attempt > 0)
            JThread.Sleep(RetryPause);
        var dialog = new Dialog(Config.GUI_DIALOG ? Dialog.DIALOG_ERROR : Dialog.DIALOG_YESNO, japanese ? "接続確認" : "Connection");
        dialog.SetText(japanese
            ? "ネットワーク接続に失敗しました。\n電波が無いか、通信が許可されていない可能性があります。"
            : "Failure to network connection. \nOr radio waves do not, there is a possibility that the communication is not permitted.");
        if (Config.GUI_DIALOG)
        {
            dialog.Show();
            return false;
        }
        dialog.SetButtons((japanese ? "再接続,中止" : "Retry,Cancel").Split(','));
        return dialog.ShowSelection() == Dialog.BUTTON_YES;
    }

    static void Trace(int step) => VeltaPlugin.LogAndroidOnly("[HttpObject._connect] " + step);
}
