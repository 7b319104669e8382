/*
 * Tests BspMap, a grid that finds objects by the cells their rectangles touch. An object keeps its
 * own BspKey, and after it moves the map must be told through Update.
 */
using VeltaLibrary;

namespace Library.Tests.Math;

public class BspMapTests
{
    /// <summary>
    /// The right edge is exclusive: 0 to 10 stays in cell 0, and 11 reaches cell 1. A left edge
    /// exactly on a negative border also takes in the cell before it, so -10 gives -2.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 0, 0)]
    [InlineData(0, 11, 0, 1)]
    [InlineData(-10, 10, -2, -1)]
    [InlineData(-9, 5, -1, -1)]
    public void Cells_of_a_rectangle(float x, float width, int first, int last) =>
        Assert.Equal(new BspRange(first, 0, last, 0), new BspMap<Thing>(10, 10).GetBspPoints(new RectF(x, 0, width, 10)));

    [Fact]
    public void Every_object_is_found_once_wherever_it_moves()
    {
        var map = new BspMap<Thing>(10, 10);
        var large = new Thing(new RectF(-30, -30, 100, 100));
        var small = new Thing(new RectF(5, 5, 2, 2));
        map.Add(large);
        map.Update(small);
        Assert.Equal([large, small], map.GetRange(-100, -100, 300, 300));
        // GetRange hands out the same list object again, so a caller must use or copy a result
        // before the next call.
        Assert.Same(map.GetRange(0, 0, 8, 8), map.GetRange(-100, -100, 300, 300));

        small.Place = new RectF(500, -500, 2, 2);
        map.Update(small);
        Assert.Equal([large], map.GetRange(0, 0, 8, 8));
        Assert.Equal([small], map.GetRange(495, -505, 10, 10));
        Assert.Empty(map.GetRange(90000, 0, 10, 10));

        map.Remove(small);
        // Removing an object that was never added does nothing, so large remains and the count is
        // 1.
        map.Remove(new Thing(default));
        Assert.Equal(1, map.Count);
        Assert.Empty(map.GetRange(495, -505, 10, 10));
    }

    sealed class Thing(RectF place) : IBspObject
    {
        BspKey? key_;

        public RectF Place { get; set; } = place;

        public bool GetBspRect(out RectF rect)
        {
            rect = Place;
            return true;
        }

        public BspKey? GetBspKey() => key_;

        public void SetBspKey(BspKey key) => key_ = key;
    }
}
