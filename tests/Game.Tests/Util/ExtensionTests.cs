/*
 * Pins the edge cases of the extension helpers for numbers, arrays, texts, lists and sequences, of
 * the containers CacheArray and Darray, and of the type search in AssemblyUtil. The tests share no
 * state. Most of what they hold fast is the answer to null, empty, absent or crossed input, which
 * callers can rely on instead of checking first.
 */
namespace Town.Tests;

public class ExtensionTests
{
    enum Fruit { Apple, Pear }

    /// <summary>
    /// Only the public fields may appear in the text that ToString2 builds; the private field and
    /// the property are here to show that they stay out.
    /// </summary>
    class Sample
    {
        public int x = 3;
        public float y = 4.5f;
        int hidden_ = 1;

        public int Hidden => hidden_;
    }

    [Fact]
    public void TheLowerBoundWins()
    {
        // The first case has its bounds crossed: 5 between 10 and 0 gives 10, where Math.Clamp
        // would throw.
        Assert.Equal([10, 0, 10, 7], new[] { 5.Clamp(10, 0), (-3).Clamp(0, 10), 12.Clamp(0, 10), 7.Clamp(0, 10) });
        Assert.Equal(2.5, 1.0.Clamp(2.5, 1));
        Assert.Equal(4f, 9f.ClampMax(4f));
    }

    [Fact]
    public void Membership()
    {
        Assert.True(3.IsAny(1, 3));
        // Without candidates nothing can match, so IsAny is false and IsNone is true.
        Assert.False(3.IsAny());
        Assert.True(3.IsNone());
        Assert.True(Fruit.Pear.IsAny(Fruit.Apple, Fruit.Pear));
        Assert.False(Fruit.Pear.IsAny(Fruit.Apple));
    }

    [Fact]
    public void ArraysCompareByElements()
    {
        Assert.True(((int[]?)null).EqualElements(null));
        // Null equals null, but an absent array is not the same as an empty one.
        Assert.False(((int[]?)null).EqualElements([]));
        Assert.True(new int[0].EqualElements([]));
        Assert.False(new[] { 1, 2 }.EqualElements([1, 3]));
    }

    [Fact]
    public void EveryPlaceGetsItsObject()
    {
        var places = new List<(int, int)>();
        object[][] rows = [new object[2], new object[1]];
        rows.Alloc((row, column, _) => places.Add((row, column)));

        Assert.Equal([(0, 0), (0, 1), (1, 0)], places);
        // Plain objects compare by reference, so three distinct ones show that no place shares its
        // object with another.
        Assert.Equal(3, rows.SelectMany(row => row).Distinct().Count());
    }

    [Fact]
    public void Texts()
    {
        Assert.Equal("Map Chip Data", "MapChipData".SeparateUpperCase());
        // A run of capitals is split as well; only the first letter gets no space before it.
        Assert.Equal("A B C", "ABC".SeparateUpperCase());
        Assert.Equal("name", "Name".HeadToLowerCase());
        Assert.Equal("", "".HeadToLowerCase());
        Assert.Equal("Sample (x : 3, y : 4.5)", new Sample().ToString2(""));
        // The argument is an ending to be taken off the type name: Sample without ple is Sam.
        Assert.Equal("Sam (x : 3, y : 4.5)", new Sample().ToString2("ple"));
        Assert.Throws<FormatException>(() => "1.5".ToInt());
    }

    [Fact]
    public void QuestionsToVectors()
    {
        var numbers = new[] { 4, 7, 10 }.ToVector();

        Assert.Equal(21, numbers.Sum());
        Assert.Equal(1, numbers.IndexOf(n => n > 5));
        Assert.Equal(2, numbers.Count(n => n > 5));
        Assert.Equal([7, 10], numbers.Where(n => n > 5).ToArray());
        Assert.Equal(["4", "7", "10"], numbers.Select(n => n.ToString()).ToArray());
        Assert.Equal([4, 7, 10, 4, 7, 10], numbers.Concat(numbers).ToArray());
        Assert.Null(new Vector<string>().Search(text => true));
        // The order after a shuffle is random, so the elements are sorted before they are
        // compared.
        Assert.Equal([4, 7, 10], numbers.Shuffle().ToArray().Order());
    }

