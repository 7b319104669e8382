/*
 * Checks which draws Graphics.DrawImage passes on to the host, which state each of them carries,
 * and that a repeated frame allocates nothing. Batch clears the recorded draws, runs an action
 * between BeginGLRender and EndGLRender and returns the draws that have a texture. The images take
 * their textures from the current host, so host_ has to exist before they are made.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class DrawImageTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly Graphics g_;
    readonly Image image_;

    public DrawImageTests()
    {
        host_.Window.Width = 200;
        host_.Window.Height = 100;
        g_ = new();
        g_.ResetRender();
        image_ = MakeImage(8, 8);
    }

    public void Dispose()
    {
        Image.ResetForTests();
        host_.Dispose();
    }

    static Image MakeImage(int width, int height)
    {
        var image = new Image(GameHost.Current.Graphics.CreateTexture(width, height, HostPixelFormat.Argb32));
        image.SetAlphaType(Image.ALPHATYPE_ALPHATEST);
        return image;
    }

    /// <summary>
    /// Draws without a texture are filtered out, so an empty result means that no picture was
    /// drawn, even if something else was.
    /// </summary>
    DrawCall[] Batch(Action draw)
    {
        host_.Graphics.Draws.Clear();
        g_.BeginGLRender(false);
        draw();
        g_.EndGLRender(false);
        return [.. host_.Graphics.Draws.Where(call => call.Texture != null)];
    }

    [Theory]
    [InlineData(20, 0, true)]
    [InlineData(21, 0, false)]
    [InlineData(-8, 0, true)]
    [InlineData(-9, 0, false)]
    [InlineData(0, 21, false)]
    public void LeavesOutWhatTheViewDoesNotTouch(int x, int y, bool isDrawn)
    {
        // The image is 8 pixels wide and the view goes from 0 to 20. Touching an edge still
        // counts: at -8 the image ends at 0 and is drawn, at -9 it ends at -1 and is not; 20 is
        // drawn and 21 is not.
        g_.SetCulling(0, 0, 20, 20);
        Assert.Equal(isDrawn, Batch(() => g_.DrawImage(image_, x, y)).Length > 0);

        // Under a transform nobody knows where it will lie.
        Assert.NotEmpty(Batch(() =>
        {
            g_.PushMatrix(Matrix.TranslateTemporary(1, 1));
            g_.DrawImage(image_, x, y);
            g_.PopMatrix();
        }));
    }

    [Fact]
    public void FollowsEveryChangeBetweenTwoDrawsOfOneImage()
    {
        var calls = Batch(() =>
        {
            g_.DrawImage(image_, 0, 0);
            g_.DrawImage(image_, 10, 0, 4, 4, 4, 4);
            g_.DrawImage(image_, 20, 0);
            g_.SetRenderMode(Graphics.OP_ADD, 128, 127);
            g_.DrawImage(image_, 30, 0);
            g_.SetRenderMode();
            g_.DrawImage(image_, 40, 0);
            image_.SetAlphaType(Image.ALPHATYPE_OPAQUE);
            g_.DrawImage(image_, 50, 0);
        });
        // Alpha test, the added draw and the opaque draw each need their own shader; the four
        // plain draws share the first.
        Assert.Equal(3, calls.Select(call => call.Shader.Name).Distinct().Count());
        // Two triangles name six indices for four corners, so the repeated ones are dropped: six
        // images give 24 corners.
        var corners = calls.SelectMany(call => call.Indices.Distinct().Select(i => call.Vertices[i])).ToArray();
        Assert.Equal(6 * 4, corners.Length);
        // The part starts at pixel 4 of 8, which is 0.5 in the texture. Only its two left corners
        // have that value, and they must lie at x = 10.
        Assert.Equal([10, 10], corners.Where(v => MathF.Round(v.TexCoord.X, 1) == 0.5f).Select(v => (int)MathF.Round(v.Position.X)));
        // The range picks the image at x = 30, whose four corners carry the source ratio 128 as
        // alpha.
        Assert.Equal([128, 128, 128, 128], corners.Where(v => v.Position.X is > 29 and < 39).Select(v => (int)v.Color.A));
    }

    [Fact]
    public void DrawsNothingWithoutAPicture()
    {
        // Nothing is left to draw in each case: no image, an image without a texture, a part that
        // starts at the right edge (8 of 8), a part that ends at 0, and an image clip far from the
        // image.
        Assert.Empty(Batch(() =>
        {
            g_.DrawImage(null, 0, 0);
            g_.DrawImage(new Image(), 0, 0);
            g_.DrawImage(image_, 0, 0, 8, 0, 4, 4);
            g_.DrawImage(image_, 0, 0, -4, 0, 4, 4);
            g_.SetImageClip(100, 0, 10, 10);
            g_.DrawImage(image_, 0, 0);
            g_.ClearImageClip();
        }));
        Assert.Equal(-1, g_.localMatrixIndex_);
    }

    [Fact]
    public void ASteadyFrameLeavesNoGarbage()
    {
        // Recording is off so that keeping the draws does not count as garbage.
        host_.Graphics.IsRecording = false;
        Image[] images = [image_, MakeImage(16, 4), MakeImage(4, 4)];
        images[1].SetStandardResolution(8, 2);
        images[2].renderQueue_ = 3;
        void DrawFrame()
        {
            g_.Init((Image?)null);
            g_.ResetRender();
            for (int part = 0; part < 2; part++)
            {
                for (int i = 0; i < 300; i++)
                {
                    // Walks through the four flip modes, while the image changes after every
                    // second draw: i / 2 % 3 gives 0, 0, 1, 1, 2, 2.
                    g_.SetFlipMode(i & 3);
                    g_.SetImageClip(i % 5 == 0 ? 3 : float.NaN, 0, 100, 100);
                    g_.DrawImage(images[i / 2 % 3], i % 90, i % 70);
                }
                // The first 300 images are drawn immediately, the second 300 inside the bracket
                // that opens here, so both ways are measured.
                if (part == 0)
                    g_.BeginGLRender(true);
            }
            g_.EndGLRender(false);
        }

        // Five frames run first, so that buffers and caches have grown before the count starts.
        // The count covers this thread only.
        for (int i = 0; i < 5; i++)
            DrawFrame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 5; i++)
            DrawFrame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
