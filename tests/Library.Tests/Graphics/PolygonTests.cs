/*
 * Checks the shapes that Graphics builds from free triangles: image sectors, polygons and repeated
 * images. Triangles runs a drawing action, flushes it and returns the recorded corners in threes,
 * which the tests compare by area, place, texture position or colour. Screen y counts down from
 * the top while vertex y counts up, so expectations convert with Height.
 */
using System.Numerics;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class PolygonTests : IDisposable
{
    const int Height = 100;

    readonly TestHost host_ = new();
    readonly Graphics g_;
    readonly Image image_;

    public PolygonTests()
    {
        host_.Window.Width = 200;
        host_.Window.Height = Height;
        g_ = new();
        g_.ResetRender();
        image_ = new(host_.Graphics.CreateTexture(40, 40, HostPixelFormat.Argb32));
        image_.SetAlphaType(Image.ALPHATYPE_ALPHATEST);
    }

    public void Dispose()
    {
        image_.Dispose();
        host_.Dispose();
    }

    MeshVertex[][] Triangles(Action draw)
    {
        host_.Graphics.Draws.Clear();
        draw();
        g_.FlushImmediate();
        // Draws that only write the stencil are left out. Indices are resolved to vertices, so
        // every three entries form one triangle.
        return [.. host_.Graphics.Draws.Where(d => !d.Shader.State.StencilReplace).SelectMany(d => d.Indices.Select(i => d.Vertices[i])).Chunk(3)];
    }

    static float GetArea(MeshVertex[] t)
    {
        Vector3 a = t[1].Position - t[0].Position, b = t[2].Position - t[0].Position;
        // Half the cross product; taking its size without the sign makes the winding irrelevant.
        return MathF.Abs((a.X * b.Y) - (a.Y * b.X)) / 2;
    }

    /// <summary>
    /// The sector reaches the edges of the 40 by 40 square, so 90 degrees cover 400 of 1600. A
    /// negative arc sweeps backwards and 720 degrees cover no more than one full turn. For 0.05
    /// degrees the allowed range is 0 to 0, so nothing may be drawn.
    /// </summary>
    [Theory]
    [InlineData(0, 0.05f, 0)]
    [InlineData(0, 90, 400)]
    [InlineData(90, -90, 400)]
    [InlineData(45, 180, 800)]
    [InlineData(350, 100, 444)]
    [InlineData(10, 20, 80)]
    [InlineData(0, 360, 1600)]
    [InlineData(30, 720, 1600)]
    public void ASectorCoversItsShareOfTheImage(float start, float arc, float area)
    {
        var triangles = Triangles(() => g_.DrawImageArc(image_, 10, 20, start, arc));
        Assert.InRange(triangles.Sum(GetArea), area * 0.97f, area * 1.03f);
        Assert.All(triangles.SelectMany(t => t), v =>
        {
            // The picture stays where it lies, whatever part of it is shown.
            Assert.Equal((v.Position.X - 10) / 40, v.TexCoord.X, 0.01f);
            // The image spans vertex y 40 to 80, as 100 - 20 = 80 is its top, so v runs from 0 at
            // the bottom to 1 at the top.
            Assert.Equal((v.Position.Y - Height + 60) / 40, v.TexCoord.Y, 0.01f);
        });
    }

    [Fact]
    public void PolygonsTurnAboutTheirPivot()
    {
        float[] corners = [10, 10, 0, 20, 10, 0, 10, 20, 0];
        g_.PushMatrix(Matrix.Rotate(180, 0, 0));
        var drawn = Triangles(() => g_.DrawPolygons(null, corners, null, null, [0, 1, 2], [10, 10])).Single();
        g_.PopMatrix();
        Assert.Equal([(10, 10), (0, 10), (10, 0)], drawn.Select(v => ((int)MathF.Round(v.Position.X), (int)MathF.Round(Height - v.Position.Y))));
        // DrawPolygons changes the caller's array: the corners are now relative to the pivot, with
        // 10, 10 taken off each.
        Assert.Equal([0, 0, 0, 10, 0, 0, 0, 10, 0], corners);
    }

    [Fact]
    public void CornersTakeTheirOwnColours()
    {
        float[] corners = [0, 0, 0, 9, 0, 0, 0, 9, 0];
        g_.SetColor(Graphics.LIME);
        Assert.All(Triangles(() => g_.DrawPolygons(null, corners, null, null, [0, 1, 2], null)).Single(), v => Assert.Equal(new(0, 255, 0, 255), v.Color));
        // With an image and no corner colours the set colour is ignored and the corners are white.
        Assert.All(Triangles(() => g_.DrawPolygons(image_, corners, [0, 0, 9, 0, 0, 9], null, [0, 1, 2], null)).Single(), v => Assert.Equal(new(255, 255, 255, 255), v.Color));
        int[] colors = [Graphics.RED, Graphics.BLUE, 0x00FFFFFF];
        g_.BeginGLRender(false);
        g_.DrawPolygons(null, corners, null, colors, [0, 1, 2], null);
        // Inside BeginGLRender polygons wait until the end, so clearing here keeps them and drops
        // whatever was recorded earlier.
        host_.Graphics.Draws.Clear();
        g_.EndGLRender(false);
        var draw = host_.Graphics.Draws.Single(d => d.Vertices.Length > 0);
        Assert.Equal([new(255, 0, 0, 255), new(0, 0, 255, 255), new(255, 255, 255, 0)], draw.Vertices.Select(v => v.Color));
        Assert.True(draw.Shader.State.Blend);
    }

    [Fact]
    public void AnImageRepeatsBeyondItsEdges()
    {
        var vertices = Triangles(() => g_.DrawImageRepeat(image_, 5, 6, -20, 0, 100, 40)).SelectMany(t => t).ToArray();
        // The width of 100 starts 20 pixels before the image: -20 / 40 = -0.5 and 80 / 40 = 2.
        Assert.Equal((5, 105, -0.5f, 2), (vertices.Min(v => v.Position.X), vertices.Max(v => v.Position.X), vertices.Min(v => v.TexCoord.X), vertices.Max(v => v.TexCoord.X)));
        Assert.Equal(TextureWrap.Repeat, image_.GetImage()!.Wrap);
    }
}
