/*
 * Checks how ImageAtlasManager packs images into shared textures, frees and compacts their places,
 * writes the atlases to files and follows a saved layout. SetImageAtlasId(0) moves an image into
 * atlas 0 and -1 takes it out again with a texture of its own. Most tests compare the places or
 * read pixels back through the image, which has to work the same wherever the pixels lie. The
 * manager is a static instance, so it is reset before and after each test.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class ImageAtlasTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ImageAtlasManager manager_;

    public ImageAtlasTests()
    {
        ImageAtlasManager.ResetForTests();
        manager_ = ImageAtlasManager.GetInstance();
    }

    public void Dispose()
    {
        ImageAtlasManager.ResetForTests();
        host_.Dispose();
    }

    /// <summary>
    /// The name is what a layout finds an image by; images without one are left out of it. The
    /// single colour lets a test see whether the pixels came along.
    /// </summary>
    static Image MakeImage(int width, int height, string name = "", int color = Graphics.RED)
    {
        var image = new Image(GameHost.Current.Graphics.CreateTexture(width, height, HostPixelFormat.Argb32)) { name_ = name };
        image.EraseColor(color);
        return image;
    }

    (int X, int Y) Place(Image image)
    {
        // The region is there only after a move that succeeded, so this is checked before its
        // place is read.
        Assert.Equal(Image.Result.Success, image.SetImageAtlasId(0));
        return (image.atlasRegion_!.X, image.atlasRegion_.Y);
    }

    [Fact]
    public void ImagesLieSideBySideAndKeepTheirPixels()
    {
        Image red = MakeImage(100, 50), blue = MakeImage(100, 50, "", Graphics.BLUE);
        // Fetched before the move, because afterwards the image has no texture of its own and
        // GetImage returns null.
        var own = red.GetImage()!;
        Assert.Equal((0, 0), Place(red));
        // One pixel stays free between neighbours: 100 + 1 = 101.
        Assert.Equal((101, 0), Place(blue));
        Assert.True(own.IsDisposed);
        Assert.Null(red.GetImage());
        Assert.Equal((Graphics.RED, Graphics.BLUE), (red.GetARGBPixel(99, 49), blue.GetARGBPixel(0, 0)));

        red.SetImageAtlasId(-1);
        Assert.Equal((Graphics.RED, -1, 100), (red.GetARGBPixel(99, 49), red.ImageAtlasId, red.GetImage()!.Width));
        // The place that became free is wiped, so no old pixels show up in it.
        Assert.Equal(0, manager_.GetAtlas(0)!.GetImage()!.GetARGBPixel(5, 5));

        // Disposing the manager must not take the pixels along: an image still in an atlas gets
        // its own texture back first.
        manager_.Dispose();
        Assert.Equal(Graphics.BLUE, blue.GetARGBPixel(0, 0));
        Assert.NotNull(blue.GetImage());
    }

    [Theory]
    [InlineData(40, 30, 40, 20, true)]
    [InlineData(42, 32, 40, 30, true)]
    [InlineData(43, 32, 40, 30, false)]
    public void AFreePlaceThatFitsWellIsTakenFirst(int width, int height, int newWidth, int newHeight, bool isTaken)
    {
        var image = MakeImage(width, height);
        Place(MakeImage(20, 20));
        var place = Place(image);
        // Leaves a hole of the image's size. Two pixels over in both directions still fit well,
        // while three over in width do not; with an exact width, ten over in height are accepted.
        image.SetImageAtlasId(-1);
        Assert.Equal(isTaken, Place(MakeImage(newWidth, newHeight)) == place);
    }

    [Fact]
    public void ManyImagesNeverTouchAndGoOnToTheNextAtlas()
    {
        // The fixed seed gives the same sizes in each run.
        var random = new Random(5);
        var images = Enumerable.Range(0, 120).Select(i => MakeImage(random.Next(5, 90), random.Next(5, 90))).ToArray();
        foreach (var image in images)
            image.imageAtlasId_ = 0;
        manager_.ImageToAtlas(0, 3, 256, images, null);
        Assert.Equal(3, manager_.GetAtlasCount());
        // Some images may find no room in three atlases, so only valid regions are compared.
        // Together they must fill at least half of the area.
        var regions = images.Where(i => i.atlasRegion_ is { Valid: true }).Select(i => i.atlasRegion_!).ToArray();
        Assert.InRange(regions.Sum(r => r.Width * r.Height), 3 * 256 * 256 / 2, 3 * 256 * 256);
        foreach (var a in regions)
            foreach (var b in regions)
                Assert.False(a != b && a.Atlas == b.Atlas && ImageAtlas.CheckHitRect(a.X, a.Y, a.Width + 1, a.Height + 1, b.X, b.Y, b.Width, b.Height));
        // Goes over all images, so one that found no place must have kept its pixels too.
        Assert.All(images, i => Assert.Equal(Graphics.RED, i.GetARGBPixel(0, 0)));

        // Taking out every second image leaves holes; compaction has to close them without
        // spoiling the pixels of those that move.
        foreach (var image in images.Where((_, i) => i % 2 == 0))
            image.SetImageAtlasId(-1);
        manager_.Compaction(-1);
        manager_.GetAtlas(0)!.GetAtlasInfo(out _, out _, out int fragments, out _, out _);
        Assert.Equal(0, fragments);
        Assert.All(images, i => Assert.Equal(Graphics.RED, i.GetARGBPixel(i.GetWidth() - 1, i.GetHeight() - 1)));
    }

    [Fact]
    public void AtlasesAreWrittenToBeLookedAt()
    {
        Place(MakeImage(30, 30, "one.png"));
        // The same name a second time is what the list of duplicates reports.
        Place(MakeImage(30, 30, "one.png"));
        string folder = Path.Combine(Storage.GetFolder(Storage.MEDIA_DATAFOLDER)!, "atlas");
        Directory.CreateDirectory(folder);
        // A file from an earlier run; SavePng has to clear it away, as the list below does not
        // contain it.
        File.WriteAllText(Path.Combine(folder, "old.txt"), "");
        manager_.SavePng();
        Assert.Equal(
            ["ImageAtlas0.png", "ImageAtlas0.txt", "ImageAtlas0_check.png", "ImageAtlas0_重複.txt"],
            Directory.GetFiles(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        Assert.Equal("one.png (30x30)", File.ReadAllText(Path.Combine(folder, "ImageAtlas0_重複.txt")));
    }

    [Fact]
    public void ALayoutIsFollowed()
    {
        Place(MakeImage(30, 30, "first.png"));
        var place = Place(MakeImage(20, 10, "title.png"));
        Place(MakeImage(9, 9));
        string hint = manager_.GetAtlas(0)!.GetHint();
        // The layout has a line with the count and then name, x, y, width, height and 0 for each
        // image. The unnamed third image is not counted.
        Assert.EndsWith($"\n2\nfirst.png,0,0,30,30,0\ntitle.png,{place.X},{place.Y},20,10,0", hint);

        manager_.Dispose();
        // Makes sure that atlas 0 exists, as the layout has to be set before the first image is
        // placed.
        manager_.CheckAtlas(0, 0);
        var atlas = manager_.GetAtlas(0)!;
        atlas.SetHint(hint);
        // The title goes to its old place although first.png, which lay before it, is not loaded.
        Assert.Equal(place, Place(MakeImage(20, 10, "title.png")));
        atlas.SetHint(hint, ["title"]);
        Assert.NotEqual(place, Place(MakeImage(20, 10, "title.png")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("999999999\n1,2")]
    [InlineData("0\n1\na.png,500,500,100,100,0")]
    public void ADamagedLayoutIsIgnored(string hint)
    {
        manager_.CheckAtlas(0, 0);
        manager_.GetAtlas(0)!.SetHint(hint);
        // An unusable layout counts as none, so the first image goes to the corner even if the
        // layout names it.
        Assert.Equal((0, 0), Place(MakeImage(100, 100, "a.png")));
    }

    [Fact]
    public void ImagesAreCutFromAFinishedPicture()
    {
        var picture = MakeImage(64, 64);
        picture.Clear(10, 20, 4, 3, Graphics.BLUE);
        manager_.LoadImageAtlas(2, picture, "0\n1\nicon.png,10,20,4,3,0", null);
        // The file holds only zero pixels, so a blue pixel proves that the image was cut from the
        // atlas and not decoded from the file.
        byte[] file = host_.Images.EncodePng(4, 3, new Rgba32[12]);
        // The first icon is disposed at the end of its round, and the second round must still find
        // the pixels.
        for (int i = 0; i < 2; i++)
        {
            using var icon = manager_.LoadImageFromAtlas("icon.png", file)!;
            Assert.Equal((4, 3, Graphics.BLUE), (icon.GetWidth(), icon.GetHeight(), icon.GetARGBPixel(3, 2)));
        }
        // A name that the layout does not hold gives null, even though a file is passed along.
        Assert.Null(manager_.LoadImageFromAtlas("other.png", file));
    }
}
