/*
 * Checks Property, a record of five lists (child records, ints, longs, strings and byte arrays),
 * in its stored form, when loading into existing lists, when copying and when refusing bad data.
 */
using VeltaLibrary;

namespace Library.Tests;

public class PropertyTests
{
    /// <summary>
    /// After the section count, each section has its index, its element count and the elements; a
    /// missing list counts 0. A child is preceded by its length, 0x2C = 44 = 4 + 5 * 8. A null
    /// string is stored like an empty one, while a null byte array gets -1.
    /// </summary>
    [Fact]
    public void The_stored_form_is_five_sections_in_order()
    {
        Assert.Equal("00000005" + "0000000000000000" + "0000000100000000" + "0000000200000000" + "0000000300000000" + "0000000400000000",
            Convert.ToHexString(new Property().ToByteArray()));

        var record = new Property([new Property()], [7], [-1], ["A", null], [[9], null]);
        Assert.Equal(
            "00000005"
            + "0000000000000001" + "0000002C" + Convert.ToHexString(new Property().ToByteArray())
            + "000000010000000100000007"
            + "0000000200000001FFFFFFFFFFFFFFFF"
            + "0000000300000002" + "0000000141" + "00000000"
            + "0000000400000002" + "0000000109" + "FFFFFFFF",
            Convert.ToHexString(record.ToByteArray()));
    }

    /// <summary>
    /// An existing list keeps its length: three saved ints overwrite the first three of five, and
    /// an empty list takes none. A null list is created in full. The child is merged into a new
    /// object, so the old one keeps 8, 9.
    /// </summary>
    [Fact]
    public void Loading_fills_the_lists_that_are_there()
    {
        byte[] saved = new Property([new Property(null, [5], null, null, null), new Property()], [1, 2, 3], [4], ["x", "y"], [[1]]).ToByteArray();

        var record = new Property([new Property(null, [8, 9], null, null, null)], [9, 9, 9, 9, 9], [], null, null);
        var child = record.pros![0]!;
        record.Load(saved);
        Assert.Equal([1, 2, 3, 9, 9], record.ints!);
        Assert.Empty(record.lngs!);
        Assert.Equal<string?>(["x", "y"], record.strs!.AsEnumerable());
        Assert.Equal([5, 9], Assert.Single(record.pros!)!.ints!);
        Assert.Equal([8, 9], child.ints!);
    }

    [Fact]
    public void A_copy_shares_nothing()
    {
        var record = new Property([new Property(null, [1], null, null, null)], [1], null, ["a"], [[1], null]);
        byte[] before = record.ToByteArray();
        var copy = record.ToProperty();
        record.ints![0] = record.bins![0]![0] = 2;
        record.pros![0]!.ints![0] = 2;
        Assert.Equal(before, copy.ToByteArray());
        // Afterwards the null entry is an empty array too.
        record.DisposeBin();
        Assert.Equal([[], []], record.bins);
    }

    [Fact]
    public void Cut_off_and_deeply_nested_data_is_refused()
    {
        byte[] saved = new Property(null, [1, 2, 3], null, null, null).ToByteArray();
        for (int length = 0; length < saved.Length; length++)
            Assert.Throws<EOFException>(() => new Property().Load(saved[..length]));
        // Claims 0x7FFFFFFF ints but holds one, and must be refused as cut off.
        Assert.Throws<EOFException>(() => new Property().Load(Convert.FromHexString("0000000500000001" + "7FFFFFFF" + "00000001")));

        var old = new Property();
        // The older loader accepts data that ends before the last two sections, whose empty
        // headers take 8 bytes each.
        old.Load_iOS_OLD(saved[..^16]);
        Assert.Equal([1, 2, 3], old.ints!);

        // Seventy levels exceed the allowed depth and are refused with an exception before
        // recursion can exhaust the stack.
        var deep = new Property();
        for (int i = 0; i < 70; i++)
            deep = new Property { pros = [deep] };
        Assert.Throws<InvalidDataException>(() => new Property().Load(deep.ToByteArray()));
    }
}
