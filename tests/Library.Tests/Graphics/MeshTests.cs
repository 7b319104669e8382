/*
 * Checks how Graphics gathers quads into meshes, in what order they reach the card, and that
 * steady drawing needs no new memory. Most tests draw with DrawSprite between BeginGLRender and
 * EndGLRender, then read the draws that the test host recorded. A quad's x serves as its label, so
 * DrawnPlaces can tell the order of drawing. The allocation tests switch recording off or never
 * draw, warm up first, and then compare the bytes allocated by the thread.
 */
using System.Numerics;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class MeshTests : IDisposable
{
    /// <summary>
    /// DrawSprite rewrites the x values of this one array on every call, so a sprite costs no
    /// allocation of its own. The two corners with y 1 come first, then the two with y 0, going
    /// round.
    /// </summary>
    static readonly Vector3[] corners_ = [new(0, 1, 0), new(1, 1, 0), new(1, 0, 0), new(0, 0, 0)];

    readonly TestHost host_ = new();
    readonly Graphics g_;
    readonly Image[] images_ = new Image[8];

    public MeshTests()
    {
        // The window gets its size before Graphics is made and reset.
        host_.Window.Width = host_.Window.Height = 64;
        g_ = new();
        g_.ResetRender();
        for (int i = 0; i < images_.Length; i++)
            images_[i] = MakeImage(Image.ALPHATYPE_TRANSPARENT);
    }

    public void Dispose() => host_.Dispose();

    static Image MakeImage(int alphaType)
    {
        var image = new Image(GameHost.Current.Graphics.CreateTexture(1, 1, HostPixelFormat.Argb32));
        image.SetAlphaType(alphaType);
        return image;
    }

    /// <summary>
    /// Draws a unit square once for every pass that the image calls for. Each pass must be begun
    /// before its material is fetched and ended after its quad.
    /// </summary>
    void DrawSprite(Image image, float x = 0)
    {
        corners_[0].X = corners_[3].X = x;
        corners_[1].X = corners_[2].X = x + 1;
        foreach (var pass in g_.GetRenderPass(image))
        {
            pass.Begin();
            g_.AddQuad(pass.GetMaterial(image), corners_, 0, 0, 1, 1, pass.resultColors_[0]);
            pass.End();
        }
    }

    /// <summary>The x of every quad, in the order of drawing.</summary>
    IEnumerable<float> DrawnPlaces() =>
        host_.Graphics.Draws.SelectMany(d => d.Indices.Chunk(6).Select(q => d.Vertices[q[0]].Position.X));

    [Fact]
    public void BlendedPicturesGoFromBackToFrontThenInCallOrder()
    {
        // The lower depth value lies further back, so 1 and 2 overtake the three sprites drawn
        // before them. images_[0] comes back after images_[1] at the same depth, which forbids
        // joining its two quads into one draw.
        g_.BeginGLRender(false);
        g_.SetDepth(50);
        DrawSprite(images_[0], 3);
        DrawSprite(images_[1], 4);
        DrawSprite(images_[0], 5);
        g_.SetDepth(10);
        DrawSprite(images_[1], 1);
        DrawSprite(images_[2], 2);
        g_.EndGLRender(false);
        Assert.Equal([1, 2, 3, 4, 5], DrawnPlaces());
    }

    [Fact]
    public void LayersComeInOrderWhateverTheDepth()
    {
        g_.BeginGLRender(false);
        // Layers 2 and 0 share a picture, so grouping by picture alone would give the wrong order.
        foreach (int layer in new[] { 2, 0, 1 })
        {
            g_.GetMeshManager().SetDepthLayer(layer);
            DrawSprite(images_[layer % 2], layer);
        }
        g_.EndGLRender(false);
        Assert.Equal([0, 1, 2], DrawnPlaces());
    }

    [Fact]
    public void DepthNeverRunsOutOnTheScreen()
    {
        const int count = 40_000;
        var opaque = MakeImage(Image.ALPHATYPE_ALPHATEST);
        g_.BeginGLRender(false);
        for (int i = 0; i < count; i++)
            DrawSprite(opaque, i);
        g_.EndGLRender(false);

        // Every later picture is nearer on the card, too, and none leaves its range.
        float last = 2;
        foreach (var draw in host_.Graphics.Draws)
        {
            foreach (int[] quad in draw.Indices.Chunk(6))
            {
                var place = Vector4.Transform(Vector3.Transform(draw.Vertices[quad[0]].Position, draw.Transform), host_.Graphics.Projection);
                // Each z must be at least 1e-6 below the one before and not under -1. With 40,000
                // quads in a range 2 wide, the average step can be no more than 0.00005.
                Assert.InRange(place.Z, -1, last - 1e-6f);
                last = place.Z;
            }
        }
        // Counts the quads as well, since dropped ones would pass the depth check unnoticed.
        Assert.Equal(count, host_.Graphics.Draws.Sum(d => d.Indices.Length / 6));
    }

    [Fact]
    public void GroupsSplitAndAreUsedAgain()
    {
        var opaque = MakeImage(Image.ALPHATYPE_OPAQUE);
        g_.BeginGLRender(false);
        for (int frame = 0; frame < 3; frame++)
        {
            for (int i = 0; i < 9_168; i++)
                DrawSprite(opaque);
            var layer = g_.GetMeshManager().sortedMeshList_[0].Builder.GetLayer();
            // 9,168 quads need 55,008 indices. The first group takes 9,167 of them, 55,002
            // indices, and the last quad opens a second group. The same two counts in all three
            // rounds show that groups are filled again from the start instead of piling up.
            Assert.Equal([55_002, 6], layer.groups.Select(g => g.indexCount));
            g_.FlushGLRender(true);
        }
        g_.EndGLRender(false);
    }

    [Fact]
    public void MeshesLeaveAfterAHundredIdleFrames()
    {
        // The form manager is static, so the test puts in its own with one form and hands the old
        // one back in the finally block, even when an assertion fails.
        var forms = FormManagerBase.instance_;
        FormManagerBase.instance_ = new();
        FormManagerBase.instance_.Push(new FormBase());
        try
        {
            g_.BeginGLRender(false);
            DrawSprite(images_[0]);
            var manager = g_.GetMeshManager();
            // The first of these flushes still has the sprite to draw, which makes 99 idle ones.
            // The flush after the loop is the hundredth, and the mesh goes.
            for (int i = 0; i < 100; i++)
                g_.FlushGLRender(true);
            Assert.Single(manager.sortedMeshList_);
            g_.FlushGLRender(true);
            Assert.Empty(manager.sortedMeshList_);
            DrawSprite(images_[0]);
            Assert.Single(manager.sortedMeshList_);
            g_.EndGLRender(false);
        }
        finally
        {
            FormManagerBase.instance_ = forms;
        }
    }

    [Fact]
    public void ARecordedObjectLeavesALastingMesh()
    {
        var target = Offscreen.CreateOffscreen(null, null, null, 0, 1);
        var graphics = new Graphics(target, false);
        var manager = graphics.GetMeshManager();
        var builder = manager.GetMeshBuilder(MaterialManager.GetInstance().GetMaterial(graphics, images_[0], 1, false, -1, false, false, false));
        // Records are taken between BeginMesh and EndMesh, one per quad, so that a single quad can
        // be removed later.
        manager.BeginMesh();
        var records = new MeshRecord[3];
        for (int i = 0; i < 3; i++)
        {
            graphics.BeginMeshRecord();
            builder.AddQuad([new(i, 1, 0), new(i, 1, 0), new(i, 0, 0), new(i, 0, 0)], 0, 0, 1, 1);
            records[i] = graphics.EndMeshRecord()!;
        }
        manager.EndMesh();

        Assert.True(records[1].Delete());
        Assert.True(manager.AlterStaticMesh);
        // Delete only marks the mesh as altered; the counts below are checked once this call has
        // closed the gap.
        manager.EndAlterRender();
        var group = builder.GetLayer().Current;
        // Three quads had 12 vertices and 18 indices; without the middle one, 8 and 12 remain.
        Assert.Equal((8, 12), (group.vertexCount, group.indexCount));
        Assert.Equal([0, 0], [records[0].Indicies![0][0], 0]);
        // The third record started at index 12 and has moved down by the 6 that were removed.
        Assert.Equal(6, records[2].Indicies![0][0]);
        // Following the indices to their vertices shows that they were renumbered too, not just
        // shifted.
        Assert.Equal([0, 2], group.indicies.Take(12).Chunk(6).Select(q => group.verticies[q[0]].Position.X));
        target.Dispose();
    }

    [Fact]
    public void WhatADisposedPictureLeavesServesTheNextOneOnly()
    {
        for (int i = 0; i < 3; i++)
        {
            var image = images_[i];
            host_.Graphics.Draws.Clear();
            g_.BeginGLRender(false);
            // Each picture draws one sprite fewer than the last (3, 2, 1), so quads left in a
            // reused mesh would show up as extra places.
            for (int n = 0; n <= 2 - i; n++)
                DrawSprite(image, 10 * i + n);
            g_.EndGLRender(false);
            Assert.Equal(Enumerable.Range(10 * i, 3 - i).Select(x => (float)x), DrawnPlaces());
            Assert.All(host_.Graphics.Draws, draw => Assert.Same(image.GetImage(), draw.Texture));
            image.Dispose();
        }
    }

    [Fact]
    public void BalloonsWaitInAPictureWithoutNewMemoryInEveryFrame()
    {
        var image = Image.CreateImage(64, 64, Image.Format.ARGB32, Image.Filter.Point);
        var balloon = new Balloon("", Balloon.COLOR_BLUE);
        void QueueFrame(string first, string second)
        {
            // Setting the count to 0 starts a new frame while the task entries stay in the array
            // for use again.
            image.balloonRenderTasksNum_ = 0;
            balloon.Text = first;
            image.QueueBalloon(balloon, 1, 2, null);
            balloon.Text = second;
            image.QueueBalloon(balloon, 3, 4, null);
        }

        QueueFrame("a", "b");
        QueueFrame("a", "b");
        long before = GC.GetAllocatedBytesForCurrentThread();
        // The texts change places here, so the entries must take new values without allocating.
        // One balloon is queued twice with different texts, so each entry has to hold the text it
        // had when queued.
        QueueFrame("b", "a");
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal([("b", 1f, 2f), ("a", 3f, 4f)], image.balloonRenderTasks_[..image.balloonRenderTasksNum_].Select(task => (task.Balloon.Text, task.X, task.Y)));
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        // Recording keeps draws for inspection and would allocate in every frame.
        host_.Graphics.IsRecording = false;
        var opaque = MakeImage(Image.ALPHATYPE_ALPHATEST);
        var split = MakeImage(Image.ALPHATYPE_OPATRANS);
        void DrawFrame()
        {
            g_.Init((Image?)null);
            g_.ResetRender();
            g_.FillRect(0, 0, 64, 64);
            g_.BeginGLRender(true);
            g_.PushMatrix(Matrix.RotateTemporary(5, 0, 0));
            for (int i = 0; i < 1_000; i++)
            {
                // Mixes the depths, so that sorting has real work: 0, 7, 14 and so on, wrapping at
                // 100.
                g_.SetDepth(i * 7 % 100);
                DrawSprite(i % 3 == 0 ? opaque : i % 3 == 1 ? split : images_[i % images_.Length], i);
                g_.FillRect(i, 0, 3, 3, Graphics.RED);
                g_.DrawLine(i, 0, 7, 9, 2);
                g_.FillArc(i, 0, 9, 9, 0, 360);
            }
            g_.PopMatrix();
            g_.SetClip(1, 1, 9, 9);
            g_.FillRect(0, 0, 3, 3);
            g_.ClearClip();
            g_.EndGLRender(false);
        }

        // Five frames let buffers and caches grow to full size; only the next five are measured.
        for (int i = 0; i < 5; i++)
            DrawFrame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 5; i++)
            DrawFrame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void ASteadyTargetAllocatesNothing()
    {
        host_.Graphics.IsRecording = false;
        using var target = Offscreen.CreateOffscreen(
            (g, t) =>
            {
                t.Clear(Graphics.BLACK);
                g.FillRect(3, 3, 9, 9, Graphics.RED);
                return true;
            },
            (g, t) =>
            {
                g.FillRect(0, 0, 9, 9, Graphics.BLUE);
                return true;
            },
            null, 0, 1);
        void DrawFrames()
        {
            for (int i = 0; i < 5; i++)
            {
                Offscreen.UpdateAll();
                // A new x in every round keeps the target changing, so the measured rounds do more
                // than repeat a still picture.
                target.SetDynamicsTransform(i, 0, 0, 1, 1);
                Offscreen.RenderAll();
            }
        }

        DrawFrames();
        long before = GC.GetAllocatedBytesForCurrentThread();
        DrawFrames();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
