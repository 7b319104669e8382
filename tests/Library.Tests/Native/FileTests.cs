using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class FileTests : IDisposable
{
    readonly TestHost host_ = new();

    [Fact]
    public void A_folder_is_replaced_only_by_a_whole_copy_from_elsewhere()
    {
        string root = host_.Machine.DataFolder, source = Path.Combine(root, "save"), target = Path.Combine(root, "backup");
        Directory.CreateDirectory(Path.Combine(source, "inner"));
        Directory.CreateDirectory(target);
        File.WriteAllText(Path.Combine(source, "inner", "town"), "new");
        File.WriteAllText(Path.Combine(target, "old"), "old");
        foreach (string bad in (string[])[source, Path.Combine(source, "inner"), root, source + "/../save/"])
            Assert.Throws<ArgumentException>(() => VeltaPlugin.CopyDirectory(source, bad));
        VeltaPlugin.CopyDirectory(Path.Combine(root, "missing"), target);
        Assert.True(File.Exists(Path.Combine(target, "old")));

        VeltaPlugin.CopyDirectory(source, target);
        Assert.Equal("new", File.ReadAllText(Path.Combine(target, "inner", "town")));
        Assert.False(File.Exists(Path.Combine(target, "old")));
        Assert.Equal(2, Directory.GetDirectories(root).Length);
    }

    [Fact]
    public void A_saved_picture_is_where_it_says_and_a_failure_is_told()
    {
        Assert.True(VeltaPlugin.SaveToSd("{date}_gm100.png", [1, 2], out string? path));
        Assert.Matches(@"\d{8}-\d{6}_gm100\.png$", path);
        Assert.Equal([1, 2], VeltaPlugin.ReadFile(path!));
        Assert.True(VeltaPlugin.SaveToSd("png", [3], out path));
        Assert.Matches(@"\d{8}-\d{6}\.png$", path);
        Assert.False(VeltaPlugin.SaveToSd("missing/folder.png", [3], out path));
        Assert.Null(path);
    }

    [Theory]
    [InlineData("9", "9")]
    [InlineData("4.4W", "4.4")]
    [InlineData("REL", "7.0")]
    public void A_release_is_read_as_a_number(string release, string expected) =>
        Assert.Equal(expected, VeltaPlugin.GetReleaseNumber(release));

    [Theory]
    [InlineData("2021.3.11f1", 2021311)]
    [InlineData("5.4.0", 540)]
    public void A_version_is_its_digits(string version, int expected) => Assert.Equal(expected, VeltaPlugin.GetVersionNumber(version));

    public void Dispose() => host_.Dispose();
}
