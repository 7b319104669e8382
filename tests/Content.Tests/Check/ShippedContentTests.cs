using ContentBuilder.Check;

namespace Content.Tests.Check;

/// <summary>Everything that the game ships with, measured by what the game asks for.</summary>
public sealed class ShippedContentTests
{
    static readonly string content_ = ContentFolder.Find("");

    [Fact]
    public void TablesScriptsMapsAndSoundsAreWhole() => AssertNone(ContentCheck.CheckSources(content_));

    [Fact]
    public void EveryTextIsThereInEnglish() => AssertNone(ContentCheck.CheckTexts(content_, Path.Combine(content_, "..", "src")), "Give them a line in a file of content/texts.");

    [Fact]
    public void EveryPictureIsThere() => AssertNone(ContentCheck.CheckPictures(content_, BuiltContent.GetFolders().ToDictionary(folder => folder.Name, folder => new FolderContent(folder.Data))));

    static void AssertNone(Mistakes mistakes, string advice = "") => Assert.True(mistakes.Count == 0, string.Join('\n', [$"{mistakes.Count} mistakes. {advice}", .. mistakes.Lines]));
}
