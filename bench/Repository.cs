namespace Bench;

static class Repository
{
    /// <summary>The folder that holds the sources.</summary>
    public static string Root
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(folder.FullName, "Town.slnx")))
                folder = folder.Parent!;
            return folder.FullName;
        }
    }
}
