/*
 * Checks Image through its public calls, from reading bare header bytes to managing textures,
 * editing pixels and reading cut-block tables. Pictures come from MakePng or from bytes written
 * out in the test, and a TestHost made for the test supplies the content and the log. Expiry runs
 * on the static counter Config.checkCount_, so tests move time on by adding to it and then calling
 * Image.UnuseExpirationImages. Dispose puts the counter back and resets the static side of Image
 * before the host goes.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class ImageTests : IDisposable
{
    readonly TestHost host_ = new();
    /// <summary>
    /// Initialisers run in text order, so the count is read after host_ has been made, and Dispose
    /// returns to that value.
    /// </summary>
    readonly int frame_ = Config.checkCount_;

    public void Dispose()
    {
        Config.checkCount_ = frame_;
        Image.ResetForTests();
        host_.Dispose();
    }

    /// <summary>
    /// Encodes a picture of one colour whose first pixel alone has its own alpha, so a test can mix
    /// two alpha values. The area must be at least one pixel, because pixels[0] is written.
    /// </summary>
    static byte[] MakePng(int width, int height, byte alpha = 255, byte firstAlpha = 255)
    {
        var pixels = Enumerable.Repeat(new Rgba32(10, 20, 30, alpha), width * height).ToArray();
        pixels[0] = pixels[0] with { A = firstAlpha };
        return new HeadlessImages().EncodePng(width, height, pixels);
    }

    /// <summary>
    /// GIF sizes are little-endian (4001 is 320), PNG sizes big-endian. A JPEG stores height before
    /// width, behind segments that must be skipped by their length: FFE0 0004 covers its two length
    /// bytes and two more, which leads to FFC0. A length of FFFF runs past the end, so the format
    /// is still told but the size is 0 by 0. One changed signature byte or a lone 47 gives no
    /// format at all.
    /// </summary>
    [Theory]
    [InlineData("474946383961 4001 F000", "gif", 320, 240)]
    [InlineData("474946383961 40", "gif", 0, 0)]
    [InlineData("89504E470D0A1A0A 0000000D49484452 00000140 000000F0", "png", 320, 240)]
    [InlineData("89504E470D0A1A0B 0000000D49484452 00000140 000000F0", null, 0, 0)]
    [InlineData("FFD8", "jpg", 0, 0)]
    [InlineData("FFD8 FFE0 0004 0000 FFC0 0011 08 00F0 0140", "jpg", 320, 240)]
    [InlineData("FFD8 FFC4 0004 0000 FFC2 0011 08 00F0 0140", "jpg", 320, 240)]
    [InlineData("FFD8 FFE0 FFFF 0000 FFC0 0011 08 00F0 0140", "jpg", 0, 0)]
    [InlineData("FFD8 0000 0000 0000 0000 0000 0000 0000 00", "jpg", 0, 0)]
    [InlineData("47", null, 0, 0)]
    public void TellsFormatAndSizeFromTheFirstBytes(string hex, string? format, int width, int height)
    {
        byte[] data = Convert.FromHexString(hex.Replace(" ", ""));
        Assert.Equal(format, Image.GetFileFormat(data));
        Assert.Equal([width, height], Image.GetAreaSize(data));
    }

    /// <summary>
    /// The pair of alphas decides the type: 255 with 0 is a plain cut-out, 128 with 0 is
    /// transparent, and 128 with 255 mixes solid and half-clear pixels, which is a type of its own.
    /// </summary>
    [Theory]
    [InlineData(255, 255, Image.ALPHATYPE_OPAQUE)]
    [InlineData(255, 0, Image.ALPHATYPE_ALPHATEST)]
    [InlineData(128, 0, Image.ALPHATYPE_TRANSPARENT)]
    [InlineData(128, 255, Image.ALPHATYPE_OPATRANS)]
    public void FindsOutHowClearAPictureIs(byte alpha, byte firstAlpha, int type)
    {
        byte[] png = MakePng(4, 4, alpha, firstAlpha);
        Assert.Equal(type, Image.Load(png, Image.Format.Default, Image.Filter.Default).GetAlphaType());
        Assert.Equal(type, new Image(Image.DecodeByteArray(png, Image.Format.Default, Image.Filter.Default)).GetAlphaType());
        // RGB24 has no room for alpha, so the same bytes come out opaque whatever they held.
        Assert.Equal(Image.ALPHATYPE_OPAQUE, Image.Load(png, Image.Format.RGB24, Image.Filter.Default).GetAlphaType());
    }

    [Fact]
    public void GivesTheTextureUpWhenItIsNotDrawn()
    {
        host_.AddContent("a.png", MakePng(5, 3));
        var image = new Image("a.png", Image.Format.Default, Image.Filter.Default);
        // Before the first CheckUse the file has not been read, and the size reported is 240 by
        // 240 instead of 5 by 3.
        Assert.Equal((240, 240), (image.Width, image.Height));
        image.SetExpiration(true, 100);
        image.CheckUse();
        Assert.Equal((5, 3), (image.Width, image.Height));
        // An age equal to the limit of 100 still keeps the texture; one count more, 101, drops it.
        // The image itself lives on and CheckUse reads the file again.
        Config.checkCount_ += 100;
        Image.UnuseExpirationImages();
        Assert.NotNull(image.GetImage());
        Config.checkCount_++;
        Image.UnuseExpirationImages();
        Assert.Null(image.GetImage());
        image.CheckUse();
        Assert.NotNull(image.GetImage());

        var made = Image.CreateImage(4, 4, Image.Format.Default, Image.Filter.Default);
        var loaded = Image.Load(MakePng(2, 2), Image.Format.Default, Image.Filter.Default);
        Assert.Equal(HostPixelFormat.Rgb24, made.GetImage()!.Format);
        // Unuse leaves this texture in place, unlike that of the image made from a file above.
        loaded.Unuse();
        Assert.NotNull(loaded.GetImage());
        // These two are disposed on expiry instead of merely losing their texture. At 30 counts
        // only the limit of 20 is passed, and at 60 the limit of 40 is passed too.
        made.SetExpiration(true, 20);
        loaded.SetExpiration(true, 40);
        Config.checkCount_ += 30;
        Image.UnuseExpirationImages();
        Assert.True(made.IsDisposed && !loaded.IsDisposed);
        Config.checkCount_ += 30;
        Image.UnuseExpirationImages();
        Assert.True(loaded.IsDisposed);
    }

    [Fact]
    public void KeepsToTheLimitByTheOldestImages()
    {
        var images = Enumerable.Range(0, 4).Select(_ => new Image(MakePng(2, 2), Image.Format.Default, Image.Filter.Default)).ToArray();
        Image.SetSourceImageMaxCount(2);
        foreach (var image in images)
        {
            image.Use();
            // Each image needs a different time of use; with equal counts there would be no oldest
            // one to drop.
            Config.checkCount_++;
        }
        Assert.Equal([false, false, true, true], images.Select(image => image.GetImage() != null));
    }

    [Theory]
    [InlineData("missing.png")]
    [InlineData("damaged.png")]
    public void AFileThatCannotBeReadIsTriedOnce(string file)
    {
        // Two bytes are too few even for the PNG signature, so this file exists but cannot be
        // decoded, while missing.png is never added.
        host_.AddContent("damaged.png", [0x89, 0x50]);
        var image = new Image(file, Image.Format.Default, Image.Filter.Default);
        image.SetName("me");
        using var config = new ConfigScope();
        Config.PRINT = true;
        image.CheckUse();
        // The first try must log something, or the equal count after the second CheckUse would
        // prove nothing.
        int lines = host_.Machine.LogLines.Count;
        Assert.NotEqual(0, lines);
        image.CheckUse();
        Assert.Equal(lines, host_.Machine.LogLines.Count);
        Assert.Null(image.GetImage());
    }

    /// <summary>
    /// Bit 7 of the flags says that a palette follows and the low three bits give its size: 0x82
    /// means 2 to the power of 2 + 1, or 8 entries, right after the 13 header bytes. With 0x00
    /// there is no palette and the overwrite must change nothing.
    /// </summary>
    [Theory]
    [InlineData(0x82, 13, 8)]
    [InlineData(0x00, 0, 0)]
    public void PutsAPaletteIntoAGif(byte flags, int offset, int entries)
    {
        byte[] gif = [.. "GIF89a"u8, 8, 0, 8, 0, flags, 0, 0, .. new byte[24]];
        Assert.Equal(entries == 0 ? null : new[] { offset, entries }, Image.GetPaletteInfo(gif)!);
        Image.OverwritePaletteData(gif, [1, 2, 3, 4, 5, 6]);
        // Six bytes replace two colours only, so the seventh byte keeps its 0.
        Assert.Equal(entries == 0 ? new byte[7] : [1, 2, 3, 4, 5, 6, 0], gif[13..20]);
    }

    [Fact]
    public void FindsThePaletteOfTheFirstPictureBehindExtensions()
    {
        // With no global palette, the reader has to step over the 8-byte extension at 13 to the
        // picture descriptor at 21. That takes 10 bytes and ends in flags 0x81, so 4 entries start
        // at 31.
        byte[] gif = [.. "GIF89a"u8, 8, 0, 8, 0, 0, 0, 0, 0x21, 0xF9, 4, 0, 0, 0, 0, 0, 0x2C, 0, 0, 0, 0, 8, 0, 8, 0, 0x81, .. new byte[12]];
        Assert.Equal([31, 4], Image.GetPaletteInfo(gif)!);
        // The cut falls before the byte that closes the extension, and the search must end in null
        // instead of reading on.
        Assert.Null(Image.GetPaletteInfo(gif[..20]));
    }

    [Fact]
    public void PixelsCountFromTheTop()
    {
        var image = Image.CreateImage(3, 2, Image.Format.ARGB32, Image.Filter.Default);
        int[] pixels = [1, 2, 3, 4, 5, 6];
        image.SetARGBPixels(0, 0, 3, 2, pixels, 0);
        Assert.Equal(pixels, image.GetARGBPixels(0, 0, 3, 2)!);
        // A null target makes the method create the array, and the last argument is where writing
        // starts, so index 0 stays 0.
        Assert.Equal([0, 5, 6], image.GetARGBPixels(1, 1, 2, 1, null, 1)!);
        Assert.Equal(4, image.GetARGBPixel(0, 1));
        // Native rows start at the bottom: the first pixel of this column is 4, from the lower
        // row, not 1.
        Assert.Equal(4, image.GetNativePixels(0, 0, 1, 2)![0].B);
        image.Clear(1, 0, 1, 2, 9);
        Assert.Equal([1, 9, 3, 4, 9, 6], image.GetARGBPixels(0, 0, 3, 2)!);
    }

    [Fact]
    public void MakesOneColourClear()
    {
        var image = Image.CreateImage(2, 1, Image.Format.RGB24, Image.Filter.Default);
        image.SetRGBPixels(0, 0, 2, 1, [0x112233, 0x445566], 0);
        Assert.Equal(Image.ALPHATYPE_OPAQUE, image.GetAlphaType());
        image.SetTransparentColor(0x112233);
        image.SetTransparentEnabled(true);
        // The matching pixel keeps its colour and only loses its alpha, while the other one
        // becomes fully solid.
        Assert.Equal([0x112233, unchecked((int)0xFF445566)], image.GetARGBPixels(0, 0, 2, 1)!);
        Assert.Equal(Image.ALPHATYPE_ALPHATEST, image.GetAlphaType());
        image.SetTransparentEnabled(false);
        Assert.Equal((HostPixelFormat.Rgb24, Image.ALPHATYPE_OPAQUE), (image.GetImage()!.Format, image.GetAlphaType()));
    }

    [Fact]
    public void Resizes()
    {
        var image = Image.CreateImage(4, 2, Image.Format.ARGB32, Image.Filter.Default);
        image.SetARGBPixels(0, 0, 4, 2, [1, 2, 3, 4, 5, 6, 7, 8], 0);
        image.Resize(4, 2);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], image.GetARGBPixels(0, 0, 4, 2)!);
        image.SetARGBPixels(0, 0, 4, 2, [0, 4, 8, 12, 16, 20, 24, 28], 0);
        // The single number is a percentage. Each new pixel averages a 2 by 2 block: (0 + 4 + 16 +
        // 20) / 4 = 10 and (8 + 12 + 24 + 28) / 4 = 18.
        image.Resize(50);
        Assert.Equal((2, 1), (image.Width, image.Height));
        Assert.Equal([10, 18], image.GetARGBPixels(0, 0, 2, 1)!);

        // A single row and column have no neighbours to mix with.
        var texture = GameHost.Current.Graphics.CreateTexture(1, 1, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, 1, 1, [new(1, 2, 3, 4)]);
        Image.Resize(ref texture, 3, 3, Image.Filter.Bilinear);
        Assert.All(((HeadlessTexture)texture).Pixels, pixel => Assert.Equal(new(1, 2, 3, 4), pixel));
    }

    [Theory]
    [InlineData(127, true)]
    [InlineData(128, false)]
    public void CutBlocksTakeTheSmallestTable(int records, bool isSmall)
    {
        // 128 records are laid out as 64 columns by 2 rows, so the last one is at 63, 1, which is
        // 1 * 64 + 63 = 127. Each record is a count byte and seven big-endian shorts.
        var data = new List<byte> { 16, 16, (byte)(records > 127 ? 64 : records), (byte)(records > 127 ? 2 : 1) };
        for (int i = 0; i < records; i++)
            data.AddRange([1, 0xFF, 0xFF, 0, 0, 0, 0, 0, (byte)i, 0, 10, 0, 200, 0, 20]);
        var image = new Image();
        image.LoadOptimize([.. data], null);
        Assert.Equal(isSmall, image.optimizeAccess_ != null);
        Assert.Equal([-1, 0, 0, records - 1, 10, 200, 20], image.GetOptimize(records > 127 ? 63 : records - 1, records > 127 ? 1 : 0, 0)!);
    }

    [Fact]
    public void CutBlocksKeepLargeValuesAndOrder()
    {
        var image = new Image();
        // After 0xFF and a count of 2 come two blocks, each with its record count, four bytes and
        // then its records. 300 and 128 do not fit a signed byte, and the lone 255 must come back
        // unsigned.
        image.LoadOptimize([0xFF, 2, 2, 1, 2, 3, 4, .. Record(-1, 0, 0, 300, 0, 8, 8), .. Record(-1, 0, 0, 10, 10, 200, 20), 1, 255, 2, 3, 4, .. Record(128, 0, 0, 0, 0, 1, 1)], null);
        Assert.Equal([-1, 0, 0, 300, 0, 8, 8], image.GetOptimize(0, 0, 0)!);
        Assert.Equal([-1, 0, 0, 10, 10, 200, 20], image.GetOptimize(0, 0, 1)!);
        Assert.Equal([128, 0, 0, 0, 0, 1, 1], image.GetOptimize(1, 0, 0)!);
        Assert.Null(image.GetOptimize(1, 0, 1));
        Assert.Equal([1, 2, 3, 4], image.GetOptimizeSeb(0));
        Assert.Equal([255, 2, 3, 4], image.GetOptimizeSeb(1));
        // The header promises one block with one record, but the data ends inside it.
        Assert.Throws<EOFException>(() => image.LoadOptimize([16, 16, 1, 1, 1, 0], null));

        static IEnumerable<byte> Record(params short[] values) => values.SelectMany(value => new[] { (byte)(value >> 8), (byte)value });
    }

    [Fact]
    public void AnImageMadeOnTheSideTakesEverythingOver()
    {
        Image? made = null;
        var image = Image.CreateAsyncImage(() =>
        {
            made = new Image(MakePng(6, 7), Image.Format.Default, Image.Filter.Default);
            made.SetName("late");
            made.Use();
            return made;
        });
        // The factory may run on another thread, so the test waits until the made image is
        // disposed, the sign that its contents were handed over.
        Assert.True(SpinWait.SpinUntil(() => made is { IsDisposed: true }, 10_000));
        Assert.Equal(("late", 6, 7), (image.GetName(), image.Width, image.Height));
        image.Unuse();
        Assert.Null(image.GetImage());
        // Loading again after Unuse shows that the source was taken over along with the texture.
        image.Use();
        Assert.NotNull(image.GetImage());
    }
}
