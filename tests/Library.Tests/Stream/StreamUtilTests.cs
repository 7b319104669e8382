/*
 * Pins the byte layout of StreamUtil's writers and checks that its readers give the values back.
 * Layouts and Arrays feed the theories, with Season and Item as a sample enum and object. The
 * other tests cover reading into existing arrays, limits on counts and lengths, optional version
 * marks, deferred steps and number coding. Multi-byte values are stored with the highest byte
 * first.
 */
using VeltaLibrary;

namespace Library.Tests;

public class StreamUtilTests
{
    /// <summary>
    /// The values start at 1 and leave a gap, so a number can't be mistaken for a position.
    /// </summary>
    enum Season
    {
        Spring = 1,
        Winter = 4,
    }

    sealed class Item : ISerializable
    {
        public int Number;

        public void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, Number);
        public void Deserialize(InputStream stream) => Number = StreamUtil.ReadInt(stream);
    }

    /// <summary>
    /// Some forms differ in ways that are easy to miss. WriteEnum stores the name, but an enum
    /// array stores numbers. WriteObject puts 00 for null, while WriteDoubleIntArray puts 01 for
    /// null and 00 for a value. A null array is a count of -1 in the chosen width. String lengths
    /// count UTF-8 bytes, so one character may count 3. The null geometry values are filled with
    /// 123456789 (0x075BCD15, or 0x4CEB79A3 as a float), and WriteFixedFloat stores hundredths: 1.5
    /// becomes 150 = 0x96.
    /// </summary>
    public static TheoryData<Action<OutputStream>, string> Layouts => new()
    {
        { os => StreamUtil.WriteByte(os, -1), "FF" },
        { os => StreamUtil.WriteShort(os, 0x12345), "2345" },
        { os => StreamUtil.WriteInt(os, 1), "00000001" },
        { os => StreamUtil.WriteLong(os, -2), "FFFFFFFFFFFFFFFE" },
        { os => StreamUtil.WriteFloat(os, 1), "3F800000" },
        { os => StreamUtil.WriteDouble(os, 1), "3FF0000000000000" },
        { os => StreamUtil.WriteString(os, null), "FFFFFFFF" },
        { os => StreamUtil.WriteString(os, ""), "00000000" },
        { os => StreamUtil.WriteString(os, "町"), "00000003E794BA" },
        { os => StreamUtil.WriteEnum(os, Season.Winter), "0000000657696E746572" },
        { os => StreamUtil.Write(os, null, true), "FFFFFFFF" },
        { os => StreamUtil.WriteObject(os, null), "00" },
        { os => StreamUtil.WriteObject(os, new Item { Number = 7 }), "0100000007" },
        { os => StreamUtil.WriteDoubleIntArray(os, null), "01" },
        { os => StreamUtil.WriteDoubleIntArray(os, [[7]]), "00000000010000000100000007" },
        { os => StreamUtil.WritePoint(os, Point.Null), "075BCD15075BCD15075BCD15" },
        { os => StreamUtil.WriteSizeF(os, SizeF.Null), "4CEB79A34CEB79A3" },
        { os => StreamUtil.WriteFixedFloat(os, 1.5f), "0000000000000096" },
        { os => StreamUtil.WriteArray(os, null, 1), "FF" },
        { os => StreamUtil.WriteArray(os, null, 8), "FFFFFFFFFFFFFFFF" },
        { os => StreamUtil.WriteArray(os, new int[][] { [1], [] }, 4), "00000002000000010000000100000000" },
        { os => StreamUtil.WriteArray(os, new[] { Season.Spring }, 2), "000100000001" },
        { os => StreamUtil.WriteArray(os, new[] { true, false }, 1), "020100" },
        { os => StreamUtil.WriteArray(os, new Item?[] { null, new() }, 1), "02000100000000" },
        { os => StreamUtil.WritePoint(os, Point.Null), "075BCD15075BCD15075BCD15" },
        { os => StreamUtil.WriteRectF(os, RectF.Null), "4CEB79A34CEB79A34CEB79A34CEB79A3" },
        { os => StreamUtil.WriteVersion(os, 5), "56455200000005" },
    };

    [Theory]
    [MemberData(nameof(Layouts))]
    public void Values_have_their_layout(Action<OutputStream> write, string bytes)
    {
        var os = new ByteArrayOutputStream();
        write(os);
        Assert.Equal(bytes, Convert.ToHexString(os.ToByteArray()));
    }

    /// <summary>
    /// Holds extreme values, and null beside empty entries, because the two must stay distinct
    /// after reading.
    /// </summary>
    public static TheoryData<Array> Arrays =>
    [
        new bool[] { true, false }, new byte[] { 1, 255 }, new sbyte[] { -1, 2 }, new short[] { -300, 4 }, new ushort[] { 65000 },
        new[] { int.MinValue, 5 }, new[] { uint.MaxValue }, new[] { long.MinValue }, new[] { ulong.MaxValue }, new[] { 1.5f }, new[] { -2.25 },
        new string?[] { "a", null, "" }, new[] { Season.Winter }, new int[]?[] { [1, 2], null, [] }, Array.Empty<string>(),
    ];

    /// <summary>
    /// The count width isn't stored, so reader and writer have to be given the same one.
    /// </summary>
    [Theory]
    [MemberData(nameof(Arrays))]
    public void Arrays_come_back_in_every_count_width(Array array)
    {
        foreach (int width in (int[])[1, 2, 4, 8])
        {
            var os = new ByteArrayOutputStream();
            StreamUtil.WriteArray(os, array, width);
            byte[] bytes = os.ToByteArray();
            Assert.Equal(array, StreamUtil.ReadArray(new ByteArrayInputStream(bytes), array.GetType(), width));
            Assert.Equal(array, StreamUtil.ReadArray(InputStream.Wrap(new ByteArrayInputStream(bytes)), array.GetType(), width));
        }
    }

    /// <summary>
    /// A longer array is filled in place and keeps its tail.
    /// </summary>
    [Fact]
    public void An_array_is_read_into_the_one_that_is_there()
    {
        var os = new ByteArrayOutputStream();
        StreamUtil.WriteArray(os, new[] { 1, 2, 3 }, 4);
        int[] longer = [9, 9, 9, 9, 9];
        Assert.Same(longer, StreamUtil.ReadArray(new ByteArrayInputStream(os.ToByteArray()), longer, 4));
        Assert.Equal([1, 2, 3, 9, 9], longer);

        int[] shorter = [9];
        var stream = new ByteArrayInputStream(os.ToByteArray());
        StreamUtil.ReadArray(stream, shorter, 4);
        Assert.Equal([1], shorter);
        // The elements that didn't fit are read past, so the stream stands behind the array and
        // the next value can be read.
        Assert.Equal(0, stream.Available());
        // With no data left, the array passed in is returned.
        Assert.Same(longer, StreamUtil.ReadArray(stream, longer, 4));
    }

    /// <summary>
    /// The count must stay below the largest signed value of its width, so 126 fits one byte and
    /// 127 doesn't. A refused array leaves the stream empty, where a header already written would
    /// corrupt it. The message shows the same number twice because the refused count equals the
    /// limit.
    /// </summary>
    [Theory]
    [InlineData(126, 1, true)]
    [InlineData(127, 1, false)]
    [InlineData(32766, 2, true)]
    [InlineData(32767, 2, false)]
    public void A_count_must_fit_its_width(int count, int width, bool fits)
    {
        var os = new ByteArrayOutputStream();
        var error = Record.Exception(() => StreamUtil.WriteArray(os, new byte[count], width));
        Assert.Equal(fits ? count + width : 0, os.Size());
        Assert.Equal(fits ? null : $"StreamUtil.WriteArray : out of range {count} >= {count}", error?.Message);
    }

    /// <summary>
    /// The length 0x7FFFFFF0 = 2147483632 is checked against the three bytes that follow it;
    /// allocating first could exhaust memory.
    /// </summary>
    [Fact]
    public void A_length_beyond_the_data_is_refused_before_memory_is_taken()
    {
        byte[] huge = [0x7F, 0xFF, 0xFF, 0xF0, 1, 2, 3];
        var error = Assert.Throws<EOFException>(() => StreamUtil.ReadString(new ByteArrayInputStream(huge)));
        Assert.Equal("request[2147483632] read[3]", error.Message);
        // Here Available reports 0, so the missing data has to be noticed in another way than for
        // a byte array stream.
        Assert.Throws<EOFException>(() => StreamUtil.Read(InputStream.Wrap(new MemoryStream(huge)), true));
        Assert.Throws<EOFException>(() => StreamUtil.ReadArray<long[]>(new ByteArrayInputStream(huge), 4));
        Assert.Throws<EOFException>(() => StreamUtil.ReadArray<Item[]>(new ByteArrayInputStream(huge), 4));
    }

    /// <summary>
    /// A mark is the letters VER and a four-byte number. If the number is out of range (0x3E9 =
    /// 1001), the data too short or the letters different, no byte is consumed: 7, 6 and 8 are
    /// left. In the first case 8 - 7 = 1 is left, and disposing the result takes the version back
    /// to 0.
    /// </summary>
    [Theory]
    [InlineData("5645520000000501", 5, 1)]
    [InlineData("564552000003E9", 0, 7)]
    [InlineData("564552000000", 0, 6)]
    [InlineData("5645530000000501", 0, 8)]
    public void A_version_mark_is_optional(string bytes, int version, int left)
    {
        var stream = new ByteArrayInputStream(Convert.FromHexString(bytes));
        using (StreamUtil.ReadVersion(stream))
            Assert.Equal(version, stream.Version);
        Assert.Equal(left, stream.Available());
        Assert.Equal(0, stream.Version);
    }

    /// <summary>
    /// Empty data and a stored null differ: without any byte the given item is returned untouched,
    /// while a 0 byte gives null even though an item was passed.
    /// </summary>
    [Fact]
    public void An_object_at_the_end_of_the_data_stays_as_it_is()
    {
        var item = new Item { Number = 3 };
        Assert.Same(item, StreamUtil.ReadObject(new ByteArrayInputStream([]), item));
        Assert.Null(StreamUtil.ReadObject(new ByteArrayInputStream([0]), item));
        Assert.Equal(8, StreamUtil.ReadObject(new ByteArrayInputStream([1, 0, 0, 0, 8]), item)!.Number);
        Assert.Equal(8, StreamUtil.ReadObject<Item>(new ByteArrayInputStream([1, 0, 0, 0, 8]))!.Number);
    }

    [Fact]
    public void Values_of_the_library_come_back_and_the_marker_reads_as_none()
    {
        var os = new ByteArrayOutputStream();
        StreamUtil.WriteCylinder(os, new Cylinder(1, 2, 3, 4, 5));
        StreamUtil.WritePoint(os, new Point(123456789, 123456789, 0));
        StreamUtil.WriteSizeF(os, SizeF.Null);
        var stream = new ByteArrayInputStream(os.ToByteArray());
        Assert.Equal(new Cylinder(1, 2, 3, 4, 5), StreamUtil.ReadCylinder(stream));
        // Two coordinates match the marker but the third is 0, so the point still counts as a real
        // one.
        Assert.False(StreamUtil.ReadPoint(stream).IsEmpty);
        Assert.True(StreamUtil.ReadSizeF(stream).IsEmpty);
    }

    /// <summary>
    /// Steps belong to the level on which they were added. The first pop runs 2, and then 3, which
    /// was added meanwhile. The second pop has no push of its own and must leave step 1 waiting for
    /// ExecuteFinalDeserialize.
    /// </summary>
    [Fact]
    public void Deferred_steps_run_in_order_with_those_they_add()
    {
        var ran = new List<int>();
        StreamUtil.AddFinalDeserialize(() => ran.Add(1));
        StreamUtil.PushFinalDeserialize();
        StreamUtil.AddFinalDeserialize(() =>
        {
            ran.Add(2);
            StreamUtil.AddFinalDeserialize(() => ran.Add(3));
        });
        StreamUtil.PopFinalDeserialize();
        StreamUtil.PopFinalDeserialize();
        Assert.Equal([2, 3], ran);
        StreamUtil.ExecuteFinalDeserialize();
        Assert.Equal([2, 3, 1], ran);
    }

    [Fact]
    public void Numbers_are_coded_in_both_orders()
    {
        Assert.Equal([0, 0, 0, 1], EncodeUtil.IntToByteAry(1, true));
        Assert.Equal([1, 0, 0, 0], EncodeUtil.IntToByteAry(1, false));
        // An array of exactly four bytes is reversed in place by the call, so its contents can't
        // be used again as they were; a longer one is left alone.
        byte[] exact = [0, 0, 0, 0x2A];
        Assert.Equal(42, EncodeUtil.ByteAryToInt(exact, true));
        Assert.Equal([0x2A, 0, 0, 0], exact);
        byte[] longer = [0, 0, 0, 0x2A, 0xFF, 0xFF];
        Assert.Equal(42, EncodeUtil.ByteAryToInt(longer, true));
        Assert.Equal([0, 0, 0, 0x2A, 0xFF, 0xFF], longer);
        // Too few bytes throw in both directions, also when the target array is shorter than the
        // eight bytes of a long.
        Assert.ThrowsAny<ArgumentException>(() => EncodeUtil.ByteAryToInt([1, 2], true));
        Assert.Throws<IndexOutOfRangeException>(() => EncodeUtil.LongToByteAry(1L, new byte[4], true));
    }
}
