namespace Town.Tests;

public sealed class NewsTests : IDisposable
{
    readonly GameFixture game_ = new();
    readonly TestServer server_ = new();
    readonly bool offline_ = VeltaBase.OfflineMode;

    /// <summary>The names of the pictures that the server lists, and those it has.</summary>
    string[] listed_ = ["a.png", "paper.png"];
    string[] there_ = ["a.png", "paper.png"];

    public NewsTests()
    {
        VeltaBase.SetOfflineMode(false);
        Config.HTTPS = false;
        Config.HOST_PORTAL = server_.Url;
        string picture = System.Text.Encoding.Latin1.GetString(new HeadlessImages().EncodePng(4, 2, new Rgba32[8]));
        server_.Reply = request => request.Contains("getCommonNews") ? "OK\n" + string.Join('|', listed_.Select(static name => name + "#intro#caption#http://127.0.0.1/page"))
            : Array.Exists(there_, name => request.Contains("img=" + name)) ? picture : "";
    }

    public void Dispose()
    {
        VeltaBase.SetOfflineMode(offline_);
        server_.Dispose();
        game_.Dispose();
    }

    static (int, bool) Load()
    {
        var news = NewsForm.GetInstance();
        news.GetNewsData();
        return (news.Items.Count, news.isNewsActive);
    }

    [Fact]
    public void News_stay_on_the_device()
    {
        Assert.Equal((2, true), Load());
        server_.Reply = static _ => "";
        Assert.Equal((2, true), Load());
        VeltaBase.SetOfflineMode(true);
        Assert.Equal((0, false), Load());
    }

    [Fact]
    public void A_missing_picture_keeps_the_old_news()
    {
        Load();
        listed_ = ["a.png", "b.png", "paper.png"];
        Assert.Equal((1, false), Load());
        server_.Reply = static _ => "";
        Assert.Equal((2, true), Load());
    }

    [Theory]
    [InlineData("../rs/0000")]
    [InlineData(".hidden")]
    [InlineData("a/b.png")]
    [InlineData("a.png&x=1")]
    [InlineData("")]
    public void Names_that_lead_elsewhere_are_refused(string name)
    {
        listed_ = [name];
        Assert.Throws<InvalidDataException>(() => Load());
    }
}
