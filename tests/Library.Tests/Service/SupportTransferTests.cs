/*
 * Checks that save data travel in pieces, both ways, and that a broken transfer goes on where it
 * stopped. The tests use pieces of 4 bytes against a server of their own; Give plays the download
 * side and notes each address in requests_. A SupportTransfer keeps its progress between calls, so
 * resuming means calling Receive or Send again on the same object. The last test takes the whole
 * way through VeltaBase.SpIn, including the deletion on the server.
 */
using System.Text;
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class SupportTransferTests : IDisposable
{
    readonly TestServer server_ = new();
    readonly ServiceStage stage_ = new();
    readonly List<string> requests_ = [];

    public void Dispose()
    {
        stage_.Dispose();
        server_.Dispose();
    }

    /// <summary>The package "0123456789", given out as the requests ask for it.</summary>
    string Give(string request)
    {
        string url = request.Split(' ')[1];
        requests_.Add(url);
        // The size has to be answered first, because this request is not about a piece.
        if (url.Contains("size=1"))
            return "10";
        int Number(string key) => int.Parse(url.Split(key + "=")[1].Split('&')[0]);
        // A deletion is answered before pos and len are looked up.
        return url.Contains("delete=") ? "OK" : "0123456789".Substring(Number("pos"), Number("len"));
    }

    [Fact]
    public void A_cut_download_goes_on_with_the_missing_piece()
    {
        bool isCut = true;
        // The pieces are 0123, 4567 and 89; the second arrives as 45 for as long as isCut is set.
        server_.Reply = request => Give(request) is var piece && isCut && piece == "456" + "7" ? "45" : piece;
        var transfer = new SupportTransfer(4);
        Assert.ThrowsAny<IOException>(() => transfer.Receive(server_.Url + "save.php?load=a"));
        // Only the first piece counts, 4 of 10 bytes; the two bytes of the cut one are thrown
        // away.
        Assert.Equal(40, transfer.Progress.Value);
        isCut = false;
        requests_.Clear();
        Assert.Equal("0123456789", Encoding.ASCII.GetString(transfer.Receive(server_.Url + "save.php?load=a")));
        // The pieces at 4 and 8 are fetched, while the size and the first piece are kept from the
        // first try.
        Assert.Equal(2, requests_.Count);
    }

    /// <summary>
    /// A code in the refusal is told apart as NothingThere. A bare NG, a text, a negative number
    /// and a size far too large end with -2.
    /// </summary>
    [Theory]
    [InlineData("NG\n-200\nnothing", SupportTransfer.NothingThere)]
    [InlineData("NG", -2)]
    [InlineData("many", -2)]
    [InlineData("-5", -2)]
    [InlineData("2000000000", -2)]
    public void A_size_that_is_none_ends_the_transfer(string reply, int code)
    {
        server_.Reply = _ => reply;
        var transfer = new SupportTransfer(4);
        Assert.ThrowsAny<IOException>(() => transfer.Receive(server_.Url + "save.php?load=a"));
        Assert.Equal(code, transfer.ErrorCode);
    }

    [Fact]
    public void An_upload_is_cut_into_numbered_pieces()
    {
        int failures = 1;
        server_.Reply = request =>
        {
            requests_.Add(request.Split(' ')[1]);
            // The counter goes down only for index 1, so that piece fails once and is accepted
            // when it is repeated.
            return request.Contains("index=1") && failures-- > 0 ? "" : "OK";
        };
        var transfer = new SupportTransfer(4).Add("info", "a"u8.ToArray()).Add("save", "012345678"u8.ToArray());
        Assert.ThrowsAny<IOException>(() => transfer.Send(server_.Url + "save.php?pid=1", "&uid=7"));
        // info makes one piece and the 9 bytes of save make three. Two of these four have arrived
        // when save1 fails.
        Assert.Equal(50, transfer.Progress.Value);
        transfer.Send(server_.Url + "save.php?pid=1", "&uid=7");
        Assert.Equal(["info0", "save0", "save1", "save1", "save2"], requests_.Select(static url => url.Split("file=")[1].Split("&uid")[0].Replace("&index=", "")));
    }

    [Fact]
    public void The_servers_copy_is_deleted_only_after_the_save_was_kept()
    {
        Config.HOST_SUPPORT = server_.Url;
        server_.Reply = Give;
        // The callback stands for storing the save. When it throws, the server's copy is the only
        // one left and must stay.
        Assert.Throws<IOException>(() => VeltaBase.SpIn("a&b", static _ => throw new IOException("disk full")));
        Assert.DoesNotContain(requests_, static url => url.Contains("delete="));
        Assert.Equal(10, VeltaBase.SpIn("a&b", static _ => { }).Length);
        // The & in the name is escaped, or it would end the parameter early.
        Assert.Contains("delete=a%26b.bin", requests_[^1]);
    }
}
