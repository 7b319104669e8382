using VeltaLibrary;

namespace Library.Tests.Util;

public class VectorTests
{
    [Fact]
    public void A_vector_and_its_untyped_view_show_the_same_elements()
    {
        var numbers = new Vector<int>();
        Vector view = numbers;
        view.Add(7);
        Assert.Equal(7, numbers.FirstElement());
        Assert.True(numbers == view);
        Assert.True(numbers.Equals(view));
        Assert.False(new Vector<int>() == new Vector<int>());
        Assert.False(numbers == null);
        Assert.True((Vector<int>?)null == null);

        view.Add("text");
        view.Add(null);
        Assert.Throws<InvalidCastException>(() => numbers.ElementAt(1));
        Assert.Throws<NullReferenceException>(() => numbers.ElementAt(2));
    }

    [Fact]
    public void An_empty_vector_has_default_ends_and_a_list_has_none()
    {
        Assert.Equal(0, new Vector<int>().FirstElement());
        Assert.Null(new Vector<string>().LastElement());
        Assert.Throws<ArgumentOutOfRangeException>(() => new VList<int>().FirstElement());
        Assert.Throws<ArgumentOutOfRangeException>(() => new VList<int>().LastElement());
    }

    [Fact]
    public void The_size_can_be_set()
    {
        Vector<int> vector = Of(1, 2);
        vector.SetSize(5);
        Assert.Equal([1, 2, 0, 0, 0], vector.ToArray());
        vector.SetSize(1);
        Assert.Equal([1], vector.ToArray());
        Assert.Throws<ArgumentOutOfRangeException>(() => vector.SetSize(-1));
        Assert.True(vector.IsEmpty());
    }

    [Fact]
    public void Searches_and_removals()
    {
        Vector<int> vector = Of(4, 9, 4);
        Assert.Equal(2, vector.LastIndexOf(4));
        Assert.Equal(0, vector.LastIndexOf(4, 1));
        Assert.Equal(-1, vector.IndexOf(4, 3));
        Assert.Throws<ArgumentOutOfRangeException>(() => vector.IndexOf(4, 4));
        Assert.Equal(-1, new Vector<int>().LastIndexOf(4));
        Assert.Throws<ArgumentOutOfRangeException>(() => new Vector<int>().LastIndexOf(4, 0));
        Assert.True(vector.RemoveElement(4));
        Assert.False(vector.RemoveElement(5));
        Assert.Equal([9, 4], vector.ToArray());
        Assert.Throws<ArgumentOutOfRangeException>(() => vector.ElementAt(-1));
        vector.InsertElementAt(1, 2);
        vector.SetElementAt(8, 0);
        var part = new int[2];
        vector.CopyInto(part);
        Assert.Equal([8, 4], part);
    }

    [Fact]
    public void Capacity_doubles_from_four()
    {
        var vector = new Vector<int>(0, 5);
        vector.Add(1);
        Assert.Equal(4, vector.Capacity());
        vector.SetSize(5);
        Assert.Equal(8, vector.Capacity());
        vector.EnsureCapacity(10);
        Assert.Equal(10, vector.Capacity());
        vector.TrimToSize();
        Assert.Equal(5, vector.Capacity());
    }

    [Fact]
    public void A_walk_fails_at_the_step_after_a_change()
    {
        Vector<int> vector = Of(1, 2, 3);
        Vector<int>.Enumerator walk = vector.GetEnumerator();
        vector.Add(4);
        Assert.True(walk.MoveNext());
        vector.Add(5);
        Assert.Throws<InvalidOperationException>(() => walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.Equal(15, vector.Sum());
    }

    static Vector<int> Of(params int[] values)
    {
        var vector = new Vector<int>();
        foreach (int value in values)
            vector.Add(value);

        return vector;
    }
}
