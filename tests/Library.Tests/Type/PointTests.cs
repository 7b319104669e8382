/*
 * Checks the value types for points and some of their relatives: Point, PointF, Location, Rect,
 * Circle, Cylinder and Color. Their empty state is a flag beside the coordinates, so a value can
 * be empty and still hold numbers. The tests pin down which operations keep that flag, which clear
 * it and which refuse an empty value, along with rounding, hash codes, texts and the byte order of
 * serialising.
 */
using VeltaLibrary;

namespace Library.Tests.Type;

public class PointTests
{
    [Fact]
    public void An_empty_value_equals_null_and_other_empty_values_only()
    {
        Point empty = Point.Null;
        Assert.True(empty.IsEmpty);
        Assert.True(empty == null);
        // The origin is a real place and must not be taken for a missing point.
        Assert.False(empty == new Point(0, 0, 0));
        Assert.False(new Point(0, 0, 0) == null);
        Assert.True(new Point(1, 2, 3) == (object)new Point(1, 2, 3));

        Point moved = empty;
        // Set writes the coordinates but leaves the flag. The operator == treats two empty points
        // as equal whatever they hold, while NotEqual goes through Equals, which sees 1, 2, 3
        // against the old coordinates.
        moved.Set(1, 2, 3);
        Assert.True(moved.IsEmpty);
        Assert.True(moved == empty);
        Assert.NotEqual(moved, empty);
        Assert.Equal("null", moved.ToString());
        if (moved)
            Assert.Fail("An empty point counts as false.");
    }

    [Fact]
    public void Arithmetic_fills_empty_values_and_steps_keep_the_flag()
    {
        // An empty operand counts as zeros and the sum is a real point, whereas ++ steps the
        // coordinates and stays empty.
        Assert.Equal(new Point(1, 2, 3), new Point(1, 2, 3) + Point.Null);
        Assert.Equal(new Point(1, 1, 1), Point.Null + 1);
        Point stepped = Point.Null;
        stepped++;
        Assert.True(stepped.IsEmpty);
        Assert.Equal((1, 1, 1), (stepped.X, stepped.Y, stepped.H));
        Assert.Equal(new Point(-1, 2, 0), -new Point(1, -2, 0));
    }

    [Fact]
    public void Division_cuts_off_and_never_fails()
    {
        Assert.Equal(new Point(3, -3, 1), new Point(7, -7, 3) / 2);
        // A zero divisor gives zero for that coordinate, with a plain number as well as per
        // coordinate below, where 9 / 0 becomes 0.
        Assert.Equal(new Point(0, 0, 0), new Point(5, 5, 5) / 0);
        // Plain int division throws here, because the result does not fit; the point keeps
        // int.MinValue.
        Assert.Equal(int.MinValue, (new Point(int.MinValue, 0, 0) / -1).X);
        Assert.Equal(new Point(2, 0, 5), new Point(4, 9, 5) / new Point(2, 0, 1));
    }

    [Fact]
    public void A_direction_keeps_its_height()
    {
        // The length is that of X and Y alone: 3 and 4 give 5, and H stays 9. With X and Y both
        // zero there is nothing to divide by, and the point comes back unchanged.
        PointF direction = new Point(3, 4, 9).Normalize();
        Assert.Equal(0.6f, direction.X);
        Assert.Equal(0.8f, direction.Y);
        Assert.Equal(9f, direction.H);
        Assert.True(Point.Null.Normalize().IsEmpty);
        Assert.Equal(new PointF(0, 0, 4), new Point(0, 0, 4).Normalize());

        // X and Y double to reach length 10, while H is multiplied by the length itself: 2 * 10 =
        // 20.
        var scaled = new PointF(3, 4, 2) { Length = 10 };
        Assert.Equal(new PointF(6, 8, 20), scaled);
    }

    [Fact]
    public void Texts_and_hash_codes_have_their_fixed_form()
    {
        Assert.Equal("( Xi:1 Yi:-2 Hi:0 )", new Location(1, -2, 0).ToString());
        Assert.Equal("( X:1 Y:2 H:3 )", new Point(1, 2, 3).ToString());
        // The exact hash codes are pinned: 1 * 1000000 + 2 * 1000 + 3 for a Location, the plain
        // sum for a Point.
        Assert.Equal(1002003, new Location(1, 2, 3).GetHashCode());
        Assert.Equal(6, new Point(1, 2, 3).GetHashCode());
        Assert.Equal(4, new PointF(0.15f, 0.25f, 0).GetHashCode());
    }

    [Fact]
    public void Conversions_keep_the_empty_flag_except_from_float_points()
    {
        Assert.True(((PointF)Point.Null).IsEmpty);
        Assert.True(((Location)Point.Null).IsEmpty);
        Assert.False(((Point)PointF.Null).IsEmpty);
        Assert.True(((Rect)RectF.Null).IsEmpty);
        Assert.Equal(new Point(3, -3, 0), (Point)new PointF(3.7f, -3.7f, 0.5f));
        // The vector's second and third parts change places, so its Y becomes the height.
        Assert.Equal(new PointF(1, 3, 2), new PointF(new Vector3D(1, 2, 3)));
        Assert.True(new PointF(null).IsEmpty);
    }

    [Fact]
    public void A_point_that_is_not_a_number_differs_from_itself()
    {
        // The operator follows float comparison, where NaN differs from itself; Equals has to hold
        // for the same value.
        var point = new PointF(float.NaN, 0, 0);
        Assert.False(point == new PointF(float.NaN, 0, 0));
        Assert.True(point.Equals(point));
    }

    [Fact]
    public void Values_are_written_in_field_order_and_empty_ones_refused()
    {
        var stream = new ByteArrayOutputStream();
        new Cylinder(1, 2, 3, 4, 5).Serialize(stream);
        new RectF(1, 2, 3, 4.5f).Serialize(stream);
        new VeltaLibrary.Color(1, 2, 3, 4).Serialize(stream);
        // A refused value must not leave bytes behind, or the reads below would be out of step and
        // Available would not end at 0.
        Assert.Throws<NullReferenceException>(() => Point.Null.Serialize(stream));
        Assert.Throws<NullReferenceException>(() => Circle.Null.Serialize(stream));

        var input = new ByteArrayInputStream(stream.ToByteArray());
        Assert.Equal([1, 2, 3, 4, 5], Enumerable.Range(0, 5).Select(_ => StreamUtil.ReadInt(input)).ToArray());
        var rect = RectF.Null;
        rect.Deserialize(input);
        // Reading fills in the numbers but does not lift the empty flag.
        Assert.True(rect.IsEmpty);
        Assert.Equal(4.5f, rect.Height);
        // A colour is one int with alpha in the highest byte, although the constructor takes alpha
        // last.
        Assert.Equal(0x04010203, StreamUtil.ReadInt(input));
        Assert.Equal(0, input.Available());
    }
}
