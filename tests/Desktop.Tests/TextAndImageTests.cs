using VeltaLibrary.Host;

namespace Desktop.Tests;

public sealed class TextAndImageTests
{
    readonly SkiaFonts fonts_ = new(new("no folder"));
    readonly SkiaImages images_ = new();

    [Fact]
    public void A_line_is_as_wide_as_its_parts_and_grows_with_its_size()
    {
        var font = fonts_.GetDefault("ja");
        float whole = font.Measure("ミルハナ", 20, HostFontStyle.Normal);
        float parts = font.Measure("ミル", 20, HostFontStyle.Normal) + font.Measure("ハナ", 20, HostFontStyle.Normal);
        Assert.InRange(whole, 40, 120);
        Assert.Equal(whole, parts, 0.5f);
        Assert.Equal(whole * 2, font.Measure("ミルハナ", 40, HostFontStyle.Normal), 1f);
    }

    [Theory]
    [InlineData("Town", HostFontStyle.Normal)]
    [InlineData("町の1日", HostFontStyle.Bold)]
    [InlineData("مدينة", HostFontStyle.Italic)]
    [InlineData("a😀b", HostFontStyle.Normal)]
    public void A_rendered_line_has_ink_inside_its_padding(string text, HostFontStyle style)
    {
        const int padding = 3;
        var image = fonts_.GetDefault("ja").Render(text, 24, style, padding)!;
        Assert.Contains(image.Pixels, p => p.A > 128);
        for (int x = 0; x < image.Width; x++)
            Assert.Equal(0, image.Pixels[x].A);
        Assert.All(image.Pixels, p => Assert.Equal((255, 255, 255), (p.R, p.G, p.B)));
    }

    [Fact]
    public void The_upper_half_of_a_T_is_in_the_last_rows()
    {
        var image = fonts_.GetDefault("en").Render("T", 40, HostFontStyle.Normal)!;
        int Ink(int from, int to) => image.Pixels[(from * image.Width)..(to * image.Width)].Count(p => p.A > 128);
        Assert.True(Ink(image.Height / 2, image.Height) > Ink(0, image.Height / 2));
    }

    [Fact]
    public void Nothing_to_see_gives_no_picture_and_an_unknown_family_no_font()
    {
        Assert.Null(fonts_.GetDefault("ja").Render(" 　", 20, HostFontStyle.Normal));
        Assert.Null(fonts_.Find("No such family"));
    }

    [Fact]
    public void A_picture_survives_encoding_with_its_clear_pixels()
    {
        Rgba32[] pixels = [new(255, 0, 0, 255), new(0, 255, 0, 128), new(1, 2, 3, 255), new(200, 100, 50, 10), new(9, 9, 9, 255), new(0, 0, 255, 255)];
        var back = images_.Decode(images_.EncodePng(2, 3, pixels))!;
        Assert.Equal((2, 3), (back.Width, back.Height));
        Assert.Equal(pixels, back.Pixels);
    }

    [Fact]
    public void A_smaller_picture_takes_the_memory_of_the_one_before()
    {
        Rgba32[] small = [new(1, 2, 3, 255), new(4, 5, 6, 255)], memory = [];
        images_.DecodeInto(images_.EncodePng(3, 3, new Rgba32[9]), ref memory);
        var first = memory;
        Assert.Equal((1, 2), images_.DecodeInto(images_.EncodePng(1, 2, small), ref memory));
        Assert.Same(first, memory);
        Assert.Equal(small, memory[..2]);
    }

    [Fact]
    public void Damaged_and_oversized_pictures_are_refused()
    {
        byte[] png = images_.EncodePng(8, 8, new Rgba32[64]);
        Assert.Null(images_.Decode([]));
        Assert.Null(images_.Decode([1, 2, 3]));
        Assert.Null(images_.Decode(png.AsSpan(0, png.Length / 2)));
        Assert.Null(images_.Decode(png, maxPixels: 63));
    }
}
