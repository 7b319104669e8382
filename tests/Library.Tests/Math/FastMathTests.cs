/*
 * Pins the conventions of FastMath, Transform and Vector3D: angles in degrees, which inputs are
 * refused and with which exception, the order in which transform steps apply, and the layout of
 * the matrix. Code that passes angles or raw matrix values around depends on these choices.
 */
using VeltaLibrary;

namespace Library.Tests.Math;

public class FastMathTests
{
    /// <summary>
    /// Negative angles are raised by 180, so (1, -1) gives -45 + 180 = 135 and (0, -1) gives -90 +
    /// 180 = 90.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 45)]
    [InlineData(1, -1, 135)]
    [InlineData(-1, 0, 180)]
    [InlineData(0, -1, 90)]
    public void Atan2_stays_within_half_a_turn(float horizontal, float vertical, float expected) =>
        Assert.Equal(expected, FastMath.Atan2(horizontal, vertical));

    [Fact]
    public void Functions_take_degrees_and_refuse_what_has_no_answer()
    {
        Assert.Equal(0.5f, FastMath.Sin(30));
        Assert.NotEqual(0, FastMath.Cos(90));
        Assert.Equal(0, FastMath.Tan(float.PositiveInfinity));
        Assert.Equal("asin OutOfRange:1.5 / [-1, 1]", Assert.Throws<ArithmeticException>(() => FastMath.Asin(1.5f)).Message);
        Assert.Throws<ArgumentException>(() => FastMath.Asin(float.NaN));
        // Inner integers count 4096 to the unit: 1.5 * 4096 = 6144. 524288 * 4096 is 2^31, one
        // more than an int holds, and is cut to int.MaxValue, while 600000 is refused.
        Assert.Equal(6144, FastMath.FloatToInnerInt(1.5f));
        Assert.Equal(1.5f, FastMath.InnerIntToFloat(6144));
        Assert.Throws<ArgumentException>(() => FastMath.FloatToInnerInt(600000));
        Assert.Equal(int.MaxValue, FastMath.FloatToInnerInt(524288));
    }

    [Fact]
    public void Later_steps_of_a_transform_work_first()
    {
        var transform = new Transform();
        // The translation, added last, meets the point first: (0 + 1) * 2 = 2. The other order
        // would give 1.
        transform.Scale(2, 2, 2);
        transform.Translate(1, 0, 0);
        float x = 0;
        float y = 0;
        float z = 0;
        transform.TransVector(ref x, ref y, ref z);
        Assert.Equal((2, 0, 0), (x, y, z));

        transform.SetIdentity();
        // The axis has length 2 and must still give a pure rotation. The results are compared to
        // six places because the cosine of 90 degrees is not exactly 0.
        transform.Rotate(0, 0, 2, 90);
        var turned = new Vector3D();
        transform.TransVector(new Vector3D(1, 0, 0), turned);
        Assert.Equal(0, turned.x_, 6);
        Assert.Equal(1, turned.y_, 6);
    }

    [Fact]
    public void An_axis_without_direction_is_refused_and_changes_nothing()
    {
        var transform = new Transform();
        transform.Translate(1, 2, 3);
        Assert.Throws<ArithmeticException>(() => transform.Rotate(0, 0, 0, 0));
        Assert.Throws<ArgumentException>(() => transform.Rotate(0, 0, 0, 10));
        Assert.Throws<ArgumentException>(() => transform.Scale(float.PositiveInfinity, 1, 1));
        var values = new float[16];
        transform.Get(values);
        // The refused calls left the translation as it was. It sits at indexes 3, 7 and 11, so
        // transposing moves the 3 from index 11 to 14.
        Assert.Equal([1, 0, 0, 1, 0, 1, 0, 2, 0, 0, 1, 3, 0, 0, 0, 1], values);
        transform.Transpose();
        Assert.Equal(3, transform.Get(14));
    }

    [Fact]
    public void A_view_looks_ahead_along_z_with_y_down()
    {
        var transform = new Transform();
        // The up vector has length 3 but must not scale the result: y just changes its sign, and z
        // keeps its distance of 4.
        transform.LookAt(new Vector3D(0, 0, 0), new Vector3D(0, 0, 5), new Vector3D(0, 3, 0));
        float x = 0;
        float y = 1;
        float z = 4;
        transform.TransVector(ref x, ref y, ref z);
        Assert.Equal((0, -1, 4), (x, y, z));
    }

    [Fact]
    public void Vectors()
    {
        var vector = new Vector3D(3, 0, 4);
        // The length is 5, so 3 and 4 become 0.6 and 0.8; a zero vector has no direction and
        // throws. Cross, like Normalize, writes its result into the vector it is called on.
        vector.Normalize();
        Assert.Equal((0.6f, 0f, 0.8f), (vector.x_, vector.y_, vector.z_));
        Assert.Throws<ArithmeticException>(() => new Vector3D().Normalize());
        vector.Set(1, 0, 0);
        vector.Cross(new Vector3D(0, 1, 0));
        Assert.Equal((0f, 0f, 1f), (vector.x_, vector.y_, vector.z_));
    }
}
