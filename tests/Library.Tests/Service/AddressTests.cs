using System.Text;
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class AddressTests : IDisposable
{
    const string Server = "https://town.example/";

    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();

    public AddressTests()
    {
        Config.PID = 100;
        Config.APPLI_TYPE = Config.APPLITYPE_ANDROID;
        Config.QUERY_KEY = [1, 2, 3];
    }

    public void Dispose()
    {
        settings_.Dispose();
        host_.Dispose();
    }

    static string Make(string cgi, byte[]? send = null, string? user = "7") => VeltaBase.MakeUrl(null, 231, user, Server, cgi, send);

    [Theory]
    [InlineData("login.php&c=JP", "7", "android/gm100/cgi/login.php?c=JP&pid=100&ver=231&userid=7")]
    [InlineData("login.php?c=JP", "7", "android/gm100/cgi/login.php?c=JP&pid=100&ver=231&userid=7")]
    [InlineData("login.php&userid=9", "7", "android/gm100/cgi/login.php?userid=9&pid=100&ver=231")]
    [InlineData("login.php", "", "android/gm100/cgi/login.php?pid=100&ver=231")]
    [InlineData("x/gm5/cgi/a.php", "7", "x/gm5/cgi/a.php?pid=100&ver=231&userid=7")]
    public void A_request_says_who_asks(string cgi, string user, string plain) =>
        Assert.Equal(Server + plain, VeltaBase.DecodeUrl(Make(cgi, user: user)).Replace("&pkg=", ""));

    [Fact]
    public void An_absolute_address_keeps_its_server() =>
        Assert.StartsWith("https://other.example/com/cgi/lineup.php?_1=", Make("https://other.example/com/cgi/lineup.php" + VeltaBase.MakeQuery("mode", "list")));

    /// <summary>The very bytes: a server of any age must understand them.</summary>
    [Fact]
    public void The_query_travels_scrambled_with_its_check_sums()
    {
        string url = Make("a.php", "body"u8.ToArray(), null);
        byte[] scrambled = [.. "pid=%31%30%30&ver=%32%33%31"u8.ToArray().Select((letter, i) => (byte)(letter ^ (i % 3 + 1)))];
        string text = Convert.ToBase64String(scrambled);
        Assert.StartsWith($"{Server}android/gm100/cgi/a.php?_1={URLEncoder.Encode(text)}&_2={MD5.GetValue(Encoding.ASCII.GetBytes(text))}"
            + "&_3=841a2d689ad86bd1611447453c22c6fc&hl=", url);
        Assert.DoesNotContain("pid", url);
    }

    [Theory]
    [InlineData("name", "a b", "&name=a+b")]
    [InlineData("&name=", "ア\b", "&name=%E3%82%A2")]
    [InlineData("name", "\b", "")]
    [InlineData("name", null, "")]
    public void A_part_of_a_query(string key, string? value, string part) => Assert.Equal(part.Replace("a+b", "%61+%62"), VeltaBase.MakeQuery(key, value));

    [Theory]
    [InlineData("https://town.example", true)]
    [InlineData("http://127.0.0.1:5410", true)]
    [InlineData("http://localhost:5410/", true)]
    [InlineData("http://town.example/", false)]
    [InlineData("http://127.0.0.1.example/", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("5410", false)]
    public void Plain_http_stays_on_this_machine(string address, bool isGood) => Assert.Equal(isGood, Config.IsServerAddress(address));
}
