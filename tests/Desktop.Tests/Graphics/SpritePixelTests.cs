/*
 * Draws sprite animations, sectors and images in an atlas, and compares them with rows of letters.
 * Picture describes one cell, MakeSeb writes the cells into bytes and loads them as an animation
 * with a single image, and the drawing goes through the helpers of ImageDrawingTests.
 */
using VeltaLibrary;
using static Desktop.Tests.Drawing.ImageDrawingTests;

namespace Desktop.Tests.Drawing;

/// <summary>Sprite animations, sectors and atlases as a player sees them.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class SpritePixelTests(OffscreenHost offscreen)
{
    internal static Seb MakeSeb(Image image, int frames, params SebCell[] cells)
    {
        var writer = new SebWriter(frames);
        // Each cell becomes a layer of its own, and later ones cover earlier ones.
        for (int i = 0; i < cells.Length; i++)
            writer.Add(i, cells[i]);
        return new Seb(writer.ToByteArray()) { Resource = new ResourceManager { img = [image] } };
    }

    /// <summary>
    /// Frame 0 and texture 0 fit the single image that MakeSeb provides. The place x, y is relative
    /// to where the animation is drawn.
    /// </summary>
    internal static SebCell Picture(int x, int y, int u, int v, int w, int h) => new() { Frame = 0, TexId = 0, X = x, Y = y, U = u, V = v, W = w, H = h };

    [Fact]
    public void LayersCoverEachOtherAndAreMirroredTogether() => offscreen.Run(() =>
    {
        using var image = MakeImage("rg--", "bwwg", "-rrb");
        var seb = MakeSeb(image, 1, Picture(-2, -3, 0, 0, 4, 3), Picture(0, -1, 1, 1, 2, 1) with { ReverseU = true });
        // Drawn at 3, 4, the first layer begins at 1, 1 and the second at 3, 3, where its "ww"
        // covers "rb".
        Assert.Equal([".....", ".rg..", ".bwwg", "..rww", "....."], Draw(g => seb.Draw(g, 3, 4, 0, -1), 5, 5));
        // Both layers are mirrored about x = 3, so the second moves from columns 3 and 4 to 1 and
        // 2.
        Assert.Equal([".....", "...gr", ".gwwb", ".wwr.", "....."], Draw(g => seb.Draw(g, 3, 4, 10000, -1), 5, 5));
    });

    [Fact]
    public void MarkedLayersAreSortedWithOthers() => offscreen.Run(() =>
    {
        using var image = MakeImage("rg", "bw");
        var front = MakeSeb(
            image, 1, Picture(0, 0, 0, 0, 1, 1), new SebCell { Frame = 0, TexId = Seb.TEXID_HIDERECT, W = 1, H = 20 }, Picture(1, 0, 0, 0, 1, 1));
        var between = MakeSeb(image, 1, Picture(0, 0, 0, 1, 1, 1), Picture(1, 0, 0, 1, 1, 1));
        // The mark's height of 20 lifts the layer after it from 0 to 20, above the other animation
        // at 10. The left pixel is therefore blue and the right one red.
        Assert.Equal(["br.."], Draw(g =>
        {
            front.Render(g, 0, 0, 0f, 0);
            between.Render(g, 0, 0, 10f, 0);
        }, 4, 1));
    });

    [Fact]
    public void ABoxKeepsItsCorners() => offscreen.Run(() =>
    {
        using var image = MakeImage("rgr", "bwb", "rgr");
        var cells = new SebCell[9];
        // Nine cells of one pixel, row by row: cell 5 takes the pixel at 2, 1.
        for (int i = 0; i < 9; i++)
            cells[i] = Picture(i == 4 ? 1 : 0, i / 3 == 1 ? 1 : 0, i % 3, i / 3, 1, 1);
        var seb = MakeSeb(image, 1, cells);
        // In a box of 6 x 4 the corners stay one pixel large, while the edges and the middle
        // stretch to 4 across and 2 down.
        Assert.Equal(["rggggr..", "bwwwwb..", "bwwwwb..", "rggggr..", "........"], Draw(g => seb.DrawRectLayer(g, 0, 0, 6, 4, 0, 0), 8, 5));
    });

    [Fact]
    public void AnAtlasChangesNothing() => offscreen.Run(() =>
    {
        using Image first = MakeImage("wwwww", "wwwww"), image = MakeImage("rg--", "bwwg", "-rrb");
        var manager = ImageAtlasManager.GetInstance();
        try
        {
            // Another image enters the atlas first, so the second is not tested alone in it.
            Assert.Equal((Image.Result.Success, Image.Result.Success), (first.SetImageAtlasId(0), image.SetImageAtlasId(0)));
            Assert.Equal(["........", "..rg....", "..bwwg..", "...rrb..", "........"], Draw(g => g.DrawImage(image, 2, 1), 8, 5));
            // Pieces are still counted from the image's own corner, not from that of the atlas.
            Assert.Equal(["bwwg", ".rrb"], Draw(g => g.DrawImage(image, 0, 0, 0, 1, 4, 2), 4, 2));
        }
        finally
        {
            // The manager is shared, so it is emptied even after a failed assertion. The image has
            // to draw as before without it.
            manager.Dispose();
        }
        Assert.Equal(["rg..", "bwwg", ".rrb"], Draw(g => g.DrawImage(image, 0, 0), 4, 3));
    });

    [Fact]
    public void ASectorShowsItsQuarter() => offscreen.Run(() =>
    {
        using var image = MakeImage("rrgg", "rrgg", "bbww", "bbww");
        // Angles start at the right and run counterclockwise, so 0 to 90 is the upper right
        // quarter. A negative sweep runs back: 270 to 90 is the left half.
        Assert.Equal(["..gg", "..gg", "....", "...."], Draw(g => g.DrawImageArc(image, 0, 0, 0, 90), 4, 4));
        Assert.Equal(["rr..", "rr..", "bb..", "bb.."], Draw(g => g.DrawImageArc(image, 0, 0, 270, -180), 4, 4));
        Assert.Equal(["rrgg", "rrgg", "bbww", "bbww"], Draw(g => g.DrawImageArc(image, 0, 0, 0, 360), 4, 4));
    });
}
