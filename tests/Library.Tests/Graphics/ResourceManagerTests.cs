/*
 * Checks how ResourceManager turns the lists in an archive or folder into numbered images,
 * animations and sounds, and when it reads their data. MakeArchive builds a small archive in
 * memory and Load runs it through a new manager; other tests go through a folder, an encrypted
 * archive or a stored record. Dispose resets the static side of Image before the host goes.
 */
using System.Text;
using Support;
using VeltaLibrary;

namespace Library.Tests.Drawing;

public sealed class ResourceManagerTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly byte[] png_ = new HeadlessImages().EncodePng(2, 2, new VeltaLibrary.Host.Rgba32[4]);

    public void Dispose()
    {
        Image.ResetForTests();
        host_.Dispose();
    }

    /// <summary>
    /// All five pictures are the same 2 by 2 PNG, so tests tell them apart by name. The animation
    /// holds one sprite per frame with X equal to the frame number, which lets a drawn position
    /// reveal the frame.
    /// </summary>
    JarWriter MakeArchive(string images, string sebs = "", int frames = 10)
    {
        var archive = new JarWriter().Add("img.inf", Encoding.UTF8.GetBytes(images)).Add("seb.inf", Encoding.UTF8.GetBytes(sebs));
        foreach (string name in "abcdx".Select(letter => letter + ".png"))
            archive.Add(name, png_);
        var walk = new SebWriter(frames);
        for (int frame = 0; frame < frames; frame++)
            walk.Add(0, new SebCell { Frame = frame, TexId = 0, X = frame, Y = 5, W = 2, H = 2 });
        return archive.Add("walk.seb", walk.ToByteArray());
    }

    static ResourceManager Load(JarWriter archive)
    {
        var resource = new ResourceManager();
        resource.Load(archive.ToByteArray(), 3);
        return resource;
    }

    /// <summary>
    /// Lines without a number take places that numbered ones leave: in the third row a.png claims
    /// 0, so b.png lands on 1. Gaps stay null, as do a missing file and a path to the parent
    /// folder, and both still use up their number.
    /// </summary>
    [Theory]
    [InlineData("0\ta.png\nb.png\n5\tc.png", "a.png,b.png,,,,c.png")]
    [InlineData("a.png\nb.png\nc.png", "a.png,b.png,c.png")]
    [InlineData("b.png\r\n0\ta.png\r\nc.png", "a.png,b.png,c.png")]
    [InlineData("3\tx.png\ty", ",,,x.png")]
    [InlineData("a.png\nmissing.png\n../b.png", "a.png,,")]
    public void PlacesImagesByNumber(string list, string names) =>
        Assert.Equal(names, string.Join(',', Load(MakeArchive(list)).img.Select(image => image?.GetName())));

    [Fact]
    public void ReadsTheOptionsOfAnImage()
    {
        // A bare @ means atlas 0. The third line shows what is passed over: e320x480 sets no
        // standard size and an unknown word does no harm, while bi still selects bilinear
        // filtering.
        var images = Load(MakeArchive("a.png,bin,565,@2,q+3\nb.png,@,q-3,320x480\nc.png,e320x480,bi,what")).img;
        Assert.Equal((true, Image.Format.RGB565, 2, 3), (images[0]!.src_ != null, images[0]!.requestFormat_, images[0]!.imageAtlasId_, images[0]!.renderQueue_));
        Assert.Equal((0, -3, 320, 480), (images[1]!.imageAtlasId_, images[1]!.renderQueue_, images[1]!.standardWidth_, images[1]!.standardHeight_));
        Assert.Equal((0, VeltaLibrary.Host.TextureFilter.Bilinear), (images[2]!.standardWidth_, images[2]!.GetImage()!.Filter));
    }

    [Fact]
    public void ASecondArchiveBringsWhatThePathOfTheFirstLeftOut()
    {
        var resource = Load(MakeArchive("a.png\n../b.png\n../none.png"));
        var first = resource.img[0];
        using var second = new JarInflater(MakeArchive("").ToByteArray());
        // Only the empty places are filled: a.png stays the same object, b.png is found by its
        // name without the parent path, and none.png remains null.
        resource.LoadStart(second, 3);
        Assert.Same(first, resource.img[0]);
        Assert.Equal(["a.png", "b.png", null], resource.img.Select(image => image?.GetName()));
        Assert.Single(ResourceManager.All, resource);
        resource.Dispose();
        Assert.DoesNotContain(resource, ResourceManager.All);
        Assert.True(first!.IsDisposed);
        Assert.Equal(0, resource.GetProgLevel());
    }

    [Fact]
    public void AnimationsOfOneFileAreReadOnceAndMirroredApart()
    {
        var resource = Load(MakeArchive("a.png", "walk.seb\nwalk.seb,u,c4"));
        // The sprite at x 3 is 2 wide, so mirroring puts its left edge at -(3 + 2) = -5. Both
        // entries come from one file, and turning the second must leave the first at 3.
        Assert.Equal([3, -5], resource.seb.Select(seb => seb!.GetSprite(3, 0)![Seb.SP_TRANS_X]));
        Assert.All(resource.seb, seb => Assert.Same(resource, seb!.Resource));
    }

    /// <summary>
    /// A negative number, one that is too large and one that is no number all stop the load with a
    /// FormatException.
    /// </summary>
    [Theory]
    [InlineData("-1\ta.png")]
    [InlineData("70000\ta.png")]
    [InlineData("x\ta.png")]
    public void RefusesListsThatCannotBeNumbered(string list) => Assert.ThrowsAny<FormatException>(() => Load(MakeArchive(list)));

    /// <summary>
    /// Paths are resolved from the folder sub, so one step up reaches se.ogg. More steps than there
    /// are folders, a leading slash and a drive letter are refused; se.wav was simply never added.
    /// </summary>
    [Theory]
    [InlineData("../se.ogg", true)]
    [InlineData("folder/../../se.ogg", true)]
    [InlineData("../../../se.ogg", false)]
    [InlineData("/se.ogg", false)]
    [InlineData("c:/se.ogg", false)]
    [InlineData("se.wav", false)]
    public void SoundsStayInsideTheResources(string entry, bool isFound)
    {
        host_.AddContent("se.ogg", [1]);
        host_.AddContent("sub/snd.txt", Encoding.UTF8.GetBytes(entry));
        host_.AddContent("sub/img.txt", []);
        var resource = new ResourceManager();
        using var jar = new JarInflater("sub");
        resource.LoadReady(jar);

        // A path that begins at the parent folder waits for the second step.
        resource.LoadStart(jar, 3);
        resource.LoadStart(jar, 3);
        Assert.Equal(isFound, resource.sound.OfType<SoundBase>().Any(sound => sound.GetData() != null));
    }

    /// <summary>
    /// The walk has 10 frames, so 25 and 10025 both come to frame 5, whose sprite lies at x 5.
    /// </summary>
    [Theory]
    [InlineData(25, 5)]
    [InlineData(10025, 5)]
    public void DrawsTheFrameThatANumberComesTo(int frame, int x)
    {
        host_.Window.Width = host_.Window.Height = 100;
        var resource = Load(MakeArchive("a.png", "walk.seb"));
        var g = new Graphics();
        g.ResetRender();
        Assert.Equal(x, Draw(() => resource.DrawSeb(g, 0, 0, 0, frame)));
        Assert.Equal(20, Draw(() => resource.DrawSebAnchor(g, 20, 20, 0, frame, 0)));
        // Anchoring goes by the sprite's bounds and not its own x: the left edge sits at 20, or at
        // 20 - 2 = 18 when the right edge is anchored.
        Assert.Equal(18, Draw(() => resource.DrawSebAnchor(g, 20, 20, 0, frame, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_BOTTOM)));
        host_.Graphics.Draws.Clear();
        // Numbers outside the list, 7 and -1, draw nothing and do not throw.
        resource.DrawSeb(g, 0, 0, 7);
        resource.DrawSeb(g, 0, 0, -1, 3);
        g.FlushImmediate();
        Assert.Empty(host_.Graphics.Draws);

        int Draw(Action draw)
        {
            host_.Graphics.Draws.Clear();
            g.BeginGLRender(false);
            draw();
            g.EndGLRender(false);
            // The leftmost x of the last draw stands for the place of the sprite.
            return (int)MathF.Round(host_.Graphics.Draws[^1].Vertices.Min(vertex => vertex.Position.X));
        }
    }

    [Fact]
    public void ImagesOfAnOpenArchiveAreReadFromItsFileEachTime()
    {
        byte[] archive = MakeArchive("a.png,bin\nwide.png,bin").Add("wide.png", new HeadlessImages().EncodePng(7, 3, new VeltaLibrary.Host.Rgba32[21])).ToByteArray();
        byte[] key = [3, 1, 4, 1, 5];
        // Encode works on the array itself, so this must come before the content is added.
        Encrypter.Encode(archive, key);
        host_.AddContent("pictures.dat", archive);
        Encrypter.PushEncryptionKey(key);
        AssetReader.SetSecurity(null, true);
        var resource = new ResourceManager();
        try
        {
            resource.Load(AssetReader.OpenArchive("pictures.dat")!, 3);
        }
        finally
        {
            // The key is gone before the images are loaded below, so those reads must manage
            // without the pushed one.
            Encrypter.PopEncryptionKey();
            AssetReader.Reset();
        }

        var wide = resource.img[1]!;
        // No bytes are kept in src_ here, although the list says bin. The odd size of 7 by 3 would
        // expose a read of the wrong entry, as a.png is 2 by 2.
        Assert.Equal((7, 3, true), (wide.Width, wide.Height, wide.src_ == null));
        for (int i = 0; i < 2; i++)
        {
            wide.CheckUse();
            Assert.Equal((7, 3), (wide.GetImage()!.Width, wide.GetImage()!.Height));
            wide.Unuse();
            Assert.Null(wide.GetImage());
        }
    }

    [Fact]
    public void ImagesOfAStoredArchiveLoadWhenTheyAreDrawn()
    {
        RecordStore.WriteRecord(5, 1, MakeArchive("a.png\nb.png,bin").ToByteArray());
        var resource = new ResourceManager();
        resource.Load(5, 1, 3);
        // Loading from the record store only notes where the pictures are; a texture appears on
        // CheckUse.
        Assert.All(resource.img, image => Assert.Null(image!.GetImage()));
        resource.img[0]!.CheckUse();
        Assert.Equal(2, resource.img[0]!.Width);
        resource.LoadJarImages();
        // The cache is closed before src_ is compared, so the image must hold the bytes itself.
        ResourceManager.CloseJarCache();
        Assert.Equal(png_, resource.img[1]!.src_);
        resource.DisposeJarImages();
        Assert.All(resource.img, image => Assert.Null(image!.GetImage()));
    }
}
