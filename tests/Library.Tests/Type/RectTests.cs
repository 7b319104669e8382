/*
 * Checks the edges, centre, scaling and conversions of Rect and its relatives, and the packing of
 * Color. The int shapes cut fractions off towards zero, so several cases use negative or odd
 * numbers, where another rounding would show.
 */
using VeltaLibrary;

namespace Library.Tests.Type;

public class RectTests
{
    /// <summary>
    /// With a width of 10 the columns 0 to 9 are inside, so neighbouring rectangles share no point.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(9, 9, true)]
    [InlineData(10, 5, false)]
    [InlineData(5, 10, false)]
    [InlineData(-1, 5, false)]
    public void The_left_and_top_edges_are_inside_the_others_outside(int x, int y, bool inside)
    {
        Assert.Equal(inside, new Rect(0, 0, 10, 10).Contains(x, y));
        Assert.Equal(inside, new RectF(0, 0, 10, 10).Contains(x, y));
    }

    [Fact]
    public void Empty_and_flat_rectangles_contain_nothing()
    {
        Assert.False(new Rect(0, 0, 0, 10).Contains(0, 0));
        Assert.False(Rect.Null.Contains(0, 0));
        // Comparisons with NaN are false, and the answer must then be outside.
        Assert.False(new RectF(0, 0, 10, 10).Contains(float.NaN, 0));
    }

    [Fact]
    public void Moving_the_far_edges_changes_the_size()
    {
        // Right and Bottom change the size and leave the corner: 20 - 2 = 18 and 5 - 3 = 2.
        var rect = new Rect(2, 3, 10, 10) { Right = 20, Bottom = 5 };
        Assert.Equal(new Rect(2, 3, 18, 2), rect);
        // Left moves the whole rectangle at the same width, so Right goes from 20 to 18.
        rect.Left = 0;
        Assert.Equal(18, rect.Right);
    }

    [Fact]
    public void Centre_and_scaling()
    {
        // Half of 5 is cut to 2, giving 1 + 2 = 3; half of -3 is cut to -1.
        Assert.Equal(new Point(3, 3, 0), new Rect(1, 1, 5, 5).Center);
        Assert.Equal(new Point(-1, -1, 0), new Rect(0, 0, -3, -3).Center);
        Assert.Equal(new Rect(4, 8, 12, 16), new Rect(2, 4, 6, 8) * 2);
        // Scaling by a float gives a RectF, so halves are not lost.
        Assert.Equal(new RectF(1, 2, 3, 4), new Rect(2, 4, 6, 8) * 0.5f);
        Assert.Equal(new RectF(0, 0, 5, 5), new RectF(0, 0, 10, 10) * 0.5f);
        Assert.Equal(new Size(4, 6), new Padding(1, 2, 3, 4).Size);
    }

    [Fact]
    public void Shapes_convert_there_and_back()
    {
        Assert.Equal(new Circle(1, -1, 0, 2), (Circle)new CircleF(1.9f, -1.9f, 0, 2.5f));
        Assert.Equal(new Cylinder(0, 0, 0, 2, 7), (Cylinder)new CylinderF(0, 0, 0, 2.5f, 7.5f));
        Assert.True(new Circle(Point.Null, 3) == new Circle(0, 0, 0, 3));
        // The text names the height before the radius, the reverse of the constructor's order.
        Assert.Equal("( X:1 Y:2 H:3 Height:5 Radius:4 )", new Cylinder(1, 2, 3, 4, 5).ToString());
    }

    [Fact]
    public void Colours_clamp_their_parts_and_survive_the_float_form()
    {
        Assert.Equal(unchecked((int)0xFFFF0080), new VeltaLibrary.Color(300, -5, 128).GetArgb());
        var colour = new VeltaLibrary.Color(0xFF000000) { R = 0x1FF };
        Assert.Equal(unchecked((int)0xFFFF0000), colour.GetArgb());
        Assert.Equal("ARGB(40,10,20,30)", new VeltaLibrary.Color(10, 20, 30, 40).ToString());
        // Every step from 0 to 255 has to survive the way to the float colour and back without
        // slipping by one.
        for (int i = 0; i < 256; i++)
        {
            var grey = new VeltaLibrary.Color(i, i, i, i);
            Assert.Equal(grey, new VeltaLibrary.Color(grey.GetColor()));
        }
    }
}
