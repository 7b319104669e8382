using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>
/// Brings a package to the support's server, or from there, in pieces. It remembers what has arrived: after a failure the next call goes on with the
/// piece that failed.
/// </summary>
/// <param name="pieceSize">Bytes a request.</param>
public sealed class SupportTransfer(int pieceSize)
{
    /// <summary>The server's answer to a code that it doesn't know.</summary>
    public const int NothingThere = -200;

    const int Running = -2;

    /// <summary>No package comes near this: an announced size beyond it is a mistake.</summary>
    const int LargestPackage = 256 * 1024 * 1024;

    readonly record struct Piece(string File, int Index, ReadOnlyMemory<byte> Data);

    readonly Queue<Piece> pieces_ = [];
    int sum_;
    byte[]? received_;
    int position_;

    public int ErrorCode { get; private set; }

    /// <summary>In percent.</summary>
    public Progress Progress { get; init; } = new();

    void Tell(int done, int all) => Progress.Value = all == 0 ? 0 : (int)(done * 100L / all);

    /// <summary>One more file to send. Its pieces are numbered.</summary>
    public SupportTransfer Add(string file, byte[] data)
    {
        for (int start = 0; start < data.Length; start += pieceSize)
            pieces_.Enqueue(new(file, start / pieceSize, data.AsMemory(start, Math.Min(pieceSize, data.Length - start))));
        sum_ = pieces_.Count;
        return this;
    }

    /// <summary>Sends what has not arrived yet.</summary>
    /// <param name="address">With a query, to which the piece is added.</param>
    /// <param name="more">Follows the piece's name.</param>
    public void Send(string address, string more) => Run(() =>
    {
        while (pieces_.TryPeek(out var piece))
        {
            Http.Connect(address + VeltaBase.MakeQuery("file", piece.File) + VeltaBase.MakeQuery("index", piece.Index) + more, piece.Data.ToArray(), true);
            pieces_.Dequeue();
            Tell(sum_ - pieces_.Count, sum_);
        }
        return true;
    });

    /// <summary>The whole package; empty when the server holds an empty one.</summary>
    /// <param name="address">With a query that names the package.</param>
    public byte[] Receive(string address) => Run(() =>
    {
        received_ ??= new byte[ReadSize(Http.Connect(address + "&size=1", null, false))];
        while (position_ < received_.Length)
        {
            int length = Math.Min(pieceSize, received_.Length - position_);
            byte[] piece = Http.Connect(address + VeltaBase.MakeQuery("pos", position_) + VeltaBase.MakeQuery("len", length), null, false);
            // Only the length tells: a save may begin like a refusal.
            if (piece.Length != length)
                throw Refuse(piece, $"{piece.Length} bytes in place of {length}");
            piece.CopyTo(received_, position_);
            position_ += length;
            Tell(position_, received_.Length);
        }
        return received_;
    });

    T Run<T>(Func<T> work)
    {
        ErrorCode = Running;
        try
        {
            var result = work();
            ErrorCode = Http.HTTP_OK;
            return result;
        }
        catch (Exception e) when (e is not JThreadAbortException && ErrorCode == Running)
        {
            ErrorCode = Http.GetErrorCode() is not Http.HTTP_OK and var code ? code : Running;
            throw;
        }
    }

    int ReadSize(byte[] reply) =>
        int.TryParse(StringUtil.DecodeUtf8(reply), NumberStyles.None, CultureInfo.InvariantCulture, out int size) && size <= LargestPackage ? size
            : throw Refuse(reply, "no size");

    /// <summary>"NG", a code and a text, each on a line.</summary>
    IOException Refuse(byte[] reply, string reason)
    {
        if (reply.AsSpan().StartsWith("NG"u8) && StringUtil.DecodeUtf8(reply).Split('\n') is [_, var line, ..]
            && int.TryParse(line, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int code))
        {
            ErrorCode = code;
        }
        return new IOException(reason);
    }

    /// <summary>An error as a report tells it: first the request that failed, then from the error's own name on.</summary>
    public static string Describe(Exception error)
    {
        var text = new StringBuilder();
        if (Http.GetErrorUrl() is { Length: > 0 } url)
        {
            string script = url.Split('?')[0];
            text.Append(CultureInfo.InvariantCulture, $"{Path.GetFileNameWithoutExtension(script[(script.LastIndexOf('/') + 1)..])},{Http.GetErrorCode()}\n");
        }
        string full = error.ToString();
        text.Append(full.AsSpan(Math.Max(full.IndexOf(error.GetType().Name, StringComparison.Ordinal), 0)));
        int? status = error switch { ConnectionException e => e.GetStatus(), UIException e => e.GetStatus(), _ => null };
        return status == null ? text.ToString() : text.Append(',').Append(status).ToString();
    }
}
