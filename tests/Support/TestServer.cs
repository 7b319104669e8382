using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Support;

/// <summary>Answers each request with <see cref="Reply"/>, or never when that gives null.</summary>
public sealed class TestServer : IDisposable
{
    readonly TcpListener listener_ = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> open_ = [];

    public Func<string, string?> Reply = _ => "OK";
    public string Status = "200 OK";

    /// <summary>Announced, but never sent: the connection breaks off before.</summary>
    public int MissingBytes;

    public volatile string LastRequest = "";
    public readonly ManualResetEventSlim Received = new();

    public TestServer()
    {
        listener_.Start();
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public string Url => $"http://127.0.0.1:{((IPEndPoint)listener_.LocalEndpoint).Port}/";

    public void Dispose()
    {
        listener_.Stop();
        lock (open_)
            open_.ForEach(c => c.Dispose());
    }

    void Accept()
    {
        try
        {
            while (true)
            {
                var client = listener_.AcceptTcpClient();
                lock (open_)
                    open_.Add(client);
                Answer(client);
            }
        }
        catch (Exception e) when (e is SocketException or IOException or InvalidOperationException)
        {
            // The test is over.
        }
    }

    void Answer(TcpClient client)
    {
        var stream = client.GetStream();
        string request = ReadRequest(stream);
        LastRequest = request;
        Received.Set();
        if (Reply(request) is not { } reply)
            return;
        byte[] body = Encoding.Latin1.GetBytes(reply);
        stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {Status}\r\nContent-Length: {body.Length + MissingBytes}\r\nConnection: close\r\n\r\n"));
        stream.Write(body);
        client.Close();
    }

    static string ReadRequest(NetworkStream stream)
    {
        var request = new StringBuilder();
        byte[] buffer = new byte[4096];
        while (true)
        {
            int count = stream.Read(buffer);
            request.Append(Encoding.Latin1.GetString(buffer, 0, count));
            string text = request.ToString();
            int head = text.IndexOf("\r\n\r\n", StringComparison.Ordinal);
            if (count == 0 || head >= 0 && text.Length - head - 4 >= BodyLength(text))
                return text;
        }
    }

    static int BodyLength(string request)
    {
        const string Head = "Content-Length: ";
        int at = request.IndexOf(Head, StringComparison.OrdinalIgnoreCase);
        return at < 0 ? 0 : int.Parse(request.AsSpan(at + Head.Length, request.IndexOf('\r', at) - at - Head.Length));
    }
}
