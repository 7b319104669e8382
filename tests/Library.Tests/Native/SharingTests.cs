using Library.Tests;
using Support;
using VeltaLibrary;

namespace Library.Tests.Native;

public sealed class SharingTests : IDisposable
{
    readonly FormStage stage_ = new();

    public void Dispose() => stage_.Dispose();

    [Fact]
    public void A_shared_text_waits_on_the_clipboard()
    {
        SNSShareUtil.ShareText("one<br>two", "https://example.org/");
        stage_.Frame();
        Assert.Equal("one\ntwohttps://example.org/", stage_.Host.Input.Clipboard);
        SNSShareUtil.ShareText(null, null);
        stage_.Frame();
        Assert.Equal("", stage_.Host.Input.Clipboard);
    }

    [Theory]
    [InlineData("yes", 1)]
    [InlineData("no", 0)]
    public void A_shared_picture_is_shown_once_it_is_there(string answer, int shown)
    {
        string folder = Directory.CreateDirectory(Path.Combine(stage_.Host.Machine.DataFolder, "sd")).FullName, picture = Path.Combine(folder, "town.png");
        stage_.Host.Window.Answers.Enqueue(answer);
        SNSShareUtil.Share("text", "", picture);
        stage_.Frame();
        Assert.Single(stage_.Host.Window.Answers); // nobody has asked yet
        File.WriteAllText(picture, "picture");
        stage_.Frame();
        stage_.Frame();
        Assert.Empty(stage_.Host.Window.Answers);
        Assert.Equal(Enumerable.Repeat(folder, shown), stage_.Host.Machine.ShownFolders);
    }
}
