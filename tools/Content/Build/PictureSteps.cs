using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Pictures;
using ContentBuilder.Tables;

namespace ContentBuilder.Build;

/// <summary>The resource folders that hold pictures.</summary>
static class PictureSteps
{
    static readonly (Season Season, string Suffix)[] seasons_ = [(Season.Spring, "00spring"), (Season.Summer, "01summer"), (Season.Autumn, "02fall"), (Season.Winter, "03winter")];

    /// <summary>All folders by name; a folder is painted when it is asked for.</summary>
    public static IEnumerable<(string Name, Func<PictureFolder> Paint)> GetFolders(string source)
    {
        Recipes.Folder = Path.Combine(source, "art");
        var tables = new Lazy<TableSet>(() => new TableSet(Path.Combine(source, "tables")));
        var spring = new Lazy<Studio>(() => new Studio(Season.Spring));
        foreach (var (season, suffix) in seasons_)
        {
            var town = new Lazy<TownPictures>(() => new TownPictures(new Studio(season), tables.Value["MapChip"]));
            yield return ("building_" + suffix, () => town.Value.Buildings());
            yield return ("nature_" + suffix, () => town.Value.Plants());
            yield return ("chip_" + suffix, () => town.Value.Ground());
            if (season == Season.Spring)
                yield return ("build_night", () => town.Value.BuildingLights());
        }
        foreach (var name in new[] { "chara", "chara_2" })
            yield return (name, () => new PeoplePictures(spring.Value, tables.Value["Chara"]).Paint());
    }

    public static IEnumerable<BuildStep> Get(string source)
        => GetFolders(source).Select(folder => new BuildStep(folder.Name, [Path.Combine(source, "art"), Path.Combine(source, "tables", "MapChip.txt"), Path.Combine(source, "tables", "Chara.txt")],
            output => output.Write(folder.Name + ".dat", folder.Paint().Pack())));
}
