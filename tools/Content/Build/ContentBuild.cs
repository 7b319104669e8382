namespace ContentBuilder.Build;

/// <summary>All parts of the content. Parts run side by side, and only those whose sources have changed.</summary>
public sealed class ContentBuild(string source, string output, string? cache = null)
{
    IEnumerable<BuildStep> GetSteps()
    {
        yield return new BuildStep("tables", [In("tables"), In("texts")], folder => TableStep.Run(source, folder));
        yield return new BuildStep("languages", LanguageStep.GetInputs(source), folder => LanguageStep.Run(source, folder));
        yield return new BuildStep("maps", [In("maps")], folder => MapStep.Run(In("maps"), folder));
        foreach (var step in PictureSteps.Get(source))
            yield return step;
        yield return new BuildStep("system", [In("art")], folder =>
        {
            Art.Recipes.Folder = In("art");
            folder.Write("system.dat", new Pictures.SystemPictures(new Art.Studio(Art.Drawing.Season.Spring)).Pack());
        });
        yield return new BuildStep("sounds", [In("sound")], folder => SoundStep.Run(In("sound"), folder));
    }

    string In(string path) => Path.Combine(source, path);

    /// <summary>The built files that are what the sources say now.</summary>
    public List<string> GetBuiltFiles() => [.. GetSteps().AsParallel().AsOrdered().SelectMany(step => step.IsBuilt(output, source, out var files) ? files : [])];

    /// <summary>Answers the names of the parts that were built.</summary>
    public List<string> Run()
    {
        Directory.CreateDirectory(output);
        return [.. GetSteps().AsParallel().AsOrdered().Where(step => step.Run(output, source, cache)).Select(step => step.Name)];
    }
}
