/*
 * Runs the app list and the login arguments through the service against the stage's server. List
 * builds the binary form that the loader reads, a date followed by the table as text, and the same
 * bytes also serve as the server's answer.
 */
using VeltaLibrary;

namespace Library.Tests;

public sealed class AppListTests : IDisposable
{
    readonly ServiceStage stage_ = new();

    public void Dispose() => stage_.Dispose();

    static byte[] List(int date, string text)
    {
        var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, date);
        StreamUtil.WriteString(os, text);
        return os.ToByteArray();
    }

    [Fact]
    public void The_header_says_which_columns_there_are()
    {
        // The header gives column numbers, so 5 is read as Pid, Town as Name, JA as a lowercased
        // Language and 100 as AndDate; the columns it leaves out show -1 or null.
        var appli = Assert.Single(VeltaBase.LoadAppList(List(9, "0,2,1,12\n5,Town,JA,100"), out int date));
        Assert.Equal((9, 5, "Town", "ja", 100, -1, null), (date, appli.Pid, appli.Name, appli.Language, appli.AndDate, appli.IOSDate, appli.AndPkg));
        Assert.Equal(0, VeltaBase.LoadAppList(List(9, "12\n-5"), out _)[0].AndDate);
    }

    [Fact]
    public void A_newer_list_is_kept_for_the_next_start()
    {
        Config.HOST_COMMON = stage_.Server.Url + "a/cgi/";
        Config.APPLI_TYPE = Config.APPLITYPE_ANDROID;
        stage_.Answers["appli.php"] = "OK\n" + System.Text.Encoding.Latin1.GetString(List(9, "0,1,12\n5,ja,100\n6,en,100\n7,,100\n8,ja,-1"));
        stage_.Game.Start();
        stage_.Start();
        // 6 drops out for its language and 8 for its date of -1, while 7 stays because it names no
        // language.
        Assert.Equal([5, 7], stage_.Game.GetAppList(true, true).Select(static appli => appli.Pid));
        Assert.Equal(4, stage_.Game.GetAppList(false, false).Length);
    }

    [Fact]
    public void The_login_brings_arguments()
    {
        stage_.Answers["login.php"] = "OK\n231\n1700000000000\n77\n1234567\n5\n0\n12,0x1F,abc,-3";
        VeltaBase.Connect("a.php");
        // 0x1F is read as hexadecimal 31; abc and the missing fifth argument both give 0.
        Assert.Equal([12, 31, 0, -3, 0], Enumerable.Range(0, 5).Select(stage_.Game.GetArgumentInt));
        Assert.Equal(("0x1F", ""), (stage_.Game.GetArgument(1), stage_.Game.GetArgument(4)));
    }
}
