using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Pictures;
using ContentBuilder.Tables;
using Town;

namespace ContentBuilder.Build;

/// <summary>The resource folders that hold pictures.</summary>
static class PictureSteps
{
    static readonly (Season Season, string Suffix)[] seasons_ = [(Season.Spring, "00spring"), (Season.Summer, "01summer"), (Season.Autumn, "02fall"), (Season.Winter, "03winter")];

    /// <summary>All folders by name; a folder is painted when it is asked for.</summary>
    public static IEnumerable<(string Name, Func<PictureFolder> Paint)> GetFolders(string source)
        => GetPainted(source).Select(folder => (folder.Name, (Func<PictureFolder>)(() => DrawnPictures.Lay(source, folder.Name, folder.Paint()))));

    static IEnumerable<(string Name, Func<PictureFolder> Paint)> GetPainted(string source)
    {
        Recipes.Folder = Path.Combine(source, "art");
        var tables = new Lazy<TableSet>(() => new TableSet(Path.Combine(source, "tables")));
        var spring = new Lazy<Studio>(() => new Studio(Season.Spring));
        var inSpring = new Lazy<TownPictures>(() => new TownPictures(spring.Value, tables.Value["MapChip"]));
        foreach (var (season, suffix) in seasons_)
        {
            var town = new Lazy<TownPictures>(() => new TownPictures(new Studio(season), tables.Value["MapChip"]));
            // Windows show what a plant will be, when on the map it stands bare in the snow.
            var shown = season == Season.Winter ? inSpring : town;
            yield return ("building_" + suffix, () => Centre(town.Value.Buildings().Join(shown.Value.GreatCherry(SubForm.InBloom))));
            yield return ("nature_" + suffix, () => Centre(town.Value.Plants().Join(shown.Value.Plants(SubForm.InBloom))));
            yield return ("chip_" + suffix, () => Centre(town.Value.Ground()));
            if (season == Season.Spring)
                yield return ("build_night", () => Centre(town.Value.BuildingLights()));
        }
        var people = new Lazy<PictureFolder>(() => new PeoplePictures(spring.Value, tables.Value["Chara"]).Paint());
        foreach (var name in new[] { "chara", "chara_2" })
            yield return (name, () => people.Value);
        var things = new Lazy<ThingPictures>(() => new ThingPictures(spring.Value, tables.Value));
        yield return ("animal", () => things.Value.Animals());
        yield return ("vehicle", () => things.Value.Vehicles());
        yield return ("treasure", () => things.Value.Treasures());
        yield return ("chip_night", () => Centre(things.Value.RoadLights()));
        foreach (var (name, paint) in GetDisplay(source, spring))
            yield return (name, name.StartsWith("ev_map", StringComparison.Ordinal) ? () => paint().Join(Centre(inSpring.Value.EventTown(name))) : paint);
    }

    /// <summary>Cells are painted from their upper left corner, but the point of a cell on the map is its middle.</summary>
    static PictureFolder Centre(PictureFolder town) => town.Move(-24, -12);

    static IEnumerable<(string Name, Func<PictureFolder> Paint)> GetDisplay(string source, Lazy<Studio> studio)
        => Directory.GetFiles(Path.Combine(source, "pictures"), "*.txt").Order(StringComparer.Ordinal)
            .Select(file => (Path.GetFileNameWithoutExtension(file), (Func<PictureFolder>)(() => new DisplayPictures(studio.Value, file).Paint())));

    public static IEnumerable<BuildStep> Get(string source)
        => GetFolders(source).Select(folder => new BuildStep(folder.Name, [Path.Combine(source, "art"), Path.Combine(source, "pictures"), Path.Combine(source, "tables", "MapChip.txt"), .. new[] { "Chara", "Animal", "Vehicle", "Treasure" }.Select(table => Path.Combine(source, "tables", table + ".txt")), .. DrawnPictures.FindFolders(source, folder.Name)],
            output => output.Write(folder.Name + ".dat", folder.Paint().Pack())));
}
