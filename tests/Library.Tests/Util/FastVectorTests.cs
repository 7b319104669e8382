using VeltaLibrary;

namespace Library.Tests.Util;

public class FastVectorTests
{
    [Fact]
    public void Storage_grows_by_a_fixed_number()
    {
        FastVector<string> vector = Of("a", "b", "c");
        Assert.Equal((3, 4), (vector.Size(), vector.Capacity()));
        Assert.EndsWith(":size=4", vector.ToString());
        var wide = new FastVector<int>(4, 10);
        for (int i = 0; i < 5; i++)
            wide.Add(i);

        Assert.Equal(14, wide.Capacity());
        var stuck = new FastVector<int>(1, 0);
        stuck.Add(1);
        Assert.Throws<IndexOutOfRangeException>(() => stuck.Add(2));
        Assert.Equal((1, 1), (stuck.Size(), stuck.Capacity()));
    }

    [Fact]
    public void Emptying_can_keep_the_storage()
    {
        FastVector<string> vector = Of("a", "b", "c");
        vector.RemoveAllElementsKeep();
        Assert.Equal("b", vector.ElementAt(1));
        Assert.Equal(4, vector.Capacity());
        vector.Add("x");
        Assert.Equal(["x"], vector);
        vector.Clear();
        Assert.Equal(0, vector.Capacity());
        Assert.Throws<NullReferenceException>(() => vector.FirstElement());
        Assert.Empty(vector);
    }

    [Fact]
    public void Setting_the_size_reallocates_only_where_it_must()
    {
        FastVector<string> vector = Of("a", "b", "c");
        vector.SetSize(4);
        Assert.Equal((4, 4), (vector.Size(), vector.Capacity()));
        vector.SetSize(10);
        Assert.Equal((10, 10), (vector.Size(), vector.Capacity()));
        vector.SetSize(1);
        Assert.Equal((1, 1), (vector.Size(), vector.Capacity()));
        Assert.ThrowsAny<Exception>(() => vector.SetSize(-1));
        Assert.Equal(["a"], vector);
    }

    [Fact]
    public void Insertions_removals_and_searches()
    {
        FastVector<string> vector = Of("a", "b");
        vector.InsertElementAt("x", 0);
        vector.InsertElementAt("z", 3);
        Assert.Equal(["x", "a", "b", "z"], vector);
        vector.RemoveElementAt(1);
        Assert.Equal(["x", "b", "z"], vector);
        string equalButOther = new(['b']);
        Assert.Equal(1, vector.IndexOf(equalButOther));
        Assert.Equal(-1, vector.IndexOfFast(equalButOther));
        Assert.False(vector.RemoveElementFast(equalButOther));
        Assert.True(vector.RemoveElement(equalButOther));
        Assert.False(vector.Contains(null!));
        Assert.Equal(-1, vector.IndexOf("x", 2));
        Assert.Equal(-1, vector.LastIndexOf("x", -1));
        Assert.Throws<IndexOutOfRangeException>(() => vector.ElementAt(vector.Capacity()));
    }

    static FastVector<string> Of(params string[] values)
    {
        var vector = new FastVector<string>();
        foreach (string value in values)
            vector.Add(value);

        return vector;
    }
}
