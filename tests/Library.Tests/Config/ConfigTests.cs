/*
 * Checks how a game's own settings reach the static fields of Config and how the service addresses
 * are built from them. Create copies the fields of a settings class, and Init then puts the
 * addresses together, so Create has to come first. Everything lands in static state, which is why
 * a settings scope and a test host surround each test.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class ConfigTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly ConfigScope settings_ = new();

    /// <summary>
    /// Taken down in the reverse order of their creation.
    /// </summary>
    public void Dispose()
    {
        settings_.Dispose();
        host_.Dispose();
    }

    /// <summary>
    /// The fields declared with "new" hide those of Config but have their own storage, so
    /// Config.PID stays as it was until Create copies the 77 over. OnlyHere has no counterpart in
    /// Config and must do no harm.
    /// </summary>
    class GameSettings : Config
    {
        public static new int APPLI_TYPE = 3;
        public static new int PID = 77;
        public static new string? APPLI_NAME = "town";
        public static new bool DEBUG = true;
        public static new bool NEXA_EDITOR = false;
        public static new string HOST_PORTAL = "http://portal.test/a/";
        public static new string PACKAGE_PATH = "seg";
        public static new string HOST_ACCOUNT_DEV = "http://dev.test/";
        public static string OnlyHere = "ignored";
    }

    [Fact]
    public void The_games_settings_are_copied_by_name()
    {
        // GameSettings doesn't declare this one, yet Create has to turn it on; APPLI_VERSION, also
        // undeclared, keeps its value.
        Config.LANG_HK_ENABLE = false;
        int version = Config.APPLI_VERSION;
        Config.Create(typeof(GameSettings));
        Assert.Equal(77, Config.PID);
        Assert.Equal(version, Config.APPLI_VERSION);
        Assert.Equal(Config.APPLITYPE_ANDROID, Config.APPLI_TYPE);
        Assert.True(Config.LANG_HK_ENABLE);
        // Without a settings class the call must simply return.
        Config.Create(null);
    }

    [Fact]
    public void Addresses_come_from_hosts_and_product()
    {
        Config.Create(typeof(GameSettings));
        Config.Init(null);
        // Host, package path, "gm" with the PID, then the file named after APPLI_NAME.
        Assert.Equal("http://portal.test/a/seg/gm77/town.jar", Config.URL_PACKAGE);
        Assert.Equal("http://portal.test/a/seg/gm77/ranking.php?&pid=77", Config.URL_RANKING);
        Assert.Equal("http://portal.test/a/seg/gm77/903/", Config.URL_DATA);
        Assert.Equal("http://dev.test/web/", Config.VELTA_ACOUNT_SERVER);
        Assert.StartsWith("http://portal.test/a/android/", Config.URL_SITE);

        Config.APPLI_TYPE = Config.APPLITYPE_DOCOMO;
        // On this platform the address of the start file replaces the portal: its folder is the
        // base for the ranking, and its host alone for the site.
        Config.Init("http://old.test/x/y/game.jam");
        Assert.Equal("http://old.test/x/y/../../cgi/ranking.php?&pid=77", Config.URL_RANKING);
        Assert.Equal("http://old.test/?&from=gm77", Config.URL_SITE);
        Config.Init(null);
    }

    /// <summary>
    /// Type 2 swaps both extensions, even the one in the middle of the name; type 0 leaves the name
    /// alone.
    /// </summary>
    [Theory]
    [InlineData(2, "a.png.ogg")]
    [InlineData(0, "a.gif.mld")]
    public void Extensions_follow_the_platform(int type, string name)
    {
        Config.APPLI_TYPE = type;
        Assert.Equal(name, Config.ConvertExtension("a.gif.mld"));
    }
}