    /// <summary>
    /// Forward and backward swap the item with its neighbour and leave it alone at the end of the
    /// list. An absent item is put in by first and backward at the front and by last just before
    /// the last element, while forward adds nothing. An empty list stays empty.
    /// </summary>
    [Theory]
    [InlineData("abc", "first", 'c', "cab")]
    [InlineData("abc", "last", 'a', "bca")]
    [InlineData("abc", "forward", 'b', "bac")]
    [InlineData("abc", "backward", 'b', "acb")]
    [InlineData("abc", "forward", 'a', "abc")]
    [InlineData("abc", "backward", 'c', "abc")]
    [InlineData("abc", "first", 'x', "xabc")]
    [InlineData("abc", "last", 'x', "abxc")]
    [InlineData("abc", "backward", 'x', "xabc")]
    [InlineData("abc", "forward", 'x', "abc")]
    [InlineData("", "first", 'x', "")]
    public void ItemsMoveWithinAList(string before, string move, char item, string after)
    {
        var list = before.ToList();
        switch (move)
        {
            case "first": list.MoveFirst(item); break;
            case "last": list.MoveLast(item); break;
            case "forward": list.MoveForward(item); break;
            case "backward": list.MoveBackward(item); break;
        }
        Assert.Equal(after, string.Concat(list));
    }

    [Fact]
    public void AbsentListsAndSequences()
    {
        // Extension methods can be called on null. A null list counts as empty and RandomOrDefault
        // falls back to its argument; ToVector turns null into an empty vector, but ToQueue passes
        // the null on.
        List<int>? none = null;
        Assert.True(none.IsNullOrEmpty());
        Assert.False(none.HasAny());
        Assert.Equal(-5, none.RandomOrDefault(-5));
        Assert.Equal("source length is 0.", Assert.Throws<InvalidOperationException>(() => new List<int>().Random()).Message);
        Assert.True(((int[]?)null).ToVector().IsEmpty());
        Assert.Null(((int[]?)null).ToQueue());
        Assert.Null(new Dictionary<int, string>().GetValue(3));
    }

    [Fact]
    public void RemovedPlacesAreUsedAgain()
    {
        var list = new CacheArray<string>();
        foreach (string s in (string[])["a", "b", "c"])
            list.Add(s);
        // After the removal c moves up to index 1, so index 2 is out of range. The blank at the
        // end of the message belongs to it.
        list.Remove("b");
        Assert.Equal(["a", "c"], list.ToVector().ToArray());
        Assert.Equal("array out ", Assert.Throws<IndexOutOfRangeException>(() => list.ElementAt(2)).Message);

        // Step by step: a c d, then e a c d, then reversed d c a e.
        list.Add("d");
        list.Insert(0, "e");
        list.Reverse();
        Assert.Equal(["d", "c", "a", "e"], list.ToVector().ToArray());
        list.Clear();
        Assert.True(list.IsEmpty);
        list.Add("f");
        Assert.Equal("f", list.FirstElement());
    }

    [Fact]
    public void TheArrayGrowsByPowersOfTwo()
    {
        var array = new Darray<int>();
        var capacities = new List<int>();
        for (int i = 1; i <= 9; i++)
        {
            array.Add(i);
            capacities.Add(array.Capacity);
        }
        // The capacity doubles when an element finds no room: the fifth raises it from 4 to 8, the
        // ninth from 8 to 16.
        Assert.Equal([1, 2, 4, 4, 8, 8, 8, 8, 16], capacities);
        Assert.False(array.Remove(1));
        Assert.Equal(Enumerable.Range(1, 9), array.ToList());
        array.Clear();
        // Clear keeps the storage of 16 but counts none of it, so a search for 0 finds nothing.
        Assert.Equal((0, 16, -1), (array.Count, array.Capacity, array.IndexOf(0)));
    }

    [Fact]
    public void FindsTheTypesOfTheGame()
    {
        var records = AssemblyUtil.FindTypesBasedOn<BaseData>().ToList();
        Assert.Contains(typeof(MapChipData), records);
        Assert.DoesNotContain(typeof(BaseData), records);
        // The type asked for is left out of its own result, so a class without subclasses gives an
        // empty one.
        Assert.Empty(AssemblyUtil.FindTypesBasedOn<MapChipData>());
    }
}
