/*
 * Checks the HTTP client against a local TestServer whose Reply function turns each request into
 * the text to send back. Http.Connect turns failures into null and keeps the error per thread,
 * while HttpObject.Connect throws. Config.HTTPS and the state behind Http are static, so the
 * constructor sets them up and Dispose puts the HTTPS setting back.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class HttpTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly TestServer server_ = new();
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the value from before the
    /// test turns HTTPS off.
    /// </summary>
    readonly bool https_ = Config.HTTPS;

    public HttpTests()
    {
        Config.HTTPS = false;
        Http.Reset();
    }

    public void Dispose()
    {
        Config.HTTPS = https_;
        server_.Dispose();
        host_.Dispose();
    }

    [Fact]
    public void A_good_reply_comes_as_blocks()
    {
        // After the OK line each block is a four-byte length, high byte first, and its content:
        // length 2 with "ab", then length 0 for the empty block. The request body is likewise
        // followed by four zero bytes.
        server_.Reply = _ => "OK\n\0\0\0\u0002ab\0\0\0\0";
        Assert.Equal(["ab"u8.ToArray(), []], Http.Connect(server_.Url + "a.php?id=7", "body"u8.ToArray(), true, true)!);
        Assert.StartsWith("POST /a.php?id=7&_ts=", server_.LastRequest);
        Assert.EndsWith("body\0\0\0\0", server_.LastRequest);
        Assert.Equal(0, Http.GetErrorCode());

        // A bare OK gives an empty result and not null, with or without splitting. With the third
        // argument false, even a reply without a status is accepted.
        server_.Reply = _ => "OK";
        Assert.Empty(Http.Connect(server_.Url, null, true));
        Assert.Empty(Http.Connect(server_.Url, null, true, true)!);
        server_.Reply = _ => "";
        Assert.Empty(Http.Connect(server_.Url, null, false));
    }

    /// <summary>
    /// The line after NG is the code if it is a number, and "|" in the text becomes a line break.
    /// Without a number the code is -98 and the line itself is the text, with angle brackets turned
    /// into round ones. The URL kept for the error has the parameter name but not its value.
    /// </summary>
    [Theory]
    [InlineData("NG\n12\nfirst|second", 12, "first\nsecond")]
    [InlineData("NG\nabc <b>", -98, "abc (b)")]
    public void An_error_of_the_server_is_kept_for_the_thread(string reply, int code, string text)
    {
        server_.Reply = _ => reply;
        Assert.Null(Http.Connect(server_.Url + "?userid=secret", null, true, false));
        Assert.Equal(code, Http.GetErrorCode());
        Assert.Equal(text, Http.GetErrorText());
        Assert.Equal(reply, Http.GetErrorText2());
        Assert.DoesNotContain("secret", Http.GetErrorUrl());
        Assert.Contains("userid=", Http.GetErrorUrl());
    }

    [Fact]
    public async Task A_server_that_never_answers_times_out_and_can_be_interrupted()
    {
        // A null reply leaves the request unanswered, so the 200 ms limit ends the first call.
        server_.Reply = _ => null;
        var connection = new HttpObject(false) { TimeoutMillis = 200 };
        Assert.Equal("timeout", Assert.Throws<IOException>(() => connection.Connect(server_.Url, null, false)).Message);
        Assert.Equal(Http.HTTP_NG, connection.GetErrorCode());

        // The long limit makes sure that the interrupt ends the second call. Received is still set
        // from the first request and must be reset, or Interrupt could come before the second
        // request has arrived.
        connection.TimeoutMillis = 60000;
        server_.Received.Reset();
        var waiting = Task.Run(() => Record.Exception(() => connection.Connect(server_.Url, null, false)));
        Assert.True(server_.Received.Wait(30000));
        connection.Interrupt();
        Assert.Equal("interrupted", Assert.IsType<ThreadInterruptedException>(await waiting).Message);
    }

    /// <summary>
    /// The first reply announces a block of 0x7F000000 bytes but brings two; the second is too
    /// short to be a status.
    /// </summary>
    [Theory]
    [InlineData("OK\n\u007F\0\0\0ab", true)]
    [InlineData("O", false)]
    public void A_damaged_reply_fails(string reply, bool split)
    {
        server_.Reply = _ => reply;
        Assert.Null(Http.Connect(server_.Url, null, true, split));
        Assert.Equal(Http.HTTP_NG, Http.GetErrorCode());
    }

    [Fact]
    public void Without_a_server_a_request_fails_at_once()
    {
        Assert.Null(Http.Connect("time.php", null, true, false));
        Assert.Null(Http.Connect("file:///etc/hosts", null, false, false));
        Assert.Equal(Http.HTTP_NG, Http.GetErrorCode());
        server_.Status = "404 Not Found";
        var error = Assert.Throws<IOException>(() => new HttpObject(false).Connect(server_.Url, null, false));
        Assert.Contains("404", error.Message);
    }

    [Fact]
    public void Threads_keep_errors_of_their_own()
    {
        server_.Reply = request => request.Contains("/bad") ? "NG\n5\nx" : "OK";
        Assert.Null(Http.Connect(server_.Url + "bad", null, true, false));
        // Starts at -1 so that the 0 found later must come from the other thread. Its success
        // leaves the 5 of this thread in place, and PopErrorCode returns that 5 and clears it.
        int codeOfOther = -1;
        var other = new Thread(() =>
        {
            Http.Connect(server_.Url + "good", null, true);
            codeOfOther = Http.GetErrorCode();
        });
        other.Start();
        other.Join();
        Assert.Equal(0, codeOfOther);
        Assert.Equal(5, Http.PopErrorCode());
        Assert.Equal(0, Http.GetErrorCode());
    }
}
