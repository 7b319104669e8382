using VeltaLibrary;

namespace Library.Tests;

public class EscapedListTests
{
    [Fact]
    public void Lists_are_read_back_with_null_and_empty_texts()
    {
        Assert.Equal(",\"\"", EscapedList.GetString([null, ""]));
        Assert.Equal<string?>(["a,b", "", null], EscapedList.GetStrArray("\"a\\,b\",\"\",")!.AsEnumerable());
        string?[] list = ["x@y\\", "&,", null];
        Assert.Equal<string?>(list, EscapedList.GetStrArray(EscapedList.GetString(list))!.AsEnumerable());
        Assert.Null(Assert.Single(EscapedList.GetStrArray("")!));
        Assert.Null(EscapedList.GetStrArray(null));
    }

    [Fact]
    public void Nested_lists_are_read_as_they_are_written()
    {
        string?[][][] lists = [[["a", "b&"], [null]], [["@"]]];
        Assert.Equal(lists, EscapedList.GetStrArray3(EscapedList.GetString(lists))!);
    }

    [Fact]
    public void Launch_values_are_read_in_pairs()
    {
        var bundle = new Bundle("name=\"A B\", age=3 quote=\"a\\\"b\" x=y, end");
        Assert.Equal("A B", bundle.GetString("name"));
        Assert.Equal(3, bundle.GetInt("age"));
        Assert.Equal("a\"b", bundle.GetString("quote"));
        Assert.Equal("", bundle.GetString("end"));
        Assert.Equal(7, bundle.GetInt("x", 7));
        Assert.ThrowsAny<Exception>(() => bundle.GetInt("x"));
        Assert.True(new Bundle("").IsEmpty);
    }
}
