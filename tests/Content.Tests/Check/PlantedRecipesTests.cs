/*
 * Plants one wrong line in a recipe or a map and checks the whole message, with file and line
 * number. Recipes.Folder is static, so the constructor points it at a temporary copy of the art
 * folder and Dispose puts the old value back; without that, later tests would read from a deleted
 * folder.
 */
using ContentBuilder;
using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Maps;

namespace Content.Tests.Check;

/// <summary>Mistakes that end a build are told with their file and line.</summary>
public sealed class PlantedRecipesTests : IDisposable
{
    readonly string copy_ = Directory.CreateTempSubdirectory("town-recipes-").FullName;
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the folder from
    /// before the switch.
    /// </summary>
    readonly string folder_ = Recipes.Folder;

    public PlantedRecipesTests()
    {
        // All recipes are copied, so the studio finds the rest in order and stops at the planted
        // one.
        foreach (string file in Directory.GetFiles(ContentFolder.Find("art")))
            File.Copy(file, Path.Combine(copy_, Path.GetFileName(file)));
        Recipes.Folder = copy_;
    }

    public void Dispose()
    {
        Recipes.Folder = folder_;
        Directory.Delete(copy_, true);
    }

    [Theory]
    [InlineData("box 1,1 2x2x2 rainbow", "Unknown ramp 'rainbow'.")]
    [InlineData("box 1,1 2x2x2 wool:red", "Unknown texture 'wool'.")]
    [InlineData("tent 1,1 2x2x2 red", "Unknown command 'tent'.")]
    [InlineData("prop dragonfly 1,1", "Unknown stamp 'dragonfly'.")]
    public void Buildings(string line, string mistake)
    {
        File.WriteAllText(Path.Combine(copy_, "things.txt"), $"building a 1x1\n{line}\n");
        Assert.Equal("things.txt:2: " + mistake, Assert.Throws<ContentException>(() => new Studio(Season.Spring)).Message);
    }

    [Theory]
    [InlineData("fly 1 2", "there is no command \"fly\" with 2 numbers")]
    [InlineData("ground 5 3 3 2 2", "this reaches out of the map")]
    [InlineData("build 40 0 0 2 2\nbuild 41 1 1 1 1", "two buildings stand on one cell")]
    public void Maps(string lines, string mistake)
    {
        string map = Path.Combine(copy_, "map.txt");
        File.WriteAllText(map, "size 4 4\n" + lines);
        Assert.Equal($"{map}:{lines.Count(letter => letter == '\n') + 2}: {mistake}", Assert.Throws<ContentException>(() => new MapPlan(map)).Message);
    }
}
