/*
 * Checks the array helpers for sorting, searching, copying with changes, extremes, shuffling and
 * trimming. The tests share no state: each calls the static methods on small arrays and compares
 * whole results, including those for null, empty and out-of-range input.
 */
using VeltaLibrary;

namespace Library.Tests.Util;

public class ArrayUtilTests
{
    [Theory]
    [InlineData(10)]
    [InlineData(500)]
    public void Sorting_keeps_the_order_of_equal_elements(int count)
    {
        // The fixed seed gives the same list on every run.
        var random = new Random(1);
        (int Key, int Place)[] list = [.. Enumerable.Range(0, count).Select(i => (random.Next(20), i))];
        // OrderBy is stable, so it gives the wanted order of equal keys. With 500 elements and
        // only 20 keys there must be many of them.
        var expected = list.OrderBy(e => e.Key).ToArray();
        ArrayUtil.Sort(list, (x, y) => x.Key - y.Key);
        Assert.Equal(expected, list);
    }

    [Fact]
    public void Ranges_and_defaults()
    {
        int[] numbers = [3, 1, 2, 0];
        // Sorts from index 2, and -1 stands for up to the end: only 2 and 0 change places.
        ArrayUtil.Sort(numbers, 2, -1);
        Assert.Equal([3, 1, 0, 2], numbers);
        ArrayUtil.Sort(numbers);
        Assert.Equal([0, 1, 2, 3], numbers);
        string?[] texts = ["b", null, "a"];
        ArrayUtil.Sort(texts);
        // Null sorts before any text.
        Assert.Equal(new[] { null, "a", "b" }, texts);
        KeyValuePair<int, int>[] pairs = [new(1, 2)];
        // A pair has no order of its own, so a comparison is demanded even for one element; an
        // empty array passes without.
        Assert.Equal("比較メソッドを指定してください。", Assert.Throws<Exception>(() => ArrayUtil.Sort(pairs)).Message);
        ArrayUtil.Sort(Array.Empty<KeyValuePair<int, int>>());
        ArrayUtil.Sort<int>(null);
    }

    [Fact]
    public void An_exchange_function_gets_neighbours_in_the_wrong_order()
    {
        int[] numbers = [4, 3, 1, 2];
        // With an exchange function the sort moves nothing itself, so the callback has to swap.
        // Each swap of neighbours puts one pair right, and 4, 3, 1, 2 has five wrong pairs, so it
        // is called five times.
        ArrayUtil.Sort(numbers, null, (x, y) =>
        {
            Assert.Equal(x + 1, y);
            Assert.True(numbers[x] > numbers[y]);
            (numbers[x], numbers[y]) = (numbers[y], numbers[x]);
        });
        Assert.Equal([1, 2, 3, 4], numbers);
    }

    [Fact]
    public void Quick_sort_compares_equal_elements_once_and_may_be_nested()
    {
        int[] same = [2, 2, 2];
        int comparisons = 0;
        ArrayUtil.QuickSort(same, (x, y) =>
        {
            comparisons++;
            return x - y;
        });
        // Three equal elements take two comparisons, not one for each of the three pairs.
        Assert.Equal(2, comparisons);

        // 7919 shares no factor with 200, so the remainders are the numbers 0 to 199, each once,
        // in mixed order.
        int[] numbers = [.. Enumerable.Range(0, 200).Select(i => i * 7919 % 200)];
        ArrayUtil.QuickSort(numbers, (x, y) =>
        {
            int[] inner = [3, 1, 2];
            // A sort inside the comparison must not disturb the one that is running.
            ArrayUtil.QuickSort(inner);
            return x - y;
        });
        Assert.Equal(Enumerable.Range(0, 200), numbers);
    }

    [Fact]
    public void Searches_give_the_first_match()
    {
        int[] numbers = [5, 7, 5];
        Assert.Equal(0, ArrayUtil.Search(numbers, 5));
        // The search starts at index 1, but the result counts from the start of the array.
        Assert.Equal(2, ArrayUtil.Search(numbers, 5, 1, -1));
        Assert.Equal(-1, ArrayUtil.Search(numbers, 9));
        Assert.Equal(-1, ArrayUtil.Search((int[]?)null, 9));
        Assert.Equal(1, ArrayUtil.Search(numbers, "7", (int x, string y) => x.ToString() == y));
    }

    [Fact]
    public void New_arrays_leave_the_old_ones_alone()
    {
        string[] ary = ["a", "b"];
        Assert.Equal(["a", "x", "b"], ArrayUtil.Insert(ary, 1, "x"));
        Assert.Equal(["a", "b", "c"], ArrayUtil.Add(ary, "c"));
        Assert.Equal(["b"], ArrayUtil.Remove(ary, 0));
        // Expand also shortens when the length is smaller than the array's.
        Assert.Equal(["a"], ArrayUtil.Expand(ary, 1));
        Assert.Equal(new[] { "a", "b", null }, ArrayUtil.Expand(ary, 3));
        // The results above were new arrays, so the source is unchanged.
        Assert.Equal(["a", "b"], ary);
        Assert.True(ArrayUtil.Equals(ary, ArrayUtil.Copy(ary)));
        Assert.False(ArrayUtil.Equals(ary, null));
        Assert.ThrowsAny<ArgumentException>(() => ArrayUtil.Insert(ary, 3, "x"));
        Assert.ThrowsAny<ArgumentException>(() => ArrayUtil.Remove(ary, 2));
        Assert.Null(ArrayUtil.Add(null, 1));
    }

    [Fact]
    public void Extremes_and_shuffles()
    {
        Assert.Equal((int.MinValue, -1), (ArrayUtil.GetHigh([]), ArrayUtil.GetHighIndex([])));
        // All places of the highest value are given, while GetLowIndex gives the first of equals.
        Assert.Equal([1, 2], ArrayUtil.GetHighIndices([3, 7, 7, 1]));
        Assert.Equal(1, ArrayUtil.GetLowIndex([4, 2, 2]));
        int[] numbers = [.. Enumerable.Range(0, 100)];
        ArrayUtil.Shuffle(numbers);
        Assert.Equal(Enumerable.Range(0, 100), numbers.Order());
        Assert.NotEqual(Enumerable.Range(0, 100), numbers);
    }

    [Fact]
    public void The_trimmed_area_holds_every_kept_cell()
    {
        // The function answers true for cells to trim. Kept are (1,1) and (2,2), so the area
        // starts at 1,1 and is 2 - 1 + 1 = 2 wide and high.
        Assert.Equal(new Rect(1, 1, 2, 2), ArrayUtil.GetTrimArea(4, 3, (x, y) => (x, y) is not ((1, 1) or (2, 2))));
        Assert.Equal(new Rect(-1, -1, 1, 1), ArrayUtil.GetTrimArea(4, 3, (_, _) => true));
        // A width of 0 has no cells, so the result is the same as when all are trimmed.
        Assert.Equal(new Rect(-1, -1, 1, 1), ArrayUtil.GetTrimArea(0, 3, (_, _) => false));
    }
}
