/*
 * Checks the library's input and output streams, how they convert to and from platform streams,
 * and the version, bit and block variants built on them. Most tests write to or read from memory
 * and compare exact bytes. Collector stands for an output stream that implements nothing but the
 * single-byte Write.
 */
using VeltaLibrary;

namespace Library.Tests;

public class StreamTests
{
    static readonly byte[] Ten = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];

    /// <summary>
    /// The argument 0 of Mark doesn't limit how far one may read before Reset. Skip returns what it
    /// really skipped, 5 of the 99 asked for. Without a mark, Reset goes to the start of the slice,
    /// index 7, and not to the start of the array.
    /// </summary>
    [Fact]
    public void A_byte_array_stream_counts_marks_and_skips()
    {
        var stream = new ByteArrayInputStream(Ten);
        stream.Skip(4);
        Assert.Equal(6, stream.Available());
        stream.Mark(0);
        Assert.Equal(4, stream.Read());
        Assert.Equal(5, stream.Read());
        stream.Reset();
        Assert.Equal(4, stream.Read());
        Assert.Equal(5, stream.Skip(99));
        Assert.Equal(-1, stream.Read());

        var part = new ByteArrayInputStream(Ten, 7, 3);
        part.Skip(2);
        part.Reset();
        Assert.Equal(7, part.Read());
    }

    [Fact]
    public void A_library_stream_goes_through_platform_code_and_back()
    {
        InputStream source = new ByteArrayInputStream(Ten);
        Stream platform = source;
        byte[] buffer = new byte[4];
        Assert.Equal(4, platform.Read(buffer, 0, 4));
        Assert.Equal(4, platform.Position);

        // Converting back keeps the position, so 10 - 4 = 6 bytes remain.
        InputStream again = platform;
        Assert.Equal(6, again.Available());
        Assert.Equal([4, 5, 6, 7, 8, 9], StreamUtil.Read(again));
        Assert.Throws<NotSupportedException>(() => platform.Length);
        // A wrapped platform stream reports 0 although ten bytes are unread, so Available can't
        // serve as an end test there.
        Assert.Equal(0, InputStream.Wrap(new MemoryStream(Ten)).Available());
    }

    /// <summary>
    /// Write keeps the low 8 bits, 0x1FF becoming 0xFF, and the bytes stay readable after Close.
    /// </summary>
    [Fact]
    public void An_output_stream_keeps_its_bytes_until_reset()
    {
        var os = new ByteArrayOutputStream();
        os.Write(0x1FF);
        os.Close();
        Assert.Equal([0xFF], os.ToByteArray());
        os.Reset();
        Assert.Empty(os.ToByteArray());
    }

    /// <summary>
    /// Writes -1 as a placeholder and patches it later with 0x10000 + i. The 0 to 6 filler bytes
    /// shift the places, so patches meet any inner block boundary at varying offsets. About 7 bytes
    /// per round keep i below 65536, so two bytes hold it.
    /// </summary>
    [Fact]
    public void A_large_output_stream_takes_lengths_that_are_known_later()
    {
        var os = new ByteArrayOutputStream();
        var places = new List<long>();
        var expected = new List<byte>();
        for (int i = 0; expected.Count < 200_000; i++)
        {
            places.Add(os.Size());
            StreamUtil.WriteInt(os, -1);
            os.Write(new byte[i % 7]);
            expected.AddRange([0, 1, (byte)(i >> 8), (byte)i, .. new byte[i % 7]]);
        }
        for (int i = 0; i < places.Count; i++)
            os.PutInt(places[i], 0x10000 + i);

        Assert.Equal(expected, os.ToByteArray());
        // Three bytes from the end there is no room for the four bytes of an int.
        Assert.Throws<IndexOutOfRangeException>(() => os.PutInt(os.Size() - 3, 0));
    }

    /// <summary>
    /// The base class must route whole arrays to the single-byte Write, or their bytes would be
    /// lost.
    /// </summary>
    [Fact]
    public void A_stream_that_takes_single_bytes_gets_all_that_is_written()
    {
        var os = new Collector();
        StreamUtil.WriteInt(os, 0x01020304);
        StreamUtil.WriteString(os, "AB");
        StreamUtil.WriteArray(os, new short[] { 5, 6 }, 1);
        Assert.Equal([1, 2, 3, 4, 0, 0, 0, 2, 65, 66, 2, 0, 5, 0, 6], os.Bytes);
    }

    /// <summary>
    /// WriteShort drops the upper bits, but WriteUTF throws for text whose length doesn't fit two
    /// bytes and leaves nothing behind in the output. On reading, a nonzero byte such as 2 is true,
    /// and two remaining bytes are too few for a float.
    /// </summary>
    [Fact]
    public void Data_streams_refuse_what_does_not_fit_and_what_is_not_there()
    {
        var os = new ByteArrayOutputStream();
        var data = new DataOutputStream(os);
        data.WriteUTF("AB");
        data.WriteShort(0x12345);
        Assert.Throws<ArgumentException>(() => data.WriteUTF(new string('a', 65536)));
        Assert.Equal([0, 2, 65, 66, 0x23, 0x45], os.ToByteArray());

        var stream = new DataInputStream(new ByteArrayInputStream([0, 2, 65, 66, 0xFF, 0xFE, 2, 1, 2]));
        Assert.Equal("AB", stream.ReadUTF());
        Assert.Equal(-2, stream.ReadShort());
        Assert.True(stream.ReadBoolean());
        Assert.Equal(2, stream.Available());
        Assert.Throws<EOFException>(() => stream.ReadFloat());
    }

    [Fact]
    public void Versions_are_stacked()
    {
        var stream = new ByteArrayInputStream([]);
        // Popping with no version pushed does nothing, and the version then reads as 0.
        stream.PopVersion();
        stream.PushVersion(3);
        stream.PushVersion(5);
        stream.PopVersion();
        Assert.Equal(3, stream.Version);
        stream.PopVersion();
        Assert.Equal(0, stream.Version);
    }

    /// <summary>
    /// While the opened stream is in use, Version is that of the data, 2; disposing it brings back
    /// 3. Data newer than 3 is refused and must leave Version unchanged.
    /// </summary>
    [Fact]
    public void A_version_code_refuses_newer_data()
    {
        var code = new VersionCode(3);
        using (var os = code.OpenWrite())
            Assert.Equal([0, 0, 0, 3], os.ToByteArray());
        using (code.OpenRead([0, 0, 0, 2]))
            Assert.Equal(2, code.Version);
        Assert.Equal(3, code.Version);
        var error = Assert.Throws<InvalidDataException>(() => code.OpenRead([0, 0, 0, 4]));
        Assert.Contains("データバージョン[4] > アプリバージョン[3]", error.Message);
        Assert.Equal(3, code.Version);
    }

    /// <summary>
    /// The first bit is the lowest: 1, 0, 1 gives 1 + 4 = 5. The bit written before Reset must not
    /// shift these. After three reads 8 - 3 = 5 bits remain, so Skip(10) returns 5.
    /// </summary>
    [Fact]
    public void Bits_go_from_the_lowest_up_and_reset_drops_pending_ones()
    {
        var os = new BitArrayOutputStream();
        os.Write(1);
        os.Reset();
        foreach (int bit in (int[])[1, 0, 1])
            os.Write(bit);
        Assert.Equal([5], os.ToByteArray());

        var stream = new BitArrayInputStream([5]);
        Assert.Equal([1, 0, 1], [stream.Read(), stream.Read(), stream.Read()]);
        Assert.Equal(5, stream.Skip(10));
    }

    [Fact]
    public void A_block_list_is_cut_across_its_blocks()
    {
        var os = new ByteListOutputStream(1);
        os.Write(Enumerable.Range(0, 600).Select(i => (byte)i).ToArray());
        // The second argument is a length and not an end: the cut covers positions 250 to 549.
        Assert.Equal(Enumerable.Range(250, 300).Select(i => (byte)i), os.ToByteArray(250, 300));
        os.Reset();
        Assert.Empty(os.ToByteArray());
    }

    sealed class Collector : OutputStream
    {
        public readonly List<byte> Bytes = [];

        public override void Write(int b) => Bytes.Add((byte)b);
    }
}
