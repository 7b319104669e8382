namespace Content.Tests;

/// <summary>The content's source, found from where the tests run.</summary>
static class ContentFolder
{
    public static string Find(string part)
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder != null && !File.Exists(Path.Combine(folder.FullName, "Town.slnx")))
            folder = folder.Parent;
        return Path.Combine(folder!.FullName, "content", part);
    }
}
