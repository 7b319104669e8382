using VeltaLibrary;

namespace Library.Tests.Math;

public class HitTests
{
    static readonly PointF[] square_ = [new(0, 0, 0), new(4, 0, 0), new(4, 4, 0), new(0, 4, 0)];

    [Theory]
    [InlineData(10, 10, false)]
    [InlineData(15, 12, false)]
    [InlineData(11, 11, true)]
    [InlineData(14, 14, true)]
    public void A_point_on_the_edge_of_a_rectangle_is_outside(int x, int y, bool hit)
    {
        Assert.Equal(hit, VeltaMath.CheckHitPointRect(x, y, 10, 10, 5, 5));
        Assert.Equal(hit, VeltaMath.CheckHitPointRect(new Point(x, y, 0), new Rect(10, 10, 5, 5)));
        Assert.Equal(hit, VeltaMath.CheckHitPointRect(new PointF(x, y, 0), new RectF(10, 10, 5, 5)));
    }

    [Theory]
    [InlineData(10, true)]
    [InlineData(11, false)]
    [InlineData(-5, true)]
    [InlineData(-6, false)]
    public void Rectangles_that_touch_overlap(int x, bool hit)
    {
        Assert.Equal(hit, VeltaMath.CheckHitRect(0, 0, 10, 10, x, 0, 5, 5));
        Assert.Equal(hit, VeltaMath.CheckHitRect([0, 0, 10, 10], [x, 0, 5, 5]));
        Assert.Equal(hit, VeltaMath.CheckHitRect(new RectF(0, 0, 10, 10), new RectF(x, 0, 5, 5)));
    }

    [Fact]
    public void Rims_faces_and_triangle_edges_count()
    {
        Assert.True(VeltaMath.CheckHitPointCircle(new PointF(5, 0, 0), new CircleF(0, 0, 0, 5)));
        Assert.True(VeltaMath.CheckHitCircle(new CircleF(0, 0, 0, 2), new CircleF(5, 0, 0, 3)));
        Assert.True(VeltaMath.CheckHitPointBox(new Vector3D(1, 2, 3), new Vector3D(0, 0, 0), new Vector3D(1, 2, 3)));
        Assert.True(VeltaMath.CheckHitPointTriangle(new PointF(2, 0, 0), square_[0], square_[1], square_[2]));
        Assert.True(VeltaMath.CheckHitPointTriangle(new PointF(2, 0, 0), square_[2], square_[1], square_[0]));
        Assert.False(VeltaMath.CheckHitPointTriangle(new PointF(1, 2, 0), square_[0], square_[1], square_[2]));
    }

    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(2, 0, false)]
    [InlineData(4, 2, true)]
    [InlineData(5, 2, false)]
    public void Only_the_first_edge_of_a_polygon_is_outside(float x, float y, bool inside)
    {
        Assert.Equal(inside, VeltaMath.IsContainPoint(square_, x, y));
        Assert.Equal(inside, VeltaMath.IsContainPoint([.. square_.Select(p => new Vector3D(p.X, 9, p.Y))], x, y));
    }

    [Fact]
    public void Segments_cross_at_their_ends_too_but_not_along_each_other()
    {
        var cross = new int[2];
        Assert.True(VeltaMath.CheckHitLine(0, 0, 3, 3, 0, 3, 3, 0, cross));
        Assert.Equal([1, 1], cross);
        Assert.True(VeltaMath.CheckHitLine(0, 0, 4, 0, 4, 0, 4, 9));
        Assert.False(VeltaMath.CheckHitLine(0, 0, 4, 0, 2, 0, 6, 0));
        Hit hit = VeltaMath.CheckHitLine(new PointF(0, 0, 7), new PointF(3, 3, 0), new PointF(0, 3, 0), new PointF(3, 0, 0));
        Assert.Equal(new PointF(1.5f, 1.5f, 7), hit.CrossPoint);
        Assert.False(VeltaMath.CheckHitLine(square_[0], square_[1], square_[2], square_[3]).IsHit);
        Assert.Throws<ArgumentException>(() => VeltaMath.CheckHitLine(0, 0, 3, 3, 0, 3, 3, 0, new int[3]));
    }

    [Theory]
    [InlineData(1, 1, 2, 2, true)]
    [InlineData(1, 0, 3, 0, true)]
    [InlineData(-1, 2, 9, 2, true)]
    [InlineData(-1, -1, -1, 9, false)]
    public void A_segment_meets_a_rectangle(float x1, float y1, float x2, float y2, bool hit) =>
        Assert.Equal(hit, VeltaMath.CheckHitLineRect(new PointF(x1, y1, 0), new PointF(x2, y2, 0), 0, 0, 4, 4));

    [Fact]
    public void A_segment_hits_a_circle_where_it_enters()
    {
        var circle = new CircleF(10, 0, 0, 2);
        Hit hit = VeltaMath.CheckHitLineCircle(new PointF(0, 0, 0), new PointF(16, 0, 4), circle);
        Assert.Equal(new PointF(8, 0, 2), hit.CrossPoint);
        Assert.Equal(0.5f, hit.DeltaTime);
        Assert.False(VeltaMath.CheckHitLineCircle(new PointF(10, 0, 0), new PointF(20, 0, 0), circle).IsHit);
        Assert.False(VeltaMath.CheckHitLineCircle(new PointF(0, 3, 0), new PointF(20, 3, 0), circle).IsHit);
    }

    [Fact]
    public void Lines_and_perpendiculars()
    {
        VeltaMath.GetCrossLine(0, 0, 1, 1, 0, 4, 1, 3, out float x, out float y);
        Assert.Equal((2, 2), (x, y));
        Assert.Equal(new PointF(3, 0, 0), VeltaMath.GetCrossPlane(new PointF(0, 0, 0), new PointF(1, 0, 0), new PointF(3, 5, 9)).CrossPoint);
        Assert.Null(VeltaMath.GetCrossPlane(new Vector3D(1, 5, 1), new Vector3D(1, 2, 1), new Vector3D()));
        Assert.False(default(Hit).IsHit);
        Assert.True(((Hit)true).IsHit);
    }
}
