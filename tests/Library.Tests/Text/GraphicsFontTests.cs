using System.Numerics;
using System.Text;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Text;

public sealed class GraphicsFontTests : IDisposable
{
    readonly TestHost host_ = new();

    public GraphicsFontTests() => Language.InitStaticFields();

    public void Dispose()
    {
        Language.InitStaticFields();
        host_.Dispose();
    }

    void AddPicture(string language, int width, int? hash = null)
    {
        host_.AddContent($"graphics_font/{language}/title.png", GameHost.Current.Images.EncodePng(width, 4, new Rgba32[width * 4]));
        if (hash != null)
            host_.AddContent($"graphics_font/{language}/title_hash.txt", Encoding.UTF8.GetBytes($" {hash}\n"));
    }

    [Fact]
    public void APictureIsOfTheLanguageAndTheSettings()
    {
        var data = new GraphicsFont.Data("title.png", "町", 20, 0, "255,0,0|0,0,255,128", null, "", "1,2,3");
        Assert.Equal(("title", data.GetHashCode()), (data.File, new GraphicsFont.Data("title", "町", 20, 0, "255,0,0|0,0,255,128", null, "", "1,2,3").GetHashCode()));
        Assert.NotEqual(data.GetHashCode(), new GraphicsFont.Data("title", "町", 21, 0, "255,0,0|0,0,255,128", null, "", "1,2,3").GetHashCode());
        Assert.Equal([new Vector4(1, 0, 0, 1), new Vector4(0, 0, 1, 128 / 255f)], data.FontColors);

        AddPicture("ja-jp", 8, data.GetHashCode());
        AddPicture("en-us", 6);
        Assert.Null(GraphicsFont.Search("title", data.GetHashCode() + 1));
        Assert.Equal(8, GraphicsFont.Search("title", data.GetHashCode())?.Picture?.Width);
        Assert.Null(GraphicsFont.Search("other"));

        Assert.True(Language.SetLanguagePack(Language.VELTA_ENGLISH, null, false));
        Assert.Equal(6, GraphicsFont.Search("title")?.Picture?.Width);
        Assert.Null(GraphicsFont.Search("title", data.GetHashCode()));
    }
}
