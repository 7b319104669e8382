using System.Net.Http;
using System.Text;

namespace VeltaLibrary;

/// <summary>One request to a server and its reply. Runs on the thread that calls <see cref="Run"/>; any thread may cancel it.</summary>
sealed class WebTransfer : IDisposable
{
    /// <summary>No reply of a server comes near this; a larger one is refused before it fills the memory.</summary>
    const int MaxReplyBytes = 256 * 1024 * 1024;

    static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(10);

    static readonly HttpClient client_ = NewClient(useProxy: true);

    /// <summary>For servers on this machine: a proxy would look for them on its own.</summary>
    static readonly HttpClient localClient_ = NewClient(useProxy: false);

    readonly CancellationTokenSource cancel_ = new();
    readonly string url_;
    readonly HttpContent? body_;
    volatile bool done_;

    public WebTransfer(string url, HttpContent? body)
    {
        url_ = url;
        body_ = body;
    }

    public bool IsDone => done_;

    /// <summary>Why there is no reply; null when there is one.</summary>
    public string? Error { get; private set; }

    public bool TimedOut { get; private set; }

    /// <summary>Whether there was any answer, a refusal included.</summary>
    public bool IsAnswered { get; private set; }

    public byte[] Data { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Data);

    public static bool IsWebAddress(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps);

    public void Run(int timeoutMillis)
    {
        try
        {
            if (!IsWebAddress(url_))
            {
                Error = "no server";
                return;
            }
            cancel_.CancelAfter(timeoutMillis);
            using var request = new HttpRequestMessage(body_ == null ? HttpMethod.Get : HttpMethod.Post, url_) { Content = body_ };
            var client = request.RequestUri!.IsLoopback ? localClient_ : client_;
            using var reply = client.Send(request, HttpCompletionOption.ResponseContentRead, cancel_.Token);
            IsAnswered = true;
            if (!reply.IsSuccessStatusCode)
            {
                Error = $"{(int)reply.StatusCode} {reply.ReasonPhrase}";
                return;
            }
            using var content = reply.Content.ReadAsStream(cancel_.Token);
            using var data = new MemoryStream();
            content.CopyTo(data);
            Data = data.ToArray();
        }
        catch (OperationCanceledException)
        {
            TimedOut = true;
            Error = "timeout";
        }
        catch (Exception e) when (e is HttpRequestException or IOException or InvalidOperationException or ObjectDisposedException)
        {
            TimedOut = cancel_.IsCancellationRequested;
            Error = e.Message;
        }
        finally
        {
            done_ = true;
        }
    }

    static HttpClient NewClient(bool useProxy) =>
        new(new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), ConnectTimeout = ConnectTimeout, UseProxy = useProxy })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            MaxResponseContentBufferSize = MaxReplyBytes,
        };

    public void Cancel() => cancel_.Cancel();

    public void Dispose() => body_?.Dispose();
}
